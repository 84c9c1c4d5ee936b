#pragma once

#include <memory>
#include <vector>

#include "Classes/InGame/Area.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board.h"

namespace RV {

enum class SkillKind { FollowUp = 300, Attack = 301, Skill = 302, SuperSkill = 303 };
/// Whether a target cell is chosen before the skill acts.
enum class Aim { Cell, None };

/// One thing that a unit can do. What it does in time stands in `act`; when that returns, control goes back to the
/// board, exactly once.
///
///     attackReady -> fire -> (a cell is chosen) -> attackTarget -> act -> skillDone -> Board::realign
class Skill : public std::enable_shared_from_this<Skill> {
 public:
    Skill(BlockBase* owner, int power, SkillKind kind, Aim aim = Aim::Cell);
    virtual ~Skill() = default;

    BlockBase* const owner;
    const int power;  // as it was when the owner came to the board
    SkillKind kind;
    const Aim aim;
    int hitKind = kPlainHit;

    /// The owner begins. Repeats that the board fires from its queues skip this.
    virtual void attackReady() { fire(); }
    void fire();
    void attackTarget(BoardCell* cell);
    void attackNoneTarget() { attackTarget(nullptr); }

    virtual Cells getAttackArea(BoardCell* from) const;
    virtual Cells getAttackAreaForAI(BoardCell* from) const;
    /// The AI's choice among the boxes on show. Null without any.
    BoardCell* selectSkillTarget() const;

    /// Hits every unit on the cells once, a wide one at its weak point if that is among them; then what covers them.
    void explodeTargets(const Cells& cells, int damage);

 protected:
    virtual Act act(BoardCell* target) = 0;

    /// Where the player may aim, and from where the AI reaches a target. Without an area nothing can be aimed at.
    Area area, aiArea;

    // --- tools for acts ---
    Board& board() const;
    BoardCell* here() const { return owner->getCell(); }
    /// Marks the cells and deals what this power amounts to on them.
    void strike(const Cells& cells, int strength);
    void showAttackedTargets(const Cells& cells);
    /// Turns to the cell and plays the motion for its direction, then idles.
    void playAttackAnimation(BoardCell* target);
    void playThenIdle(const std::string& motion);

    /// Fires this skill again, `times` times in all, each after the board has settled.
    void queueRepeats(int times);
    int repeatsLeft() const;
    void takeRepeat();

 private:
    void showAttackArea();
    void showExtension(const Cells& cells);
    void countCombo(const BoardCell* cell);
    void skillDone();
    static Act perform(std::shared_ptr<Skill> skill, BoardCell* target);

    std::vector<Weak<Node>> targetMarkers_;
};

}  // namespace RV
