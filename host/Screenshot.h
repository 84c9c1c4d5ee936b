#pragma once

#include <string>

#include "engine/scene/Geometry.h"

/// Plays without a window for some seconds of game time, as fast as it can, and saves the last picture as a PNG file.
bool takeScreenshot(const std::string& file, float seconds, engine::Size size);
