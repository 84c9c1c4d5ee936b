/*
 * Measures the loading of the game's tables, next to the bare reading and parsing of their files
 * as a lower bound, and the switch to a language. The search paths are shared by the whole
 * program, so each benchmark adds its own and clears them at the end. The paths are relative, so
 * it has to run from the folder that holds Resources.
 */
#include <benchmark/benchmark.h>

#include <filesystem>
#include <vector>

#include "Classes/Scene/Languages.h"
#include "Classes/Scene/Tables.h"
#include "engine/system/Files.h"
#include "engine/system/RapidJson.h"

using namespace engine;

namespace {

/// What loading the tables cannot do without: reading their files and parsing them.
void parsedTables(benchmark::State& state) {
    // The names are gathered before the loop, which keeps the walk through the folder out of the
    // measured time.
    std::vector<std::string> files;
    for (const auto& file : std::filesystem::directory_iterator("Resources/table")) {
        if (file.path().extension() == ".json") files.push_back(file.path().filename());
    }
    Files::main().addSearchPath("Resources/table");
    for (auto _ : state) {
        for (const std::string& file : files) {
            rapidjson::Document document;
            document.Parse(Files::main().read(file)->c_str());
            // Keeps the compiler from dropping a result that nobody uses.
            benchmark::DoNotOptimize(document.IsObject());
        }
    }
    Files::main().clearSearchPaths();
}
BENCHMARK(parsedTables)->Unit(benchmark::kMillisecond);

void loadedTables(benchmark::State& state) {
    Files::main().addSearchPath("Resources/table");
    for (auto _ : state) RV::loadTables();
    Files::main().clearSearchPaths();
}
BENCHMARK(loadedTables)->Unit(benchmark::kMillisecond);

/// The texts and the font of one language: the others cost its player nothing.
void chosenLanguage(benchmark::State& state, const char* code) {
    Files::main().addSearchPath("Resources");
    Files::main().addSearchPath("Resources/table");
    RV::loadTables();
    for (auto _ : state) RV::speak(code);
    // Leaves the same language behind whichever was measured, while the search paths are still
    // there.
    RV::speak("EN");
    Files::main().clearSearchPaths();
}
BENCHMARK_CAPTURE(chosenLanguage, EN, "EN")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(chosenLanguage, RU, "RU")->Unit(benchmark::kMillisecond);

}  // namespace
