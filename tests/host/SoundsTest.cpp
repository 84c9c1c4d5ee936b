/*
 * Checks the sounds made for the names that the game can ask for. One test gathers those names
 * from a loading manifest and from the text of the sources and tables, then makes and measures a
 * sound for each. The other compares the pick voices of eight heroes. The folders are relative, so
 * the working directory must hold Classes and Resources/table.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/Scene/Battle/LoadingManifest.h"
#include "host/art/Sounds.h"

namespace {

namespace fs = std::filesystem;
using Names = std::set<std::string>;

// Finds only names written out in full, so one put together at run time has to be added by hand. A
// file that can't be read adds nothing.
void readNames(const fs::path& file, Names& names) {
    std::ifstream text(file);
    const std::string content(std::istreambuf_iterator<char>(text), {});
    static const std::regex kName(R"((SE|BGM)/\w+\.mp3)");
    for (std::sregex_iterator name(content.begin(), content.end(), kName), end; name != end; ++name) {
        names.insert(name->str());
    }
}

/// What the game plays, by its code and its tables, and what it loads for a battle.
Names askedFor() {
    RV::LoadingManifest needs;
    needs.getCommonResInfo();
    for (int id = 1; id < 100; ++id) {
        needs.getSpellResInfo(id);
        for (const auto kind : {RV::BlockCategory::Hero, RV::BlockCategory::Gimmick, RV::BlockCategory::Boss}) {
            needs.getResInfo(kind, id);
        }
    }
    Names names = needs.sounds;
    names.insert("BGM/bgm_ingame2.mp3");  // stages name theirs by number
    for (const char* folder : {"Classes", "Resources/table"}) {
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            if (file.is_regular_file()) readNames(file, names);
        }
    }
    return names;
}

/// Of the loudest tenth of a second, in decibels below the loudest that there is.
double loudness(const engine::Samples& samples) {
    // A tenth of a second of two interleaved channels at 44100 samples each.
    constexpr size_t kWindow = 8820;
    double sum = 0, most = 0;
    for (size_t i = 0; i < samples.size(); ++i) {
        sum += std::pow(samples[i] / 32768.0, 2);
        // The window slides: at i = 8820 sample 0 drops out, so one pass is enough.
        if (i >= kWindow) sum -= std::pow(samples[i - kWindow] / 32768.0, 2);
        most = std::max(most, sum);
    }
    // A steady 16384 has a mean square of 0.25, about -6 dB. Silence gives minus infinity and
    // fails the lower bound.
    return 10 * std::log10(most / kWindow);
}

TEST(Sounds, EveryNameThatTheGameAsksForHasItsOwnRowAndIsHeard) {
    const auto unknown = art::makeSound("SE/unheard_of.mp3");
    const Names names = askedFor();
    // Keeps a scan that finds next to nothing from passing.
    EXPECT_GT(names.size(), 380u);
    for (const std::string& name : names) {
        const auto sound = art::makeSound(name);
        ASSERT_TRUE(sound) << name;
        EXPECT_NE(sound, unknown) << name << " has no row in host/art/Sounds.cpp";
        EXPECT_THAT(loudness(*sound), testing::AllOf(testing::Gt(-36), testing::Lt(-12))) << name;
        if (!name.starts_with("BGM/")) continue;
        // Music must last over 16 seconds, and its second half must differ from its first.
        const auto middle = sound->begin() + static_cast<long>(sound->size() / 2);
        EXPECT_GT(sound->size(), 16 * 2 * 44100u) << name;
        EXPECT_FALSE(std::equal(sound->begin(), middle, middle)) << name << " repeats itself";
    }
}

TEST(Sounds, HeroesHaveVoicesOfTheirOwn) {
    // The set compares whole sounds, so two equal voices would leave fewer than eight.
    std::set<engine::Samples> voices;
    for (const char* hero : {"voice_pick_warrior", "voice_pick_archer", "voice_pick_wizard", "voice_pick_bomber",
                             "voice_pick_tanker", "voice_pick_kaze", "vocie_pick_rose", "vocie_pick_uniconi"}) {
        voices.insert(*art::makeSound(std::string("SE/") + hero + ".mp3"));
    }
    EXPECT_EQ(voices.size(), 8u);
}

}  // namespace
