#pragma once

namespace RV {

/// The league parties stay on the device. What this account can't use leaves them: heroes and spells of another
/// account, heroes of last week. Nobody stays twice, which happens behind the place that a lower league hides.
void tidyParties();

}  // namespace RV
