#pragma once

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Singleton.h"

namespace RV {

/// The present that a new player gets with the tutorial.
struct PromotionInfo : Singleton<PromotionInfo> {
    int tutorialPresent = 0;  // 0: there is none
    int tutorialPresentType = 0, tutorialPresentValue = 0;

    void set(const JSON::Value& value) {
        Fields read(value);
        read("tutorial_present", tutorialPresent)("tutorial_present_type", tutorialPresentType);
        read("tutorial_present_value", tutorialPresentValue);
    }
};

}  // namespace RV
