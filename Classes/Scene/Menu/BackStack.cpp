#include "Classes/Scene/Menu/BackStack.h"

#include <deque>
#include <map>

#include "Classes/Scene/Scenes.h"

namespace RV::BackStack {

namespace {

constexpr size_t kMost = 5;
std::deque<std::string> names;

using Create = Scene* (*)();

Create creatorOf(const std::string& name) {
    static const std::map<std::string, Create> kScreens = {
        {"ShopScene", createShop},
        {"TesselLeagueMainScene", createTesselLeagueMain},
        {"TesselLeagueMakeTeamScene", createMakeTeam},
        {"MyHeroesScene", createMyHeroes},
        {"MySpellScene", createMySpell},
        {"GuildMainScene", createGuildMain},
        {"LoadingScene", createLoading},
    };
    const auto screen = kScreens.find(name);
    return screen == kScreens.end() ? createAdventure : screen->second;
}

}  // namespace

void push(const std::string& name) {
    if (!names.empty() && names.back() == name) return;
    names.push_back(name);
    if (names.size() > kMost) names.pop_front();
}

Scene* previous() {
    if (names.empty()) return createTesselLeagueMain();
    const Create create = creatorOf(names.back());
    names.pop_back();
    return create();
}

bool isEmpty() {
    return names.empty();
}

void discard() {
    if (!names.empty()) names.pop_back();
}

bool discardIf(const std::string& name) {
    if (names.empty() || names.back() != name) return false;
    names.pop_back();
    return true;
}

void clear() {
    names.clear();
}

}  // namespace RV::BackStack
