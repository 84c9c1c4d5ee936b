/*
 * Fills the information popup of the league, which has three tabs: rewards, rules of the season,
 * and questions. Every tab opens through openInfo, which replaces the popup before it and ties the
 * tab buttons to the three show functions. The rewards tab opens at once and gets its rows when
 * the server has answered; the other two need only local texts.
 */
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/League/LeagueRows.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Timeline.h"

/// What the league is about, and what it pays.
namespace RV {

namespace {

constexpr const char* kTable = "Tessel_league_Lang";

// Declared ahead because openInfo ties its buttons to these functions, and they in turn call
// openInfo.
void showInfoTesselleague(MainMenuScene& screen);
void showInfoStory(MainMenuScene& screen);

// The common part of every tab: title, tab names and tab buttons. The handlers keep a reference to
// the screen, so it must outlive the popup.
Node* openInfo(MainMenuScene& screen, const std::string& layout) {
    Node* popup = openTab(screen, layout, "infoPopup");
    setLabels(popup, kTable,
              {{"Text_LEAGUE_INFO_TITLE", "Text_LEAGUE_INFO_TITLE", 440, true},
               {"f_Text_LEAGUE_INFO", "Text_LEAGUE_INFO_TITLE", 157},
               {"f_Text_STORY_TAB\n", "QUESTIONS"}});
    setTextWithUI(popup, "f_Text_REWARD", "Common_Lang", "REWARD");
    bind(popup, {{"Button_tab_reward", [&screen] { showInfoReward(screen); }},
                 {"Button_tab_league_info", [&screen] { showInfoTesselleague(screen); }},
                 {"Button_tab_story", [&screen] { showInfoStory(screen); }}});
    return popup;
}

/// What the season before has brought, until it is taken.
Node* lastSeason(MainMenuScene& screen) {
    enum { Nothing = 0, Waits = 1 };
    // Nothing picks the other layout. Only Waits leaves the button usable; any other state,
    // Nothing included, disables it and shows the text for a reward already taken.
    const int state = SeasonInfo::getInstance()->prevSeasonReward;
    const UserInfo& user = *UserInfo::getInstance();
    Node* block = playCSNode(state == Nothing ? "Node/list_reward_2.csb" : "Node/list_reward_1.csb");
    setLabels(block, kTable,
              {{"f_Text_GET_REWARD", "GET_LAST_SEASON_REWARD", 390, true},
               {"Text_REWARD_CAUTION", "REWARD_CAUTION"},
               {"Text_REWARD_NOTI", "REWARD_NOTI"}});
    // The reward belongs to the season before the player's current one: in season 5 the text names
    // season 4, along with the tier held then.
    setTextOfChildNode(block, "Text_REWARD_SEASON_DSC",
                       formatText(localText(kTable, "SEASON_NOW_1"), {user.season - 1}));
    setTextOfChildNode(block, "Text_REWARD_TIER_DSC",
                       formatText(localText(kTable, "TIER_NOW_1"), {UserInfo::getTierNameFromTierId(user.prevTierId)}));
    setTextWithUI(block, "f_Text_GET", "Common_Lang", state == Waits ? "GET" : "GOT_REWARD_1");
    if (state != Waits) setChildDisabled(block, "Button_GET");
    // When the reward has been granted, the reward scene opens and is given showInfoReward, the
    // function that shows this tab.
    bindPresent(block, {{"Button_GET", [&screen] {
                             Http::Req::TesselLeague::getSeasonReward(
                                 screen.then([&screen] { screen.goRewardScene(showInfoReward); }));
                         }}});
    return block;
}

// Names and icons are set for all six tiers first; the amounts follow from the rewards the server
// has sent.
Node* rewardsByTier() {
    constexpr int kClasses = 6;
    Node* table = playCSNode("Node/list_reward_tier_1.csb");
    setTextWithUI(table, "f_Text_REWARD_PER_TIER", kTable, "REWARD_PER_TIER");
    for (int tier = 1; tier <= kClasses; ++tier) {
        setLabels(table, kTable,
                  {{format("Text_FIRST_TIER_REWARD_%d", tier), "FIRST_TIER_REWARD", 260},
                   {format("f_Text_WIN_REWARD_%d", tier), "WIN_REWARD", 260},
                   {format("f_Text_SEASON_REWARD_%d", tier), "SEASON_REWARD", 260}});
        setTextOfChildNode(table, format("Text_GET_TIER_%d", tier), UserInfo::getTierName(tier));
        setChildTexture(table, format("tier_icon_%d", tier), tierPicture(tier));
    }
    for (const SeasonReward& reward : SeasonInfo::getInstance()->rewards) {
        // A tier has one row here but can have several divisions. Without this test, the others
        // would write over the same labels.
        if (reward.division != 1) continue;
        // The row comes from the reward's own tier, not from its position in the list: tier 3
        // fills Text_trophy_num_3 wherever it stands.
        setTextOfChildNode(table, format("Text_trophy_num_%d", reward.tier), reward.trophy);
        setTextOfChildNode(table, format("top_first_tier_num_%d", reward.tier), reward.bonus);
        setTextOfChildNode(table, format("top_win_reward_num_%d_1", reward.tier), reward.gold);
        setTextOfChildNode(table, format("top_season_reward_num_%d", reward.tier), reward.seasonBonus);
    }
    return table;
}

void showInfoTesselleague(MainMenuScene& screen) {
    Node* view = getChild(openInfo(screen, "pop_tesselleague_info_question"), "ScrollView_1");
    setLabels(view, kTable,
              {{"f_Text_SEASON_TERM", "SEASON_TERM", 390, true},
               {"f_Text_SEASON_TERM_DSC_1", "SEASON_TERM_DSC_1"},
               {"f_Text_SPECIAL_SEASON", "SPECIAL_SEASON"},
               {"f_Text_SPECIAL_SEASON_DSC_1", "SPECIAL_SEASON_DSC_1"},
               {"f_Text_BALANCE_INFO", "BALANCE_INFO", 390, true},
               {"f_Text_BALANCE_INFO_DSC_1", "BALANCE_INFO_DSC_1"}});
}

/// Six questions, each with its answer.
void showInfoStory(MainMenuScene& screen) {
    Node* view = getChild(openInfo(screen, "pop_tesselleague_info_story"), "ScrollView_1");
    // The node names grow with each round. The first question is f_Text_STORY_DSC, the second adds
    // _1, and later ones add a further _0, so the third ends in _1_0. Answers just gain one _0
    // each time: the third ends in _0_0_0.
    std::string question = "f_Text_STORY_DSC", answer = "f_Text_STORY_DSC_0";
    for (int i = 1; i <= 6; ++i) {
        setTextWithUI(view, question, kTable, format("STORY_Q_%d", i));
        setTextWithUI(view, answer, kTable, format("STORY_A_%d", i));
        question += i == 1 ? "_1" : "_0";
        answer += "_0";
    }
}

}  // namespace

void showInfoReward(MainMenuScene& screen) {
    // Held weakly, because the player can switch tabs or close the popup before the answers
    // arrive.
    Weak<Node> popup = openInfo(screen, "pop_tesselleague_info_reward");
    // Reads SeasonInfo and UserInfo when it runs, so it must not be called before both are up to
    // date.
    const auto draw = [=, &screen] {
        RowFlow(getChild(popup, "ScrollView_1")).row(lastSeason(screen)).gap(20).row(rewardsByTier()).gap(10);
    };
    Http::Req::TesselLeague::getSeasonRewardInfo(screen.then([=, &screen] {
        // A season that has just ended leaves the player in another league.
        const bool isNew = SeasonInfo::getInstance()->season != UserInfo::getInstance()->season;
        // When the two seasons differ, the player's own data is stale, and lastSeason would name
        // the wrong season and tier. It is fetched first, and draw runs after that second answer.
        isNew ? Http::Req::TesselLeague::info(screen.then(draw)) : draw();
    }));
}

}  // namespace RV
