/*
 * Sets up a hero who attacks along a line, sets diagonals on fire with his skills and can return
 * after a fall. waitForRevival puts on the waiting look, and doPassivOnTeamReady calls revive when
 * his team's turn comes; untargetable tells the two states apart. The attack and the skills hide
 * his node while the fire shows, and appear brings it back. The super skill also leaves damage
 * over time on the enemies.
 */
#include "Classes/InGame/Block/Hero/18.Efreet/HeroEfreet.h"

#include <algorithm>

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kAliveMotions[]{
    {"idle", "idle"},
    {"idle1", "idle1"},
    {"idle2", "idle2"},
    {"attack_born", "attack_born"},
    {"passive_broken", "passive_broken"},
    {"sk_flying", "sk_flying"},
};
// All three idle names lead to one clip, so toIdle shows the waiting pose whichever it picks.
constexpr HeroLook::Motion kWaitingMotions[]{
    {"idle", "passive_idle"},
    {"idle1", "passive_idle"},
    {"idle2", "passive_idle"},
    {"passive_start", "passive_start"},
};
constexpr HeroLook kWaiting{.id = 18, .more = kWaitingMotions};

constexpr const char* kFire = "cha_018_fx_01/Ifrit_attack_fx";

void appear(BlockBase* efreet) {
    efreet->node->visible = true;
    efreet->playAni("attack_born", [efreet] { efreet->toIdle(); });
}

// Polls once per tick until the fire node is gone. The weak reference makes that visible without
// keeping the node alive.
Act appearAfter(Weak<Node> fire, BlockBase* efreet) {
    while (fire) co_await nextTick();
    appear(efreet);
}

constexpr Wound kBurn{.icon = 1};

}  // namespace

constexpr HeroLook HeroEfreet::kLook{.id = 18,
                                     .attack = {"attack_01", "attack_01", "attack_01", "attack_01", "attack_01"},
                                     .more = kAliveMotions,
                                     .hurt = "SE/cha_018_efrit_hurt.mp3",
                                     .pick = "SE/cha_018_efrit_pick.mp3",
                                     .sheets = "_fx_01",
                                     .sounds = "_efrit_reborn _efrit_attack _efrit_sk"};

void HeroEfreet::init() {
    BlockChar::init();
    reviveCount = static_cast<int>(psv(1, 2));
    wear(kLook);
    arm<SkillEfreetAttack, SkillEfreetSkill, SkillEfreetSuperSkill>();
}

void HeroEfreet::updateAttackTimes() {
    // While he waits for revival his attack count is left alone.
    if (!untargetable) BlockChar::updateAttackTimes();
}

// --- death and revival ---

void HeroEfreet::waitForRevival() {
    // The look comes first because passive_start is listed in the waiting motions and not in the
    // living ones. The flags are read at once, without waiting for the clip to end.
    wear(kWaiting);
    playAni("passive_start", [this] {
        passiveEffect();
        toIdle();
    });
    readTargetFlags({"HeroTransform", typeId});
}

void HeroEfreet::revive() {
    BlockChar::revive();
    // The living look must be back before passive_broken is played, as the waiting motions don't
    // list it.
    wear(kLook);
    playFx("SE/cha_018_efrit_reborn.mp3");
    dots.clear();
    playAni("passive_broken", [this] { toIdle(); });
    hp = hpShare(psv(1, 1));
    updateHpBar();
    readTargetFlags({stage().isAdventure() ? "HeroAdventure" : "Hero", typeId});
}

float HeroEfreet::doPassivOnTeamReady() {
    // Without a revival the result is 0.3, with one it is 1. He stays down through the turns of
    // the other side.
    if (!untargetable || !isOurTurn()) return 0.3f;
    revive();
    return 1;
}

// --- the attack ---

Act SkillEfreetAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    owner->node->visible = false;
    playFx("SE/cha_018_efrit_attack.mp3");
    Node* fire = fx(kFire, here()->neighbour(dir), {.layer = Layer::SkillFx, .turn = dir, .ahead = -1});
    // Runs beside this act: the strike below doesn't wait for the fire to end, and he reappears
    // when it does.
    owner->node->run(appearAfter(fire, owner));
    strike(line(here(), dir), power);
    co_await wait(1);
}

// --- the skills ---

SkillEfreetSkill::SkillEfreetSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = everywhere(holdsColor);
    aiArea = rays(kReadingDiagonals);
}

/// Any block whose fire reaches the unit that it wants to hit.
BoardCell* SkillEfreetSkill::selectSkillTarget() const {
    const std::vector<CellMarker>& boxes = owner->attackBoxMarkers;
    if (boxes.empty() || !owner->aiTargetCell) return nullptr;
    // Diagonals work both ways, so the cells on those through the wanted unit are the ones whose
    // fire reaches it. For a unit at (4, 4), a marker at (2, 2) fits and one at (2, 3) doesn't.
    Cells cells = lines(owner->aiTargetCell, kReadingDiagonals);
    while (!cells.empty()) {
        // The drawn cell has to leave the list, or the loop would not end when no marker fits.
        BoardCell* cell = random_slice(cells);
        if (std::any_of(boxes.begin(), boxes.end(), [cell](const auto& box) { return box.cell == cell; })) return cell;
    }
    return nullptr;
}

Act SkillEfreetSkill::act(BoardCell* target) {
    // He stays hidden until appear is called after the burn; the flying effect takes his place
    // meanwhile.
    owner->node->visible = false;
    fx("cha_018/sk_flying", here(), {.shift = kCorner});
    co_await wait(1);
    fx("cha_018_fx_01/Ifrit_skill_fx", target, {.shift = {0, kCell / 4}});
    co_await wait(0.4f);
    burn(target);
    co_await wait(0.5f);
    appear(owner);
    hideAttackedTargets();
    co_await wait(0.3f);
}

void SkillEfreetSkill::burn(const BoardCell* middle) {
    const Cells cells = lines(middle, kReadingDiagonals);
    playFx("SE/cha_018_efrit_sk.mp3");
    strike(cells, power);
    for (const Dir dir : kReadingDiagonals) fx(kFire, middle, {.turn = dir});
    if (isSuper()) setOnFire(cells);
}

void SkillEfreetSkill::setOnFire(const Cells& cells) {
    // Units are looked up after the strike in burn, and those who aren't enemies are passed over.
    for (BlockBase* unit : unitsOn(cells)) {
        if (!owner->isEnemy(unit)) continue;
        unit->addDOTDamage(kBurn, scaled(power, owner->sk(2)), static_cast<int>(owner->sk(1)));
    }
}

}  // namespace RV
