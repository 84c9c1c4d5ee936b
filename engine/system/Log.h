#pragma once

#include <functional>
#include <string>

namespace engine {

/// One line on the error output. `logOnce` says the same line only once in the life of the program.
void logLine(const std::string& line);
void logOnce(const std::string& line);

/// The game asks for something that should have come with it, and goes on without: a text, a layout, a button.
void logMissing(const std::string& what);
/// Hears of it every time.
extern std::function<void(const std::string& what)> onMissing;

}  // namespace engine
