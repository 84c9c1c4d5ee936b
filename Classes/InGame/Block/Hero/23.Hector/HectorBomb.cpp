#include "Classes/InGame/Block/Hero/23.Hector/HectorBomb.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/EffectCS.h"
#include "Classes/InGame/Skill.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"

namespace RV {

bool HectorBomb::isWanted(const TeamInfo& side) {
    return side.getCountOfLiveUnit() > 0 || !side.benchHeroInfos.empty();
}

void HectorBomb::arm(int strength) {
    power = strength;
    activateBomb();
    const BoardCell& here = *getCell();
    EffectCS::once("cha_023_fx_01", "hector_bomb_visible", here.board->layer(Layer::Fx), here.position + kCorner);
}

float HectorBomb::explodeBomb() {
    playFx("SE/action_hero_bomber_boom.mp3");
    if (isWanted(*team)) {
        currentBoard()->run(blow());
        return 2;
    }
    showStrike("common_fx_01/create_smoke", *getCell());
    vanish();
    return 1.3f;
}

Act HectorBomb::blow() {
    Cells cells;
    for (const BlockBase* unit : teams().getPossibleTargetUnitOfOtherTeam(team)) {
        if (!unit->isWideBlock() && (unit->isHero() || unit->attackable)) cells.push_back(unit->getCell());
    }
    const int damage = caculateDamage(power);
    playAni("blast", false, {});
    co_await wait(1.1f);
    playFx("SE/cha_023_hector_passive_bomb.mp3");
    strike(*this, cells, damage);
    vanish();
}

}  // namespace RV
