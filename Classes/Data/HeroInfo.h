#pragma once

#include <rapidjson/document.h>

#include <array>
#include <string>
#include <vector>

#include "Classes/Data/RuneInfo.h"
#include "engine/scene/Weak.h"

namespace RV {

/// One of the player's heroes, as the collection and a battle's parties know it.
struct HeroInfo : engine::Tracked {
    int heroId = 1;
    int classType = 1;
    int level = 1;
    bool owned = false;
    bool unlocked = false;
    int medal = 0, leaguePlay = 0, leagueWin = 0, leagueLose = 0;

    // What the runes add.
    int atkBonus = 0, comboAtkBonus = 0, hpBonus = 0, skAtkBonus = 0;
    int turnGaugeBonus = 0, blockGaugeBonus = 0;
    float blockAtkBonus = 0, multiAtkBonus = 0, potionBonus = 0;

    bool betaOption = false;
    std::array<RuneInfo, 6> atkRunes, hpRunes, skRunes;

    /// What the hero did in a league battle, in the order in which the result is sent.
    enum BattleStat { Damage, Kills, Healing, Shield, Blocks, Skills, Attacks, SkillPoints, BattleStatCount };
    std::array<int, BattleStatCount> battleStats{};

    bool inRotation = false;
    int skinId = 1;
    std::vector<int> skins;
    int curPiece = 0, prevPiece = 0, neededPiece = 0;
    int lvupGold = 0;

    void setData(const rapidjson::Value& value);
    void updateRuneStatus();
    void initGameData() { battleStats = {}; }

    int getAtk() const;
    int getSkAtk() const;
    int getAtkCombo() const;
    int getAtkBlock() const;
    int getHp() const;
    int getTurnGetGauge() const;
    int getBlockGetGauge() const;
};

}  // namespace RV
