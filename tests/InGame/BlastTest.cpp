/*
 * Sets off gimmicks on small boards and checks the units and the text of the board once everything
 * has come to rest.
 */
#include "Classes/InGame/Block/Gimic/ArmedGimic.h"
#include "Classes/Util/Json.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

TEST(Blast, ABoxOpensOnceTheBoardHasSettled) {
    const rapidjson::Document stock = JSON::parse(R"({"box": [{"type": 1, "id": 3}]})", "stock");
    BattleTest::atEveryFrameRate(
        "{21} {30} r\n"
        "b b .",
        {}, [&](BattleTest& battle) {
            // The board starts without a g and has no makers, so the g in the result can only come
            // out of this rail.
            battle.board.room->randombox = Rail(JSON::elements(stock, "box"));
            static_cast<ArmedGimic*>(battle.at(0))->activateBomb();
            battle.board.realign();
            battle.settle();
            EXPECT_EQ(battle.text(), ". . .\n. g r");
        });
}

TEST(Blast, TimePoisonReachesThePlayersWholeSide) {
    BattleTest battle("P H . H E", {.letters = {{'P', {.type = BlockCategory::Gimmick, .id = 22, .team = 2}}}});
    const Units targets{battle.at(1), battle.at(3)};
    // Both values are set so that the hero is unhurt. A fifth of 2345 is 469, which checks hpShare
    // against a plain number below.
    targets[1]->hp = targets[1]->maxHp = 2345;
    const BlockBase& enemy = *battle.at(4);
    battle.at(0)->skParam[0] = 0.2f;
    battle.at(0)->takeTurn();
    battle.settle();
    EXPECT_EQ(battle.text(), ". H . H E");
    for (const BlockBase* unit : targets) EXPECT_EQ(unit->hp, unit->maxHp - unit->hpShare(0.2f));
    EXPECT_EQ(targets[1]->hp, 2345 - 469);
    EXPECT_EQ(enemy.hp, enemy.maxHp);
}

}  // namespace
