#include "Classes/Data/AttendanceInfo.h"

#include "Classes/Data/RecordList.h"

namespace RV {

void AttendanceInfo::setData(const JSON::Value& value) {
    // The server tells of a day once. It waits here for a player who is led around first or leaves the home page.
    const int today = JSON::getInt(value, "day");
    if (today == 0 && day > 0) return;
    day = today;
    readList(value, "table", table);
    const JSON::Value* rewards = JSON::find(value, "result");
    result = {};
    if (rewards) result.CopyFrom(*rewards, result.GetAllocator());
}

}  // namespace RV
