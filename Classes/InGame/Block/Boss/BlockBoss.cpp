/*
 * Runs a boss: reading its status, choosing its skills, its rage, weak point and death. When the
 * countdown is over, act() starts useSkills as a named task on the board and waits until it ends
 * or the boss dies. useSkills alternates the two skills and sets the countdown for the next one
 * before the present one starts. A hit that takes a calm boss below half of its HP changes the
 * mood, and from then on the rage skill is woven in. The label follows later, when the countdown
 * is reset after act().
 */
#include "Classes/InGame/Block/Boss/BlockBoss.h"

#include "Classes/InGame/Block/Boss/BossDragon.h"
#include "Classes/InGame/Block/Boss/BossRedbelt.h"
#include "Classes/InGame/Block/Boss/BossSkullking.h"
#include "Classes/InGame/Block/Boss/BossTeo.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/Widgets.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr const char* kSkill = "boss skill";
constexpr const char *kWarning = "attack warning", *kWeakPoint = "weak point";
constexpr int kSmallBar = 3, kRageBar = 8;
constexpr Color kSoon{255, 255, 255}, kDanger{255, 0, 0};

}  // namespace

std::unique_ptr<BlockBase> BlockBoss::create(int id) {
    switch (id) {
        case 1:
            return std::make_unique<BossDragon>();
        case 2:
            return std::make_unique<BossSkullking>();
        case 3:
            return std::make_unique<BossTeo>();
        case 4:
            return std::make_unique<BossRedbelt>();
        default:
            return nullptr;
    }
}

// `kind` is kept by reference, so it must live as long as the boss.
BlockBoss::BlockBoss(const BossKind& kind) : kind_(kind) {
    width = height = 2;
    attackable = true;
    animationPath = "animation/" + kind.folder + "/";
    motions = kind.motions;
    defaultFacing = kind.drawnFacing;
    facing = Facing::Left;
}

void BlockBoss::initStatus() {
    const Row row("Boss", typeId);
    hp = maxHp = row.i("HP");
    skAtk = row.i("SK1_ATK");
    score = row.i("SCORE");
    sk1Turn_ = row.i("SK1_TURN");
    sk2Atk = row.i("SK2_ATK");
    sk2Turn_ = row.i("SK2_TURN");
    rageAtk = row.i("SK_RAGE_ATK");
    skParam = {row.f("PARAM_01"), row.f("PARAM_02")};
    giveSkPoint = row.i("GIVE_SK_POINT");
    if (const int size = row.i("SIZE"); size == 1 || size == 2) width = height = size;
    falls = row.i("DROP") == 1;
    respawns = row.i("RESPAWN") != 0;
    stays = row.i("STAY") != 0;
}

void BlockBoss::init() {
    // Before showRemainTurn, which writes remainTurn into the label.
    skill1Ready();
    showRemainTurn();
    addHpBar(kSmallBar);
    hpBar->position.x = kCell / 2 * static_cast<float>(width);
    node->run(after(0, [this] { showWeakPoint(); }));  // by then it is settled whose HP stands in the top bar
}

// --- skills in turn ---

Act BlockBoss::act() {
    showAttackWarning();
    // A task of its own, so that it can be broken off from here when the boss dies in the middle
    // of a skill.
    board().run(useSkills(), kSkill);
    while (isLive() && board().isRunning(kSkill)) co_await nextTick();
    board().stop(kSkill);
    hideAttackWarning();
    // A skill that was broken off can't clear its marks, so it is done here.
    if (markers_) markers_->remove();
    if (isLive()) idle();
}

/// What comes next is settled before a skill begins: the boss may fall into rage in the middle of it.
Act BlockBoss::useSkills() {
    if (mood_ == Mood::Enraged) {
        // Trace: an enraged boss turns Relieved and plays the rage skill. If it doesn't rest, it
        // turns Enraged again at once and adds a normal skill. If it rests, the act ends here, and
        // the next one skips the rage, turns Enraged and plays the normal skill.
        mood_ = Mood::Relieved;
        co_await skillRage();
        if (kind_.restsAfterRage) co_return;
    }
    if (mood_ == Mood::Relieved) mood_ = Mood::Enraged;
    const bool isSecond = isSkill2Next_;
    // Flipped before the skill runs. If a hit during the skill sets off enterRage, its choice of
    // skill 1 then stands and isn't overwritten afterwards.
    isSkill2Next_ = !isSecond;
    if (isSecond) {
        skill1Ready();
        co_await skill2();
    } else {
        skill2Ready();
        co_await skill1();
    }
}

void BlockBoss::skill1Ready() {
    setCountdown(sk1Turn_, kSoon);
}

void BlockBoss::skill2Ready() {
    setCountdown(sk2Turn_, kDanger);
}

void BlockBoss::setCountdown(int turns, Color color) {
    // The label is left alone. During an act, resetRemainTurn brings number and colour up to date
    // once the skill is over.
    remainTurn = maxTurn = turns;
    turnLabelColor = color;
}

// --- hits ---

void BlockBoss::onHit(BlockBase* attacker, BoardCell* cell, int damage, int) {
    if (isAlly(attacker)) return;
    if (checkWeakPoint(cell)) {
        const Vec2 top = node->position +
                         Vec2{kCell * static_cast<float>(width - 1) / 2, kCell * (static_cast<float>(height) - 0.5f)};
        board().showText("fx_text_weak_point", top, "WEAK_POINT");
        // A hit of 30 on the weak point costs 60, and the doubled amount is what counts for death
        // and rage.
        damage *= 2;
    }
    applyDamage(damage);
    if (hp <= 0) return die(attacker);
    playThenIdle("damaged");
    // Tested after death, so a boss that falls from above half to 0 dies without a rage.
    if (mood_ == Mood::Calm && isRemainHPBelow(0.5f)) enterRage();
}

void BlockBoss::enterRage() {
    showBanner(board().sceneNodes.frontFx, "fx_text_boss_rage", localText("Ingame_Lang", "BOSS_RAGE"));
    if (isOnTopBar()) hpBar->changeType(kRageBar);
    mood_ = Mood::Enraged;
    isSkill2Next_ = false;
    skill1Ready();
    // A hit may come outside an act, with no reset to follow, so the label is renewed here.
    updateRemainTurn();
}

void BlockBoss::showDeath() {
    toIdle();  // a motion that goes on to the next one would show the boss again
    if (visual) visual->run(fadeOut(visual, 0.2f));
    // Both effects hang on layers of the board, not on the boss, so they don't depend on its node.
    EffectCS::once("common_fx_01", "dead_boss", board().layer(Layer::Fx), middle());
    EffectCS::once("common_fx_a_04", "dragon_smoke_back", board().layer(Layer::Root), middle(),
                   [boss = Weak<BlockBase>(this)] {
                       if (boss) boss->explodeDone();
                   });
}

// --- weak point and warning ---

Step BlockBoss::getWeakPoint() const {
    const auto [x, y] = kind_.weakPoint;
    // The place is given for a boss that looks left. Looking right with a width of 2, column 0
    // becomes 1 and 1 becomes 0; the row stays.
    return {facing == Facing::Right ? width - 1 - x : x, y};
}

bool BlockBoss::checkWeakPoint(BoardCell* cell) const {
    const auto [x, y] = getWeakPoint();
    // Counted from the anchor, the lower left cell. Without a cell or an anchor the hit is an
    // ordinary one.
    return cell && anchor && cell == cell->board->getCell(anchor->x + x, anchor->y + y);
}

bool BlockBoss::isOnTopBar() const {
    // A bar that hangs elsewhere than on the boss, or is hidden, counts as the top bar.
    return hpBar && (hpBar->parent() != node || !hpBar->visible);
}

void BlockBoss::showWeakPoint() {
    // Removed before the test for the top bar, so an old marker goes even when no new one may
    // follow.
    if (Node* shown = node->child(kWeakPoint)) shown->remove();
    if (isOnTopBar()) return;
    const auto [x, y] = getWeakPoint();
    Node* marker =
        EffectCS::create("UI_fx_001", "weak_point", node, Vec2{static_cast<float>(x), static_cast<float>(y)} * kCell);
    marker->name = kWeakPoint;
    marker->setZ(3);
    marker->run(after(5, [marker] { marker->remove(); }));
}

void BlockBoss::showAttackWarning() {
    Node* front = board().sceneNodes.frontFx;
    // The name keeps it to one warning at a time, and hideAttackWarning finds it by the same name.
    if (!front || front->child(kWarning)) return;
    EffectCS::create("UI_fx_002", "warn_fx", front, visibleCenter())->name = kWarning;
}

void BlockBoss::hideAttackWarning() {
    if (Node* warning = getChild(board().sceneNodes.frontFx, kWarning)) warning->remove();
}

}  // namespace RV
