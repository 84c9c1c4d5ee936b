#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Classes/InGame/Board/BoardCell.h"
#include "engine/scene/Node.h"

namespace RV {

struct HeroInfo;
class Spell;
class StatusInfo;

/// One side of a battle.
struct TeamInfo {
    int teamId = 0;  // from 1

    // Who plays it, as the league shows it.
    std::string nick, guildName;
    int level = 1, emblem = 1, trophy = 0, guildId = 0, tier = 0, tierId = 0;

    Units units;  // on the board, in the order of joining
    std::vector<int> deadHeroIds;
    std::vector<std::shared_ptr<HeroInfo>> heroInfos, benchHeroInfos;
    std::vector<Weak<StatusInfo>> statusPanels, deadStatusPanels;
    bool hasWon = false;
    bool takesItems = false;  // adventure sides pick up potions, shields and grails
    int killScore = 0;
    std::shared_ptr<Spell> spell;
    bool spellUsed = false;
    float bonusSpRate = 1, maxHpRate = 1;
    bool useAIEmoticons = false;
    int aiSpellTurn = 0;
    std::vector<int> aiEmoticons;  // each is shown once

    void removeUnit(BlockBase* block);
    int getAttackTimes() const;
    void idleAllUnit();
    void hideSelectBox();
    /// Nobody waits to join an action any more.
    void comboOffAllUnit();
    /// Lifts the units that can act above a dimmed board.
    void enableHighlightUnit();
    void disableHighlightUnit();

    // The side's spell, if it has one. Its button is ready while the side may cast it.
    void enableSpell();
    void disableSpell();

    int getCountOfLiveUnit() const;
    int getCountOfPossibleTargetLiveUnit() const;
    Units getPossibleTargetUnit() const;

    // Skill points for every hero.
    void increaseSp(int points);
    /// By this share of what a skill costs.
    void increaseSpPercent(float share);
    /// For the side that moves second.
    void increaseSpTeam2Bonus();
    /// Sides that no human plays chat too: some time later, one at a time.
    void useAIEmoticon(int type);

    bool isPlayer() const;
    bool isEnemy() const { return !isPlayer(); }
    bool isOurTurn() const;
};

}  // namespace RV
