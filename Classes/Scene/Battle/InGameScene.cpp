/*
 * Holds the battle on the screen: six layers, the boards that a builder puts on them, the player's
 * touches and the popups before and after the fight. An adventure flies from the last room to the
 * first, then shows its script and boss warning, and each of these ways ends in `gameBegin`. A
 * league battle instead lets the arena come in, draws the top bar and begins from there. At the
 * end the popups take over, and on exit the stage is released, unless a newer battle owns it
 * already.
 */
#include "Classes/Scene/Battle/InGameScene.h"

#include <algorithm>
#include <utility>

#include "Classes/Data/HeroInfo.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Battle/LeagueEnd.h"
#include "Classes/Scene/Battle/LeagueTopBar.h"
#include "Classes/Scene/Battle/LeavePopup.h"
#include "Classes/Scene/Battle/MatchBanner.h"
#include "Classes/Scene/Battle/Slides.h"
#include "Classes/Scene/Battle/StageEnd.h"
#include "Classes/Scene/Battle/StageItems.h"
#include "Classes/Scene/Battle/StageParts.h"
#include "Classes/Scene/Battle/StageTopBar.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr const char* kArena = "Ingame_Scene/tessel_league_bg_01.csb";

/// Against another player it begins once both see it.
void beginBattle() {
    stage().isPVPMode() ? battleLink().enterInGameScene() : currentBoard()->logic->gameBegin();
}

Vec2 onBoard(const Touch& touch) {
    // Converted anew for each touch, since the board's layer can move.
    return currentBoard()->layer(Layer::Unit)->toLocal(touch.point);
}

}  // namespace

Scene* createInGameScene() {
    auto* scene = make<Scene>();
    auto* battle = scene->add(make<InGameScene>());
    battle->name = "INGAMESCENE";
    battle->tag = 1;
    // Apart from the constructor, so that the battle already hangs in its scene, with name and
    // tag, when the builder runs.
    battle->build();
    return scene;
}

// --- making ---

InGameScene::InGameScene()
    : bgLayer_(addLayer("bgLayer")),
      boardLayer_(addLayer("boardLayer")),
      uiLayer_(addLayer("uiLayer")),
      uiTopLayer_(addLayer("uiTopLayer")),
      statusLayer_(addLayer("statusLayer")),
      popupLayer_(addLayer("popupLayer")) {
    // `onLeaving` and `onExit` compare with this to tell whether a newer battle has replaced this
    // one.
    shown = this;
}

void InGameScene::build() {
    // The list is shared between scenes. Entries left by an earlier one would otherwise be the
    // first thing the back key meets.
    openPopups().clear();
    const BattleBuilder builder(
        *boardLayer_,
        {.status = statusLayer_, .frontFx = uiLayer_, .ui = uiLayer_, .uiTop = uiTopLayer_, .popup = popupLayer_});
    stage().isTesselLeague() ? initTesselLeague(builder) : initAdventure(builder);
    // A stage without a number of its own, 0, gets the first music. The background image below is
    // chosen likewise.
    playBgm(format("BGM/bgm_ingame%d.mp3", std::max(1, stage().bgm)));
    listenToPlayer();
}

Node* InGameScene::addLayer(const char* layerName) {
    Node* layer = add(make());
    layer->name = layerName;
    return layer;
}

void InGameScene::initAdventure(BattleBuilder builder) {
    builder.initAdventure();
    addSprite(bgLayer_, format("GUI_resource/INGAME_GUI/ingame_bg/bg_ingame_%03d.png", std::max(1, stage().bgImage)),
              visibleCenter(), 0, Align::Centre);
    // The last room is seen first.
    for (const auto& room : stage().rooms()) {
        // Adds up the ways of all rooms but the last, backwards. With three rooms and the ways A
        // and B the layer is moved by -A - B, which `flyToFirstRoom` later gives back as B and
        // then A.
        if (room->index < stage().getRoomCount()) boardLayer_->position += -room->wayToNext();
    }
    drawTopUI();
    currentBoard()->drawStatus();
}

void InGameScene::initTesselLeague(BattleBuilder builder) {
    // Before the builder runs, so that what it draws at random follows the seed of the link.
    if (stage().isPVPMode() || stage().isReplay()) setSeed(battleLink().getSeed());
    stage().showSkillGuide = stage().showSpellGuide = {true, true};
    // The start hangs on this animation: only when it is over does `drawTopUI` run, and that
    // passes `beginBattle` on to the top bar.
    arena_ = playCSNodeAni(kArena, "bg_1_in", [this](Node*, const TimelinePtr&) { drawTopUI(); });
    if (arena_) centre(bgLayer_->add(arena_));
    builder.initTesselLeague();
    // The board waits above the screen until both players have been shown.
    boardLayer_->position.y += Director::main().visibleArea().size.height;
    if (stage().isReplay()) return;  // these are others' heroes
    int slot = 0;
    // Slots count from 1, as the number is raised before it is used.
    for (const auto& hero : teams().getPlayerTeamInfo()->heroInfos) UserInfo::setLastPartySlot(++slot, hero->heroId);
}

void InGameScene::listenToPlayer() {
    listen({.began = [this](const Touch& touch) { return onTouchBegan(onBoard(touch)); },
            .moved = [](const Touch& touch) { ChainInput(*currentBoard()).moved(onBoard(touch)); },
            .ended = [this](const Touch&) { onTouchEnded(); },
            .cancelled = [this](const Touch&) { onTouchCancelled(); }});
    listenKeys([this](Key key) { onKeyReleased(key); });
}

bool InGameScene::onTouchBegan(Vec2 point) {
    // Refreshed on each touch, even one that starts no chain.
    updateCurrentTurnText();
    return ChainInput(*currentBoard()).began(point);
}

void InGameScene::onTouchEnded() {
    ChainInput(*currentBoard()).ended();
}

void InGameScene::onTouchCancelled() {
    ChainInput(*currentBoard()).cancelled();
}

void InGameScene::onKeyReleased(Key key) {
    if (key != Key::Back) return;
    if (!openPopups().empty()) {
        // The popup opened last is the one on top.
        Node* popup = openPopups().back();
        if (popup->name == "ingame_result_info") return;
        // Some go on to another popup when they are declined.
        auto* cancel = popup->child<Widget>("Button_cancel");
        // A cancel button with a handler is treated as if it had been pressed, so the key and the
        // button have the same effect. Without one the popup is just closed.
        cancel && cancel->onClick ? cancel->onClick(cancel) : closePopup(popup, true, true);
    } else if (stage().isAdventure()) {
        // An open slide takes the key for itself; the question about leaving comes only when there
        // was none. Apart from adventure and training the key does nothing without a popup.
        if (!closeSlide(*popupLayer_)) showExitPopup(*popupLayer_);
    } else if (stage().isTraining()) {
        showExitLeaguePopup(*popupLayer_);
    }
}

// --- from the entry to the first turn ---

void InGameScene::onShown() {
    // The link is emptied ten times a second from here on, in an adventure too.
    run(every(0.1f, [] { battleLink().pop(); }));
    if (!stage().isAdventure()) return;
    Settings& settings = Settings::main();
    const std::string plays = format("PlayCount%03d", stage().stageId);
    settings.set(plays, settings.getInt(plays, 1) + 1);
    // Only an adventure gets this far; a league battle is set going by its arena animation.
    run(flyToFirstRoom());
}

Act InGameScene::flyToFirstRoom() {
    const auto& rooms = stage().rooms();
    // `rooms` counts from 0, and the last room has no way onward, so the flight starts at the last
    // but one. Three rooms give i = 1, then 0. A single room skips the loop, and the script comes
    // at once.
    for (int i = stage().getRoomCount() - 2; i >= 0; --i) {
        co_await wait(0.5f);
        co_await moveBy(boardLayer_, rooms[i]->wayToNext(), 1, easeInOut(2));
    }
    showScript(stage().getCurrentRoom()->popupId);
}

void InGameScene::showScript(int popupId) {
    const int id = stage().stageId;
    Node* story =
        popupId ? showSlide(*popupLayer_, format("INGAME_POPUP_1/ingame_pop_%03d_%d.csb", id, popupId), 0.3f) : nullptr;
    // No script, or no layout for it, goes straight on to where the close button would lead.
    // Otherwise the battle would not begin.
    if (!story) return showBossWarning();
    setTextWithUI(story, "Text_1", format("Episode_pop_Lang_%d", StageProgress::episodeOf(id)),
                  format("POP_STAGE_%03d_%d", id, popupId));
    setCallbackOfUIButton(story, "Button_close", [this] { endSlide(*popupLayer_, [this] { showBossWarning(); }); });
}

void InGameScene::showBossWarning() {
    Board& board = *currentBoard();
    // The flag is cleared while it is read, so a room warns of its boss once. Without a warning
    // the battle begins here.
    if (!std::exchange(board.room->bossWarning, false)) return board.logic->gameBegin();
    const auto begin = [] {
        playFx("SE/btn_normal.mp3");
        currentBoard()->logic->gameBegin();
    };
    showBanner(popupLayer_, "fx_text_boss_come", localText("Ingame_Lang", "BOSS_COME"), begin);
}

// --- the top bar ---

void InGameScene::drawTopUI() {
    if (stage().isTesselLeague()) return drawTopUIBattle(*uiTopLayer_, beginBattle);
    drawTopUIAdventure(
        *uiTopLayer_, *stage().getCurrentRoom(), [this] { showExitPopup(*popupLayer_); },
        [this] { showItems(*popupLayer_); });
}

void InGameScene::updateCurrentTurnText() {
    // The qualifier picks the free function of that name; without it the member would be found
    // first, and the call would not fit.
    RV::updateCurrentTurnText(*uiTopLayer_);
}

void InGameScene::onHeroEntered(BlockChar& hero) {
    seatNewcomer(*uiTopLayer_, hero);
}

void InGameScene::showTurnsLeft() {
    setTextOfChildNode(uiTopLayer_, {"UILAYER", "nl_Text_turn_num"}, stage().turnCount);
}

void InGameScene::showBattleBegin() {
    showMatchBanner(*popupLayer_);
}

void InGameScene::showNoticeRoomDirection() {
    const Room& room = *stage().getCurrentRoom();
    // The order of the tests matters: a room that falls downward ends the condition early and does
    // not use up the single notice, which is kept for the first room with another direction.
    if (room.gravity == Gravity::Down || std::exchange(directionNoticeShown_, true)) return;
    showFallDirection(*popupLayer_, room);
}

// --- the end ---

void InGameScene::showRetryScript() {
    showNoMoreTurns(*popupLayer_);
}

void InGameScene::showRetryPopup() {
    RV::showRetryPopup(*popupLayer_);
}

void InGameScene::showScore() {
    showVictory(*popupLayer_);
}

void InGameScene::battleOver(const BattleGains& gains) {
    run(endBattle(gains));
}

void InGameScene::showUnsentResult(const Callback& again) {
    offerResultAgain(*popupLayer_, again, leaveLeagueBattle);
}

// Takes the gains by value, because the act goes on after `battleOver` has returned and the
// caller's object may be gone by then.
Act InGameScene::endBattle(BattleGains gains) {
    co_await wait(1.5f);
    if (arena_) playAni(arena_, Layouts::main().load(kArena).timeline, "bg_1_out");
    // The board disappears as the arena starts to go out, and the popup follows half a second
    // later.
    boardLayer_->visible = false;
    hideTopUIBattle(*uiTopLayer_);
    co_await wait(0.5f);
    showBattleOverPopup(*popupLayer_, gains);
}

void InGameScene::onLeaving() {
    if (shown != this) return;  // another battle has taken the stage over
    // All rooms, not just the current one, since acts may be running on the other boards too.
    for (const auto& room : stage().rooms()) {
        room->board.stopActs();
        if (room->board.logic) room->board.logic->stopActs();  // the instructor may still talk before it is laid out
    }
}

void InGameScene::onExit() {
    // The clock is shared, so its speed would carry over into the next scene.
    Clock::main().speed = 1;  // a replay may have been watched at another
    // If a newer battle is shown, `Stage::instance` belongs to it and must stay.
    if (shown == this) Stage::instance.reset();
}

}  // namespace RV
