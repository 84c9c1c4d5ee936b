#pragma once

#include <deque>

#include "engine/system/RapidJson.h"

namespace RV {

/// Units that a stage puts on the board in a given turn, one each time the round begins.
class StageGimic {
 public:
    explicit StageGimic(const rapidjson::Value& json);

    /// True: something was placed, or the last of it has been; the round begins again by itself.
    bool checkAndMakeGimic();

 private:
    bool placeNext();

    int turn_;
    bool done_ = false;
    std::deque<const rapidjson::Value*> pending_;  // in the stage's document
};

}  // namespace RV
