#pragma once

#include <string>

#include "Classes/Scene/Start/StartScreen.h"

namespace RV {

/// The title. A touch starts the way to the home page, step by step. Wherever that ends early the player has been told
/// why, and may touch the title again.
class TitleScene : public StartScreen {
 public:
    void init() override;

 private:
    /// Ends in `next` or in `halt`.
    struct Step {
        void (TitleScene::*take)();
        bool (*isNeeded)() = [] { return true; };
    };
    static const Step kWay[];

    void start();
    void next();
    /// It is up to the player: at the title, or at a popup that says how to go on.
    void halt();
    void goOn(const Callback& how);
    void say(const char* table, const char* key);

    /// Hands a good reply on.
    Http::ResponseCallback reply(std::function<void(const JSON::Value&)> ok);
    /// A step that only brings the records up to date.
    template <auto& request>
    void load() {
        request(reply([this](const JSON::Value&) { next(); }));
    }

    void checkVersion();
    void onVersion(const JSON::Value& version);
    void getServerAddr();
    void showMaintenance(const JSON::Value& maintenance);

    // --- the files of the game (TitleFiles.cpp) ---
    void getResource();
    Act watchFiles();
    void updateState();
    void askForDownload(const char* reason);
    void checkRemainSpace();
    void updateProgressBar(float rate);
    void showProgressBar(bool visible);

    // --- the player's account (TitleAccount.cpp) ---
    void checkGamecenter();
    void restore(const std::string& playerId);
    void showRecoveryPopup(int level, const std::string& nick);
    void login();
    /// Without the account whose keys are here.
    void startAnew();
    void goTutorial();
    void connectGameCenter();
    void checkTermsAgree();
    void goHome();

    Node* page_ = nullptr;
    size_t step_ = 0;
    bool isOnTheWay_ = false;
};

}  // namespace RV
