#pragma once

#include <array>
#include <string>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Text.h"
#include "engine/system/Files.h"
#include "tests/InGame/HeroIds.h"

/// The stages that ship, each with a cast of its own for every seed: all heroes get their parts.
namespace cast {

constexpr std::array kStages{"stage001", "stage002", "stage003",  "stage004",  "stage005",  "stage006",
                             "stage007", "stage008", "tutorial2", "tutorial4", "tutorial6", "tutorial7"};

inline bool isMinion(int id) {
    return (id >= 8 && id <= 13) || id == 40 || id == 41 || id == 44;
}

/// Gives the parts of a stage to other heroes, in some battles those of its minions too.
inline void recast(kx::JSON::Value& value, int seed) {
    constexpr int kHero = static_cast<int>(RV::BlockCategory::Hero),
                  kGimmick = static_cast<int>(RV::BlockCategory::Gimmick);
    if (value.IsArray()) {
        for (kx::JSON::Value& element : value.GetArray()) recast(element, seed);
    }
    if (!value.IsObject()) return;
    for (auto member = value.MemberBegin(); member < value.MemberEnd(); ++member) recast(member->value, seed);
    const int type = kx::JSON::getInt(value, "type");
    for (const char* name : {"id", "typeid"}) {
        const int id = kx::JSON::getInt(value, name);
        const bool isForHero = type == kHero || (type == kGimmick && isMinion(id) && seed % 5 < 3);
        if (!id || !isForHero) continue;
        value["type"] = kHero;
        value[name] = heroIds()[static_cast<size_t>(seed + id) % heroIds().size()];
    }
}

/// The first seeds get the stages above, longer runs all others, too.
inline std::string fileFor(int seed) {
    constexpr int kAdventure = 240;
    const auto place = static_cast<size_t>(seed);
    return place < kStages.size() ? kStages[place] : kx::format("stage%03d", seed % kAdventure + 1);
}

inline std::string stageFor(int seed) {
    engine::Files::main().addSearchPath("Resources/stage");
    const std::string name = fileFor(seed) + ".json";
    rapidjson::Document stage = kx::JSON::parse(engine::Files::main().read(name).value(), name);
    recast(stage, seed);
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    stage.Accept(writer);
    return text.GetString();
}

}  // namespace cast
