#include <algorithm>
#include <utility>

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildMainScene.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/UIPopups.h"

/// Battles between members, from the invitation in the chat on.
namespace RV {

bool GuildMainScene::isPartyFull() {
    stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
    for (int slot = 1; slot <= stage().getBattleHeroCount(); ++slot) {
        if (UserInfo::getCurrentPartySlot(slot) > 0) continue;
        makeNoticePopup(popupLayer, localText("Popup_Lang", "NOT_ENOUGH_HERO"), true, {});
        return false;
    }
    teams().party.clear();  // the link takes the one that the settings name
    return true;
}

void GuildMainScene::updateMatchButtons() {
    for (const char* make : {"Button_make_freegame", "f_Text_make_freegame"}) setChildVisible(page_, make, !isWaiting_);
    for (const char* cancel : {"Button_freegame_cancel", "f_Text_freegame_cancel"})
        setChildVisible(page_, cancel, isWaiting_);
}

/// Nobody can join any more.
int GuildMainScene::withdrawMatch() {
    isWaiting_ = false;
    updateMatchButtons();
    return std::exchange(matchSeq_, 0);
}

void GuildMainScene::onLeaving() {
    GuildScene::onLeaving();
    if (link().isMatchStart() || !isWaiting_) return;
    if (const int seq = withdrawMatch(); seq > 0) Http::Req::Guild::cancelFriendlyMatch(seq, {});
    link().disconnectServer();
}

void GuildMainScene::makeFriendlyMatch() {
    playFx("SE/btn_normal.mp3");
    if (!isPartyFull()) return;
    isWaiting_ = true;
    updateMatchButtons();
    showLoadingBar(0.63f);
    link().connectServer(whileOnScreen(this, [this](int code) {
        if (code == 0)
            return link().makeFriendlyMatch(
                whileOnScreen(this, [this](const std::string& matchKey) { onMakeFriendlyMatch(matchKey); }));
        hideLoadingBar();
        withdrawMatch();
        showErrorPopup("100");
    }));
}

void GuildMainScene::onMakeFriendlyMatch(const std::string& matchKey) {
    const auto giveUp = [this] {
        withdrawMatch();
        link().disconnectServer();
    };
    const auto wait = [=, this] {
        // Others may have invited before.
        const GuildChat* own = findBy(guilds().chats, &GuildChat::matchInfo, matchKey);
        if (!own) own = findBy(guilds().chats, &GuildChat::type, GuildChat::kInvitation);
        if (!own) return giveUp();
        guilds().friendlyMatchChat = *own;
        stage().mode = StageMode::Friendly;
        matchSeq_ = own->seq;
        link().setFriendlyMatchSeq(matchSeq_);
        updateScrollView();
    };
    Http::Req::Guild::makeFriendlyMatch(
        matchKey, guilds().getLastChatSeq(),
        [=, screen = Weak<GuildMainScene>(this), answer = then(wait, giveUp)](int code, const JSON::Value& reply) {
            if (isOnScreen(screen) && !screen->isLeaving()) return answer(code, reply);
            // The player has left meanwhile.
            const GuildChat* own = findBy(guilds().chats, &GuildChat::matchInfo, matchKey);
            if (own) Http::Req::Guild::cancelFriendlyMatch(own->seq, {});
        });
}

void GuildMainScene::cancelFriendlyMatch() {
    playFx("SE/btn_normal.mp3");
    if (matchSeq_ == 0) return;
    link().cancelFriendlyMatch();
    const auto done = [this] {
        withdrawMatch();
        guilds().friendlyMatchChat.reset();
        updateScrollView();
    };
    Http::Req::Guild::cancelFriendlyMatch(matchSeq_, then(done, done));
}

void GuildMainScene::joinFriendlyMatch(const GuildChat& invitation) {
    playFx("SE/btn_normal.mp3");
    if (!isPartyFull()) return;
    if (const int seq = withdrawMatch(); seq > 0) Http::Req::Guild::cancelFriendlyMatch(seq, {});
    guilds().friendlyMatchChat = invitation;
    stage().mode = StageMode::Friendly;
    showLoadingBar(0.63f);
    link().connectServer(whileOnScreen(this, [this, invitation](int code) {
        if (code != 0) {
            hideLoadingBar();
            return showErrorPopup("100");
        }
        Http::Req::Guild::cancelFriendlyMatch(invitation.seq, {});
        link().joinFriendlyMatch(invitation.matchInfo);
    }));
}

}  // namespace RV
