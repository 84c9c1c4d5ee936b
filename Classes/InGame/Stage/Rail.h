#pragma once

#include <deque>

#include "engine/system/RapidJson.h"

namespace RV {

/// One unit to make, as rails, maps and schedules write it. What an entry does not say keeps its value.
struct BlockSpec {
    int type = 0, id = 0, team = 0;
    int controlType = 0;
    int cube = 0, turn = 0;

    void read(const rapidjson::Value& entry);
};

/// An endless supply of units: every entry once, in order or at random, then from the start.
class Rail {
 public:
    explicit Rail(const rapidjson::Value& entries, bool random = false);

    /// The next entry; null when the rail is empty.
    const rapidjson::Value* get();
    /// Any pending entry, whatever the rail's own way.
    const rapidjson::Value* getAny();
    int size() const { return static_cast<int>(pending_.size()); }

 private:
    void fillList();

    const rapidjson::Value& entries_;  // in the stage's document
    bool random_;
    std::deque<const rapidjson::Value*> pending_;
};

}  // namespace RV
