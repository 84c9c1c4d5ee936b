#pragma once

#include <functional>
#include <string>

#include "Classes/Util/Engine.h"

/// What the platform under the game offers. A host that can't do something does nothing, or gives the answer named
/// here.
namespace RV::Native {

using Callback = std::function<void()>;

void setAchievement(const std::string& id);
void fbLogEvent(const std::string& name);
/// In megabytes. Enough, if nobody knows.
int getAvailableMemorySize();

// --- the player's account with the platform ---
/// Gets 0 and the player's id, or 1 and nothing. Only the latest one waits.
using SignInCallback = std::function<void(int code, const std::string& playerId)>;
bool isConnectedGooglePlay();
std::string getGooglePlayId();
void connectGooglePlay(const SignInCallback& callback);
void disconnectGooglePlay(const SignInCallback& callback);

// --- ads that are watched for a reward ---
namespace Heyzap {
bool isAvailable();
void fetch();
void playAds(Callback onSuccess, Callback onSkip);
/// For the shop, which is told by `AdShop`.
void playAds();
}  // namespace Heyzap

/// The running scene's child "Scene", if it gives rewards for ads by itself.
struct AdShop {
    virtual ~AdShop() = default;
    virtual void androidAdsSuccessReward() = 0;
};

// --- what the host answers, on any thread ---
void onConnectGooglePlayCallback(const std::string& playerId);
void onErrorConnectGooglePlayCallback();
void onAdsPlaySuccess();
void onAdsPlayFailure();

}  // namespace RV::Native
