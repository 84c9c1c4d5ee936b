/*
 * Plays a new player's first hour against a real server over plain HTTP, without any of the game's
 * classes. The fixture starts a server on a temporary folder, creates an account and logs in, and
 * its session key goes along with every later request. One test walks through a long chain of
 * steps in which each builds on the state left by those before, then restarts the server and
 * compares. The other sends requests that must be refused and must leave the account as it was.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/system/Files.h"
#include "host/server/Server.h"
#include "tests/Util/TempFolder.h"

namespace {

using Json = nlohmann::json;

/// A new player, as the server hears one.
struct FirstHour : testing::Test {
    /// A request of a screen, and what the screen is then going to show.
    struct Step {
        std::string operation, values;
        // Keys are JSON pointers, such as /heroInfo/level. Only the places listed are compared;
        // the rest of the reply may hold anything.
        std::map<std::string, Json> shown = {};  // by the place in the reply
    };

    // The order matters: the login needs the keys from the new account, and session is still empty
    // for these first two requests.
    FirstHour() {
        engine::Files::main().addSearchPath("Resources");
        start();
        const Json keys = ask("/account/create", "nick=Mina");
        logIn = "userKey=" + keys.value("userKey", "") + "&secretKey=" + keys.value("secretKey", "");
        session = ask("/account/login", logIn).value("sessionKey", "");
    }

    void start() {
        // Assigning alone would build the new server before the old one lets go of the accounts
        // file.
        server.reset();
        server = std::make_unique<server::Server>(server::Setup{.accounts = folder + "accounts.json"});
    }
    /// Null when the server refuses.
    Json ask(const std::string& operation, const std::string& values = "") {
        // A new client each time, because the URL may change when start() replaces the server.
        const auto reply = httplib::Client(server->url())
                               .Post("/tolvanegate" + operation, "sessionKey=" + session + "&" + values,
                                     "application/x-www-form-urlencoded");
        // Silence is a failure of the test, while a refusal is just null and left to the caller to
        // judge.
        if (!reply) ADD_FAILURE() << "no answer to " << operation;
        return reply && reply->status == 200 ? Json::parse(reply->body) : Json();
    }
    void play(const std::vector<Step>& steps) {
        for (const Step& step : steps) {
            SCOPED_TRACE(step.operation + " " + step.values);
            const Json reply = ask(step.operation, step.values);
            EXPECT_FALSE(reply.is_null());
            for (const auto& [place, value] : step.shown) {
                const Json::json_pointer there(place);
                // A missing place counts as null, so it fails with its name instead of throwing
                // out of at().
                EXPECT_EQ(reply.contains(there) ? reply.at(there) : Json(), value) << place;
            }
        }
    }
    /// All that the start of the game loads.
    Json belongings() {
        // Leaves out /tesselleague/info, whose first answer brings the attendance reward and so
        // differs from the next.
        Json all;
        for (const char* part : {"/account/info", "/heroes/list", "/spell/list", "/rune/list", "/item/get",
                                 "/adventure/list", "/mission/getList", "/giftbox/getList"}) {
            all[part] = ask(part);
        }
        return all;
    }

    // Declared before the server, so it is destroyed after it.
    const TempFolder folder;
    std::unique_ptr<server::Server> server;
    std::string logIn, session;
};

TEST_F(FirstHour, LeadsFromTheTrainingIntoTheLeague) {
    // The numbers form one running account, so a changed price or reward shifts those after it.
    // Gold: 3500 after attendance, less 600 for the upgrade, plus 1000 from a gift and 500 from a
    // mission makes 4400; the five stages then add 410, 420, 430, 440 and 450. Hearts: stage 1
    // takes one and gives it back, two tries at stage 2 leave 3, its clear makes 4, and stages 3
    // and 4 each borrow one. Cash: 170 after the gift, less 50 for more turns and 20 for full
    // hearts, leaves 100.
    play({{"/account/info", "", {{"/level", 1}, {"/gold", 3000}, {"/cash", 150}, {"/heart", 5}, {"/maxExp", 100}}},
          {"/tesselleague/info",
           "",
           {{"/leagueInfo/league_lock", 1},
            {"/attendance/day", 1},
            {"/attendance/asset/gold", 3500},
            {"/badge/giftbox", 3}}},
          {"/tesselleague/info", "", {{"/attendance/day", 0}}},

          // The hero page teaches a new level and the first rune.
          {"/heroes/list", "", {{"/0/cur_piece", 5}, {"/0/needed_piece", 2}, {"/3/owned", 1}, {"/4/owned", 0}}},
          {"/heroes/upgrade", "heroId=1", {{"/gold", 2900}, {"/heroInfo/level", 2}, {"/heroInfo/cur_piece", 3}}},
          {"/rune/list", "", {{"/0/seq", 1}, {"/0/runeType", 1}}},
          {"/heroes/addRune", "heroId=1&runeSeq=1&runeType=1&slotId=1"},
          {"/heroes/list", "", {{"/0/atk_rune_01", 1}}},

          {"/giftbox/getList", "", {{"/list/0/type", 2}, {"/list/2/seq", 3}}},
          {"/giftbox/getGift", "giftId=1", {{"/reward/gold/0/result/gold", 3900}}},
          {"/giftbox/getGift", "giftId=2", {{"/reward/gold/0/result/cash", 170}}},
          {"/mission/getReward", "missionId=1", {{"/info/allClear", 1}, {"/result/gold/0/result/gold", 4400}}},

          // A second try costs a heart; whoever wins keeps it.
          {"/adventure/begin", "stageId=1", {{"/heart/heart", 4}}},
          {"/item/use", "itemId=2", {{"/item2", 0}}},
          {"/adventure/clear", "stageId=1&star=3&score=900", {{"/gold", 4810}, {"/exp", 22}, {"/league_unlock", 0}}},
          {"/adventure/begin", "stageId=2"},
          {"/adventure/increaseTurn", "stageId=2", {{"/cash", 120}}},
          {"/adventure/begin", "stageId=2", {{"/heart/heart", 3}}},
          {"/adventure/clear", "stageId=2&star=1&score=400", {{"/gold", 5230}}},
          {"/adventure/begin", "stageId=3"},
          {"/adventure/clear", "stageId=3&star=2&score=600", {{"/gold", 5660}}},
          {"/adventure/begin", "stageId=4", {{"/heart/heart", 3}}},
          {"/adventure/clear", "stageId=4&star=2&score=600", {{"/gold", 6100}, {"/level", 2}, {"/exp", 0}}},
          {"/heart/fullCharge", "", {{"/heart", 5}, {"/cash", 100}}},
          {"/adventure/begin", "stageId=5"},
          {"/adventure/clear", "stageId=5&star=3&score=900", {{"/gold", 6550}, {"/league_unlock", 1}}},
          {"/adventure/list", "", {{"/stage/1/star", 1}, {"/stage/4/star", 3}}},

          {"/tesselleague/info", "", {{"/leagueInfo/league_lock", 0}, {"/leagueInfo/sword", 3}}},
          {"/tesselleague/battleBegin", ""},
          {"/tesselleague/aiBattleEnd",
           "win=1&kill=3&leaveGame=0&myTeam={\"info\":[{\"id\":1,\"level\":2,\"data\":[900,3,0,0,40,1,9,50]}]}",
           {{"/gainTrophy", 30}, {"/gainExp", 60}, {"/trophy", 30}, {"/tier", 0}, {"/medalInfo/0/medal", 4}}},
          {"/tesselleague/info", "", {{"/leagueInfo/sword", 2}, {"/leagueInfo/killpoint", 3}, {"/leagueInfo/win", 1}}},
          {"/mission/getReward", "missionId=2", {{"/result/gold/0/result/cash", 110}}},
          {"/shop/freeChest", "", {{"/reward/type", 2}}},
          {"/shop/treasureChest", ""}});

    // Equal belongings after a restart show that everything was written to the file. The old
    // session key is used without a new login, so the session has to survive as well.
    const Json before = belongings();
    start();
    EXPECT_EQ(belongings(), before);
}

TEST_F(FirstHour, WhatNoScreenSendsChangesNothing) {
    const Json before = belongings();
    // Some are out of range, such as a stage number too large for 32 bits. Others are wrong in
    // their context: the same rune sold twice in one list, or the end of a battle that was never
    // begun.
    for (const auto& [operation, values] : std::vector<std::pair<std::string, std::string>>{
             {"/adventure/clear", "stageId=0&star=3&score=1"},
             {"/adventure/increaseTurn", "stageId=0"},
             {"/adventure/begin", "stageId=99999999999"},
             {"/heroes/addRune", "heroId=1&runeSeq=1&runeType=1&slotId=-1"},
             {"/rune/sells", "seqList=1,1"},
             {"/giftbox/getGift", "giftId=-1"},
             {"/shop/gold", "index=0"},
             {"/item/buy", "itemId=5"},
             {"/account/changeNick", "newNick=%FF"},
             {"/tesselleague/aiBattleEnd", "win=1&kill=20&leaveGame=0"}}) {
        EXPECT_EQ(ask(operation, values), Json()) << operation << " " << values;
    }
    // Refusing is not enough: a request that took its price before it failed would show up here.
    EXPECT_EQ(belongings(), before);
}

}  // namespace
