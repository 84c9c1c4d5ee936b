/*
 * Plays the menus at random to find dead ends, with each seed as a test of its own. play arranges
 * a player, opens random screens, makes steps on them and then demands a way home and records that
 * agree with the server. MenuFinger taps, writes, drags and sometimes loses the connection.
 * UnluckyFinger puts a Door between game and server, and its handler spoils some of the answers
 * during steps but none on the way home.
 */
#include <atomic>
#include <cstdlib>
#include <iostream>
#include <map>
#include <mutex>
#include <random>
#include <typeinfo>

#include "Classes/Scene/Home/TesselLeagueMainScene.h"
#include "Classes/Scene/Start/TitleScene.h"
#include "Classes/Util/Button.h"
#include "engine/system/Host.h"
#include "engine/system/Utf8.h"
#include "tests/Scene/ScreenTest.h"
#include "tests/server/Door.h"
#include "tests/server/Duellist.h"

using namespace RV;

namespace {

/// FINGERS=200 in the environment plays so many, and tells what each does.
const char* const kFingers = std::getenv("FINGERS");

/// A finger that taps whatever can be tapped, best what it has not tapped yet: twice, while an answer is under way,
/// without a connection. It writes, drags, and goes back.
struct MenuFinger : ScreenTest, testing::WithParamInterface<int> {
    MenuFinger() {
        startServer({.alone = 0.1, .lost = 1});
        logIn();
        Host::main().makeSocket = [](auto onEvent) { return std::make_unique<duel::FastSocket>(onEvent); };
        Host::main().textLength = countCharacters;
        Host::main().firstCharacters = firstCharacters;
        Files::main().setWritablePath(folder + "downloads");
    }
    // The proxy variable belongs to the whole process. Left set, it would cut off the tests that
    // run afterwards.
    ~MenuFinger() override { connect(true); }

    // From 0 to count - 1, so count must not be 0. Used as a condition, draw(10) is false once in
    // ten times.
    int draw(size_t count) { return static_cast<int>(chance() % count); }

    void note(const std::string& what) {
        trail += what + '\n';
        if (kFingers) std::cerr << GetParam() << ' ' << what << std::endl;
    }
    // Names the screen by its dynamic type, or "battle" where there is no menu screen, and adds
    // the topmost popup. It serves both the trail and the keys of tapsOn.
    std::string place() const {
        const auto* menu = screen<Node>();
        std::string name = menu ? typeid(*menu).name() : "battle";
        if (!kx::openPopups().empty()) name += '/' + kx::openPopups().back()->parent()->name;
        return name;
    }

    // A key that is not there yet starts at 0. Nodes with the same name under parents of the same
    // name share one count.
    int& tapsOn(const Node& node) { return taps[place() + node.parent()->name + node.name]; }
    static Vec2 middle(const Node& node) { return node.toWorld(Vec2(node.size) * 0.5f); }
    static bool canBeTapped(const Node* node) {
        if (!Director::main().visibleArea().contains(middle(*node))) return false;
        // A widget is judged by enabled alone, even if it is a button as well. Only other nodes
        // get to the test for a button.
        if (const auto* widget = dynamic_cast<const Widget*>(node)) return widget->enabled;
        return dynamic_cast<const kx::Button*>(node);
    }
    /// Of a few the one that has been tapped least.
    Node* choose() {
        std::vector<Node*> all = shown();
        std::erase_if(all, [](const Node* node) { return !canBeTapped(node); });
        Node* best = nullptr;
        // Four draws, which may hit the same node twice. The least tapped wins and a tie keeps the
        // earlier one: counts of 3, 1, 1, 2 give the second. Looking at four and not at all keeps
        // the choice random. Null if nothing can be tapped.
        for (int tries = 4; tries > 0 && !all.empty(); --tries) {
            Node* node = all[static_cast<size_t>(draw(all.size()))];
            if (!best || tapsOn(*node) < tapsOn(*best)) best = node;
        }
        return best;
    }

    void tapSomething() {
        Node* node = choose();
        // One tap in ten goes to a random point even though there is a node. The braces fix the
        // order of the two draws, so a seed gives the same point each time.
        const Vec2 point =
            node && draw(10) ? middle(*node) : Vec2{static_cast<float>(draw(640)), static_cast<float>(draw(1136))};
        note(place() + ": " + (node ? node->name : "") + kx::format(" (%.0f, %.0f)", point.x, point.y));
        if (node) ++tapsOn(*node);
        // Once in eight times a second node is tapped while the first finger is still down.
        const Node* other = draw(8) ? nullptr : choose();
        director.input.began(1, point);
        // Once in ten times the finger drags up or down, by -400 to 399.
        if (draw(10) == 0) director.input.moved(1, point + Vec2{0, static_cast<float>(draw(800) - 400)});
        if (other) tapMeanwhile(middle(*other), other->name);
        pass(0.05f);
        director.input.ended(1, point);
    }
    /// With a second finger, which is lifted first.
    void tapMeanwhile(Vec2 point, const std::string& name) {
        note("and " + name);
        director.input.began(2, point);
        director.input.ended(2, point);
    }
    void goBack() {
        note(place() + ": back");
        director.input.keyReleased(Key::Back);
    }
    void write() {
        // Format marks, backspaces in a field that may be empty, characters of several bytes and a
        // bare line break.
        static constexpr const char* kTexts[] = {"Rowan", "%d%s\\n", "\b\b\b\b\b\b", "한국어 이름이 길어요", "7", "\n"};
        director.input.textTyped(kTexts[draw(std::size(kTexts))]);
    }
    // Being offline is played by a proxy on port 1 of this machine, where nobody is expected to
    // answer.
    static void connect(bool on) { on ? unsetenv("http_proxy") : setenv("http_proxy", "http://127.0.0.1:1", 1); }

    virtual void step() {
        // One step in twenty is made without a connection.
        connect(draw(20) || screen<TitleScene>());  // the title waits for one
        if (draw(4) == 0) write();
        draw(6) ? tapSomething() : goBack();
        // Before the answer has come.
        if (draw(4) == 0) return pass(static_cast<float>(draw(20)) / 60);
        // Three steps in four get here. A battle is given up to four seconds first. The connection
        // comes back only after all has settled, so a request that failed is seen through to its
        // end.
        if (!screen<Node>()) pass(static_cast<float>(draw(5)));
        settle();
        connect(true);
        EXPECT_FALSE(isLoading()) << "loads for ever";
    }
    bool isHome() const { return screen<TesselLeagueMainScene>() && kx::openPopups().empty(); }
    virtual void expectRecords() { expectInStep(); }
    void play();
    /// With the back key where it helps.
    virtual void goHome() {
        connect(true);
        settle();
        for (int steps = 0; steps < 150 && !isHome(); ++steps) {
            // One tap, then two presses of back. The taps get past whatever does not answer to the
            // back key.
            steps % 3 ? goBack() : tapSomething();
            settle();
            if (steps % 10 == 9) pass(5);
        }
        EXPECT_TRUE(isHome()) << "no way home from " << place();
    }

    // Seeded with the test's parameter, so that a number that failed draws the same sequence
    // again.
    std::mt19937 chance{static_cast<unsigned>(GetParam())};
    std::map<std::string, int> taps;
    std::string trail;
};

void MenuFinger::play() {
    // Odd seeds play a rich player with a guild and 70 stages, even ones a player with no gold,
    // gems or hearts and 5 stages.
    if (GetParam() % 2) {
        arrange({{"gold", 900000},
                 {"cash", 90000},
                 {"stage", 70},
                 {"stars", std::vector<int>(70, 3)},
                 {"tierId", 9},
                 {"guildId", 1}});
    } else {
        arrange({{"gold", 0}, {"cash", 0}, {"heart", 0}, {"stage", 5}, {"stars", std::vector<int>(5, 1)}});
    }
    for (int slot = 1; slot <= 4; ++slot) UserInfo::setCurrentPartySlot(slot, slot);
    // The client's records are fetched before the list of places is made, since that reads guildId
    // from them.
    ask(Req::Item::get);
    ask(Req::Adventure::list);
    ask(Req::Shop::list);
    ask(Req::TesselLeague::info);
    ask(Req::Guild::getInfo, 0);
    const std::vector<Scene* (*)()> places{
        createTesselLeagueMain, createAdventure, createMyHeroes,
        createMySpell,          createInventory, createShop,
        createChallenge,        createMakeTeam,  user().guildId ? createGuildMain : createGuildSearch};
    for (int round = 0; round < 4 && !HasFailure(); ++round) {
        open(places[static_cast<size_t>(draw(places.size()))]());
        for (int steps = 0; steps < 25 && !HasFailure(); ++steps) step();
        goHome();
        expectRecords();
    }
    // The trail of all steps is printed only when something went wrong.
    if (HasFailure()) ADD_FAILURE() << trail;
}

TEST_P(MenuFinger, FindsNoDeadEnd) {
    play();
}

/// The same while the server fails at every third request, in all the ways that servers and networks have.
struct UnluckyFinger : MenuFinger {
    // kFaults is the number of faults and also stands for none.
    enum Fault { Refuses, SendsAPage, TalksOddly, BreaksOff, IsLate, KnowsSomebodyElse, kFaults };

    // The members are built before this body runs, so the door already has its url.
    UnluckyFinger() { ServerAddr::getInstance()->address = door.url; }

    void step() override {
        // Faults happen only from here until goHome, which has to find its way with a server that
        // works.
        isHealthy = false;
        MenuFinger::step();
    }
    void goHome() override {
        isHealthy = true;
        MenuFinger::goHome();
    }
    void expectRecords() override {
        // The first good answer brings all up to date. Who is no longer known starts again.
        if (ask(Req::Item::get) != 0) {
            tap("Button_ok");
            goHome();
        }
        // Nobody can know what an odd answer should have said.
        if (wasOdd.exchange(false)) loadRecords();
        MenuFinger::expectRecords();
    }

    // The door's handler runs on the server's threads, so it has a generator of its own behind a
    // lock. The steps in MenuFinger keep using the draw and the sequence of the base.
    int draw(int count) {
        const std::lock_guard guard(lock);
        return static_cast<int>(luck() % static_cast<unsigned>(count));
    }
    void answer(const httplib::Request& request, httplib::Response& response) {
        static constexpr const char* kCodes[] = {"",    "100",  "105",  "106",  "109",  "111",  "112", "302",
                                                 "403", "1101", "1102", "1105", "1109", "1206", "77",  "Sorry"};
        // During steps, two requests in three pass unharmed. The third meets one of the six
        // faults, so each fault has a chance of 1 in 18.
        const int fault = isHealthy || draw(3) ? kFaults : draw(kFaults);
        // The sessions are emptied before the request goes on, so this very request already comes
        // from a stranger.
        if (fault == KnowsSomebodyElse) {
            server->change([](Json& world) {
                for (Json& player : world["players"]) player["session"] = "";
            });
        }
        // A refused request never reaches the server. With the other faults the server has done
        // its work and only the answer suffers, so its records may be ahead of the client's.
        if (fault != Refuses) Door::letThrough(server->url(), request, response);
        if (fault == Refuses) {
            response.status = 400;
            response.body = kCodes[draw(std::size(kCodes))];
        }
        if (fault == SendsAPage) response.body = "<html>Welcome to our network</html>";
        if (fault == TalksOddly) response.body = spoil(response.body);
        if (fault == IsLate) std::this_thread::sleep_for(std::chrono::milliseconds(draw(50)));
        if (fault == BreaksOff) {
            // Promises 1000 bytes and gives up before the first, so the connection breaks within
            // the body.
            response.set_content_provider(1000, "application/json",
                                          [](size_t, size_t, httplib::DataSink&) { return false; });
        }
        if (kFingers && fault != kFaults) std::cerr << "fault " << fault << " at " << request.path << std::endl;
    }

    /// Some members are missing, others of another type.
    std::string spoil(const std::string& body) {
        // With false as the last argument, a body that is not JSON does not throw.
        Json reply = Json::parse(body, nullptr, false);
        wasOdd = true;
        const std::function<void(Json&)> visit = [&](Json& value) {
            // Three in four objects and arrays are searched further. The rest, and all plain
            // values, are replaced once in three times: a plain value with a chance of 1 in 3, a
            // whole object with 1 in 12.
            if (value.is_structured() && draw(4)) {
                std::for_each(value.begin(), value.end(), visit);
            } else if (draw(3) == 0) {
                value = std::vector<Json>{nullptr, -1, "7", Json::object(), {{1}}}[static_cast<size_t>(draw(5))];
            }
        };
        visit(reply);
        return reply.dump();
    }

    std::mutex lock;
    std::mt19937 luck{static_cast<unsigned>(GetParam())};
    std::atomic<bool> isHealthy = true, wasOdd = false;
    // Declared last, so it is built after the lock, the generator and the flags that its handler
    // uses, and destroyed before them.
    Door door{[this](const auto& request, auto& response) { answer(request, response); }};
};

TEST_P(UnluckyFinger, FindsItsWay) {
    play();
}

// Without FINGERS the seeds are 0 to 3 here and 0 to 1 below, so both kinds of player get their
// turn.
INSTANTIATE_TEST_SUITE_P(Seed, UnluckyFinger, testing::Range(0, kFingers ? std::atoi(kFingers) : 4));
INSTANTIATE_TEST_SUITE_P(Seed, MenuFinger, testing::Range(0, kFingers ? std::atoi(kFingers) : 2));

}  // namespace
