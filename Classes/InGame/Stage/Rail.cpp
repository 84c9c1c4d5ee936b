#include "Classes/InGame/Stage/Rail.h"

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/kxMath.h"

namespace RV {

void BlockSpec::read(const rapidjson::Value& entry) {
    Fields::keep(entry)("type", type)("id", id)("team", team)("controlType", controlType)("cube", cube)("turn", turn);
}

int BlockSpec::drawnRail() const {
    const bool drawn = type == static_cast<int>(BlockCategory::Color) && id >= 21 && id <= 24;
    return drawn ? id - 20 : 0;
}

Rail::Rail(Entries entries, bool random) : entries_(entries), random_(random) {
    fillList();
}

void Rail::fillList() {
    if (!pending_.empty()) return;
    for (const rapidjson::Value& entry : entries_) pending_.push_back(&entry);
}

const rapidjson::Value* Rail::take(bool any) {
    fillList();
    if (pending_.empty()) return nullptr;
    if (any) return random_slice(pending_);
    const rapidjson::Value* next = pending_.front();
    pending_.pop_front();
    return next;
}

}  // namespace RV
