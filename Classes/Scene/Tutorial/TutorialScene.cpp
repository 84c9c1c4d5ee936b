/*
 * Runs a battle as a scripted lesson. A coroutine takes the steps one by one, and the overload of
 * take for each kind of step shows its signs, opens the input it needs and waits. Two fields join
 * it to the player: allowed_ decides which touches get through, and done_ is raised by touches and
 * callbacks and polled by the waiting step every tick. A lesson with praise ends when its steps
 * do; one without is then played freely until the battle is won or lost. Both go through finish
 * and goOn, which save the next step and change the scene, except in a Tessel League battle.
 */
#include "Classes/Scene/Tutorial/TutorialScene.h"

#include <algorithm>

#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/Native.h"
#include "Classes/Scene/Battle/StageItems.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tutorial/TutorialBar.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"
#include "engine/scene/Moves.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

// Replaces the planned move wherever the board no longer offers it.
const Move kAnyMove{.from = {-1, -1}, .length = kShortestChain};
// Also the longest wait for banners to pass and for a button to appear.
constexpr float kThinking = 6;  // seconds, before the answer is shown

/// How far new players come.
void report(const std::string& event) {
    // An empty nick marks a new player, so lessons repeated by somebody with a name are not
    // counted.
    if (UserInfo::getInstance()->nick.empty()) Native::fbLogEvent(event);
}

bool isAiming() {
    const auto* hero = dynamic_cast<const BlockChar*>(currentBoard()->actingUnit());
    // The cast gives null both when nobody acts and when the acting unit is no BlockChar, so
    // either counts as not aiming.
    return hero && !hero->attackBoxMarkers.empty();
}

Node* addSign(const char* layout, Vec2 place) {
    Node* picture = playCSNode(layout, true);
    // A layout that does not load is replaced by a bare node, so callers can place and name the
    // result without a check.
    Node* sign = currentBoard()->layer(Layer::Fx)->add(picture ? picture : make(), kGuideDepth);
    sign->position = place;
    return sign;
}

/// Shows how a finger draws the chain.
Act drag(Weak<Node> finger, std::vector<Vec2> way) {
    // Has no end of its own and needs at least one point. Three points make a round of 0.4 + 3 *
    // 0.2 + 0.4 = 1.4 seconds, the first move leading to where the finger already is. A single
    // point makes it rest there.
    for (;;) {
        finger->position = way.front();
        co_await wait(0.4f);
        for (const Vec2 point : way) co_await moveTo(finger, point, 0.2f);
        co_await wait(0.4f);
    }
}

}  // namespace

TutorialScene::TutorialScene(int step) : step_(step), lesson_(lessonOf(step)) {}

void TutorialScene::init() {
    if (!stage().isTesselLeague() && !stage().rooms().empty()) build();
    // The first stage lesson shows its battle at once. The others begin on a plain background,
    // with the board hidden until showBoard.
    if (step_ == kFirstStageLesson) return;
    boardLayer_->visible = statusLayer_->visible = uiTopLayer_->visible = false;
    centre(bgLayer_->add(playCSNode("Ingame_Scene/tuto_bg_arena.csb")));
    playBgm("BGM/bgm_main.mp3");
    if (step_ == 1) report("TutoBegin");
}

// --- the lesson ---

void TutorialScene::onShown() {
    run(lead(), "lesson");
}

Act TutorialScene::lead() {
    co_await teach(lesson_.steps);
    // Without praise the battle goes on, and battleOver or onDefeat ends the lesson instead.
    if (lesson_.praise.key.empty()) co_return;
    reportDone();
    finish(lesson_.praise);
}

void TutorialScene::allow(Allowed allowed) {
    allowed_ = allowed;
    const bool isFree = allowed == Allowed::Anything;
    // For Chain and Target the board is open as a whole; onTouchBegan then picks out the touches
    // that count.
    boardLayer_->takesInput = popupLayer_->takesInput = allowed != Allowed::Nothing;
    // A skill or an item would spoil the plan, but a lesson can always be left by its own top bar.
    statusLayer_->takesInput = isFree;
    uiTopLayer_->takesInput = isFree || !lesson_.name.empty();
}

Act TutorialScene::teach(std::span<const LessonStep> steps) {
    while (!steps.empty()) {
        const LessonStep& step = steps.front();
        // Both are moved on before the step is taken, because awaitChain builds its plan from the
        // move in hand and the steps in rest_.
        rest_ = steps = steps.subspan(1);
        allow(Allowed::Nothing);
        // Cleared before each step, so that a signal left over from the last one cannot end this
        // one.
        done_ = false;
        co_await std::visit([this](const auto& step) { return take(step); }, step);
    }
    co_await untilQuiet();
    allow(lesson_.praise.key.empty() ? Allowed::Anything : Allowed::Nothing);
}

// Returns alike when done and when time is up, so a caller with a limit has to look at done_
// afterwards. The default of a million seconds, over eleven days, stands for no limit.
Act TutorialScene::untilDone(float patience) {
    for (int ticks = ticksIn(patience); !done_ && ticks > 0; --ticks) co_await nextTick();
}

/// Until nothing happens but what the player does.
Act TutorialScene::untilQuiet() {
    const auto isBusy = [](const Board& board) {
        return board.play() == Board::Play::Action || board.logic->isRunning("turn");
    };
    while (currentBoard() && isBusy(*currentBoard())) co_await nextTick();
}

/// Which round it is, and whose turn, flies past at its beginning.
Act TutorialScene::untilBannersPass() {
    // Goes on after six seconds even if something is still left in the layer.
    for (int ticks = ticksIn(kThinking); ticks > 0; --ticks) {
        if (uiLayer_->children().empty()) co_return;
        co_await nextTick();
    }
}

Act TutorialScene::take(Speech speech) {
    co_await untilBannersPass();
    letLeave(*say(this, speech, [this] { done_ = true; }));
    co_await untilDone();
}

/// The way out stays open below what takes every other tap.
void TutorialScene::letLeave(Node& cover) {
    const auto* exit = find<Widget>(uiTopLayer_, {"UILAYER", "Button_exit"});
    if (lesson_.name.empty() || !uiTopLayer_->visible || !exit || !exit->visible) return;
    // The exit's box goes from its own coordinates to the world's and from there into the cover's,
    // so the substitute button lies exactly over it. With an unscaled cover at x = 100, a box that
    // begins at 130 in the world begins at 30 here.
    const Rect area = cover.toWorld().inverse().boxAround(exit->toWorld().boxAround({{}, exit->size}));
    auto* button = cover.add(make<Widget>());
    button->size = area.size;
    button->position = area.centre();
    setCallback(button, [this] { askToLeaveTutorial(*this); });
}

Act TutorialScene::take(Pause seconds) {
    co_await wait(seconds);
}

Act TutorialScene::take(Call call) {
    call(*this);
    co_return;
}

Act TutorialScene::take(Ring ring) {
    // Kept apart from signs_, so hideHint leaves it alone; it stays until the next Move removes
    // it.
    ring_ = addSign("Node/tuto_guide_circle_2.csb", ring.at.cell()->position);
    co_return;
}

Act TutorialScene::take(Turn turn) {
    co_await untilQuiet();
    teams().resetCurrentTurnTeam();
    currentBoard()->logic->teamAttackReady();
    // Zero leaves the enemies' health as it is. With 300, each gets 300 of 300, a full bar.
    if (turn.enemyHp == 0) co_return;
    for (BlockBase* enemy : teams().getOtherTeamUnits(teams().getPlayerTeamInfo())) {
        enemy->hp = enemy->maxHp = turn.enemyHp;
        enemy->updateHpBarImmediately();
    }
}

Act TutorialScene::take(Tap tap) {
    // It may still have to open, perhaps after a request, for which the whole battle is closed.
    for (int ticks = ticksIn(kThinking); !tap.target() && ticks > 0; co_await nextTick()) {
        // Time counts only while the scene takes input, so a slow request does not use up the six
        // seconds.
        if (takesInput) --ticks;
    }
    Node* target = tap.target();
    showSigns(true);
    const auto end = [this] { done_ = true; };
    const auto act = [target = Weak<Node>(target), end] {
        press(target);
        end();
    };
    guideTap(this, target, act, end);
    showCaption(tap.caption, 360);
    co_await untilDone();
    hideHint();
    co_await wait(tap.seconds);
}

// --- the battle with spells ---

Act TutorialScene::take(Opening) {
    // Shows nothing itself; showTuto1_3 raises done_.
    return untilDone();
}

bool TutorialScene::showTuto1_8_remindSpell() {
    // The order matters: the flag is set only once everything is allowed, so a call at a wrong
    // moment does not use up the single explanation.
    if (allowed_ != Allowed::Anything || std::exchange(spellExplained_, true)) return false;
    run(explain(kSpellLesson, {}), "lesson");
    return true;
}

/// Only where the skill would be used now: the player may tap a portrait at any time.
bool TutorialScene::explainsSkill(BlockChar& hero) {
    const Board& board = *currentBoard();
    const bool isDue = stage().isTesselLeague() && allowed_ == Allowed::Anything && teams().isPlayerTurnNow() &&
                       board.play() == Board::Play::Aim && board.actingUnit() == &hero;
    // As with the spell, the flag is touched only when the explanation is due. True tells that it
    // has begun; explain then uses the skill itself at the end.
    if (!isDue || std::exchange(stage().tutorialSkillPopup, true)) return false;
    run(explain(kSkillLesson, &hero), "lesson");
    return true;
}

/// Time stands still meanwhile.
Act TutorialScene::explain(std::span<const LessonStep> steps, Weak<BlockChar> hero) {
    currentBoard()->pauseBattleTimer();
    allow(Allowed::Nothing);
    co_await untilBannersPass();
    co_await teach(steps);
    currentBoard()->startBattleTimer();
    if (hero) hero->skill();
}

// --- a chain ---

Act TutorialScene::take(Move move) {
    constexpr int kMoreWays = 3;
    if (ring_) ring_->remove();
    co_await awaitChain(move);
    // Whoever has ended where there is nobody to strike goes on from there.
    for (int more = kMoreWays; more > 0 && done_ && plan_.nextStrike() && !isAiming(); --more) {
        showNotice("NO_TARGET_NOW");
        co_await awaitChain(kAnyMove);
    }
}

/// Waits for a chain. Where the board has not become what was planned, any one will do.
Act TutorialScene::awaitChain(Move move) {
    Board& board = *currentBoard();
    done_ = false;
    co_await untilQuiet();
    // One attempt to give the player a turn; if that fails, the step is given up.
    if (board.play() != Board::Play::Pick) co_await take(Turn{});
    if (board.play() != Board::Play::Pick) co_return;  // nobody can set out any more

    plan_ = {move, rest_};
    Units chain = plan_.find();
    if (chain.empty()) {
        // The plan has to change along with the hint, because onTouchEnded measures the drawn
        // chain by it.
        plan_.move = kAnyMove;
        chain = findAnyChain();
    }
    if (chain.empty()) co_return;
    showHint(move.hint);
    std::vector<Vec2> way;
    for (const BlockBase* unit : chain) way.push_back(unit->getCell()->position);
    // The goal is marked where the found chain ends; a negative x means that none is asked for.
    if (move.goal.x >= 0) showGoal(way.back());
    point(way);
    showCaption(move.caption, 100);
    showSigns(true);
    allow(Allowed::Chain);
    co_await untilDone();
    co_await wait(0.7f);
    while (board.play() == Board::Play::Action || (board.actingUnit() && !isAiming())) co_await nextTick();
}

// --- a target ---

Act TutorialScene::take(Strike strike) {
    if (!isAiming()) co_return;
    // isAiming has made sure that the unit is a BlockChar with at least one box, which the cast
    // and front() rely on.
    const auto& boxes = dynamic_cast<BlockChar&>(*currentBoard()->actingUnit()).attackBoxMarkers;
    target_ = strike.at.cell();
    // If the planned cell is not among those on offer, the first one is taken, so that there is
    // something to strike.
    if (std::ranges::find(boxes, target_, &CellMarker::cell) == boxes.end()) target_ = boxes.front().cell;
    showHint(strike.hint);
    allow(Allowed::Target);
    // Without an immediate finger the player has six seconds to find the target, then it is
    // pointed out.
    if (!strike.showsFinger) co_await untilDone(kThinking);
    if (!done_) point({target_->position});
    co_await untilDone();
    co_await wait(strike.seconds);
    co_await untilQuiet();
}

// --- the player ---

bool TutorialScene::onTouchBegan(Vec2 point) {
    switch (allowed_) {
        case Allowed::Nothing:
            return false;
        case Allowed::Anything:
            return InGameScene::onTouchBegan(point);
        case Allowed::Chain:
            // The signs vanish once the battle accepts the touch, so they do not cover the chain
            // being drawn.
            showSigns(!InGameScene::onTouchBegan(point));
            return currentBoard()->actingUnit();
        case Allowed::Target:
            break;
    }
    // A touch counts within half a cell of the centre and is passed on as if it had hit the
    // centre. With cells of 100, one 50 away counts and one 51 away does not.
    if ((point - target_->position).length() > kCell / 2 || !InGameScene::onTouchBegan(target_->position)) return false;
    endTask();
    return true;
}

void TutorialScene::onTouchEnded() {
    if (allowed_ != Allowed::Chain) return InGameScene::onTouchEnded();
    // A chain that does not fit the plan is cancelled instead of played: the signs come back,
    // done_ stays false and the player can try again.
    if (!plan_.allows(currentBoard()->chain)) return onTouchCancelled();
    InGameScene::onTouchEnded();
    endTask();
}

/// The player has done what was asked for.
void TutorialScene::endTask() {
    hideHint();
    done_ = true;
    // Input closes here and not when the waiting step wakes on a later tick, so no second touch
    // slips in between.
    allow(Allowed::Nothing);
}

void TutorialScene::onTouchCancelled() {
    InGameScene::onTouchCancelled();
    showSigns(true);
}

// --- signs ---

void TutorialScene::showSigns(bool shown) {
    for (const Weak<Node>& sign : signs_) sign->visible = shown;
    // The heroes' own fingers would point at others, too.
    if (shown) teams().getPlayerTeamInfo()->hideSelectBox();
}

void TutorialScene::showHint(const Speech& speech) {
    if (speech.key.empty()) return;
    hint_ = playCSNodeAni(speech.layout(), speech.animation + "_ani_1");
    speech.write(hint_);
    hideChildNode(hint_, {speech.box, "tuto_arrow_1"});
    centre(add(hint_.get(), kGuideDepth));
}

void TutorialScene::point(const std::vector<Vec2>& way) {
    signs_.push_back(addSign("Node/tuto_guide_finger_2.csb", way.front()));
    signs_.back()->name = "FINGER";
    // drag takes its own copy of the way, since it runs on after the caller's vector is gone.
    signs_.back()->run(drag(signs_.back(), way));
}

void TutorialScene::showGoal(Vec2 place) {
    signs_.push_back(addSign("Node/tuto_guide_circle_2.csb", place));
    Node* label = addSign("Node/tuto_guide_circle_1.csb", place + Vec2{0, 80});
    setTextWithUI(label, "Text_finger_text_001", "Tutorial_Lang", "CHAIN");
    UISupport::fitAniText(label, "Text_finger_text_001", 182);
    signs_.push_back(label);
}

void TutorialScene::showCaption(const char* key, float below) {
    // An empty key means no caption; the pointer itself must not be null. As one of the signs, the
    // caption hides during a drag and goes with hideHint.
    if (!*key) return;
    Node* caption = add(playCSNode("Node/tuto_guide_finger_text_1.csb", true), kGuideDepth);
    caption->position = visibleCenter() - Vec2{0, below};
    setTextWithUI(caption, "Text_finger_text_001", "Tutorial_Lang", key);
    signs_.push_back(caption);
}

void TutorialScene::hideHint() {
    for (const Weak<Node>& sign : std::exchange(signs_, {})) sign->remove();
    if (hint_) hint_->run(thenRemove(hint_, fadeOut(hint_, 0.2f)));
}

// --- the end ---

void TutorialScene::finish(const Speech& speech) {
    boardLayer_->visible = statusLayer_->visible = false;
    // The speech is copied, as it is needed after the banner, when a temporary such as onDefeat's
    // no longer exists.
    showBanner(this, "fx_text_tuto_complete", localText("Common_Lang", "COMPLETE_2"),
               [this, speech] { say(this, speech, [this] { goOn(); }); });
}

void TutorialScene::reportDone() const {
    report(format("TutoDone%d", step_));
}

void TutorialScene::store() {
    Settings::main().set("TUTORIALSTEP", step_ + 1);
    Settings::main().flush();
}

void TutorialScene::goOn() {
    store();
    // Rewards are given in the first training alone. They are queued before the reward scene
    // opens, with loading put on the back stack beneath it.
    if (!Settings::main().getBool("FIRST_TRAINING") || lesson_.rewards.empty()) return leaveScene(createLoading);
    for (const RewardEntry& reward : lesson_.rewards) RewardQueue::insertReward(reward.type, reward.value);
    BackStack::push(createLoading);
    leaveScene(createReward);
}

void TutorialScene::onDefeat() {
    // A defeat is not reported as done, but goOn still saves the next step, so the lesson does not
    // have to be won.
    finish({.page = "tuto_pop_4_10_add", .key = "TUTO_VOZIR_DSC_4_10_ADD"});
}

void TutorialScene::battleOver(const BattleGains& gains) {
    reportDone();
    if (stage().isTesselLeague()) {
        Settings::main().remove("FIRSTMATCH");  // it has been played now
        Settings::main().flush();
        // Cleared before the battle ends in the usual way, so that onExit does not carry the mark
        // on.
        stage().tutorial = false;
        return InGameScene::battleOver(gains);
    }
    // A following lesson with another mode means that this was the last battle of its kind, which
    // gets words of its own.
    const bool isLast = lessonOf(step_ + 1).mode != lesson_.mode;
    finish({.page = "tuto_pop_4_9_add", .key = isLast ? "TUTO_VOZIR_DSC_4_9_ADD" : "TUTO_VOZIR_DSC_4_9_ADD_1"});
}

/// The next lesson, or the map, knows by the mark that somebody is learning. A battle that is tried again has taken the
/// stage over, and is none.
void TutorialScene::onExit() {
    // Read before the base class leaves and written back after it, so nothing done to the mark in
    // between lasts.
    const bool isLearning = stage().tutorial && shown == this;
    InGameScene::onExit();
    stage().tutorial = isLearning;
}

// --- around the board ---

void TutorialScene::showBoard() {
    boardLayer_->visible = statusLayer_->visible = uiTopLayer_->visible = true;
}

void TutorialScene::drawTopUI() {
    if (lesson_.name.empty()) InGameScene::drawTopUI();
    if (stage().isTesselLeague()) {
        for (const char* button : {"Button_exit", "Button_chat"}) hideChildNode(uiTopLayer_, {"UILAYER", button});
    }
    if (lesson_.name.empty()) return;
    drawTutorialBar(
        *uiTopLayer_, lesson_.name, step_, [this] { askToLeaveTutorial(*this); },
        [this] {
            // In a named lesson the bar takes taps at every moment, so the item button has to
            // check for itself.
            if (allowed_ == Allowed::Anything) showItems(*popupLayer_);
        });
}

void TutorialScene::onKeyReleased(Key key) {
    // The first stage lesson treats keys like an ordinary battle, except while nothing is allowed.
    if (step_ == kFirstStageLesson && allowed_ != Allowed::Nothing) return InGameScene::onKeyReleased(key);
    if (key != Key::Back || lesson_.name.empty() || !uiTopLayer_->visible) return;
    // Back closes the latest popup first, and asks about leaving once none is open.
    openPopups().empty() ? askToLeaveTutorial(*this) : closePopup(openPopups().back(), true, true);
}

}  // namespace RV
