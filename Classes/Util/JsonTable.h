#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "Classes/Util/Json.h"
#include "Classes/Util/Singleton.h"

namespace kx {

/// A row is found by a number or by the same number as text.
struct RowKey {
    RowKey(int number) : text(std::to_string(number)) {}
    RowKey(const char* text) : text(text) {}
    RowKey(const std::string& text) : text(text) {}

    std::string text;
};

/// One row of a data table, for a quick look: a reload of its table takes it away.
/// A column that is missing or of another type reads as 0 or empty, and so does every column of a missing row.
class Row {
 public:
    Row(const std::string& table, const RowKey& key);
    Row(const std::string& table, const RowKey& key1, const RowKey& key2);
    explicit Row(const JSON::Value& columns) : columns_(columns) {}

    int i(const std::string& column) const { return JSON::getInt(columns_, column); }
    float f(const std::string& column) const;
    std::string s(const std::string& column) const { return JSON::getStr(columns_, column); }
    /// Goes from column to member and on; a name that is not there is passed over.
    std::string s(const std::vector<std::string>& path) const;
    /// Adds the texts of a column that is an object.
    void texts(const std::string& column, std::map<std::string, std::string>& out) const;

 private:
    const JSON::Value& columns_;
};

/// The numbers and texts that designers tune. Every table is a JSON file with an array "data" of rows.
class JsonTable : public Singleton<JsonTable> {
 public:
    /// Downloaded files win. A file that is nowhere to be found leaves the table as it was.
    void loadFromFile(const std::string& file, const std::string& table, const std::string& keyColumn);
    void loadFromFileWithTwoKeys(const std::string& file, const std::string& table, const std::string& keyColumn1,
                                 const std::string& keyColumn2);
    void clear(const std::string& table) { tables_.erase(table); }

    int getTableSize(const std::string& table) const;
    bool isKeyExist(const std::string& table, const RowKey& key) const { return !row(table, key).IsNull(); }
    static std::string makeKeyWithTwo(const RowKey& key1, const RowKey& key2) { return key1.text + '-' + key2.text; }
    /// A null value when there is no such row.
    const JSON::Value& row(const std::string& table, const RowKey& key) const;

    int getInt(const std::string& table, const RowKey& key, const std::string& column) const {
        return Row(row(table, key)).i(column);
    }
    int getInt(const std::string& table, const RowKey& key1, const RowKey& key2, const std::string& column) const {
        return getInt(table, makeKeyWithTwo(key1, key2), column);
    }
    float getFloat(const std::string& table, const RowKey& key, const std::string& column) const {
        return Row(row(table, key)).f(column);
    }
    float getFloat(const std::string& table, const RowKey& key1, const RowKey& key2, const std::string& column) const {
        return getFloat(table, makeKeyWithTwo(key1, key2), column);
    }
    std::string getString(const std::string& table, const RowKey& key, const std::string& column) const {
        return Row(row(table, key)).s(column);
    }
    std::string getString(const std::string& table, int key1, int key2, const std::vector<std::string>& path) const {
        return Row(row(table, makeKeyWithTwo(key1, key2))).s(path);
    }
    void getValues(const std::string& table, int key1, int key2, const std::string& column,
                   std::map<std::string, std::string>& out) const {
        Row(row(table, makeKeyWithTwo(key1, key2))).texts(column, out);
    }

    /// The language: a column of every language table, or a file of its own with the texts of all of them.
    void setLocalCode(const std::string& code);
    static std::string textFile(const std::string& code) { return "table/language/" + code + ".json"; }
    const std::string& getLocalCode() const { return localCode_; }
    std::string getLocalData(const std::string& table, const RowKey& key) const;
    std::string getLocalCodeName() const { return getLocalData("Setting_Lang", localCode_); }
    static std::string getLocalFontName() { return "GUI_resource/fonts/NotoSansCJKkr-Bold.otf"; }

 private:
    struct Table {
        rapidjson::Document document;
        std::unordered_map<std::string, const JSON::Value*> rows;
    };

    void load(std::initializer_list<std::string> places, const std::string& table,
              const std::vector<std::string>& keyColumns);

    std::map<std::string, Table> tables_;
    std::string localCode_ = "KR";
    rapidjson::Document texts_;  // by table and key
};

/// A text in the player's language.
inline std::string localText(const std::string& table, const RowKey& key) {
    return JsonTable::getInstance()->getLocalData(table, key);
}

}  // namespace kx
