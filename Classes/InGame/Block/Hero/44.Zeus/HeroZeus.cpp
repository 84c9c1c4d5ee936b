/*
 * Answers ranged attacks with a bolt, and throws bolts at enemy heroes before drawing the allies
 * in around the hero. The answer takes two steps: onHit stores the offender weakly and queues the
 * hero on the board, and explodeBomb strikes later if the offender is still on the board. The
 * skill awaits throwBolts, then recallAllies, then blastAround for the super skill, so no stage
 * starts before the one ahead of it has ended.
 */
#include "Classes/InGame/Block/Hero/44.Zeus/HeroZeus.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"ssk", "ssk"}};
constexpr const char* kThunder = "SE/cha_044_attack.mp3";

struct Bolt {
    const char *sound, *fx;
};
// Sound and effect stay paired by entry. The passive answer borrows the effect at index 1 but
// plays kThunder with it.
constexpr std::array kBolts{Bolt{"SE/cha_044_sk_01.mp3", "cha_044_fx_01/cha_044_skill_fx"},
                            Bolt{"SE/cha_044_sk_02.mp3", "cha_044_fx_01/cha_044_skill_fx_0"},
                            Bolt{"SE/cha_044_sk_03.mp3", "cha_044_fx_01/cha_044_skill_fx_1"}};

// Only the class counts, not the distance: an archer on the next cell still strikes from afar.
bool strikesFromAfar(const BlockChar& hero) {
    using Class = BlockChar::ClassType;
    constexpr std::array kFromAfar{Class::Archer, Class::Wizard, Class::Bomber, Class::Gunner};
    return contains(kFromAfar, hero.classType);
}

Cells cellsOfEnemyHeroes(const BlockBase& unit) {
    Cells cells;
    for (const BlockChar* hero : enemyHeroes(unit)) cells.push_back(hero->getCell());
    return cells;
}

}  // namespace

constexpr HeroLook HeroZeus::kLook{.id = 44,
                                   .attack = {"attack", "attack", "attack", "attack", "attack"},
                                   .more = kMotions,
                                   .hurt = "SE/cha_044_hurt.mp3",
                                   .pick = "SE/cha_044_pick.mp3",
                                   .sheets = "_fx_01 _fx_02",
                                   .sounds = "_attack _sk_01 _sk_02 _sk_03 _warp"};

void HeroZeus::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillZeusAttack, SkillZeusSkill, SkillZeusSuperSkill>();
}

/// The draw is made only when he may answer.
void HeroZeus::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    const BlockChar* striker = strikerToAnswer(*this, attacker, damage, kind);
    const bool mayAnswer = striker && strikesFromAfar(*striker) && striker->currentSkill == striker->attackSkill;
    // The cast keeps the division from being cut down to whole numbers. With psv(1, 1) at 0.25, a
    // draw of 24 answers and a draw of 25 does not.
    if (mayAnswer && static_cast<float>(kx::random(0, 100)) / 100 < psv(1, 1)) {
        // One offender is kept at a time; a later hit that earns an answer replaces the earlier
        // one.
        offender_ = attacker;
        currentBoard()->pushExplodeTarget(this);
    }
    BlockChar::onHit(attacker, cell, damage, kind);
}

float HeroZeus::explodeBomb() {
    // The offender may have fallen or left the board since the hit, in which case nothing is shown
    // and 0 comes back.
    if (!offender_ || !offender_->anchor) return 0;
    passiveEffect();
    getBuff();
    playFx(kThunder);
    // The cell is read now and not at the time of the hit, so the bolt finds an offender who has
    // moved.
    BoardCell* cell = offender_->getCell();
    showStrike(kBolts[1].fx, *cell);
    offender_->explode(this, cell, scaled(atk, psv(1, 2)), kPlainHit);
    return 1;
}

// --- the attack ---

Act SkillZeusAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    co_await wait(0.2f);
    co_await flash(square(target));
    playFx(kThunder);
    fx("cha_044_fx_01/cha_044_attakk_fx", target, {.z = 4});
    blast(target, power);
    hideAttackedTargets();
    co_await wait(0.5f);
}

// --- the skills ---

SkillZeusSkill::SkillZeusSkill(BlockChar* owner, int power, SkillKind kind) : HuntingSkill(owner, power, kind) {
    // The aimed cell is ignored: wherever the skill points, its area is the cells of the enemy
    // heroes at that moment.
    area = [owner](BoardCell*) { return cellsOfEnemyHeroes(*owner); };
    aiArea = everywhere(&BoardCell::isChainable);
}

Act SkillZeusSkill::act(BoardCell* target) {
    playThenIdle("sk");
    co_await throwBolts(target);
    co_await wait(0.3f);
    co_await recallAllies();
    co_await wait(1);
    if (isSuper()) co_await blastAround();
}

Act SkillZeusSkill::throwBolts(BoardCell* target) {
    // Only a thrown bolt lowers the count. With four bolts and a first target that falls after
    // two, the other two go to the next hero; the loop ends early when no enemy hero is left.
    for (int left = countUp(owner->sk(1)); left > 0;) {
        // hasHero comes first because an empty cell has no block to ask.
        if (!target->hasHero() || target->block->isOverWhelmBlock()) {
            hideAttackedTargets();
            const Cells others = cellsOfEnemyHeroes(*owner);
            co_await wait(0.5f);
            if (others.empty()) co_return;
            target = others.front();
            // The new target goes through the same test before a bolt is thrown, since it was
            // picked before it could be checked.
            continue;
        }
        --left;
        showAttackedTargets({target});
        // The bound belongs to the size of kBolts and has to change with it.
        const Bolt& bolt = kBolts[static_cast<size_t>(random_max(2))];
        co_await wait(0.3f);
        playFx(bolt.sound);
        fx(bolt.fx, target);
        explodeTargets({target}, damageOver({target}, power), hitKind);
    }
}

/// The last one to join his side comes first.
Act SkillZeusSkill::recallAllies() {
    // The allies are gathered before the first one moves, so the moves cannot disturb the walk
    // over the team. Comparing typeId leaves out the hero himself.
    std::vector<Weak<BlockBase>> allies;
    for (BlockBase* unit : owner->team->getPossibleTargetUnit()) {
        if (unit->isHero() && !unit->isWideBlock() && unit->typeId != owner->typeId) allies.push_back(unit);
    }
    for (; !allies.empty(); allies.pop_back()) co_await recall(allies.back());
    AODInfo::checkAODState();
}

Act SkillZeusSkill::recall(Weak<BlockBase> ally) {
    // Drawn afresh for each ally, after the one before has been set down and taken its cell.
    BoardCell* place = drawRoomBeside(*owner, ally->getCell()->position);
    fx("cha_044_fx_02/cha_044_passive_invisible", ally->getCell());
    ally->addToEffectLayer();
    ally->playAni("jump_01", [ally] { ally->toIdle(); });
    // The ally is hidden while it changes cells, so the first effect marks the old cell and the
    // second, after setDown, the new one.
    ally->node->visible = false;
    co_await wait(0.2f);
    setDown(*ally, place);
    fx("cha_044_fx_02/cha_044_passive_fx", ally->getCell());
    playFx("SE/cha_044_warp.mp3");
    ally->node->visible = true;
    ally->playAni("jump_02", [ally] { ally->toIdle(); });
    ally->addToLayer();
    co_await wait(0.2f);
}

Act SkillZeusSkill::blastAround() {
    playThenIdle("ssk");
    fx("cha_044_fx_01/cha_044_ssk_fx", here(), {.shift = {0, -kCell / 4}});
    co_await wait(2);
    playFx(kThunder);
    const Cells cells = here()->getNeighbors();
    explodeTargets(cells, damageOver(cells, raised(power, owner->sk(2))), hitKind);
    co_await wait(0.2f);
}

}  // namespace RV
