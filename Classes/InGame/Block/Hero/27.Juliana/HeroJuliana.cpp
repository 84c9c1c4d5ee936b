/*
 * Runs a hero who gathers helpers on the board by attacking and spends them in her skills. Her
 * list minis joins the two: an attack may add one at the end, and a skill takes them from that
 * end, blows them up and then does the same with her. The code gets at the list through minisOf,
 * which first drops the helpers that are gone. In her side's turn she also drains skill points,
 * and when she dies her helpers leave.
 */
#include "Classes/InGame/Block/Hero/27.Juliana/HeroJuliana.h"

#include <algorithm>

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{
    {"idle", "idle"},
    {"idle1", "idle1"},
    {"passive_01", "passive_01"},
    {"passive_02", "passive_02"},
    {"sk_ready", "sk_ready_01"},
    {"sk_ready_open", "sk_ready_open_01"},
};

// id must be one of the kinds in gimmicks(), since plant builds the helper from it; drop is the
// art that flies to the cell before that.
struct Birth {
    int id;
    const char* drop;
};
/// The first helper, the second, the third.
constexpr std::array kBirths{Birth{1005, "cha_027/passive_drop"}, Birth{1006, "cha_027/passive_drop_03"},
                             Birth{1007, "cha_027/passive_drop_04"}};

/// Those of an earlier room stay behind with it.
std::vector<Weak<HeroJulianaMini>>& minisOf(BlockChar* owner) {
    auto& minis = static_cast<HeroJuliana*>(owner)->minis;
    // Drops helpers that are deleted, dead or on another board. The list itself is returned, so
    // callers add to it and take from it directly.
    std::erase_if(minis, [](const auto& mini) {
        return !mini || !mini->isLive() || mini->getCellOrPrevCell()->board != currentBoard();
    });
    return minis;
}

// Takes her as Weak because she can be gone after the wait. The points are worked out once, before
// the gauge drops, so what is taken and what is given is one number: a gauge of 80 at 0.1 gives 8.
Act stealSkillPoints(Weak<HeroJuliana> hero) {
    co_await wait(0.3f);
    if (!hero || !hero->isLive()) co_return;
    hero->playAni("passive_01", [hero] { hero->toIdle(); });
    hero->passiveEffect();
    for (BlockChar* enemy : enemyHeroes(*hero)) {
        const int points = scaled(enemy->spGauge, hero->psv(1, 1));
        enemy->decreaseSuperSkillGauge(points);
        giveSkillPoints(*enemy, *hero, points);
    }
}

// All three kinds use the same motion names for different art, so the code can play passive or
// sk_ready without asking which helper it has.
GimicKind julianaMini(int id, const std::string& idle, const std::string& call, const std::string& number) {
    return {.id = id,
            .make = fresh<HeroJulianaMini>,
            .folder = "cha_027",
            .motions = {{"idle", idle},
                        {"passive", call},
                        {"sk_ready", "sk_ready_" + number},
                        {"sk_ready_open", "sk_ready_open_" + number}},
            .hurtBy = HurtBy::Nobody};
}

}  // namespace

constexpr HeroLook HeroJuliana::kLook{.id = 27,
                                      .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_03"},
                                      .more = kMotions,
                                      .hurt = "SE/cha_027_juliana_hurt.mp3",
                                      .pick = "SE/cha_027_juliana_pick.mp3",
                                      .sheets = "_fx_01 common_fx_01",
                                      .sounds = "_juliana_attack _juliana_passive _juliana_sk_bomb"};

// The ids match those in kBirths. The numbers start at 02 because 01 is Juliana's own art in
// kMotions.
std::vector<GimicKind> HeroJuliana::gimmicks() {
    return {julianaMini(1005, "passive_idle", "passive_03", "02"),
            julianaMini(1006, "passive_idle_03", "passive_04", "03"),
            julianaMini(1007, "passive_idle_04", "passive_idle_04", "04")};
}

void HeroJuliana::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillJulianaAttack, SkillJulianaSkill, SkillJulianaSuperSkill>();
}

float HeroJuliana::doPassivOnTeamReady() {
    if (!isOurTurn()) return 0;
    currentBoard()->hold(stealSkillPoints(this));
    return 2;
}

void HeroJuliana::doPassivOnDead() {
    for (const auto& mini : minisOf(this)) mini->leave();
    minis.clear();
}

// --- the attack ---

/// The cell for a helper is drawn even when she calls none.
Act SkillJulianaAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    const Cells path = line(here(), dir);
    playAttackAnimation(target);
    playFx("SE/cha_027_juliana_attack.mp3");
    fx("cha_027_fx_01/juliana_attack_fx", here(), {.layer = Layer::SkillFx, .turn = dir, .ahead = 0.75f});
    for (const BoardCell* cell : path) {
        if (cell->hasHero() && owner->isEnemy(cell->block)) fx("cha_027_fx_01/juliana_enemy_fx", cell);
    }
    strike(path, power);
    BoardCell* free = drawSummonCell();
    // With psv(1, 2) at 3, she calls a helper while she has 0, 1 or 2.
    const bool hasRoom = static_cast<float>(minisOf(owner).size()) < owner->psv(1, 2);
    if (!free || !hasRoom) co_return co_await wait(0.3f);
    co_await wait(0.5f);
    co_await summon(free);
}

/// Away from the border, as long as there is room.
BoardCell* SkillJulianaAttack::drawSummonCell() const {
    Cells cells = board().getColorBlockOrEmptyCells();
    std::erase_if(cells, [](const BoardCell* cell) { return !isInside(cell); });
    return drawCell(cells.empty() ? cellsWhere(board(), holdsColor) : cells);
}

/// The newest helper throws the next one.
Act SkillJulianaAttack::summon(BoardCell* cell) {
    auto& minis = minisOf(owner);
    // No helpers give the first birth, 1 the second, 2 or more the third.
    const size_t number = std::min(minis.size(), kBirths.size() - 1);
    BlockBase* thrower = minis.empty() ? static_cast<BlockBase*>(owner) : minis.back();
    thrower->playAni(minis.empty() ? "passive_02" : "passive", [thrower] { thrower->toIdle(); });
    playFx("SE/cha_027_juliana_passive.mp3");
    Node* drop = fxLoop(kBirths[number].drop, thrower->getCellOrPrevCell());
    co_await fly(drop, cell->position, {.seconds = 0.5f, .height = 200});
    // Planted only when the drop has landed. If nothing could be planted, the list stays as it is.
    if (auto* mini = plant<HeroJulianaMini>(kBirths[number].id, cell, {.team = owner->team})) {
        // Stored now and used when the skill blows the helper up. The first helper takes
        // skParam[1], the second skParam[2]; a skAtk of 400 at 0.5 gives 200.
        mini->atk = scaled(owner->skAtk, owner->skParam[number + 1]);
        if (!teams().isPlayerTurnNow()) mini->showAIPlatform();
        minis.push_back(mini);
    }
    co_await wait(0.5f);
}

// --- the skills ---

SkillJulianaSkill::SkillJulianaSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    aiArea = near(kRing);
}

Act SkillJulianaSkill::act(BoardCell*) {
    auto& minis = minisOf(owner);
    owner->playAni("sk_ready");
    for (const auto& mini : minis) mini->playAni("sk_ready");
    co_await wait(0.5f);
    const float pause = isSuper() ? 0.1f : 0.2f;
    // Each helper leaves the list before its blast, so the loop ends even when one is skipped.
    while (!minis.empty()) {
        const Weak<HeroJulianaMini> mini = minis.back();
        minis.pop_back();
        if (!mini->anchor) continue;  // thrown off the board
        co_await blowUp(mini);
        const Cells cells = mini->getCell()->getNeighbors();
        const int extra = owner->checkMultiShot(cells, mini->atk);
        explodeTargets(cells, owner->caculateDamage(strengthOf(mini->atk), extra), hitKind);
        mini->leave();
        co_await wait(pause);
    }
    co_await wait(isSuper() ? 0.3f : 0.2f);
    co_await blowUp(owner);
    const Cells cells = here()->getNeighbors();
    explodeTargets(cells, damageOver(cells, strengthOf(power)), hitKind);
    owner->toIdle();
}

/// Opens; the blast comes at the end of it.
Act SkillJulianaSkill::blowUp(Weak<BlockBase> unit) {
    // Deals no damage itself; the caller does that when the second is over. Helpers and Juliana
    // can both be passed, because both have a sk_ready_open motion.
    unit->playAni("sk_ready_open");
    fx("cha_027_fx_01/juliana_sk_fx", unit->getCell());
    playFx("SE/cha_027_juliana_sk_bomb.mp3");
    co_await wait(1);
}

}  // namespace RV
