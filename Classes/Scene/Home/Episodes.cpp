/*
 * Lists the episodes with their stars and the reward that enough stars bring. StageProgress tells
 * for each row which of three layouts it gets and how many stars it shows. A reward is asked of
 * the server, marked as taken on the reply, and the reward scene then leads back to showEpisode,
 * which builds the rows afresh.
 */
#include <algorithm>

#include "Classes/Data/StageProgress.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

constexpr int kEpisodeGauge = 12;

const char* layoutOf(int episode) {
    // Taken is tested first, so a collected reward gets the complete layout even if isRewardReady
    // should still hold for it.
    if (StageProgress::isRewardTaken(episode)) return "Node/list_episode_complete.csb";
    return StageProgress::isRewardReady(episode) ? "Node/list_episode_reward.csb" : "Node/list_episode.csb";
}

/// Once it is taken, the list opens again .
void takeReward(MainMenuScene& screen, int episode) {
    Http::Req::Adventure::getEpisodeReward(episode, screen.then([=, &screen] {
        // Marked before the scene changes, so that showEpisode, given as the way back, already
        // finds the reward taken.
        StageProgress::setRewardTaken(episode);
        screen.goRewardScene(showEpisode);
    }));
}

Node* episodeRow(MainMenuScene& screen, int episode) {
    const int needed = StageProgress::starsForReward(episode);
    // Stars beyond the goal are cut off. With 30 needed, 34 stars read as 30 / 30 and the gauge is
    // just full.
    const int stars = std::min(StageProgress::episodeStars(episode), needed);
    Node* row = playCSNode(layoutOf(episode), true);
    setLabels(row, "Episode_dsc_Lang",
              {{"f_Text_GET_COMPLETE", "GET_COMPLETE"}, {"Text_EP_TITLE", format("EP_TITLE_%d", episode)}});
    setTextWithUI(row, "Text_REWARD\n", "Mission_Lang", "REWARD");
    setLabels(row, "Common_Lang", {{"f_Text_GET", "GET"}, {"f_Text_MOVE", "GO"}});
    setTextOfChildNode(row, "Text_EP_NUM", formatText(localText("Episode_dsc_Lang", "EP_NUM_1"), {episode}));
    setTextOfChildNode(row, "nl_Text_star_count", format("%d / %d", stars, needed));
    setTextOfChildNode(row, "nl_Text_reward_num", Row("EpisodeList", episode).i("RewardNumber"));
    setChildTexture(row, "boss_1_all", format("GUI_resource/episode_story_image/boss_%d_all.png", episode));
    showGauge(row, "episode_guage_bg_6", kEpisodeGauge, stars, needed);
    bindPresent(row, {{"Button_move", [=, &screen] { screen.changeEpisode(episode); }},
                      {"Button_get", [=, &screen] { takeReward(screen, episode); }}});
    return row;
}

void explain(MainMenuScene& screen) {
    Node* popup = screen.openPopup({.layout = "Layer/s_pop_info_episode.csb", .name = "episodeInfoPopup"});
    setTextWithUI(popup, "Text_INFO_NAME_EPISODE", "Common_Lang", "EPISODE");
    setTextWithUI(popup, "Text_DSC_INFO_EPISODE", "Popup_Lang", "INFO_EPISODE");
}

}  // namespace

void showEpisode(MainMenuScene& screen) {
    Node* popup = screen.openPopup({.layout = "Scene/episode.csb", .name = "episodePopup", .close = "Button_close"});
    setTextWithUI(popup, "Text_EPISODE", "Common_Lang", "EPISODE");
    setTextWithUI(popup, "Text_DSC_GET_STAR_GEM\n", "Episode_dsc_Lang", "DSC_GET_STAR_GEM");
    bind(popup, {{"Button_info", [&screen] { explain(screen); }}});

    // The first one lies at the bottom, like the road on the map.
    Node* more = playCSNode("Node/text_episode_wait_new.csb", true);
    setTextWithUI(more, "f_Text_DSC_WAIT_NEW_EPISODE", "Episode_dsc_Lang", "DSC_WAIT_NEW_EPISODE");
    std::vector<Node*> rows{more};
    // Counts down, since the rows are laid out in the order of this list. With three episodes it
    // would hold the notice about new ones, then 3, 2 and 1.
    for (int episode = StageProgress::kEpisodes; episode > 0; --episode) rows.push_back(episodeRow(screen, episode));
    auto* view = find<ScrollView>(popup, "ScrollView_1");
    layoutRows(view, rows, 16);
    // Must follow layoutRows: the position of the bottom depends on the rows. The list thus opens
    // at the first episode.
    if (view) view->jumpToBottom();
}

}  // namespace RV
