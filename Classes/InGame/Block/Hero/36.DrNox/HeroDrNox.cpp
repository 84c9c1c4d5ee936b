/*
 * Throws potions and turns the board's blocks into new colours. His jump leaves a rainbow block in
 * the cell behind him, and his attack detonates the cell where the potion lands. The skill hits
 * the target cell and its neighbours in two steps that share one list of cells: splash hurts
 * heroes and gimmicks, then paint fills empty cells and recolours blocks. That order lets paint
 * also fill cells that splash has emptied.
 */
#include "Classes/InGame/Block/Hero/36.DrNox/HeroDrNox.h"

#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr const char* kPour = "SE/cha_036_passive.mp3";
constexpr Flight kThrow{.seconds = 0.7f, .height = 300, .spin = 180};

// The cell must be empty: both callers check isEmptyBlock first.
BlockBase* addBlock(BoardCell* cell, BlockColorId color) {
    BlockBase* block = BlockBase::create(cell, BlockCategory::Color, color);
    block->addToLayer();
    block->idle();
    return block;
}

constexpr Wound kPoison{.icon = 5};

}  // namespace

constexpr HeroLook HeroDrNox::kLook{.id = 36,
                                    .attack = {"attack", "attack", "attack", "attack", "attack"},
                                    .pick = "SE/cha_036_pick.mp3",
                                    .sheets = "_fx_01",
                                    .sounds = "_passive _attack _sk"};

void HeroDrNox::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillDrNoxAttack, SkillDrNoxSkill, SkillDrNoxSuperSkill>();
}

/// Nothing comes of it where he steps out of a portal: that one keeps its cell.
float HeroDrNox::doPassivOnJumpDone() {
    BoardCell* start = getPrevCell();
    if (!start || !start->isEmptyBlock()) return 0;
    BlockBase* block = addBlock(start, kRainbowBlock);
    // The block takes its cell at once, so nothing else finds it empty, but it appears 0.3 seconds
    // later together with the pouring sound.
    block->node->visible = false;
    block->node->run(after(0.3f, [block] {
        playFx(kPour);
        block->node->visible = true;
    }));
    EffectCS::once("cha_036_fx_01", "cha_036_rainbow_fx", start->board->layer(Layer::Fx), start->position + kCorner);
    return 0;
}

Act SkillDrNoxAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx(kPour);
    co_await fly(fxLoop("cha_036/potion_g", here(), {.turn = Left}), target->position, kThrow);
    playFx("SE/cha_036_attack.mp3");
    co_await detonate(target);
    fx("cha_036_fx_01/cha_036_attack_fx", target, {.z = 4});
    co_await wait(1.5f);
}

/// He stays where he is: the AI takes a step, and any cell is in reach.
SkillDrNoxSkill::SkillDrNoxSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = everywhere([](const BoardCell*) { return true; });
    // The cell passed in is ignored: the AI's choices are measured from where he stands now, not
    // from a cell he might move to.
    aiArea = [owner](const BoardCell*) { return around(owner->getCell(), kCounterClockwiseCross); };
}

Act SkillDrNoxSkill::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx(kPour);
    co_await fly(fxLoop("cha_036/potion_p", here(), {.turn = Left}), target->position, kThrow);
    Cells cells = target->getNeighborsNormalCell();
    cells.push_back(target);
    showAttackedTargets(cells);
    co_await wait(0.1f);
    hideAttackedTargets();
    // splash gets its own copy of the list because it throws cells out of it, and paint still
    // needs them all.
    splash(cells);
    playFx("SE/cha_036_sk.mp3");
    fx("cha_036_fx_01/cha_036_skill_fx", target, {.z = 4});
    co_await wait(0.2f);
    paint(cells);
    co_await wait(0.8f);
}

void SkillDrNoxSkill::splash(Cells cells) {
    std::erase_if(cells, [](const BoardCell* cell) {
        // The first test also guards the second: a cell without a hero or gimmick is dropped
        // before its block is touched. Wide blocks are left out even when they are heroes or
        // gimmicks.
        return !(cell->hasHero() || cell->hasGimmick()) || cell->block->isWideBlock();
    });
    const int damage = damageOver(cells, power);
    const auto isEnemyHero = [this](const BoardCell* cell) { return cell->hasHero() && !owner->isAlly(cell->block); };
    // The poison is laid before the blow, while the heroes are sure to be in their cells. With
    // power 200 and sk(2) = 0.1, scaled is asked for a tenth of 200.
    for (const BoardCell* cell : cells) {
        if (!isSuper() || !isEnemyHero(cell)) continue;
        cell->block->addDOTDamage(kPoison, scaled(power, owner->sk(2)), static_cast<int>(owner->sk(1)));
    }
    explodeTargets(cells, damage, hitKind);
    for (const BoardCell* cell : cells) {
        // Asked again after the blow, since a cell may have lost its hero.
        if (isEnemyHero(cell)) fx("cha_036_fx_01/cha_036_cha_skill", cell, {.shift = kCorner});
    }
}

/// A block that only lost a layer of its cube stays, and turns red itself.
void SkillDrNoxSkill::paint(const Cells& cells) {
    for (BoardCell* cell : cells) {
        // Without an attacker and with 0 damage, this only breaks the colour block. If that
        // empties the cell, a red block is added; if a colour is still there, the same block gets
        // the red type and is set up again by init. Cells with heroes match neither case and stay
        // as they are.
        if (holdsColor(cell)) cell->block->explode(nullptr, nullptr, 0, kPlainHit);
        if (cell->isEmptyBlock()) {
            addBlock(cell, kRedBlock);
        } else if (holdsColor(cell)) {
            cell->block->typeId = kRedBlock;
            cell->block->init();
            cell->block->idle();
        }
    }
}

}  // namespace RV
