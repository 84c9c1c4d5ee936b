/*
 * Plays battles on a board of one row and checks how they end, what the popups say and when spell,
 * skill and chat are offered. LeagueScene writes the map and opens a scene in the wanted mode;
 * Link serves as the connection, notes what it is told and answers a result with a trophy change.
 * The tests act through taps, walks and passing time, then read the UI layers, Link::told or the
 * shared stage and teams. Where a Link is used, it is created before the scene, since its
 * constructor connects it.
 */
#include <gmock/gmock.h>

#include "Classes/Data/MissionList.h"
#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/OtherPlayer.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/Scene/Battle/SpellPrompt.h"
#include "Classes/Scene/Tables.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Text.h"
#include "engine/ui/Widget.h"
#include "tests/Scene/ScenePlay.h"

using namespace RV;
using namespace testing;

namespace {

/// Both begin at once: there is no other player.
struct Link : BattleLink {
    Link() { connected = this; }
    void enterInGameScene() override { currentBoard()->logic->gameBegin(); }
    // Marks the battle as over but reports no result by itself; for a battle that has begun,
    // battleEnd still follows.
    void giveup() override {
        told += "gives up, ";
        isOver = true;
    }
    bool isBattleOver() const override { return isOver; }
    void battleEnd(Outcome outcome, int kills, const Gained& done) override {
        told += kx::format("result %d with %d kills", static_cast<int>(outcome), kills);
        // The answer is a loss of 12 trophies whatever the outcome, which the result popup shows
        // as -12.
        if (!isRefused) return done({.trophy = -12});
        // The arguments are copied, since this call has long returned when the player decides.
        // Sending again runs battleEnd once more, which succeeds as soon as isRefused is false.
        battleView().showUnsentResult([=, this] { battleEnd(outcome, kills, done); });
    }
    void sendChat(int id) override { told += kx::format("says %d", id); }
    std::string told;
    bool isRefused = false, isOver = false;
};

/// One hero a side on a single row, a block between them.
struct LeagueScene : ScenePlay {
    LeagueScene() {
        // Columns 0 to 3 hold a block, the hero of team 1, a block and the hero of team 2. Walking
        // from 1 to 2 brings the player's hero beside the opponent at 3, ready to strike.
        const std::string map = R"({"turn": 7, "team": {"count": 2}, "rooms": [{
            "info": {"width": 4, "height": 1, "gravity": 6}, "missionList": [],
            "map": {"0": {"0": {"type": 1, "id": 1}}, "1": {"0": {"type": 2, "id": 1, "team": 1}},
                    "2": {"0": {"type": 1, "id": 1}}, "3": {"0": {"type": 2, "id": 1, "team": 2}}}}]})";
        Files::write(folder + "stage/battle2v2.json", map);
        loadTables();
    }

    void show(StageMode mode) {
        EnemyAI::setAIType(1);
        Scene* scene = createTraining(3, false, 1);
        // createTraining has already prepared the stage for a training. For another mode the mode
        // is set, the stage reset and the teams set up again before a new scene is built on them;
        // the training's scene is not used.
        if (mode != StageMode::Training) {
            stage().mode = mode;
            stage().reset();
            setUpTraining({1, 2, 3});
            scene = createInGameScene();
        }
        director.replaceScene(scene);
        // Long enough for the opening to pass: open() expects the hero's select_box right after
        // it.
        pass(8);
    }
    /// Until the player's first turn.
    void open(StageMode mode) {
        show(mode);
        ASSERT_TRUE(hero().node->child("select_box"));
    }
    Node* bar(const char* name) const { return getChild(layer("uiTopLayer"), {"UILAYER", name}); }
    /// Of the popup in front, which an open one covers.
    Node* popup(const Path& path) const {
        Node* holder = layer("popupLayer")->children().back();
        return getChild(holder->children().back(), path);
    }
    // A node that is no Label throws std::bad_cast. The pointer itself must not be null.
    static std::string text(Node* label) { return dynamic_cast<Label&>(*label).text(); }
};

TEST_F(LeagueScene, TheLastBlowWinsAndTheNextBattleOpens) {
    open(StageMode::Training);
    // With two kills on the score and 1 HP left to the opponent, the next blow makes the third
    // kill, which ends the battle.
    teams().getPlayerTeamInfo()->killScore = 2;
    currentBoard()->getCell(3, 0)->block->hp = 1;
    walk({1, 2});
    pass(2);
    // By now the hero has arrived and waits for a target, so the tap on column 3 is the attack.
    tap(at(3));
    pass(10);
    EXPECT_EQ(text(popup({"Node_3", "nl_Text_user2_kill_count"})), "x 3");
    EXPECT_TRUE(popup({"Node_3", "winner_2", "Text_GET_MESSAGE"}));
    EXPECT_FALSE(popup({"Node_3", "winner_1", "Text_GET_MESSAGE"}));
    tap(popup({"Node_1", "Button_ok"}));
    // The button has opened another battle. Its first turn and a score of 0 show that nothing of
    // the last one was carried over.
    pass(9);
    EXPECT_EQ(stage().turnCount, 1);
    EXPECT_EQ(teams().getPlayerTeamInfo()->killScore, 0);
    EXPECT_TRUE(hero().node->child("select_box"));
}

TEST_F(LeagueScene, WhoeverLeavesLosesOnce) {
    Link link;
    open(StageMode::League);
    teams().getPlayerTeamInfo()->killScore = 2;
    tap(bar("Button_exit"));
    pass(1);
    tap(popup("Button_ok"));
    pass(10);
    // The two kills are not reported when the player gives up. As told collects the messages in
    // one string, a second result would be seen at its end.
    EXPECT_EQ(link.told, "gives up, result 0 with 0 kills");
    EXPECT_TRUE(popup({"Node_3", "winner_1", "Text_GET_MESSAGE"}));
    EXPECT_EQ(text(popup({"Node_1", "nl_Text_tropy_num"})), "-12");
}

TEST_F(LeagueScene, ABattleThatTheOtherPlayerHasNotSeenIsLostByNobody) {
    // Entering does not start the battle, and hasBegun says so, as if the opponent were still on
    // the way.
    struct : Link {
        void enterInGameScene() override {}
        bool hasBegun() const override { return false; }
    } link;
    // In the first round the opponent joins while the question is open, which closes it. In the
    // second nobody joins, and the player leaves for the scene with the clouds.
    for (const bool comes : {true, false}) {
        show(StageMode::League);
        tap(bar("Button_exit"));
        pass(1);
        EXPECT_FALSE(popup("Text_pop_CONFIRM_STOP_2\n")) << "there is nothing to warn of";
        if (comes) {
            OtherPlayer::join();
            EXPECT_TRUE(openPopups().empty()) << "now there would be";
            continue;
        }
        tap(popup("Button_ok"));
        pass(3);
        // No result follows, because a battle that has not begun has no loser.
        EXPECT_EQ(link.told, "gives up, ");
        EXPECT_TRUE(getChild(director.runningScene(), {"clouds"}));
    }
}

// Searches the node and everything below it for a label with exactly this text from Ingame_Lang,
// so the caller need not know where in the popup it is.
bool says(const Node& node, const char* key) {
    const auto* label = dynamic_cast<const Label*>(&node);
    if (label && label->text() == localText("Ingame_Lang", key)) return true;
    return std::ranges::any_of(node.children(), [&](const Node* child) { return says(*child, key); });
}

TEST_F(LeagueScene, ThePlayerIsToldOfTheOpponentsSpellAndAskedNothing) {
    for (const StageMode mode : {StageMode::Training, StageMode::Replay}) {
        show(mode);
        TeamInfo& side = *teams().getTesselLeagueEnemyTeamInfo();
        giveSpell(side, {.spellId = 5, .level = 1});
        // A replay names the cell, here the first of the attack area, while in a training the
        // computer chooses it. The cast to void gives both branches of the conditional the same
        // type.
        stage().isReplay() ? void(side.spell->castSpellForOther(side.spell->getAttackArea().front()))
                           : side.spell->castSpellForAI();
        pass(0.5f);
        EXPECT_EQ(says(*layer("popupLayer"), "SPELL_USE_OPPONENT"), !stage().isReplay())
            << "it may be the player's own";
        EXPECT_FALSE(says(*layer("popupLayer"), "SPELL_USE_CONFIRM"));
    }
}

TEST_F(LeagueScene, AFriendlyMatchCountsForTheDayUnlessItIsGivenUp) {
    constexpr int kFriendlyMatches = 3;
    auto& quests = *MissionList::getInstance();
    quests.dailyQuests = {{.id = 1, .questType = kFriendlyMatches, .questNum = 5}};
    quests.day = 1;
    // The first round is played to three kills and counts 1, the second is given up and counts 0.
    // The quest list outlives the scene, so the count is cleared each time.
    for (const int counted : {1, 0}) {
        Link link;
        open(StageMode::Friendly);
        quests.dailyQuest()->count = 0;
        if (counted) {
            teams().getPlayerTeamInfo()->killScore = 3;
            // Ends the battle without a blow: the score of 3 set above is enough for it.
            currentBoard()->logic->checkSubject();
        } else {
            tap(bar("Button_exit"));
            pass(1);
            tap(popup("Button_ok"));
        }
        pass(5);
        EXPECT_EQ(quests.dailyQuest()->count, counted);
    }
}

TEST_F(LeagueScene, AResultThatHasNotArrivedIsSentAgainOrLeft) {
    for (const bool leaves : {false, true}) {
        Link link;
        link.isRefused = true;
        open(StageMode::League);
        teams().getPlayerTeamInfo()->killScore = 3;
        EXPECT_TRUE(currentBoard()->logic->checkSubject());
        pass(10);
        // Changed while the popup is waiting, so that sending again is answered. Button_cancel
        // sends and brings the trophies; Button_ok leaves without them.
        link.isRefused = false;
        tap(popup(leaves ? "Button_ok" : "Button_cancel"));
        pass(10);
        EXPECT_EQ(getChild(director.runningScene(), {"clouds"}) != nullptr, leaves);
        if (!leaves) EXPECT_TRUE(popup({"Node_1", "nl_Text_tropy_num"}));
    }
}

TEST_F(LeagueScene, AResultIsOfferedAgainOnceAllNoticesHaveBeenRead) {
    const Link link;
    open(StageMode::League);
    // One notice lies on the running scene and one in the battle's popupLayer, and the offer has
    // to wait for both. After the first is closed, lost is still the one open popup; after the
    // second the offer appears.
    const Weak<Node> lost = makeNoticePopup(director.runningScene(), "The connection is lost", true, {});
    const Weak<Node> wrong = makeNoticePopup(layer("popupLayer"), "Something went wrong", true, {});
    battleView().showUnsentResult([] {});
    pass(1);
    closePopup(wrong, true, true);
    pass(1);
    EXPECT_THAT(openPopups(), ElementsAre(lost.get()));
    closePopup(lost, true, true);
    pass(1);
    EXPECT_TRUE(popup("Text_RESULT_NOT_SENT"));
}

TEST_F(LeagueScene, TimeRunsOutWhileAHeroWaitsForItsTarget) {
    open(StageMode::Training);
    walk({1, 2});
    // The turn ends between 45 and 53 seconds after the walk, with the hero still choosing a
    // target. It must no longer be the acting unit when team 2 takes over.
    pass(45);
    EXPECT_EQ(hero().state, BlockState::AimAttack);
    pass(8);
    EXPECT_EQ(teams().currentTeamId, 2);
    EXPECT_FALSE(currentBoard()->actingUnit() == &hero());
}

TEST_F(LeagueScene, TheSpellCanBeCastUntilAHeroIsInPlay) {
    open(StageMode::Training);
    TeamInfo& side = *teams().getPlayerTeamInfo();
    // A plain widget serves as the spell's button, so that its enabled flag can be read.
    engine::Widget* button = layer("uiTopLayer")->add(make<engine::Widget>());
    giveSpell(side, {.spellId = 1, .level = 1});
    side.spell->button = button;
    // The flag follows the state of the battle as time passes, so a tenth of a second goes by
    // before it is read.
    const auto isOffered = [&] {
        pass(0.1f);
        return button->enabled;
    };
    // A path being drawn takes the spell away, and cancelling the touch gives it back because the
    // hero has not moved. Once the walk is done, the spell stays out of reach.
    draw({1, 2});
    EXPECT_FALSE(isOffered());
    director.input.cancelled(1);
    EXPECT_TRUE(isOffered());
    walk({1, 2});
    pass(2);
    EXPECT_EQ(hero().state, BlockState::AimAttack);
    EXPECT_FALSE(isOffered());
}

TEST_F(LeagueScene, TheBackKeyTakesBackWhatIsOpen) {
    open(StageMode::Training);
    giveSpell(*teams().getPlayerTeamInfo(), {.spellId = 1, .level = 1});
    // Looks at the layer before and after the key, so a key that closed one popup and opened
    // another, such as the question about leaving, would fail.
    const auto pressBack = [this] {
        EXPECT_FALSE(layer("popupLayer")->children().empty());
        director.input.keyReleased(engine::Key::Back);
        pass(1);
        EXPECT_TRUE(layer("popupLayer")->children().empty());
    };
    tap(bar("Button_chat"));
    pressBack();
    onClickSpell();
    pressBack();
    EXPECT_TRUE(hero().node->child("select_box"));
}

/// Whoever has not cast it by the third round.
TEST_F(LeagueScene, TheSpellIsRecalledOnceTheBannersHavePassed) {
    Link link;
    open(StageMode::League);
    TeamInfo& side = *teams().getPlayerTeamInfo();
    giveSpell(side, {.spellId = 1, .level = 1});
    side.spell->button = layer("uiTopLayer")->add(make<engine::Widget>());
    stage().turnCount = 3;
    const auto isShown = [this] { return layer("popupLayer")->child("skillGuide") != nullptr; };
    // The banners and the team's attack are started together, so the guide has to wait by itself
    // until uiLayer is empty.
    currentBoard()->showTurn();
    currentBoard()->logic->teamAttack();
    const Node* banners = layer("uiLayer");
    while (!banners->children().empty()) {
        EXPECT_FALSE(isShown());
        pass(0.1f);
    }
    pass(0.1f);
    EXPECT_TRUE(isShown());
    pass(60);
    EXPECT_FALSE(isShown()) << "the turn is over";
}

TEST_F(LeagueScene, ASkillIsRecalledInAnyBattleOnceItCanBeUsed) {
    Link link;
    for (const StageMode mode : {StageMode::Training, StageMode::Duel}) {
        open(mode);
        auto& actor = dynamic_cast<BlockChar&>(hero());
        // Fills the gauge by exactly what the skill costs, the least with which it can be used.
        actor.increaseSuperSkillGauge(actor.skillCost);
        walk({1, 2});
        pass(2);
        EXPECT_TRUE(layer("popupLayer")->child("skillGuide"));
    }
}

TEST_F(LeagueScene, AReplayIsWatchedAtThreeSpeedsAndLeavesNoneBehind) {
    show(StageMode::Replay);
    // A button is named after the speed in force, and tapping it brings the next: 1 to 2, 2 to 4
    // and 4 back to 1. The tapped button is then hidden.
    for (const auto& [button, next] : {std::pair{"Button_speed_1", 2}, {"Button_speed_2", 4}, {"Button_speed_4", 1}}) {
        tap(bar(button));
        EXPECT_EQ(Clock::main().speed, next);
        EXPECT_FALSE(bar(button)->visible);
    }
    // Speeds the clock up once more, so that leaving has something to undo. Clock::main() is
    // shared, and the speed would otherwise carry over into the next scene.
    tap(bar("Button_speed_1"));
    director.replaceScene(make<Scene>());
    pass(0.1f);
    EXPECT_EQ(Clock::main().speed, 1);
}

TEST_F(LeagueScene, TheChatButtonRestsAfterEachMessage) {
    Link link;
    open(StageMode::League);
    Node* chat = bar("Button_chat");
    const Vec2 scale = chat->scale;
    tap(chat);
    pass(0.1f);
    tap(popup("Button_chat_8"));
    pass(1);
    // About a second after the message the button still rests and opens nothing. Some one and a
    // half seconds later it has its old size back and works again.
    tap(chat);
    pass(0.1f);
    EXPECT_FALSE(layer("popupLayer")->child("ChatListLayer"));
    EXPECT_EQ(link.told, "says 8");
    pass(1.5f);
    EXPECT_EQ(chat->scale, scale);
    tap(chat);
    EXPECT_TRUE(layer("popupLayer")->child("ChatListLayer"));
}

}  // namespace
