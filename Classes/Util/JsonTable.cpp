/*
 * Loads JSON tables into memory and finds their rows by a text key. Loading parses the first place
 * that has content and builds an index of pointers into that document, so both live in one table
 * entry and are replaced together. Row and the typed getters read through those pointers without
 * copying the row. Texts come from the column of the current language first, then from the
 * language file that setLocalCode reads.
 */
#include "Classes/Util/JsonTable.h"

#include <optional>

#include "Classes/Util/Engine.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

namespace kx {

namespace {

// The number 7 gives "7", just as RowKey(7) does, so a row is found whichever way its file writes
// the key. Other kinds, such as 7.5 or true, give no key.
std::optional<std::string> keyPart(const JSON::Value& value) {
    if (value.IsString()) return value.GetString();
    if (value.IsInt()) return std::to_string(value.GetInt());
    return {};
}

/// Of one column, which must hold a key; or of two, where anything else counts as empty.
std::optional<std::string> keyOf(const JSON::Value& row, const std::vector<std::string>& columns) {
    std::vector<std::optional<std::string>> parts;
    for (const std::string& column : columns) {
        // A missing column leaves the row out even when there are two. A column that is present
        // but null only counts as empty: 3 and null give "3-".
        if (!row.IsObject() || !row.HasMember(column.c_str())) return {};
        parts.push_back(keyPart(row[column.c_str()]));
    }
    if (parts.size() == 1) return parts[0];
    return JsonTable::makeKeyWithTwo(parts[0].value_or(""), parts[1].value_or(""));
}

}  // namespace

Row::Row(const std::string& table, const RowKey& key) : Row(JsonTable::getInstance()->row(table, key)) {}

Row::Row(const std::string& table, const RowKey& key1, const RowKey& key2)
    : Row(table, JsonTable::makeKeyWithTwo(key1, key2)) {}

float Row::f(const std::string& column) const {
    return static_cast<float>(JSON::getDouble(columns_, column, i(column)));
}

std::string Row::s(const std::vector<std::string>& path) const {
    const JSON::Value* value = &columns_;
    for (const std::string& name : path) {
        // A name that is not found leaves `value` where it is, so the next name is looked up in
        // the same place.
        if (const JSON::Value* member = JSON::find(*value, name)) value = member;
    }
    return value->IsString() ? value->GetString() : "";
}

void Row::texts(const std::string& column, std::map<std::string, std::string>& out) const {
    const JSON::Value* object = JSON::find(columns_, column);
    if (!object) return;
    for (const auto& [name, value] : JSON::members(*object)) {
        if (value.IsString()) out[name.GetString()] = value.GetString();
    }
}

void JsonTable::loadFromFile(const std::string& file, const std::string& table, const std::string& keyColumn) {
    const std::string& writable = Files::main().writablePath();
    load({writable + "Resources/table/" + file, writable + file, file, "table/" + file}, table, {keyColumn});
}

void JsonTable::loadFromFileWithTwoKeys(const std::string& file, const std::string& table,
                                        const std::string& keyColumn1, const std::string& keyColumn2) {
    const std::string& writable = Files::main().writablePath();
    load({writable + file, file, "table/" + file}, table, {keyColumn1, keyColumn2});
}

void JsonTable::load(std::initializer_list<std::string> places, const std::string& name,
                     const std::vector<std::string>& keyColumns) {
    for (const std::string& place : places) {
        const std::string content = Files::main().read(place).value_or("");
        // An empty file counts as missing. Once a place has content, the later ones are not tried.
        if (content.empty()) continue;
        Table& table = tables_[name] = {JSON::parse(content, place), {}};
        const auto rows = JSON::elements(table.document, "data");
        table.rows.reserve(rows.size());
        for (const JSON::Value& row : rows) {
            // Of rows with the same key the last one wins, so getTableSize counts distinct keys
            // and not the rows of the file.
            if (const auto key = keyOf(row, keyColumns)) table.rows[*key] = &row;
        }
        return;
    }
}

int JsonTable::getTableSize(const std::string& table) const {
    const auto found = tables_.find(table);
    return found == tables_.end() ? 0 : static_cast<int>(found->second.rows.size());
}

const JSON::Value& JsonTable::row(const std::string& table, const RowKey& key) const {
    // One shared null value, so that a reference can be returned for a missing row; isKeyExist
    // relies on it being null.
    static const JSON::Value missing;
    const auto found = tables_.find(table);
    if (found == tables_.end()) return missing;
    const auto row = found->second.rows.find(key.text);
    return row == found->second.rows.end() ? missing : *row->second;
}

// Tables need no reload after a change of language, because getLocalData picks the column at each
// lookup. Without a file the texts become an empty object.
void JsonTable::setLocalCode(const std::string& code) {
    localCode_ = code;
    texts_ = JSON::parse(Files::main().read(textFile(code)).value_or("{}"), textFile(code));
}

std::string JsonTable::getLocalData(const std::string& table, const RowKey& key) const {
    // An empty cell counts as untranslated and leads on to the language file, where the text lies
    // under the table's name and then the key.
    std::string text = getString(table, key, localCode_);
    const JSON::Value* texts = text.empty() ? JSON::find(texts_, table) : nullptr;
    if (texts) text = JSON::getStr(*texts, key.text);
    // Whoever has loaded no tables expects no texts.
    if (text.empty() && !tables_.empty()) logMissing("text " + table + ' ' + key.text + " in " + localCode_);
    return text;
}

}  // namespace kx
