/*
 * Runs a hero through a cycle of forms and lets her answer nearby attackers while she is herself.
 * A skill strikes the diagonals and hides her in a lamp; when the enemy's turn begins the lamp
 * gives way to a genie, and when her own side's turn begins the genie strikes all around and she
 * returns. form_ decides which step doPassivOnTeamReady takes, and each form wears its own look,
 * so motions must be played before or after become according to which look holds them. Answers are
 * noted in onHit and carried out at the next realign.
 */
#include "Classes/InGame/Block/Hero/46.Zard/HeroZard.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

// The counter motions are picked by direction in strikeBack. The two lamp motions at the end are
// played while she still wears this look, before she becomes the lamp.
constexpr HeroLook::Motion kMotions[]{
    {"counter_up", "attack_up"},
    {"counter_uplr", "attack_up_l"},
    {"counter_down", "attack_down"},
    {"counter_downlr", "attack_down_l"},
    {"counter_lr", "attack_l"},
    {"normalvisible", "y_nomal_lamp_visible"},
    {"supervisible", "y_super_lamp_visible"},
};

// --- what she wears in each form ---

constexpr HeroLook::Motion kZard[]{
    {"idle", "idle"},
    {"idle1", "idle1"},
    {"idle2", "idle2"},
    {"damaged", "damaged"},
    {"combo_on", "combo_on"},
    {"combo_ready", "combo_ready"},
    {"combo_start", "combo_start"},
};
// The idle and combo names all lead to one lamp motion, so code that plays them need not know the
// form. callGenie plays changeready and visible from here, before the genie's look is put on.
constexpr HeroLook::Motion kLamp[]{
    {"idle", "y_nomal_lamp_idle"},
    {"idle1", "y_nomal_lamp_idle"},
    {"idle2", "y_nomal_lamp_idle"},
    {"combo_on", "y_nomal_lamp_idle"},
    {"combo_ready", "y_nomal_lamp_idle"},
    {"combo_start", "y_nomal_lamp_idle"},
    {"changeready", "y_nomal_anubis_damaged_idle"},
    {"visible", "y_nomal_anubis_visible"},
    {"damaged", "y_nomal_lamp_damaged"},
};
constexpr HeroLook::Motion kSuperLamp[]{
    {"idle", "y_super_lamp_idle"},
    {"idle1", "y_super_lamp_idle"},
    {"idle2", "y_super_lamp_idle"},
    {"combo_on", "y_super_lamp_idle"},
    {"combo_ready", "y_super_lamp_idle"},
    {"combo_start", "y_super_lamp_idle"},
    {"changeready", "y_super_anubis_damaged_idle"},
    {"visible", "y_super_anubis_visible"},
    {"damaged", "y_super_lamp_damaged"},
};
// The attack entry is the motion endAsGenie waits for before she turns back.
constexpr HeroLook::Motion kGenie[]{
    {"idle", "y_nomal_anubis_idle"},       {"idle1", "y_nomal_anubis_idle"}, {"idle2", "y_nomal_anubis_idle"},
    {"damaged", "y_nomal_anubis_damaged"}, {"attack", "y_nomal_attack"},     {"changeready", ""},
};
constexpr HeroLook::Motion kSuperGenie[]{
    {"idle", "y_super_anubis_idle"},       {"idle1", "y_super_anubis_idle"}, {"idle2", "y_super_anubis_idle"},
    {"damaged", "y_super_anubis_damaged"}, {"attack", "y_super_attack"},     {"changeready", ""},
};
constexpr const char* kGenieHurt = "SE/cha_046_anubis_hurt.mp3";
/// By form.
constexpr std::array kForms{HeroLook{.id = 46, .more = kZard, .hurt = "SE/cha_046_hurt.mp3"},
                            HeroLook{.id = 46, .more = kLamp}, HeroLook{.id = 46, .more = kSuperLamp},
                            HeroLook{.id = 46, .more = kGenie, .hurt = kGenieHurt},
                            HeroLook{.id = 46, .more = kSuperGenie, .hurt = kGenieHurt}};

constexpr const char* kPop = "SE/action_hero_sk_tanker_wolfpop.mp3";

// Judged by class alone; where the striker stands is not looked at.
bool strikesFromNear(const BlockChar& hero) {
    using Class = BlockChar::ClassType;
    constexpr std::array kFromNear{Class::Warrior, Class::Assassin, Class::Supporter};
    return contains(kFromNear, hero.classType);
}

}  // namespace

constexpr HeroLook HeroZard::kLook{
    .id = 46,
    .attack = {"attack_up_l", "attack_up_l", "attack_down_l", "attack_down_l", "attack_down_l"},
    .more = kMotions,
    .hurt = "SE/cha_046_hurt.mp3",
    .pick = "SE/cha_046_pick.mp3",
    .sheets = "_fx_01 common_fx_03 common_fx_a_02",
    .sounds = "_anubis_hurt action_hero_sk_tanker_wolfpop _anubis_visible _anubis_attack _attack _sk"};

void HeroZard::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillZardAttack, SkillZardSkill, SkillZardSuperSkill>();
}

void HeroZard::become(Form form) {
    form_ = form;
    // The form's number is the index, so kForms must keep the order of the enum: Genie is 3 and
    // takes the fourth look. The look for Zard names her plain motions again because the other
    // forms point the same names elsewhere.
    wear(kForms[static_cast<size_t>(form)]);
    // Starts the idle of the new look at once, in place of whatever the old one was showing.
    idle();
}

void HeroZard::showSmoke() const {
    showStrike("common_fx_03/common_smoke_pop_01", *getCellOrPrevCell());
}

// --- she answers attacks ---

/// The draw is made for skills too, which she never answers.
void HeroZard::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    const BlockChar* striker = strikerToAnswer(*this, attacker, damage, kind);
    // As a lamp or genie she does not answer, nor to follow-up hits, nor during her own side's
    // turn.
    const bool mayAnswer =
        form_ == Form::Zard && striker && strikesFromNear(*striker) && kind != kFollowUpHit && !isOurTurn();
    if (mayAnswer) {
        // With psv(1, 1) at 0.25 the bound is 25: a draw of 24 succeeds and 25 fails.
        const bool isDrawn = static_cast<float>(random_max(99)) < psv(1, 1) * 100;
        if (isDrawn && striker->currentSkill == striker->attackSkill) offender_ = attacker;
    }
    BlockChar::onHit(attacker, cell, damage, kind);
}

float HeroZard::doPassivOnBeginRealign() {
    // Taking the offender out clears the field even when no answer follows, so one hit is answered
    // at most once.
    const Weak<BlockBase> offender = std::exchange(offender_, {});
    if (!offender || !offender->anchor) return 0;
    currentBoard()->hold(strikeBack(offender));
    return 1;
}

Act HeroZard::strikeBack(Weak<BlockBase> offender) {
    BoardCell* cell = cellOf(offender);
    if (!cell) co_return;  // another answer came first
    passiveEffect();
    // The motion is chosen from the two cells, so both must still be known here; the check above
    // sees to the offender's.
    playAni(motionTo("counter", getCell(), cell), [this] { toIdle(); });
    setDirection(cell);
    offender->explode(this, cell, scaled(atk, psv(1, 2)), kPlainHit);
    co_return;
}

// --- the lamp and the genie ---

Act HeroZard::hideInLamp(Form lamp) {
    co_await playToEnd("idle2");
    playFx(kPop);
    showSmoke();
    // Must run before become, since the lamp's look does not list these two motions.
    co_await playToEnd(lamp == Form::Lamp ? "normalvisible" : "supervisible");
    // Undoes the raise to the effect layer made at the start of the skill.
    addToLayer();
    become(lamp);
}

// Called for the turns of both sides. A lamp made in her own turn opens when the enemy's begins
// and returns 2.5; the genie strikes when her side's turn begins and returns 1.5. In every other
// case the result is 0.
float HeroZard::doPassivOnTeamReady() {
    if (!anchor) return 0;
    const bool isLamp = form_ == Form::Lamp || form_ == Form::SuperLamp;
    if (isLamp && !isOurTurn()) {
        currentBoard()->hold(callGenie());
        return 2.5f;
    }
    if (isLamp || form_ == Form::Zard || !isOurTurn()) return 0;
    currentBoard()->hold(strikeAsGenie());
    return 1.5f;
}

Act HeroZard::callGenie() {
    playAni("changeready");
    co_await wait(0.7f);
    showSmoke();
    playFx("SE/cha_046_anubis_visible.mp3");
    co_await playToEnd("visible");
    // The old form is read before it is replaced, so a super lamp yields a super genie.
    become(form_ == Form::Lamp ? Form::Genie : Form::SuperGenie);
}

Act HeroZard::strikeAsGenie() {
    addToEffectLayer();
    co_await wait(0.2f);
    facing = Facing::Right;
    // Chosen before endAsGenie is started, because that resets the form.
    const char* whirl =
        form_ == Form::Genie ? "cha_046_fx_01/cha_046_wheelwind" : "cha_046_fx_01/cha_046_wheelwind_red";
    showStrike(whirl, *getCell());
    playFx("SE/cha_046_anubis_attack.mp3");
    // Held by the board and not awaited, so the attack motion and the hits below run side by side.
    currentBoard()->hold(endAsGenie());
    const Cells cells = getCell()->getNeighbors();
    const int strength = genieStrength(), extra = checkMultiShot(cells, strength);
    hitEach(*this, cells, caculateDamage(strength, extra));
    co_await wait(0.3f);
    addToLayer();
}

Act HeroZard::endAsGenie() {
    co_await playToEnd("attack");
    playFx(kPop);
    showSmoke();
    become(Form::Zard);
}

// The share is added to the whole: at 0.5 skAtk is scaled by 1.5. The choice rests on currentSkill
// and not on the form, so that must still be the skill that made the lamp.
int HeroZard::genieStrength() const {
    const float share = sk(currentSkill == superSkSkill ? 3 : 1);
    return scaled(skAtk, 1 + share);
}

// --- the skills ---

Act SkillZardAttack::act(BoardCell* target) {
    playFx("SE/cha_046_attack.mp3");
    playAttackAnimation(target);
    owner->addToEffectLayer();
    fx("cha_046_fx_01/cha_046_attack_fx", target, {.facing = target->x < here()->x ? Facing::Left : Facing::Right});
    explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(1);
    owner->addToLayer();
}

SkillZardSkill::SkillZardSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = near(kCounterClockwiseDiagonals);
}

Act SkillZardSkill::act(BoardCell*) {
    Cells cells = around(here(), {UpRight, UpLeft, DownRight, DownLeft});
    // Filtered once, so the damage, the hits and the super skill's extra effects all use the same
    // cells.
    std::erase_if(cells, [](const BoardCell* cell) { return !cell->isNormalCell(); });
    owner->addToEffectLayer();
    playThenIdle("sk");
    playFx("SE/cha_046_sk.mp3");
    fx(isSuper() ? "cha_046_fx_01/cha_046_super_skill_fx" : "cha_046_fx_01/cha_046_skill_fx", here());
    explodeTargets(cells, damageOver(cells, isSuper() ? raised(power, owner->sk(2)) : power), hitKind);
    if (isSuper()) {
        co_await wait(0.25f);
        for (const BoardCell* cell : cells) fx("common_fx_a_02/cha_046_fx", cell);
    }
    co_await wait(1);
    const auto lamp = isSuper() ? HeroZard::Form::SuperLamp : HeroZard::Form::Lamp;
    // The change is handed to the board and outlives this act, which waits only 1.5 more.
    board().hold(static_cast<HeroZard*>(owner)->hideInLamp(lamp));
    co_await wait(1.5f);
}

}  // namespace RV
