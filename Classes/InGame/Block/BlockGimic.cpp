/*
 * Builds gimmicks from the row of their kind and the "Gimmick" table, and handles their countdown,
 * hits and death. updateAttackTimes counts down and grants attacks once the countdown is over;
 * takeTurn runs act() on the board, then starts the countdown anew and realigns. A hit that is
 * felt wears down HP, or ends the unit at once if it has none. The number over the unit follows
 * remainTurn through updateRemainTurn.
 */
#include "Classes/InGame/Block/BlockGimic.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"

namespace RV {

bool isWayOut(const BlockBase& unit) {
    return unit.isGimic(kRedPortal) || unit.isGimic(kBluePortal) || unit.isGimic(kOpenDoor);
}

std::unique_ptr<BlockBase> BlockGimic::create(int id) {
    const GimicKind* kind = GimicKind::find(id);
    if (!kind) return nullptr;
    auto unit = kind->make();
    unit->turnLabelColor = kWhite;
    unit->animationPath = "animation/" + kind->folder + "/";
    unit->motions = kind->motions;
    unit->sounds = kind->sounds;
    unit->facing = unit->defaultFacing = kind->drawnFacing;
    unit->countsForMultiShot = kind->countsForMultiShot;
    return unit;
}

void BlockGimic::initStatus() {
    // The row is looked up by typeId, which must be set before this runs.
    const Row row("Gimmick", typeId);
    hp = maxHp = row.i("HP");
    skAtk = row.i("SK_ATK");
    remainTurn = maxTurn = row.i("SK_TURN");
    score = row.i("SCORE");
    giveSkPoint = row.i("GIVE_SK_POINT");
    skParam = {row.f("PARAM_1"), row.f("PARAM_2"), row.f("PARAM_3")};
    width = height = row.i("SIZE") == 2 ? 2 : 1;
    falls = row.i("DROP") == 1;
    respawns = row.i("RESPAWN") != 0;
    stays = row.i("STAY") != 0;
    attackable = row.i("ATK_TARGET") != 0;
    takesEffects = row.i("ADD_EFFECT_TARGET") != 0;
    feelsAreas = row.i("AREA_EFFECT_TARGET") != 0;
    // The gauge is hung on `node`, so a kind with a bar needs its node by now.
    if (const int look = kindRow().hpBar) addHpBar(look);
}

// The empty row spares callers a null test: it has no bar, no motions, and hurtBy is Anyone.
const GimicKind& BlockGimic::kindRow() const {
    static const GimicKind kNone{};
    const GimicKind* row = isGimic() ? GimicKind::find(typeId) : nullptr;
    return row ? *row : kNone;
}

// --- hits ---

void BlockGimic::onHit(BlockBase* attacker, BoardCell*, int damage, int) {
    const HurtBy hurtBy = kindRow().hurtBy;
    if (hurtBy == HurtBy::Nobody || (hurtBy == HurtBy::Enemies && isAlly(attacker))) return;
    if (hasHp()) applyDamage(damage);
    if (!hasHp() || hp <= 0) return die(attacker);
    playSoundFx("damaged");
    playAni("damaged", [this] { startIdleCycle(); });
}

void BlockGimic::drop(BlockBase* unit, BoardCell*) {
    if (kindRow().wantsOut) die(unit);
}

void BlockGimic::showDeath() {
    playSoundFx("dead");
    if (motions.contains("dead")) return BlockBase::showDeath();
    const auto& [folder, name, at] = kindRow().deathFx;
    const bool isMirrored = facing != defaultFacing;
    // Mirrored within one cell: a place a quarter of a cell from the left lands a quarter from the
    // right.
    const Vec2 place{isMirrored ? kCell - at.x : at.x, at.y};
    Node* effect = EffectCS::once(folder, name, node, place, [this] { explodeDone(); });
    effect->setZ(4);
    if (isMirrored) effect->scale.x = -effect->scale.x;
    // The effect hangs on `node` beside the visual, so it stays in sight while the visual is
    // hidden.
    setVisible(false);
}

// The id must have a row. Only type and motions change here; HP, sounds and countdown stay as they
// were.
void BlockGimic::become(int id) {
    typeId = id;
    motions = GimicKind::find(id)->motions;
}

// --- countdown ---

void BlockGimic::takeTurn() {
    beginAction();
    currentBoard()->run(perform());
}

Act BlockGimic::perform() {
    co_await act();
    resetRemainTurn();
    // The unit may have lost its cell during act(), so the board is not reached through it.
    currentBoard()->realign();
}

void BlockGimic::showAttack() {
    playSoundFx("sk");
    playAni("sk", [this] { toIdle(); });
}

void BlockGimic::updateAttackTimes() {
    if (!enabled) return;
    decreaseRemainTurn();
    // With remainTurn at 3 the third call reaches 0 and grants the attacks. Until resetRemainTurn
    // it may sink further, and the test still holds.
    if (remainTurn < 1) attackTimes = attackTimesPerTurn;
}

void BlockGimic::decreaseRemainTurn() {
    // While another block sits on this one, its countdown stands still.
    if (addOn) return;
    --remainTurn;
    updateRemainTurn();
}

void BlockGimic::resetRemainTurn() {
    remainTurn = maxTurn;
    updateRemainTurn();
}

void BlockGimic::showRemainTurn() {
    const TextStyle style{.font = JsonTable::getLocalFontName(), .size = 40, .outline = TextStyle::Outline{kBlack}};
    const Vec2 corner{0, kCell * static_cast<float>(height) + 6};
    turnLabel = addLabel(node, std::to_string(remainTurn), style, corner, 255, Align::LeftTop);
}

void BlockGimic::updateRemainTurn() {
    if (!turnLabel) return;
    turnLabel->setText(std::to_string(remainTurn));
    turnLabel->color = turnLabelColor;
}

}  // namespace RV
