#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Geometry.h"

/// A finger set down at a time, led along its points and lifted at the last one.
struct Gesture {
    float start = 0, seconds = 0;
    std::vector<engine::Vec2> points;
};

struct Options {
    std::string screenshot;  // a file, and no window opens
    float after = 1;
    std::string server;  // empty: one of its own
    int stage = 0;       // to play at once
    int heroes = 0;      // a side, in a battle against the AI that begins at once
    bool watch = false;
    engine::Size size{640, 1136};
    std::vector<Gesture> touches;
    bool help = false;
    std::string wrong;  // the first argument that makes no sense, with its value

    /// Without the menus, then, and without a server.
    bool playsAtOnce() const { return stage > 0 || heroes > 0; }
};

/// Of a number up to 65535 and nothing else.
std::optional<int> readPort(const std::string& text);

extern const char* const kUsage;
Options readOptions(const std::vector<std::string>& arguments);
