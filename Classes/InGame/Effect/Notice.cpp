/*
 * Plays timeline layouts with a text in the middle of the screen, and makes a node swell and
 * shrink for as long as its act runs.
 */
#include "Classes/InGame/Effect/Notice.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"
#include "engine/scene/Moves.h"

namespace RV {

void showNotice(const std::string& key) {
    constexpr int kNotice = 103;
    Node* ui = currentBoard()->sceneNodes.ui;
    // The tag marks the notice that is still playing. Until it has gone, further calls are
    // dropped, even with another text.
    if (!ui || ui->childByTag(kNotice)) return;
    Node* notice = playCSNodeOnce(ui, "Ingame_layer/impos_pop_01.csb", {}, visibleCenter(), {0.5f, 0.5f});
    if (!notice) return;
    notice->tag = kNotice;
    setTextOfChildNode(notice, "Text_GET_MESSAGE", localText("Ingame_Lang", key));
}

Node* showBanner(Node* layer, const std::string& layout, const std::string& text, const AtLast& atLast) {
    Node* banner = playCSNodeOnce(layer, "Ingame_Scene/" + layout + ".csb", atLast, visibleCenter(), {0.5f, 0.5f});
    UISupport::fitText(setTextOfChildNode(banner, "Text_GET_MESSAGE", text), 622);
    return banner;
}

Act pulse(Weak<Node> node) {
    // The scale at the start counts as the resting size, so a pulse begun on a swollen node would
    // keep it too large.
    const Vec2 rest = node->scale;
    for (;;) {
        co_await scaleTo(node, rest * 1.2f, 0.2f);
        co_await scaleTo(node, rest, 0.2f);
        co_await wait(0.5f);
    }
}

}  // namespace RV
