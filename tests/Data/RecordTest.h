#pragma once

#include <initializer_list>

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "tests/Util/TableTest.h"

/// Small tables of its own, so that a change of balance breaks no test, and an account that nobody has played.
struct RecordTest : TableTest {
    void table(const std::string& name, const std::string& keyColumn, const std::string& rows) {
        write("package/" + name + ".json", rows);
        tables.loadFromFile(name + ".json", name, keyColumn);
    }
    void texts(const std::string& name, std::initializer_list<std::pair<std::string, std::string>> rows) {
        std::string json;
        for (const auto& [key, text] : rows) {
            json += (json.empty() ? "" : ", ") + (R"({"NAME": ")" + key + R"(", "KR": ")" + text + "\"}");
        }
        table(name, "NAME", json);
    }
    template <class Record>
    static Record read(const std::string& json) {
        Record record;
        record.setData(kx::JSON::parse(json, "reply"));
        return record;
    }

    RV::UserInfo& account = *RV::UserInfo::getInstance();
};
