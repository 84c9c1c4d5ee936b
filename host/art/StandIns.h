#pragma once

namespace art {

/// From now on, pictures, layouts and sounds without a file of their own are made from their names.
void useStandIns();

}  // namespace art
