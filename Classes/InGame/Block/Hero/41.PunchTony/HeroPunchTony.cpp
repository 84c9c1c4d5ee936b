/*
 * Runs a hero who hits one cell at a time and can knock an enemy hero out of its cell. For the
 * attack, attackReady draws whether a second punch follows, and act reads the result from
 * passiveActive. The skill strikes first and, if an enemy hero is still standing there, goes on to
 * knockOut, which sends it flying, runs a shock along the cells behind it and ends in putBack.
 * Between sendFlying and putBack the hero has no cell, so that sequence has to run to its end.
 */
#include "Classes/InGame/Block/Hero/41.PunchTony/HeroPunchTony.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_idle", "sk_idle"}};

}  // namespace

constexpr HeroLook HeroPunchTony::kLook{.id = 41,
                                        .attack = {"attack_01", "attack_02", "attack_03", "attack_04", "attack_05"},
                                        .sk = {"sk_01", "sk_02", "sk_03", "sk_04", "sk_05"},
                                        .more = kMotions,
                                        .hurt = "SE/cha_041_hurt.mp3",
                                        .pick = "SE/cha_041_pick.mp3",
                                        .sheets = "_fx_01",
                                        .sounds = "_attack _sk"};

void HeroPunchTony::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillPunchTonyAttack, SkillPunchTonySkill, SkillPunchTonySuperSkill>();
}

/// The draw is made whatever he does then.
void SkillPunchTonyAttack::attackReady() {
    // With psv(1, 1) at 0.25, a draw below 25 brings the second punch. The flag is written at
    // every call, so an earlier result doesn't carry over.
    owner->passiveActive = static_cast<float>(random_max(99)) < owner->psv(1, 1) * 100;
    Skill::attackReady();
}

Act SkillPunchTonyAttack::act(BoardCell* target) {
    // Raises him above the board for the length of the punches; addToLayer at the end puts him
    // back.
    owner->addToEffectLayer();
    co_await punch(target, power);
    if (owner->passiveActive) {
        co_await wait(0.5f);
        owner->passiveEffect();
        co_await followUp(punch(target, raised(power, owner->psv(1, 2))));
        owner->addLeagueStat(BattleStat::Attacks, -1);  // the league counts plain ones only
    }
    owner->addToLayer();
}

Act SkillPunchTonyAttack::punch(BoardCell* target, int strength) {
    playAttackAnimation(target);
    playFx("SE/cha_041_attack.mp3");
    const Weak<Node> fist =
        fx("cha_041_fx_01/cha_041_attack_fx", target, {.layer = Layer::SkillFx, .turn = dirTo(here(), target)});
    strike({target}, strength);
    // Holds the caller until the fist has finished, so the half second before a second punch
    // starts after that.
    co_await endOf(fist);
}

// --- the knock-out ---

SkillPunchTonySkill::SkillPunchTonySkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = aiArea = near(kRing);
}

Act SkillPunchTonySkill::act(BoardCell* target) {
    const auto whole = static_cast<float>(power);
    // With power 100 and sk(2) at 0.5, the super skill strikes with 150. The shock is a share of
    // that raised value: sk(1) at 0.5 makes it 75.
    const float strength = isSuper() ? whole + whole * owner->sk(2) : whole;
    // Must be settled before the strike, which can empty the cell. Wide heroes take the hit but
    // are not sent flying.
    const bool isRival = target->hasHero() && !owner->isAlly(target->block) && !target->block->isWideBlock();
    playThenIdle(motionTo("sk", here(), target));
    owner->setDirection(target);
    playFx("SE/cha_041_sk.mp3");
    fx("cha_041_fx_01/cha_041_sk_fx", target, {.turn = dirTo(here(), target)});
    co_await wait(0.65f);
    strike({target}, static_cast<int>(strength));
    if (!isRival) co_return co_await wait(0.5f);
    // The strike may have removed the hero, and then there is nobody to send off.
    if (!target->block || target->block->isOverWhelmBlock()) co_return co_await wait(0.2f);
    co_await knockOut(target, static_cast<int>(strength * owner->sk(1)));
}

Act SkillPunchTonySkill::knockOut(BoardCell* target, int shock) {
    const Dir dir = dirTo(here(), target);
    // The cells behind the target, without the target itself. At the edge of the board there are
    // none: the shock hits nothing, and the hero flies off from its own cell.
    const Cells beyond = line(target, dir);
    const int damage = damageOver(beyond, shock);
    // Kept because sendFlying clears the cell, after which target no longer leads to the hero.
    const Weak<BlockBase> hero = target->block;
    sendFlying(*hero, beyond.empty() ? target : beyond.back(), dir, static_cast<int>(beyond.size()));
    for (BoardCell* cell : beyond) {
        if (cell->block) cell->block->explode(owner, cell, damage, hitKind);
        // The shock moves on a cell every 0.1 seconds, the same time that sendFlying allows for a
        // cell.
        co_await wait(0.1f);
    }
    co_await wait(0.5f);
    co_await putBack(hero, target);
}

/// Over so many cells to the last one, and on until it is out of sight, with smoke behind it.
void SkillPunchTonySkill::sendFlying(BlockBase& hero, const BoardCell* last, Dir dir, int cells) {
    const auto [x, y] = kSteps[dir];
    const Vec2 way = Vec2{static_cast<float>(x), static_cast<float>(y)} * kCell;
    const bool isStraightUpOrDown = x == 0, isSideways = y == 0;
    const Vec2 end = last->position + way * (isStraightUpOrDown ? 5.0f : 3.0f);
    // With three cells behind the target, a sideways flight goes three steps past the last one in
    // (3 + 3) * 0.1 = 0.6 seconds, and one straight up or down goes five steps past it in 0.8. A
    // diagonal one goes three steps past but also takes 0.8.
    const float seconds = static_cast<float>(cells + (isSideways ? 3 : 5)) * 0.1f;
    hero.clearBoardCell();
    hero.hidePlatForm();
    hero.node->run(moveTo(hero.node, end, seconds, easeIn(2)));
    // The smoke hangs on a node of its own that makes the same flight. Start, end, seconds and
    // easing must match the hero's, or the puffs drift away from it; the shift keeps them one cell
    // behind.
    Node* trail = board().layer(Layer::Fx)->add(make());
    trail->position = hero.node->position;
    trail->rotation = degreesOf(dir) + 180;
    leavePuffs(trail, {.folder = "cha_041_fx_01", .name = "cha_041_attack_smoke_fx", .scatter = 0, .shift = -way});
    trail->run(fly(trail, end, {.seconds = seconds, .ease = easeIn(2)}));
}

/// Where there is no colour block, it comes back to where it stood.
Act SkillPunchTonySkill::putBack(Weak<BlockBase> hero, BoardCell* stood) {
    const auto isPlainBlock = [](const BoardCell* cell) { return cell->block && cell->block->isColorBlock(); };
    // Drawn after the shock has run, from the board as it is then.
    BoardCell* landing = drawCell(cellsWhere(board(), isPlainBlock));
    if (!landing) landing = stood;
    co_await wait(0.3f);
    board().putBack(hero, landing);
    AODInfo::checkAODState();
    co_await wait(0.4f);
}

}  // namespace RV
