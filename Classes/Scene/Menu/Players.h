#pragma once

#include "Classes/Data/RecordViews.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Widgets.h"

/// How players are shown, whatever record they come from.
namespace RV {

/// The name and the emblem of the player's guild, or that there is none.
template <class Player>
void showGuild(Node* node, const Path& name, const Path& emblem, const Player& player) {
    const bool isMember = player.guildId > 0;
    setTextOfChildNode(node, name, isMember ? player.guildName : localText("Guild_Lang", "CONDITION_NOT_JOIN"));
    setChildTexture(node, emblem, emblemPicture(isMember ? player.emblem : 0));
}

inline void showPortrait(Node* node, const Path& picture, int heroId) {
    setChildTexture(node, picture, heroPicture(heroId, ThumSize::Middle));
}

/// Fills a page about one player: standing, records and the heroes of the league.
void showProfile(Node* page, const UserInfo& player);

}  // namespace RV
