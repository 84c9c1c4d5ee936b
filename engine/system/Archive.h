#pragma once

#include <functional>
#include <string>

namespace engine {

/// How many files and folders a ZIP archive holds. 0 when it can't be read.
int countEntries(const std::string& archive);

enum class Unpacked { Whole, Broken, DiskFull };

/// Unpacks a ZIP archive into a folder, which ends with a slash. Each file takes its place once it is whole. Entries
/// that lead out of the folder are left out. Ends at the first fault, or when `onEntry`, called after each, says no.
Unpacked unpack(const std::string& archive, const std::string& folder, const std::function<bool()>& onEntry);

}  // namespace engine
