/*
 * Lets a hero stop a few hits at an HP floor, and gives him a plain strike and a skill that drops
 * a big totem, breaks it and lets one drawn from his bag act. land strikes the cells around and
 * plants small totems, breakTotem clears them away, and reachOut sends a touch to each side that
 * hurts, heals or fills a gauge. The bag belongs to the hero, so the normal and the super skill
 * draw from the same one. land leaves its nodes in bigTotem_ and smallTotems_, so it must be done
 * before breakTotem runs.
 */
#include "Classes/InGame/Block/Hero/48.Mandow/HeroMandow.h"

#include <algorithm>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_idle", "idle"}};
constexpr const char* kDrop = "SE/cha_048_sk_totem_drop.mp3";

// Five pictures serve eight sides: UpLeft shows picture 4 as UpRight does, and reachOut mirrors
// it.
struct Reach {
    Dir dir;
    int picture;
};
/// Those to the left are mirrored.
constexpr Reach kReaches[]{{Down, 1}, {DownRight, 2}, {Right, 3}, {UpRight, 4},
                           {Up, 5},   {UpLeft, 4},    {Left, 3},  {DownLeft, 2}};

}  // namespace

constexpr HeroLook HeroMandow::kLook{.id = 48,
                                     .attack = {"attack_04", nullptr, "attack_01", nullptr, "attack_03"},
                                     .sk = {"sk", "sk", "sk", "sk", "sk"},
                                     .more = kMotions,
                                     .hurt = "SE/cha_048_hurt.mp3",
                                     .pick = "SE/cha_048_pick.mp3",
                                     .sheets = "_fx_01 common_fx_01",
                                     .sounds = "_sk_totem_drop _attack _sk_voice _sk_totem_attack"};

void HeroMandow::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillMandowAttack, SkillMandowSkill, SkillMandowSuperSkill>();
    guards_ = static_cast<int>(psv(1, 1));
    // Worked out once, so the floor stays where it is however his HP changes later.
    hpFloor_ = hpShare(psv(1, 2));
}

void HeroMandow::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    if (guards_ > 0) {
        if (damage < 1) return;
        const bool isHarmless = untargetable || isShielded || isAlly(attacker);
        // With hp 500 and a floor of 300, a hit of 400 would leave 100, so one guard is spent and
        // 200 is passed on. At hp 250 he is below the floor already, and 0 is passed on. A hit
        // that ends exactly on the floor costs no guard.
        if (!isHarmless && hp - damage < hpFloor_) {
            --guards_;
            damage = std::max(0, hp - hpFloor_);
            passiveEffect();
            showStrike("common_fx_01/create_smoke", *getCellOrPrevCell());
        }
    }
    BlockChar::onHit(attacker, cell, damage, kind);
}

MandowTotem HeroMandow::drawTotem() {
    // Refilled only when a draw finds it empty; filling it sooner could bring a kind back before
    // the others have come.
    if (bag_.empty()) bag_ = kAllTotems;
    return kx::random_slice(bag_);
}

bool HeroMandow::mayStillDraw(MandowTotem totem) const {
    return contains(bag_, totem);
}

// --- the attack ---

Act SkillMandowAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    co_await flash({target});
    playFx("SE/cha_048_attack.mp3");
    fx("cha_048_fx_01/cha_048_attack_fx", target);
    // An empty cell still gets the effect, but there is nothing to hurt.
    if (target->block) explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(0.3f);
}

// --- the totems ---

SkillMandowSkill::SkillMandowSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    // The order matters: isColorBlock is asked only of a block that holdsColor has let through.
    area = everywhere([](const BoardCell* cell) { return holdsColor(cell) && cell->block->isColorBlock(); });
    aiArea = everywhere(&BoardCell::isChainable);
}

/// Among the most enemy heroes while a totem may strike them, else among the most allies.
BoardCell* SkillMandowSkill::selectSkillTarget() const {
    const bool seeksAllies = !static_cast<HeroMandow*>(owner)->mayStillDraw(MandowTotem::Attack);
    // One comparison serves both searches: it counts allies when seeksAllies is true and the
    // others when it is false.
    return boxWithMost(*owner, 1, [&](const BlockBase& unit) { return owner->isAlly(&unit) == seeksAllies; });
}

Act SkillMandowSkill::act(BoardCell* target) {
    playSkillAnimation(target);
    playFx("SE/cha_048_sk_voice.mp3");
    // Clears the cell for the totem, with no attacker and no damage of its own.
    if (target->block) target->block->explode(nullptr, nullptr, 0, kPlainHit);
    // Held by the board, so land runs on while this coroutine draws the totem and waits.
    board().hold(land(target, damageOver(around(target, kClockwiseFromTop), power)));
    const MandowTotem totem = static_cast<HeroMandow*>(owner)->drawTotem();
    // Heal is 2, so its art begins with "cha_048_fx_01/cha_048_sk_02_", and the steps below add
    // the part they show.
    const std::string art = kx::format("cha_048_fx_01/cha_048_sk_%02d_", static_cast<int>(totem));
    co_await wait(2);
    // Two seconds may be too short for land, whose first effect has its own length; breakTotem
    // needs the nodes that land stores.
    co_await board().endOfHeld();

    breakTotem(target, art);
    co_await wait(0.4f);
    fx(art + "idle", target, {.shift = kCorner});
    co_await wait(0.75f);
    // Worked out before the first touch, so all sides deal the same damage.
    const int damage = totem == MandowTotem::Attack ? damageOver(target->getNeighbors(), totemStrength()) : 0;
    const Weak<Node> shown = fxLoop(art + "idle2", target, {.shift = kCorner, .z = 1});
    co_await wait(1);
    co_await reachOut(target, totem, art, damage);
    if (totem == MandowTotem::Attack) board().showTextEffect();
    shown->remove();
    fx(art + "invisible", target, {.shift = kCorner});
    // The last touch starts 0.35 s into reachOut and lands 0.33 s later, at 0.68 s. reachOut ends
    // at 0.4 s, so this wait carries the skill to 0.8 s, past that touch.
    co_await wait(0.4f);
}

Act SkillMandowSkill::land(BoardCell* target, int damage) {
    co_await endOf(fx("cha_048/sk_totem_big_visible", target, {.shift = kCorner}));
    playFx(kDrop);
    bigTotem_ = fxLoop("cha_048/sk_totem_big_idle", target, {.shift = kCorner});
    Cells cells = around(target, kClockwiseFromTop);
    explodeTargets(cells, damage, hitKind);
    board().showTextEffect();
    // Filtered after the explosion, so walls and allies lose only their small totem; the list of
    // cells struck is not changed by it.
    std::erase_if(cells, [this](const BoardCell* cell) { return cell->isWall || owner->isAlly(cell->block); });
    for (const BoardCell* cell : cells) {
        smallTotems_.push_back(follow(fx("cha_048/sk_totem_small_visible", cell, {.shift = kCorner}),
                                      fxLoop("cha_048/sk_totem_small_idle", cell, {.shift = kCorner})));
    }
    co_await wait(0.15f);
    for (const BoardCell* cell : cells) fx("cha_048_fx_01/cha_048_totme_big_fx", cell, {.shift = kCorner});
}

void SkillMandowSkill::breakTotem(const BoardCell* target, const std::string& art) {
    playFx(kDrop);
    if (bigTotem_) bigTotem_->remove();
    for (const std::string& name : {art + "visible", std::string("cha_048/sk_totem_big_broken"),
                                    std::string("cha_048_fx_01/cha_048_totem_broken_fx")}) {
        fx(name, target, {.shift = kCorner});
    }
    // The exchange leaves the member empty, so the next use of the skill starts without old
    // totems.
    for (const Weak<Node>& small : std::exchange(smallTotems_, {})) {
        if (small) small->run(thenRemove(small, fadeOut(small, 0.2f)));
    }
}

Act SkillMandowSkill::reachOut(BoardCell* target, MandowTotem totem, const std::string& art, int damage) {
    for (const auto& [dir, picture] : kReaches) {
        // Up and Down have no sideways step and are not mirrored. Mirrored art grows the other way
        // from its corner, hence the opposite shift in x.
        const bool isLeft = kSteps[dir].x < 0;
        fx(art + kx::format("attack_%02d", picture), target,
           {.facing = isLeft ? Facing::Left : Facing::Right, .shift = {isLeft ? kCell / 2 : -kCell / 2, -kCell / 2}});
        playFx("SE/cha_048_sk_totem_attack.mp3");
        // At the edge of the board the arm is still shown, but there is no cell to touch.
        if (BoardCell* cell = target->neighbour(dir)) board().hold(touch(target, cell, totem, art, damage));
        co_await wait(0.05f);
    }
}

// Held touches go on after reachOut has returned, so art is taken by value rather than by
// reference.
Act SkillMandowSkill::touch(const BoardCell* from, BoardCell* cell, MandowTotem totem, std::string art, int damage) {
    co_await wait(0.33f);
    const bool isForAllies = totem != MandowTotem::Attack;
    // Asked after the wait, because the block may have changed meanwhile. The attack totem passes
    // over allies, the other two pass over everyone else.
    if (!cell->block || owner->isAlly(cell->block) != isForAllies) co_return;
    if (totem == MandowTotem::Spirit && !cell->hasHero()) co_return;
    fx(art + "attack_fx", cell)->rotation = kx::getDegree(from->position, cell->position) + 90;
    if (isForAllies) {
        bless(*cell->block, totem);
    } else {
        cell->block->explode(owner, cell, damage, kPlainHit);
    }
}

// touch sends just Heal and Spirit here, so whatever is not Heal fills the gauge.
void SkillMandowSkill::bless(BlockBase& ally, MandowTotem totem) const {
    if (totem == MandowTotem::Heal) {
        ally.healHpByPercent(owner->sk(2) * growth(), nullptr);
        return ally.healEffect();
    }
    // The fraction is cut off: 25 points with a growth of 1.5 make 37.
    ally.increaseSuperSkillGauge(static_cast<int>(owner->sk(3) * growth()));
    showSkillPoints(ally, *owner);
}

int SkillMandowSkill::totemStrength() const {
    // sk(1) is a share on top: skAtk 200, sk(1) 0.5 and a growth of 1.5 give 200 * 1.5 * 1.5 =
    // 450.
    return static_cast<int>(static_cast<float>(owner->skAtk) * (1 + owner->sk(1)) * growth());
}

}  // namespace RV
