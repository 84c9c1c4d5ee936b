#pragma once

namespace RV {

/// Reads every data table. The first start of a new build drops the tables that an older one has downloaded.
void loadTables();

}  // namespace RV
