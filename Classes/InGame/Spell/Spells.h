#pragma once

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Spell/Spell.h"

namespace RV {

// --- on a hero of the caster's side ---

class SpellOnAlly : public Spell {
 public:
    Cells getAttackArea() const override;
};

/// A stronger attack for a turn.
class SpellPowerUp : public SpellOnAlly {
    Act act(BoardCell* cell) override;
};

/// Skill points.
class SpellMeditation : public SpellOnAlly {
    Act act(BoardCell* cell) override;
};

// --- on an enemy hero ---

class SpellOnEnemy : public Spell {
 public:
    Cells getAttackArea() const override;

 protected:
    /// The weakest.
    BoardCell* getTargetForAI(const Cells& cells) const override;
};

/// Burns him, and whatever hits him later in this turn hurts more.
class SpellIgnite : public SpellOnEnemy {
    Act act(BoardCell* cell) override;
};

/// A hammer falls on him, now and then twice.
class SpellHammering : public SpellOnEnemy {
    Act act(BoardCell* cell) override;
    Act strike(BoardCell* cell);
};

/// Takes a share of his skill points.
class SpellCurse : public SpellOnEnemy {
    Act act(BoardCell* cell) override;
    /// Who has the most to lose.
    BoardCell* getTargetForAI(const Cells& cells) const override;
};

// --- on whomever they find ---

/// The enemy heroes, by HP; nobody wide.
Units enemyHeroesByHp(bool strongestFirst);

/// Strikes the weakest enemy hero, again and again.
class SpellLightning : public Spell {
 public:
    bool needsTarget() const override { return false; }

 private:
    Act act(BoardCell*) override;
};

/// Shoots from a machine that comes onto the screen, at one target after the other.
class SpellWithMachine : public Spell {
 public:
    bool needsTarget() const override { return false; }

 protected:
    struct Machine {
        const char *file, *barrel;
        std::string name;  // of its motions
        float lull;        // seconds, from the last shot until it leaves
    };
    explicit SpellWithMachine(Machine machine) : machine_(std::move(machine)) {}
    virtual Units drawTargets() const = 0;
    /// The missile flies in the machine's space.
    virtual Act shoot(Weak<Node> barrel, Weak<BlockBase> target) = 0;

 private:
    Act act(BoardCell*) override;
    const Machine machine_;
};

/// Arrows at whatever doesn't belong to the caster's side, blocks and all.
class SpellArrowStorm : public SpellWithMachine {
 public:
    SpellArrowStorm();

 private:
    Units drawTargets() const override;
    Act shoot(Weak<Node> barrel, Weak<BlockBase> target) override;
};

/// Bombs at the strongest enemy heroes.
class SpellBomb : public SpellWithMachine {
 public:
    SpellBomb();

 private:
    Units drawTargets() const override;
    Act shoot(Weak<Node> barrel, Weak<BlockBase> target) override;
    void blast(BoardCell* middle);
    void strike(BoardCell* cell, int damage);
};

}  // namespace RV
