/*
 * Runs a hero who leaves potions behind and whose skill drops a box that throws up to four more.
 * drawColor() picks the kind, a PartyMix carries the amounts, and a HeroPartyPotion keeps them on
 * the board until they are used or spilled. In the skill, crush() has to finish before the cells
 * around the box are ranked, because the blow can change who stands where.
 */
#include "Classes/InGame/Block/Hero/32.Party/HeroParty.h"

#include <algorithm>

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

// Shield is left out on purpose of chance: it comes only from the first two potions of the box.
PartyMix::Kind drawColor() {
    return random_value(std::array{PartyMix::SkillPoints, PartyMix::Heal});
}

}  // namespace

constexpr HeroLook HeroParty::kLook{.id = 32,
                                    .attack = {"attack_04", "attack_02", "attack_01", "attack_05", "attack_03"},
                                    .hurt = "SE/cha_032_parti_hurt.mp3",
                                    .pick = "SE/cha_032_parti_pick.mp3",
                                    .sheets = "_fx_01",
                                    .sounds =
                                        "_parti_potion_drop _parti_attack _parti_sk_box_drop _parti_sk_item_flying "
                                        "_parti_sk_potion_dropmotion buff_guage_up"};

std::vector<GimicKind> HeroParty::gimmicks() {
    return {
        {.id = HeroPartyPotion::kId, .make = fresh<HeroPartyPotion>, .folder = "cha_032", .countsForMultiShot = true}};
}

void HeroParty::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillPartyAttack, SkillPartySkill, SkillPartySuperSkill>();
}

void HeroParty::doPassivOnMoveOnDone() {
    leavePotion(1);
}

void HeroParty::doPassivOnDead() {
    playFx("SE/cha_032_parti_potion_drop.mp3");
    leavePotion(2);
}

// The number of turns is how many turns of her side the potion lasts: 1 after a move, 2 after her
// death. A fresh potion is empty, so fill() must follow planting, and nothing happens if none
// could be planted.
void HeroParty::leavePotion(int turns) {
    // The order is kind, healRate, skillPoints. The last two are both floats, so swapping them
    // would still compile.
    const PartyMix mix{drawColor(), psv(1, 2), psv(1, 3)};
    auto* potion =
        plant<HeroPartyPotion>(HeroPartyPotion::kId, getPrevCell(), {.team = team, .hiddenFor = 0.3f, .z = 4});
    if (!potion) return;
    potion->fill(mix, turns);
    const BoardCell& here = *potion->getCell();
    EffectCS::once("cha_032", mix.kind == PartyMix::Heal ? "item_green_visible" : "item_blue_visible",
                   here.board->layer(Layer::Fx), here.position + kCorner);
}

// An empty cell gets the motion and the effect but no flash and no damage. The block is tested
// again after the flash because the cell may have changed during it.
Act SkillPartyAttack::act(BoardCell* target) {
    if (target->block) co_await flash({target});
    playFx("SE/cha_032_parti_attack.mp3");
    playAttackAnimation(target);
    fx("cha_032_fx_01/cha_032_attack_fx", target, {.facing = target->x < here()->x ? Facing::Left : Facing::Right});
    if (target->block) explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(0.5f);
}

// --- the box ---

SkillPartySkill::SkillPartySkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = everywhere([](const BoardCell* cell) { return cell->block && !cell->block->isWideBlock(); });
    aiArea = everywhere(&BoardCell::isChainable);
}

// Looks for the square with the most allies, since the potions land around the box.
BoardCell* SkillPartySkill::selectSkillTarget() const {
    return boxWithMost(*owner, 2, [this](const BlockBase& unit) { return owner->isAlly(&unit); });
}

Act SkillPartySkill::act(BoardCell* target) {
    playThenIdle("sk");
    fx("cha_032_fx_01/cha_032_skill_fx", here());
    co_await wait(0.5f);
    playFx("SE/cha_032_parti_sk_box_drop.mp3");
    // Waits for the falling box to end before the resting one appears, so the two don't overlap.
    co_await endOf(fx("cha_032/sk_box_start", target, {.shift = kCorner}));
    const Weak<Node> box = fxLoop("cha_032/sk_box_idle", target, {.shift = kCorner});
    co_await crush(target);

    if (box) box->remove();
    fx("cha_032/sk_box_open", target, {.shift = kCorner});
    fx("cha_032_fx_01/cha_032_skill_square_start_fx", target);
    Cells cells = target->getNeighborsNormalCell();
    // A stable sort leaves cells of equal rank in the order the board listed them.
    std::stable_sort(cells.begin(), cells.end(), [this](auto* a, auto* b) { return rank(a) < rank(b); });
    // The minimum matters where there are fewer than four neighbours: three cells stay three,
    // while a plain resize to 4 would add a null one.
    cells.resize(std::min<size_t>(cells.size(), 4));
    co_await wait(0.3f);
    for (size_t i = 0; i < cells.size(); ++i) {
        const PartyMix::Kind color = drawColor();  // drawn for shields, too
        // The cells are sorted by rank, so the two best get the shields. With one own hero and an
        // empty cell in front, the hero gets the first and the empty cell the second.
        const PartyMix mix{i < 2 ? PartyMix::Shield : color, owner->sk(2), owner->sk(3)};
        board().hold(throwPotion(target, cells[i], mix));
        co_await wait(0.2f);
    }
    co_await wait(1.25f);
}

/// Whoever survives the blow comes back in place of a block.
Act SkillPartySkill::crush(BoardCell* cell) {
    BlockBase* away = nullptr;
    // A colour block simply dies, any other block takes damage, and an empty cell only costs the
    // waits. The super skill raises the power by sk(1) first.
    if (holdsColor(cell)) {
        cell->block->die();
    } else if (cell->block) {
        explodeTargets({cell}, damageOver({cell}, isSuper() ? raised(power, owner->sk(1)) : power), hitKind);
        // The block is looked up again because the blow may have removed it. A survivor is kept in
        // away, the only hold this act has on it until putBack().
        if (cell->block && cell->block->hp > 0) away = knockOff(*owner, *cell);
    }
    co_await wait(0.6f);
    if (away) board().putBack(away, drawCell(cellsWhere(board(), holdsColor)));
    co_await wait(0.9f);
}

/// Own heroes first, enemies and whatever can't use a potion last.
int SkillPartySkill::rank(const BoardCell* cell) const {
    // The order of these names is the sorting order, so moving one changes who gets shields. An
    // own hero (0) comes before a neutral block (1), an empty cell (2) and an enemy hero (4).
    enum { OwnHero, Neutral, Nobody, OwnUnit, EnemyHero, EnemyUnit, Overwhelming };
    const BlockBase* unit = cell->block;
    if (!unit) return Nobody;
    const bool isAlly = owner->isAlly(unit);
    // Must come before the test for heroes below, or an overwhelming ally would rank as an own
    // hero and use up a shield.
    if (unit->isHero() && unit->isOverWhelmBlock()) return Overwhelming;
    if (unit->isHero()) return isAlly ? OwnHero : EnemyHero;
    if (!unit->team) return Neutral;
    return isAlly ? OwnUnit : EnemyUnit;
}

Act SkillPartySkill::throwPotion(BoardCell* from, BoardCell* to, PartyMix mix) {
    // Indexed by the kind of the mix, so the order has to follow PartyMix::Kind.
    constexpr std::array kDrops{"cha_032/item_blue_drop", "cha_032/item_green_drop", "cha_032/item_shield_drop"};
    playFx("SE/cha_032_parti_sk_item_flying.mp3");
    co_await fly(fxLoop(kDrops[mix.kind], from), to->position, {.seconds = 0.5f, .height = 100});
    co_await wait(0.2f);
    playFx("SE/cha_032_parti_sk_potion_dropmotion.mp3");
    land(to, mix);
}

/// It stays where there is room for it, and bursts over everyone else but own heroes.
void SkillPartySkill::land(BoardCell* cell, const PartyMix& mix) const {
    // An own hero drinks at once and no potion is planted. An overwhelming one gets nothing, and
    // the potion is lost.
    if (cell->hasHero() && owner->isAlly(cell->block)) {
        if (!cell->block->isOverWhelmBlock()) mix.giveTo(*cell->block);
        return;
    }
    auto* potion = plant<HeroPartyPotion>(HeroPartyPotion::kId, cell, {.team = owner->team});
    // Planting fails where there is no room, and then the mix is spilled with its effect only.
    potion ? potion->fill(mix, 1) : mix.burstAt(*cell);
}

}  // namespace RV
