/*
 * Keeps battle results in the settings until the server has judged them, so that they survive a
 * restart. On construction the kept list is read back. `take` then finds or adds a result and
 * marks it as travelling, and after that either `putBack` frees it for another try or `remove`
 * drops it. The mark lives in memory only, so after a restart each loaded result waits again.
 */
#include "Classes/Net/UnsentResults.h"

#include <algorithm>

#include "Classes/Net/Requests.h"
#include "Classes/Util/JsonObject.h"
#include "Classes/Util/Lists.h"
#include "engine/system/Settings.h"

namespace RV::Http {

namespace {

/// Earlier versions kept a single one, of whoever played last.
constexpr const char *kStored = "RESULTS", *kSingle = "RESULT";

/// Null when there is nothing.
rapidjson::Document stored(const char* setting) {
    const std::string text = Settings::main().getText(setting);
    // The default document is null, and the constructor's `IsNull` test relies on that.
    return text.empty() ? rapidjson::Document() : JSON::parse(text, setting);
}

std::string player() {
    return Settings::main().getText("USERKEY");
}

bool waits(const UnsentResult& result) {
    return !result.isOnItsWay && result.account == player();
}

/// What it brings when it comes late.
Folds foldsOf(const std::string& operation) {
    // Made with zeros just to read its operation and folds; it is not sent.
    const Order stage = Req::Adventure::clear.order(0, 0, 0);
    return operation == stage.operation ? stage.folds : Folds{Res::TesselLeague::lateBattleEnd};
}

// Folds and effect are not in the stored text, so they are derived again from the operation.
UnsentResult read(const JSON::Value& stored) {
    const std::string operation = JSON::getStr(stored, "operation");
    Order order{.operation = operation, .folds = foldsOf(operation), .effect = Effect::Result};
    const JSON::Value none, *fields = JSON::find(stored, "fields");
    for (const auto& [name, value] : JSON::members(fields ? *fields : none)) {
        order.fields.emplace_back(name.GetString(), value.IsString() ? value.GetString() : "");
    }
    // An entry without an account is given to whoever is the player at loading.
    return {order, JSON::getStr(stored, "key"), JSON::getStr(stored, "account", player())};
}

JSON::Object write(const UnsentResult& result) {
    JSON::Object fields;
    for (const auto& [name, value] : result.order.fields) fields(name.c_str(), value);
    JSON::Object stored;
    stored("operation", result.order.operation)("key", result.key)("account", result.account)("fields", fields);
    return stored;
}

}  // namespace

UnsentResults::UnsentResults() {
    const auto add = [this](const JSON::Value& stored) {
        // Of one that is damaged the server would never say that it has arrived.
        if (!JSON::getStr(stored, "operation").empty()) results_.push_back(read(stored));
    };
    const rapidjson::Document single = stored(kSingle), several = stored(kStored);
    // Added ahead of the list, so that it counts as the oldest.
    add(single);
    for (const JSON::Value& result : JSON::elements(several, "list")) add(result);
    // Moves the single one into the list, or else it would be added again at the next start.
    if (!single.IsNull()) store();
}

void UnsentResults::forgetUnnamed() {
    Settings::main().remove(kSingle);
}

void UnsentResults::store() const {
    std::vector<JSON::Object> list;
    for (const UnsentResult& result : results_) list.push_back(write(result));
    Settings::main().remove(kSingle);
    Settings::main().set(kStored, JSON::Object()("list", list).text());
    Settings::main().flush();
}

std::string UnsentResults::take(const Order& result, const std::string& newKey) {
    // An equal result that waits keeps its old key, by which the server can recognise it. One that
    // is on its way does not match, so an equal one gets an entry of its own.
    const auto isSame = [&](const UnsentResult& one) {
        return waits(one) && one.order.operation == result.operation && one.order.fields == result.fields;
    };
    auto place = std::ranges::find_if(results_, isSame);
    if (place == results_.end()) {
        place = results_.insert(place, {result, newKey, player()});
        // Only the kept copy changes; the caller's order keeps its folds.
        place->order.folds = foldsOf(result.operation);
        store();
    }
    place->isOnItsWay = true;
    return place->key;
}

void UnsentResults::putBack(const std::string& key) {
    // Nothing is stored here, as the mark is not part of the stored text.
    if (UnsentResult* result = findBy(results_, &UnsentResult::key, key)) result->isOnItsWay = false;
}

void UnsentResults::remove(const std::string& key) {
    if (std::erase_if(results_, [&](const UnsentResult& result) { return result.key == key; }) > 0) store();
}

UnsentResult* UnsentResults::oldest() {
    const auto place = std::ranges::find_if(results_, waits);
    // Points into the vector, so a later `take` or `remove` can make it invalid.
    return place == results_.end() ? nullptr : &*place;
}

UnsentResult* UnsentResults::latest() {
    const auto place = std::find_if(results_.rbegin(), results_.rend(), waits);
    return place == results_.rend() ? nullptr : &*place;
}

}  // namespace RV::Http
