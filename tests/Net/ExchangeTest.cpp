/*
 * Drives requests through a faked exchange and checks both directions. `reply` and `answer` feed a
 * canned body to a request, after which `sentTo`, `sent` and `form()` show its path, raw body and
 * decoded fields. Later tests look at what an answer, a failure or an error code leaves behind in
 * the account, the lists, the server state and on screen. Settings and the data singletons are
 * shared state, so a test writes the values it relies on before it sends.
 */
#include "Classes/Data/GuildList.h"
#include "Classes/Net/Errors.h"
#include "Classes/Util/OnScreen.h"
#include "Classes/Util/Popup.h"
#include "engine/system/Host.h"
#include "tests/Net/NetTest.h"
#include "tests/Util/UiKit.h"

using namespace RV;
using namespace testing;
namespace Req = RV::Http::Req;

namespace {

using ExchangeTest = NetTest;

TEST_F(ExchangeTest, TheServerReadsWhatThePlayerWrote) {
    Settings::main().set("SESSIONKEY", "key&1");
    Settings::main().set("resource_version", 12);
    JsonTable::getInstance()->setLocalCode("EN");
    // Plus, equals, ampersand, percent, a line break and Hangul would each damage a form body if
    // sent raw; the decoded form must give the same text back.
    const std::string text = "1+1=2 & 100%\n한글";
    reply("{}", Req::Guild::sendChat, text, 7);
    EXPECT_EQ(sentTo, "/tolvanegate/guild/sendChat");
    EXPECT_THAT(form(), ElementsAre(Pair("language", "EN"), Pair("lastSeq", "7"), Pair("msg", text),
                                    Pair("platform", "ANDROID"), Pair("res_version", "12"), Pair("sessionKey", "key&1"),
                                    Pair("version", "1.0.0_AD")));

    reply("{}", Req::Guild::recommendList, std::string("JP"));
    EXPECT_EQ(form()["language"], "JP") << "of the guilds, not of the game";
    // Compared raw, so the order counts too: fields are sorted by name, and the ampersand in key&1
    // goes out as %26. The four arguments become heroId 12, runeSeq 345, runeType 1 and slotId 2.
    reply("{}", Req::Heroes::addRune, 12, 345, 1, 2);
    EXPECT_EQ(sent,
              "heroId=12&language=EN&platform=ANDROID&res_version=12&runeSeq=345&runeType=1&sessionKey=key%261"
              "&slotId=2&version=1.0.0_AD");
    reply("{}", Req::Rune::sells, std::vector{12, 7, 30});
    EXPECT_EQ(form()["seqList"], "12,7,30");
}

TEST_F(ExchangeTest, BeforeThereIsASession) {
    Settings::main().set("USERKEY", "user");
    Settings::main().set("SECRETKEY", "a=b");
    Settings::main().set("SESSIONKEY", "old");
    // The common fields without a sessionKey. The stored key "old" must appear in none of the
    // bodies below, and the first three requests leave out even most of these fields.
    const std::string nobody = "language=KR&platform=ANDROID&res_version=0&version=1.0.0_AD";
    Settings::main().set("resource_version", 0);

    reply("", Req::Account::create, std::string("A&B"));
    EXPECT_EQ(sent, "nick=A%26B&platform=ANDROID");
    reply("", Req::Account::login);
    EXPECT_EQ(sent, "userKey=user&secretKey=a%3Db&platform=ANDROID");
    reply("", Req::Account::termsagree);
    EXPECT_EQ(sent, "userKey=user&secretKey=a%3Db");
    reply("", Req::Account::getByGooglePlayId, std::string("g"));
    EXPECT_EQ(sent, "googlePlayId=g&" + nobody);
    reply("", Req::Account::checkVersion);
    EXPECT_EQ(sentTo, "/checkVersion");
    EXPECT_EQ(sent, nobody);
}

// An error body counts as a code only if it is a positive number, with a trailing line break
// allowed: "112\n" gives 112, while "", "-1" and HTML give 100. Under 200 OK, text that is no
// complete JSON gives 100 as well, but null is valid JSON and gives 0.
TEST_F(ExchangeTest, FailuresChangeNoRecord) {
    const struct {
        const char *head, *body;
        int code;
    } cases[] = {{"500 Error", "1109", 1109},
                 {"403 Forbidden", "112\n", 112},
                 {"500 Error", "", 100},
                 {"500 Error", "-1", 100},
                 {"502 Bad Gateway", "<html>busy</html>", 100},
                 {"200 OK", "<html>Log in to this network</html>", 100},
                 {"200 OK", R"({"item1": )", 100},
                 {"200 OK", "null", 0}};
    for (const auto& [head, body, code] : cases) {
        EXPECT_EQ(answer(head, body, Req::Heroes::getList), code) << body;
        // Set anew for each case: a refused answer must leave the 5 alone, while the accepted null
        // is applied and brings the gold to 0.
        account.gold = 5;
        EXPECT_EQ(answer(head, body, Req::Spell::levelUp, 1), code) << body;
        EXPECT_EQ(account.gold, code == 0 ? 0 : 5) << body;
    }
}

TEST_F(ExchangeTest, AnEmptyAnswerEmptiesNoList) {
    reply(R"([{"heroId": 3}])", Req::Heroes::getList);
    EXPECT_EQ(answer("200 OK", "", Req::Heroes::getList), 100);
    EXPECT_TRUE(HeroInfoList::getInstance()->get(3));
    reply("", Req::Heroes::addRune, 3, 1, 1, 1);
}

TEST_F(ExchangeTest, TheServerTellsOfItself) {
    const ServerState& state = *ServerState::getInstance();
    reply(R"({"maintenance": {"state": 2}, "needResUpdate": true})", Req::Guild::leave);
    // An answer without a maintenance field keeps state 2. Only the empty object further down puts
    // the service back to kInService.
    reply("{}", Req::Guild::leave);
    EXPECT_EQ(state.serviceState, 2);
    EXPECT_TRUE(state.needResUpdate);
    reply(R"({"maintenance": {}})", Req::Guild::leave);
    EXPECT_EQ(state.serviceState, ServerState::kInService);
}

/// What an error code does on screen.
struct ErrorKit : UiKit {
    ErrorKit() { layouts["Layer/s_pop_notice.csb"] = {"Button_ok", "Button_close_back", "Text_notice"}; }

    Node* popup() const { return getChild(scene, {"ErrorPopup", "NoticePopup", "popup"}); }
    void confirm() {
        ticks(12);
        tap(getChild(popup(), "Button_ok"));
        ticks(12);
    }

    // Static, so the handlers below can write to it without capturing anything. It therefore
    // outlives a test and is cleared before each code.
    static inline std::string opened;
};

TEST_F(ErrorKit, SomeErrorsLeadElsewhere) {
    Settings::main().set("STORE_URL", "store");
    Host::main().openUrl = [](const std::string& url) { opened = url; };
    ServerScreens::start = [] { opened = "start"; };
    ServerScreens::guildHome = [] { opened = "guild"; };
    UserInfo::getInstance()->guildId = 4;
    GuildList::getInstance()->chats.emplace_back();

    for (const auto& [code, place] : {std::pair(112, "store"), {105, "start"}, {1206, "guild"}, {7, ""}}) {
        opened.clear();
        showLoadingBar();
        Http::Res::onError(code);
        // Asked before the bar is hidden by hand: codes 112, 105 and 1206 must have removed this
        // child themselves, and only 7 leaves it in place.
        const bool coversPopup = runningChild(20150805) != nullptr;
        EXPECT_EQ(coversPopup, code == 7) << code;
        hideLoadingBar();
        confirm();
        EXPECT_EQ(opened, place) << code;
        Http::Res::closeErrorPopup();
        ticks(1);
        EXPECT_EQ(popup(), nullptr);
    }
    EXPECT_EQ(UserInfo::getInstance()->guildId, 0);
    EXPECT_TRUE(GuildList::getInstance()->chats.empty());

    Http::Res::onError(1109);
    EXPECT_EQ(popup(), nullptr);
}

TEST_F(ErrorKit, IsTakenBackWhateverWasReadBefore) {
    // The second round leaves its popup unread, so a single close has to cope with one error that
    // was confirmed and one that was not.
    for (const bool isRead : {true, false}) {
        Http::Res::onError(Refusal::Unknown);
        if (isRead) confirm();
    }
    Http::Res::closeErrorPopup();
    EXPECT_FALSE(Http::Res::isTellingError());
}

TEST_F(ErrorKit, ThatASessionHasEndedIsToldOnce) {
    Settings::main().set("SESSIONKEY", "old");
    for (int request = 0; request < 2; ++request) Http::Res::onError(Refusal::SessionEnded);
    EXPECT_EQ(openPopups().size(), 1u);
    // The popup goes with its scene, without a tap on its button. The old key may be dropped only
    // once the player has confirmed.
    director.replaceScene(make<Scene>());
    ticks(2);
    EXPECT_FALSE(Settings::main().getText("SESSIONKEY").empty()) << "the player has not read it";
}

TEST_F(ErrorKit, ALateReplyReachesNoOtherScreen) {
    Node* screen = scene->add(make());
    int code = -1;
    const auto reply = whileLoading(screen, [&](int result) { code = result; });
    // During the fade the old screen is still on stage, so being on stage is not enough to accept
    // a reply. The wrapped callback must stay silent, with code still -1, and must not take away
    // the loading bar that was shown in the meantime.
    director.replaceScene(make<Scene>(), fade(0.3f));
    ticks(5);
    ASSERT_TRUE(screen->onStage()) << "it fades away";
    showLoadingBar();
    reply(0);
    EXPECT_EQ(code, -1);
    EXPECT_NE(runningChild(20150805), nullptr) << "the next screen waits for a reply of its own";
    ticks(60);
    reply(0);
    EXPECT_EQ(code, -1);
}

}  // namespace
