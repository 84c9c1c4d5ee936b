/*
 * Runs a hero who slips off the board after her skill and returns on a drawn cell when her side's
 * turn begins. On turning weak she also splits off a decoy that heals her if it stands until then.
 * Attack, skills and decoy are coroutines with waits between their steps, so the board may have
 * changed each time they go on. isHidden_ ties the parts together: hideInTheShadows sets it,
 * setBoardCell ends it, and idling, attack-time updates and the decoy passive do nothing while it
 * is set.
 */
#include "Classes/InGame/Block/Hero/38.Tana/HeroTana.h"

#include <algorithm>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk", "sk"}, {"sk_invisible", "sk_invisible"}};
constexpr const char *kSmoke = "cha_038_fx_01/cha_038_skill_smoke", *kBlade = "SE/cha_038_sk_star_attack.mp3",
                     *kStep = "SE/cha_038_sk_start.mp3";

}  // namespace

constexpr HeroLook HeroTana::kLook{.id = 38,
                                   .attack = {"attack_up", "attack_up", "attack_down", "attack_down", "attack_down"},
                                   .sk = {"sk", "sk", "sk", "sk", "sk"},
                                   .more = kMotions,
                                   .hurt = "SE/cha_038_hurt.mp3",
                                   .pick = "SE/cha_038_pick.mp3",
                                   .sheets = "_fx_01",
                                   .sounds = "_sk_star_attack _sk_start action_hero_sk_tanker_wolfpop"};

std::vector<GimicKind> HeroTana::gimmicks() {
    return {{.id = GimicTanaIllusion::kId,
             .make = fresh<GimicTanaIllusion>,
             .folder = "cha_038",
             .motions = {{"idle", "idle1"}, {"idle2", "idle2"}, {"damaged", "damaged"}},
             .countsForMultiShot = true}};
}

void HeroTana::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillTanaAttack, SkillTanaSkill, SkillTanaSuperSkill>();
}

// --- in the shadows ---

/// Any cell brings her back, but for the walls on which the board asks after hidden units.
void HeroTana::setBoardCell(BoardCell* cell) {
    // The flag can only fall here, never rise. A null cell leaves it as it is, so being taken off
    // the board doesn't end the hiding.
    isHidden_ = isHidden_ && (!cell || cell->isWall);
    BlockChar::setBoardCell(cell);
}

void HeroTana::idle() {
    if (!isHidden_) BlockChar::idle();
}

void HeroTana::updateAttackTimes() {
    if (!isHidden_) BlockChar::updateAttackTimes();
}

void HeroTana::hideInTheShadows() {
    // Counts towards the limit in canHide: with an sk(2) of 2 she may hide at counts 0 and 1, and
    // is refused at 2.
    ++timesHidden_;
    isHidden_ = true;
    node->visible = false;
    clearBoardCell();
    currentBoard()->addToInvisibleBlocks(this);
}

void HeroTana::showFromTheShadows(BoardCell* cell) {
    currentBoard()->removeFromInvisibleBlocks(this);
    node->visible = true;
    // It is the new cell that ends the hiding, so this has to come before idle(), which does
    // nothing while isHidden_ is set.
    setDown(*this, cell);
    showStrike(kSmoke, *cell);
    idle();
}

float HeroTana::doPassivOnTeamReady() {
    if (!isOurTurn()) return 0;
    showMark();
    // The turn on which she comes back is spent on that alone; an illusion that still stands is
    // absorbed only when a later call finds her on the board. If no cell can be drawn she stays
    // hidden, and the next call tries again.
    if (!isHidden_) return absorbIllusion();
    BoardCell* cell = drawCell(currentBoard()->getColorBlockOrEmptyCells());
    if (!cell) return 0;
    showFromTheShadows(cell);
    return 1;
}

void HeroTana::showMark() const {
    const std::vector<BlockChar*> heroes = enemyHeroes(*this);
    // The mark is a type id and not a pointer, so it outlasts the unit. An id that no enemy hero
    // bears shows nothing.
    const auto marked =
        std::find_if(heroes.begin(), heroes.end(), [this](auto* hero) { return hero->typeId == markedHeroId; });
    if (marked != heroes.end()) showStrike("cha_038_fx_01/cha_038_passive_icon_idle", *(*marked)->getCell());
}

// --- the illusion ---

void HeroTana::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    // An enemy blow on Tana herself ends the illusion too, and with it the healing, since
    // absorbIllusion wants a live one.
    if (!isAlly(attacker) && illusion_ && illusion_->isLive()) illusion_->leave();
    BlockChar::onHit(attacker, cell, damage, kind);
}

float HeroTana::doPassivOnBeginRealign() {
    if (isHidden_) return 0;
    // Stores the new state and looks at the old, so only the step from healthy to weak counts.
    // With a threshold of half, falling from 60% to 40% leaves an illusion and falling on to 30%
    // doesn't; healing to 70% arms it again once a call here has seen it.
    const bool wasWeak = std::exchange(passiveActive, isRemainHPBelow(psv(1, 1)));
    if (wasWeak || !passiveActive) return 0;
    currentBoard()->hold(leaveIllusion());
    return isOurTurn() ? 2.5f : 1;
}

/// She and the illusion come out of the smoke on two drawn cells, if there are two. She may fall before that.
Act HeroTana::leaveIllusion() {
    co_await wait(0.3f);
    if (!anchor) co_return;
    showStrike(kSmoke, *getCell());
    node->visible = false;
    co_await wait(0.3f);
    // Shown again before the check for an early end, so that she can't stay unseen when the
    // coroutine stops here.
    if (node) node->visible = true;
    if (!anchor) co_return;
    // Both cells are drawn before either is used. With fewer than two she stays where she is,
    // without an illusion.
    const Cells cells = drawCells(currentBoard()->getColorBlockOrEmptyCells(), 2);
    if (cells.size() < 2) co_return;
    playFx("SE/action_hero_sk_tanker_wolfpop.mp3");
    illusion_ = plant<GimicTanaIllusion>(GimicTanaIllusion::kId, cells[0], {.team = team});
    if (illusion_) illusion_->poseAs(*this);
    setDown(*this, cells[1]);
    for (const BoardCell* cell : cells) showStrike(kSmoke, *cell);
    playAni("idle2", [this] { toIdle(); });
    passiveEffect();
}

float HeroTana::absorbIllusion() {
    if (!illusion_ || !illusion_->isLive()) return 0;
    const BoardCell& there = *illusion_->getCell();
    // The light starts from the illusion's cell, which has to be read before leave() makes it
    // vanish.
    Node* light =
        EffectCS::create("cha_038_fx_01", "cha_038_passive_heal", there.board->layer(Layer::Fx), there.position);
    illusion_->leave();
    currentBoard()->hold(recover(light));
    return 1;
}

Act HeroTana::recover(Weak<Node> light) {
    co_await wait(0.2f);
    co_await jumpTo(light, getCell()->position + Vec2{0, kCell / 2}, 0.4f, 200);
    light->remove();
    healEffect();
    healHpByPercent(psv(1, 2), nullptr);
}

// --- the attack ---

Act SkillTanaAttack::act(BoardCell* target) {
    // A reference, so the assignment after the blow changes the hero's own mark. Whether the
    // target was marked is settled first, since by then the blow may have emptied the cell.
    int& marked = static_cast<HeroTana*>(owner)->markedHeroId;
    const bool isMarked = target->hasHero() && target->block->typeId == marked;
    playFx(kBlade);
    playAttackAnimation(target);
    co_await wait(0.2f);
    fx("cha_038_fx_01/cha_038_attack_fx", target);
    // Counts the shadows she had before this blow: 3 of them at a psv(2, 2) of 10 hand 30 to
    // raised. One gained below helps from the next attack on.
    strike({target}, raised(power, static_cast<float>(owner->passiveCount) * owner->psv(2, 2)));
    co_await wait(0.5f);
    if (target->hasHero()) marked = target->block->typeId;
    // psv(2, 1) caps the shadows. At the cap the blow still lands and moves the mark, but adds
    // none.
    if (!isMarked || static_cast<float>(owner->passiveCount) >= owner->psv(2, 1)) co_return;
    gainShadow(target);
    co_await wait(0.6f);
}

void SkillTanaAttack::gainShadow(const BoardCell* target) {
    const int shadows = ++owner->passiveCount;
    owner->getBuff();
    EffectCS::addLabel(here(), formatText(localText("Ingame_Lang", "TANA_STACK"), {shadows}));
    Node* icon = fx("cha_038_fx_01/cha_038_passive_icon_stack", target);
    if (Node* place = getChild(icon, {"cha_038_icon_cc_tana_2", "Node_3"})) {
        addSpriteFrame(place, format("Resources/cha_038_passive/cha_038_icon_cc_tana_%d.png", shadows), {}, 0,
                       Align::Centre);
    }
}

// --- the skills ---

SkillTanaSkill::SkillTanaSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = near(kRing);
    aiArea = reach2(kCounterClockwiseDiagonals);
}

Act SkillTanaSkill::act(BoardCell* target) {
    HeroTana& tana = static_cast<HeroTana&>(*owner);
    playThenIdle("sk");
    playFx(kStep);
    // Runs beside this coroutine, so the wait below is counted from the start of the dash and not
    // from its end.
    board().run(showDash(target));
    co_await wait(1.6f);
    playFx(kBlade);
    strike({target}, isSuper() ? raised(power, owner->sk(1)) : power);
    co_await wait(0.9f);
    // Asked once and kept, so that the vanishing motion and the hiding after the next wait can't
    // disagree.
    const bool hides = tana.canHide();
    if (hides) {
        fx("cha_038_fx_01/cha_038_skill_vanish", here());
        tana.playAni("sk_invisible", false, {});
    }
    co_await wait(1);
    if (!hides) co_return;
    playFx(kStep);
    tana.hideInTheShadows();
}

Act SkillTanaSkill::showDash(BoardCell* target) {
    co_await endOf(fx("cha_038_fx_01/cha_038_skill_out_fx", here()));
    fx("cha_038_fx_01/cha_038_skill_in_fx", target);
}

}  // namespace RV
