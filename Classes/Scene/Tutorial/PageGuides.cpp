#include "Classes/Scene/Tutorial/PageGuides.h"

#include <span>
#include <variant>

#include "Classes/Data/RuneList.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Native.h"
#include "Classes/Scene/Heroes/HeroInfoPage.h"
#include "Classes/Scene/Heroes/HeroRunes.h"
#include "Classes/Scene/Home/HomePopups.h"
#include "Classes/Scene/Tutorial/Guide.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Lists.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr const char *kHeroPart = "TUTORIAL_HERO", *kHomeVisit = "TUTORIAL_MAIN_PAGE";

void store(const char* key, int value) {
    Settings::main().set(key, value);
    Settings::main().flush();
}

// --- steps ---

using Action = void (*)(MainMenuScene&);
/// On the page or in one of its popups. Without an action a tap does what the button itself does.
struct Tap {
    Path target;
    Action action = nullptr;
    Pointer pointer = {};
};
/// Seconds in which nothing can be touched.
using Pause = float;
using Step = std::variant<Speech, Tap, Pause, Action>;

/// Null when a tap on it would do nothing.
Node* findTarget(MainMenuScene& page, const Path& path) {
    Node* target = getChild(&page, path);
    if (!target) target = getChild(page.popupLayer, path);
    const auto* button = dynamic_cast<Widget*>(target);
    return target && target->visible && (!button || button->enabled) ? target : nullptr;
}

/// One step after the other. A target that is not there is left out, so that nobody is ever stuck.
void lead(MainMenuScene& page, std::span<const Step> steps) {
    if (steps.empty() || !stage().tutorial) return;
    const Step& step = steps.front();
    // Between two steps nothing can be touched either.
    Node* cover = addBlackLayer(&page, kGuideDepth, {}, 0);
    const auto next = [&page, cover, rest = steps.subspan(1)] {
        cover->remove();
        lead(page, rest);
    };
    if (const auto* speech = std::get_if<Speech>(&step)) {
        say(&page, *speech, next);
    } else if (const auto* tap = std::get_if<Tap>(&step)) {
        Node* target = findTarget(page, tap->target);
        const auto onTap = [=, &page, target = Weak<Node>(target)] {
            tap->action ? tap->action(page) : press(target);
            next();
        };
        Node* overlay = guideTap(&page, target, onTap, next, tap->pointer);
        setTextWithUI(overlay, {"spot", "highlight", "f_Text_HERO"}, "Common_Lang", "HERO");
    } else if (const auto* pause = std::get_if<Pause>(&step)) {
        page.run(after(*pause, next));
    } else {
        std::get<Action>(step)(page);
        next();
    }
}

Speech speech(const std::string& page, const std::string& key) {
    return {.page = page, .key = key, .dim = kShade};
}

// --- home ---

void endTraining(MainMenuScene& home) {
    Native::fbLogEvent("TutoComplete");
    stage().tutorial = false;
    Settings::main().set("FIRST_TRAINING", false);
    store("TUTO_EXIT", true);
    updateDailyRewardBanner(home);
}

const std::vector<Step> kFirstVisit{
    speech("tuto_pop_6_1", "TUTO_VOZIR_DSC_8_5"),
    speech("tuto_pop_6_1_add_1", "TUTO_VOZIR_DSC_8_6"),
    Tap{{"uiLayer", "Button_hero"},
        nullptr,
        {.dim = kShade, .highlight = "Node/tuto_guide_btn_1.csb", .finger = "Node/tuto_guide_finger_down_1.csb"}},
};
const std::vector<Step> kSecondVisit{speech("tuto_pop_6_6", "TUTO_VOZIR_DSC_6_6"), endTraining};

// --- heroes: one rises a level, then gets a rune ---

constexpr int kHero = 1;
constexpr RuneSlot kSlot{.heroId = kHero, .type = 1, .id = 1};

void openHero(MainMenuScene& page) {
    showHeroInfo(page, kHero);
}

void endFirstPart(MainMenuScene&) {
    store(kHeroPart, 2);
}

void openSlot(MainMenuScene& page) {
    showHeroAtkRunePopup(page, kSlot);
}

/// Whoever comes back here may wear one already, which another would destroy.
void chooseRune(MainMenuScene& page) {
    const RuneInfo* worn = kSlot.find();
    if (worn && worn->isSet()) return;
    if (const RuneInfo* rune = findBy(RuneList::getInstance()->runes, &RuneInfo::runeType, kSlot.type))
        showHeroRuneAttachPopup(page, kSlot, rune->seq);
}

void leaveHeroes(MainMenuScene& page) {
    Native::fbLogEvent("TutoDoneHeroPage");
    store(kHomeVisit, 2);
    page.goTesselLeagueMain();
}

const std::vector<Step> kRise{
    Tap{{"SCENE", "ScrollView_1", "thum_hero_owned_0"},
        openHero,
        {.dim = kShade, .highlight = "Node/tuto_guide_btn_2.csb"}},
    Tap{{"HeroInfo", "popup", "Button_upgrade"}},
    Tap{{"HeroUpgradePopup", "popup", "Button_upgrade"}},
    endFirstPart,
    // By now the player watches a celebration, which leads back here. Who could not rise goes on at once.
    Pause{1},
    guideHeroes,
};
const std::vector<Step> kRune{
    openHero,
    speech("tuto_pop_6_2", "TUTO_VOZIR_DSC_6_2"),
    Tap{{"HeroInfo", "popup", "Button_tab_rune"}},
    Tap{{"HeroInfo", "popup", "runebox_box_atk_1"}, openSlot},
    Tap{{"HeroInfo", "popup", "ScrollView_1", "rune_0"}, chooseRune},
    Tap{{"HeroRuneAttachPopup", "popup", "Button_equipe"}},
    Tap{{"HeroRuneAttachConfirmPopup", "popup", "Button_ok"}},
    Pause{1},
    speech("tuto_pop_6_3", "TUTO_VOZIR_DSC_6_3"),
    leaveHeroes,
};

// --- the map ---

void leaveMap(MainMenuScene& page) {
    Native::fbLogEvent("TutoDoneAdventure");
    store(kHomeVisit, 3);
    page.goTesselLeagueMain();
}

const std::vector<Step> kMap{Pause{1}, speech("tuto_pop_6_5", "TUTO_VOZIR_DSC_6_5"), leaveMap};

}  // namespace

void guideHome(MainMenuScene& home) {
    const int visit = Settings::main().getInt(kHomeVisit, 1);
    if (visit == 1) lead(home, kFirstVisit);
    if (visit == 2) lead(home, kSecondVisit);
    if (visit > 2 && stage().tutorial) endTraining(home);  // the map has been explained first, which is the last page
}

void guideHeroes(MainMenuScene& heroes) {
    const int part = Settings::main().getInt(kHeroPart, 1);
    if (part == 1) lead(heroes, kRise);
    if (part == 2) lead(heroes, kRune);
}

void guideMap(MainMenuScene& map) {
    lead(map, kMap);
}

}  // namespace RV
