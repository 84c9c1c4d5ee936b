/*
 * Gives the wolf its strength from its hero and lets it jump, choose prey and bite. join must come
 * first, since it sets the health and the skAtk that each bite deals. bite prefers the prey it is
 * handed and otherwise asks findPrey for an enemy on a neighbouring cell.
 */
#include "Classes/InGame/Block/Hero/47.Roarhead/RoarheadWolf.h"

#include <algorithm>

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/Skill.h"
#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/InGame/Team/TargetList.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

void GimicRoarheadWolf::join(const BlockBase& hero) {
    constexpr int kEnemyBar = 2;
    showAIPlatform();
    if (!isPlayer() && hpBar) hpBar->changeType(kEnemyBar);
    hp = maxHp = hero.hpShare(hero.psv(1, 1));
    // A copy taken once: later changes to the hero's atk do not reach the wolf.
    skAtk = scaled(hero.atk, hero.psv(1, 2));
    updateHpBarImmediately();
}

void GimicRoarheadWolf::jumpTo(BoardCell* cell) {
    // Turned while the wolf is still on its old cell. The new cell is taken at once, and the node
    // catches up over 0.4.
    setDirection(cell);
    setBoardCell(cell);
    playAni("idle2", [this] { toIdle(); });
    node->run(engine::jumpTo(node, cell->position, 0.4f, 25, 1, easeInOut(2)));
}

Act GimicRoarheadWolf::bite(Weak<BlockBase> prey) {
    if (addOn) co_return;
    // The prey is tested first because an empty reference would match any empty neighbouring cell.
    const bool isNear = prey && isBeside(prey);
    BoardCell* target = isNear ? prey->getCell() : findPrey();
    if (!target) co_return;
    // Prey handed over gets two bites, a substitute one. Life is checked before each, as the wolf
    // may fall in the pause.
    for (int bites = isNear ? 2 : 1; bites > 0 && isLive(); --bites) {
        snap(target);
        co_await wait(0.4f);
    }
}

BoardCell* GimicRoarheadWolf::findPrey() const {
    const Units enemies = TargetList::createByBlock(
        {TargetKind::Hero, TargetKind::Boss, TargetKind::Gimmick, TargetKind::GimmickAttackable}, false,
        TargetSide::Others);
    const auto prey = std::find_if(enemies.begin(), enemies.end(), [this](auto* unit) { return isBeside(unit); });
    return prey == enemies.end() ? nullptr : (*prey)->getCell();
}

bool GimicRoarheadWolf::isBeside(const BlockBase* unit) const {
    const Cells cells = getCell()->getNeighbors();
    return std::any_of(cells.begin(), cells.end(), [unit](const BoardCell* cell) { return cell->block == unit; });
}

void GimicRoarheadWolf::snap(BoardCell* cell) {
    playFx("SE/cha_047_wolf_attack.mp3");
    playAni("sk", [this] { toIdle(); });
    setDirection(cell);
    Node* effect = showStrike("cha_047_fx_01/cha_047_wolf_fx", *cell);
    if (facing == Facing::Left) effect->scale.x = -effect->scale.x;
    const Vec2 way = cell->position - getCell()->position;
    // Dividing by the length makes the lunge 10 long at any distance: a way of (0, 120) becomes
    // (0, 10). lunge then moves back by the same amount.
    node->run(lunge(way * (10 / way.length())));
    hitEach(*this, {cell}, skAtk);
}

Act GimicRoarheadWolf::lunge(Vec2 way) {
    co_await moveBy(node, way, 0.1f);
    co_await wait(0.2f);
    co_await moveBy(node, way * -1, 0.1f);
}

}  // namespace RV
