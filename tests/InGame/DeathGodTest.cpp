/*
 * Plays the turn of the death gimmick and hits it, to check its walk, its blow and what can harm
 * it.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "tests/InGame/GimmickTurn.h"

using namespace RV;

namespace {

TEST(DeathGod, WalksToAnEnemyAndStrikes) {
    BattleTest battle("M r r r H", withGimmick(kDeath));
    const BlockBase* hero = teams().getPlayerTeamUnits().front();
    const int hp = hero->hp;
    takeTurn(battle);
    EXPECT_EQ(hp - hero->hp, 1200);
    // It stops at 3, beside the hero, and the red blocks on its way are gone.
    EXPECT_EQ(battle.text(), ". . . M H");
}

TEST(DeathGod, NothingHurtsItButItsChainBreaks) {
    BattleTest battle("M H", withGimmick(kDeath));
    BlockBase *hero = teams().getPlayerTeamUnits().front(), &death = gimmick();
    death.setAddOn(BlockBase::create(nullptr, BlockCategory::Gimmick, kChain));
    death.explode(hero, battle.cell(0), 5000, kPlainHit);
    EXPECT_FALSE(death.addOn);
    // The first blow was spent on the chain, so a second one shows that the gimmick itself loses
    // no health.
    death.explode(hero, battle.cell(0), 5000, kPlainHit);
    EXPECT_EQ(death.hp, 2200);
}

}  // namespace
