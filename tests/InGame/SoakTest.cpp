#include <array>
#include <cstdlib>

#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/Util/Json.h"
#include "tests/InGame/AutoPlay.h"
#include "tests/InGame/HeroIds.h"

using namespace RV;

namespace {

constexpr std::array kStages{"stage001", "stage002", "stage003",  "stage004",  "stage005",  "stage006",
                             "stage007", "stage008", "tutorial2", "tutorial4", "tutorial6", "tutorial7"};

bool isMinion(int id) {
    return (id >= 8 && id <= 13) || id == 40 || id == 41 || id == 44;
}

/// Gives the parts of a stage to other heroes, in some battles those of its minions too.
void recast(JSON::Value& value, int seed) {
    constexpr int kHero = static_cast<int>(BlockCategory::Hero), kGimmick = static_cast<int>(BlockCategory::Gimmick);
    if (value.IsArray()) {
        for (JSON::Value& element : value.GetArray()) recast(element, seed);
    }
    if (!value.IsObject()) return;
    for (auto member = value.MemberBegin(); member < value.MemberEnd(); ++member) recast(member->value, seed);
    const int type = JSON::getInt(value, "type");
    for (const char* name : {"id", "typeid"}) {
        const int id = JSON::getInt(value, name);
        const bool isForHero = type == kHero || (type == kGimmick && isMinion(id) && seed % 5 < 3);
        if (!id || !isForHero) continue;
        value["type"] = kHero;
        value[name] = heroIds()[static_cast<size_t>(seed + id) % heroIds().size()];
    }
}

std::string stageFor(int seed) {
    Files::main().addSearchPath("Resources/stage");
    const std::string name = kStages[static_cast<size_t>(seed) % kStages.size()] + std::string(".json");
    rapidjson::Document stage = JSON::parse(Files::main().read(name).value(), name);
    recast(stage, seed);
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    stage.Accept(writer);
    return text.GetString();
}

std::string fight(int seed, int framesPerSecond) {
    EnemyAI::currentMove = static_cast<EnemyAI::Move>(seed % 5 + 1);
    return AutoPlay(stageFor(seed), seed, framesPerSecond).play();
}

/// SOAK=500 in the environment fights so many.
int battles() {
    const char* wanted = std::getenv("SOAK");
    return wanted ? std::atoi(wanted) : 12;
}

class Soak : public testing::TestWithParam<int> {};

TEST_P(Soak, EndsAlikeAtEveryFrameRate) {
    const std::string end = fight(GetParam(), 60);
    RecordProperty("end", end);
    for (const int rate : {20, 7}) EXPECT_EQ(fight(GetParam(), rate), end) << rate << " frames a second";
}

INSTANTIATE_TEST_SUITE_P(Seed, Soak, testing::Range(0, battles()));

}  // namespace
