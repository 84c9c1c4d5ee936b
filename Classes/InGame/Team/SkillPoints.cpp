/*
 * Hands out skill points on two paths. The TeamInfo methods share giveHeroes, which works out an
 * amount for each hero and passes it to giveSkillPoints, while the TeamManager method calls
 * increaseSuperSkillGauge on the heroes of the side in turn.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

namespace {

template <class Points>
void giveHeroes(const Units& units, Points points) {
    for (BlockBase* unit : units) {
        // Units that are not BlockChar are skipped.
        if (auto* hero = dynamic_cast<BlockChar*>(unit)) giveSkillPoints(*hero, *hero, points(*hero));
    }
}

}  // namespace

void TeamInfo::increaseSp(int points) {
    giveHeroes(units, [points](const BlockChar&) { return points; });
}

void TeamInfo::increaseSpPercent(float share) {
    // Worked out from each hero's own cost: a share of 0.5 gives 50 to a hero whose skill costs
    // 100 and 30 to one whose skill costs 60.
    giveHeroes(units, [share](const BlockChar& hero) { return scaled(hero.skillCost, share); });
}

void TeamInfo::increaseSpTeam2Bonus() {
    giveHeroes(units, [](const BlockChar& hero) { return hero.team2Bonus; });
}

void TeamManager::increaseCurrentTeamSkillGauge(int points) {
    for (BlockBase* unit : getCurrentTeamInfo()->units) {
        if (unit->isHero()) unit->increaseSuperSkillGauge(points);
    }
}

}  // namespace RV
