#pragma once

#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Singleton.h"

namespace RV {

/// What a day of the attendance calendar brings.
struct AttendRewardInfo {
    int day = 0, type = 0, num = 0;

    void setData(const JSON::Value& value) { Fields(value)("day", day)("type", type)("num", num); }
};

struct AttendanceInfo : Singleton<AttendanceInfo> {
    std::vector<AttendRewardInfo> table;
    int day = 0;                 // today, or 0 when there is nothing to collect
    rapidjson::Document result;  // today's rewards, granted when the player collects them

    void setData(const JSON::Value& value);
};

}  // namespace RV
