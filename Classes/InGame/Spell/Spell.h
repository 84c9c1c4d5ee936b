#pragma once

#include <memory>
#include <vector>

#include "Classes/Data/SpellInfo.h"
#include "Classes/InGame/Block/Action.h"
#include "engine/ui/Widget.h"

namespace RV {

struct TeamInfo;

/// The one thing that a side itself can do, once a battle. Most strike or help a hero who is chosen first; the others
/// find their targets themselves.
class Spell : public Action {
 public:
    /// Null for an id without a spell.
    static std::shared_ptr<Spell> create(int spellId);

    TeamInfo* teamInfo = nullptr;
    SpellInfo spellInfo;
    /// The button that casts it, where there is one.
    Weak<engine::Widget> button;
    void setEnabled(bool enabled);

    /// Whether a cell is to be chosen.
    virtual bool needsTarget() const { return true; }
    virtual Cells getAttackArea() const { return {}; }

    // --- casts; each is the side's only one ---
    /// The player's, which the other player hears of. Without a cell for a spell that needs none.
    void castSpell(BoardCell* cell);
    void castSpellForAI();
    /// What the other player has cast. False when there is nothing to cast, or not there.
    bool castSpellForOther(BoardCell* cell);

    /// Offers the player the cells to choose from, on a layer that goes with the choice. False without any.
    bool showAttackArea(Weak<Node> layer);
    void hideAttackArea();

 protected:
    int atk() const { return spellInfo.getAtk(); }
    float param() const { return spellInfo.getParam1(); }
    /// The AI's choice among the cells on offer.
    virtual BoardCell* getTargetForAI(Cells cells) const;
    void skillDone() override;

 private:
    void cast(BoardCell* cell);
    void addBox(BoardCell* cell, Weak<Node> layer);
    Act chooseForAI();

    std::vector<Weak<Node>> targetBoxes_;
};

}  // namespace RV
