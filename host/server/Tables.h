#pragma once

#include "host/server/Call.h"

namespace server {

/// A row of one of the game's own tables, found by its first column. Refuses what the table doesn't have.
const Json& row(const std::string& table, int key);
/// All rows, by key.
const std::map<int, Json>& rows(const std::string& table);

int randomFrom(int least, int most);
template <class List>
const auto& anyOf(const List& list) {
    return list[static_cast<size_t>(randomFrom(0, static_cast<int>(std::size(list)) - 1))];
}

}  // namespace server
