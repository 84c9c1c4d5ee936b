#include "host/server/Tables.h"

#include <random>

#include "engine/system/Files.h"

namespace server {

namespace {

using Rows = std::map<int, Json>;

Rows load(const std::string& table) {
    // Rows keep the order of their columns, of which the first one is the key.
    const auto text = engine::Files::main().read("table/" + table + ".json").value_or("");
    const auto document = nlohmann::ordered_json::parse(text, nullptr, false);
    if (!document.contains("data")) throw std::runtime_error("The server finds no table " + table);
    Rows rows;
    for (const auto& row : document["data"]) rows[row.front()] = row;
    return rows;
}

}  // namespace

const Rows& rows(const std::string& table) {
    // Only one operation runs at a time.
    static std::map<std::string, Rows> tables;
    const auto place = tables.find(table);
    return place != tables.end() ? place->second : tables[table] = load(table);
}

const Json& row(const std::string& table, int key) {
    const auto place = rows(table).find(key);
    require(place != rows(table).end());
    return place->second;
}

int randomFrom(int least, int most) {
    thread_local std::mt19937 generator{std::random_device()()};
    return std::uniform_int_distribution(least, most)(generator);
}

}  // namespace server
