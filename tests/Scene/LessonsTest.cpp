#include "Classes/Data/ItemList.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Util/Builders.h"
#include "engine/system/Settings.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

/// A pupil who does what the finger shows.
struct LessonsTest : ScreenTest {
    /// Does what nobody has asked for, and takes the way out, but not to its end.
    void fumble() {
        director.input.began(1, {50, 720});
        for (const float x : {150.0f, 250.0f}) director.input.moved(1, {x, 720});
        director.input.ended(1, {250, 720});
        pressBack();
        pressBack();
        if (const Node* items = find("Button_add_item"); items && stage().tutorial && !find("spot")) {
            tapAt(items->toWorld(Vec2(items->size) * 0.5f));
            EXPECT_TRUE(openPopups().empty());
        }
        pass(0.5f);
    }
    bool isAtNickname() const { return says(localText("Login_Lang", "NICK_NAME")); }
    void begin(int step) {
        Settings::main().set("TUTORIALSTEP", step);
        Settings::main().set("TUTO_EXIT", 1);
        stage().tutorial = true;
        open(createLoading());
        for (int i = 0; i < 20 && !(runningChild(1) && !director.isChangingScene()); ++i) pass(0.5f);
        pass(1);
    }
};

TEST_F(LessonsTest, TheyCanBeReadAndLeft) {
    lookAt("lesson", [&] { begin(2); });
    lookAt("lesson_leave", [&] {
        begin(2);
        pressBack();
    });
    tap("Button_ok");
    pass(3);
    EXPECT_FALSE(stage().tutorial);
    EXPECT_FALSE(runningChild(1));

    Settings::main().set("FIRST_TRAINING", true);
    begin(2);
    tapAt({320, 150});  // the instructor ends
    pass(1);
    tap("Button_exit");
    tap("Button_ok");
    EXPECT_TRUE(isAtNickname());
    EXPECT_EQ(Settings::main().getInt("TUTORIALSTEP"), 5);  // nor do the lessons come back with the next start
}

TEST_F(LessonsTest, TheFirstSkillInABattleIsExplained) {
    begin(8);
    for (int i = 0; i < 40 && !(currentBoard() && currentBoard()->play == Board::Play::Pick); ++i) {
        tapAt({320, 150});
        pass(1);
    }
    lookAt("lesson_skill", [] {});
    auto& hero = dynamic_cast<BlockChar&>(*teams().getPlayerTeamUnits().front());
    hero.spGauge = hero.skillCost;
    const auto at = [](const BlockBase& unit) { return unit.node->toWorld({kCell / 2, kCell / 2}); };
    director.input.began(1, at(hero));
    director.input.moved(1, at(*hero.getChainables().front()->block));
    director.input.ended(1, at(hero));
    pass(3);
    ASSERT_EQ(currentBoard()->play, Board::Play::Aim);
    tapAt(hero.statusPanel->toWorld({40, 40}));
    pass(1);
    EXPECT_TRUE(says(localText("Tutorial_Lang", "TUTO_VOZIR_DSC_5_6_ADD_1")));
    EXPECT_EQ(hero.spGauge, hero.skillCost);
    tapAt({320, 150});
    pass(2);
    EXPECT_LT(hero.spGauge, hero.skillCost);
}

TEST_F(LessonsTest, PracticeGoesOnWhoeverWins) {
    begin(6);
    for (int i = 0; i < 12; ++i) {
        fumble();
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    for (const bool isWon : {false, true}) {
        const TeamInfo& loser = isWon ? *teams().getTesselLeagueEnemyTeamInfo() : *teams().getPlayerTeamInfo();
        for (BlockBase* unit : Units(loser.units)) unit->die();
        currentBoard()->realign();
        pass(8);
        tapAt({320, 150});
        pass(8);
        EXPECT_EQ(Settings::main().getInt("TUTORIALSTEP"), isWon ? 8 : 7);
        tapAt({320, 150});
        pass(4);
    }
}

TEST_F(LessonsTest, WhoeverForgetsTheSpellIsShownHowToCastIt) {
    begin(8);
    for (int i = 0; i < 250 && !teams().getPlayerTeamInfo()->spellUsed; ++i) {
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_TRUE(teams().getPlayerTeamInfo()->spellUsed);
    pass(8);
    EXPECT_EQ(currentBoard()->play, Board::Play::Pick);
    EXPECT_FALSE(find("FINGER"));
}

TEST_F(LessonsTest, AButtonMayGoJustBeforeItIsTapped) {
    begin(8);
    for (int i = 0; i < 250 && !find("FINGER"); ++i) {
        tapAt({320, 150});
        pass(1);
    }
    ASSERT_TRUE(find("FINGER"));
    const Vec2 finger = find("FINGER")->toWorld({});
    const Weak<Node> button = teams().getPlayerTeamInfo()->spell->button.get();
    director.runningScene()->run(after(0.01f, [button] { button->remove(); }));
    while (button) letTick();
    director.input.began(1, finger);
    director.input.ended(1, finger);
    pass(10);
    EXPECT_EQ(currentBoard()->play, Board::Play::Pick);
}

TEST_F(LessonsTest, TheFirstStageBeginsWithAPotionAndASkill) {
    arrange({{"items", {{"item2", 2}}}});
    ask(Req::Item::get);
    ASSERT_TRUE(loadAdventureStage(1, 1));

    begin(kFirstStageLesson);
    for (int i = 0; i < 60 && stage().tutorial; ++i) {
        fumble();
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_FALSE(stage().tutorial);
    EXPECT_EQ(ItemList::getInstance()->get(2)->count, 1);
}

TEST_F(LessonsTest, NewPlayersGetToTheirAccountWhateverTheyTouch) {
    Settings::main().set("FIRST_TRAINING", true);
    Settings::main().remove("USERKEY");
    begin(1);
    for (int i = 0; i < 200 && !isAtNickname(); ++i) {
        fumble();
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_TRUE(isAtNickname());
    EXPECT_EQ(Settings::main().getInt("TUTORIALSTEP"), 6);
}

TEST_F(LessonsTest, TheSettingsShowThemAgainAndLeadHome) {
    open(createTesselLeagueMain());
    goOption(*screen<MainMenuScene>());
    settle();
    tap("Button_view_tutorial");
    pass(3);
    std::string road;
    for (int i = 0, last = 0; i < 600 && !screen<MainMenuScene>(); ++i) {
        if (const int step = Settings::main().getInt("TUTORIALSTEP"); step != last) road += std::to_string(last = step);
        if (!followFinger()) tapAt({320, 150});
        pass(1);
    }
    EXPECT_EQ(road, "12345");
    EXPECT_TRUE(screen<MainMenuScene>());
}

}  // namespace
