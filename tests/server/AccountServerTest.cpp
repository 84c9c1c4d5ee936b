/*
 * Tests the account server through the game's own requests, and in places through plain HTTP. The
 * fixture supplies a running server and a player called Mina; a test asks, then compares the
 * returned code, where 0 is success, or the records that the answers filled. Keys live in the
 * global settings, so a test changes those to act as another device or an older session. Tests
 * that restart the server drop the old one first, as two can't hold the same accounts file.
 */
#include <httplib.h>

#include <filesystem>
#include <fstream>

#include "Classes/Data/ItemList.h"
#include "Classes/Data/MissionList.h"
#include "Classes/Data/NoticeList.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Util/Protocol.h"
#include "tests/InGame/HeroIds.h"
#include "tests/server/OnlineTest.h"

using engine::Settings;
using testing::HasSubstr;
using testing::Not;

namespace {

using AccountServer = OnlineTest;

std::string content(const std::string& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

TEST_F(AccountServer, AskedInTheOrderOfAStartTheServerFillsEveryRecord) {
    EXPECT_EQ(ask(Req::Account::checkVersion), 0);
    EXPECT_EQ(ask(Req::Account::getServerAddress), 0);
    EXPECT_EQ(ask(Req::Account::termsagree), 0);
    EXPECT_EQ(ask(Req::Item::get), 0);
    EXPECT_EQ(ask(Req::TesselLeague::getSeasonRewardInfo), 0);
    EXPECT_EQ(ask(Req::Mission::getList), 0);
    EXPECT_EQ(ask(Req::Mission::getDailyQuest), 0);
    EXPECT_EQ(ask(Req::Shop::list), 0);
    EXPECT_EQ(ask(Req::Adventure::list), 0);
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(ask(Req::Notice::getList), 0);

    EXPECT_EQ(user().nick, "Mina");
    EXPECT_EQ(user().getHeart(), 5);
    EXPECT_EQ(user().leagueLock, 1);
    EXPECT_EQ(RV::HeroInfoList::getInstance()->heroes.size(), heroIds().size());
    EXPECT_TRUE(hero(4).owned && !hero(5).owned) << "a team needs four heroes at most";
    EXPECT_EQ(RV::ItemList::getInstance()->get(2)->count, 1);
    EXPECT_EQ(RV::SeasonInfo::getInstance()->rewards.size(), 18u);
    EXPECT_EQ(RV::MissionList::getInstance()->missions.size(), 7u);
    EXPECT_TRUE(RV::MissionList::getInstance()->dailyQuest());
    EXPECT_EQ(RV::ShopInfo::getInstance()->nextAdReward.level, 1);
    // The arena address comes from the server's own answer, so it must match the URL it really
    // listens on.
    EXPECT_EQ(RV::ServerAddr::getInstance()->arena, server->url());
    EXPECT_FALSE(RV::NoticeList::getInstance()->notices.empty());
}

TEST_F(AccountServer, AnotherDeviceFindsTheAccountByItsGooglePlayId) {
    EXPECT_EQ(ask(Req::Account::setGooglePlayId, std::string("g-7")), 0);
    // Put aside so that the first device can return after the second has logged in. Its login at
    // the end shows that finding the account by its id has not replaced this key.
    const std::string secret = Settings::main().getText("SECRETKEY");
    Settings::main().open("");
    EXPECT_EQ(ask(Req::Account::getByGooglePlayId, std::string("g-8")), RV::Refusal::NoAccount);
    EXPECT_EQ(ask(Req::Account::getByGooglePlayId, std::string("g-7")), 0);
    logIn();
    EXPECT_EQ(user().nick, "Mina");

    Settings::main().set("SECRETKEY", secret);
    EXPECT_EQ(ask(Req::Account::login), 0) << "the first device keeps its key";
}

TEST_F(AccountServer, TwoServersNeverShareTheAccounts) {
    // The fixture's server still holds this file. No port is given here, so the clash is over the
    // accounts alone.
    EXPECT_THROW(server::Server({.accounts = folder + "accounts.json"}), std::runtime_error);
}

TEST_F(AccountServer, TwoServersNeverShareAPort) {
    const int port = std::stoi(server->url().substr(server->url().rfind(':') + 1));
    EXPECT_THROW(server::Server({.accounts = folder + "others.json", .port = port}), std::runtime_error);
}

TEST_F(AccountServer, ANameBelongsToOnePlayer) {
    // Among these are a name already taken, blanks, eleven characters, invisible characters and a
    // byte that is not UTF-8. Spaces around a taken name don't make it a new one.
    for (const std::string nick :
         {"Mina", "", "  ", "elevenchars", "Ember", " Mina ", "Mi\u200Bna", "\u3164", "\xFF"}) {
        EXPECT_EQ(ask(Req::Account::create, nick), 106) << nick;
        EXPECT_EQ(ask(Req::Account::changeNick, nick), 106) << nick;
    }
    // The outer spaces go and the two inner ones become one. The signs & = + % have a meaning in a
    // form body, so they come back intact only if they are encoded on the way.
    EXPECT_EQ(ask(Req::Account::changeNick, std::string(" 용  & =+% ")), 0);
    EXPECT_EQ(ask(Req::Account::updateThum, 9), 0);
    loadRecords();
    EXPECT_EQ(user().nick, "용 & =+%");
    EXPECT_EQ(user().profileThum, 9);
    EXPECT_EQ(ask(Req::Account::getUserInfo, user().nick), 0);
    EXPECT_EQ(RV::GuildList::getInstance()->memberInfo.nick, user().nick);
}

TEST_F(AccountServer, OnlyTheLatestLoginIsServed) {
    const std::string first = Settings::main().getText("SESSIONKEY");
    logIn();
    const std::string second = Settings::main().getText("SESSIONKEY");
    // A second login ends the first session: its key is refused just like a blank one, and only
    // the newest key can buy.
    for (const auto& [key, code] : std::map<std::string, int>{{first, 105}, {"", 105}, {second, 0}}) {
        Settings::main().set("SESSIONKEY", key);
        EXPECT_EQ(ask(Req::Item::buy, 1), code);
    }
    Settings::main().set("SECRETKEY", "guessed");
    EXPECT_EQ(ask(Req::Account::login), RV::Refusal::NoAccount);
}

TEST_F(AccountServer, AnOldGameIsSentToTheStoreAndNobodyIsNoAnswer) {
    const auto checkVersion = [](const std::string& version, const RV::Http::ResponseCallback& done) {
        RV::Http::post("/checkVersion", RV::Http::formEncode({{"version", version}}), {}, done);
    };
    EXPECT_EQ(ask(checkVersion, std::string("0.9.0_AD")), 112);
    // With the server gone nobody answers, so the 100 has to come from the game's side of the
    // connection.
    server.reset();
    EXPECT_EQ(ask(checkVersion, std::string("1.0.0_AD")), 100);
}

TEST_F(AccountServer, GivesTheFilesThatAGameDoesNotHaveYet) {
    ASSERT_TRUE(engine::Files::write(folder + "res/ui/new.zip", "bytes"));
    // Must come before the next line, which would otherwise build the new server while the old one
    // still holds the accounts.
    server.reset();
    server = std::make_unique<server::Server>(
        server::Setup{.accounts = folder + "accounts.json", .resources = folder + "res"});
    httplib::Client http(server->url());
    const auto list = [&](int version) {
        return Json::parse(
            http.Post("/resource/getList", httplib::Params{{"res_version", std::to_string(version)}})->body);
    };
    const Json all = list(0);
    EXPECT_EQ(all["list"]["ui/new.zip"]["s"], 5);
    EXPECT_EQ(http.Get("/res/ui/new.zip")->body, "bytes");
    // A path that climbs out of the resource folder must not reach the accounts beside it.
    EXPECT_EQ(http.Get("/res/../accounts.json")->status, 404);
    // Whoever already has the version that came with the full list has nothing left to fetch.
    EXPECT_TRUE(list(all["version"])["list"].empty());
}

TEST_F(AccountServer, KeepsWhatItAnsweredAndNoSecrets) {
    EXPECT_EQ(ask(Req::Item::buy, 1), 0);
    const std::string before = belongings(), path = folder + "accounts.json", file = content(path);
    for (const char* key : {"SESSIONKEY", "SECRETKEY"}) {
        EXPECT_THAT(file, Not(HasSubstr(Settings::main().getText(key)))) << key;
    }
    // Read and write for the owner, nothing for anybody else.
    EXPECT_EQ(std::filesystem::status(path).permissions(), std::filesystem::perms(0600));

    server.reset();
    // Leaves behind what a write that was cut short would leave. The next start has to remove it
    // and still load the whole accounts file.
    std::ofstream(path + ".aB3xY9.part") << "killed half-way";
    startServer();
    loadRecords();
    EXPECT_EQ(belongings(), before);
    EXPECT_FALSE(std::filesystem::exists(path + ".aB3xY9.part"));

    server.reset();
    // Half of the JSON can't be parsed. The start must throw and leave the file at this size, not
    // replace it with empty accounts.
    std::ofstream(path) << file.substr(0, file.size() / 2);
    EXPECT_THROW(startServer(), std::runtime_error);
    EXPECT_EQ(content(path).size(), file.size() / 2) << "what can't be read is not written over";
}

}  // namespace
