/*
 * Shows the player's league record in three tabs: recent battles, heroes and seasons. Each tab
 * opens its layout through openRecords, which also binds the buttons to the other two, and then
 * fills it from a shared list. Recent battles and seasons are asked for only while their list is
 * empty, and exitRecordPage empties both. The heroes belong to the whole game, so their list is
 * asked for at each visit and isn't cleared here.
 */
#include <algorithm>

#include "Classes/Data/GameInfo.h"
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/League/LeagueRows.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Timeline.h"

/// How the player has done in the league.
namespace RV {

namespace {

constexpr const char* kTable = "Tessel_league_Lang";
// Other values of GameInfo::win count as a defeat.
enum Result { Win = 1, Draw = 2 };

void showRecord2(MainMenuScene& screen);
void showRecord3(MainMenuScene& screen);

void exitRecordPage() {
    // An empty list is what makes showRecord1 and showRecord3 ask the server. Without this,
    // battles played since would be missing on the next visit.
    RecentGameList::getInstance()->games.clear();
    SeasonRecordList::getInstance()->records.clear();
}

// The caller gets a weak reference, which it can keep in a callback without holding on to a popup
// that has been closed.
Weak<Node> openRecords(MainMenuScene& screen, const std::string& layout) {
    Node* popup = openTab(screen, layout, "recordPopup", exitRecordPage);
    setLabels(popup, kTable,
              {{"Text_RECORD", "RECORD"},
               {"f_Text_RECENT_GAME\n", "RECENT_GAME", 157},
               {"f_Text_RANK_HERO\n", "RANK_HERO", 157},
               {"f_Text_ALL_SEASON\n", "ALL_SEASON", 157}});
    setTextWithUI(popup, "Text_NOTHING_YET", "Common_Lang", "NOTHING_YET");
    bind(popup, {{"Button_tab_recent", [&screen] { showRecord1(screen); }},
                 {"Button_tab_hero", [&screen] { showRecord2(screen); }},
                 {"Button_tab_all_season", [&screen] { showRecord3(screen); }}});
    return popup;
}

// --- the last battles ---

/// Won and lost battles have labels of their own colour, each with its own ending.
Node* gameRow(const GameInfo& game) {
    Node* row = playCSNode("Node/list_record_recent.csb");
    const bool isWon = game.win == Win;
    // A won battle writes to the labels ending in "_0" and hides those without an ending, and any
    // other battle does the reverse. Two labels for one text would overlap if both stayed visible.
    const char *ending = isWon ? "_0" : "", *other = isWon ? "" : "_0";
    for (const char* label : {"f_Text_result_score", "f_Text_nick_name_1", "f_Text_nick_name_2"})
        hideChildNode(row, label + std::string(other));
    for (const char* part : {"Text_WIN\n", "record_box_blue_1"}) setChildVisible(row, part, isWon);
    for (const char* part : {"Text_DEFEAT\n", "record_box_red_1"}) setChildVisible(row, part, !isWon);
    setTextWithUI(row, "Text_WIN\n", "Common_Lang", "WIN");
    // A draw has no label of its own. It uses the label and the red box of a defeat, and only the
    // text differs.
    game.win == Draw ? setTextWithUI(row, "Text_DEFEAT\n", kTable, "DRAW")
                     : setTextWithUI(row, "Text_DEFEAT\n", "Common_Lang", "DEFEAT");
    setTextOfChildNode(row, std::string("f_Text_result_score") + ending,
                       format("%d:%d", game.first.killpoint, game.second.killpoint));
    setTextOfChildNode(row, std::string("f_Text_nick_name_1") + ending, game.first.nick);
    setTextOfChildNode(row, std::string("f_Text_nick_name_2") + ending, game.second.nick);
    drawSide(row, 1, game.first);
    drawSide(row, 2, game.second);
    showAge(row, "Text_TIMER_M_AGO\n", game.playedTime);
    return row;
}

void drawRecordRecent(Node* popup) {
    const std::vector<GameInfo>& games = RecentGameList::getInstance()->games;
    // Both sums are made while the rows are built. The kills are those of the first side of each
    // battle.
    int wins = 0, kills = 0;
    {
        RowFlow rows(getChild(popup, "ScrollView_1"));
        for (const GameInfo& game : games) {
            rows.row(gameRow(game)).gap(10);
            wins += game.win == Win ? 1 : 0;
            kills += game.first.killpoint;
        }
    }
    const int count = static_cast<int>(games.size());
    const auto named = [](int number, const char* key) {
        return format("%d %s", number, localText(kTable, key).c_str());
    };
    setTextOfChildNode(popup, "f_Text_ALL_SEASON\n_0_0", named(wins, "WN_SHORT"));
    // Whatever isn't a win falls under this number, draws included: 10 battles with 6 wins and 1
    // draw give 6 and 4.
    setTextOfChildNode(popup, "f_Text_ALL_SEASON\n_0_0_0", named(count - wins, "DEAFEAT_SHORT"));
    // The cast keeps the fraction: 35 kills in 10 battles give "3.50", where whole numbers would
    // give 3. No battles give "0.00" and no division by zero.
    setTextOfChildNode(popup, "f_Text_ALL_SEASON\n_0_0_0_0_0_0",
                       format("%.2f", count == 0 ? 0.0 : static_cast<double>(kills) / count));
}

// --- heroes ---

Node* heroRow(const HeroInfo& hero, int rank) {
    Node* row = playCSNode("Node/list_record_hero_rank.csb");
    showRank(row, rank);
    setHeroThum(hero, row, "hero_001_m", ThumSize::Middle, true);
    // 100.0 makes this a division of floating-point numbers: 7 wins in 20 battles are 35.00 %. A
    // hero who has never played gets 0, since there is nothing to divide by.
    const double rate = hero.leaguePlay == 0 ? 0 : hero.leagueWin * 100.0 / hero.leaguePlay;
    setTextOfChildNode(row, "nl_Text_use_num", hero.leaguePlay);
    setTextOfChildNode(row, "nl_Text_pos_win", format("%.2f %%", rate));
    setTextOfChildNode(row, "nl_Text_medal_num", hero.medal);
    setTextOfChildNode(row, "nl_Text_user_level", shortLevelText(hero.level));
    return row;
}

void drawRecordHero(Node* popup) {
    const auto& all = HeroInfoList::getInstance()->heroes;
    // Pointers are sorted, so the shared list keeps its own order. They hold only as long as that
    // list isn't changed, and none of them is kept after this function.
    std::vector<const HeroInfo*> heroes;
    for (const HeroInfo& hero : all) {
        if (hero.owned) heroes.push_back(&hero);
    }
    // Most medals first. The sort is stable, so heroes with equal medals stay in the order of the
    // list and don't change places from one visit to the next.
    std::ranges::stable_sort(heroes, std::greater(), &HeroInfo::medal);
    RowFlow rows(getChild(popup, "ScrollView_1"));
    int rank = 0;
    for (const HeroInfo* hero : heroes) rows.row(heroRow(*hero, ++rank)).gap(10);
    // After the loop, rank is the number of heroes owned, and it is 0 if there are none.
    setTextOfChildNode(popup, "Text_hero_num", format("%d/%zu", rank, all.size()));
}

void showRecord2(MainMenuScene& screen) {
    const Weak<Node> popup = openRecords(screen, "pop_tesselleague_record_hero");
    setTextWithUI(popup, "f_Text_MY_HERO", "Hero_common_Lang", "MY_HERO");
    setTextWithUI(popup, "f_Text_HERO", "Common_Lang", "HERO");
    setLabels(popup, kTable,
              {{"f_Text_GAME_NUMBER", "GAME_NUMBER"}, {"f_Text_WIN_RATE", "WIN_RATE"}, {"f_Text_MEDAL", "MEDAL"}});
    // Stands there until drawRecordHero writes the real numbers.
    setTextOfChildNode(popup, "Text_hero_num", "-/48");
    // Without an answer the heroes are as they were.
    const auto draw = [=] { drawRecordHero(popup); };
    Http::Req::Heroes::getList(screen.then(draw, draw));
}

// --- seasons ---

Node* seasonRow(const SeasonRecord& record) {
    Node* row = playCSNode("Node/list_record_total_season.csb");
    setTextOfChildNode(row, "Text_SEASON_NUM\n", formatText(localText(kTable, "SEASON_NUM"), {record.season}));
    setTextOfChildNode(row, "Text_tropy_num", record.trophy);
    setTextOfChildNode(row, "Text_GET_TIER", UserInfo::getTierNameFromTierId(record.tierId));
    setLabels(row, kTable, {{"Text_WIN\n", "WN_SHORT"}, {"Text_DEFEAT\n", "DEAFEAT_SHORT"}});
    setTextOfChildNode(row, "Text_WIN_NUM\n", record.win);
    setTextOfChildNode(row, "Text_DEFEAT\n_NUM\n", record.lose);
    setChildTexture(row, "tier_icon_bronze_1", tierPicture(record.tier));
    return row;
}

void drawRecordSeason(Node* popup) {
    const std::vector<SeasonRecord>& records = SeasonRecordList::getInstance()->records;
    RowFlow rows(getChild(popup, "ScrollView_1"));
    for (const SeasonRecord& record : records) rows.row(seasonRow(record)).gap(10);
    // The maximum of an empty range is undefined, so this has to come before the two lines below.
    // The dashes that showRecord3 has set then stay.
    if (records.empty()) return;
    // The first is the highest tier reached in a season, the second the tier of the latest season.
    // If seasons 1, 2 and 3 ended in tiers 5, 9 and 7, best is 9 and last is 7. The order of the
    // records doesn't matter for this.
    const int best = std::ranges::max(records, {}, &SeasonRecord::tierId).tierId;
    const int last = std::ranges::max(records, {}, &SeasonRecord::season).tierId;
    setTextOfChildNode(popup, "f_Text_GET_TIER_1", UserInfo::getTierNameFromTierId(best));
    setTextOfChildNode(popup, "f_Text_GET_TIER_2", UserInfo::getTierNameFromTierId(last));
}

void showRecord3(MainMenuScene& screen) {
    const Weak<Node> popup = openRecords(screen, "pop_tesselleague_record_total");
    setLabels(popup, kTable, {{"f_Text_BEST_RECORD", "BEST_RECORD"}, {"f_Text_FINAL_RECORD", "FINAL_RECORD"}});
    for (const char* tier : {"f_Text_GET_TIER_1", "f_Text_GET_TIER_2"}) setTextOfChildNode(popup, tier, "-");
    // Held records are drawn without a request. Otherwise both outcomes of the request lead to the
    // same drawing, which copes with an empty list.
    if (!SeasonRecordList::getInstance()->records.empty()) return drawRecordSeason(popup);
    const auto draw = [=] { drawRecordSeason(popup); };
    Http::Req::TesselLeague::getSeasonRecords(screen.then(draw, draw));
}

}  // namespace

void showRecord1(MainMenuScene& screen) {
    const Weak<Node> popup = openRecords(screen, "pop_tesselleague_record_recent");
    setLabels(popup, kTable,
              {{"f_Text_ALL_SEASON\n_0_0_0_0_0", "AVG_KILL_POINT"}, {"f_Text_ALL_SEASON\n_0", "RECENT_GAME_RECORD_1"}});
    // Noted before drawing, which happens in either case. With nothing held, the page first shows
    // zeros, and the rows and sums follow with the answer.
    const bool isHeld = !RecentGameList::getInstance()->games.empty();
    drawRecordRecent(popup);
    if (!isHeld) Http::Req::TesselLeague::getRecentRecords(screen.then([=] { drawRecordRecent(popup); }));
}

}  // namespace RV
