/*
 * Opens, tracks and closes popups, and covers scenes while they wait. A popup's root lies in a
 * holder node next to its dark layer, and closing removes the holder, so both go together.
 * openPopup wires the buttons to beginClosing, which takes the popup off the shared list of open
 * ones before any animation. Animations and waits are coroutines run on the node concerned, and
 * they hold weak pointers because nodes may go in the meantime.
 */
#include "Classes/Util/Popup.h"

#include <algorithm>

#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace kx {

namespace {

// Lower than the depth of the loading bar, which therefore covers popups in the same parent.
constexpr int kPopupDepth = 101;
constexpr int kLoadingBar = 20150805;  // its tag and its depth
constexpr const char* kInputBlocker = "blockAllInput";

struct LoadingBar : Node {
    // Counted by awaitAnswer only. A bar from showLoadingBar alone stays at 0 until hideLoadingBar
    // or the end of its scene takes it.
    int answersToCome = 0;
};

Act bounce(Weak<Node> popup) {
    co_await scaleTo(popup, {1.04f, 1.04f}, 0.08f);
    co_await scaleTo(popup, {1, 1}, 0.08f);
}

Act popIn(Weak<Node> popup, Callback onShown) {
    // openPopup hid the popup, so it first appears as its animation starts.
    popup->visible = true;
    co_await bounce(popup);
    if (onShown) onShown();
}

/// `onClose` may already have replaced the popup by another one.
Act popOut(Weak<Node> popup, Weak<Node> holder, Callback onClose) {
    co_await bounce(popup);
    if (onClose) onClose();
    // Null if `onClose` opened a popup of the same name in the same parent, since openPopup
    // removes the old holder.
    if (holder) holder->remove();
}

Act enable(Weak<Widget> button) {
    co_await wait(0.3f);
    button->enabled = true;
}

/// Whoever tapped twice to open a popup does not want to close it.
void ignoreSecondTap(Node* popup, const std::string& around) {
    auto* button = around.empty() ? nullptr : find<Widget>(popup, around);
    if (!button) return;
    // Only the button around the panel is held back, for 0.3 seconds; the regular close button
    // works at once.
    button->enabled = false;
    button->run(enable(button), "enable");
}

void fillCover(Node* holder, const std::string& layout, float dim) {
    addBlackLayer(holder, 0, {}, dim);
    if (Node* animation = playCSNode(layout, true)) centre(holder->add(animation));
}

/// Another notice may take the place of the one that is read.
Act goOnAfter(Weak<Node> notice, size_t others, Callback next) {
    while (notice || openPopups().size() > others) co_await nextTick();
    co_await nextTick();
    next();
}

// The parent is the holder. Removing the holder leaves the popup its parent, so the holder's own
// parent has to be checked as well.
bool isInTree(const Node* popup) {
    return popup && popup->parent() && popup->parent()->parent();
}

void beginClosing(Node* popup, bool animated, const Callback& onClose, bool sound) {
    // A second tap during the closing animation ends here, so `onClose` runs once.
    if (!isInTree(popup) || popup->isRunning("close")) return;
    // Leaves the list before the animation, so that the back key already reaches the popup below.
    std::erase_if(openPopups(), [popup](auto& open) { return open.get() == popup; });
    if (sound) playFx("SE/btn_x.mp3");
    if (animated) {
        popup->run(popOut(popup, popup->parent(), onClose), "close");
    } else {
        popup->parent()->remove();
    }
}

}  // namespace

// Each call first drops popups that were destroyed or taken out with their holder, so nobody has
// to report them. The reference is to the one shared list, which changes with later calls.
std::vector<Weak<Node>>& openPopups() {
    static std::vector<Weak<Node>> popups;
    std::erase_if(popups, [](const Weak<Node>& popup) { return !isInTree(popup); });
    return popups;
}

void onceRead(Node* screen, Callback next) {
    if (!screen) return;
    const auto& popups = openPopups();
    // With no popup open the notice is null and `next` runs after a tick.
    const Weak<Node> notice = popups.empty() ? nullptr : popups.back();
    screen->run(goOnAfter(notice, popups.size() - (notice ? 1 : 0), std::move(next)));
}

Node* openPopup(Node* parent, const PopupSpec& spec) {
    if (!parent) return nullptr;
    const std::string& name = spec.name.empty() ? spec.layout : spec.name;
    Node* before = parent->child(name);
    // From here on `before` only tells whether something was replaced; the node may be gone and
    // must not be read.
    if (before) before->remove();
    if (spec.sound) playFx("SE/btn_normal.mp3");
    Node* popup = Layouts::main().load(spec.layout).root;
    if (!popup) return nullptr;

    Node* holder = parent->add(make(), kPopupDepth);
    // The holder bears the name because it is what the search above has to find and remove.
    holder->name = name;
    addBlackLayer(holder, 0, {}, spec.dim);
    holder->add(popup);
    popup->name = name == "ingame_result_info" ? name : "popup";
    centre(popup);
    for (const std::string& button : {spec.alsoClose, spec.close}) {
        // getChild finds nothing for an empty name, so an empty string in the spec leaves that
        // button out.
        if (getChild(popup, button)) closePopup(popup, button, spec.closeAnimated, spec.onClose, true);
    }
    ignoreSecondTap(popup, spec.alsoClose);
    if (spec.popIn && !before) {
        popup->visible = false;
        popup->run(popIn(popup, spec.onShown));
    }
    openPopups().push_back(popup);
    return popup;
}

// The values are given by position and must keep the order of PopupSpec's fields. The {} empties
// `alsoClose`, so unlike with openPopup's default no button around the panel is wired.
Node* makePopup(Node* parent, const std::string& layout, const std::string& name, const std::string& close, bool popIn,
                Callback onShown, bool closeAnimated, Callback onClose, bool sound, float dim) {
    return openPopup(
        parent, {layout, name, close, {}, popIn, std::move(onShown), closeAnimated, std::move(onClose), sound, dim});
}

void closePopup(Node* popup, const Path& button, bool animated, const Callback& onClose, bool sound) {
    // The callback outlives this call, so it copies `onClose` and keeps the popup weakly;
    // beginClosing accepts null.
    setCallbackOfUIButton(popup, button,
                          [=, popup = Weak<Node>(popup)] { beginClosing(popup, animated, onClose, sound); });
}

// Does not call the `onClose` given to openPopup, which only the buttons' callbacks know.
void closePopup(Node* popup, bool animated, bool sound) {
    beginClosing(popup, animated, {}, sound);
}

Node* makeNoticePopup(Node* parent, const std::string& message, bool animated, Callback onClose, bool sound) {
    Node* popup = openPopup(parent, {.layout = "Layer/s_pop_notice.csb",
                                     .name = "NoticePopup",
                                     .close = "Button_ok",
                                     .popIn = animated,
                                     .closeAnimated = animated,
                                     .onClose = std::move(onClose),
                                     .sound = sound});
    setTextWithUI(popup, "Text_NOTICE_TAB", "Mail_box_Lang", "NOTICE_TAB");
    setTextOfChildNode(popup, "Text_notice", message);
    setTextWithUI(popup, "f_Text_OK", "Common_Lang", "OK");
    return popup;
}

// Returns the holder, where openPopup returns the layout's root. The guide is not entered in
// openPopups, so neither the back key nor onceRead takes notice of it.
Node* makeGuidePopup(Node* parent, const std::string& layout, const std::string& animation) {
    if (!parent || layout.empty()) return nullptr;
    Node* guide = playCSNodeAni(layout, animation);
    if (!guide) return nullptr;
    Node* holder = parent->add(make(), kPopupDepth);
    holder->name = "TUTO_POP";
    holder->add(guide);
    centre(guide);
    setCallbackOfUIButton(guide, "Button_close", [holder = Weak<Node>(holder)] { holder->remove(); });
    return holder;
}

// The cover stays until the caller removes the returned holder or the parent goes.
Node* coverScreen(Node* parent, const std::string& layout, float dim, int depth) {
    Node* holder = parent->add(make(), depth);
    fillCover(holder, layout, dim);
    return holder;
}

// Blocks are not counted: a second call changes nothing, and one unblockAllInput lifts them all.
void blockAllInput() {
    Scene* scene = Director::main().runningScene();
    if (!scene || scene->child(kInputBlocker)) return;
    addBlackLayer(scene, 0, {}, 0)->name = kInputBlocker;
}

void unblockAllInput() {
    Scene* scene = Director::main().runningScene();
    Node* blocker = scene ? scene->child(kInputBlocker) : nullptr;
    if (blocker) blocker->remove();
}

void showLoadingBar(float dim) {
    showLoadingBar(dim, Director::main().runningScene());
}

void showLoadingBar(float dim, Node* scene) {
    // A bar that is already there stays as it is, with its own dimming.
    if (!scene || scene->childByTag(kLoadingBar)) return;
    Director::main().input.cancelAll();
    Node* bar = scene->add(make<LoadingBar>(), kLoadingBar);
    bar->tag = kLoadingBar;
    fillCover(bar, "Ingame_Node/loading_icon_1.csb", dim);
}

// Two requests on one scene share a bar and bring the count to 2; the first answer makes it 1, the
// second 0, and the bar goes. Each returned callback must be called only once. It holds its own
// bar weakly, so a late answer does not count against a newer bar.
Callback awaitAnswer(Node* scene) {
    showLoadingBar(kShade, scene);
    const Weak<LoadingBar> bar = scene ? dynamic_cast<LoadingBar*>(scene->childByTag(kLoadingBar)) : nullptr;
    if (bar) ++bar->answersToCome;
    return [bar] {
        if (bar && --bar->answersToCome == 0) bar->remove();
    };
}

// Removes the bar even if answers are still to come; their callbacks then do nothing.
void hideLoadingBar() {
    Scene* scene = Director::main().runningScene();
    Node* holder = scene ? scene->childByTag(kLoadingBar) : nullptr;
    if (holder) holder->remove();
}

}  // namespace kx
