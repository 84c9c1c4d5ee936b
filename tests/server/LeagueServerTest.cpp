/*
 * Plays league battles and what follows from them, such as trophies, tiers, seasons, daily
 * rewards, rankings and replays, against the test server. The fixture fills the global teams once
 * with a player and an opponent, and play() reports a begun battle from them. Tests then read the
 * records and lists that the answers have updated, and they rewrite stored values to reach tiers,
 * seasons or replays without playing that far.
 */
#include "Classes/Data/AttendanceInfo.h"
#include "Classes/Data/GameInfo.h"
#include "Classes/Data/RankingList.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/NetworkManager.h"
#include "tests/server/OnlineTest.h"

namespace {

struct LeagueServer : OnlineTest {
    // The report of a battle is taken from the global teams, so both sides need a name and a hero
    // before battleEnd. Each hero has 3 kills, which the medals below rest on.
    LeagueServer() {
        RV::teams().init(2);
        RV::teams().playerTeamId = 1;
        for (const int team : {1, 2}) {
            RV::TeamInfo& side = *RV::teams().getTeamInfo(team);
            side.nick = team == 1 ? "Mina" : "Ember";
            side.heroInfos.push_back(std::make_shared<RV::HeroInfo>());
            side.heroInfos.back()->battleStat(RV::BattleStat::Kills) = 3;
        }
    }
    // Begins a battle and ends it at once, returning the answer to the end. A failed begin is
    // reported here.
    int play(int win, int kills) {
        EXPECT_EQ(ask(Req::TesselLeague::battleBegin), 0);
        return ask(Req::TesselLeague::battleEnd, win, kills, 0);
    }
};

// The same end is sent twice and answered with 0 both times, but trophies, kill points, wins and
// medals must show a single battle: 30 trophies and not 60, 3 kill points and not 6.
TEST_F(LeagueServer, ABattleCountsOnceAndForEverything) {
    EXPECT_EQ(ask(Req::TesselLeague::battleEnd, 1, 3, 0), 100) << "never begun";
    EXPECT_EQ(play(1, 3), 0);
    EXPECT_EQ(ask(Req::TesselLeague::battleEnd, 1, 3, 0), 0) << "once more, since the answer got lost";
    EXPECT_EQ(user().trophy, 30);
    expectInStep();
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(user().killpoint, 3);
    EXPECT_EQ(user().sword, 2) << "the chest has cost a key";
    EXPECT_EQ(user().win, 1);
    EXPECT_EQ(hero(1).medal, 4);

    EXPECT_EQ(ask(Req::TesselLeague::battleBegin), 0);
    EXPECT_EQ(ask(Req::TesselLeague::aiBattleEnd, 0, 1, 0), 0);
    // The defeat takes 20 of the 30 trophies.
    EXPECT_EQ(user().trophy, 10);
    EXPECT_EQ(ask(Req::TesselLeague::getRecentRecords), 0);
    const auto& games = RV::RecentGameList::getInstance()->games;
    ASSERT_EQ(games.size(), 2u);
    // The newest battle comes first, so the victory played before the defeat is found at index 1.
    EXPECT_EQ(games[1].win, 1);
    EXPECT_EQ(games[1].second.nick, "Ember");
    EXPECT_EQ(games[1].second.trophy, 3300);
}

TEST_F(LeagueServer, NobodyClaimsMoreHeroesThanFight) {
    // Hero 1 is listed twice, and the rest follow at level 99. Four places exist, so the entries
    // 1, 1, 2, 3, 4, 5 must give heroes 1 to 4. If the repetition took a place, hero 4 would get
    // no medals.
    Json crowd{{{"id", 1}, {"level", 1}, {"data", {900, 20}}}};
    for (const int id : heroIds()) crowd.push_back({{"id", id}, {"level", 99}, {"data", {900, 20}}});
    ASSERT_EQ(ask(Req::TesselLeague::battleBegin), 0);
    // Posts a report with a team of its own making instead of the one in the global teams.
    const auto claim = [&](const RV::Http::ResponseCallback& done) {
        RV::Http::call(
            {"/tesselleague/battleEnd", {{"win", 1}, {"kill", 0}, {"myTeam", Json{{"info", crowd}}.dump()}}, {}}, done);
    };
    EXPECT_EQ(ask(claim), 0);
    loadRecords();
    for (const int id : heroIds()) EXPECT_EQ(hero(id).medal, id <= 4 ? 21 : 0) << id;
    server->change([](const Json& world) {
        for (const Json& player : world["players"]) {
            if (player["nick"] != "Mina") continue;
            EXPECT_EQ(player["party"].size(), 4u);
            // The level kept for the party is the one the player's hero really has, not the 99 of
            // the report.
            for (const Json& hero : player["party"]) EXPECT_EQ(hero["level"], 1);
        }
    });
}

TEST_F(LeagueServer, ABattleOfAnEarlierVersionIsNotTakenForTheNextOne) {
    // The stored battle has a finished reply but no seed. The end for seed 7 must be settled as a
    // battle of its own and give 30 trophies, not repeat the 5 of the old reply.
    arrange({{"battles", {{{"state", 4}, {"reply", {{"trophy", 5}}}}}}});
    RV::link().setSeed(7);
    EXPECT_EQ(ask(Req::TesselLeague::aiBattleEnd, 1, 0, 0), 0);
    EXPECT_EQ(user().trophy, 30);
}

// A battle that is begun and never ended costs no trophies at 50.
TEST_F(LeagueServer, ABeginnersPracticeMayBeLeft) {
    arrange({{"trophy", 50}});
    EXPECT_EQ(ask(Req::TesselLeague::battleBegin), 0);
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(user().trophy, 50);
}

TEST_F(LeagueServer, ANewTierBringsGemsTheFirstTime) {
    // Places the player just below a new tier. Without keys a victory opens no chest, so the gems
    // counted come from the tier.
    arrange({{"trophy", 780}, {"tierId", 7}, {"bestTierId", 7}, {"sword", 0}, {"swordTime", "2099-01-01 00:00:00"}});
    EXPECT_EQ(play(1, 0), 0);
    EXPECT_EQ(user().tier, 3);
    EXPECT_EQ(user().cash, 180);
    // A defeat and another victory bring no second 30 gems, because the best tier ever reached is
    // remembered.
    EXPECT_EQ(play(0, 0), 0);
    EXPECT_EQ(play(1, 0), 0);
    EXPECT_EQ(user().tier, 3);
    EXPECT_EQ(user().cash, 180);
    expectInStep();
}

TEST_F(LeagueServer, TheKillBoxOpensWhenItIsFull) {
    EXPECT_EQ(ask(Req::TesselLeague::getKillpointReward), 403);
    arrange({{"killpoint", 18}});
    // Kills count in a defeat, too: 18 and 5 make 23 kill points, enough to open the box once.
    EXPECT_EQ(play(0, 5), 0);
    EXPECT_EQ(ask(Req::TesselLeague::getKillpointReward), 0);
    EXPECT_EQ(ask(Req::TesselLeague::getKillpointReward), 403);
    expectInStep();
}

TEST_F(LeagueServer, ASeasonEndsForEverybody) {
    arrange({{"trophy", 1500}, {"tierId", 11}, {"seasonWin", 3}});
    // Moves the stored season back by one, so the server finds that the season of these results
    // has ended.
    server->change([](Json& world) { world["season"] = int(world["season"]) - 1; });
    EXPECT_EQ(ask(Req::TesselLeague::getSeasonRewardInfo), 0);
    EXPECT_EQ(user().arenaBadge, 1);
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    // The new season starts with 250 trophies fewer, while the old tier is kept in prevTierId for
    // the reward of 100 gems.
    EXPECT_EQ(user().trophy, 1250);
    EXPECT_EQ(user().prevTierId, 11);
    EXPECT_EQ(ask(Req::TesselLeague::getSeasonReward), 0);
    EXPECT_EQ(ask(Req::TesselLeague::getSeasonReward), 403);
    EXPECT_EQ(user().cash, 250);
    EXPECT_EQ(ask(Req::TesselLeague::getSeasonRecords), 0);
    EXPECT_EQ(RV::SeasonRecordList::getInstance()->records.at(0).win, 3);
}

TEST_F(LeagueServer, TheDaysRewardComesWithTheFirstVisit) {
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    const RV::AttendanceInfo& calendar = *RV::AttendanceInfo::getInstance();
    EXPECT_EQ(calendar.day, 1);
    EXPECT_EQ(calendar.table.size(), 7u);
    EXPECT_EQ(user().gold, 3500);
    // The purchase changes the gold between the visit and the display of the reward. The entry
    // shown must still be the 500 gained and not depend on the current balance.
    EXPECT_EQ(ask(Req::Item::buy, 1), 0);
    RV::Http::Res::gainRewards(calendar.result);
    EXPECT_EQ(RV::RewardQueue::entries.front().value, 500);
    expectInStep();
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(calendar.day, 1) << "until it is collected";
    // Setting the day to 0 on the client marks the reward as collected. The next visit must not
    // bring it back on the same day.
    RV::AttendanceInfo::getInstance()->day = 0;
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(calendar.day, 0) << "and not again";
}

TEST_F(LeagueServer, RankingsListTheBestFirst) {
    // 9000 trophies and 9000 medals put Mina ahead in the current rankings. The previous season
    // and its champions aren't touched by them and are still led by Ember.
    arrange({{"trophy", 9000}, {"heroes", {{"1", {{"medal", 9000}}}}}});
    EXPECT_EQ(ask(Req::Ranking::getRankingTop100), 0);
    EXPECT_EQ(ask(Req::Ranking::getRankingLocalTop100), 0);
    EXPECT_EQ(ask(Req::Ranking::getRankingHeroTop), 0);
    EXPECT_EQ(ask(Req::Ranking::getRankingHero, 1), 0);
    EXPECT_EQ(ask(Req::Ranking::getRankingGuild), 0);
    EXPECT_EQ(ask(Req::Ranking::getSeasonChampion, 1), 0);
    const RV::RankingList& rankings = *RV::RankingList::getInstance();
    EXPECT_EQ(rankings.all.at(0).nick, "Mina");
    EXPECT_EQ(rankings.local.at(0).nick, "Mina");
    EXPECT_EQ(rankings.heroTop.at(0).nick, "Mina");
    EXPECT_EQ(rankings.heroes.at(1).at(0).nick, "Mina");
    EXPECT_EQ(rankings.prevAll.at(0).nick, "Ember");
    EXPECT_EQ(rankings.guilds.at(0).masterName, "Ember");
    EXPECT_EQ(rankings.champions.at(0).first.nick, "Ember");
}

TEST_F(LeagueServer, ReplaysAreListedByTier) {
    // Adds a replay in which both sides have tierId 9. It must be missing from the list of tier 1
    // and appear in that of tier 3.
    server->change([](Json& world) {
        const Json side{{"nick", "Ember"}, {"tierId", 9}};
        world["replays"].push_back({{"seq", 4},
                                    {"win", 1},
                                    {"playedTime", "2026-01-01 00:00:00"},
                                    {"data", {{"seed", 7}, {"blue", side}, {"red", side}}}});
    });
    EXPECT_EQ(ask(Req::TesselLeague::getReplayList, 1), 0);
    EXPECT_TRUE(RV::ReplayInfoList::getInstance()->games.empty());
    EXPECT_EQ(ask(Req::TesselLeague::getReplayList, 3), 0);
    EXPECT_EQ(RV::ReplayInfoList::getInstance()->games.at(0).first.nick, "Ember");
    // A replay is fetched by its seq, and one that doesn't exist answers 100.
    EXPECT_EQ(ask(Req::TesselLeague::getReplayData, 4), 0);
    EXPECT_EQ(ask(Req::TesselLeague::getReplayData, 5), 100);
}

}  // namespace
