/*
 * Lists the battles that can be watched again, one tier at a time. showReplayListPopup asks for
 * the battles of a tier, and drawReplays makes a row for each once the answer is there. The arrows
 * call the same function with the tier beside it. Whether a battle has been watched is kept in the
 * settings of the device.
 */
#include <algorithm>

#include "Classes/Data/GameInfo.h"
#include "Classes/Net/BattleReplay.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/League/LeagueRows.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Timeline.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr int kClasses = 6;

Node* replayRow(const GameInfo& game) {
    // Each battle has a key of its own, such as "REPLAY42" for seq 42.
    const std::string isWatched = format("REPLAY%d", game.seq);
    Node* row = playCSNode("Node/list_tv_replay.csb");
    setTextOfChildNode(row, "f_Text_nick_name_1", game.first.nick);
    setTextOfChildNode(row, "f_Text_nick_name_2", game.second.nick);
    drawSide(row, 1, game.first);
    drawSide(row, 2, game.second);
    setChildVisible(row, "Text_watched", Settings::main().getBool(isWatched));
    bind(row, {{"Button_replay", [isWatched, seq = game.seq] {
                    // The mark is written out before the replay starts, so it stays even if the
                    // game ends during the replay.
                    Settings::main().set(isWatched, true);
                    Settings::main().flush();
                    showBattleReplay(seq);
                }}});
    return row;
}

void drawReplays(Node* popup) {
    const std::vector<GameInfo>& games = ReplayInfoList::getInstance()->games;
    RowFlow rows(getChild(popup, "ScrollView_1"));
    for (const GameInfo& game : games) rows.row(replayRow(game)).gap(10);
    // Decided only after the answer, as an empty list before it would say nothing about the tier.
    setChildVisible(popup, "Text_NOTHING_YET", games.empty());
}

}  // namespace

void showReplayListPopup(MainMenuScene& screen, int tier) {
    // Done first, because the request, the texts and the arrows all build on this value. A tier of
    // 0 becomes 1, and 9 becomes 6.
    tier = std::clamp(tier, 1, kClasses);
    const Weak<Node> popup =
        screen.openPopup({.layout = "Layer/pop_tv_replay.csb", .name = "pop_tv_replay", .close = "Button_close"});
    setTextWithUI(popup, "Text_TV_REPLAY", "Common_Lang", "REPLAY");
    setTextWithUI(popup, "Text_NOTHING_YET", "Tessel_league_Lang", "NO_REPLAYS");
    // The pictures are numbered one higher than the tiers: tier 1 has picture 2, and tier 6 has
    // picture 7.
    setChildTexture(popup, "tier_tiny_icon_3_2", format("GUI_resource/icon_tier_tiny/tier_tiny_icon_%d.png", tier + 1));
    setTextOfChildNode(popup, "Text_TIER", UserInfo::getTierName(tier));
    bind(popup, {{"Button_arrow_left", [=, &screen] { showReplayListPopup(screen, tier - 1); }},
                 {"Button_arrow_right", [=, &screen] { showReplayListPopup(screen, tier + 1); }}});
    setChildEnabled(popup, "Button_arrow_left", tier > 1);
    setChildEnabled(popup, "Button_arrow_right", tier < kClasses);
    Http::Req::TesselLeague::getReplayList(tier, screen.then([=] { drawReplays(popup); }));
}

}  // namespace RV
