#pragma once

#include <vector>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Skill.h"

namespace RV {

/// What a hero's folder adds to the looks that its skin gives. Empty names add nothing.
struct HeroLook {
    int id;
    std::array<const char*, 5> attack{};  // up, up and aside, down, down and aside, aside
    const char* hurt = "";
    const char* pick = "";
};

/// A cell offered as a target, and the box that shows it.
struct CellMarker {
    Weak<Node> node;
    BoardCell* cell;
};

/// A hero: picked, moved along a chain, then striking. Every hero class derives from it.
class BlockChar : public BlockBase {
 public:
    enum class ClassType { Warrior = 1, Archer, Wizard, Bomber, Fighter, Assassin, Gunner, Supporter };

    // --- from the tables ---
    ClassType classType = ClassType::Warrior;
    int superSkillCost = 0, skillCost = 0, blockGauge = 0, turnGauge = 0, team2Bonus = 0, hiddenBonus = 0;
    enum class Combo { Around = 1, Diagonal = 2, Cross = 3 } comboType = Combo::Around;

    void init() override;
    void initAnimation();
    void initAsAI();
    void initAsOther();

    // --- moving ---
    void pick() override;
    void move(BoardCell* cell) override;
    /// Walks the chain in `pathBlocks`, shown block by block: heroes of the AI and of other players.
    void showPath();
    /// Consumes the chain on the board: the hero goes to its end, everything else on it is drained.
    void finishChain();

    // --- attacking ---
    void attack(BoardCell* cell) override;
    void skill() override;
    void skillSelectTarget(BoardCell* cell) override;
    void superSkillSelectTarget(BoardCell* cell) override;
    void skillFire() override;
    void superSkill() override;
    void attackEnemy();
    void hideAttackBox() override;
    void showAttackAreaOnHold(BoardCell* cell);
    void hideAttackAreaOnHold() override;

    // --- combos ---
    void comboReady() override;
    void comboAttack() override;
    void resetCombo();
    void resetComboCheck() { comboChecked = false; }
    bool comboReadyFlag = false;
    bool comboChecked = false;  // this action has counted its combo

    // --- skill points ---
    int spGauge = 0;
    void increaseSuperSkillGauge(int amount) override;
    virtual void decreaseSuperSkillGauge(int amount);
    void increaseSkillGauge() { increaseSuperSkillGauge(blockGauge); }
    void increaseSPGaugeOnTurn();
    bool isAvailableSkill() const { return skSkill && spGauge >= skillCost; }
    bool isAvailableSuperSkill() const { return superSkSkill && spGauge >= superSkillCost; }
    void useSkillGauge();
    void useSuperSkillGauge();
    void resetSuperSkillGauge();
    void updateSkillGauge() override;

    // --- being hit ---
    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void healHp(int amount, BlockBase* healer) override;
    int reviveCount = 0;
    /// Heroes that can revive take another form while they wait for it.
    virtual void waitForRevival() {}
    virtual void revive() {}

    // --- the AI's choice (BlockCharAI.cpp) ---
    void attackForAI();
    bool hasPath();
    BoardCell* aiTargetCell = nullptr;
    Units pathBlocks;

    void idle() override;
    void updateAttackTimes() override;
    void onTeamReady() override;
    void onTeamEnd() override;
    void showSelectBox() override;
    void showHeroEffects();
    void hideHeroEffects();

    std::vector<CellMarker> attackBoxMarkers, holdMarkers;
    Weak<Node> comboIndicator;

    // Counters of the heroes' passives.
    int passiveCount = 0;
    bool passiveActive = false, passiveShown = false;

 protected:
    void wear(const HeroLook& look);
    /// Makes the three skills: attack power for the first, skill power for the others.
    template <class Attack, class Normal, class Super>
    void arm() {
        attackSkill = std::make_shared<Attack>(this, atk);
        skSkill = std::make_shared<Normal>(this, skAtk);
        superSkSkill = std::make_shared<Super>(this, skAtk);
    }
    /// For looks: dropped together with the unit.
    void after(float seconds, std::function<void()> call);
};

}  // namespace RV
