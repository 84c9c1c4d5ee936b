/*
 * Shows and exchanges the players' short messages, and counts points for fallen heroes. A message
 * of one's own rises from the lower edge of the screen and is sent through the battle link; one
 * received sinks from the upper edge. Both get their look from message() and their movement from
 * floatIn().
 */
#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/Widgets.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr int kFirstText = 6, kLastChat = 11;  // those before are pictures
constexpr float kEdge = 100, kFloat = 150;

Node* message(int id) {
    if (id < kFirstText) return Sprite::create(format("GUI_resource/INGAME_GUI/chat/chating_%03d.png", id));
    Node* bubble = playCSNode("Ingame_Node/fx_text_chat.csb");
    setTextWithUI(bubble, "Text_GET_MESSAGE", "Ingame_Lang", format("CHAT_%d", id));
    return bubble;
}

// 1.3 s of waiting and 0.2 s of fading make up the 1.5 s that the bubble moves.
Act fadeLate(Weak<Node> bubble) {
    co_await wait(1.3f);
    co_await fadeOut(bubble, 0.2f);
}

/// Drifts into the screen from a place at its edge.
void floatIn(Node* layer, Node* bubble, Vec2 from, float way) {
    if (!layer || !bubble) return;
    layer->add(bubble)->position = from;
    bubble->run(moveBy(bubble, {0, way}, 1.5f));
    bubble->run(thenRemove(bubble, fadeLate(bubble)));
}

}  // namespace

void Board::say(int id) {
    const Rect screen = Director::main().visibleArea();
    floatIn(sceneNodes.popup, message(id), screen.origin + Vec2{screen.size.width / 2, kEdge}, kFloat);
    battleLink().sendChat(id);
}

void Board::onReceiveChat(int id) {
    // Other ids are dropped before message() builds a file name or text key from them, such as
    // CHAT_12.
    if (id < 1 || id > kLastChat) return;
    const Rect screen = Director::main().visibleArea();
    const Vec2 top = screen.origin + Vec2{screen.size.width / 2, screen.size.height - kEdge};
    floatIn(sceneNodes.popup, message(id), top, -kFloat);
}

void Board::updateBattleScore(const BlockBase* fallen) {
    // Board::forget() clears a unit's team, so the point has to be counted before that.
    TeamInfo* winner = fallen->team ? teams().getTeamInfo(fallen->team->teamId == 1 ? 2 : 1) : nullptr;
    if (!winner) return;
    ++winner->killScore;
    battleLink().updateKillpoint(*winner);
    teams().checkReversals();
}

}  // namespace RV
