/*
 * Takes the player from a touch on the title to the home page, through a table of steps that are
 * called in order. `start` begins at the first row; each step asks a server or does some other
 * work and then calls `next` for the row after it, or `halt`, which gives the title back to the
 * player. Replies come in later through callbacks, so the place on the way is kept in `step_`.
 * What one reply brings can make a later row needless, because a row's condition is asked only
 * when the way gets there.
 */
#include "Classes/Scene/Start/TitleScene.h"

#include <ctime>
#include <utility>

#include "Classes/Data/PromotionInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Native.h"
#include "Classes/Net/ResourceDocu.h"
#include "Classes/Net/Server.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/TimeFormat.h"
#include "Classes/Util/Version.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

using namespace Http::Req;
using Http::kNoAnswer;
using Http::ResponseCallback;

// Covers the version check alone: `onVersion` and `halt` both stop this wait.
constexpr float kPatience = 5;

ServerAddr& server() {
    return *ServerAddr::getInstance();
}

bool isInGuild() {
    return UserInfo::getInstance()->guildId != 0;
}

void getGuildInfo(const ResponseCallback& done) {
    Guild::getInfo(UserInfo::getInstance()->guildId, done);
}

void getGuildChat(const ResponseCallback& done) {
    Guild::getChatList(0, 0, done);
}

// Serves both the version reply and the address reply, which use the same field names.
void takeAddresses(const JSON::Value& reply) {
    Fields(reply)("arena", server().arena)("res", server().res);
}

// Writes the time at once and then after every wait of 1. The weak pointer ends the loop when the
// popup has gone, so nobody has to stop it.
Act countDown(Weak<Node> popup, TimeFormat end) {
    for (; popup; co_await wait(1)) setTextOfChildNode(popup, "Text_notice_timer", end.getRemainTimeStr());
}

}  // namespace

// The order matters: the version reply may already bring both addresses, and then the second row
// is skipped. The last row has no condition of its own, which also keeps the search in `next`
// inside the table.
const TitleScene::Step TitleScene::kWay[] = {
    {&TitleScene::checkVersion},
    {&TitleScene::getServerAddr, [] { return server().arena.empty() || server().res.empty(); }},
    {&TitleScene::checkGamecenter, [] { return !Http::hasAccount(); }},
    {&TitleScene::getResource},
    {&TitleScene::login},
    {&TitleScene::load<Account::getInfo>},
    {&TitleScene::load<Heroes::getList>},
    {&TitleScene::load<Rune::getList>},
    {&TitleScene::load<Item::get>},
    {&TitleScene::load<Http::Req::Spell::getList>},
    {&TitleScene::load<TesselLeague::getSeasonRewardInfo>},
    {&TitleScene::load<Http::Req::Mission::getList>},
    {&TitleScene::load<Http::Req::Mission::getDailyQuest>},
    {&TitleScene::load<getGuildInfo>, isInGuild},
    {&TitleScene::load<getGuildChat>, isInGuild},
    {&TitleScene::load<Shop::list>},
    {&TitleScene::load<Adventure::list>},
    {&TitleScene::connectGameCenter},
    {&TitleScene::checkTermsAgree, isKorean},
    {&TitleScene::goHome},
};

void TitleScene::init() {
    playBgm("BGM/bgm_title.mp3");
    const bool isJapanese = JsonTable::getInstance()->getLocalCode() == "JP";
    page_ = addScreen(isJapanese ? "Scene/title_JP.csb" : "Scene/title.csb");
    setLabels(page_, "Common_Lang", {{"Text_sub_title", "TITLE_TOLVANE_ARENA"}});
    setTextWithUI(page_, "nl_Text_copy_right", "Setting_Lang", "COPY_RIGHT");
    setTextOfChildNode(page_, "nl_Text_version", kAppVersion);
    // Gives the new page the same resting state as a way that ended early. It needs `page_`, which
    // it writes the prompt on.
    halt();
    ResourceDocu::getInstance()->stop();

    setSeed(std::time(nullptr));
    Native::Heyzap::fetch();
    listen({.began = [](const Touch&) { return true; }, .ended = [this](const Touch&) { start(); }});
}

void TitleScene::start() {
    // A second touch on the way would set `step_` back while a reply to the first is still
    // awaited.
    if (isOnTheWay_ || !openPopups().empty()) return;
    run(after(kPatience, UISupport::showBadWifi), "patience");
    step_ = 0;
    goOn([this] { next(); });
}

// `step_` moves on before the step is called, since a step may call `next` before it returns and
// would otherwise be taken again. With both addresses and an account known, a call at 1 passes
// rows 1 and 2 and takes row 3, `getResource`, with `step_` already at 4.
void TitleScene::next() {
    while (!kWay[step_].isNeeded()) ++step_;
    (this->*kWay[step_++].take)();
}

// Leaves `step_` alone: `start` sets it to 0, so the next touch begins again with the version
// check.
void TitleScene::halt() {
    isOnTheWay_ = false;
    stop("patience");
    UISupport::hideBadWifi();
    hideLoadingBar();
    showProgressBar(false);
    say("Common_Lang", "TOUCH_SCREEN");
}

void TitleScene::say(const char* table, const char* key) {
    setTextWithUI(page_, "Text_TOUCH_SCREEN", table, key);
}

// The flag is set before `how` runs, because `how` may end in `halt`. Set afterwards, it would
// stay true and the title would ignore touches.
void TitleScene::goOn(const Callback& how) {
    isOnTheWay_ = true;
    showLoadingBar(0);
    how();
}

// Code 0 goes to `ok`, any other code to `halt`. `ok` is moved into the callback because the
// answer comes after this call has returned.
ResponseCallback TitleScene::reply(std::function<void(const JSON::Value&)> ok) {
    return whileOnScreen(
        this, [this, ok = std::move(ok)](int code, const JSON::Value& reply) { code == 0 ? ok(reply) : halt(); });
}

// --- the server ---

/// Until it answers, here or at the address that it has moved to.
void TitleScene::checkVersion() {
    Account::checkVersion(whileOnScreen(this, [this](int code, const JSON::Value& version) {
        // Without an answer the question is repeated after 0.1, with no limit on the tries.
        // "patience" runs on meanwhile, so the wifi notice can appear while the asking continues.
        if (code == kNoAnswer) {
            Http::Res::closeErrorPopup();
            return run(after(0.1f, [this] { checkVersion(); }), "ask again");
        }
        if (code != 0) return halt();
        // An address in the reply means that the same question has to be put there. Only a reply
        // without one reaches `onVersion`.
        const std::string address = JSON::getStr(version, "address");
        if (address.empty()) return onVersion(version);
        server().address = address;
        checkVersion();
    }));
}

void TitleScene::onVersion(const JSON::Value& version) {
    stop("patience");
    UISupport::hideBadWifi();
    takeAddresses(version);
    if (const JSON::Value* promotion = JSON::find(version, "promotion")) PromotionInfo::getInstance()->set(*promotion);
    const JSON::Value* maintenance = JSON::find(version, "maintenance");
    // Exactly one of the two goes on from here; `showMaintenance` ends the way with `halt`.
    maintenance ? showMaintenance(*maintenance) : next();
}

void TitleScene::getServerAddr() {
    Account::getServerAddress(reply([this](const JSON::Value& addresses) {
        takeAddresses(addresses);
        next();
    }));
}

void TitleScene::showMaintenance(const JSON::Value& maintenance) {
    // Touches count again from here, but `start` ignores them as long as the popup is open.
    halt();
    Node* popup = openPopup({.layout = "Layer/s_pop_check.csb"});
    const int state = JSON::getInt(maintenance, "state");
    // Only states 0 and 2 have texts here; with any other state the labels stay as the layout has
    // them.
    if (state == 0 || state == 2) {
        setLabels(popup, "Error_popup_Lang",
                  {{"Text_notice", state == 0 ? "DSC_MAINTENANCE_1" : "DSC_MAINTENANCE_2"},
                   {"Text_notice_timer_1", "MAINTENANCE_TIME"}});
    }
    TimeFormat::setServerTime(JSON::getInt(maintenance, "tmOffset"));
    run(countDown(popup, TimeFormat(JSON::getStr(maintenance, "timeTo"))), "maintenance");
}

Scene* createTitle() {
    return sceneOf<TitleScene>();
}

}  // namespace RV
