/*
 * Puts together the requests that go before a session, and those whose values must first be
 * gathered from the game's records. The account requests build their form here and hand it to
 * `post`; the others describe themselves to `call`. Values are read from the settings, teams and
 * chats at the moment of the call, so a battle's result must be sent while `teams()` still holds
 * both sides.
 */
#include "Classes/Net/Requests.h"

#include "Classes/Data/GuildList.h"
#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonObject.h"
#include "Classes/Util/Protocol.h"
#include "engine/system/Settings.h"

namespace RV::Http::Req {

namespace {

FormField userKey() {
    return {"userKey", Settings::main().getText("USERKEY")};
}
FormField secretKey() {
    return {"secretKey", Settings::main().getText("SECRETKEY")};
}

/// How a side of a league battle did. Who leaves the game has done nothing.
string summary(const TeamInfo* side, int level, bool leaves) {
    // A missing side becomes an empty text, not an empty JSON object.
    if (!side) return {};
    std::vector<JSON::Object> heroes;
    for (const auto& hero : side->heroInfos) {
        // A copy, so that blanking the numbers for the report leaves the hero's own statistics as
        // they are.
        std::vector stats(hero->battleStats.begin(), hero->battleStats.end());
        // Keeps the number of entries: {4, 2} is sent as {0, 0}. The hero's id and level are still
        // reported.
        if (leaves) std::ranges::fill(stats, 0);
        heroes.push_back(JSON::Object()("id", hero->heroId)("level", hero->level)("data", stats));
    }
    JSON::Object out;
    out("nick", side->nick)("level", level)("kill", leaves ? 0 : side->killScore)("emblem", side->emblem);
    out("guildId", side->guildId)("guildName", side->guildName)("info", heroes);
    // The "spell" member is left out altogether when no spell with an id above 0 was taken along.
    if (side->spell && side->spell->spellInfo.spellId > 0) {
        const SpellInfo& spell = side->spell->spellInfo;
        out("spell", JSON::Object()("id", spell.spellId)("level", spell.level));
    }
    return out.text();
}

// Shared by both kinds of league battle, which differ only in the path. Only a `leaveGame` of
// exactly 1 blanks the player's summary, and the enemy's is never blanked. The separate "kill"
// field is sent as given: with 3 kills and `leaveGame` 1 it says 3, while the summary says 0.
void sendResult(const string& operation, int win, int kill, int leaveGame, const ResponseCallback& done) {
    // May be null, hence the level of 0 below and the empty summary.
    const TeamInfo* enemy = teams().getTesselLeagueEnemyTeamInfo();
    call({operation,
          {{"win", win},
           {"kill", kill},
           {"leaveGame", leaveGame},
           {"seed", battleLink().getSeed()},  // tells which battle
           {"myTeam", summary(teams().getPlayerTeamInfo(), UserInfo::getInstance()->level, leaveGame == 1)},
           {"enemyTeam", summary(enemy, enemy ? enemy->level : 0, false)}},
          Res::TesselLeague::battleEnd,
          Effect::Result},
         done);
}

}  // namespace

// The ones that go before a session, and those whose values have to be put together first.

void Account::checkVersion(const ResponseCallback& done) {
    post("/checkVersion", makePostData({}, false), {}, done);
}

void Account::getServerAddress(const ResponseCallback& done) {
    post("/getServerAddress", makePostData({}, false), {}, done);
}

void Account::create(const string& nick, const ResponseCallback& done) {
    post(kGamePath + "/account/create", formEncode({{"nick", nick}, kPlatform}), Res::Account::create, done);
}

void Account::login(const ResponseCallback& done) {
    post(kGamePath + "/account/login", formEncode({userKey(), secretKey(), kPlatform}), Res::Account::login, done);
}

void Account::termsagree(const ResponseCallback& done) {
    post(kGamePath + "/account/termsagree", formEncode({userKey(), secretKey()}), Res::Account::termsagree, done);
}

void Account::getByGooglePlayId(const string& googlePlayId, const ResponseCallback& done) {
    post(kGamePath + "/account/getByGooglePlayId", makePostData({{"googlePlayId", googlePlayId}}, false),
         Res::Account::getByGooglePlayId, done);
}

void Guild::getChatList(int from, int to, const ResponseCallback& done) {
    std::vector<int> invitations;
    for (const GuildChat& chat : GuildList::getInstance()->chats) {
        if (chat.type == GuildChat::kInvitation) invitations.push_back(chat.seq);
    }
    // The server names those that are no longer open.
    const string checkList = '[' + joinByComma(invitations) + ']';
    // With open invitations 12 and 15 the list reads [12,15]; with none it is still sent, as [].
    call({"/guild/getChatList", {{"checkList", checkList}, {"from", from}, {"to", to}}, Res::Guild::updateChat}, done);
}

void TesselLeague::battleEnd(int win, int kill, int leaveGame, const ResponseCallback& done) {
    sendResult("/tesselleague/battleEnd", win, kill, leaveGame, done);
}

void TesselLeague::aiBattleEnd(int win, int kill, int leaveGame, const ResponseCallback& done) {
    sendResult("/tesselleague/aiBattleEnd", win, kill, leaveGame, done);
}

}  // namespace RV::Http::Req
