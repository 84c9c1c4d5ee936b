/*
 * Plays the turns of the soldiers. Each act() is a coroutine: it shows the motion, finds its cells
 * or units, does its work and waits while the effects are seen. The fighters deal skAtk through
 * hitEach or hitAround, the summoner puts new units on the board, and the healer restores its own
 * side. Since units can vanish during a wait, those picked beforehand are held as Weak and looked
 * at again before anything is done to them.
 */
#include "Classes/InGame/Block/Gimic/Minions.h"

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Stage/Room.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

Node* addPicture(const std::string& file, const BoardCell& at) {
    const std::string path = "GUI_resource/INGAME_GUI/ingame_fx_image/" + file;
    return addSprite(at.board->layer(Layer::Fx), path, at.position, 4, Align::Centre);
}

}  // namespace

/// Its pose warns when it acts next.
void BlockMinion::idle() {
    // The entry is replaced before the base idle() runs, so that the base finds the pose which
    // fits the present turn count.
    motions["idle"] = kindRow().motions.at(remainTurn == 1 ? "idle_atk" : "idle");
    BlockGimic::idle();
}

Act BlockMinionWarrior::act() {
    showAttack();
    showStrike("minion_fx_001/01_minion_attack", *getCell());
    hitEach(*this, around(getCell(), kReading), skAtk);
    co_await wait(0.5f);
}

Act BlockMinionWizard::act() {
    showAttack();
    for (const Dir dir : {Left, Right}) {
        // A side without a neighbouring cell gets no lightning. The hit below is given both sides
        // in any case.
        if (getCell()->neighbour(dir)) showStrike("common_fx_a_01/lighting", *getCell())->rotation = degreesOf(dir);
    }
    hitEach(*this, lines(getCell(), {Left, Right}), skAtk);
    co_await wait(0.3f);
}

Act BlockMinionBomb::act() {
    // Null when there is no enemy; the turn then ends without a motion. Weak, because the target
    // may be gone before the bomb lands.
    const Weak<BlockBase> target = nearestOf(teams().getPossibleTargetUnitOfOtherTeam(team), *getCell());
    if (!target) co_return;
    showAttack();
    co_await lob(addPicture("bomb_01.png", *getCell()), target->getCell()->position);
    // Asked again after the flight. The bomb flew to the cell the target had at the throw, but the
    // hit goes to the cell it has now.
    if (target && target->anchor) {
        playFx("SE/action_hero_bomber_boom.mp3");
        hitAround(*this, target->getCell(), skAtk);
    }
    co_await wait(0.3f);
}

// --- archers ---

Act BlockMinionArcher::act() {
    for (const Weak<BlockBase>& target : chooseTargets()) {
        // The board holds the shot and it is not awaited here, so arrows overlap in the air. Three
        // arrows are handed over at 0, 0.2 and 0.4 s, and the closing wait, which starts at 0.6 s,
        // gives the last one time to arrive.
        currentBoard()->hold(shoot(target));
        co_await wait(0.2f);
    }
    co_await wait(kLobSeconds);
}

Act BlockMinionArcher::shoot(Weak<BlockBase> target) {
    showAttack();
    Node* arrow = addPicture("enemy_arrow_001.png", *getCell());
    if (arrow) arrow->rotation = -90;
    co_await lob(arrow, target->getCell()->position);
    // A target that has gone during the flight takes no hit, and neither does whoever may stand in
    // its old cell.
    if (target && target->anchor) hitEach(*this, {target->getCell()}, skAtk);
}

std::vector<Weak<BlockBase>> BlockMinionArcher::chooseTargets() const {
    Units enemies = teams().getPossibleTargetUnitOfOtherTeam(team);
    std::vector<Weak<BlockBase>> targets;
    while (!enemies.empty() && static_cast<int>(targets.size()) < arrows_) {
        targets.push_back(nearestOf(enemies, *getCell()));
        // The last enemy stays in the list so that it can take the arrows left over. With three
        // arrows and the enemies A (nearer) and B, the picks are A, then B, then B again. Without
        // enemies the loop does not start and no arrow is shot.
        if (enemies.size() > 1) std::erase(enemies, targets.back());
    }
    return targets;
}

// --- summoners ---

Act BlockMinionSummoner::act() {
    if (wavesLeft_ < 1) co_return;
    // Counted before the cells are looked up, so a wave is spent even when there is nowhere to
    // land.
    --wavesLeft_;
    Cells free = currentBoard()->landingCells(nullptr), chosen;
    // Two draws at most, fewer when the free cells run out. The later draw goes to the front and
    // gets its warrior first.
    for (int i = 0; i < 2 && !free.empty(); ++i) chosen.insert(chosen.begin(), random_slice(free));
    for (BoardCell* cell : chosen) {
        showAttack();
        throwSkull(*cell);
        // As long as the skull's flight in throwSkull(), so that the warrior appears where it
        // lands.
        co_await wait(0.6f);
        // The cell is read after the flight, and its block has to go before the warrior is put
        // there.
        if (cell->block) cell->block->die();
        BlockBase* warrior = spawnUnit(cell, {.type = BlockCategory::Gimmick,
                                              .id = warriorId_,
                                              .team = team->teamId,
                                              .controlType = BlockController::AI});
        warrior->addToLayer();
        warrior->idle();
        showStrike("common_fx_01/dead_minion", *cell);
        co_await wait(0.2f);
    }
}

void BlockMinionSummoner::throwSkull(const BoardCell& target) const {
    const BoardCell& here = *getCell();
    Node* skull = EffectCS::create("minion_fx_005", "skull_fx", here.board->layer(Layer::Fx), here.position);
    skull->rotation = getDegree(here.position, target.position);
    skull->scale = {-0.6f, target.x < here.x ? -0.6f : 0.6f};
    skull->run(thenRemove(skull, moveTo(skull, target.position, 0.6f)));
}

// --- healers ---

Act BlockMinionHealer::act() {
    constexpr const char *kFolder = "minion_fx_006", *kShine = "fx_minion_healer_shining";
    Node* layer = currentBoard()->layer(Layer::Fx);
    std::vector<Weak<BlockBase>> injured;
    for (BlockBase* ally : team->getPossibleTargetUnit()) {
        // Who is healed is settled here. An ally at full health gets neither light nor healing,
        // and one hurt during the wait below has to do without until another turn.
        if (!ally->hasHp() || ally->hp >= ally->maxHp) continue;
        injured.push_back(ally);
        SpEffect::blockToBlock(this, ally, {0, 200, 0}, EffectCS::create(kFolder, kShine, layer, {}));
    }
    showAttack();
    EffectCS::once(kFolder, kShine, node, kHalfCell);
    co_await wait(0.3f);
    for (const Weak<BlockBase>& ally : injured) {
        if (!ally || !ally->isLive()) continue;
        ally->healHpByPercent(sk(1), nullptr);
        ally->healEffect();
    }
    co_await wait(0.3f);
}

// --- assassins ---

Act BlockMinionAssassin::act() {
    // The step comes first because the blow starts from the new cell: stepTo() changes the cell at
    // once, while the picture needs 0.2 s to follow. Without a step it strikes from where it
    // stands.
    if (BoardCell* next = findStep()) stepTo(next);
    co_await wait(0.2f);
    showAttack();
    const Cells corners = around(getCell(), {UpLeft, UpRight, DownLeft, DownRight});
    for (const BoardCell* cell : corners) {
        if (cell->block) showStrike("minion_fx_007/fx_minion_assassin_attack", *cell)->scale = {0.5f, 0.5f};
    }
    hitEach(*this, corners, skAtk);
    co_await wait(0.3f);
}

/// Turns round at a wall. Null between two.
BoardCell* BlockMinionAssassin::findStep() {
    // Two tries, one for each side. Facing left with a wall there, it turns right and takes the
    // right cell if that is normal. If not, the second turn leaves it facing left again, as it
    // began.
    for (int side = 0; side < 2; ++side) {
        BoardCell* next = facing == Facing::Left ? getCell()->leftCell() : getCell()->rightCell();
        if (next && next->isNormalCell()) return next;
        setDirection(facing == Facing::Left ? Facing::Right : Facing::Left);
    }
    return nullptr;
}

/// Changes places with whoever may be moved.
void BlockMinionAssassin::stepTo(BoardCell* next) {
    BlockBase* other = next->block;
    // An occupant that may not be moved keeps its cell, and the assassin stays too. An empty cell
    // is entered without this question.
    if (other && !next->isMovable()) return;
    // Both the old cell and the other unit are noted before the first change, because afterwards
    // getCell() answers the new cell.
    BoardCell* here = getCell();
    setBoardCell(next);
    node->run(moveTo(node, next->position, 0.2f));
    if (!other) return;
    other->setBoardCell(here);
    other->node->run(moveTo(other->node, here->position, 0.2f));
}

}  // namespace RV
