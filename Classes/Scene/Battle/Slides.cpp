/*
 * Shows one popup at a time on a layer that it empties before and after. The popup goes in after
 * the black layer, and both closing functions find it as the last child, so a node added later
 * would be taken for it.
 */
#include "Classes/Scene/Battle/Slides.h"

#include "Classes/Util/Builders.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

Vec2 screenWidth() {
    return {Director::main().visibleArea().size.width, 0};
}

Act slideOut(Node* layer, Callback next) {
    co_await moveBy(layer->children().back(), screenWidth(), 0.1f);
    layer->removeChildren();
    next();
}

}  // namespace

Act slideIn(Weak<Node> node, float pause) {
    const Vec2 place = node->position;
    // The resting place is read from the node, so it must be centred before this act starts.
    node->position = place - screenWidth();
    co_await wait(pause);
    co_await moveTo(node, place, 0.1f, easeIn(2));
    co_await moveBy(node, {-10, 0}, 0.1f);
    co_await moveBy(node, {10, 0}, 0.1f);
}

Node* showSlide(Node& layer, const std::string& layout, float pause, Callback onTap) {
    layer.removeChildren();
    Node* popup = playCSNode(layout, true);
    if (!popup) return nullptr;
    addBlackLayer(&layer, 0, std::move(onTap));
    centre(layer.add(popup));
    popup->run(slideIn(popup, pause));
    return popup;
}

bool closeSlide(const Node& layer) {
    if (layer.children().empty()) return false;
    auto* close = layer.children().back()->child<Widget>("Button_close");
    if (close && close->onClick) close->onClick(close);
    return true;
}

void endSlide(Node& layer, Callback next) {
    // A second tap during the 0.1 seconds of the slide is dropped, so `next` runs once.
    if (layer.isRunning("slide")) return;
    playFx("SE/btn_x.mp3");
    layer.run(slideOut(&layer, std::move(next)), "slide");
}

}  // namespace RV
