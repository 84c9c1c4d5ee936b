/*
 * Sets up a temporary player folder and package as the places where files are looked for, before a
 * test loads tables.
 */
#pragma once

#include <gmock/gmock.h>

#include "Classes/Util/JsonTable.h"
#include "engine/system/Files.h"
#include "tests/Util/TempFolder.h"

/// A player's folder and a package to load tables from.
struct TableTest : testing::Test {
    TableTest() {
        engine::Files::main().setWritablePath(folder + "player");
        engine::Files::main().addSearchPath(folder + "package");
    }

    void write(const std::string& name, const std::string& rows) const {
        // Rows are bare list entries: {"KEY": 1} is stored as {"data": [{"KEY": 1}]}.
        ASSERT_TRUE(engine::Files::write(folder + name, R"({"data": [)" + rows + "]}"));
    }

    TempFolder folder;
    kx::JsonTable& tables = *kx::JsonTable::getInstance();
};
