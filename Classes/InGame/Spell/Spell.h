#pragma once

#include <memory>

#include "Classes/Data/SpellInfo.h"
#include "Classes/InGame/Block/Action.h"
#include "engine/ui/Widget.h"

namespace RV {

struct TeamInfo;

/// The one thing that a side itself can do, once a battle. Most are cast on a hero who is chosen first; the others find
/// their targets themselves. What each does stands in its `act`.
class Spell : public Action {
 public:
    /// Null for an id without a spell.
    static std::shared_ptr<Spell> create(int spellId);

    TeamInfo* teamInfo = nullptr;
    SpellInfo spellInfo;
    /// The button that casts it, where there is one.
    Weak<engine::Widget> button;
    void setEnabled(bool enabled);
    /// Whether the player may cast it now: not while a hero is in play.
    bool isReady() const;

    /// Whether a cell is to be chosen.
    virtual bool needsTarget() const { return true; }
    virtual Cells getAttackArea() const { return {}; }

    // --- casts; each is the side's only one ---
    /// The player's, which the other player hears of. Without a cell for a spell that needs none. Nothing happens when
    /// the moment for it has passed.
    void castSpell(BoardCell* cell);
    void castSpellForAI();
    /// What the other player has cast. False when there is nothing to cast, or not there.
    bool castSpellForOther(BoardCell* cell);

    /// Offers the cells to choose from, on a layer that goes with the choice. Nobody is taken up meanwhile.
    void showAttackArea(Node* layer);
    void hideAttackArea();

 protected:
    int atk() const { return spellInfo.getAtk(); }
    float param() const { return spellInfo.getParam1(); }
    /// How often, for spells that do something several times.
    int count() const { return static_cast<int>(param()); }
    /// Hits whoever stands there. Nobody strikes, so nobody is answered.
    void hit(BoardCell* cell, int damage);

    /// The AI's choice among the cells on offer.
    virtual BoardCell* getTargetForAI(const Cells& cells) const { return cells.front(); }
    void skillDone() override;

 private:
    void cast(BoardCell* cell);
    static void announce();
    void addBox(BoardCell* cell, Node& layer);
    Act chooseForAI();

    Weak<Node> choice_;
};

}  // namespace RV
