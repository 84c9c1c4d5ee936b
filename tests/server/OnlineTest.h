/*
 * Gives each test the real game records and a real server in the same process, with its accounts
 * in a temporary folder. The constructor loads the tables, starts the server and signs up a first
 * player, so a test begins logged in. Requests go through ask(), which lets time pass until the
 * answer is there. Tests change an account with arrange(), and expectInStep() compares what the
 * game holds with what the server sends afresh.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <nlohmann/json.hpp>
#include <sstream>

#include "Classes/Data/GuildList.h"
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/ItemList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/RuneList.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Net/LostAnswers.h"
#include "Classes/Net/Requests.h"
#include "Classes/Net/Server.h"
#include "Classes/Scene/Tables.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Settings.h"
#include "host/server/Server.h"
#include "tests/InGame/HeroIds.h"
#include "tests/Util/TempFolder.h"
#include "tests/Util/Time.h"

namespace Req = RV::Http::Req;

/// The game with a server of its own, over real HTTP.
struct OnlineTest : testing::Test {
    using Json = nlohmann::json;

    OnlineTest() {
        engine::Files::main().addSearchPath("Resources");
        RV::loadTables();
        startServer();
        signUp("Mina");
    }

    void startServer(server::Patience patience = {}, bool endsWithGame = false) {
        // The old server goes first, as both use the same accounts.json. The new one has its own
        // address, which the game has to be told.
        server.reset();
        server = std::make_unique<server::Server>(
            server::Setup{.accounts = folder + "accounts.json", .patience = patience, .endsWithGame = endsWithGame});
        RV::ServerAddr::getInstance()->address = server->url();
    }

    /// Sends a request and gives the answer's code: EXPECT_EQ(ask(Req::Item::buy, 2), 0).
    template <class Request, class... Values>
    int ask(const Request& request, const Values&... values) {
        // Shared with the callback, which may still be held when this function has returned. -1
        // means no answer yet, so only codes from 0 up end the wait.
        const auto code = std::make_shared<int>(-1);
        request(values..., [code](int got, const rapidjson::Value&) { *code = got; });
        letPassUntil([&] { return *code >= 0; });
        return *code;
    }

    /// A new player on this device. Others keep their keys.
    void signUp(const std::string& nick) {
        ASSERT_EQ(ask(Req::Account::create, nick), 0);
        logIn();
    }
    void logIn() {
        ASSERT_EQ(ask(Req::Account::login), 0);
        loadRecords();
    }
    void loadRecords() {
        // First, so that everything found afterwards comes from these answers and nothing is left
        // of another player.
        forgetRecords();
        ASSERT_EQ(ask(Req::Account::getInfo), 0);
        ASSERT_EQ(ask(Req::Heroes::getList), 0);
        ASSERT_EQ(ask(Req::Spell::getList), 0);
        ASSERT_EQ(ask(Req::Rune::getList), 0);
        // Drops rewards that loading may have queued, so that a test finds only those it causes.
        RV::RewardQueue::entries.clear();
    }
    static void forgetRecords() {
        // References from user() or hero() don't outlive this; ask for them again afterwards.
        RV::UserInfo::instance.reset();
        RV::HeroInfoList::instance.reset();
        RV::SpellInfoList::instance.reset();
        RV::RuneList::instance.reset();
        RV::GuildList::instance.reset();
        RV::RewardQueue::entries.clear();
    }

    /// Changes the player's account on the server behind the game's back.
    void arrange(const Json& values) {
        server->change([&](Json& world) {
            for (Json& player : world["players"]) {
                // Merges instead of replacing: nested objects keep the keys that aren't named, and
                // a null removes one.
                if (player["nick"] == user().nick) player.merge_patch(values);
            }
        });
        // The game still holds the old records and has to fetch the changed ones.
        loadRecords();
    }

    /// Whoever owns them all is offered pieces in the shop, whatever hero the day brings.
    static Json everyHero() {
        Json heroes;
        for (const int id : heroIds()) heroes[std::to_string(id)] = {{"level", 1}, {"cur_piece", 100}};
        return heroes;
    }

    static RV::UserInfo& user() { return *RV::UserInfo::getInstance(); }
    static RV::HeroInfo& hero(int id) { return *RV::HeroInfoList::getInstance()->get(id); }

    /// All that the player owns, as the game's records say.
    static std::string belongings() {
        // A text rather than a comparison field by field, so that a failed test shows both states
        // in full.
        std::ostringstream text;
        text << "gold " << user().gold << ", gems " << user().cash << ", level " << user().level << " + " << user().exp
             << ", hearts " << user().getHeart() << "\nheroes";
        for (const RV::HeroInfo& hero : RV::HeroInfoList::getInstance()->heroes) {
            if (!hero.owned) continue;
            text << ' ' << hero.heroId << ':' << hero.level << '/' << hero.curPiece;
            for (const auto* slots : {&hero.atkRunes, &hero.hpRunes, &hero.skRunes}) {
                for (const RV::RuneInfo& rune : *slots)
                    text << (rune.isSet() ? " with " + std::to_string(rune.itemId) : "");
            }
        }
        text << "\nspells";
        for (const RV::SpellInfo& spell : RV::SpellInfoList::getInstance()->spells) {
            if (spell.owned) text << ' ' << spell.spellId << ':' << spell.level << '/' << spell.curPiece;
        }
        text << "\nrunes";
        for (const RV::RuneInfo& rune : RV::RuneList::getInstance()->runes)
            text << ' ' << rune.seq << ':' << rune.itemId;
        return text.str();
    }
    /// What the replies left in the records is what the server has.
    void expectInStep() {
        // Has to be taken before loading, which throws these records away.
        const std::string held = belongings();
        loadRecords();
        EXPECT_EQ(held, belongings());
    }

    // Declared before the server, so it is destroyed after it and the accounts' folder outlasts
    // the server.
    TempFolder folder;
    std::unique_ptr<server::Server> server;
};
