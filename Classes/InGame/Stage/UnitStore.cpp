/*
 * Holds the owning pointers to units in two lists. bury moves a unit from the live list to the
 * buried one, so raw pointers to it stay valid until clearReleaseBlocks or clear.
 */
#include "Classes/InGame/Stage/UnitStore.h"

#include <algorithm>
#include <utility>

namespace RV {

BlockBase* UnitStore::keep(std::unique_ptr<BlockBase> unit) {
    // Serials start at 1, and clear does not reset them, so a later unit never repeats one.
    unit->serial = ++lastSerial_;
    return units_.emplace_back(std::move(unit)).get();
}

void UnitStore::bury(BlockBase* unit) {
    const auto place = std::find_if(units_.begin(), units_.end(), [unit](auto& owned) { return owned.get() == unit; });
    // A unit that is already buried, or was never kept, is ignored.
    if (place == units_.end()) return;
    buried_.push_back(std::move(*place));
    units_.erase(place);
}

void UnitStore::clearReleaseBlocks() {
    buried_.clear();
}

void UnitStore::clear() {
    units_.clear();
    buried_.clear();
}

}  // namespace RV
