#pragma once

#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Singleton.h"
#include "engine/scene/Node.h"

namespace RV {

/// The most that an account may hold, until the server says otherwise.
struct ShopLimits : Singleton<ShopLimits> {
    int gold = 9990000, gem = 990000, rune = 200;
};

namespace UISupport {

/// Whether the account has room for more of "gold", "gem" and "rune". The first one that is full gives its error popup.
bool checkResLimit(Node* parent, const std::vector<std::string>& kinds);

}  // namespace UISupport
}  // namespace RV
