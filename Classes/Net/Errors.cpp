#include "Classes/Net/Exchange.h"
#include "Classes/Net/Replies.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/OnScreen.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Settings.h"

namespace RV::Http::Res {

namespace {

constexpr const char* kErrorLayer = "ErrorPopup";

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
    {Refusal::SessionEnded, [] { ServerScreens::start(); }},
    {Refusal::OldVersion, UISupport::openReveiwPage},
    {Refusal::NoMember, leaveGuild},
};

}  // namespace

void onError(int code) {
    Scene* scene = Director::main().runningScene();
    if (code == Refusal::Silent || !scene) return;
    Node* layer = scene->add(make(), 1000);
    layer->name = kErrorLayer;
    for (const WayOut& way : kWaysOut) {
        if (code != way.code) continue;
        hideLoadingBar();
        if (code == Refusal::SessionEnded) Settings::main().remove("SESSIONKEY");
        const bool isOld = code == Refusal::OldVersion;
        makeNoticePopup(layer,
                        isOld ? localText("Error_popup_Lang", "NEED_UPDATE_VERSION") : UISupport::errorText(code), true,
                        way.leave);
        return;
    }
    makeNoticePopup(layer, UISupport::errorText(code), true, {}, false);
}

void closeErrorPopup() {
    if (Node* layer = runningChild(kErrorLayer)) layer->remove();
}

}  // namespace RV::Http::Res
