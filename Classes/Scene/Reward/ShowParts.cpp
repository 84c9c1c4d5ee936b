/*
 * Pieces shared by pages that present something won: an animated title, an emblem that appears and
 * then idles, a grade, and a piece gauge that counts up. They find their nodes by name in the page
 * they are given, and the gauge runs on as a coroutine after the call.
 */
#include "Classes/Scene/Reward/ShowParts.h"

#include <algorithm>
#include <cmath>

#include "Classes/Util/SwapLayout.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/UILooks.h"

namespace RV {

void showTitle(Node* page, const std::string& table, const std::string& key) {
    setTextWithUI(page, {"FileNode_9", "f_Text_get_title_text"}, table, key);
    playChildCSNode(page, "FileNode_9", "Node/show_title_1.csb", true);
}

void showEmblem(Node* page, const Emblem& emblem, const std::string& picture) {
    // Captures by value, because the idle state is started after showEmblem has returned. The
    // picture is set again for it, since the swapped-in layout comes with sprites of its own.
    const auto show = [=](const char* state, bool loop, const AtLast& atLast) {
        Node* shown = swapLayout(page, emblem.place, emblem.layout + std::string(state), loop, atLast);
        for (const char* layer : {"", "_0"}) setChildTexture(shown, emblem.sprite + std::string(layer), picture);
    };
    show(".csb", false, [=] { show("_idle.csb", true, {}); });
}

void showGrade(Node* page, int grade, const std::string& name) {
    // The labels are hidden first, so at most one is left showing. Grade 3 shows Text_GRADE_3 over
    // bg_show_3.png.
    for (int i = 1; i <= 4; ++i) hideChildNode(page, format("Text_GRADE_%d", i));
    if (grade == 0) return;
    const std::string label = format("Text_GRADE_%d", grade);
    setTextOfChildNode(page, label, name);
    showChildNode(page, label);
    setChildZOrder(page, label, 1);
    setChildTexture(page, "bg_show_1_1", format("GUI_resource/bg/bg_show_%d.png", grade));
}

Act runPieces(Weak<Node> page, PieceCount count) {
    constexpr float kTick = 0.01f;
    const auto draw = [&](float shown) {
        const int pieces = static_cast<int>(shown);
        UISupport::setPieceGauge(page, "Piece_gauge", pieces, count.needed, count.needed == 0);
        setChildZOrder(page, "Piece_gauge", 1);
    };
    const auto from = static_cast<float>(count.from), to = static_cast<float>(count.to);
    draw(from);
    co_await wait(count.delay);
    // From 10 to 70 by 2 makes 30 steps, about 0.3 seconds. A step of 0 would divide by zero, so
    // it makes none and the end is drawn right after the delay.
    const int steps = count.step == 0 ? 0 : static_cast<int>((to - from) / count.step);
    for (int i = 1; i <= steps; ++i) {
        draw(from + static_cast<float>(i) * count.step);
        co_await wait(kTick);
    }
    // Fractions are cut off on the way and the last step may fall short, so the exact end is drawn
    // here.
    draw(to);
}

}  // namespace RV
