#pragma once

#include <rapidjson/document.h>

namespace RV {

/// One of the eight spells.
struct SpellInfo {
    int spellId = 1;
    int level = 1;
    bool owned = false;
    bool unlocked = false;
    int curPiece = 0, prevPiece = 0, neededPiece = 0;
    int lvupGold = 0;

    void setData(const rapidjson::Value& value);

    int getAtk() const;
    float getParam1() const;
};

}  // namespace RV
