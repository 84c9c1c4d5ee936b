/*
 * Shows a random hero and a progress bar while the pictures and sounds of the coming battle are
 * loaded, then leads on to it. Once the screen is shown, load() gathers the needs, starts the
 * pictures in the background and takes one sound a tick. Both raise loaded_, and the battle may
 * begin when it reaches expected_. A battle shared by two devices is not opened here: the link is
 * told that this side is ready, and a time limit runs from init() on.
 */
#include "Classes/Data/HeroInfo.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Battle/LoadingManifest.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/GraphicOption.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"
#include "engine/system/Files.h"
#include "engine/system/Random.h"

namespace RV {

namespace {

// Seconds, counted from init(), so the wait for the other player after loading is included.
constexpr float kPatience = 30;
constexpr int kHeroes = 50;
constexpr const char* kCaption = "Text_LOADING_SHOW\n";

/// Whether the battle begins on two devices at once.
bool isShared() {
    return stage().isTesselLeague() && !stage().isTraining();
}

// The key of the id differs by source: "id" in a room's map, "typeid" in the schedule of gimmicks.
void addUnit(LoadingManifest& needs, const JSON::Value& entry, const char* id) {
    needs.getResInfo(static_cast<BlockCategory>(JSON::getInt(entry, "type")), JSON::getInt(entry, id));
}

void addUnits(LoadingManifest& needs, const JSON::Value& map) {
    for (const auto& column : JSON::members(map)) {
        for (const auto& cell : JSON::members(column.value)) addUnit(needs, cell.value, "id");
    }
}

void addSide(LoadingManifest& needs, const TeamInfo& side) {
    // The bench is loaded too, because its heroes can enter during the battle.
    for (const auto* heroes : {&side.heroInfos, &side.benchHeroInfos}) {
        for (const auto& hero : *heroes) needs.getResInfo(BlockCategory::Hero, hero->heroId);
    }
    if (side.spell) needs.getSpellResInfo(side.spell->spellInfo.spellId);
}

LoadingManifest needsOfBattle() {
    LoadingManifest needs;
    needs.getResInfo(BlockCategory::Color, 0);
    if (stage().tutorial || stage().isTesselLeague()) needs.getCommonResInfo();
    if (stage().isTesselLeague()) {
        // Teams are numbered from 1.
        for (int id = 1; id <= teams().count(); ++id) addSide(needs, *teams().getTeamInfo(id));
    } else {
        for (const auto& room : stage().rooms()) {
            if (const JSON::Value* map = JSON::find(room->json, "map")) addUnits(needs, *map);
        }
    }
    const std::string& file = stage().fileName();
    // A file that cannot be read is parsed as the JSON value null, so the parser still gets valid
    // input.
    const rapidjson::Document schedules = JSON::parse(Files::main().read(file).value_or("null"), file);
    // These gimmicks are listed apart from the rooms' maps, so the maps alone would not name them.
    for (const JSON::Value& schedule : JSON::elements(schedules, "gimic")) {
        for (const JSON::Value& unit : JSON::elements(schedule, "gimics")) addUnit(needs, unit, "typeid");
    }
    return needs;
}

/// Side by side in the middle of the plate.
void centreName(const Node* plate, Node* heroClass, Node* name) {
    constexpr float kGap = 8;
    if (!plate || !heroClass || !name) return;
    // The same margin is left on both sides. On a plate 300 wide, a class icon of 40 and a name of
    // 152 leave (300 - 40 - 8 - 152) / 2 = 50: the icon covers 50 to 90 and the name 98 to 250. If
    // they are too wide the margin is negative, and they stick out evenly.
    const float margin = (plate->size.width - heroClass->size.width - kGap - name->size.width) / 2;
    setAnchorAlignment(heroClass, Align::Left, getPos(plate, Spot::Left) + Vec2{margin, 0});
    setAnchorAlignment(name, Align::Right, getPos(plate, Spot::Right) - Vec2{margin, 0});
}

Act blinkForever(Weak<Node> text) {
    for (;;) {
        co_await fadeOut(text, 0.2f);
        co_await fadeIn(text, 0.2f);
    }
}

/// A hero and what to know of their class, while everything that the battle shows is being loaded.
class LoadingScene : public MainMenuScene {
 public:
    void init() override {
        BackStack::clear();
        showHeroInfo();
        showProgress();
        if (isShared()) run(after(kPatience, onTimeout), "timeout");
    }

 private:
    void onBackKey() override {}
    void onShown() override { run(load(), "load"); }

    void showHeroInfo();
    Act load();
    void showProgress();
    void startLoading(const LoadingManifest& needs);
    void goStage();
    static void onTimeout();

    Node* page_ = nullptr;
    // expected_ starts at 1 because init() draws the bar before anything is counted, and
    // showProgress divides by it.
    size_t expected_ = 1, loaded_ = 0;  // pictures and sounds
};

void LoadingScene::showHeroInfo() {
    page_ = addScreen("Scene/loading.csb");
    HeroInfo hero;
    hero.heroId = cosmeticRandom(1, kHeroes);
    const int heroClass = HeroInfo::getClassType(hero.heroId);
    setChildTexture(page_, "hero_001_a", heroPicture(hero.heroId, ThumSize::All));
    setChildTexture(page_, "class_1", format("GUI_resource/icon_hero_class/class_%d.png", heroClass));
    setTextOfChildNode(page_, "f_Text_HERO_NAME_1", hero.getName());
    setLabels(page_, "Loading_Lang", {{"Text_L_TIP", format("L_TIP_%d", heroClass)}, {kCaption, "LOADING_SHOW"}});
    centreName(getChild(page_, "bg_show_1_1"), getChild(page_, "class_1"), getChild(page_, "f_Text_HERO_NAME_1"));
    if (Node* caption = getChild(page_, kCaption)) caption->run(blinkForever(caption));
}

Act LoadingScene::load() {
    // Comes before the needs are gathered, since those are read from the stage's rooms and file.
    if (stage().tutorial) loadTutorial();
    const LoadingManifest needs = needsOfBattle();
    // Set before startLoading, which adds one for each picture; the other way round the pictures
    // would be lost from the count. It is not zero, as the blocks bring at least one sound.
    expected_ = needs.sounds.size();
    startLoading(needs);
    for (const std::string& sound : needs.sounds) {
        preloadFx(sound);
        ++loaded_;
        showProgress();
        // Gives the bar a chance to move and the pictures a chance to arrive between two sounds.
        co_await nextTick();
    }
    // The sounds are done by now, so this waits for the pictures that are still on their way. The
    // loop ends without drawing the last step, hence the call after it.
    for (; loaded_ < expected_; co_await nextTick()) showProgress();
    showProgress();
    goStage();
}

void LoadingScene::showProgress() {
    setChildGaugeRate(page_, "guage_loading", static_cast<float>(loaded_) / static_cast<float>(expected_));
}

void LoadingScene::startLoading(const LoadingManifest& needs) {
    const auto load = [this](const std::string& picture, const std::string& list) {
        ++expected_;
        Textures::main().loadAsync(picture, whileOnScreen(this, [=, this](const TexturePtr& texture) {
                                       // The list of frames needs its picture, so it is read only
                                       // now. A picture that failed is counted all the same;
                                       // otherwise load() would wait for it forever.
                                       if (texture && !list.empty()) Textures::main().loadSheet(list, picture);
                                       ++loaded_;
                                   }));
    };
    for (const auto& [path, format] : needs.sheets) {
        const std::string list = path + ".plist";
        if (Files::main().fullPath(list).empty()) continue;  // a picture without frames
        // Holds for the pictures requested after it, so it is set anew for each sheet and ended
        // before the background, which has no list of frames.
        UISupport::setPixelFormatBegin(format);
        load(path + ".png", list);
    }
    UISupport::setPixelFormatEnd();
    if (stage().isTesselLeague()) load("GUI_resource/bg/ingame_bg_1.png", {});
}

/// A shared battle is opened by the link, once the other player is ready too.
void LoadingScene::goStage() {
    if (!isShared()) return change(stage().tutorial ? createTutorial : createInGameScene, fade(0.3f));
    // Sent only for a shared battle, once for each hero of the party: hero 12 gives "USE_12_HERO".
    for (const HeroInfo& hero : teams().party) FireBase::sendEvent(format("USE_%d_HERO", hero.heroId));
    link().loadingDone();
}

// Nothing here stops the timer when loading is done, so it can still go off while this side waits
// for the other. The link's state decides whether that matters.
void LoadingScene::onTimeout() {
    if (!link().isMatchLoading()) return;  // it may open in this very moment
    link().disconnectServer();
    link().showBattleLostOpponentPopup();
}

}  // namespace

Scene* createLoading() {
    return sceneOf<LoadingScene>();
}

}  // namespace RV
