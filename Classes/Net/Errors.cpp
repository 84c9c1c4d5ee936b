#include "Classes/Net/Exchange.h"
#include "Classes/Net/Replies.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/OnScreen.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Settings.h"

namespace RV::Http::Res {

namespace {

constexpr const char* kErrorLayer = "ErrorPopup";
constexpr int kSilent = 1109;

void leaveGuild() {
    Guild::removeGuild({});
    ServerScreens::guildHome();
}

/// Errors after which the player can't go on as before, and where the popup's button leads.
struct WayOut {
    int code;
    void (*leave)();
};
const WayOut kWaysOut[] = {
    {kSessionEnded, [] { ServerScreens::start(); }},
    {kTooOld, UISupport::openReveiwPage},
    {kNoMember, leaveGuild},
};

}  // namespace

void onError(const std::string& code) {
    const auto is = [&code](int known) { return code == std::to_string(known); };
    Scene* scene = Director::main().runningScene();
    if (is(kSilent) || !scene) return;
    Node* layer = scene->add(make(), 1000);
    layer->name = kErrorLayer;
    for (const WayOut& way : kWaysOut) {
        if (!is(way.code)) continue;
        hideLoadingBar();
        if (is(kSessionEnded)) Settings::main().remove("SESSIONKEY");
        const std::string text =
            is(kTooOld) ? localText("Error_popup_Lang", "NEED_UPDATE_VERSION") : UISupport::errorText(code);
        makeNoticePopup(layer, text, true, way.leave);
        return;
    }
    makeNoticePopup(layer, UISupport::errorText(code), true, {}, false);
}

void closeErrorPopup() {
    if (Node* layer = runningChild(kErrorLayer)) layer->remove();
}

}  // namespace RV::Http::Res
