/*
 * Sets up a hero with two forms who turns fallen enemy heroes into soldiers of his team. The
 * attack and both skills ask fallsTo before a hit and call raiseSoldier after it. The skills swing
 * first and call transform afterwards, so a change strengthens later hits and not the swing that
 * led to it. The shared state is passiveCount: transform raises it, and bonusOf and the attack
 * read it.
 */
#include "Classes/InGame/Block/Hero/17.SkullKing/HeroSkullKing.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

// The entry sk_01 points to a gd_ clip, unlike its neighbours, and the second table crosses over
// in the same way. The super skill plays it on the swing before the change.
constexpr HeroLook::Motion kFirstMotions[]{
    {"combo_on", "g_combo_on"},
    {"combo_ready", "g_combo_ready"},
    {"combo_start", "g_combo_start"},
    {"fail", "g_fail"},
    {"idle", "g_idle"},
    {"idle1", "g_idle1"},
    {"idle2", "g_idle2"},
    {"pick", "g_pick"},
    {"jump_01", "g_jump_01"},
    {"jump_02", "g_jump_02"},
    {"damaged", "g_damaged"},
    {"sk", "g_sk"},
    {"sk_01", "gd_sk_01"},
    {"win", "g_win"},
};
constexpr HeroLook::Motion kSecondMotions[]{
    {"combo_on", "gd_combo_on"},
    {"combo_ready", "gd_combo_ready"},
    {"combo_start", "gd_combo_start"},
    {"fail", "gd_fail"},
    {"idle", "gd_idle"},
    {"idle1", "gd_idle1"},
    {"idle2", "gd_idle2"},
    {"pick", "gd_pick"},
    {"jump_01", "gd_jump_01"},
    {"jump_02", "gd_jump_02"},
    {"damaged", "gd_damaged"},
    {"sk", "gd_sk"},
    {"sk_01", "g_sk_01"},
    {"win", "gd_win"},
};
constexpr HeroLook kSecondForm{
    .id = 17,
    .attack = {"gd_attack_01", "gd_attack_02", "gd_attack_03", "gd_attack_04", "gd_attack_05"},
    .more = kSecondMotions};

/// What he gains by the changes so far.
float bonusOf(const BlockChar& king) {
    // The bonus is worked out from the whole count each time. With sk(1) at 0.1, two changes give
    // 0.2.
    return static_cast<float>(king.passiveCount) * king.sk(1);
}

/// Asked before the hit: by then the victim has gone.
bool fallsTo(const BlockChar& king, const BoardCell* cell, int damage) {
    // hasHero comes first, so an empty cell is never asked for the HP of its block. Allies don't
    // count as fallen.
    return cell->hasHero() && cell->block->hp < damage && !king.isAlly(cell->block);
}

/// On the cell of the fallen, or in place of a block when somebody else stands there by now.
void raiseSoldier(const BlockChar& king, BoardCell* cell) {
    constexpr int kSoldier = 61;
    if (cell->hasHero()) return;  // survived after all
    // Must be noted before cell is replaced by a drawn one, because the end of the function still
    // needs to know whether the soldier had to go elsewhere.
    const bool isTaken = cell->hasBlock();
    if (isTaken) cell = drawCell(cellsWhere(*cell->board, holdsColor));
    BlockGimic* soldier = plant(kSoldier, cell, {.team = king.team});
    if (!soldier) return;
    // maxTurn has to be set before resetRemainTurn, which starts the soldier's count anew.
    soldier->maxTurn = 1;
    soldier->resetRemainTurn();
    soldier->idle();  // in the pose of whoever acts next
    soldier->skAtk = scaled(king.atk, king.psv(1, 1));
    // HP and maximum get the same share of the king's maxHp, so the soldier starts with a full
    // bar.
    soldier->hp = soldier->maxHp = scaled(king.maxHp, king.psv(1, 2));
    soldier->attackable = true;
    soldier->hpBar->changeType(king.isPlayer() ? 1 : 2);
    soldier->updateHpBarImmediately();
    if (!isTaken) return;
    cell->board->showText("fx_text_suffle", cell->position + Vec2{0, kCell / 2}, "SHUFFLE", 117);
    soldier->blinkBlink();
}

}  // namespace

constexpr HeroLook HeroSkullKing::kLook{
    .id = 17,
    .attack = {"g_attack_01", "g_attack_02", "g_attack_03", "g_attack_04", "g_attack_05"},
    .more = kFirstMotions,
    .hurt = "SE/cha_017_skullking_hurt.mp3",
    .pick = "SE/cha_017_skullking_pick.mp3",
    .sheets = "_fx_01_gold/Fx_skullking_attack_gold _fx_01_green/Fx_skullking_attack _fx_02/Fx_skullking_sk",
    .sounds = "_skullking_attack _skullking_sk"};

void HeroSkullKing::init() {
    BlockChar::init();
    wear(kLook);
    toIdle();
    arm<SkillSkullKingAttack, SkillSkullKingSkill, SkillSkullKingSuperSkill>();
}

void HeroSkullKing::transform() {
    wear(kSecondForm);
    toIdle();
    // The look changes even when the limit is reached; the count and bonuses then stay as they
    // are. With sk(2) at 3, the first three changes count and a fourth doesn't.
    if (static_cast<float>(passiveCount) >= sk(2)) return;
    ++passiveCount;
    getBuff();
    // The old entry is erased before the new one goes in, because bonusOf already covers all
    // changes. With sk(1) at 0.1 the second change leaves 0.2, not 0.1 and 0.2 side by side.
    eraseIncreaseComboAtkList(typeId);
    addIncreaseComboAtk(typeId, bonusOf(*this), -1);
    eraseIncreaseBlockAtkList(typeId);
    addIncreaseBlockAtk(typeId, bonusOf(*this), -1);
}

Act SkillSkullKingAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    owner->addToEffectLayer();
    playFx("SE/cha_017_skullking_attack.mp3");
    showAttackedTargets({target});
    // With power 100 and two changes, scaled gets 200 and sk(1), and its result is added to the
    // plain 100.
    const int damage = damageOver({target}, power + scaled(power * owner->passiveCount, owner->sk(1)));
    const bool falls = fallsTo(*owner, target, damage);
    explodeTargets({target}, damage, hitKind);
    if (falls) raiseSoldier(*owner, target);
    co_await wait(0.3f);
    owner->addToLayer();
    co_await wait(0.3f);
}

SkillSkullKingSkill::SkillSkullKingSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    aiArea = chainables();
}

Act SkillSkullKingSkill::act(BoardCell*) {
    swing(power);
    playThenIdle("sk");
    co_await wait(1.6f);
    owner->transform();
    co_await wait(0.15f);
}

/// Whoever stands on several cells is hit on each.
void SkillSkullKingSkill::swing(int strength) {
    const Cells cells = around(here(), kCrossFirst);
    showAttackedTargets(cells);
    const int damage = damageOver(cells, raised(strength, bonusOf(*owner)));
    for (BoardCell* cell : cells) {
        if (!cell->block) continue;
        // Asked again for each cell, just before its hit, since an earlier cell of the same unit
        // may already have cost it HP.
        const bool falls = fallsTo(*owner, cell, damage);
        cell->block->explode(owner, cell, damage, hitKind);
        if (falls) raiseSoldier(*owner, cell);
    }
    fx("cha_017_fx_02/skullking_sk_fx", here());
    playFx("SE/cha_017_skullking_sk.mp3");
}

void SkillSkullKingSuperSkill::attackReady() {
    queueRepeats(2);
    Skill::attackReady();
}

Act SkillSkullKingSuperSkill::act(BoardCell*) {
    // The count is 2 on the first swing and 1 on the last.
    const bool isLast = repeatsLeft() < 2;
    swing(isLast ? scaled(power, owner->sk(3)) : power);
    playThenIdle(isLast ? "sk" : "sk_01");
    co_await wait(1.7f);
    // The first swing ends here, so one use of the super skill brings one change and not two.
    if (!isLast) co_return;
    owner->transform();
    co_await wait(0.2f);
}

}  // namespace RV
