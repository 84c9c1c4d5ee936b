/*
 * Strikes sideways with magnetic blows and pulls enemy heroes to her before dropping them nearby.
 * The attack reads owner->passiveActive for its reach and its looks. The skill runs in two halves:
 * pull hurts the heroes and moves the pictures of those who live, and drop later gives each a
 * cell, lands it there and seals it. Between the halves a hero's node and its cell are apart, so
 * whoever is pulled has to be dropped as well.
 */
#include "Classes/InGame/Block/Hero/37.MagneticGirl/HeroMagneticGirl.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

/// What the two skills look like.
struct Glow {
    const char *wave, *pull, *hit, *push;
};
constexpr Glow kBlueGlow{"cha_037_fx_01/cha_037_skill_blue_wave_fx", "cha_037_skill_magnetic_pull_blue",
                         "cha_037_attack_blue_fx", "cha_037_skill_magnetic_push_blue"};
constexpr Glow kRedGlow{"cha_037_fx_01/cha_037_skill_red_wave_fx", "cha_037_skill_magnetic_pull_red",
                        "cha_037_attack_red_fx", "cha_037_skill_magnetic_push_red"};

// The kind alone decides the colours, so the super skill needs no act of its own.
const Glow& glowOf(const Skill& skill) {
    return skill.kind == SkillKind::SuperSkill ? kRedGlow : kBlueGlow;
}

void showOn(const BlockBase& unit, const char* effect) {
    EffectCS::once("cha_037_fx_01", effect, unit.node, kHalfCell);
}

constexpr Seal kCharge{.icon = 6};

}  // namespace

constexpr HeroLook HeroMagneticGirl::kLook{.id = 37,
                                           .attack = {"attack", "attack", "attack", "attack", "attack"},
                                           .hurt = "SE/cha_037_hurt.mp3",
                                           .pick = "SE/cha_037_pick.mp3",
                                           .sheets = "_fx_01",
                                           .sounds = "_attack_passive _attack_base _sk_fx _sk_move _sk_drop"};

void HeroMagneticGirl::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillMagneticGirlAttack, SkillMagneticGirlSkill, SkillMagneticGirlSuperSkill>();
}

void HeroMagneticGirl::doPassivOnHPUpdate() {
    watchLowHp(*this, psv(1, 1));
}

Act SkillMagneticGirlAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    const Cells cells = reach(dir);
    const bool isWeak = owner->passiveActive;
    playAttackAnimation(target);
    playFx(isWeak ? "SE/cha_037_attack_passive.mp3" : "SE/cha_037_attack_base.mp3");
    fx(isWeak ? "cha_037_fx_01/cha_037_passive_fx" : "cha_037_fx_01/cha_037_attack_fx", here(),
       {.facing = owner->facing});
    showAttackedTargets(cells);
    const auto [full, soft] = splitDamage(cells, power, 0.8f);
    bool isFirst = true;
    for (BoardCell* cell : cells) {
        // Both are read before explode, which may empty the cell.
        const bool isAlly = cell->hasHero() && owner->isAlly(cell->block), isEnemy = cell->hasHero() && !isAlly;
        const int damage = isEnemy && isFirst ? soft : full;
        if (isEnemy) fx(isFirst ? "cha_037_fx_01/cha_037_attack_blue_fx" : "cha_037_fx_01/cha_037_attack_red_fx", cell);
        if (cell->block) cell->block->explode(owner, cell, damage, hitKind);
        // Ally heroes keep isFirst alive; anything else, even an empty cell, ends it. For ally,
        // enemy, enemy the damages are full, soft, full. For a colour block and then an enemy,
        // both are full.
        isFirst = isFirst && isAlly;
        co_await wait(0.4f);
    }
    co_await wait(0.4f);
}

/// Two cells to the side, and the one above the second when she is weak.
Cells SkillMagneticGirlAttack::reach(Dir dir) const {
    Cells cells = reach2({dir})(here());
    // Near the edge there may be no second cell, and then there is nothing to add above it. The
    // extra cell goes to the end of the list, so it is struck last.
    if (!owner->passiveActive || cells.size() < 2) return cells;
    if (BoardCell* above = cells.back()->neighbour(Up)) cells.push_back(above);
    return cells;
}

// --- the pull ---

SkillMagneticGirlSkill::SkillMagneticGirlSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
    needsHeroes = true;
}

Act SkillMagneticGirlSkill::act(BoardCell*) {
    playThenIdle("sk");
    playFx("SE/cha_037_sk_fx.mp3");
    fx(glowOf(*this).wave, here());
    co_await wait(0.3f);
    // The pointers are weak because a hero may be gone after the wait. That wait of 1.8 seconds is
    // a little longer than the flight of 1.7, so the heroes have arrived when they are dropped.
    const std::vector<Weak<BlockBase>> pulled = pull();
    co_await wait(1.8f);
    for (const Weak<BlockBase>& hero : pulled) {
        // drop reads the anchor for the landing place, so a hero without one is passed over.
        if (hero && hero->anchor) drop(*hero);
    }
    co_await wait(0.4f);
}

/// Who flies to her keeps its cell until it is dropped.
std::vector<Weak<BlockBase>> SkillMagneticGirlSkill::pull() {
    playFx("SE/cha_037_sk_move.mp3");
    const int damage = owner->caculateDamage(isSuper() ? raised(power, owner->sk(1)) : power);
    std::vector<Weak<BlockBase>> pulled;
    for (BlockChar* hero : enemyHeroes(*owner)) {
        hero->explode(owner, hero->getCell(), damage, hitKind);
        // The damage comes first, so those it kills are not pulled, nor are overwhelming blocks,
        // though both have been hit.
        if (!hero->isLive() || hero->isOverWhelmBlock()) continue;
        pulled.push_back(hero);
        hero->hidePlatForm();
        showOn(*hero, glowOf(*this).pull);
        showOn(*hero, glowOf(*this).hit);
        // This moves just the node. The platform hidden above comes back in drop.
        hero->node->run(moveTo(hero->node, here()->position, 1.7f, easeIn(3)));
    }
    return pulled;
}

/// Without any room it goes back to where it stood.
void SkillMagneticGirlSkill::drop(BlockBase& hero) {
    BoardCell* room = drawRoomBeside(*owner, hero.getCell()->position);
    playFx("SE/cha_037_sk_drop.mp3");
    // clearCell can refuse the room, and then the hero keeps its old cell. The jump below reads
    // the anchor after this line, so it lands in the new cell or the old one without a case of its
    // own.
    if (room && clearCell(room)) hero.setBoardCell(room);
    showOn(hero, glowOf(*this).push);
    hero.node->run(jumpTo(hero.node, hero.anchor->position, 0.25f, 125));
    hero.showPlatForm();
    hero.addSealEffect(kCharge, owner->sk(3), static_cast<int>(owner->sk(2)));
}

}  // namespace RV
