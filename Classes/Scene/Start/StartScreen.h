#pragma once

#include <string>

#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Settings.h"

namespace RV {

/// A screen before the home page. There is nothing to go back to.
class StartScreen : public MainMenuScene {
 protected:
    void onBackKey() override {}

    static bool isKorean() { return JsonTable::getInstance()->getLocalCode() == "KR"; }

    /// The terms of the game, which the server hears of. They are asked for again if it doesn't.
    void showTermsAgree(const Callback& agreed) {
        UISupport::showTermsAgree(popupLayer, true, [=, this] {
            Http::Req::Account::termsagree(then(agreed, [] { Settings::main().set("TERMS_AGREE", false); }));
        });
    }
};

}  // namespace RV
