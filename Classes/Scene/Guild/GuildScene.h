#pragma once

#include "Classes/Data/GuildList.h"
#include "Classes/Scene/Guild/GuildPopups.h"
#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

/// What the two screens of the guilds have in common. Only there a player can join, leave and manage.
class GuildScene : public MainMenuScene {
 public:
    /// After the player has asked to join a guild, or taken that back.
    virtual void update() {}
    virtual void showGuildManagePopup() {}
    /// The player is about to leave the guild.
    void stopChat() { stop("updateChat"); }

 protected:
    void initInfoPopup();
};

inline GuildList& guilds() {
    return *GuildList::getInstance();
}

// --- rows and pickers (GuildParts.cpp) ---

/// A guild that can be looked at and joined.
Node* makeGuildRow(MainMenuScene& screen, const GuildInfo& guild);
void fillMember(Node* row, const GuildMember& member);
void showEmblem(Node* node, const Path& place, int emblem);
std::string languageName(const std::string& code);

/// Each writes the choice into the player's guild.
void showEmblemPopup(MainMenuScene& screen, const Callback& done);
void showTrophyPopup(MainMenuScene& screen, const Callback& done);
void showLanguagePopup(MainMenuScene& screen, const Callback& done);

/// Two boxes, of which one is ticked: whether players join at once or have to be let in.
void showJoinType(Node* popup);
void bindJoinType(Node* popup, const Callback& changed);

}  // namespace RV
