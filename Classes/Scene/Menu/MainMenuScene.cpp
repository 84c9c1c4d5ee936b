/*
 * Carries what screens share: the popup layer, the back key, guarded answers from the server and
 * the change to another screen. The flag isLeaving_ ties these together, since once it is set,
 * keys, late answers and further changes are ignored.
 */
#include "Classes/Scene/Menu/MainMenuScene.h"

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Director.h"

namespace RV {

namespace {

constexpr int kPopupDepth = 4;

}  // namespace

MainMenuScene::MainMenuScene() : popupLayer(add(make(), kPopupDepth)) {
    size = Director::main().visibleArea().size;
    listenKeys([this](Key key) {
        if (key == Key::Back && !stage().tutorial && !isLeaving_) onBackKey();
    });
}

void MainMenuScene::onEnter() {
    // The page is emptied before it runs, so entering again does not open it twice.
    if (page) std::exchange(page, {})(*this);
}

void MainMenuScene::onBackKey() {
    if (openPopups().empty()) return goTesselLeagueMain();
    closePopup(openPopups().back(), true, true);
}

Node* MainMenuScene::addScreen(const std::string& file, bool loop) {
    Node* screen = playCSNode(file, loop);
    if (!screen) return nullptr;
    centre(add(screen));
    screen->name = "SCENE";
    return screen;
}

Http::ResponseCallback MainMenuScene::then(Callback ok, Callback failed) {
    return whileLoading(this, [this, ok = std::move(ok), failed = std::move(failed)](int code, const JSON::Value&) {
        if (isLeaving_) return;
        const Callback& next = code == 0 ? ok : failed;
        if (next) next();
    });
}

void MainMenuScene::visit(const std::function<Scene*()>& next, Transition transition, Page page) {
    if (isLeaving_) return;
    // Copies of `again` and the page are stored, not `this`, because the entry outlives this
    // screen.
    BackStack::push([again = again, page = std::move(page)] { return again(page); });
    change(next, std::move(transition));
}

void MainMenuScene::change(const std::function<Scene*()>& next, Transition transition) {
    if (isLeaving_) return;
    Scene* scene = next();
    // Checked before anything is locked, so the player can go on using this screen when there is
    // no next one.
    if (!scene) return;
    isLeaving_ = true;
    removeAllListeners(this);
    blockAllInput();
    Director::main().replaceScene(scene, std::move(transition));
}

}  // namespace RV
