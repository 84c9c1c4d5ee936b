/*
 * Sets up a hero whose attack hits a line of cells on both sides of her and whose skills hit the
 * enemy heroes with the most hp. The attack goes out towards the target, comes in from the
 * opposite side, and then moves her to her previous cell. Hits and effects run separately, and the
 * waits keep them in step. Both skills share one act and differ here only in strength().
 */
#include "Classes/InGame/Block/Hero/26.Amazon/HeroAmazon.h"

#include <algorithm>
#include <cmath>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"boomerang_idle", "boomerang_idle"}, {"boomerang_end", "boomerang_end"}};
/// How she runs: clockwise, from the right.
constexpr std::array kRuns{"passive_05", "passive_04", "passive_03", "passive_04",
                           "passive_05", "passive_02", "passive_01", "passive_02"};

// The sort is stable, so heroes with equal hp keep the order of enemyHeroes: hp of 300, 500 and
// 500 gives the two with 500. With no enemy hero the list is empty.
Cells strongestTwo(const BlockBase& unit) {
    std::vector<BlockChar*> heroes = enemyHeroes(unit);
    std::stable_sort(heroes.begin(), heroes.end(), [](auto* a, auto* b) { return a->hp > b->hp; });
    Cells cells;
    for (const BlockChar* hero : heroes) {
        if (cells.size() < 2) cells.push_back(hero->getCell());
    }
    return cells;
}

}  // namespace

constexpr HeroLook HeroAmazon::kLook{.id = 26,
                                     .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_02"},
                                     .more = kMotions,
                                     .hurt = "SE/cha_026_amazon_hurt.mp3",
                                     .pick = "SE/cha_026_amazon_pick.mp3",
                                     .sheets = "_fx_01",
                                     .sounds = "action_hero_atk_archer _amazon_attack _amazon_sk_start _amazon_sk"};

void HeroAmazon::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillAmazonAttack, SkillAmazonSkill, SkillAmazonSuperSkill>();
}

// --- the attack ---

Act SkillAmazonAttack::act(BoardCell* target) {
    // back points away from the target, so this line starts beside her and runs off behind her.
    // Reversed, it begins at the far end and comes in to her, as the boomerang does.
    const Dir back = dirTo(target, here());
    const Cells out = line(here(), dirTo(here(), target));
    Cells home = line(here(), back);
    std::reverse(home.begin(), home.end());
    Cells all = out;
    all.insert(all.end(), home.begin(), home.end());
    const auto [damage, raisedDamage] = splitDamage(all, power, 1 + owner->psv(1, 1));
    // Settled before the throw, so a hero who falls on the way out still raises the way back. Only
    // out is searched; a hero behind her changes nothing.
    const bool isRaised = std::any_of(out.begin(), out.end(), [](const BoardCell* cell) {
        return cell->hasHero() && !cell->block->isOverWhelmBlock();
    });

    playFx("SE/action_hero_atk_archer.mp3");
    owner->playAni(motionTo("attack", here(), target), false, {});
    owner->setDirection(target);
    owner->node->run(after(0.2f, [unit = owner] { unit->playAni("boomerang_idle"); }));
    co_await wait(0.1f);
    showThrow(back, isRaised);
    for (BoardCell* cell : out) {
        hitEach(*owner, {cell}, damage);
        co_await wait(0.1f);
    }
    for (BoardCell* cell : home) {
        if (isRaised && owner->isAttackable(cell->block)) fx("cha_026_fx_01/amazon_damag_fx", cell);
        hitEach(*owner, {cell}, isRaised ? raisedDamage : damage);
        co_await wait(0.1f);
    }
    co_await wait(0.3f);
    playThenIdle("boomerang_end");
    co_await wait(1);
    co_await stepBack();
}

/// The art flies to the left.
void SkillAmazonAttack::showThrow(Dir back, bool isRaised) {
    constexpr float kOffScreen = 890 / kCell;
    playFx("SE/cha_026_amazon_attack.mp3");
    fx("cha_026_fx_01/amazon_attack_fx", here(), {.turn = back});
    const char* home = isRaised ? "cha_026_fx_01/amazon_attack_02_fx" : "cha_026_fx_01/amazon_attack_fx";
    fx(home, here(), {.turn = back, .ahead = kOffScreen});
}

/// To the cell where she was before, if it is free.
Act SkillAmazonAttack::stepBack() {
    BoardCell* home = owner->getPrevCell();
    if (!home || !home->isEmptyBlock()) co_return;
    const auto cells = static_cast<float>(cellsBetween(here()->position, home->position));
    // Eighths of a circle: 93 degrees rounds to 2, and 350 rounds to 8, which the remainder turns
    // back into 0.
    const long way = std::lround(getDegree(here()->position, home->position) / 45) % std::ssize(kRuns);
    owner->node->visible = false;
    // Directions 3 to 5 reuse the drawings of 1, 0 and 7, mirrored, so five drawings serve eight
    // directions.
    Node* run = fxLoop(std::string("cha_026/") + kRuns[way], here(),
                       {.facing = way > 2 && way < 6 ? Facing::Left : Facing::Right});
    co_await fly(run, home->position, {.seconds = 0.1f * cells});
    // Moved while still hidden, so that she reappears in the new cell.
    setDown(*owner, home);
    owner->node->visible = true;
    co_await wait(0.2f * cells);
}

// --- the skills ---

SkillAmazonSkill::SkillAmazonSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    // Chosen anew at each call by the function that act uses too, whatever cell is passed in.
    area = [owner](const BoardCell*) { return strongestTwo(*owner); };
    aiArea = everywhere(&BoardCell::isChainable);
}

int SkillAmazonSkill::strength() const {
    return isSuper() ? scaled(power, 1 + owner->sk(1)) : power;
}

Act SkillAmazonSkill::act(BoardCell*) {
    const Cells targets = strongestTwo(*owner);
    const Vec2 corner = screenPoint({0, 1});
    // The distance to the corner sets the pace of the flights: 6 cells give 0.3 seconds up, and
    // 0.1 * 5 = 0.5 seconds for the return.
    const auto way = static_cast<float>(cellsBetween(here()->position, corner));
    showAttackedTargets(targets);
    Node* boomerang = fxLoop("cha_026_fx_01/amazon_sk_idle", here());
    playFx("SE/cha_026_amazon_sk_start.mp3");
    owner->playAni("attack_up", false, {});
    co_await wait(0.2f);
    hideAttackedTargets();
    owner->playAni("boomerang_idle");
    co_await fly(boomerang, corner, {.seconds = 0.05f * way, .ease = easeIn(2)});
    co_await wait(0.1f + 0.05f * way);

    const int damage = owner->caculateDamage(strength());
    // A forecast, made while the targets still stand in their cells. Damage equal to hp kills; a
    // shielded hero does not count.
    const bool kills = std::any_of(targets.begin(), targets.end(), [damage](const BoardCell* cell) {
        return cell->block->hp <= damage && !cell->block->isShielded;
    });
    co_await slash(targets, damage);
    // Looked up after the first slash, so it goes by the hp that is left. It may find nobody. The
    // extra slash leads to no further one.
    const BlockChar* last = kills ? weakestEnemyHero(*owner) : nullptr;
    if (last) {
        co_await wait(0.3f);
        co_await slash({last->getCell()}, owner->caculateDamage(strength()));
    }

    boomerang = fxLoop("cha_026_fx_01/amazon_skill_fx_node1_1", here());
    boomerang->position = screenPoint({1, 1});
    co_await fly(boomerang, here()->position, {.seconds = 0.1f * (way - 1), .ease = easeIn(2)});
    playThenIdle("boomerang_end");
    co_await wait(1.2f);
}

// targets is taken by value, so the coroutine keeps its own list through the waits.
Act SkillAmazonSkill::slash(Cells targets, int damage) {
    playFx("SE/cha_026_amazon_sk.mp3");
    for (const BoardCell* cell : targets) fx("cha_026_fx_01/amazon_sk", cell);
    co_await wait(0.9f);
    hitEach(*owner, targets, damage);
    co_await wait(0.5f);
}

}  // namespace RV
