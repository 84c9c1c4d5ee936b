#pragma once

#include <string>
#include <vector>

namespace RV {

/// What the settings offer, by code: every language that has texts, and a font on this device.
std::vector<std::string> offeredLanguages();
/// From now on all texts are in this one of them. False, and nothing changes, for any other.
bool speak(const std::string& code);
/// Speaks the one that the player has chosen, or else that of the device, or else English.
void chooseLanguage();

}  // namespace RV
