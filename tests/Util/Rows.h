#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <set>
#include <string>

#include "host/art/Layouts.h"

/// Fails for an animation that no layout file has, and that the program's own art would draw as an alarm.
inline void expectRow(const std::string& file) {
    static std::set<std::string> seen;
    const bool isAnimation =
        file.starts_with("animation/") || file.find("/fx_") != file.npos || file.find("/tuto_guide") != file.npos;
    if (!isAnimation || file.find("fx_text") != file.npos || !seen.insert(file).second) return;
    const std::string layout = "Resources/" + file.substr(0, file.rfind('.')) + ".layout";
    EXPECT_TRUE(art::isKnown(file) || std::filesystem::exists(layout)) << "no row for " << file;
}
