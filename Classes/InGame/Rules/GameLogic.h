#pragma once

#include <functional>
#include <memory>

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Board/BoardCell.h"
#include "engine/scene/Weak.h"
#include "engine/time/Clock.h"

namespace RV {

class Board;
struct TeamInfo;
enum class BlockController;
enum class StageMode;

/// Who of a side may act now, of those that are played by `controller`.
Units actors(const TeamInfo& side, BlockController controller);

/// The referee of one board: runs rounds and turns, and decides the end. The base holds the loop; each game mode says
/// who acts, and when the battle is won or lost.
///
///     gameBegin -> roundReady -> teamBegin -> (turn start) -> teamAttackReady -> teamAttack
///     -> (action, the board settles, checkDefeat, checkSubject, update -> teamAttack ...) -> teamAttackDone
///     -> teamEnd -> teamBegin ... -> roundDone -> roundReady
class GameLogic : public ActOwner {
 public:
    static std::unique_ptr<GameLogic> create(StageMode mode, Board& board);
    explicit GameLogic(Board& board) : board(board) {}

    virtual void gameBegin();
    virtual void roundReady();
    virtual void teamBegin();
    virtual void teamAttackReady();
    /// Offers the side's next action. Run again after each one.
    virtual void teamAttack() {}
    virtual void teamAttackDone();
    virtual void teamEnd() { teamBegin(); }
    virtual void roundDone();
    /// An action is over and the board has settled.
    virtual void update() { teamAttack(); }
    virtual void turnOver() {}
    virtual void timeOver() {}
    virtual int spawnSubHero() { return 0; }
    /// Whether the player may use items while a hero may be taken up.
    virtual bool takesItems() const { return false; }
    /// Whether a side may cast its spell before one of its heroes sets out.
    virtual bool hasSpells() const { return true; }

    /// Lets the player take up a hero. False when none can act.
    bool offer(const TeamInfo& side);

    /// Whether the battle or the room is lost, or won. True once it has started the end, and from then on.
    virtual bool checkDefeat() { return ended; }
    virtual bool checkSubject() { return ended; }
    bool ended = false;

 protected:
    // --- what the modes share ---
    /// The side in turn gets its actions, and everybody a fresh start.
    void refill();
    /// Somebody that the AI plays sets out, after the time that it takes to think before and after its pick.
    void playForAI(BlockBase* unit, float look, float hold);
    /// The same for the opponents of the tutorials.
    void playForTutorial(BlockBase* unit);
    /// The turn is over: the next side's begins, or else the round is.
    void passTurn();
    /// Every side has had its turn. False when the round goes no further.
    virtual bool countRound() { return true; }
    /// Nothing begins any more on this board.
    void end();
    /// What the player has open belongs to what was.
    void closePopups();
    static void playResult(bool isWon);
    /// How the battle ended, in words and music; `next` once it has been read.
    void showResult(Outcome outcome, const std::function<void()>& next);
    /// After a while, unless the turn takes another course until then.
    void later(float seconds, std::function<void()> step);
    /// A turn begins or ends, or the AI thinks.
    bool isBetweenActions() const;

    Board& board;

 private:
    /// Everything that happens at the start of a turn before anyone acts, one thing after the other.
    Act turnStart();
    Act askTeamReadyPassives();
    /// One turn of each record, or of each area.
    template <class Record>
    Act tick(std::vector<std::weak_ptr<Record>> records);
    Act nextRound();
    Act think(Weak<BlockBase> unit, float look, float hold);
};

}  // namespace RV
