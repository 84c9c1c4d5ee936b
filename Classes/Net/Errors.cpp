#include "Classes/Net/Errors.h"

#include <algorithm>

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
    {Refusal::SessionEnded,
     [] {
         Settings::main().remove("SESSIONKEY");
         ServerScreens::start();
     }},
    {Refusal::OldVersion, UISupport::openReveiwPage},
    {Refusal::NoMember, leaveGuild},
};

}  // namespace

void onError(int code) {
    static Weak<Node> wayOut;  // one at a time, however many requests fail for the same reason
    Scene* scene = Director::main().runningScene();
    if (code == Refusal::Silent || !scene) return;
    const auto addLayer = [scene] {
        Node* layer = scene->add(make(), 1000);
        layer->name = kErrorLayer;
        return layer;
    };
    for (const WayOut& way : kWaysOut) {
        if (code != way.code) continue;
        hideLoadingBar();
        const bool isOld = code == Refusal::OldVersion;
        const std::string text =
            isOld ? localText("Error_popup_Lang", "NEED_UPDATE_VERSION") : UISupport::errorText(code);
        if (!wayOut) wayOut = makeNoticePopup(addLayer(), text, true, way.leave);
        return;
    }
    makeNoticePopup(addLayer(), UISupport::errorText(code), true, {}, false);
}

bool isTellingError() {
    const Scene* scene = Director::main().runningScene();
    return scene && std::ranges::any_of(scene->children(), [](const Node* child) {
               return child->name == kErrorLayer && !child->children().empty();
           });
}

void closeErrorPopup() {
    // Those of errors that were read are still there.
    while (Node* layer = runningChild(kErrorLayer)) layer->remove();
}

}  // namespace RV::Http::Res
