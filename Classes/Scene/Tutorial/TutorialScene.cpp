#include "Classes/Scene/Tutorial/TutorialScene.h"

#include <algorithm>
#include <ctime>

#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/Native.h"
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
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr size_t kShortestChain = 2;
constexpr float kThinking = 6;  // seconds, before the answer is shown

BoardCell* cellAt(Place place) {
    return currentBoard()->getCell(place.x, place.y);
}

/// How far new players come.
void report(const std::string& event) {
    if (UserInfo::getInstance()->nick.empty()) Native::fbLogEvent(event);
}

/// Draws the chain on over blocks of one colour, until it is good.
bool extend(Units& chain, size_t length, const std::function<bool(const Units&)>& isGood) {
    if (chain.size() == length) return isGood(chain);
    for (const BoardCell* cell : chain.back()->getChainables()) {
        BlockBase* next = cell->block;
        if (contains(chain, next) || (chain.size() > 1 && next->typeId != chain[1]->typeId)) continue;
        chain.push_back(next);
        if (extend(chain, length, isGood)) return true;
        chain.pop_back();
    }
    return false;
}

bool endsAt(const Units& chain, Place place) {
    return chain.back()->getCell() == cellAt(place);
}

Node* addSign(const char* layout, Vec2 place) {
    Node* sign = currentBoard()->layer(Layer::Fx)->add(playCSNode(layout, true), kGuideDepth);
    sign->position = place;
    return sign;
}

/// Shows how a finger draws the chain.
Act drag(Weak<Node> finger, std::vector<Vec2> way) {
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
    if (!lesson_.praise.key.empty()) finish(lesson_.praise);
}

Act TutorialScene::teach(std::span<const LessonStep> steps) {
    // A skill or an item would spoil the plan.
    statusLayer_->takesInput = false;
    uiTopLayer_->takesInput = step_ != kFirstStageLesson;
    while (!steps.empty()) {
        const LessonStep& step = steps.front();
        rest_ = steps = steps.subspan(1);
        task_ = Task::None;
        done_ = false;
        co_await std::visit([this](const auto& step) { return take(step); }, step);
    }
    task_ = Task::None;
    if (!lesson_.praise.key.empty()) co_return;
    task_ = Task::Anything;
    statusLayer_->takesInput = uiTopLayer_->takesInput = true;
}

Act TutorialScene::untilDone(float patience) {
    for (int ticks = ticksIn(patience); !done_ && ticks > 0; --ticks) co_await nextTick();
}

/// Until nothing happens but what the player does.
Act TutorialScene::untilQuiet() {
    const Board& board = *currentBoard();
    const auto isActing = [&] { return board.play == Board::Play::Action && !drinker(); };
    while (isActing() || board.logic->isRunning("turn")) co_await nextTick();
}

Act TutorialScene::take(Speech speech) {
    say(this, speech, [this] { done_ = true; });
    return untilDone();
}

Act TutorialScene::take(Pause seconds) {
    co_await wait(seconds);
}

Act TutorialScene::take(Call call) {
    call(*this);
    co_return;
}

Act TutorialScene::take(Ring ring) {
    ring_ = addSign("Node/tuto_guide_circle_2.csb", cellAt(ring.at)->position);
    co_return;
}

Act TutorialScene::take(Turn turn) {
    co_await untilQuiet();
    teams().resetCurrentTurnTeam();
    currentBoard()->logic->teamAttackReady();
    if (turn.enemyHp == 0) co_return;
    for (BlockBase* enemy : teams().getOtherTeamUnits(teams().getPlayerTeamInfo())) {
        enemy->hp = enemy->maxHp = turn.enemyHp;
        enemy->updateHpBarImmediately();
    }
}

Act TutorialScene::take(Tap tap) {
    co_await untilQuiet();
    // It may still have to open, after a request perhaps.
    Node* cover = addBlackLayer(this, kGuideDepth, {}, 0);
    for (int ticks = ticksIn(kThinking); !tap.target() && ticks > 0; --ticks) co_await nextTick();
    cover->remove();
    Node* target = tap.target();
    const auto end = [this] { done_ = true; };
    const auto act = [target = Weak<Node>(target), end] {
        press(target);
        end();
    };
    guideTap(this, target, act, end);
    co_await untilDone();
    co_await wait(tap.seconds);
    co_await untilQuiet();
}

// --- the battle with spells ---

Act TutorialScene::take(Opening) {
    return untilDone();
}

bool TutorialScene::showTuto1_8_remindSpell() {
    if (std::exchange(spellExplained_, true)) return false;
    run(explain(kSpellLesson, {}), "lesson");
    return true;
}

bool TutorialScene::explainsSkill(BlockChar& hero) {
    if (!stage().isTesselLeague() || std::exchange(stage().tutorialSkillPopup, true)) return false;
    run(explain(kSkillLesson, &hero), "lesson");
    return true;
}

/// Time stands still meanwhile.
Act TutorialScene::explain(std::span<const LessonStep> steps, Weak<BlockChar> hero) {
    currentBoard()->pauseBattleTimer();
    co_await teach(steps);
    currentBoard()->startBattleTimer();
    if (hero) hero->skill();
}

// --- a chain ---

Act TutorialScene::take(Move move) {
    co_await untilQuiet();
    if (ring_) ring_->remove();
    Board& board = *currentBoard();
    if (board.play != Board::Play::Pick) co_await take(Turn{});
    if (board.play != Board::Play::Pick) co_return;  // nobody can set out any more

    move_ = move;
    isFree_ = false;
    Units chain = findChain(cellAt(move.from)->block);
    if (chain.empty()) {  // the board has not become what was planned
        isFree_ = true;
        for (BlockBase* hero : actors(*teams().getCurrentTeamInfo(), BlockController::User)) {
            if (chain.empty()) chain = findChain(hero);
        }
    }
    if (chain.empty()) co_return;
    showHint(move.hint);
    std::vector<Vec2> way;
    for (const BlockBase* unit : chain) way.push_back(unit->getCell()->position);
    if (move.goal.x >= 0) showGoal(way.back());
    point(way);
    task_ = Task::Move;
    co_await untilDone();
    co_await wait(0.7f);
    while (board.play == Board::Play::Action) co_await nextTick();
}

/// One that ends at the goal, if there is any.
Units TutorialScene::findChain(BlockBase* hero) const {
    if (!hero || !hero->isHero()) return {};
    const size_t length = isFree_ ? kShortestChain : move_.length;
    const auto find = [&](const std::function<bool(const Units&)>& isGood) {
        Units chain{hero};
        return extend(chain, length, isGood) ? chain : Units{};
    };
    const Units best = find([this](const Units& chain) { return endsAt(chain, move_.goal) && isAsked(chain); });
    return best.empty() ? find([this](const Units& chain) { return isAsked(chain); }) : best;
}

bool TutorialScene::isAsked(const Units& chain) const {
    if (chain.size() < kShortestChain) return false;
    if (isFree_) return true;
    return (move_.isExact ? chain.size() == move_.length : chain.size() >= move_.length) &&
           (!move_.hero || chain[0]->typeId == move_.hero) &&
           (!move_.firstBlock || chain[1]->typeId == move_.firstBlock) && leadsOn(chain);
}

/// Whether the hero can do there what comes next.
bool TutorialScene::leadsOn(const Units& chain) const {
    for (const LessonStep& step : rest_) {
        if (std::holds_alternative<Move>(step)) break;
        const auto* ring = std::get_if<Ring>(&step);
        if (ring && !endsAt(chain, ring->at)) return false;
        const auto* strike = std::get_if<Strike>(&step);
        const auto* hero = dynamic_cast<const BlockChar*>(chain.front());
        if (!strike || !hero) continue;
        const std::vector<Offer> offers = hero->attackSkill->getOffers(chain.back()->getCell());
        if (std::ranges::find(offers, cellAt(strike->at), &Offer::cell) == offers.end()) return false;
    }
    return true;
}

// --- a target ---

Act TutorialScene::take(Strike strike) {
    const auto* hero = dynamic_cast<BlockChar*>(currentBoard()->actingUnit);
    if (!hero || hero->attackBoxMarkers.empty()) co_return;
    const auto& boxes = hero->attackBoxMarkers;
    target_ = cellAt(strike.at);
    if (std::ranges::find(boxes, target_, &CellMarker::cell) == boxes.end()) target_ = boxes.front().cell;
    showHint(strike.hint);
    task_ = Task::Strike;
    if (!strike.showsFinger) co_await untilDone(kThinking);
    if (!done_) point({target_->position});
    co_await untilDone();
    co_await wait(strike.seconds);
    co_await untilQuiet();
}

// --- the player ---

bool TutorialScene::onTouchBegan(Vec2 point) {
    switch (task_) {
        case Task::None:
            return false;
        case Task::Anything:
            return InGameScene::onTouchBegan(point);
        case Task::Move:
            showSigns(!InGameScene::onTouchBegan(point));
            return currentBoard()->actingUnit;
        case Task::Strike:
            break;
    }
    if ((point - target_->position).length() > kCell / 2 || !InGameScene::onTouchBegan(target_->position)) return false;
    hideHint();
    done_ = true;
    task_ = Task::None;
    return true;
}

void TutorialScene::onTouchEnded() {
    if (task_ != Task::Move) return InGameScene::onTouchEnded();
    if (!isAsked(currentBoard()->chain)) return onTouchCancelled();
    InGameScene::onTouchEnded();
    hideHint();
    done_ = true;
    task_ = Task::None;
}

void TutorialScene::onTouchCancelled() {
    InGameScene::onTouchCancelled();
    showSigns(true);
}

// --- signs ---

void TutorialScene::showSigns(bool shown) {
    for (const Weak<Node>& sign : signs_) sign->visible = shown;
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
    signs_.back()->run(drag(signs_.back(), way));
}

void TutorialScene::showGoal(Vec2 place) {
    signs_.push_back(addSign("Node/tuto_guide_circle_2.csb", place));
    Node* label = addSign("Node/tuto_guide_circle_1.csb", place + Vec2{0, 80});
    setTextWithUI(label, "Text_finger_text_001", "Tutorial_Lang", "CHAIN");
    UISupport::fitAniText(label, "Text_finger_text_001", 182);
    signs_.push_back(label);
}

void TutorialScene::hideHint() {
    for (const Weak<Node>& sign : std::exchange(signs_, {})) sign->remove();
    if (hint_) hint_->run(thenRemove(hint_, fadeOut(hint_, 0.2f)));
}

// --- the end ---

void TutorialScene::finish(const Speech& speech) {
    boardLayer_->visible = statusLayer_->visible = false;
    showBanner(this, "fx_text_tuto_complete", localText("Common_Lang", "COMPLETE_2"),
               [this, speech] { say(this, speech, [this] { goOn(); }); });
}

void TutorialScene::store() {
    report(format("TutoDone%d", step_));
    Settings::main().set("TUTORIALSTEP", step_ + 1);
    Settings::main().flush();
}

void TutorialScene::goOn() {
    store();
    if (!Settings::main().getBool("FIRST_TRAINING") || lesson_.rewards.empty()) return leaveScene(createLoading);
    for (const RewardEntry& reward : lesson_.rewards) RewardQueue::insertReward(reward.type, reward.value);
    BackStack::push(createLoading);
    leaveScene(createReward);
}

void TutorialScene::onDefeat() {
    finish({.page = "tuto_pop_4_10_add", .key = "TUTO_VOZIR_DSC_4_10_ADD"});
}

void TutorialScene::battleOver(const BattleGains& gains) {
    if (stage().isTesselLeague()) {
        report(format("TutoDone%d", step_));
        stage().tutorial = false;
        return InGameScene::battleOver(gains);
    }
    const bool isLast = lessonOf(step_ + 1).mode != lesson_.mode;
    finish({.page = "tuto_pop_4_9_add", .key = isLast ? "TUTO_VOZIR_DSC_4_9_ADD" : "TUTO_VOZIR_DSC_4_9_ADD_1"});
}

/// The next lesson knows by the mark that it is one.
void TutorialScene::onExit() {
    const bool isLearning = stage().tutorial && step_ != kFirstStageLesson;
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
    drawTutorialBar(*uiTopLayer_, lesson_.name, step_, [this] { askToLeaveTutorial(*this); });
}

void TutorialScene::onKeyReleased(Key key) {
    if (step_ == kFirstStageLesson && task_ != Task::None) return InGameScene::onKeyReleased(key);
    if (key != Key::Back || lesson_.name.empty() || !uiTopLayer_->visible) return;
    openPopups().empty() ? askToLeaveTutorial(*this) : closePopup(openPopups().back(), true, true);
}

// --- from the loading screen ---

namespace {

/// The player's first three heroes against the same ones at their first level, each side with the first spell.
void setUpSpellBattle() {
    stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
    setUpTraining({1, 2, 3});
    TeamInfo &ours = *teams().getPlayerTeamInfo(), &theirs = *teams().getTesselLeagueEnemyTeamInfo();
    Party party;
    for (const int id : {1, 2, 3}) {
        party.push_back(std::make_shared<HeroInfo>());
        party.back()->heroId = id;
        party.back()->owned = party.back()->unlocked = true;
    }
    theirs.benchHeroInfos.clear();
    fillSide(theirs, std::move(party));
    const SpellInfo* spell = SpellInfoList::getInstance()->get(1);
    giveSpell(ours, spell ? *spell : SpellInfo{.spellId = 1});
    giveSpell(theirs, {.spellId = 1, .level = 1});
}

int storedStep() {
    return Settings::main().getInt("TUTORIALSTEP", 1);
}

}  // namespace

void loadTutorial() {
    const int step = storedStep();
    if (step == kFirstStageLesson) return;  // the map has loaded it
    setSeed(std::time(nullptr));
    stage().mode = lessonOf(step).mode;
    if (stage().isTesselLeague()) setUpSpellBattle();
    stage().load(stage().isTesselLeague() ? stage().getBattleMapName() : format("stage/tutorial%d.json", step));
}

Scene* createTutorial() {
    auto* scene = make<Scene>();
    auto* battle = scene->add(make<TutorialScene>(storedStep()));
    battle->tag = 1;
    battle->init();
    return scene;
}

}  // namespace RV
