#include "Classes/Scene/Scenes.h"

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr int kCurtain = 1000;  // its depth
constexpr float kHalf = 0.15f;

Act appear(Weak<Scene> incoming, Weak<Scene>) {
    incoming->opacity = 0;
    return fadeIn(incoming, kHalf);
}

Act leave(Weak<Node> curtain, std::function<Scene*()> next) {
    co_await fadeIn(curtain, kHalf);
    Scene* scene = next();
    if (!scene) co_return Director::main().end();
    Director::main().replaceScene(scene, {.play = appear});
}

}  // namespace

Scene* createAdventureStage(int stageId, long seed) {
    setSeed(seed);
    stage().mode = StageMode::Adventure;
    stage().stageId = stageId;
    stage().load(format("stage/stage%03d.json", stageId));
    return stage().rooms().empty() ? nullptr : createInGameScene();
}

void leaveScene(std::function<Scene*()> next) {
    Scene* scene = Director::main().runningScene();
    if (scene->isRunning("leave")) return;
    removeAllListeners(scene);
    Node* curtain = addBlackLayer(scene, kCurtain, {}, 1);
    curtain->opacity = 0;
    scene->run(leave(curtain, std::move(next)), "leave");
}

}  // namespace RV
