#pragma once

#include <memory>

#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

/// Helps the player in a stage, and costs no action.
class Item : public std::enable_shared_from_this<Item> {
 public:
    /// Null for a type without an item.
    static std::shared_ptr<Item> create(int type);
    virtual ~Item() = default;

    virtual void use() = 0;
};

// --- for the player's side ---

class ItemHeal : public Item {
    void use() override;
};

/// A stronger attack for a turn.
class ItemAtkBuf : public Item {
    void use() override;
};

class ItemShield : public Item {
    void use() override;
};

/// Fills the gauge of the hero whom the player chooses.
class ItemSkillGauge : public Item {
 public:
    void use() override;
    void onSelectHero(BlockBase& hero);

 private:
    void addButton(BlockBase& hero);

    Weak<Node> prompt_, buttons_;
};

// --- in the place of colour blocks, which are drawn ---

class ItemMakeBlock : public Item {
 public:
    ItemMakeBlock(BlockCategory category, int typeId, int count = 1)
        : category_(category), typeId_(typeId), count_(count) {}
    void use() override;

 protected:
    virtual bool suits(const BoardCell*) const { return true; }
    virtual void welcome(BlockBase&) {}

 private:
    const BlockCategory category_;
    const int typeId_, count_;
};

/// A hero for one action, which comes before all others.
class ItemMakeHero : public ItemMakeBlock {
 public:
    explicit ItemMakeHero(int heroId) : ItemMakeBlock(BlockCategory::Hero, heroId) {}

 private:
    /// Nobody else may act before him: without a way out he would lock the stage.
    bool suits(const BoardCell* cell) const override { return !cell->getChainables().empty(); }
    void welcome(BlockBase& hero) override;
};

}  // namespace RV
