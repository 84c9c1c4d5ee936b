#pragma once

#include "Classes/Scene/Guild/GuildScene.h"

namespace RV {

/// The home of the player's guild with its chat; or, without one, guilds to join.
class GuildMainScene : public GuildScene {
 public:
    void init() override;
    void update() override { updateGuildState(); }

    bool isGuildHome() const override { return !isLeaving(); }
    void updateScrollView() override;

 protected:
    void onShown() override;
    void onLeaving() override;

 private:
    // --- without a guild ---
    void showMainNoGuild();
    void updateGuildState();
    void updateRecommendList();
    void askForGuilds();
    void showCreatePopup();  // (GuildCreation.cpp)
    void create(Node* popup);

    // --- at home ---
    void showMainGuild();
    void updateGuildMain();
    void updateKillbox();  // (GuildChest.cpp)
    void drawChest(Node* box, int number, float x);

    // --- chat (GuildChat.cpp) ---
    Node* makeChatRow(const GuildChat& entry);
    /// Asks for what is new, every few seconds.
    Act updateChat();
    void showOlder();
    void showChatPopup();

    // --- friendly matches (GuildMatch.cpp) ---
    bool isPartyFull();
    void updateMatchButtons();
    void makeFriendlyMatch();
    void announceMatch(const std::string& matchKey);
    void cancelFriendlyMatch();
    void joinFriendlyMatch(const GuildChat& invitation);

    // --- management, in three tabs (GuildManagement.cpp) ---
    void showGuildManagePopup() override { showGuildManagePopup1(); }
    Node* openManagement(int tab);
    void showGuildManagePopup1();
    void showGuildManagePopup2();
    void showGuildManagePopup3();
    void drawRequests(Node* popup);
    void reloadMembers(const Callback& goOn);
    void removeGuild();

    Node* page_ = nullptr;
};

}  // namespace RV
