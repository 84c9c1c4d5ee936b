#include "Classes/Data/AttendanceInfo.h"

#include "Classes/Data/RecordList.h"

namespace RV {

void AttendanceInfo::setData(const JSON::Value& value) {
    readList(value, "table", table);
    day = JSON::getInt(value, "day");
    const JSON::Value* rewards = JSON::find(value, "result");
    result = {};
    if (rewards) result.CopyFrom(*rewards, result.GetAllocator());
}

}  // namespace RV
