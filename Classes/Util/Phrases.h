#pragma once

#include <string>

#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"

/// What many screens say in the same words, in the player's language.
namespace kx {

inline std::string levelText(int level) {
    return formatText(localText("Common_Lang", "LEVEL"), {level});
}

/// For narrow places.
inline std::string shortLevelText(int level) {
    return formatText(localText("Common_Lang", "LEVEL_SHORT"), {level});
}

/// What something is, and how much or which.
inline std::string labelled(const std::string& label, const std::string& value) {
    return formatText(localText("Common_Lang", "LABELLED"), {label, value});
}

}  // namespace kx
