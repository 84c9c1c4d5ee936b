/*
 * Shows the instructor's words and guides the player to a single target. `say` opens a popup from
 * a `Speech`, which picks its layout and fills in its texts. `guideTap` lays an overlay over the
 * parent, with a button of its own above the target; the task `follow` keeps that button in place
 * and clears the overlay when the target goes. Both hang their nodes on the parent at the same
 * depth.
 */
#include "Classes/Scene/Tutorial/Guide.h"

#include "Classes/Util/Builders.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Files.h"
#include "engine/view/Label.h"

namespace RV {

namespace {

/// Cards have no size of their own, only what they show.
Rect areaOf(const Node& target) {
    return target.size.width > 0 ? target.toWorld().boxAround({{}, target.size}) : target.fullBox();
}

/// Keeps the spot on the target, which may still be popping up.
Act follow(Weak<Node> overlay, Weak<Node> spot, Weak<Node> button, Weak<Node> target, Callback otherwise) {
    // The area is worked out anew at each tick, from the target's space through the world into
    // that of the overlay. With a null target the loop is skipped and the overlay goes at once.
    for (; target && target->onStage(); co_await nextTick()) {
        const Rect area = overlay->toWorld().inverse().boxAround(areaOf(*target));
        spot->position = area.origin + Vec2(area.size) * 0.5f;
        button->size = area.size;
    }
    // The parent is read before the removal, because `otherwise` has to run on a node that is
    // still there.
    Node* parent = overlay->parent();
    overlay->remove();
    if (otherwise) parent->run(after(0, otherwise));
}

}  // namespace

// Looks for the ".layout" file but returns the ".csb" name. Page "tuto_pop_1_1" gives
// "Ingame_Scene/tuto_pop_1_1.csb" if its layout is found, else "Ingame_Scene/box_tuto_1_2.csb"
// with the default box.
std::string Speech::layout() const {
    const std::string own = "Ingame_Scene/" + page;
    return (Files::main().fullPath(own + ".layout").empty() ? "Ingame_Scene/" + box : own) + ".csb";
}

void Speech::write(Node* popup) const {
    Node* paper = getChild(popup, box);
    if (!paper) return;
    // Label names differ between layouts, so the type is what counts: each label directly in the
    // box gets the same text.
    for (Node* child : paper->children()) {
        if (dynamic_cast<Label*>(child)) setTextWithUI(paper, child->name, "Tutorial_Lang", key);
    }
    setTextWithUI(popup, "Text_MASTER_VOZIR_1", "Tutorial_Lang", "INSTRUCTOR_MAGGIE");
}

void press(Node* node) {
    auto* button = dynamic_cast<Widget*>(node);
    // Calls a copy, so the handler may replace the button's `onClick` while it runs.
    if (const auto click = button ? button->onClick : nullptr) click(button);
}

Node* say(Node* parent, const Speech& speech, const Callback& next) {
    Node* holder = UISupport::showTutoPopup(parent,
                                            {.layout = speech.layout(),
                                             .inAnimation = speech.animation + "_ani_1",
                                             .outAnimation = speech.animation + "_ani_2",
                                             .arrowTarget = speech.box,
                                             .goalArrow = speech.goalArrow,
                                             .delay = speech.delay,
                                             .dim = speech.dim},
                                            next);
    holder->setZ(kGuideDepth);
    Node* popup = getChild(holder, "popup");
    if (popup) popup->position.y -= speech.lower;
    speech.write(popup);
    if (!speech.highlight.empty()) centre(holder->add(playCSNode(speech.highlight, true)));
    // Zero stands for no finger, so she can't point at the exact middle of the screen.
    if (speech.pointsAt != Vec2{}) {
        Node* finger = holder->add(playCSNode(Pointer().finger, true));
        finger->position = visibleCenter() + speech.pointsAt;
    }
    return holder;
}

Node* guideTap(Node* parent, Node* target, const Callback& onTap, const Callback& otherwise, const Pointer& pointer) {
    Node* overlay = parent->add(make(), kGuideDepth);
    overlay->name = "TUTO_POP";
    addBlackLayer(overlay, 0, {}, pointer.dim);
    Node* spot = overlay->add(make());
    spot->name = "spot";
    auto* button = spot->add(make<Widget>());
    // The overlay goes first, so `onTap` can put up the next guide. The captures are copies
    // because the references passed in may be gone by the time of the tap.
    setCallback(button, [=] {
        overlay->remove();
        onTap();
    });
    // A layout that yields no node is left out; the button works without it.
    for (const auto& [name, file] : {std::pair{"highlight", pointer.highlight}, {"FINGER", pointer.finger}}) {
        if (Node* node = playCSNode(file, true)) spot->add(node)->name = name;
    }
    overlay->run(follow(overlay, spot, button, target, otherwise));
    return overlay;
}

}  // namespace RV
