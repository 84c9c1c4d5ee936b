/*
 * Holds the tutorial as data: each lesson is a list of steps that `TutorialScene` takes in turn,
 * and `lessonOf` picks the list for a stored step. Small functions make the speeches, so that the
 * lists stay short. Others are steps themselves, called with the scene to show the board, weaken
 * enemies or end the training. A third kind finds the node for a `Tap` and returns null while it
 * isn't there. Most of them work on the current board and teams, so a step that relies on a battle
 * must come after the one that sets it up.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/Exchange.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tutorial/Lesson.h"
#include "Classes/Scene/Tutorial/TutorialScene.h"
#include "Classes/Util/Protocol.h"

namespace RV {

namespace {

// Type ids: `ChainPlan` compares a move's `hero` with the type of the chain's first block. The
// first lesson also uses one to say whose pieces it gives.
constexpr int kWarrior = 1, kArcher = 2, kWizard = 3;

// Keeps the default animation, so she comes in with "tuto_1_1_ani_1" and leaves with
// "tuto_1_1_ani_2". `more` and `hint` differ from this in their animation, and `hint` in its box
// too.
Speech told(const std::string& page, const std::string& key) {
    return {.page = page, .key = key};
}
/// She is still there.
Speech more(const std::string& page, const std::string& key) {
    return {.page = page, .key = key, .animation = "tuto_1_2"};
}
/// Over the board, which stays in view.
Speech hint(const std::string& page, const std::string& key) {
    return {.page = page, .key = key, .animation = "tuto_1_4", .box = "box_tuto_2_1"};
}

// Has the signature of `Call`, so its bare name can stand in a list of steps.
void openBoard(TutorialScene& scene) {
    scene.showBoard();
}

// --- skills ---

BlockChar* firstHero() {
    // Null if the team is empty or its first unit is not a `BlockChar`; callers must check.
    const Units heroes = teams().getPlayerTeamUnits();
    return heroes.empty() ? nullptr : dynamic_cast<BlockChar*>(heroes.front());
}

// Looks only at direct children, and takes a null parent, so that a panel that isn't there yet
// simply gives no button.
Node* firstButton(Node* parent) {
    if (!parent) return nullptr;
    const std::vector<Node*> children = parent->children();
    const auto button =
        std::ranges::find_if(children, [](Node* child) { return dynamic_cast<engine::Button*>(child); });
    return button == children.end() ? nullptr : *button;
}

void fillGauge(TutorialScene&) {
    BlockChar* hero = firstHero();
    if (!hero) return;
    // Adds the full cost, which is enough even for an empty gauge.
    hero->increaseSuperSkillGauge(hero->superSkillCost);
    Node* light = EffectCS::create("common_fx_a_05", "sp_point", currentBoard()->sceneNodes.status, {});
    SpEffect::blockToThumnail(hero, hero, {0, 25, 255}, light, SpEffect::Arrival::SkillPoints);
}

Node* portrait() {
    const BlockChar* hero = firstHero();
    return hero ? firstButton(hero->statusPanel) : nullptr;
}

// --- the first stage ---

Node* inPopups(const Path& path) {
    return getChild(currentBoard()->sceneNodes.popup, path);
}
/// Items help a player who is to move.
Node* itemButton() {
    // Null unless the player is to pick, so the tap can't be offered in the middle of an attack.
    const Board& board = *currentBoard();
    return board.play() == Board::Play::Pick ? getChild(board.sceneNodes.uiTop, {"UILAYER", "Button_add_item"})
                                             : nullptr;
}
Node* potion() {
    return inPopups({"Ingame_add_item", "popup", "Button_item_2"});
}
Node* useButton() {
    return inPopups({"spop_add_item_use", "popup", "Button_use"});
}
/// The potion offers every hero.
Node* drinker() {
    const std::vector<Node*> marks = currentBoard()->layer(Layer::Fx)->children();
    // Marks without a button are passed over; the first one with a button stands for all heroes.
    for (Node* mark : marks) {
        if (Node* button = firstButton(mark)) return button;
    }
    return nullptr;
}

void endGuidance(TutorialScene&) {
    stage().tutorial = false;
}

// Only a speech with a finger is lowered. {-28, 508} puts the finger 28 left of the middle of the
// screen and 508 above it, and her words move down by 100.
Speech inStage(Speech speech, Vec2 pointsAt = {}) {
    speech.dim = 0.5f;
    speech.pointsAt = pointsAt;
    if (pointsAt != Vec2{}) speech.lower = 100;
    return speech;
}

// --- after them ---

/// Whoever has no account yet makes one now.
void endTraining(TutorialScene& scene) {
    // Both calls need the scene, so they come before either way out of it.
    scene.reportDone();
    scene.store();
    // On this way the stage's `tutorial` flag stays set; only a player who has an account gets it
    // cleared here.
    if (!Http::hasAccount()) return leaveScene(createNickname);
    stage().tutorial = false;
    leaveScene(createTesselLeagueMain);
}

void beginRounds(TutorialScene&) {
    currentBoard()->logic->roundReady();
}
// The maximum falls along with the HP, so the weakened enemies still show a full bar. Multiplying
// first matters with whole numbers: 350 at 50 percent gives 17500 / 100 = 175, while 50 / 100
// alone would be 0. The enemy team has to exist by then, which is why `openBattle` stands before
// this step in the last lesson.
template <int percent>
void weakenEnemies(TutorialScene&) {
    for (BlockBase* enemy : teams().getTesselLeagueEnemyTeamInfo()->units) {
        enemy->hp = enemy->maxHp = enemy->hp * percent / 100;
        enemy->updateHpBarImmediately();
    }
}

// --- spells ---

/// The panels of both sides.
constexpr const char *kTheirs = "Ingame_Scene/tuto_guide_box_1.csb", *kOurs = "Ingame_Scene/tuto_guide_box_2.csb";

// The panel is passed on as the highlight, which `say` puts in the centre above the popup.
Speech about(const char* panel, const std::string& page, const std::string& key) {
    return {.page = page, .key = key, .animation = "tuto_1_2", .highlight = panel};
}

// Builds as well as shows, unlike `openBoard`. The lesson that uses it starts with a speech, and
// the battle is made only after that.
void openBattle(TutorialScene& scene) {
    scene.build();
    scene.showBoard();
}

/// Below the opponent's heroes.
Speech inBattle(Speech speech) {
    speech.lower = 45;
    return speech;
}

/// From now on the spell can be cast.
void offerTurn(TutorialScene&) {
    currentBoard()->logic->teamAttack();
}
Node* spellButton() {
    return teams().getPlayerTeamInfo()->spell->button;
}
/// It asks once more, on a layer of its own.
Node* castButton() {
    // Takes the last child, the one added latest, because the question lies above whatever else is
    // open. Null while there is no layer.
    const std::vector<Node*> layers = currentBoard()->sceneNodes.popup->children();
    return layers.empty() ? nullptr : firstButton(layers.back());
}

// The position in this table is the stored step, counted from 1: the first row is step 1, and the
// talk that ends the training is step 5. A row put in between would shift the progress of players
// who are under way. Places, lengths and colours have to fit the boards of each lesson, since an
// exact move is accepted only if the next `Ring` and `Strike` work from its end. `Turn{200}`
// leaves the enemies 200 HP, so a lesson's later strikes don't depend on the damage done before.
// Lessons without praise let the player fight on.
const Lesson kLessons[] = {
    {.mode = StageMode::Tutorial,
     .name = "MOVE_HERO",
     .steps =
         {told("tuto_pop_1_1", "TUTO_VOZIR_DSC_1_1"), more("tuto_pop_1_2", "TUTO_VOZIR_DSC_1_2"), openBoard,
          hint("tuto_pop_1_3", "TUTO_VOZIR_DSC_1_3"), Turn{},
          Move{.from = {0, 1}, .length = 4, .hint = hint("tuto_pop_1_4", "TUTO_VOZIR_DSC_1_4"), .caption = "MOVE_HERO"},
          Strike{.at = {4, 1}, .seconds = 4, .hint = hint("tuto_pop_1_6", "TUTO_VOZIR_DSC_1_6")}, Turn{200},
          Move{.from = {0, 5},
               .length = 8,
               .hint = hint("tuto_pop_1_6_add_1", "TUTO_VOZIR_DSC_1_6_ADD_1"),
               .goal = {4, 5}},
          Strike{.at = {4, 1}, .seconds = 2}},
     .praise = told("tuto_pop_1_7", "TUTO_VOZIR_DSC_1_7"),
     .rewards = {{Good::HeroPieces, kWarrior}}},

    {.mode = StageMode::Tutorial,
     .name = "HERO_CLASS",
     .steps = {openBoard, hint("tuto_pop_2_1", "TUTO_VOZIR_DSC_2_1"), Turn{},
               Move{.from = {0, 3}, .length = 2, .hint = hint("tuto_pop_2_2", "TUTO_VOZIR_DSC_2_2")},
               Strike{.at = {2, 2}, .seconds = 5}, hint("tuto_pop_2_3", "TUTO_VOZIR_DSC_2_3"), Turn{},
               Move{.from = {0, 1}, .length = 2, .hint = hint("tuto_pop_2_4", "TUTO_VOZIR_DSC_2_4")},
               Strike{.at = {2, 1}, .seconds = 4}, hint("tuto_pop_2_4_add_1", "TUTO_VOZIR_DSC_2_4_ADD_1"), Turn{100},
               Move{.from = {0, 2}, .length = 3, .hint = hint("tuto_pop_2_4_add_2", "TUTO_VOZIR_DSC_2_4_ADD_2")},
               Strike{.at = {4, 2},
                      .seconds = 3,
                      .hint = hint("tuto_pop_2_4_add_2", "TUTO_VOZIR_DSC_2_4_ADD_2"),
                      .showsFinger = false}},
     .praise = told("tuto_pop_2_5", "TUTO_VOZIR_DSC_2_5"),
     .rewards = {{Good::HeroPieces, 2}, {Good::HeroPieces, 3}, {Good::HeroPieces, 4}}},

    {.mode = StageMode::Tutorial,
     .name = "COMBO_ATTACK",
     .steps = {openBoard, hint("tuto_pop_3_1", "TUTO_VOZIR_DSC_3_1"), Turn{100},
               Move{.from = {0, 3}, .length = 4, .isExact = true, .hero = kWarrior, .firstBlock = kYellowBlock},
               Strike{.at = {2, 4}, .seconds = 1}, Ring{{3, 3}}, hint("tuto_pop_3_1_add_1", "TUTO_VOZIR_DSC_3_1_ADD_1"),
               Move{.from = {0, 1}, .length = 2, .isExact = true, .hero = kArcher, .firstBlock = kYellowBlock},
               Strike{.at = {2, 2}, .seconds = 5.5f, .hint = hint("tuto_pop_3_1_add_2", "TUTO_VOZIR_DSC_3_1_ADD_2")},
               hint("tuto_pop_3_2", "TUTO_VOZIR_DSC_3_2"), hint("tuto_pop_3_3", "TUTO_VOZIR_DSC_3_3"), Turn{100},
               Move{.from = {0, 3}, .length = 3, .isExact = true, .hero = kWizard, .firstBlock = kYellowBlock},
               Strike{.at = {3, 3}, .seconds = 1.5f}, Ring{{2, 3}},
               hint("tuto_pop_3_3_add_1", "TUTO_VOZIR_DSC_3_3_ADD_1"),
               hint("tuto_pop_3_3_add_2", "TUTO_VOZIR_DSC_3_3_ADD_2"),
               Move{.from = {1, 1}, .length = 2, .isExact = true, .hero = kArcher, .firstBlock = kYellowBlock},
               Strike{.at = {1, 2}, .seconds = 3.5f, .hint = hint("tuto_pop_3_3_add_3", "TUTO_VOZIR_DSC_3_3_ADD_3")}},
     .praise = told("tuto_pop_3_4", "TUTO_VOZIR_DSC_3_4"),
     .rewards = {{2, 2000}}},

    {.mode = StageMode::Tutorial,
     .name = "USE_SKILL",
     .steps = {openBoard, hint("tuto_pop_4_1", "TUTO_VOZIR_DSC_4_1"), hint("tuto_pop_4_2", "TUTO_VOZIR_DSC_4_2"),
               fillGauge, Pause{1.5f}, Turn{},
               Move{.from = {0, 2}, .length = 4, .isExact = true, .hero = kWarrior, .firstBlock = kBlueBlock},
               hint("tuto_pop_4_3", "TUTO_VOZIR_DSC_4_3"), Tap{portrait, 3, "TOUCH_BUTTON"}},
     .praise = told("tuto_pop_4_9_add", "TUTO_VOZIR_DSC_4_9_ADD_1"),
     .rewards = {{3, 50}}},

    {.mode = StageMode::Tutorial,
     .steps = {Pause{1.2f}, told("tuto_pop_8_1", "TUTO_VOZIR_DSC_8_1"), more("tuto_pop_8_2", "TUTO_VOZIR_DSC_8_2"),
               more("tuto_pop_8_3", "TUTO_VOZIR_DSC_8_3"), more("tuto_pop_8_4", "TUTO_VOZIR_DSC_8_4"), endTraining}},

    {.mode = StageMode::TutorialPractice,
     .name = "BATTLE",
     .steps = {openBoard, hint("tuto_pop_4_8_add", "TUTO_VOZIR_DSC_4_8_ADD"), weakenEnemies<50>, beginRounds,
               Move{.from = {0, 4}, .length = 4, .isExact = true, .hero = kWarrior, .firstBlock = kYellowBlock},
               Strike{.at = {4, 5}, .seconds = 1},
               Move{.from = {0, 2}, .length = 2, .isExact = true, .hero = kArcher, .firstBlock = kYellowBlock},
               Strike{.at = {2, 3}, .seconds = 5.5f}}},

    {.mode = StageMode::TutorialPractice,
     .name = "BATTLE",
     .steps = {openBoard, hint("tuto_pop_4_8_add", "TUTO_VOZIR_DSC_4_8_ADD"), weakenEnemies<50>, beginRounds}},

    {.mode = StageMode::TutorialBattle,
     .steps = {told("tuto_pop_5_1", "TUTO_VOZIR_DSC_8_7"), openBattle, weakenEnemies<40>, Opening{},
               about(kTheirs, "tuto_pop_5_2", "TUTO_VOZIR_DSC_5_2"),
               about(kTheirs, "tuto_pop_5_3", "TUTO_VOZIR_DSC_5_3"), about(kOurs, "tuto_pop_5_4", "TUTO_VOZIR_DSC_5_4"),
               about(kOurs, "tuto_pop_5_5", "TUTO_VOZIR_DSC_5_5"), told("tuto_pop_5_6", "TUTO_VOZIR_DSC_5_6"),
               beginRounds}},
};

// Stands apart from the table because `lessonOf` reaches it through a step number of its own. The
// four taps on items follow the order in which one opens the next: the item button, the potion,
// its use, and the hero who drinks. `endGuidance` comes last, so the stage counts as a tutorial
// until the skill has been tapped.
const Lesson kFirstStage{
    .mode = StageMode::Adventure,
    .steps = {openBoard, beginRounds, inStage(told("tuto_adventure_1_1", "TUTO_STAGE_DSC_1_1")),
              inStage(told("tuto_adventure_1_2", "TUTO_STAGE_DSC_1_2")),
              inStage(hint("tuto_adventure_2_1", "TUTO_STAGE_DSC_2_1"), {-28, 508}),
              inStage(hint("tuto_adventure_2_2", "TUTO_STAGE_DSC_2_2"), {-252, 508}),
              inStage(hint("tuto_adventure_2_3", "TUTO_STAGE_DSC_2_3"), {0, -462}),
              inStage(hint("tuto_adventure_2_4", "TUTO_STAGE_DSC_2_4"), {262, 446}),
              inStage(told("tuto_adventure_3_1", "TUTO_STAGE_DSC_3_1")),
              inStage(told("tuto_adventure_3_2", "TUTO_STAGE_DSC_3_2")), Tap{itemButton}, Tap{potion}, Tap{useButton},
              Tap{drinker},
              Move{.from = {0, 3}, .length = 3, .isExact = true, .hero = kArcher, .firstBlock = kYellowBlock},
              Tap{portrait}, endGuidance}};

}  // namespace

// The turn is offered before the first tap, since the spell can't be cast earlier. Two taps are
// needed because the spell asks for confirmation. The declaration in the header gives these two
// constants external linkage, which a const at namespace scope would otherwise lack.
const std::vector<LessonStep> kSpellLesson{inBattle(hint("tuto_pop_5_9", "TUTO_VOZIR_DSC_5_9")), offerTurn,
                                           Tap{spellButton}, Tap{castButton, 1}};
const std::vector<LessonStep> kSkillLesson{told("tuto_pop_5_6_add_1", "TUTO_VOZIR_DSC_5_6_ADD_1")};

// Looked up anew at each call, so one `Place` in a constant list fits whichever board is in play.
// There must be a current board.
BoardCell* Place::cell() const {
    return currentBoard()->getCell(x, y);
}

// The first stage is singled out before the clamp, which would otherwise turn its number into a
// row of the table. With 8 rows, step 0 gives the first and step 9 the last. A negative step
// becomes a huge `size_t` and so gives the last as well.
const Lesson& lessonOf(int step) {
    if (step == kFirstStageLesson) return kFirstStage;
    return kLessons[std::clamp<size_t>(static_cast<size_t>(step), 1, std::size(kLessons)) - 1];
}

}  // namespace RV
