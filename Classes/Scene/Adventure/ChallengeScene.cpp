/*
 * Shows the page from which the competitions are entered. Buttons in the scrolled picture open the
 * league panel or a notice that the place is not open, while those on the page itself lead on to
 * other scenes. The league panel lives in `popupLayer` above a dark layer, slides in from the left
 * and leaves to the right. Meanwhile an endless act moves the clouds along with the scroll
 * position.
 */
#include "Classes/Scene/Menu/FeaturePage.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"
#include "engine/ui/ScrollView.h"

namespace RV {

namespace {

constexpr Feature kDevaruror{.screen = "Scene/devaruror_1.csb",
                             .notice = "Layer/s_pop_temp_devaruror.csb",
                             .name = "popupDevarUror",
                             .seen = "DEVARURORPOPUP",
                             .title = "DEVARUROR",
                             .text = "INFO_DEVARUROR"};

// `FeaturePage` is told by these values what to show, so this page needs no class of its own.
Scene* createDevaruror() {
    return sceneOf<FeaturePage>(kDevaruror);
}

/// The panel comes in from the left and bounces.
Act slideIn(Weak<Node> panel, float width) {
    // The three steps add up to exactly `width`: 720 - 10 + 10 = 720. As `showTesselLeague` has
    // put the panel one width to the left of the centre, it comes to rest in the centre.
    co_await wait(0.1f);
    for (const float way : {width, -10.0f, 10.0f}) co_await moveBy(panel, {way, 0}, 0.1f);
}

}  // namespace

/// A tall picture of the places where one can compete. Not all of them are open.
class ChallengeScene : public MainMenuScene {
 public:
    void init() override {
        page_ = addScreen("Scene/challenge.csb");
        if (auto* view = find<ScrollView>(page_, "ScrollView_1")) {
            setLabels(view, "Tessel_league_Lang",
                      {{"Text_tessel_league", "TESSEL_LEAGUE"}, {"Text_castle_defence", "CASTLE_DEFENCE"}});
            setLabels(view, "Popup_Lang", {{"Text_devaruror", "DEVARUROR"}, {"Text_team_heroes", "TEAM_HERO"}});
            bind(view, {{"btn_tessel_league", [this] { showTesselLeague(); }}});
            // These three share one answer, so opening one of them means taking it out of this
            // list and binding it above.
            for (const char* closed : {"btn_castle_defence", "btn_devaruror", "btn_team_heroes"})
                setCallbackOfUIButton(view, closed, [this] { showNotReady(); });
            run(driftClouds(view), "cloud");
        }
        // Makes a handler for each target. `next` is captured by value, since the handler outlives
        // this call.
        const auto leadsTo = [this](Scene* (*next)()) {
            return [this, next] {
                playFx("SE/btn_normal.mp3");
                change(next, TransitionMoveInAndBounceL(0.1f));
            };
        };
        bind(page_, {{"Button_2", [this] { goGuild(); }},
                     {"Button_3", leadsTo(createDevaruror)},
                     {"Button_4", leadsTo(createTeamHero)}});
        for (const char* lock : {"FileNode_devaruror", "FileNode_guild", "FileNode_tesselleague", "FileNode_teamhero"})
            hideChildNode(page_, lock);
        initTopInfo();
        initMainMenu("Scene/main_menu_challenge.csb");
        initFreeChestBtn(page_);
    }

 private:
    /// Clouds move at a third of the picture's speed, and come round again.
    Act driftClouds(Weak<ScrollView> view) {
        // The starting places are kept because each tick computes the position anew from them.
        // Adding to the current position would pile up from tick to tick.
        std::vector<std::pair<Weak<Node>, Vec2>> clouds;
        for (const char* name : {"cloud_e_7_1", "cloud_e_7", "cloud_d_6", "cloud_e_7_0"}) {
            // A cloud that the layout lacks is left out.
            if (Node* cloud = getChild(page_, name)) clouds.emplace_back(cloud, cloud->position);
        }
        const int height = static_cast<int>(Director::main().visibleArea().top());
        for (;; co_await nextTick()) {
            // The top edge of the content, divided by three. With the content at -600 and 1500
            // high the shift is 300. A cloud that started at 900 then stands at 1200, which on a
            // screen 1000 high wraps to 200.
            const float shift = (view->inner->position.y + view->inner->size.height) / 3;
            for (auto& [cloud, start] : clouds)
                cloud->position.y = static_cast<float>(static_cast<int>(start.y + shift) % height);
        }
    }

    void showTesselLeague() {
        addBlackLayer(popupLayer, 0);
        Node* panel = Layouts::main().load("Scene/tessel_league_lobby.csb").root;
        // Without the panel the dark layer has to go too, or it would stay over the page with
        // nothing on it.
        if (!panel) return popupLayer->removeChildren();
        centre(popupLayer->add(panel));
        // One width to the left of the centre, which is just what `slideIn` makes up for.
        panel->position.x -= size.width;
        panel->run(slideIn(panel, size.width), "slideIn");
        setTextWithUI(panel, "f_Text_ARENA", "Tessel_league_Lang", "TESSEL_LEAGUE");
        setTextWithUI(panel, "f_Text_GO", "Common_Lang", "GO");
        bind(panel, {{"cancel_btn", [this, panel = Weak<Node>(panel)] { panel->run(slideOut(panel), "slideOut"); }},
                     {"btn_go", [this] { goTesselLeagueMain(); }}});
    }

    Act slideOut(Weak<Node> panel) {
        playFx("SE/btn_x.mp3");
        // From the centre, one and a half widths take it out past the right edge. Only then is the
        // layer emptied, dark cover included, so the panel is seen leaving.
        co_await moveBy(panel, {1.5f * size.width, 0}, 0.2f, easeIn(2));
        popupLayer->removeChildren();
    }

    void showNotReady() { makeNoticePopup(popupLayer, localText("Error_popup_Lang", "MENU_NOT_OPEN"), true, {}); }

    Node* page_ = nullptr;
};

Scene* createChallenge() {
    return sceneOf<ChallengeScene>();
}

}  // namespace RV
