/*
 * Tells whether the account can take in more of the kinds that the caller names. The limits are
 * compared first, then the first full one among those kinds shows its popup and ends the check.
 */
#include "Classes/Data/ShopLimits.h"

#include <algorithm>
#include <iterator>

#include "Classes/Data/RuneList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UIPopups.h"

namespace RV::UISupport {

bool checkResLimit(Node* parent, const std::vector<std::string>& kinds) {
    const UserInfo& user = *UserInfo::getInstance();
    const ShopLimits& most = *ShopLimits::getInstance();
    // Gold and gems are full only above their limit, runes already at it: with a limit of 200, the
    // 200th rune fills the list. The order of the rows decides which popup comes first.
    const struct {
        const char* kind;
        Refusal error;
        bool isFull;
    } limits[] = {{"gold", Refusal::GoldFull, user.gold > most.gold},
                  {"gem", Refusal::GemsFull, user.cash > most.gem},
                  {"rune", Refusal::RunesFull, std::ssize(RuneList::getInstance()->runes) >= most.rune}};
    for (const auto& limit : limits) {
        if (!limit.isFull || std::find(kinds.begin(), kinds.end(), limit.kind) == kinds.end()) continue;
        showErrorPopup(parent, limit.error);
        return false;
    }
    return true;
}

}  // namespace RV::UISupport
