/*
 * Strikes a line of two cells with the attack, and with the skills drops cages around the hero,
 * refills the board and then calls randomRespawn. The super skill shares the act of the normal
 * one, with raised power and a shield. The skill sets skipShuffle on its owner, and the hero
 * clears it when his team is next ready.
 */
#include "Classes/InGame/Block/Hero/13.Teo/HeroTeo.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk", "sk"}, {"ssk", "ssk"}};

}  // namespace

constexpr HeroLook HeroTeo::kLook{.id = 13,
                                  .attack = {"attack", "attack", "attack", "attack", "attack"},
                                  .more = kMotions,
                                  .hurt = "SE/cha_013_teo_hurt.mp3",
                                  .pick = "SE/cha_013_teo_pick.mp3",
                                  .sheets = "_fx_01 common_fx_03",
                                  .sounds = "_teo_attack_se _teo_ssk_shield"};

void HeroTeo::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillTeoAttack, SkillTeoSkill, SkillTeoSuperSkill>();
}

float HeroTeo::doPassivOnTeamReady() {
    // The check keeps the flag up while the other side gets ready, so it lasts through that side's
    // turn.
    if (isOurTurn()) skipShuffle = false;
    return 0;
}

Act SkillTeoAttack::act(BoardCell* target) {
    const Cells path = reach2({dirTo(here(), target)})(here());
    co_await flash(path);
    playAttackAnimation(target);
    playFx("SE/cha_013_teo_attack_se.mp3");
    const Weak<Node> spear =
        fx("cha_013_fx_01/cha_013_fx_attack", target, {.layer = Layer::SkillFx, .facing = owner->facing});
    const auto [full, part] = splitDamage(path, power, 0.8f);
    for (BoardCell* cell : path) {
        // Each cell explodes by itself because the damage differs: the front of the path takes the
        // part made with 0.8, the other cell the full value. Empty cells are skipped.
        if (cell->block) explodeTargets({cell}, cell == path.front() ? part : full, hitKind);
    }
    co_await endOf(spear);
}

SkillTeoSkill::SkillTeoSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = chainables();
}

Act SkillTeoSkill::act(BoardCell*) {
    Cells cells = around(here(), kCrossFirst);
    std::erase_if(cells, [](const BoardCell* cell) { return !cell->isNormalCell(); });
    // Worked out once, before the first cage falls, so victims who drop out do not change the
    // damage of later cages.
    const int damage = damageOver(cells, isSuper() ? raised(power, owner->sk(1)) : power);
    co_await wait(0.1f);
    playThenIdle("sk");
    showAttackedTargets(cells);
    co_await wait(0.25f);
    hideAttackedTargets();
    // Cells are taken from the back, so those that kCrossFirst puts in front are hit last. With no
    // normal cell around him the loop does not run, and skipShuffle stays as it was.
    for (; !cells.empty(); cells.pop_back()) {
        owner->skipShuffle = true;
        BoardCell* cell = cells.back();
        co_await dropCage(owner, cell, "common_fx_03/common_smoke_pop_01",
                          [=, this] { explodeTargets({cell}, damage, hitKind); });
    }

    float longest = 0;
    board().maskOn();
    // Both calls report into longest, and the wait below uses it so that the blocks have settled
    // before randomRespawn.
    board().align(&longest);
    board().spawn(&longest);
    if (isSuper()) co_await raiseShield();
    co_await wait(longest + 0.8f);
    co_await board().randomRespawn(Board::Return::Respawn);
    co_await wait(1);
    owner->hideSelectBox();
}

Act SkillTeoSkill::raiseShield() {
    co_await wait(0.4f);
    playFx("SE/cha_013_teo_ssk_shield.mp3");
    playThenIdle("ssk");
    owner->shieldOn(nullptr);
}

}  // namespace RV
