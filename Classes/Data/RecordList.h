#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"

namespace RV {

/// Makes a record of every element of an array. What is no array changes nothing, and gives false.
template <class List, class Read>
bool readArray(const JSON::Value& array, List& records, const Read& read) {
    if (!array.IsArray()) return false;
    records.clear();
    for (const JSON::Value& element : array.GetArray()) std::invoke(read, records.emplace_back(), element);
    return true;
}
template <class List>
bool readArray(const JSON::Value& array, List& records) {
    return readArray(array, records, &List::value_type::setData);
}

/// The same for a member of this name.
template <class List, class... Read>
bool readList(const JSON::Value& value, const char* name, List& records, const Read&... read) {
    const JSON::Value* array = JSON::find(value, name);
    return array && readArray(*array, records, read...);
}

/// Puts the highest score first and numbers the records from 1.
template <class Record>
void rankBy(int Record::*score, std::vector<Record>& records) {
    std::ranges::stable_sort(records, std::greater(), score);
    int rank = 0;
    for (Record& record : records) record.rank = ++rank;
}

}  // namespace RV
