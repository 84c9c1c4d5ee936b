#pragma once

#include <deque>
#include <span>

#include "engine/system/RapidJson.h"

namespace RV {

enum class BlockCategory;
enum class BlockController;
struct HeroInfo;

/// One unit to make, as rails, maps and schedules write it.
struct BlockSpec {
    BlockCategory type{};
    int id = 0, team = 0;
    BlockController controlType{};
    int cube = 0, turn = 0;
    // Of a hero from somebody's party; no file says them.
    int level = 1;
    HeroInfo* heroInfo = nullptr;

    /// What an entry does not say keeps its value.
    void read(const rapidjson::Value& entry);
    /// Some colours stand for the next entry of a rail "r1" to "r4": its number, else 0.
    int drawnRail() const;
};

/// An endless supply of units: every entry once, in order or at random, then from the start. A fresh one is empty.
class Rail {
 public:
    using Entries = std::span<const rapidjson::Value>;

    Rail() = default;
    explicit Rail(Entries entries, bool random = false);

    /// The next entry; null when the rail is empty.
    const rapidjson::Value* get() { return take(random_); }
    /// Any pending entry, whatever the rail's own way.
    const rapidjson::Value* getAny() { return take(true); }
    /// What is left of the current pass.
    int size() const { return static_cast<int>(pending_.size()); }

 private:
    void fillList();
    const rapidjson::Value* take(bool any);

    Entries entries_;  // in the stage's document
    bool random_ = false;
    std::deque<const rapidjson::Value*> pending_;
};

}  // namespace RV
