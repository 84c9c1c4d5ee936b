#pragma once

#include <functional>
#include <span>
#include <vector>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Block/Skill.h"

namespace kx {
class Row;
}

namespace RV {

struct GimicKind;

/// What a hero's folder adds to the looks that its skin gives. What is left out stays as it is.
struct HeroLook {
    struct Motion {
        const char *name, *file;  // an empty file takes the motion away
    };

    int id;
    // Up, up and aside, down, down and aside, aside.
    std::array<const char*, 5> attack{}, sk{};
    std::span<const Motion> more{};
    const char* hurt = "";
    const char* pick = "";
    // Loaded before a battle, by name; "_hurt" begins with the hero's own name.
    const char* sheets = "";
    const char* sounds = "";
    /// A hero without sheets to load is heard in battles only.
    bool isPreloaded() const { return *sheets; }
};

/// A cell offered as a target, and the box that shows it.
struct CellMarker {
    Weak<Node> node;
    BoardCell* cell;
};

/// A hero: picked, moved along a chain, then striking. Every hero class derives from it, and has its look as `kLook`.
class BlockChar : public BlockBase {
 public:
    /// What the hero leaves on the board or calls.
    static std::vector<GimicKind> gimmicks();

    enum class ClassType { Warrior = 1, Archer, Wizard, Bomber, Fighter, Assassin, Gunner, Supporter };

    // --- from the tables ---
    ClassType classType = ClassType::Warrior;
    int superSkillCost = 0, skillCost = 0, turnGauge = 0, team2Bonus = 0, benchBonus = 0;
    enum class Combo { Around = 1, Diagonal = 2, Cross = 3 } comboType = Combo::Around;

    void init() override;
    void initAnimation();
    /// The AI plays it from now on. Call it once the hero has joined its side.
    void initAsAI();
    /// A player on another device does. It looks the same here.
    void initAsOther();

    // --- moving (BlockCharMove.cpp) ---
    void pick() override;
    /// Is put back without a move.
    void unpick() override;
    /// Goes to the end of the chain on the board, which drains everything else on it. False for a chain of the hero
    /// alone: it stays, and the chain is gone.
    bool finishChain();
    /// Jumps to where the last unit of a chain stands; then it may strike.
    void move(BoardCell* cell) override;
    /// Draws the chain of `pathBlocks` block by block, then walks it: for heroes that no finger moves.
    void showPath();

    // --- attacking (BlockCharAttack.cpp) ---
    /// Strikes there.
    void attack(BoardCell* cell);
    /// Uses the best skill that the gauge pays for, while the hero waits for the target of its attack.
    void skill();
    void skillSelectTarget(BoardCell* cell);
    void superSkillSelectTarget(BoardCell* cell);
    void skillFire() override;
    void superSkill() override;
    /// Strikes what the AI chooses among the boxes on show.
    void selectSkillTargetForAI();
    /// Where the hero could strike from this cell, while the chain is drawn.
    void showAttackAreaOnHold(BoardCell* cell);
    void hideAttackAreaOnHold() override;
    void hideAttackBox() override;

    // --- combos (BlockCharCombo.cpp) ---
    void comboReady() override;
    void comboAttack() override;
    void resetCombo();
    bool comboReadyFlag = false;
    bool comboChecked = false;  // this action has counted its combo

    // --- skill points ---
    int spGauge = 0;
    void increaseSuperSkillGauge(int amount) override;
    void decreaseSuperSkillGauge(int amount) override;
    void increaseSPGaugeOnTurn();
    bool isAvailableSkill() const { return skSkill && spGauge >= skillCost; }
    bool isAvailableSuperSkill() const { return superSkSkill && spGauge >= superSkillCost; }
    void updateSkillGauge() override;

    // --- being hit, and dying (BlockCharHit.cpp) ---
    void healHp(int amount, BlockBase* healer) override;
    /// Around everything that it does to others. It can't fall before the end.
    void beginStrike();
    void endStrike();
    /// The guardian of a side answers what its allies take.
    int doPassivOnChainDamage(BlockBase*, BoardCell*, int damage) override { return damage; }
    /// What shows that a hit does not reach an untargetable hero, as long as something is around it.
    std::function<void()> shell;
    int reviveCount = 0;
    /// Heroes that can revive take another form while they wait for it.
    virtual void waitForRevival() {}
    virtual void revive() { untargetable = false; }

    // --- the AI's choice (BlockCharAI.cpp) ---
    /// Chooses whom to strike and the way there, and goes. Without a way it wanders, and without any it passes.
    void takeTurn() override;
    void attackForAI();
    /// Whether it can reach anyone now.
    bool hasPath();
    BoardCell* aiTargetCell = nullptr;
    Units pathBlocks;

    void idle() override;
    void win() override;
    void updateAttackTimes() override;
    void onTeamReady() override;
    void showSelectBox() override;

    std::vector<CellMarker> attackBoxMarkers, holdMarkers;
    Weak<Node> comboIndicator;

    // Counters of the heroes' passives.
    int passiveCount = 0;
    bool passiveActive = false, passiveShown = false;

 protected:
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    /// Whether its death moves its side.
    virtual bool isMourned() const { return true; }
    /// From now on. A hero of several forms has a look for each.
    void wear(const HeroLook& look);
    /// What may be done to the hero in a form: of "HeroTransform", or of the table of heroes for its own.
    void readTargetFlags(const Row& form);
    /// Makes the three skills: attack power for the first, skill power for the others.
    template <class Attack, class Normal, class Super>
    void arm() {
        attackSkill = std::make_shared<Attack>(this, atk);
        skSkill = std::make_shared<Normal>(this, skAtk);
        superSkSkill = std::make_shared<Super>(this, skAtk);
    }

 private:
    void readStats();
    void faceForward() { setDirection(defaultFacing); }

    void showFingerCircle();
    Act walkPath(std::vector<Weak<BlockBase>> path);
    Act jump();
    Act land();
    Act goThroughPortal();
    Act leaveThroughDoor();

    void beginAttack();
    bool useSkill();
    void strike(Skill& skill, BoardCell* cell);
    Act strikeForAI();
    void joinCombo();

    bool findWayTo(const Units& targets);
    void wander();

    Units allies() const;
    void takeDamage(BlockBase* attacker, BoardCell* cell, int damage);
    void rememberAreaDamage(const BlockBase* attacker, const BoardCell* cell, int taken);
    void fall();
    void awaitRevival();
    void onDying(BlockBase* killer) override;
    void showDeath() override;
    void showSoul(std::function<void()> done);
    void leaveTopBar();

    bool isStriking_ = false, isFalling_ = false;
    Weak<BlockBase> slayer_;
};

}  // namespace RV
