/*
 * Strikes one cell with the attack, which also leaves a lasting wound in the league, and with the
 * skills hits two or three targets at the same time. chooseTargets fills the list from the weakest
 * enemies and, when these run out, from neutral blocks. The hero is then hidden while dashAt and
 * showStrikes draw him at each target. The super skill strikes those who are still alive a second
 * time. The order of candidates and the random draws decide who is hit, so changing either changes
 * the outcome.
 */
#include "Classes/InGame/Block/Hero/15.Red/HeroRed.h"

#include <algorithm>
#include <cmath>

#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_wait", "sk_wait"}, {"sk_idle", "sk_idle"}};

/// How a dash in each direction looks, by `Dir`. Poses are placed in cells from the middle of the target.
struct Dash {
    const char *run, *pose;
    Vec2 at;
    Facing facing = Facing::Right;
};
// Indexed directly by the value of a Dir, so the rows must keep the order of that enum. Rows
// without a facing look right.
constexpr std::array<Dash, 8> kDashes{{
    {"cha_015/sk_run_03", "cha_015/sk_03", {1, -0.5f}, Facing::Left},
    {"cha_015/sk_run_03", "cha_015/sk_03", {-1, -0.5f}},
    {"cha_015/sk_run_06", "cha_015/sk_06", {-0.5f, -1}},
    {"cha_015/sk_run_01", "cha_015/sk_01", {-0.5f, 0.5f}},
    {"cha_015/sk_run_05", "cha_015/sk_05", {1, -1}, Facing::Left},
    {"cha_015/sk_run_05", "cha_015/sk_05", {-1, -1}},
    {"cha_015/sk_run_04", "cha_015/sk_04", {1, 0}, Facing::Left},
    {"cha_015/sk_run_04", "cha_015/sk_04", {-1, 0.5f}},
}};

/// Groups units of equal HP. Which of them is struck follows from this order, on every device.
Units grouped(Units units) {
    for (auto unit = units.begin(); unit != units.end(); ++unit) {
        const auto isEqual = [hp = (*unit)->hp](const BlockBase* other) { return other->hp == hp; };
        // Looks backwards for the last earlier unit of the same HP and gives the position behind
        // it, or the beginning if there is none.
        const auto behind = std::find_if(std::reverse_iterator(unit), units.rend(), isEqual).base();
        // Moves the unit behind that equal if the front has its HP too, else to the very front.
        // Units a and b with 10 HP, then c and d with 20, end as c, d, a, b. Only the part up to
        // this unit shifts, so the loop goes on with the right one.
        std::rotate(isEqual(units.front()) ? behind : units.begin(), unit, unit + 1);
    }
    return units;
}

/// Among equals the last.
BlockBase* takeWeakest(Units& units) {
    // min_element keeps the first of equals, and reading backwards makes that the last one. The
    // list must not be empty, which chooseTargets checks before the call.
    const auto weakest = std::min_element(units.rbegin(), units.rend(), [](auto* a, auto* b) { return a->hp < b->hp; });
    BlockBase* unit = *weakest;
    // The base of a reverse iterator lies one place further on, so it takes the step of next to
    // erase the very unit that was found.
    units.erase(std::next(weakest).base());
    return unit;
}

// Accepts null, so a cell from the board can be passed in unchecked.
bool isNeutral(const BoardCell* cell) {
    return cell && cell->isNormalCell() && cell->block && !cell->block->team;
}

constexpr Wound kCut{.icon = 2, .hitKind = 1};

}  // namespace

constexpr HeroLook HeroRed::kLook{.id = 15,
                                  .attack = {"attack_06", "attack_05", "attack_01", "attack_04", "attack_03"},
                                  .sk = {"sk_06", "sk_05", "sk_01", "sk_04", "sk_03"},
                                  .more = kMotions,
                                  .hurt = "SE/cha_015_red_hurt.mp3",
                                  .pick = "SE/cha_015_red_pick.mp3",
                                  .sheets = "_fx_01",
                                  .sounds = "_red_attack _red_sk_end _red_sk_attack"};

void HeroRed::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillRedAttack, SkillRedSkill, SkillRedSuperSkill>();
}

// --- the attack ---

Act SkillRedAttack::act(BoardCell* target) {
    const float angle = getDegree(here()->position, target->position);
    playAttackAnimation(target);
    const Weak<Node> cut = fx("cha_015_fx_01/damaged", target);
    cut->rotation = angle;
    playFx("SE/cha_015_red_attack.mp3");
    fx("cha_015_fx_01/attack", here())->rotation = angle;
    if (target->block) strike({target}, power);
    // Takes whoever is in the cell after the strike, and wound itself copes with an empty one.
    if (stage().isTesselLeague()) wound(target->block);
    co_await endOf(cut);
}

void SkillRedAttack::wound(BlockBase* unit) {
    if (!unit || owner->isAlly(unit) || !unit->takesEffects) return;
    unit->addDOTDamage(kCut, scaled(power, owner->psv(1, 2)), static_cast<int>(owner->psv(1, 1)));
    owner->passiveEffect();
}

// --- the skills ---

SkillRedSkill::SkillRedSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
}

Act SkillRedSkill::act(BoardCell*) {
    Cells targets = chooseTargets(isSuper() ? 3 : 2);
    co_await wait(0.5f);
    owner->node->visible = false;
    // dashAt only starts a run and does not wait, so all the dashes happen together.
    for (const BoardCell* target : targets) dashAt(target);
    showAttackedTargets(targets);
    co_await wait(0.15f);
    showStrikes(targets);
    // Shields go before the explosion, so the first hit does not meet them.
    for (BlockBase* unit : unitsOn(targets)) unit->shieldOff();
    co_await wait(0.4f);
    explodeTargets(targets, owner->caculateDamage(power), hitKind);
    if (isSuper()) {
        // A unit without HP can still be on its cell here, so both the block and its HP are
        // checked before the second strike.
        std::erase_if(targets, [](const BoardCell* cell) { return !cell->block || cell->block->hp <= 0; });
        co_await wait(0.3f);
        showStrikes(targets);
        explodeTargets(targets, owner->caculateDamage(scaled(power, owner->sk(1))), hitKind);
        co_await wait(0.3f);
    }
    owner->node->visible = true;
    playFx("SE/cha_015_red_sk_end.mp3");
    fx("cha_015_fx_01/sk_damaged", here());
    co_await wait(1.5f);
}

Cells SkillRedSkill::chooseTargets(size_t count) const {
    Units heroes, gimmicks;
    for (BlockBase* unit : teams().getPossibleTargetUnitOfOtherTeam(owner->team)) {
        if (!unit->attackable) continue;
        if (unit->isHero()) heroes.push_back(unit);
        if (unit->isGimic()) gimmicks.push_back(unit);
    }
    Units candidates = grouped(heroes);
    // Gimmicks join only when there are too few heroes, but then they compete on HP. For two
    // targets, one hero with 500 HP and gimmicks with 100 and 300, both gimmicks are taken and the
    // hero is not.
    if (heroes.size() < count) {
        gimmicks = grouped(gimmicks);
        candidates.insert(candidates.end(), gimmicks.begin(), gimmicks.end());
    }
    Cells targets;
    for (size_t i = 0; i < count; ++i) {
        // Draws do not look at what was chosen before, so one block can come up twice. A null is
        // left out, and the list is then shorter than count.
        BoardCell* target = candidates.empty() ? drawBlock() : takeWeakest(candidates)->getCell();
        if (target) targets.push_back(target);
    }
    return targets;
}

/// Draws places until a block is there. Without any on the board there is no draw.
BoardCell* SkillRedSkill::drawBlock() const {
    constexpr int kLastColumn = 5, kFirstRow = 1, kLastRow = 6;
    const auto isWithin = [](const BoardCell* cell) {
        return cell->x <= kLastColumn && cell->y >= kFirstRow && cell->y <= kLastRow && isNeutral(cell);
    };
    // Tests the same columns and rows that the loop draws from. This is what guarantees that the
    // loop has something to find, so the bounds must change together.
    if (cellsWhere(board(), isWithin).empty()) return nullptr;
    for (;;) {
        const int x = kx::random(0, kLastColumn), y = kx::random(kFirstRow, kLastRow);
        if (BoardCell* cell = board().getCell(x, y); isNeutral(cell)) return cell;
    }
}

void SkillRedSkill::dashAt(const BoardCell* target) {
    // The direction depends on here(), so this and showStrikes agree as long as the hero keeps his
    // cell.
    const Dash& dash = kDashes[towards(target)];
    Node* runner = fxLoop(dash.run, here(), {.layer = Layer::SkillFx, .facing = dash.facing});
    runner->run(fly(runner, target->position, {.seconds = 0.3f}));
}

void SkillRedSkill::showStrikes(const Cells& targets) {
    for (const BoardCell* target : targets) {
        const Dir dir = towards(target);
        const Dash& dash = kDashes[dir];
        // The pose offset is given in cells: {1, -0.5f} is one whole cell along x and half a cell
        // back along y.
        fx(dash.pose, target, {.layer = Layer::SkillFx, .facing = dash.facing, .shift = dash.at * kCell});
        for (int i = 0; i < 2; ++i) {
            fx("cha_015_fx_01/sk_attack", target, {.layer = Layer::SkillFx, .turn = dir, .ahead = -0.5f});
        }
        playFx("SE/cha_015_red_sk_attack.mp3");
    }
}

/// The nearest of the eight directions.
Dir SkillRedSkill::towards(const BoardCell* target) const {
    constexpr std::array kRound{Right, DownRight, Down, DownLeft, Left, UpLeft, Up, UpRight};
    const long eighth = std::lround(getDegree(here()->position, target->position) / 45);
    // 90 degrees gives 2, which is Down, and 350 rounds to 8 and wraps to Right. A negative angle
    // works too: -45 gives -1, which turns into a huge unsigned number whose remainder by 8 is 7,
    // UpRight. That relies on the round having eight entries, a power of two.
    return kRound[static_cast<size_t>(eighth) % kRound.size()];
}

}  // namespace RV
