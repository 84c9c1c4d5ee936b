/*
 * Tells whether the player is logged in, and wraps the callbacks of a request so that the battle
 * ignores input until its answer arrives.
 */
#include "Classes/Scene/Battle/StageServer.h"

#include "Classes/Data/UserInfo.h"
#include "Classes/Util/Popup.h"

namespace RV {

bool isLoggedIn() {
    return UserInfo::getInstance()->isLoggedIn;
}

Http::ResponseCallback then(Node& popupLayer, Callback ok, Callback failed) {
    Node* battle = popupLayer.parent();
    battle->takesInput = false;
    return whileLoading(battle, [=](int code, const JSON::Value&) {
        // Input comes back before either callback runs, so a callback may block it again.
        battle->takesInput = true;
        const Callback& next = code == 0 ? ok : failed;
        if (next) next();
    });
}

}  // namespace RV
