#pragma once

#include <string>

namespace engine {

/// One line on the error output. `logOnce` says the same line only once in the life of the program.
void logLine(const std::string& line);
void logOnce(const std::string& line);

}  // namespace engine
