#pragma once

namespace RV {

/// Reads every data table. The first start of a new build drops the tables that an older one has downloaded.
void loadTables();
/// Of what the tables speak, the language that the player has chosen, or else that of the device.
void chooseLanguage();

}  // namespace RV
