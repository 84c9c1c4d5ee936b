/*
 * Runs a friendly match between guild members over the link. The inviting side checks its party,
 * marks the step as Opening, connects, and has announceMatch publish the match key, keeping the
 * number of the chat line that carries the invitation. The joining side connects, withdraws that
 * invitation by its number and joins with its match key. Both set the step before connecting,
 * because the buttons and the late reply are judged by it.
 */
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
    // Slots count from 1. The first empty one shows the notice and ends the check, so the party is
    // cleared only once all needed slots are filled.
    for (int slot = 1; slot <= stage().getBattleHeroCount(); ++slot) {
        if (UserInfo::getCurrentPartySlot(slot) > 0) continue;
        makeNoticePopup(popupLayer, localText("Popup_Lang", "NOT_ENOUGH_HERO"), true, {});
        return false;
    }
    teams().party.clear();  // the link takes the one that the settings name
    return true;
}

void GuildMainScene::updateMatchButtons() {
    const GuildMatch::Step step = link().guildMatch().step;
    // Opening counts too, so the invitation can be taken back before the server has answered.
    const bool isInviting = step == GuildMatch::Opening || step == GuildMatch::Open;
    for (const char* make : {"Button_make_freegame", "f_Text_make_freegame"}) setChildVisible(page_, make, !isInviting);
    for (const char* cancel : {"Button_freegame_cancel", "f_Text_freegame_cancel"})
        setChildVisible(page_, cancel, isInviting);
}

void GuildMainScene::onLeaving() {
    GuildScene::onLeaving();
    link().cancelFriendlyMatch();
}

void GuildMainScene::makeFriendlyMatch() {
    playFx("SE/btn_normal.mp3");
    if (!isPartyFull()) return;
    link().setGuildMatch({GuildMatch::Opening});
    showLoadingBar();
    link().connectServer(whileOnScreen(this, [this](int) {
        link().makeFriendlyMatch(whileOnScreen(this, [this](const std::string& key) { announceMatch(key); }));
    }));
}

void GuildMainScene::announceMatch(const std::string& matchKey) {
    const auto giveUp = [] { link().cancelFriendlyMatch(); };
    // Copies the key, since the reference passed in need not outlive this call and the reply comes
    // later.
    const auto open = [=] {
        // Others may have invited before.
        const GuildChat* own = findBy(guilds().chats, &GuildChat::matchInfo, matchKey);
        // Without a line for this key, a line of the invitation type gives the number; with
        // neither the match is given up.
        if (!own) own = findBy(guilds().chats, &GuildChat::type, GuildChat::kInvitation);
        own ? link().setFriendlyMatchSeq(own->seq) : giveUp();
    };
    Http::Req::Guild::makeFriendlyMatch(
        matchKey, guilds().getLastChatSeq(),
        [=, screen = Weak<GuildMainScene>(this), answer = then(open, giveUp)](int code, const JSON::Value& reply) {
            // Judged when the reply arrives, not when the request is sent.
            const bool isAwaited = link().guildMatch().step == GuildMatch::Opening;
            if (isAwaited && isOnScreen(screen)) return answer(code, reply);
            // The player has left meanwhile.
            const GuildChat* own = findBy(guilds().chats, &GuildChat::matchInfo, matchKey);
            // Here only the exact key counts, unlike in open, so that nobody else's invitation is
            // withdrawn.
            if (own) Http::Req::Guild::cancelFriendlyMatch(own->seq, {});
        });
}

void GuildMainScene::cancelFriendlyMatch() {
    playFx("SE/btn_normal.mp3");
    link().cancelFriendlyMatch();
}

void GuildMainScene::joinFriendlyMatch(const GuildChat& invitation) {
    playFx("SE/btn_normal.mp3");
    if (!isPartyFull()) return;
    link().setGuildMatch({GuildMatch::Joining, invitation.seq});
    showLoadingBar();
    // The invitation is held as a copy, because the chat list it comes from may change before the
    // connection stands.
    link().connectServer(whileOnScreen(this, [invitation](int) {
        Http::Req::Guild::cancelFriendlyMatch(invitation.seq, {});
        link().joinFriendlyMatch(invitation.matchInfo);
    }));
}

}  // namespace RV
