/*
 * Runs a hero who remembers what enemies deal him and pays it back. onHit adds hostile damage to
 * debt_, and at the start of his side's turn doPassivOnTeamReady lets payBack turn that debt on a
 * random enemy hero. His skills end by making him an orange, a form in which he takes less damage
 * and queues himself to strike his neighbours during the enemy's turn. The next turn of his side
 * ends that form, by way of payBack or changeBack, unless there is a debt and no enemy hero to pay
 * it to.
 */
#include "Classes/InGame/Block/Hero/43.AgentO/HeroAgentO.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"passive", "passive"}};

constexpr HeroLook::Motion kOrangeMotions[]{
    {"idle", "sk_o_idle"},           {"idle1", "sk_o_idle"},
    {"idle2", "sk_o_idle"},          {"combo_on", "sk_o_idle"},
    {"combo_ready", "sk_o_idle"},    {"combo_start", "sk_o_idle"},
    {"change_agent", "sk_o_change"}, {"sk_o_atk_idle", "sk_o_atk_idle"},
    {"sk_o_atk", "sk_o_atk"},        {"damaged", "sk_o_damaged"},
};
constexpr HeroLook kOrange{.id = 43, .more = kOrangeMotions};

// Names the seven motions that the orange form takes over, so wearing this look puts each of them
// back. The other three belong to the orange alone and need no counterpart.
constexpr HeroLook::Motion kAgentMotions[]{
    {"idle", "idle"},
    {"idle1", "idle1"},
    {"idle2", "idle2"},
    {"combo_on", "combo_on"},
    {"combo_ready", "combo_ready"},
    {"combo_start", "combo_start"},
    {"damaged", "damaged"},
};
constexpr HeroLook kAgent{.id = 43, .more = kAgentMotions};

constexpr const char *kShot = "SE/cha_043_attack.mp3", *kSplash = "SE/cha_043_orange_hurt.mp3";

}  // namespace

constexpr HeroLook HeroAgentO::kLook{.id = 43,
                                     .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_03"},
                                     .sk = {"sk_01", "sk_01", "sk_02", "sk_02", "sk_03"},
                                     .more = kMotions,
                                     .hurt = "SE/cha_043_hurt.mp3",
                                     .pick = "SE/cha_043_pick.mp3",
                                     .sheets = "_fx_01",
                                     .sounds = "_attack _orange_hurt _sk"};

void HeroAgentO::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillAgentOAttack, SkillAgentOSkill, SkillAgentOSuperSkill>();
}

// --- two forms ---

void HeroAgentO::becomeOrange(float sparedShare) {
    isOrange_ = true;
    sparedShare_ = sparedShare;
    wear(kOrange);
    toIdle();
}

void HeroAgentO::becomeAgent() {
    isOrange_ = false;
    wear(kAgent);
    toIdle();
}

void HeroAgentO::unTransform() {
    becomeAgent();
    // Cleared here and not in becomeAgent, because payBack may change him back first and needs the
    // debt afterwards.
    debt_ = 0;
}

// --- what he is dealt ---

void HeroAgentO::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    const bool isHostile = !isAlly(attacker) && !untargetable;
    // Counts the full damage, before the orange form lowers it. With damage 100 and a spared share
    // of 0.25 he loses 75 but is owed 100.
    if (isHostile) debt_ += damage;
    if (isOrange_) {
        const auto whole = static_cast<float>(damage);
        damage = static_cast<int>(whole - whole * sparedShare_);
        // hp is still the value before this hit, so the comparison asks whether he will survive
        // it. In his own side's turn he doesn't strike back.
        if (isHostile && hp > damage && !isOurTurn()) currentBoard()->pushExplodeTarget(this);
    }
    BlockChar::onHit(attacker, cell, damage, kind);
}

float HeroAgentO::explodeBomb() {
    currentBoard()->hold(strikeBack());
    // Outlasts strikeBack, whose hit comes after 1 + 0.5 + 0.5 = 2 seconds.
    return 2.3f;
}

Act HeroAgentO::strikeBack() {
    playAni("sk_o_atk_idle");
    co_await wait(1);
    playAni("sk_o_atk", [this] { toIdle(); });
    co_await wait(0.5f);
    playFx(kSplash);
    showStrike("cha_043_fx_01/cha_043_skill_atked_fx", *getCell());
    co_await wait(0.5f);
    const Cells cells = getCell()->getNeighbors();
    const int strength = counterStrength(), extra = checkMultiShot(cells, strength);
    hitEach(*this, cells, caculateDamage(strength, extra));
}

/// By the skill that he used last.
int HeroAgentO::counterStrength() const {
    // The same shares that blastAround uses for the two skills. If neither was the last one used,
    // the strength is 0.
    if (currentSkill == skSkill) return scaled(skAtk, sk(1));
    return currentSkill == superSkSkill ? scaled(skAtk, sk(3)) : 0;
}

/// Without an enemy hero he forgets what he was dealt, and stays what he is.
float HeroAgentO::doPassivOnTeamReady() {
    if (!anchor || !isOurTurn()) return 0;
    // Owed nothing, he just gives up the orange form, if he is in it.
    if (debt_ == 0) {
        if (!isOrange_) return 0;
        currentBoard()->hold(changeBack());
        return 1.5f;
    }
    Units victims = teams().getPossibleTargetUnitOfOtherTeam(team);
    std::erase_if(victims, [](const BlockBase* unit) { return !unit->isHero(); });
    if (victims.empty()) {
        debt_ = 0;
        return 0;
    }
    // payBack hits after 0.3 + 0.5 + 0.3 = 1.1 seconds, and changing back first adds 0.5.
    const float seconds = isOrange_ ? 2 : 1.5f;
    currentBoard()->hold(payBack(random_value(victims)));
    return seconds;
}

Act HeroAgentO::changeBack() {
    playAni("change_agent");
    co_await wait(0.5f);
    becomeAgent();
}

Act HeroAgentO::payBack(Weak<BlockBase> victim) {
    if (isOrange_) co_await changeBack();
    playAni("passive", [this] { toIdle(); });
    co_await wait(0.3f);
    playFx(kShot);
    Node* shot = showStrike("cha_043_fx_01/cha_043_atk_fx", *getCell());
    shot->position.y += kCell / 2;
    shot->rotation = degreesOf(Up);
    co_await wait(0.5f);
    // The victim may have gone while the shot was in the air. Then the debt isn't spent and waits
    // for a later turn.
    if (!victim || !victim->anchor) co_return;
    BoardCell* cell = victim->getCell();
    playFx(kSplash);
    showStrike("cha_043_fx_01/cha_043_passive_atk", *cell)->position.y -= kCell / 2;
    co_await wait(0.3f);
    // The debt is zero before the explosion starts, so damage that he takes because of it begins a
    // new one.
    victim->explode(this, cell, scaled(std::exchange(debt_, 0), psv(1, 1)), kPlainHit);
}

// --- the attack ---

Act SkillAgentOAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    playAttackAnimation(target);
    playFx(kShot);
    const Weak<Node> shot = fx("cha_043_fx_01/cha_043_atk_fx", here(), {.layer = Layer::SkillFx, .turn = dir});
    strike(line(here(), dir), power);
    co_await endOf(shot);
}

// --- the skills ---

SkillAgentOSkill::SkillAgentOSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = near(kClockwiseCross);
    aiArea = rays(kReadingCross);
}

Act SkillAgentOSkill::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    playSkillAnimation(target);
    co_await wait(0.2f);
    playFx("SE/cha_043_sk.mp3");
    fx("cha_043_fx_01/cha_043_skill_fx", target, {.layer = Layer::SkillFx, .turn = dir, .ahead = -0.5f});
    co_await wait(0.4f);

    const Cells path = line(here(), dir);
    // Collected before the strike, which may kill a hero or clear its cell. Cells are kept rather
    // than units, so the blast still comes where a fallen hero stood.
    Cells heroes = path;
    std::erase_if(heroes, [this](const BoardCell* cell) { return !cell->hasHero() || owner->isAlly(cell->block); });
    strike(path, power);
    board().showTextEffect();
    co_await wait(0.6f);
    // One blast after another, each taking half a second. A cell next to two of the heroes is
    // struck twice.
    for (const BoardCell* cell : heroes) co_await blastAround(cell);
    hideAttackedTargets();
    co_await wait(0.4f);
    // He changes whether or not the shot hit anyone.
    co_await change();
}

Act SkillAgentOSkill::blastAround(const BoardCell* middle) {
    hideAttackedTargets();
    playFx(kSplash);
    fx("cha_043_fx_01/cha_043_skill_atked_fx", middle);
    co_await wait(0.5f);
    strike(middle->getNeighbors(), scaled(power, owner->sk(isSuper() ? 3 : 1)));
    board().showTextEffect();
}

Act SkillAgentOSkill::change() {
    // He is hidden while a clip shows the change, so the switch of looks in becomeOrange isn't
    // seen.
    owner->node->visible = false;
    fx("cha_043/sk_o_visible", here(), {.facing = owner->facing});
    co_await wait(0.3f);
    // The spared share is sk(2) for the skill and sk(4) for the super skill, and holds until he
    // becomes an orange again. The cast relies on HeroAgentO being the owner.
    static_cast<HeroAgentO*>(owner)->becomeOrange(owner->sk(isSuper() ? 4 : 2));
    owner->node->visible = true;
    co_await wait(0.3f);
}

}  // namespace RV
