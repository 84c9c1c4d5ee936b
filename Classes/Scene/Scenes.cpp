/*
 * Prepares battles and changes screens. A battle is set up by giving the seed, mode and id first,
 * then loading into the shared stage(); the battle scene is made last and finds everything there.
 * To leave a screen, a black layer fades in over it, the next scene is made in the dark, and that
 * one fades in by itself.
 */
#include "Classes/Scene/Scenes.h"

#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Lists.h"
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
    Scene* scene = next ? next() : nullptr;
    if (!scene) co_return Director::main().end();
    Director::main().replaceScene(scene, {.play = appear});
}

/// What the player has chosen, filled up with whoever is free.
std::vector<int> currentParty(int size) {
    // For size 3 with hero 2 as the sole choice, the party starts as {2}; ids are then tried from
    // 1 upwards, 2 is skipped as a duplicate, and {2, 1, 3} comes out.
    std::vector<int> party;
    for (int slot = 1; slot <= size; ++slot) {
        if (const int id = UserInfo::getCurrentPartySlot(slot); id > 0) party.push_back(id);
    }
    for (int id = 1; std::ssize(party) < size; ++id) {
        if (!contains(party, id)) party.push_back(id);
    }
    return party;
}

}  // namespace

bool loadAdventureStage(int stageId, long seed) {
    setSeed(seed);
    stage().mode = StageMode::Adventure;
    stage().stageId = stageId;
    stage().load(format("stage/stage%03d.json", stageId));
    return !stage().rooms().empty();
}

Scene* createAdventureStage(int stageId, long seed) {
    return loadAdventureStage(stageId, seed) ? createInGameScene() : nullptr;
}

void loadTraining(const std::vector<int>& party, long seed) {
    setSeed(seed);
    stage().mode = StageMode::Training;
    stage().stageId = 1;
    setUpTraining(party);
    stage().load(stage().getBattleMapName());
}

Scene* createTraining(int heroes, bool watched, long seed) {
    // Three heroes a side give battleType 2, four give 3. This has to stand before loadTraining
    // sets up the sides.
    stage().battleType = heroes - 1;
    stage().aiPlaysBoth = watched;
    loadTraining(currentParty(heroes), seed);
    return createInGameScene();
}

void leaveScene(std::function<Scene*()> next) {
    Scene* scene = Director::main().runningScene();
    // A second tap during the fade ends here, and its `next` is dropped.
    if (scene->isRunning("leave")) return;
    removeAllListeners(scene);
    Node* curtain = addBlackLayer(scene, kCurtain, {}, 1);
    curtain->opacity = 0;
    scene->run(leave(curtain, std::move(next)), "leave");
}

}  // namespace RV
