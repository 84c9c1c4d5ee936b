#include <cstdlib>
#include <iostream>
#include <map>
#include <random>
#include <typeinfo>

#include "Classes/Scene/Home/TesselLeagueMainScene.h"
#include "Classes/Util/Button.h"
#include "engine/system/Host.h"
#include "engine/system/Utf8.h"
#include "tests/Scene/ScreenTest.h"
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
    ~MenuFinger() override {
        connect(true);
        Host::main() = {};
    }

    int draw(size_t count) { return static_cast<int>(chance() % count); }

    void note(const std::string& what) {
        trail += what + '\n';
        if (kFingers) std::cerr << GetParam() << ' ' << what << std::endl;
    }
    std::string place() const {
        const auto* menu = screen<Node>();
        std::string name = menu ? typeid(*menu).name() : "battle";
        if (!kx::openPopups().empty()) name += '/' + kx::openPopups().back()->parent()->name;
        return name;
    }

    int& tapsOn(const Node& node) { return taps[place() + node.parent()->name + node.name]; }
    static Vec2 middle(const Node& node) { return node.toWorld(Vec2(node.size) * 0.5f); }
    static bool canBeTapped(const Node* node) {
        if (!Director::main().visibleArea().contains(middle(*node))) return false;
        if (const auto* widget = dynamic_cast<const Widget*>(node)) return widget->enabled;
        return dynamic_cast<const kx::Button*>(node);
    }
    /// Of a few the one that has been tapped least.
    Node* choose() {
        std::vector<Node*> all = shown();
        std::erase_if(all, [](const Node* node) { return !canBeTapped(node); });
        Node* best = nullptr;
        for (int tries = 4; tries > 0 && !all.empty(); --tries) {
            Node* node = all[static_cast<size_t>(draw(all.size()))];
            if (!best || tapsOn(*node) < tapsOn(*best)) best = node;
        }
        return best;
    }

    void tapSomething() {
        // Training has a way out of its own.
        if (auto* training = dynamic_cast<Widget*>(find("Button_view_tutorial"))) training->enabled = false;
        Node* node = choose();
        const Vec2 point =
            node && draw(10) ? middle(*node) : Vec2{static_cast<float>(draw(640)), static_cast<float>(draw(1136))};
        note(place() + ": " + (node ? node->name : "") + kx::format(" (%.0f, %.0f)", point.x, point.y));
        if (node) ++tapsOn(*node);
        director.input.began(1, point);
        if (draw(10) == 0) director.input.moved(1, point + Vec2{0, static_cast<float>(draw(800) - 400)});
        pass(0.05f);
        director.input.ended(1, point);
    }
    void goBack() {
        note(place() + ": back");
        director.input.keyReleased(Key::Back);
    }
    void write() {
        static constexpr const char* kTexts[] = {"Rowan", "%d%s\\n", "\b\b\b\b\b\b", "한국어 이름이 길어요", "7", "\n"};
        director.input.textTyped(kTexts[draw(std::size(kTexts))]);
    }
    static void connect(bool on) { on ? unsetenv("http_proxy") : setenv("http_proxy", "http://127.0.0.1:1", 1); }

    void step() {
        connect(draw(20) != 0);
        if (draw(4) == 0) write();
        draw(6) ? tapSomething() : goBack();
        // Before the answer has come.
        if (draw(4) == 0) return pass(static_cast<float>(draw(20)) / 60);
        if (!screen<Node>()) pass(static_cast<float>(draw(5)));
        settle();
        connect(true);
        EXPECT_FALSE(isLoading()) << "loads for ever";
    }
    bool isHome() const { return screen<TesselLeagueMainScene>() && kx::openPopups().empty(); }
    /// With the back key where it helps.
    void goHome() {
        connect(true);
        settle();
        for (int steps = 0; steps < 150 && !isHome(); ++steps) {
            steps % 3 ? goBack() : tapSomething();
            settle();
            if (steps % 10 == 9) pass(5);
        }
        EXPECT_TRUE(isHome()) << "no way home from " << place();
    }

    std::mt19937 chance{static_cast<unsigned>(GetParam())};
    std::map<std::string, int> taps;
    std::string trail;
};

TEST_P(MenuFinger, FindsNoDeadEnd) {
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
    ask(Req::Item::get);
    ask(Req::Adventure::list);
    ask(Req::Shop::list);
    ask(Req::TesselLeague::info);
    const std::vector<Scene* (*)()> places{
        createTesselLeagueMain, createAdventure, createMyHeroes,
        createMySpell,          createInventory, createShop,
        createChallenge,        createMakeTeam,  user().guildId ? createGuildMain : createGuildSearch};
    for (int round = 0; round < 4 && !HasFailure(); ++round) {
        open(places[static_cast<size_t>(draw(places.size()))]());
        for (int steps = 0; steps < 25 && !HasFailure(); ++steps) step();
        goHome();
        expectInStep();
    }
    if (HasFailure()) ADD_FAILURE() << trail;
}

INSTANTIATE_TEST_SUITE_P(Seed, MenuFinger, testing::Range(0, kFingers ? std::atoi(kFingers) : 2));

}  // namespace
