#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Classes/InGame/Block/Action.h"
#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"

namespace RV {

class BlockChar;

enum class SkillKind { FollowUp = 300, Attack = 301, Skill = 302, SuperSkill = 303 };
/// Whether a target cell is chosen before the skill acts.
enum class Aim { Cell, None };

/// A cell that may be chosen, and the layout of the box that offers it.
struct Offer {
    BoardCell* cell;
    const char* box;
};

struct FxStyle {
    Layer layer = Layer::Fx;
    Dir turn = Right;      // effects are drawn to the right
    bool mirrors = false;  // to the left, rather than stand on its head
    Facing facing = Facing::Right;
    float ahead = 0;  // cells, the way it is turned
    Vec2 shift = {};  // points from the middle of the cell
    int z = 0;
};
/// Where the art of units hangs: by its lower left corner.
constexpr Vec2 kCorner{-kCell / 2, -kCell / 2};

/// What two parts of one strike deal.
struct Split {
    int full, part;
};

/// A value and a share of it on top, cut off: in single precision, as on every device.
int raised(int value, float share);
/// A share of a value, likewise.
int scaled(int value, float share);

/// One thing that a unit can do.
///
///     attackReady -> fire -> (a cell is chosen) -> attackTarget -> act -> skillDone -> Board::realign
class Skill : public Action {
 public:
    Skill(BlockChar* owner, int power, SkillKind kind, Aim aim = Aim::Cell);
    /// An attack.
    Skill(BlockChar* owner, int power, const Aims& aims);

    BlockChar* const owner;
    const int power;  // as it was when the owner came to the board
    SkillKind kind;   // changes within `followUp` alone
    const Aim aim;
    int hitKind = kPlainHit;

    /// The owner begins. Repeats that the board fires from its queues skip this.
    virtual void attackReady() { fire(); }
    /// Acts at once, or offers the cells to choose from. With none to offer the action ends by itself, unless the owner
    /// has turned to something else by then.
    void fire();
    void attackTarget(BoardCell* cell);
    void attackNoneTarget() { attackTarget(nullptr); }
    /// Ends the action without a target. False unless the owner still waits for one.
    bool pass();
    /// Takes the other player's choice. False unless the skill waits for one.
    virtual bool selectValue(int) { return false; }

    /// A skill that asks for no target may still need one in its area.
    bool hasTarget() const;
    /// Whether it would do anything: some skills may be used in vain.
    bool findsAnybody() const;
    Cells getAttackArea(BoardCell* from) const;
    Cells getAttackAreaForAI(BoardCell* from) const;
    /// The attack area, and what an attack offers beyond it by its owner's class.
    std::vector<Offer> getOffers(BoardCell* from) const;
    /// The AI's choice among the boxes on show. Null leaves it to chance.
    virtual BoardCell* selectSkillTarget() const;

 protected:
    /// Where the player may aim, and from where the AI reaches a target.
    Area area, aiArea;
    /// It is for enemy heroes alone, but may be used without any.
    bool needsHeroes = false;
    /// What offers a cell, where it is not the usual box.
    struct {
        const char *folder = "Ingame_Node", *name = nullptr;
    } box;

    // --- tools for acts ---
    BoardCell* here() const;
    bool isSuper() const { return kind == SkillKind::SuperSkill; }
    /// Marks the cells and deals what this power amounts to on them.
    void strike(const Cells& cells, int strength);
    /// What a hit of this strength on all of these cells deals. Counts a multi-shot: ask once a strike.
    int damageOver(const Cells& cells, int strength);
    /// The same for a strike that gives some of its cells only a share.
    Split splitDamage(const Cells& cells, int strength, float share);
    /// Marks the middle with the cells around it, then deals 30 % around and all of it in the middle.
    void blast(BoardCell* middle, int strength);
    /// One more blow of the same attack: whoever draws strength from attacks gets nothing from it.
    Act followUp(Act blow);
    /// What was thrown at the cell goes off, after a flash.
    Act detonate(BoardCell* middle);
    /// Turns to the cell and plays the motion for its direction, then idles.
    void playAttackAnimation(const BoardCell* target);
    /// The same with the motions of skills, or others that are named like them.
    void playSkillAnimation(const BoardCell* target, const std::string& prefix = "sk");
    void playThenIdle(const std::string& motion);

    /// Plays an effect once: one that the owner's skin names, or else a file below "animation/".
    Node* fx(const std::string& name, const BoardCell* at, FxStyle style = {}) const;
    /// Plays a file below "animation/" over and over, until somebody removes it: what flies or waits.
    Node* fxLoop(const std::string& name, const BoardCell* at, FxStyle style = {}) const;
    /// Once in each direction from the owner, but for those in which the board ends.
    void fxAlong(const std::string& name, const DirOrder& dirs, Layer layer = Layer::SkillFx) const;
    /// The same on the owner itself.
    Node* fxOnOwner(const std::string& name) const;

    /// From `attackReady`: acts so many times in all, each time after the board has settled.
    void queueRepeats(float times);
    int repeatsLeft() const;  // the running one included
    /// The power of the next repeat. Each loses what the first one does not keep.
    int fadingPower(float kept);

 private:
    Units* queue() const;
    BlockState aimState() const;
    void showAttackArea();
    Node* dress(Node* effect, const BoardCell* at, const FxStyle& style) const;
    Act giveUp();
    BlockChar* striker() const override { return owner; }
    void skillDone() override;

    float lostPower_ = 0;
};

}  // namespace RV
