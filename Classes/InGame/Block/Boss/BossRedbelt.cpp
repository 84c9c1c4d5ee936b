/*
 * Runs a boss that punches one neighbour, leaps and then whirls along its rows, and in rage hits
 * several squares of four cells. The skills are coroutines in which marks come first, then motion
 * and damage on matching timers. The whirlwind runs two timelines side by side, the node's
 * movement and a loop of hits, tied together by one step length. The rage draws its squares before
 * anything is shown, so marks and punches use the same ones.
 */
#include "Classes/InGame/Block/Boss/BossRedbelt.h"

#include <algorithm>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

const BossKind kKind{.folder = "boos_004",
                     .weakPoint = {0, 0},
                     .drawnFacing = Facing::Right,
                     .motions = {{"idle", "boss_004_idle"},
                                 {"idle2", "boss_004_idle2"},
                                 {"landing", "boss_004_attack_01_down"},
                                 {"jumping", "boss_004_attack_01_up"},
                                 {"damaged", "boss_004_damaged"},
                                 {"attack_1", "boss_004_sk"},
                                 {"rage_attack", "boss_004_attack_02"},
                                 {"skill_rotate_start", "boss_004_sk_start"},
                                 {"skill_rotate_roof", "boss_004_sk_roof"},
                                 {"skill_rotate_end", "boss_004_sk_end"}},
                     .restsAfterRage = true};

// Sets both the speed of the node in crossBoard and the pace of the hits in whirl, so the two stay
// together.
constexpr float kWhirlStep = 0.15f;  // seconds from one column to the next
constexpr size_t kPunches = 4;

Cells reversed(const Cells& cells) {
    return {cells.rbegin(), cells.rend()};
}

/// Marks one cell after the other for a moment.
Act flash(Cells cells, std::string marker, float interval) {
    // The wait comes before the test, so a cell that gets no mark still takes its share of time.
    for (const BoardCell* cell : cells) {
        co_await wait(interval);
        if (cell && cell->isNormalCell()) showInside("UI_fx_001/" + marker, cell->position);
    }
}

/// Somebody in the way when there is no hero to punch.
BoardCell* anyoneOn(const Cells& ring) {
    Cells cells = playable(ring);
    std::erase_if(cells, [](const BoardCell* cell) { return !cell->block; });
    return cells.empty() ? nullptr : random_value(cells);
}

/// Out on the right, in again on the left.
Act crossBoard(Weak<Node> node, Vec2 left, Vec2 right) {
    const Vec2 home = node->position;
    // One step plus one for each cell of distance. On a board 7 wide with the boss in column 3,
    // either border is 3 cells away, so each leg takes 0.15 * 4 = 0.6 s. Both legs together make
    // 1.2 s, or width + 1 steps, as many as the loop in whirl makes.
    const auto seconds = [home](Vec2 side) { return kWhirlStep * (1 + std::abs(side.x - home.x) / kCell); };
    playFx("SE/cha_009_redbelt_sk_wind.mp3");
    co_await wait(0.35f);
    co_await moveTo(node, right, seconds(right));
    node->position = left;
    co_await moveTo(node, home, seconds(left));
}

/// Four cells by their lower left one, in the order in which they are hit.
Cells squareAt(BoardCell* corner) {
    // The corner itself is at index 1, which skillRage relies on. Neighbours off the board come
    // back as null, so callers filter before use.
    return {corner->neighbour(Up), corner, corner->neighbour(Right), corner->neighbour(UpRight)};
}

/// Squares without a common cell, for as many punches as find room.
std::vector<Cells> drawSquares(const Board& board) {
    Cells corners, taken;
    for (const auto& cell : board.cells()) {
        if (cell->block && playable(squareAt(cell.get())).size() == 4) corners.push_back(cell.get());
    }
    std::vector<Cells> squares;
    while (squares.size() < kPunches && !corners.empty()) {
        // Each draw leaves the list of corners, so the loop ends even when squares are rejected.
        // With a square at corner (2, 2), corner (3, 3) is refused because both contain cell (3,
        // 3), while (4, 2) is accepted. Fewer than kPunches squares come out when the corners run
        // out.
        const Cells square = squareAt(random_slice(corners));
        if (std::find_first_of(square.begin(), square.end(), taken.begin(), taken.end()) != square.end()) continue;
        taken.insert(taken.end(), square.begin(), square.end());
        squares.insert(squares.begin(), square);
    }
    return squares;
}

}  // namespace

BossRedbelt::BossRedbelt() : BlockBoss(kKind) {}

// --- fist ---

Act BossRedbelt::skill1() {
    const Cells ring = cellsAt(kCounterClockwiseRing);
    const BlockBase* hero = weakestHero(ring, this);
    // Without a hero the punch goes to some block on the ring with a damage of 0, and with no
    // block at all the skill ends after the marks. Past this line hero is just tested for null and
    // not read, since the block may be gone after the waits.
    BoardCell* target = hero ? hero->getCell() : anyoneOn(ring);
    co_await flash(reversed(ring), "attack_point", 0.1f);
    co_await wait(0.4f);
    if (!target) co_return;

    playFx("SE/cha_009_redbelt_sk_voice.mp3");
    playThenIdle("attack_1");
    co_await wait(hero ? 0.4f : 0.3f);
    playFx("SE/cha_009_redbelt_attack_puch.mp3");
    showStrike("boss_004_fx/boss_004_attack", *target);
    hitEach(*this, {target}, hero ? skAtk : 0);
    if (hero) knockOff(*this, *target);
    co_await wait(hero ? 1 : 0.5f);
    co_await board().randomRespawn(Board::Return::Respawn);
    co_await wait(1);
}

// --- leap and whirlwind ---

Act BossRedbelt::skill2() {
    const Cells square = leapAt(weakestOf(teams().getPossibleTargetUnitOfOtherTeam(team)));
    if (square.empty()) co_return;
    playFx("SE/boss_003_jump.mp3");
    co_await playToEnd("jumping");
    setPosition(square.front());
    co_await playToEnd("landing");
    playFx("SE/action_dragon_sk2_landing.mp3");
    raiseDust();
    startIdleCycle();
    co_await landOn(square, sk2Atk);
    co_await wait(0.3f);
    // The whirl measures its rows from anchor, so it has to follow landOn, which sets the boss on
    // its new cells.
    co_await whirl();
}

Act BossRedbelt::whirl() {
    Cells band = whirlwindBand();
    playFx("SE/cha_009_redbelt_sk_voice.mp3");
    co_await playToEnd("skill_rotate_start");
    playAni("skill_rotate_roof");
    Node* wind = EffectCS::once("cha_009_fx_01", "cha_009_sk_01", node, {kCell, kCell});
    wind->setZ(4);
    wind->scale = {1.3f, 1.3f};
    const int width = board().width();
    // Started without being awaited, so that the node moves while the loop below deals the hits.
    node->run(
        crossBoard(node, board().getCell(0, anchor->y)->position, board().getCell(width - 1, anchor->y)->position));
    // Runs width + 1 times to last as long as the movement. The band may be used up before that,
    // and takeFront then returns an empty list. The 0.35 s after the loop make up for the pause
    // with which crossBoard begins.
    for (int column = 0; column <= width; ++column) {
        hitEach(*this, takeFront(band, 4), static_cast<int>(sk(1)));
        co_await wait(kWhirlStep);
    }
    co_await wait(0.35f);
    playThenIdle("skill_rotate_end");
    co_await wait(0.6f);
}

/// Four rows, from the column before the boss to the right, then from the left border.
Cells BossRedbelt::whirlwindBand() const {
    // The columns follow the path of the node. With width 7 and the boss in column 3 they run 2,
    // 3, 4, 5, 6, 0, 1. With all four rows on the board, each group of four cells is one column.
    const int width = board().width(), first = std::max(0, anchor->x - 1);
    Cells band;
    for (int i = 0; i < width; ++i) {
        for (const int up : {2, 1, 0, -1}) band.push_back(board().getCell((first + i) % width, anchor->y + up));
    }
    std::erase(band, nullptr);
    return band;
}

// --- punch rain ---

Act BossRedbelt::skillRage() {
    const std::vector<Cells> squares = drawSquares(board());
    Cells corners;
    for (const Cells& square : squares) corners.push_back(square[1]);
    showAngryIcon(1);
    co_await flash(corners, "attack_point_2x", 0.07f);
    co_await wait(0.3f);

    // Runs beside the loop below: the motion starts 0.2 s after the first strike appears and 0.1 s
    // before its damage.
    later(0.2f, [this] {
        playFx("SE/cha_009_redbelt_sk_voice.mp3");
        playThenIdle("rage_attack");
    });
    for (const Cells& square : squares) {
        // Moves the effect from the centre of the lower left cell towards the middle of the
        // square.
        showStrike("boss_004_fx/boss_004_attack_02", *square[1])->position += Vec2{0.5f, 0.35f} * kCell;
        co_await wait(0.3f);
        playFx("SE/cha_019_d3000_sk_boom.mp3");
        hitEach(*this, square, rageAtk);
    }
    co_await wait(1.6f);
}

}  // namespace RV
