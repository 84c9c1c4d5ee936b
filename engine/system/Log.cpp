/*
 * Writes lines to the error output. `logMissing` goes through `logOnce`, which keeps every line it
 * has said in a set behind a mutex, and then calls `onMissing` outside that lock.
 */
#include "engine/system/Log.h"

#include <cstdio>
#include <mutex>
#include <set>

namespace engine {

void logLine(const std::string& line) {
    std::fprintf(stderr, "%s\n", line.c_str());
}

void logOnce(const std::string& line) {
    // Never destroyed: others still log at exit.
    static auto& lock = *new std::mutex;
    static auto& said = *new std::set<std::string>;
    const std::lock_guard guard(lock);
    if (said.insert(line).second) logLine(line);
}

std::function<void(const std::string&)> onMissing;

void logMissing(const std::string& what) {
    logOnce("There is no " + what);
    if (onMissing) onMissing(what);
}

}  // namespace engine
