/*
 * Gives a hero an attack that strips a shield and may send a bolt on to a second hero, and a skill
 * that drops bolts on a square of cells. The damage of those bolts is worked out before they fly
 * or fall, but the cell is read again on impact, so it strikes whoever is there by then. The skill
 * and super skill share their code and differ in the number of bolts.
 */
#include "Classes/InGame/Block/Hero/31.Grimm/HeroGrimm.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_wait", "idle"}};

}  // namespace

constexpr HeroLook HeroGrimm::kLook{.id = 31,
                                    .attack = {"attack_06", "attack_05", "attack_01", "attack_04", "attack_03"},
                                    .more = kMotions,
                                    .hurt = "SE/cha_031_grrim_hurt.mp3",
                                    .pick = "SE/cha_031_grrim_pick.mp3",
                                    .sheets = "_fx_01",
                                    .sounds = "_grrim_attack _grrim_sk"};

void HeroGrimm::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillGrimmAttack, SkillGrimmSkill, SkillGrimmSuperSkill>();
}

// --- the attack ---

Act SkillGrimmAttack::act(BoardCell* target) {
    playFx("SE/cha_031_grrim_attack.mp3");
    playAttackAnimation(target);
    // The shield goes before the wait and the blow; otherwise it would still be up when the damage
    // lands.
    if (target->hasHero() && target->block->isShielded) {
        target->block->shieldOff();
        owner->passiveEffect();
    }
    co_await wait(0.3f);
    // Its art is drawn upwards.
    fx("cha_031_fx_01/cha_031_attack_02_fx", target)->rotation = getDegree(here()->position, target->position) + 90;
    explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(0.1f);
    springFrom(target);
    co_await wait(1.3f);
}

// Keeps the neighbours that hold an enemy hero who isn't overwhelming, then draws one of them.
// With none left there is no bolt and no passive effect. At a rate of 0.5, a power of 100 goes
// into damageOver() as 50.
void SkillGrimmAttack::springFrom(BoardCell* cell) {
    Cells cells = cell->getNeighbors();
    std::erase_if(cells, [this](const BoardCell* next) {
        return !next->hasHero() || next->block->isOverWhelmBlock() || !owner->isEnemy(next->block);
    });
    BoardCell* target = drawCell(cells);
    if (!target) return;
    const int damage = damageOver({target}, scaled(power, owner->psv(1, 1)));
    owner->passiveEffect();
    // Held by the board, so the attack goes on with its own waits while the bolt flies.
    board().hold(sendBolt(cell, target, damage));
}

/// Reaches whoever stands there by the end of it.
Act SkillGrimmAttack::sendBolt(BoardCell* from, BoardCell* to, int damage) {
    const Weak<Node> bolt = fxLoop("cha_031_fx_01/cha_031_passive_fx", from, {.shift = {-kCell / 2, kCell / 2}});
    co_await wait(0.3f);
    co_await fly(bolt, to->position + Vec2{-kCell / 2, 3 * kCell});
    fx("cha_031_fx_01/cha_031_skill_fx", to);
    co_await wait(0.3f);
    playFx("SE/cha_031_grrim_sk.mp3");
    // The cell may have emptied during the flight, and then the bolt does no damage.
    if (to->block) to->block->explode(owner, to, damage, hitKind);
}

// --- the skills ---

SkillGrimmSkill::SkillGrimmSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    // Aiming by hand needs a colour block inside the board, while the AI goes by chainable cells.
    area = everywhere([](const BoardCell* cell) { return holdsColor(cell) && isInside(cell); });
    aiArea = everywhere(&BoardCell::isChainable);
}

void SkillGrimmSkill::attackReady() {
    owner->playAni("sk_wait");
    Skill::attackReady();
}

// Weighs squares by the units in them that are not allies.
BoardCell* SkillGrimmSkill::selectSkillTarget() const {
    return boxWithMost(*owner, 1, [this](const BlockBase& unit) { return !owner->isAlly(&unit); });
}

Act SkillGrimmSkill::act(BoardCell* target) {
    const Cells bolts = drawBolts(target);
    // Worked out once over the whole list, repeats included, so each bolt deals the same damage
    // whatever the earlier ones did.
    const int damage = damageOver(bolts, power);
    fx("cha_031_fx_01/cha_031_square_start_fx", target, {.layer = Layer::LowFx});
    co_await wait(0.5f);
    const Weak<Node> mark = fxLoop("cha_031_fx_01/cha_031_square_idle_fx", target, {.layer = Layer::LowFx});
    owner->playAni("sk");
    for (BoardCell* cell : bolts) {
        playFx("SE/cha_031_grrim_sk.mp3");
        fx("cha_031_fx_01/cha_031_skill_fx", cell, {.shift = {0, -kCell / 2}});
        co_await wait(0.5f);
        explodeTargets({cell}, damage, hitKind);
    }
    owner->toIdle();
    co_await wait(0.2f);
    mark->remove();
}

/// A cell may be drawn again.
Cells SkillGrimmSkill::drawBolts(BoardCell* middle) const {
    // The neighbours leave out the middle, so it is added by hand; that also means there is at
    // least one cell to draw from.
    Cells cells = middle->getNeighborsNormalCell();
    cells.push_back(middle);
    Cells enemies = cells;
    std::erase_if(enemies, [this](const BoardCell* cell) { return !cell->hasHero() || owner->isAlly(cell->block); });
    const int count = countUp(owner->sk(isSuper() ? 2 : 1));
    Cells bolts;
    // Only the first draw favours enemies. With three bolts and one enemy hero in the square, the
    // first falls on that hero and the other two on any of the cells, the same one included.
    for (int i = 0; i < count; ++i) bolts.push_back(random_value(i == 0 && !enemies.empty() ? enemies : cells));
    return bolts;
}

}  // namespace RV
