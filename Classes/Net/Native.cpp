/*
 * Hands the game's calls to the functions kept in `Host`, and brings the host's answers back to
 * whoever waits for them. Calls with a result go through `ask`, those without through `tell`, and
 * signing in or out through `request`, which stores a callback first. Answers may come on any
 * thread, so `waiting` is touched by them only inside `runOnMainThread`. Signing in and signing
 * out share one slot: the later request replaces the callback of the earlier one.
 */
#include "Classes/Net/Native.h"

#include <utility>

#include "Classes/Util/OnScreen.h"
#include "Classes/Util/Popup.h"
#include "engine/scene/Director.h"
#include "engine/system/Host.h"
#include "engine/time/Clock.h"

namespace RV::Native {

namespace {

/// Who waits for an answer of the host. Each is forgotten before it is called: it may ask again.
struct Waiting {
    SignInCallback signIn;
    Callback adSuccess, adSkip;
} waiting;

// `common_type_t` keeps the fallback out of type deduction, so `Result` comes from the service
// alone and callers can pass a plain `{}`.
template <class Result, class... Values>
Result ask(const std::function<Result(Values...)>& service, const std::common_type_t<Result>& fallback,
           const Values&... values) {
    return service ? service(values...) : fallback;
}

void tell(const auto& service, const auto&... values) {
    if (service) service(values...);
}

void request(const std::function<void()>& service, const SignInCallback& callback) {
    // Without a service the callback is answered at once, within the caller's own call, and
    // nothing is stored.
    if (!service) return tell(callback, 1, std::string());
    waiting.signIn = callback;
    service();
}

void answerSignIn(int code, const std::string& playerId) {
    // The id is captured by value, as the reference may be gone by the time the main thread runs
    // this.
    Director::main().runOnMainThread([code, playerId] {
        if (const auto callback = std::exchange(waiting.signIn, {})) callback(code, playerId);
    });
}

}  // namespace

void setAchievement(const std::string& id) {
    tell(Host::main().unlockAchievement, id);
}

void fbLogEvent(const std::string& name) {
    tell(Host::main().logMilestone, name);
}

int getAvailableMemorySize() {
    return ask(Host::main().freeMegabytes, 10000);
}

// --- the account ---

bool isConnectedGooglePlay() {
    return ask(Host::main().isSignedIn, false);
}

std::string getGooglePlayId() {
    return ask(Host::main().playerId, {});
}

void connectGooglePlay(const SignInCallback& callback) {
    request(Host::main().signIn, callback);
}

void disconnectGooglePlay(const SignInCallback& callback) {
    request(Host::main().signOut, callback);
}

void onConnectGooglePlayCallback(const std::string& playerId) {
    answerSignIn(0, playerId);
}

void onErrorConnectGooglePlayCallback() {
    answerSignIn(1, {});
}

// --- ads ---

bool Heyzap::isAvailable() {
    return ask(Host::main().hasAd, false);
}

void Heyzap::fetch() {
    tell(Host::main().loadAd);
}

void Heyzap::playAds(Callback onSuccess, Callback onSkip) {
    waiting.adSuccess = std::move(onSuccess);
    waiting.adSkip = std::move(onSkip);
    playAds();
}

void Heyzap::playAds() {
    tell(Host::main().playAd);
}

void onAdsPlaySuccess() {
    Director::main().runOnMainThread([] {
        waiting.adSkip = {};
        // A waiting callback takes the reward alone. The shop is told only if there is none.
        if (const auto callback = std::exchange(waiting.adSuccess, {})) return callback();
        auto* shop = runningChild<AdShop>("Scene");
        if (!shop) return;
        showLoadingBar();
        runningChild("Scene")->run(after(0.1f, [shop] { shop->androidAdsSuccessReward(); }));
    });
}

void onAdsPlayFailure() {
    Director::main().runOnMainThread([] {
        if (runningChild<AdShop>("Scene")) hideLoadingBar();
        waiting.adSuccess = {};
        if (const auto callback = std::exchange(waiting.adSkip, {})) callback();
    });
}

}  // namespace RV::Native
