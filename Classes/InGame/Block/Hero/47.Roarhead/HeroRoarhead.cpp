/*
 * Pairs a hero with a wolf that is planted beside him at the start, follows his jumps and bites
 * after each of his actions. The hero keeps the wolf weakly, and skills reach it through wolf(),
 * which gives null unless it is alive and on the current board. Each skill strikes first; the
 * stronger ones then feed the wolf and the hero, and the bite comes last.
 */
#include "Classes/InGame/Block/Hero/47.Roarhead/HeroRoarhead.h"

#include <algorithm>

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"idle2", ""}, {"sk_idle", "idle"}};

/// One or two steps away.
Cells within2(BoardCell* from) {
    Cells cells;
    for (const BoardCell* next : from->getNeighbors()) {
        for (BoardCell* cell : next->getNeighbors()) {
            // A cell two steps away can be reached through several neighbours, and the start
            // through each of them; the test keeps every cell once and the start out.
            const bool isNew = cell != from && !contains(cells, cell);
            if (isNew) cells.push_back(cell);
        }
    }
    return cells;
}

// The two halves take 0.4 together, as long as the flight in feed, so the meat is largest halfway.
Act toss(Weak<Node> meat) {
    co_await scaleTo(meat, {1.3f, 1.3f}, 0.2f);
    co_await scaleTo(meat, {0.5f, 0.5f}, 0.2f);
}

}  // namespace

constexpr HeroLook HeroRoarhead::kLook{.id = 47,
                                       .attack = {"attack_06", "attack_05", "attack_01", "attack_04", "attack_03"},
                                       .sk = {"sk_06", "sk_05", "sk_01", "sk_04", "sk_03"},
                                       .more = kMotions,
                                       .hurt = "SE/cha_047_hurt.mp3",
                                       .pick = "SE/cha_047_pick.mp3",
                                       .sheets = "_fx_01",
                                       .sounds = "_attack _sk _sk_heal _wolf_attack"};

std::vector<GimicKind> HeroRoarhead::gimmicks() {
    return {{.id = GimicRoarheadWolf::kId,
             .make = fresh<GimicRoarheadWolf>,
             .folder = "cha_047",
             .motions =
                 {{"idle", "wolf_idle"}, {"idle2", "wolf_idle2"}, {"damaged", "wolf_damaged"}, {"sk", "wolf_attack"}},
             .sounds = {{"damaged", "SE/gimmick_wolf.mp3"}},
             .hpBar = 1,
             .hurtBy = HurtBy::Enemies,
             .deathFx = kBones}};
}

void HeroRoarhead::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillRoarheadAttack, SkillRoarheadSkill, SkillRoarheadSuperSkill>();
}

/// The border of the board ends the search.
void HeroRoarhead::doPassivOnGameBegin() {
    for (const Dir dir : kColumnThenRow) {
        BoardCell* cell = getCell()->neighbour(dir);
        if (!cell) return;
        // When no wolf comes of it, the next direction is tried; the first success ends the loop,
        // so he has one wolf at most.
        wolf_ = plant<GimicRoarheadWolf>(GimicRoarheadWolf::kId, cell, {.team = team});
        if (wolf_) return wolf_->join(*this);
    }
}

/// The wolf follows to the cell before his own.
float HeroRoarhead::doPassivOnJumpDone() {
    const Cells& path = currentBoard()->path;
    // The path is tested for emptiness before its last cell is read. The wolf stays where it is
    // when that cell cannot be cleared.
    if (!wolf() || path.empty() || !clearCell(path.back())) return 0;
    wolf_->jumpTo(path.back());
    return 0.5f;
}

/// Even while it is on its way back to the board.
void HeroRoarhead::doPassivOnDead() {
    // wolf() would not do here, as it demands an anchor and so misses a wolf that is off its cell.
    // The board test spares one left in another room.
    if (wolf_ && wolf_->getCellOrPrevCell()->board == currentBoard()) wolf_->die();
}

GimicRoarheadWolf* HeroRoarhead::wolf() const {
    const bool isHere = wolf_ && wolf_->isLive() && wolf_->anchor && wolf_->anchor->board == currentBoard();
    return isHere ? wolf_ : nullptr;
}

// --- what all of his actions share ---

void SkillRoarhead::throwClaws(BoardCell* target, const std::string& art) {
    const float angle = kx::getDegree(here()->position, target->position);
    fx(art + "_cha_fx", target)->rotation = angle;
    fx(art + "_fx", here())->rotation = angle;
}

Act SkillRoarhead::sendWolf(const BoardCell* target) const {
    // The unit is remembered before the pause, not the cell, so the wolf goes after the one who
    // was struck even if it moves. If it is gone, bite gets an empty reference and looks for other
    // prey.
    const Weak<BlockBase> prey = target->block;
    co_await wait(0.5f);
    // Asked after the pause, because the wolf may have fallen during it.
    if (wolf()) co_await wolf()->bite(prey);
}

// --- the attack ---

Act SkillRoarheadAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/cha_047_attack.mp3");
    throwClaws(target, "cha_047_fx_01/cha_047_attack");
    if (target->block) strike({target}, power);
    co_await sendWolf(target);
}

// --- the skills ---

SkillRoarheadSkill::SkillRoarheadSkill(BlockChar* owner, int power, SkillKind kind)
    : SkillRoarhead(owner, power, kind) {
    area = aiArea = within2;
}

Act SkillRoarheadSkill::act(BoardCell* target) {
    playSkillAnimation(target);
    playFx("SE/cha_047_sk.mp3");
    throwClaws(target, "cha_047_fx_01/cha_047_skill");
    // A negative sk(3) counts as 0, so the super skill is not weaker than the plain one.
    strike({target}, isSuper() ? raised(power, std::max(0.0f, owner->sk(3))) : power);
    co_await wait(1);
    if (wolf()) co_await feed(wolf(), 0.3f);
    co_await feed(owner, 0.5f);
    co_await sendWolf(target);
}

Act SkillRoarheadSkill::feed(Weak<BlockBase> unit, float size) {
    if (!unit->isLive()) co_return;
    playFx("SE/cha_047_sk_heal.mp3");
    Node* meat = fxLoop("cha_047/sk_meat", here());
    meat->scale = {size, size};
    // Runs beside the flight below; awaiting it would let the meat swell in place before it flies.
    meat->run(toss(meat));
    co_await fly(meat, unit->getCell()->position, {.seconds = 0.4f, .height = 150});
    // Healing waits for the meat to land. The super skill takes its share from sk(2), the plain
    // one from sk(1).
    unit->healHpByPercent(owner->sk(isSuper() ? 2 : 1), nullptr);
    unit->healEffect();
    fx("cha_047_fx_01/cha_047_meat", unit->getCell(), {.shift = kCorner});
}

}  // namespace RV
