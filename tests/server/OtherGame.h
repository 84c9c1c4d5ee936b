#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

/// Several games at once: each is a test that runs in a process of its own and gets its task from the environment.
namespace other_game {

inline constexpr const char* kTask = "TESSEL_TASK";

/// Null in a usual run of the tests.
inline const char* task() {
    return std::getenv(kTask);
}

/// How it ended, once it has.
inline int run(const std::string& test, const std::string& task, const std::string& log) {
    const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    // This process may run only a share of the tests, but not that one.
    const std::string command = "GTEST_TOTAL_SHARDS=1 GTEST_SHARD_INDEX=0 " + std::string(kTask) + "='" + task + "' " +
                                program + " --gtest_filter=" + test + " >" + log + " 2>&1";
    return std::system(command.c_str());
}

/// Returns when the game is over.
inline void play(const std::string& test, const std::string& task, const std::string& log) {
    EXPECT_EQ(run(test, task, log), 0);
}

/// What a game has written down.
inline std::vector<std::string> linesOf(const std::string& path) {
    std::ifstream file(path);
    std::vector<std::string> lines;
    for (std::string line; std::getline(file, line);) lines.push_back(line);
    return lines;
}

}  // namespace other_game
