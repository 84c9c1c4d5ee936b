/*
 * Plays Luke's diagonal arrow and his falling lights. The arrow strikes its whole line at once
 * and, in the league, then takes skill points from the enemy heroes on it. The skill and the super
 * skill share one class: act() draws random occupied cells and starts a light for each, which
 * blesses allied heroes and smites the others. isSuper() picks which skill values are used.
 */
#include "Classes/InGame/Block/Hero/10.Luke/HeroLuke.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"

namespace RV {

constexpr HeroLook HeroLuke::kLook{.id = 10,
                                   .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_02"},
                                   .hurt = "SE/cha_010_luke_hurt.mp3",
                                   .pick = "SE/cha_010_luke_pick.mp3",
                                   .sheets = "_fx_01",
                                   .sounds = "_luck_attack _luck_sk_ready _luck_sk_arrow"};

void HeroLuke::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillLukeAttack, SkillLukeSkill, SkillLukeSuperSkill>();
}

Act SkillLukeAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    // Must hold at least one cell, since the arrow's picture starts at its front.
    const Cells path = line(here(), dir);
    playAttackAnimation(target);
    playFx("SE/cha_010_luck_attack.mp3");
    fx("cha_010_fx_01/atk_arrow_luke", path.front(), {.layer = Layer::SkillFx, .turn = dir});
    for (const BoardCell* cell : path) {
        // The spark is for enemies, while strike() below gets the whole path.
        if (owner->isEnemy(cell->block)) fx("cha_010_fx_01/atk_arrow_attack", cell, {.layer = Layer::SkillFx});
    }
    strike(path, power);
    // After the strike, so the points are taken from heroes who stand on the path by then.
    if (stage().isTesselLeague()) stealSkillPoints(path);
    co_await wait(0.3f);
}

/// He gains all of them, even where there were fewer to take.
void SkillLukeAttack::stealSkillPoints(const Cells& path) {
    // Fractions are cut off: 2.7 becomes 2.
    const int points = static_cast<int>(owner->psv(1, 1));
    bool isShown = false;
    for (const BoardCell* cell : path) {
        if (!cell->hasHero() || !owner->isEnemy(cell->block)) continue;
        // Shows the passive once for an arrow, however many heroes it robs: exchange() answers
        // false the first time and true from then on.
        if (!std::exchange(isShown, true)) owner->passiveEffect();
        cell->block->decreaseSuperSkillGauge(points);
        giveSkillPoints(*cell->block, *owner, points);
    }
}

SkillLukeSkill::SkillLukeSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
}

Act SkillLukeSkill::act(BoardCell*) {
    // The super skill has its own count in sk(3) and its raise in sk(4); the points for allies
    // stay in sk(2) for both.
    const int count = countUp(owner->sk(isSuper() ? 3 : 1));
    // Cells are drawn, not units, and blocks of either side count.
    const Cells targets = drawCells(cellsWhere(board(), &BoardCell::hasBlock), count);
    showAttackedTargets(targets);
    // Reckoned once for all targets before the first light falls, so losses on the way do not
    // change it.
    const int damage = damageOver(targets, isSuper() ? raised(power, owner->sk(4)) : power);
    playThenIdle("sk");
    fx("cha_010_fx_01/sk_luke", here(), {.shift = kCorner});
    playFx("SE/cha_010_luck_sk_ready.mp3");
    co_await wait(1.5f);
    for (BoardCell* target : targets) {
        // Lights are started 0.1 s apart and overlap. The two seconds at the end leave the last
        // ones time to come down.
        board().hold(sendLight(target, damage));
        co_await wait(0.1f);
        playFx("SE/cha_010_luck_sk_arrow.mp3");
    }
    co_await wait(2);
}

/// Reaches whoever stands there by the end of it.
Act SkillLukeSkill::sendLight(BoardCell* cell, int damage) {
    // An earlier light may have emptied the cell since the draw.
    if (!cell->block) co_return;
    const bool isBlessing = cell->hasHero() && owner->isAlly(cell->block);
    co_await (isBlessing ? bless(cell) : smite(cell, damage));
}

Act SkillLukeSkill::bless(BoardCell* cell) {
    co_await endOf(fx("cha_010_fx_01/sk_light_heal", cell, {.shift = {-kCell / 4, -kCell / 2}}));
    fx("cha_010_fx_01/sk_paticle", cell, {.shift = {-kCell / 4, 0}});
    if (!cell->block) co_return;
    cell->block->holyEffect();
    const float points = owner->sk(2);
    // The raise comes before the fraction is cut: 5 points with a raise of 0.5 make 7.5, and so 7.
    cell->block->increaseSuperSkillGauge(static_cast<int>(isSuper() ? points + points * owner->sk(4) : points));
}

Act SkillLukeSkill::smite(BoardCell* cell, int damage) {
    // A block without a team gets a light of its own.
    const char* light = cell->block->team ? "cha_010_fx_01/sk_light" : "cha_010_fx_01/sk_light_b";
    co_await endOf(fx(light, cell, {.shift = {-kCell / 4, 0}}));
    // Asked again, because the block may have gone while the light came down.
    if (cell->block) cell->block->explode(owner, cell, damage, hitKind);
}

}  // namespace RV
