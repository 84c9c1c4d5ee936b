/*
 * Holds the rewards of one league battle, read from a reply, compared as a whole and summed field
 * by field.
 */
#pragma once

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"

namespace RV {

/// What a league battle brings.
struct BattleGains {
    int trophy = 0, gold = 0, exp = 0;
    int bonusGold = 0;  // part of the gold

    void setData(const JSON::Value& reply) {
        Fields(reply)("gainTrophy", trophy)("gainGold", gold)("gainExp", exp)("gainBonusGold", bonusGold);
    }
    bool operator==(const BattleGains&) const = default;
    // Since bonusGold is already inside gold, the two sums stay consistent; adding bonusGold to
    // gold would count it twice.
    void operator+=(const BattleGains& more) {
        trophy += more.trophy;
        gold += more.gold;
        exp += more.exp;
        bonusGold += more.bonusGold;
    }
};

}  // namespace RV
