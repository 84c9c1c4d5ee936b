/*
 * Asks a new player for a nickname and creates the account with it. The name is typed in a popup,
 * and OK sends it to the server. Korean players then have to agree to the terms before the title
 * opens again, while others go there directly.
 */
#include "Classes/Net/Native.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Start/StartScreen.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

class InputNicknameScene : public StartScreen {
 public:
    void init() override {
        pauseBgm();
        page_ = addScreen("Scene/input_nickname.csb");
        setTextWithUI(page_, "f_Text_OK", "Common_Lang", "CONFIRM");
        setLabels(page_, "Login_Lang", {{"Text_NICK_NAME\n", "NICK_NAME"}, {"Text_input", "POP_8CHARACTER"}});
        bind(page_, {{"Button_1", [this] { onOk(); }}, {"Button_2", [this] { askForName(); }}});

        // Without an account there is nothing to confirm until a name has been entered;
        // askForName() enables the button then. With an account it works from the start.
        if (!Http::hasAccount()) setChildDisabled(page_, "Button_1");

        Node* guide = playCSNodeAni("Ingame_Scene/tuto_pop_7_1.csb", "tuto_1_4_ani_1");
        if (!guide) return;
        centre(add(guide));
        hideChildNode(guide, {"box_tuto_2_1", "tuto_arrow_1"});
        setTextWithUI(guide, {"box_tuto_2_1", "Text_TUTO_VOZIR_DSC_7_1"}, "Tutorial_Lang", "TUTO_VOZIR_DSC_7_1");
    }

 private:
    void askForName() {
        // An empty answer leaves an earlier name and the state of the button as they were.
        const auto take = [this](const std::string& name) {
            if (name.empty()) return;
            nickname_ = name;
            if (Label* shown = setTextOfChildNode(page_, "Text_input", name)) shown->opacity = 255;
            setChildEnabled(page_, "Button_1");
        };
        UISupport::showInputPopup(popupLayer, {}, take, kLongestName);
    }

    void onOk() {
        // Must come before the check of the name, which is empty in this case, and keeps a second
        // account from being created.
        if (Http::hasAccount()) return onAccount();  // only the terms were missing
        if (nickname_.empty()) return;
        Http::Req::Account::create(nickname_, then([this] {
                                       Native::fbLogEvent("CreateAccountDone");
                                       onAccount();
                                   }));
    }

    // Reached with an account in either case, whether it was just created or there before.
    void onAccount() {
        const auto goOn = [this] { change(createTitle, fade(0.3f)); };
        isKorean() ? showTermsAgree(goOn) : goOn();
    }

    Node* page_ = nullptr;
    std::string nickname_;
};

}  // namespace

Scene* createNickname() {
    return sceneOf<InputNicknameScene>();
}

}  // namespace RV
