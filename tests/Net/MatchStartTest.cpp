/*
 * Plays one end of a versus match against a FakeServer: tell() feeds the link a message, and
 * heard() or said show what the link has sent. The fixture connects and welcomes first. Most tests
 * then start a battle and read the outcome from the teams() and stage() singletons, which the game
 * fills from the message together with the local party, tier and mode. These therefore have to be
 * set before start(). The last test skips the opening and checks only the report at the end of a
 * battle.
 */
#include "Classes/Data/SpellInfoList.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Popup.h"
#include "engine/system/Files.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/Net/FakeServer.h"
#include "tests/Util/UiKit.h"

using namespace RV;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// A player of this tier in search of an opponent.
struct MatchTest : UiKit {
    // Prepares the notice layout with its Button_ok, which a later test taps, and a nick with
    // quotes in it, so that the sent JSON has to escape them. The battle type is derived from the
    // same tier as the player's, so the two agree when the link connects.
    explicit MatchTest(int tierId = 5) {
        layouts["Layer/s_pop_notice.csb"] = {"Text_notice", "Button_ok"};
        Files::main().addSearchPath("Resources");
        UserInfo& player = *UserInfo::getInstance();
        player.nick = "Me \"1\"";
        player.level = 4;
        player.tierId = tierId;
        stage().mode = StageMode::League;
        stage().setBattleTypeByTierId(tierId);
        link.connectServer({});
        server.welcome();
    }

    // Replaces the whole party, so levels and runes set for an earlier one are gone. bring(3)
    // gives the ids 1, 2 and 3, which keeps them apart from the opponent's 11 to 15.
    void bring(int heroes) {
        teams().party = std::vector<HeroInfo>(static_cast<size_t>(heroes));
        for (int i = 0; i < heroes; ++i) teams().party[i].heroId = i + 1;
    }
    static std::vector<int> ids(const std::vector<std::shared_ptr<HeroInfo>>& heroes) {
        std::vector<int> list;
        for (const auto& hero : heroes) list.push_back(hero->heroId);
        return list;
    }
    // Both arguments are pieces of raw JSON pasted into the message. The members stand between two
    // commas and must not be empty, while the opponent's follow the nick and so have to bring
    // their own leading comma, as in ,"tierId":9.
    void start(const std::string& members, const std::string& opponent = {}) {
        server.tell("battleStart",
                    R"({"seed":77,"opponentParty":[{"id":11},{"id":12},{"id":13},{"id":14},{"id":15}],)" + members +
                        R"(,"opponentData":{"nick":"You")" + opponent + "}}");
    }

    FakeServer server;
    NetworkManager& link = *NetworkManager::getInstance();
};

TEST_F(MatchTest, TellsWhoPlaysAndWithWhatOnce) {
    bring(5);
    HeroInfo& hero = teams().party[0];
    hero.level = 9;
    // The second of six slots, so it has to appear as the second number of atk_rune.
    hero.atkRunes[1].itemId = 305;
    link.matchStart();
    // The second call must send nothing, as the check for a single message shows.
    link.matchStart();
    const auto messages = server.heard("matchStart");
    ASSERT_EQ(messages.size(), 1u);
    // The start covers the first hero in full and the next check covers the player's own data; the
    // heroes between them are not compared.
    EXPECT_THAT(messages[0], testing::StartsWith(R"({"party":[{"id":1,"level":9,"skin":1,"atk_rune":[0,305,0,0,0,0],)"
                                                 R"("hp_rune":[0,0,0,0,0,0],"sk_rune":[0,0,0,0,0,0]},{"id":2,)"));
    EXPECT_THAT(messages[0],
                testing::EndsWith(R"(],"nick":"Me \"1\"","level":4,"emblem":1,"trophy":0,"guildId":0,"guildName":"",)"
                                  R"("tier":0,"tierId":5,"spell":{"id":1,"level":1}})"));
    // Five heroes were brought, but a battle of two a side takes two and one for the bench.
    EXPECT_EQ(teams().party.size(), 3u);
}

TEST_F(MatchTest, PutsBothPlayersOnTheirSides) {
    // In the league our own tier decides the size: 5 gives two a side and 9 gives three, whatever
    // the opponent has. The third row has tier 9 as well and yet ends up with two a side, as a
    // friendly match does not go by our tier alone. The bench gets the hero after those who fight,
    // so 3 and 13, or 4 and 14; a fifth hero is dropped. "green" puts us on side 2 just like
    // "red".
    const struct {
        const char* value;
        StageMode mode;
        int ourTier, theirTier;
        int ourSide, heroes;
        const char* map;
        std::vector<int> ourBench, theirBench;
    } rows[]{
        {"blue", StageMode::League, 5, 9, 1, 5, "stage/battle2v2.json", {3}, {13}},
        {"red", StageMode::League, 9, 5, 2, 5, "stage/battle3v3.json", {4}, {14}},
        {"green", StageMode::Friendly, 9, 5, 2, 3, "stage/battle2v2.json", {3}, {13}},
        {"blue", StageMode::Friendly, 8, 9, 1, 4, "stage/battle3v3.json", {4}, {14}},
    };
    for (const auto& row : rows) {
        // The rows share one link and the same singletons, so mode, tier and party are all set
        // anew before the message that reads them.
        stage().mode = row.mode;
        UserInfo::getInstance()->tierId = row.ourTier;
        bring(row.heroes);
        start(kx::format(R"("value":"%s")", row.value), kx::format(R"(,"tierId":%d)", row.theirTier));
        EXPECT_EQ(teams().playerTeamId, row.ourSide);
        EXPECT_EQ(stage().fileName(), row.map);
        EXPECT_EQ(ids(teams().getPlayerTeamInfo()->benchHeroInfos), row.ourBench);
        EXPECT_EQ(ids(teams().getTesselLeagueEnemyTeamInfo()->benchHeroInfos), row.theirBench);
        EXPECT_EQ(teams().getTesselLeagueEnemyTeamInfo()->nick, "You");
    }
}

TEST_F(MatchTest, ReadsWhatTheOpponentBrings) {
    // A message that is no JSON object must not start a match.
    server.tell("battleStart", "[]");
    EXPECT_FALSE(link.isMatchStart());
    server.tell("battleStart",
                R"({"opponentParty":[{"id":3,"level":7,"hp_rune":[1,2,3,4,5,6,7,8,9]}],
                    "opponentData":{"power":1.5,"spellTurn":4,"spell":{"id":2,"level":6}}})");
    TeamInfo* side = teams().getTesselLeagueEnemyTeamInfo();
    ASSERT_EQ(side->heroInfos.size(), 1u);
    EXPECT_EQ(side->heroInfos[0]->level, 7);
    // Nine runes are sent for six slots, so the last one kept is 6.
    EXPECT_EQ(side->heroInfos[0]->hpRunes.back().itemId, 6);
    EXPECT_THAT(side->benchHeroInfos, IsEmpty());
    EXPECT_EQ(side->maxHpRate, 1.5f);
    EXPECT_EQ(side->aiSpellTurn, 4);
    ASSERT_TRUE(side->spell);
    EXPECT_EQ(side->spell->spellInfo.level, 6);

    // Two values that can't be taken: a power without a fraction leaves the rate at 1, and a spell
    // id that leads to no spell leaves the side without one.
    server.tell("battleStart", R"({"opponentParty":[],"opponentData":{"power":2,"spell":{"id":99}}})");
    // Asked for again, so that the checks don't depend on the second message reusing the first
    // TeamInfo.
    side = teams().getTesselLeagueEnemyTeamInfo();
    EXPECT_EQ(side->maxHpRate, 1) << "peers write decimals with a fraction";
    EXPECT_FALSE(side->spell);
}

TEST_F(MatchTest, AnOpponentWhomThisDevicePlaysSaysLittle) {
    for (int seed = 1; seed < 60; ++seed) {
        // Draws the number that the game is about to draw, then sets the same seed again so that
        // start() begins at the same point. A chance of 95 has to give two different emoticons, 85
        // gives one, and 80 or less gives none.
        setSeed(seed);
        const int chance = random(1, 100);
        setSeed(seed);
        start(R"("aiBattle":true)");
        const std::vector<int>& drawn = teams().getTesselLeagueEnemyTeamInfo()->aiEmoticons;
        EXPECT_EQ(drawn.size(), chance > 90 ? 2u : chance > 80 ? 1u : 0u);
        if (drawn.size() == 2) EXPECT_NE(drawn[0], drawn[1]);
    }
    // Forgets what the start has sent, so that the check sees only the turn and the chat, neither
    // of which has anyone to go to.
    server.said.clear();
    link.turnBegin();
    link.sendChat(1);
    EXPECT_THAT(server.said, IsEmpty());
}

TEST_F(MatchTest, TheBattleOpensOnceBothHaveLoadedAndGoesToWhoeverStays) {
    // Static because the screens below capture nothing and stay installed after the test, when a
    // local string would be gone.
    static std::string opened;
    opened.clear();
    ServerScreens::battleLoading = [] { opened += "loading "; };
    ServerScreens::battle = [] { opened += "battle "; };
    ServerScreens::leagueHome = [] { opened += "home "; };
    // The ASSERT leaves only this lambda, not the test. Time passes before the tap and after it,
    // so that the popup can open and its button can take effect.
    const auto confirm = [this] {
        ASSERT_EQ(openPopups().size(), 1u);
        ticks(30);
        tap(openPopups().front()->child("Button_ok"));
        ticks(60);
    };
    start(R"("value":"blue")");
    server.tell("loadingDone");
    // Told twice, the battle must still open just once.
    server.tell("loadingDone");
    EXPECT_EQ(opened, "loading battle ");
    // A score to be wiped: whoever leaves loses their kills along with the battle.
    teams().getTesselLeagueEnemyTeamInfo()->killScore = 2;
    server.tell("lostOpponent");
    confirm();
    EXPECT_TRUE(teams().getPlayerTeamInfo()->hasWon);
    EXPECT_EQ(teams().getTesselLeagueEnemyTeamInfo()->killScore, 0);
    link.giveup();
    server.tell("lostOpponent");
    EXPECT_EQ(openPopups().size(), 0u) << "the battle is over already";

    opened.clear();
    // The second half starts on a new connection. Here the opponent goes while the battle is still
    // loading, so the loadingDone that follows must open no battle, and confirming leads home and
    // ends the connection.
    link.connectServer({});
    start(R"("value":"blue")");
    server.tell("lostOpponent");
    server.tell("loadingDone");
    confirm();
    EXPECT_EQ(opened, "loading home ");
    EXPECT_FALSE(link.isConnected());
}

TEST_F(MatchTest, WhoeverFindsTheOpponentGoneAsTheBattleOpensIsTold) {
    // Changes the scene with a fade, so there is a time in which the old scene is on its way out
    // and a popup could go with it.
    ServerScreens::battle = [] { Director::main().replaceScene(engine::make<Scene>(), engine::fade(0.3f)); };
    start(R"("value":"blue")");
    // With the loop stopped, both messages are taken before another frame runs. The loss thus
    // arrives while the change of scene is still pending, and its popup has to be there when the
    // fade is over.
    director.stopLoop();  // minimised
    server.tell("loadingDone");
    server.tell("lostOpponent");
    director.startLoop();
    ticks(60);
    EXPECT_EQ(openPopups().size(), 1u);
    // Later tests would otherwise change the scene through this hook too.
    ServerScreens::battle = [] {};
}

/// Two members have taken up each other's invitation.
TEST_F(MatchTest, ALateRefusalLeavesTheBattleAlone) {
    // A running screen that answers as the guild's home, for the link to find while it joins.
    struct Guild : Node, LinkScreen {
        bool isGuildHome() const override { return true; }
    };
    scene->add(engine::make<Guild>())->name = "Scene";
    link.setGuildMatch({GuildMatch::Joining, 3});
    link.joinFriendlyMatch("key");
    start(R"("value":"blue")");
    EXPECT_EQ(stage().mode, StageMode::Friendly);
    // This answer to our own request comes after the battle has begun by way of the other
    // invitation, so it must not end the match.
    server.tell("joinFriendlyMatch", "100");
    EXPECT_TRUE(link.isMatchStart());
}

TEST(MatchEnd, ReportsWhatTheWinnerHasLeft) {
    BattleTest battle("H H H . . .");
    FakeServer server;
    NetworkManager& link = *NetworkManager::getInstance();
    link.connectServer({});
    server.welcome();
    TeamInfo& side = *teams().getPlayerTeamInfo();
    // The shares are 50, 33 and 29 percent, and the hero on the bench adds 100: 50 + 33 + 29 + 100
    // = 212. In doubles 0.29 * 100 falls just short of 29, so a result cut off too early would be
    // a point lower.
    const std::pair<int, int> hp[] = {{50, 100}, {33, 99}, {29, 100}};
    for (size_t i = 0; i < 3; ++i) std::tie(side.units[i]->hp, side.units[i]->maxHp) = hp[i];
    side.benchHeroInfos.push_back(std::make_shared<HeroInfo>());
    // Sent before hasWon is set, so the same hit points count as 0.
    link.battleOver();
    side.hasWon = true;
    link.battleOver();
    EXPECT_THAT(server.heard("battleOver"), ElementsAre(R"({"remainHP":0,"reversals":0,"elapsedTime":0})",
                                                        R"({"remainHP":212,"reversals":0,"elapsedTime":0})"));
    // Offline, the report also carries the kills of both sides and whether the enemy won.
    link.setAsOffline();
    side.killScore = 3;
    link.battleOver();
    EXPECT_THAT(server.heard("battleOver").back(), testing::EndsWith(R"("kill":3,"enemyKill":0,"enemyWon":false})"));

    side.benchHeroInfos.clear();
    // A winner with nobody left still reports 1, because 0 is what the loser sends.
    for (BlockBase* unit : side.units) unit->hp = 0;
    link.battleOver();
    EXPECT_THAT(server.heard("battleOver").back(), testing::StartsWith(R"({"remainHP":1,)")) << "it is no draw";
}

}  // namespace
