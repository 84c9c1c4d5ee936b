#pragma once

#include <span>

#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/Board.h"

namespace RV {

/// What sets one kind of boss apart, besides its skills.
struct BossKind {
    std::string folder;  // below "animation/"
    Step weakPoint;      // which of its cells, as long as it looks to the left
    Facing drawnFacing;
    std::map<std::string, std::string> motions;
    bool restsAfterRage = false;
};

/// A large enemy on two by two cells. Its two skills take turns; once half of its HP is gone, a rage skill comes before
/// each of them. Skills end with the boss: what they have thrown off the board returns all the same.
class BlockBoss : public BlockGimic {
 public:
    /// Not yet initialised. Null for a boss that does not exist.
    static std::unique_ptr<BlockBase> create(int id);

    void initStatus() override;
    void init() override;
    void doPassivOnGameBegin() override { showWeakPoint(); }
    /// It lies elsewhere once the boss has turned.
    void doPassivOnRoundBegin() override { showWeakPoint(); }

    /// Whether this of its cells takes double damage.
    bool checkWeakPoint(BoardCell* cell) const override;
    Step getWeakPoint() const;
    /// For some seconds. Bosses whose HP stands in the top bar keep it to themselves.
    void showWeakPoint();
    void showAttackWarning();
    void hideAttackWarning();

 protected:
    explicit BlockBoss(const BossKind& kind);

    virtual Act skill1() = 0;
    virtual Act skill2() = 0;
    virtual Act skillRage() = 0;

    int sk2Atk = 0, rageAtk = 0;

    // --- steps of skills (BossSteps.cpp) ---
    static Board& board() { return *currentBoard(); }
    /// Counted from the boss's lower left cell. Null where the board ends.
    Cells cellsAt(std::span<const Step> steps) const;
    /// Closes the gaps in the board.
    Act refill();

    /// Leaves its cells for four others, the target's among them and no wide unit on them. Without such room it stays,
    /// and none are given.
    Cells leapAt(const BlockBase* target);
    /// Crushes what stands there, throws off what survives, and waits until all have returned.
    Act landOn(Cells square, int damage);

    /// Cells to strike in rage: one in each column, none in the same row.
    Cells onePerColumn(const std::function<bool(const BoardCell&)>& wanted) const;
    /// The same among colour blocks, and at most so many.
    Cells blocksPerColumn(size_t most) const;
    /// Marks one cell after the other until the skill is over.
    Act markTargets(Cells cells, float interval);
    /// A small copy of the boss takes the place of a colour block.
    static Node* raiseCopy(const BoardCell& cell, const std::string& file, std::function<void()> done = {});

    /// Unless the boss has died by then.
    void later(float seconds, std::function<void()> call);
    void playThenIdle(const std::string& motion);
    void raiseDust(const char* effect = "dragon_smoke_back");
    /// Where its four cells meet.
    Vec2 middle() const;

 private:
    Act act() override;
    Act useSkills();
    void skill1Ready();
    void skill2Ready();
    void setCountdown(int turns, Color color);
    void enterRage();
    bool isOnTopBar() const;
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void showDeath() override;

    enum class Mood {
        Calm,
        Enraged,   // its next act begins with the rage skill
        Relieved,  // that one is over, and the skill after it still to come
    };

    const BossKind& kind_;
    int sk1Turn_ = 0, sk2Turn_ = 0;
    bool isSkill2Next_ = false;
    Mood mood_ = Mood::Calm;
    Weak<Node> markers_;
};

/// From the front of a list, which grows shorter. Fewer at its end.
Cells takeFront(Cells& cells, size_t count);
/// Without gaps and walls.
Cells playable(Cells cells);
/// On ties the first. Null without any; allies of `attacker` don't count.
BlockBase* weakestHero(const Cells& cells, const BlockBase* attacker = nullptr);
/// One of the units that the boss may attack; null without any.
BlockBase* anyTargetOf(const BlockBase& boss);
/// Plays a file below "animation/" once, which is drawn from the lower left corner of a cell.
Node* showInside(const std::string& file, Vec2 middle, std::function<void()> done = {});
/// The end of a small copy.
void vanishAt(Vec2 at);

}  // namespace RV
