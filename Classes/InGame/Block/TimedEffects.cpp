/*
 * Ticks down damage, healing and seals; each `update` ends in countDown(), which takes a spent
 * record out of its unit's list.
 */
#include "Classes/InGame/Block/TimedEffects.h"

#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

namespace {

/// One turn of a record that its unit holds.
template <class T>
void countDown(T& record, Timed<T> BlockBase::*records) {
    if (--record.remainTurn > 0) return;
    // Erasing may free the record itself, so countDown() comes last in `update` and nothing may
    // touch the record afterwards.
    std::erase_if((*record.unit).*records, [&](const auto& held) { return held.get() == &record; });
}

}  // namespace

void DOTInfo::update() {
    if (!unit) return;
    if (unit->isLive() && unit->enabled) {
        if (wound) {
            unit->explode(nullptr, unit->getCell(), amount, wound->hitKind);
            unit->showEffectStrike(wound->icon);
        } else {
            unit->healEffect();
            unit->healHp(amount, nullptr);
        }
    }
    countDown(*this, &BlockBase::dots);
}

void SEALInfo::update() {
    if (unit) countDown(*this, &BlockBase::seals);
}

}  // namespace RV
