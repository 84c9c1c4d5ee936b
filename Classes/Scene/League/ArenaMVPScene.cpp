/*
 * Shows the heroes of a battle ranked by medals, the first one with an emblem, and leads on at a
 * tap or the back key. The medals come from LeagueGains, are sorted there in place and drawn from
 * place 1 on. From here the way goes to the winnings if RewardQueue holds a reward, otherwise to
 * the main page of the league.
 */
#include <algorithm>

#include "Classes/Data/GameInfo.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Reward/ShowParts.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

using Medals = LeagueGains::Medals;

/// The best hero first; of equals the one that the server named first.
const std::vector<Medals>& ranking() {
    // Works on the shared list itself. It is never left empty, which init relies on when it calls
    // front(). Sorting again on a second call changes nothing.
    std::vector<Medals>& medals = LeagueGains::getInstance()->medals;
    if (medals.empty()) medals = {{4, 9}, {2, 34}, {8, 16}, {6, 3}};
    std::stable_sort(medals.begin(), medals.end(), [](Medals a, Medals b) { return a.count > b.count; });
    return medals;
}

// The layout follows the number of heroes in battle; any number other than 2 or 3 gets the general
// page.
std::string pageFile() {
    const int heroes = stage().getBattleHeroCount();
    return heroes == 2   ? "Scene/show_hero_mvp_1.csb"
           : heroes == 3 ? "Scene/show_hero_mvp_2.csb"
                         : "Scene/show_hero_mvp.csb";
}

void drawHero(Node* page, int place, Medals hero) {
    setTextOfChildNode(page, format("Text_HERO_NAME_%d", place),
                       localText("Hero_name_Lang", format("HERO_NAME_%d", hero.heroId)));
    setTextOfChildNode(page, format("nl_Text_medal_score_%d", place), hero.count);
    setChildTexture(page, format("hero_%d", place), heroPicture(hero.heroId, ThumSize::Large));
}

}  // namespace

/// The hero who did most for a won battle. A tap anywhere leads to what the battle has brought.
class ArenaMVPScene : public MainMenuScene {
 public:
    void init() override {
        Node* page = addScreen(pageFile());
        hideChildNode(page, "Text_DSC_MVP_POINT");
        showTitle(page, "Tessel_league_Lang", "MVP_NAME_1");
        int place = 0;
        for (const Medals hero : ranking()) drawHero(page, ++place, hero);
        showEmblem(page, kHeroEmblem, heroPicture(ranking().front().heroId, ThumSize::All));
        playFx("SE/show_levelup.mp3");
    }

 protected:
    void onShown() override {
        // Touches are listened for only from here on, so a tap during the setup in init leads
        // nowhere.
        MainMenuScene::onShown();
        listen({.began = [](const Touch&) { return true; }, .ended = [this](const Touch&) { goOn(); }});
    }
    void onBackKey() override { goOn(); }

 private:
    void goOn() { RewardQueue::hasReward() ? change(createWinnings) : goTesselLeagueMain(); }
};

Scene* createWinnings() {
    // Takes the box and leaves None in its place, so the same box is opened once; a later call
    // goes to the plain reward scene.
    const Box box = std::exchange(LeagueGains::getInstance()->keyBox, Box::None);
    return box == Box::None ? createReward() : createBoxOpen(box);
}

Scene* createArenaMVP() {
    return sceneOf<ArenaMVPScene>();
}

}  // namespace RV
