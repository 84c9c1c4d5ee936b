/*
 * Checks the league, record and ranking requests in both directions: what the client reports about
 * a finished battle, and where the answers end up. Answers are spread over the account,
 * `LeagueGains`, `RewardQueue`, `Settings` and the list singletons, so one reply is usually
 * followed by checks in several of them. Some results also depend on state prepared beforehand,
 * such as the teams, the shown `BattleView` or the stored popup ids. Repeated replies show which
 * parts of a list are replaced and which are kept.
 */
#include "Classes/Data/GameInfo.h"
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RankingList.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "tests/Net/NetTest.h"

using namespace RV;
using namespace testing;
namespace Req = RV::Http::Req;

namespace {

struct LeagueRepliesTest : NetTest {
    Settings& settings = Settings::main();
};

TEST_F(LeagueRepliesTest, AWonBattle) {
    // The unlock must not have happened yet, as the rise from tier 2 to 3 is to trigger it and its
    // popup flag.
    settings.remove("UNLOCKSLOT_4VS4");
    account.tier = 2;
    account.trophy = 40;
    const std::string won = R"({"tier": 3, "gainTrophy": 12, "keybox": {"box": 5, "reward": {"type": 2, "num": 9}},
                                "tierBonus": 100, "tierBonusType": 2, "mmr": 1500, "gem": 7,
                                "reward": [{"reward": {"type": 3}, "result": {"gold": 8}}],
                                "medalInfo": [{"medal": 2, "heroId": 6}]})";
    reply(won, Req::TesselLeague::battleEnd, 1, 3, 0);
    // The first entry is the key box reward and the last one the tier bonus, whose type 2 and
    // amount 100 come from tierBonusType and tierBonus.
    EXPECT_THAT(RewardQueue::entries,
                ElementsAre(RewardEntry{2, 9}, RewardEntry{501, 0}, RewardEntry{2, 100, RewardOption::Tier}));
    EXPECT_EQ(LeagueGains::getInstance()->keyBox, Box::Chest);
    EXPECT_TRUE(settings.getBool("UNLOCKSLOT_4VS4") && settings.getBool("SHOW_UNLOCKSLOT_4VS4_POPUP"));
    // The answer's mmr of 1500 and gainTrophy of 12 do not reach the account here, where trophy
    // stays 40. Its gem value is stored as cash, and the gold of 8 comes from the result inside
    // the reward list.
    EXPECT_EQ(std::vector({account.mmr, account.curMMR, account.trophy, account.cash, account.gold}),
              std::vector({-1, -1, 40, 7, 8}));
    EXPECT_THAT(LeagueGains::getInstance()->medals, ElementsAre(LeagueGains::Medals{2, 6}));
    EXPECT_EQ(LeagueGains::getInstance()->trophy, 0) << "nobody watches the battle any more";

    BattleView view;
    // With a view shown, the gained 12 trophies are recorded for it, which did not happen in the
    // first round.
    BattleView::shown = &view;
    settings.set("SHOW_UNLOCKSLOT_4VS4_POPUP", false);
    // Back to 2, so the same answer is a rise again. Since UNLOCKSLOT_4VS4 is already set, the
    // popup flag that was just cleared has to stay false.
    account.tier = 2;
    reply(won, Req::TesselLeague::aiBattleEnd, 1, 3, 0);
    EXPECT_EQ(sentTo, "/tolvanegate/tesselleague/aiBattleEnd");
    EXPECT_EQ(LeagueGains::getInstance()->trophy, 12);
    EXPECT_FALSE(settings.getBool("SHOW_UNLOCKSLOT_4VS4_POPUP")) << "once is enough";
}

TEST_F(LeagueRepliesTest, ResultsNameWhatEveryHeroDid) {
    teams().init(2);
    teams().playerTeamId = 1;
    account.level = 30;
    for (const int side : {1, 2}) {
        TeamInfo& team = *teams().getTeamInfo(side);
        team.nick = "a \"b\"";
        team.killScore = side;
        auto hero = std::make_shared<HeroInfo>();
        hero->heroId = 5;
        hero->battleStats = {100, 1, 2, 3, 4, 5, 6, 7};
        team.heroInfos = {hero};
    }
    // Spell needs an act to be instantiated. The co_return makes this one a coroutine that ends at
    // once, as only the spell's id and level matter here.
    struct NoSpell : Spell {
        Act act(BoardCell*) override { co_return; }
    };
    teams().getTeamInfo(2)->spell = std::make_shared<NoSpell>();
    teams().getTeamInfo(2)->spell->spellInfo = {.spellId = 4, .level = 2};

    // With leaveGame 1 the player's own team goes out with zeros, though its kill score is 1 and
    // its hero has the same stats as the enemy's. Its level is the account's 30. The spell key
    // appears only for side 2, which has a spell, and the quotes in the nick are escaped.
    reply("{}", Req::TesselLeague::battleEnd, 0, 0, 1);
    EXPECT_EQ(form()["leaveGame"], "1");
    EXPECT_EQ(form()["myTeam"], R"({"nick":"a \"b\"","level":30,"kill":0,"emblem":1,"guildId":0,"guildName":"",)"
                                R"("info":[{"id":5,"level":1,"data":[0,0,0,0,0,0,0,0]}]})");
    EXPECT_EQ(form()["enemyTeam"], R"({"nick":"a \"b\"","level":1,"kill":2,"emblem":1,"guildId":0,"guildName":"",)"
                                   R"("info":[{"id":5,"level":1,"data":[100,1,2,3,4,5,6,7]}],)"
                                   R"("spell":{"id":4,"level":2}})");
    // Without a team manager the request is still sent, with an empty team text.
    TeamManager::instance.reset();
    reply("{}", Req::TesselLeague::battleEnd, 0, 0, 1);
    EXPECT_EQ(form()["myTeam"], "");
}

TEST_F(LeagueRepliesTest, TheStateOfTheLeague) {
    for (const int id : {1, 2, 3, 8}) HeroInfoList::getInstance()->heroes.emplace_back().heroId = id;
    // Empty slots make the answer fill the party from the owned heroes in order. Then
    // rotationTable, which names hero 2, decides who may stay: 1, 2, 3 becomes 0, 2, 0.
    for (int slot = 1; slot <= 4; ++slot) UserInfo::setPartySlot(1, slot, 0);
    settings.set("sale", 6);
    settings.set("sale_notToday", "today");
    settings.set("event", 1);
    settings.set("event_notToday", "today");
    account.trophy = 33;
    reply(R"({"leagueInfo": {"tier": 2, "win": 4, "league_lock": 1}, "seasonInfo": {"season": 9},
              "frontPopup": {"popup1": {"name": "sale", "popupid": 6}, "popup2": {"name": "off", "popupid": 0},
                             "popup3": {"name": "event", "popupid": 2}},
              "addressInfo": {"arena": "ws://arena"}, "rotationTable": {"hero_1": 2}})",
          Req::TesselLeague::info);
    // The answer has no trophy field, so the 33 set above survives.
    EXPECT_EQ(std::vector({account.trophy, account.tier, account.win, account.maxKillpoint, account.leagueLock}),
              std::vector({33, 2, 4, 20, 1}));
    EXPECT_EQ(account.season, 9);
    EXPECT_EQ(ServerAddr::getInstance()->arena, "ws://arena");
    EXPECT_EQ(std::vector({UserInfo::getPartySlot(1, 1), UserInfo::getPartySlot(1, 2), UserInfo::getPartySlot(1, 3)}),
              std::vector({0, 2, 0}))
        << "filled with the first heroes, then only the free one stays";

    const SeasonInfo& season = *SeasonInfo::getInstance();
    EXPECT_FALSE(season.useCode);
    // A popupid of 0 means no popup, so the second is left out. The others keep the slot number
    // from their key, 1 and 3, rather than being renumbered.
    EXPECT_THAT(season.frontPopups, ElementsAre(Field(&FrontPopupInfo::slot, 1), Field(&FrontPopupInfo::slot, 3)));
    // The "not today" mark belongs to one popup id. The sale is still 6 and keeps its mark; the
    // event went from 1 to 2 and loses it.
    EXPECT_EQ(settings.getText("sale_notToday"), "today");
    EXPECT_EQ(settings.getText("event_notToday"), "") << "it is another one";
}

TEST_F(LeagueRepliesTest, BattlesOfBefore) {
    // Each side is JSON inside a JSON string, hence the escaped quotes, and is parsed a second
    // time. It carries both info and party, with heroes 7 and 8, to show which of them each kind
    // of record reads.
    const std::string side = R"("{\"nick\": \"Ann\", \"kill\": 3, \"info\": [{\"id\": 7, \"level\": 2}],)"
                             R"( \"party\": [{\"id\": 8}], \"spell\": {\"id\": 4}}")";
    const auto games = [&](const char* first) {
        std::string json;
        for (const int seq : {5, 9, 7}) {
            json += (json.empty() ? "" : ",") + (R"({"seq": )" + std::to_string(seq)) + ", \"" + first + "\": " + side +
                    "}";
        }
        return '[' + json + R"(, {"seq": 1, "myInfo": "{broken"}])";
    };
    reply(games("myInfo"), Req::TesselLeague::getRecentRecords);
    // An answer with an empty list must not wipe the four games loaded before.
    reply(R"({"list": []})", Req::TesselLeague::getRecentRecords);
    const auto seq = [](int value) { return Field(&GameInfo::seq, value); };
    const std::vector<GameInfo>& recent = RecentGameList::getInstance()->games;
    ASSERT_THAT(recent, ElementsAre(seq(5), seq(9), seq(7), seq(1)));
    EXPECT_EQ(recent[0].first.nick, "Ann");
    EXPECT_EQ(recent[0].first.killpoint, 3);
    EXPECT_EQ(recent[0].first.party[0].heroId, 7);
    EXPECT_EQ(recent[0].first.spellId, 4);
    EXPECT_EQ(recent[3].first.emblem, UserInfo().emblem) << "a broken side is an unknown one";

    reply(games("blue"), Req::TesselLeague::getReplayList, 3);
    const std::vector<GameInfo>& replays = ReplayInfoList::getInstance()->games;
    // Replays are sorted by seq, newest first, whereas recent games above keep the server's order.
    // Their heroes come from party, so the first is 8 and not 7.
    ASSERT_THAT(replays, ElementsAre(seq(9), seq(7), seq(5), seq(1)));
    EXPECT_EQ(replays[0].first.party[0].heroId, 8);
}

TEST_F(LeagueRepliesTest, Rankings) {
    const RankingList& rankings = *RankingList::getInstance();
    const auto row = [](int rank, int score, int picture) {
        return AllOf(Field(&RankInfo::rank, rank), Field(&RankInfo::trophy, score), Field(&RankInfo::heroId, picture));
    };
    reply(R"({"ranking": [{"trophy": 500}, {"trophy": 900, "profileThum": 4}], "prevRanking": [{"trophy": 1}]})",
          Req::Ranking::getRankingTop100);
    // This answer replaces the current ranking but has no prevRanking, so the previous one from
    // the first answer stays.
    reply(R"({"ranking": [{"trophy": 700}]})", Req::Ranking::getRankingTop100);
    EXPECT_THAT(rankings.all, ElementsAre(row(1, 700, 0)));
    EXPECT_THAT(rankings.prevAll, ElementsAre(row(1, 1, 0)));
    reply(R"({"ranking": [{"trophy": 500}, {"trophy": 900, "profileThum": 4}]})", Req::Ranking::getRankingLocalTop100);
    // Ranks are given after sorting by trophies: 900 comes second in the answer and gets rank 1.
    EXPECT_THAT(rankings.local, ElementsAre(row(1, 900, 4), row(2, 500, 0)));

    // The lists are filed under the heroId in the answer, not under the argument, which is 0 both
    // times. The medals land in the trophy field and the rows keep the server's order.
    for (const char* hero : {"3", "5"}) {
        reply(R"({"ranking": [{"medal": 1, "heroId": 3}, {"medal": 2}], "heroId": )" + std::string(hero) + "}",
              Req::Ranking::getRankingHero, 0);
    }
    EXPECT_EQ(rankings.heroes.size(), 2);
    EXPECT_THAT(rankings.heroes.at(3), ElementsAre(row(1, 1, 3), row(2, 2, 0)));

    reply(R"({"list": [{"season": 4}], "totalPage": 6})", Req::Ranking::getSeasonChampion, 1);
    // A page without a list updates the page count to 7 and leaves the champions already loaded.
    reply(R"({"totalPage": 7})", Req::Ranking::getSeasonChampion, 2);
    EXPECT_EQ(rankings.champions[0].season, 4);
    EXPECT_EQ(rankings.championPages, 7);
}

}  // namespace
