/*
 * Reads unit entries into BlockSpecs and deals such entries out of a rail. A rail keeps pointers
 * into the stage's document, so it must not be used after that document is gone.
 */
#include "Classes/InGame/Stage/Rail.h"

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

template <class Code>
void readCode(const rapidjson::Value& entry, const char* name, Code& code) {
    // The present value serves as the default, so a missing key changes nothing.
    code = static_cast<Code>(JSON::getInt(entry, name, static_cast<int>(code)));
}

}  // namespace

void BlockSpec::read(const rapidjson::Value& entry) {
    Fields::keep(entry)("id", id)("team", team)("cube", cube)("turn", turn);
    readCode(entry, "type", type);
    readCode(entry, "controlType", controlType);
}

int BlockSpec::drawnRail() const {
    // Ids 21 to 24 give rails 1 to 4.
    const bool drawn = type == BlockCategory::Color && id >= 21 && id <= 24;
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
    // The draw also removes the entry, so none repeats within a pass.
    if (any) return random_slice(pending_);
    const rapidjson::Value* next = pending_.front();
    pending_.pop_front();
    return next;
}

}  // namespace RV
