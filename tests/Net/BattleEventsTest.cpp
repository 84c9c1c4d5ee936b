/*
 * Two players' boards must stay alike although they share nothing but numbered "event" packets,
 * and these tests check both directions against a fake server. Steps made here go out through the
 * link; steps of the other player come in, wait in the link and are played on the board when pop()
 * is called. Linked ties a battle, the server and the link together. TurnsTest adds game logic
 * that notes the end of a turn instead of carrying it out, which makes order, gaps, echoes and
 * refused steps visible.
 */
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/Net/Server.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/Net/FakeServer.h"

using namespace RV;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// A battle with a link that is open.
struct Linked {
    explicit Linked(const std::string& rows, const BattleSetup& setup = {}) : battle(rows, setup) {
        link.connectServer({});
        server.welcome();
    }
    /// The other player has the turn.
    void listen() {
        // The turn belongs to team 1. With team 2 as the player's own, it is the other player's
        // turn, and the board waits for that player to pick a hero.
        teams().playerTeamId = 2;
        battle.board.waitFor(Board::Play::Pick, BlockController::Other);
    }
    void pass(float seconds) {
        // Received steps are played by pop() and may need time on the board before the next can
        // follow, so both go on in turns, a tenth of a second each.
        for (float passed = 0; passed < seconds; passed += 0.1f) {
            battle.pass(0.1f);
            link.pop();
        }
    }
    // The draws are part of it because two boards that have used different amounts of random
    // numbers would drift apart later, even if they look alike now.
    std::string state() const {
        std::string text = battle.text() + kx::format("\n%d draws", battle.draws());
        for (const BlockBase* unit : teams().getAllTeamUnits()) text += kx::format(" %d", unit->hp);
        return text;
    }

    BattleTest battle;
    FakeServer server;
    // One link for the whole program, so one Linked has to be gone before the next is built.
    NetworkManager& link = *NetworkManager::getInstance();
};

// The hero must already be on its way to AimAttack, as the loop waits until it gets there. A
// negative target means that none is chosen.
void useSkill(BattleTest& battle, int target) {
    while (hero().state != BlockState::AimAttack) battle.pass(0.1f);
    // Filled by hand, as the few blocks of these boards need not pay for a skill.
    hero().spGauge = hero().skillCost;
    hero().skill();
    battle.pass(0.1f);
    if (target >= 0) EXPECT_TRUE(ChainInput(battle.board).targetAt(battle.cell(target)->position));
}

TEST(BattleEvents, TheOtherBoardRepeatsWhatHappensHere) {
    const struct {
        const char* what;
        int hero;
        const char* rows;
        std::function<void(BattleTest&)> play;
        // The exact number of events that the play must send. One too many would be a step that
        // the other board repeats without need.
        size_t packets;
    } rows[]{
        {"a blow", 1, "H r E b\ng r b y",
         [](BattleTest& battle) {
             battle.drag({0, 1});
             battle.aim(2);
         },
         3},
        {"nobody to strike", 3, "# r # y\nH # # b",
         [](BattleTest& battle) {
             battle.drag({4, 1});
         },
         3},
        {"a skill without a target", 1, "H r E b\ng r b y",
         [](BattleTest& battle) {
             battle.drag({0, 1});
             useSkill(battle, -1);
         },
         3},
        {"a choice", 35, "H r E b\ng r b y",
         [](BattleTest& battle) {
             battle.drag({0, 1});
             useSkill(battle, -1);
         },
         4},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.what);
        BattleSetup setup = withHero(row.hero);
        std::vector<std::string> packets;
        std::string end;
        {
            // This scope ends the first battle before the second begins, since link, stage and
            // teams are shared.
            Linked here(row.rows, setup);
            row.play(here.battle);
            here.battle.settle();
            packets = here.server.heard("event");
            end = here.state();
        }
        EXPECT_EQ(packets.size(), row.packets);

        // The same hero, now led by the other player, so that its orders come from the packets.
        setup.letters['H'].controlType = BlockController::Other;
        Linked there(row.rows, setup);
        there.listen();
        // useSkill() filled the gauge by hand, which no packet tells. Without the same here, the
        // skill could not be repeated.
        hero().spGauge = hero().skillCost;
        // All packets arrive at once. The link has to hold each one back until the board can take
        // it.
        for (const std::string& packet : packets) there.server.tell("event", packet);
        there.pass(20);
        EXPECT_EQ(there.battle.referee.updates, 1);
        EXPECT_EQ(there.state(), end);
    }
}

/// Ends turns, and tells with which bonus.
struct Turns : GameLogic {
    Turns(Board& board, std::vector<float>& rates) : GameLogic(board), rates(rates) {}
    void teamAttackDone() override { rates.push_back(teams().getCurrentTeamInfo()->bonusSpRate); }
    // Noted as -1, which no bonus in these tests has, to tell it from the end of a turn.
    void update() override { rates.push_back(-1); }
    using GameLogic::ended;
    std::vector<float>& rates;
};

struct TurnsTest : testing::Test, Linked {
    TurnsTest() : Linked("r r b H") {
        // From here on an end of turn adds to rates and does not move the battle on, so the other
        // player keeps the turn for the next packet.
        battle.board.logic = std::make_unique<Turns>(battle.board, rates);
        link.matchStart();
        server.openBattle();
        // Forgets what was sent while connecting, so that the tests find just their own packets.
        server.said.clear();
        listen();
    }
    static std::string turnOver(int seq, const std::string& data) {
        return kx::format(R"({"seq":%d,"type":7,"time":"","data":)", seq) + data + "}";
    }
    std::vector<float> rates;
};

TEST_F(TurnsTest, PlaysStepsOnceAndInOrder) {
    // Step 3 comes too early and waits for 2. The second 2 is dropped. The rates are a quarter of
    // the numbers, so the right order reads 0.25, 0.5, 0.75.
    for (const int seq : {1, 3, 2, 2}) {
        server.tell("event", turnOver(seq, JSON::Object()("bonusSPRate", seq / 4.0).text()));
        pass(1);
        if (seq == 3) EXPECT_THAT(rates, ElementsAre(0.25f)) << "one is missing in between";
    }
    EXPECT_THAT(rates, ElementsAre(0.25f, 0.5f, 0.75f));
    link.battleTurnOver();
    // Both players share one count: the last step received was 3, so ours is 4. heard() also
    // clears what it returns, or this packet would turn up again in the last expectation.
    const auto own = server.heard("event");
    EXPECT_THAT(own, ElementsAre(testing::AllOf(HasSubstr(R"({"seq":4,"type":7,)"),
                                                HasSubstr(R"("data":{"bonusSPRate":0.750000})"))));
    server.tell("event", own[0]);
    pass(1);
    EXPECT_EQ(rates.size(), 3u) << "an echo changes nothing";
    server.tell("event", turnOver(5, "{}"));
    // Number 6 is missing before this one, so it does not raise the count. The two steps of our
    // own after it get 6 and 7.
    server.tell("event", turnOver(7, "{}"));
    link.battleTimeOver();
    link.battleTimeOver();
    EXPECT_THAT(server.heard("event"), ElementsAre(HasSubstr(R"("seq":6,"type":6)"), HasSubstr(R"("seq":7,"type":6)")))
        << "nobody puts words into the player's mouth";
}

TEST_F(TurnsTest, WhatGotLostIsAskedForAndSentAgain) {
    link.scheduleReqPacketOn();
    // Long enough for a single request. Nothing has arrived yet, so it asks for number 1.
    pass(5.5f);
    EXPECT_THAT(server.heard("reqPacket"), ElementsAre(R"({"seq":1})"));
    link.scheduleReqPacketOff();
    // The packets come as texts inside a list, here in the wrong order and followed by a 5 that is
    // no packet. Both steps must still be played.
    server.tell("resAllPacket", R"(["{\"seq\":2,\"type\":7,\"data\":{}}", "{\"seq\":1,\"type\":7,\"data\":{}}", 5])");
    pass(1);
    EXPECT_EQ(rates.size(), 2u);

    server.raw("disconnect");
    // This step gets number 3 but cannot be sent while the connection is down. It has to be kept,
    // as the other side asks for it below.
    link.battleTimeOver();
    EXPECT_FALSE(link.mayGoOn());
    battle.board.waitFor(Board::Play::Link);
    server.raw("connect");
    server.tell("auth");
    EXPECT_EQ(rates.back(), -1) << "the action that was not offered comes now";
    // Cleared after the connection is back, so that the packet found next is the answer to the
    // request.
    server.said.clear();
    server.tell("reqPacket", R"({"seq":3})");
    EXPECT_THAT(server.heard("event"), ElementsAre(HasSubstr(R"("type":6)")));
}

TEST_F(TurnsTest, StepsThatNobodyCouldTakeChangeNothing) {
    const std::string board = battle.text();
    // Units that may not be moved, cells outside the board, numbers too large for an int, and
    // steps whose data is empty or missing. The last one differs from turnOver() just in having no
    // data at all.
    const char* steps[] = {
        R"("type":1,"data":{"selectedChar":{"x":0,"y":0},"move":[{"x":0,"y":0},{"x":1,"y":0}]})",  // a block
        R"("type":1,"data":{"selectedChar":{"x":3,"y":0},"move":[{"x":3,"y":0},{"x":2,"y":0}]})",  // our hero
        R"("type":2,"data":{"selectedChar":{"x":-5,"y":99}})",
        R"("type":4,"data":{"selectedChar":{"x":0,"y":0}})",
        R"("type":5,"data":{"value":1})",
        R"("type":11,"data":{"index":{"x":1e300,"y":0.0}})",
        R"("type":13,"data":{})",
        R"("type":3,"data":{})",
        R"("type":7)",
    };
    int seq = 0;
    // The numbers have no gap, so each step is due and must be used up even when it is refused.
    // One that stayed in the queue would block those behind it.
    for (const std::string step : steps) server.tell("event", kx::format(R"({"seq":%d,)", ++seq) + step + "}");
    // This is no packet and has no number, so the turn's end after it is number 10.
    server.tell("event", "no packet");
    server.tell("event", turnOver(++seq, "{}"));
    pass(3);
    EXPECT_EQ(battle.text(), board);
    EXPECT_THAT(rates, ElementsAre(0)) << "and do not stop those behind them";

    // While a hero is held, the other player's end of turn is refused.
    battle.board.takeUp(*battle.at(3));
    server.tell("event", turnOver(++seq, "{}"));
    pass(1);
    EXPECT_EQ(rates.size(), 1u) << "a hero of theirs would stay in play";
    battle.board.putDown();

    // Now the running turn is the player's own.
    teams().playerTeamId = 1;
    server.tell("event", turnOver(++seq, "{}"));
    pass(1);
    EXPECT_EQ(rates.size(), 1u) << "nobody ends the player's own turn";
}

TEST_F(TurnsTest, ADecidedBattleStaysSo) {
    // Set before the news arrives: an opponent who leaves after the end must not hand the player a
    // win.
    static_cast<Turns&>(*battle.board.logic).ended = true;
    server.tell("lostOpponent");
    pass(1);
    EXPECT_FALSE(teams().getPlayerTeamInfo()->hasWon);
}

/// The player's time may run out while the connection is gone.
TEST(BattleEvents, AConnectionThatComesBackResumesTheTurnOnce) {
    for (const bool isSettling : {false, true}) {
        Linked here("H r E b");
        here.server.isUp = false;
        EXPECT_FALSE(here.link.mayGoOn());
        here.battle.board.waitFor(Board::Play::Link);
        // On the second round the action has already been given up when the connection returns,
        // and the turn must not be resumed on top of that.
        if (isSettling) here.battle.board.giveUpAction();
        here.battle.pass(0.1f);
        here.server.raw("connect");
        here.server.tell("auth");
        here.battle.settle();
    }
}

TEST(BattleEvents, AServerThatSpeaksTooEarlyOpensNothing) {
    // Static because the hook has no capture and may outlive this test. Reset for the case that
    // the test is repeated.
    static int opened;
    opened = 0;
    ServerScreens::battle = [] { ++opened; };
    Linked here("r r b H");
    // Kept before clear(), to load the same map again.
    const std::string map = stage().fileName();
    stage().clear();
    here.server.tell("loadingDone");
    EXPECT_EQ(opened, 0) << "nobody has named the sides";
    stage().load(map);
    // With the stage loaded and the scene entered, the same message as before now opens the
    // battle.
    here.server.tell("onEnterInGameScene");
    here.server.tell("loadingDone");
    EXPECT_EQ(opened, 1);
}

TEST(BattleEvents, AFingerAndStepsMayMix) {
    using enum BattleEventType;
    BattleSetup setup = withHero(1);
    setup.letters['H'].controlType = BlockController::Other;
    // The same walk from place 0 to place 1, told partly by finger positions and partly by
    // finished steps. In the last row the hero is put down on the way and picked up again.
    const std::vector<BattleEventType> rows[]{
        {PickHero, TouchMoved, TouchEnded},
        {TouchBegan, TouchMoved, Move},
        {TouchBegan, TouchMoved, UnPickHero, PickHero, TouchMoved, TouchEnded},
    };
    for (const auto& row : rows) {
        Linked there("H r E b", setup);
        there.listen();
        // Touches carry a position on the board, while Move names cells by column and row.
        const auto point = [&](int place) {
            const Vec2 at = there.battle.cell(place)->position;
            return JSON::Object()("pos", JSON::Object()("x", double{at.x})("y", double{at.y})).text();
        };
        const std::map<BattleEventType, std::string> data{
            {TouchBegan, point(0)}, {TouchMoved, point(1)}, {Move, R"({"move":[{"x":0,"y":0},{"x":1,"y":0}]})"}};
        int seq = 0;
        for (const BattleEventType type : row) {
            const auto said = data.find(type);
            // Types without an entry in the map are sent with empty data.
            there.server.tell("event", kx::format(R"({"seq":%d,"type":%d,"data":)", ++seq, static_cast<int>(type)) +
                                           (said == data.end() ? "{}" : said->second) + "}");
        }
        there.pass(5);
        EXPECT_EQ(hero().getCell(), there.battle.cell(1));
        EXPECT_EQ(hero().state, BlockState::AimAttack);
    }
}

}  // namespace
