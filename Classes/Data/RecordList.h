#pragma once

#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"

namespace RV {

/// Reads a record from every element of an array. Without the array the list stays as it was.
template <class Record>
void readList(const JSON::Value& value, const char* name, std::vector<Record>& records) {
    const JSON::Value* array = JSON::find(value, name);
    if (!array || !array->IsArray()) return;
    records.clear();
    for (const JSON::Value& element : array->GetArray()) records.emplace_back().setData(element);
}

}  // namespace RV
