#include "Classes/InGame/Block/TimedEffects.h"

#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

namespace {

/// One turn of a record that its unit holds.
template <class T>
void countDown(T& record, Timed<T> BlockBase::*records) {
    if (--record.remainTurn > 0) return;
    std::erase_if((*record.unit).*records, [&](const auto& held) { return held.get() == &record; });
}

}  // namespace

int DOTInfo::icon() const {
    switch (effectType) {
        case 12:
        case 18:
            return 1;
        case 15:
            return 2;
        case 36:
            return 5;
        default:
            return 0;
    }
}

void DOTInfo::update() {
    if (!unit) return;
    if (unit->isLive() && unit->enabled) {
        if (kind == Kind::Damage) {
            unit->explode(nullptr, unit->getCell(), amount, hitKind);
            unit->showEffectStrike(icon());
        } else {
            unit->healEffect();
            unit->healHp(amount, nullptr);
        }
    }
    countDown(*this, &BlockBase::dots);
}

int SEALInfo::icon() const {
    switch (type) {
        case 1:
            return 3;
        case 2:
            return 4;
        case 4:
            return 1;
        case 5:
            return 6;
        default:
            return 0;
    }
}

bool SEALInfo::addsTo(const BlockBase* attacker) const {
    switch (type) {
        case 1:
            return attacker != nullptr;
        case 2: {
            if (!attacker || !attacker->isHero()) return false;
            const int fights = HeroInfo::getClassType(attacker->typeId);
            return fights == 1 || fights == 5 || fights == 6;  // warriors, fighters, assassins
        }
        default:
            return type == 4 || type == 5;
    }
}

void SEALInfo::update() {
    if (unit) countDown(*this, &BlockBase::seals);
}

}  // namespace RV
