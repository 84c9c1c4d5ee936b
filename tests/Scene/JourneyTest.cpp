/*
 * Plays the game from its first start through won and lost stages into the league, using little
 * more than taps, and then starts it again to see that nothing was forgotten. Journey waits for
 * each button before tapping it, so the test reads as a list of what a player does. Battles run
 * through playUntil(), which follows the instructor's finger or lets touchBoard() choose a move,
 * until the button that ends the battle appears. Settings live in one file under folder and player
 * records on the server; startProgram() drops what is in memory and reads both again.
 */
#include "Classes/Data/StageProgress.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/system/Host.h"
#include "engine/system/Utf8.h"
#include "tests/InGame/StageMind.h"
#include "tests/Scene/ScreenTest.h"
#include "tests/server/Duellist.h"

using namespace RV;

namespace {

/// A player with nothing but a finger.
struct Journey : ScreenTest {
    // The functions set here stand in for what a device supplies: measuring and cutting text by
    // characters, and the socket for battles against others.
    Journey() {
        startServer({.alone = 0.1});
        Files::main().setWritablePath(folder + "downloads");
        Host::main().textLength = countCharacters;
        Host::main().firstCharacters = firstCharacters;
        Host::main().makeSocket = [](auto onEvent) { return std::make_unique<duel::FastSocket>(onEvent); };
    }

    /// The program starts, and knows what it has kept.
    void startProgram() {
        // The order matters: flush() writes what was set last before open() reads the file again,
        // or the restart would lose it. The popups are cleared by hand, as they belong to the
        // screen that is being left.
        forgetRecords();
        kx::openPopups().clear();
        Settings::main().flush();
        Settings::main().open(folder + "settings.json");
        open(createLogo());
        waitFor("Text_TOUCH_SCREEN");
    }
    void waitFor(const std::string& name) {
        // At most 200 rounds, so a missing button ends in a message with the words on the screen
        // and not in an endless wait. ASSERT_TRUE leaves this function only; the test itself goes
        // on, so the first failure is the one to read.
        for (int i = 0; i < 200 && !find(name); ++i) settle();
        settle();
        ASSERT_TRUE(find(name)) << "there is no " << name << ", but" << words();
    }
    /// All that can be read.
    std::string words() const {
        std::string all;
        for (const Node* node : shown()) {
            if (const auto* label = dynamic_cast<const Label*>(node)) all += " \"" + label->text() + '"';
        }
        return all;
    }
    /// Once it is there.
    void tap(const std::string& button) {
        waitFor(button);
        // Named with its class, since a plain tap() would call this function again without end.
        ScreenTest::tap(button);
    }
    void tapTitle() { tapAt({320, 200}); }
    void type(const std::string& text) { director.input.textTyped(text); }
    void closeNews() {
        while (!kx::openPopups().empty()) pressBack();
    }
    /// Reads what the instructor says, and taps what her finger points at.
    void followGuide() {
        waitFor("Text_MASTER_VOZIR_1");
        // The finger counts only when the instructor has stopped talking; until then a tap in the
        // middle turns her page. Forty taps at most.
        for (int taps = 0; taps < 40 && stage().tutorial; ++taps)
            find("FINGER") && !find("Text_MASTER_VOZIR_1") ? tap("FINGER") : tapAt({320, 300});
    }
    void goHome() {
        tapTitle();
        waitFor("Button_mission");
        closeNews();
    }
    /// Four more stages are won, and the best runes found.
    void skipWhatRepeats() {
        Json runes;
        for (int slot = 1; slot <= 6; ++slot) {
            runes[kx::format("atk_rune_%02d", slot)] = 6;
            runes[kx::format("hp_rune_%02d", slot)] = 18;
        }
        // Stage 1 was won by playing, and this makes it five, so stage 6 is the next. Heroes 1, 2
        // and 3 get the runes because they are the ones chosen for the league later.
        arrange({{"stage", 5}, {"stars", {3, 3, 3, 3, 3}}, {"heroes", {{"1", runes}, {"2", runes}, {"3", runes}}}});
        Settings::main().remove("CLEARSTAGE");  // so that the server is asked
        startProgram();
    }
    void chooseStage(int stageId) {
        const std::string name = kx::format("star_pos_%03d", stageId);
        waitFor(name);
        Node* spot = find(name);
        // The button lies inside the spot of its stage, so its place is turned from the spot's
        // coordinates into the world's.
        tapAt(spot->toWorld(kx::getChildPos(spot, "a_stage_btn_normal_2")));
    }
    void leaveMap() {
        waitFor("Button_story");
        tap("Button_close");
        waitFor("Button_mission");
    }
    void chooseHero(int heroId) {
        const std::string card = kx::format("thum_hero_owned_%d", heroId);
        tap(card);
        tap(card);
    }

    // --- in a battle ---

    static constexpr const char* kNoMoreTurns = "f_Text_NO_MORE_TURN\n";
    // A Master plays the best chain and target that StageMind finds and pays for more turns. A
    // Beginner takes the first target and chains of two, and stops when the turns run out, which
    // is how a stage gets lost.
    enum class Skill { Beginner, Master };
    /// Until there is something else to tap.
    void playUntil(const std::string& button, Skill skill) {
        for (int i = 0; i < 1200 && !find(button); ++i) {
            if (find("Text_1")) tap("Button_close");             // a story has been read
            if (skill == Skill::Master && find(kNoMoreTurns)) {  // five more for gems
                tapAt({320, 568});
                tap("Button_ok");
            }
            // The first league battle is fought by oneself, whatever the instructor says meanwhile.
            const bool isLed = stage().tutorial && followFinger();
            // In a lesson without a finger to follow, a tap moves the talk on. The board is left
            // alone then, except in the league.
            if (stage().tutorial && !isLed) tapAt({320, 150});
            if (currentBoard() && !isLed && (!stage().tutorial || stage().isTesselLeague())) touchBoard(skill);
            // The search for an opponent takes the server's time.
            const bool isSearching = find("searching_earth_01_2");
            // The server searches in real time while pass() moves the game's clock. Steps of 0.02
            // seconds with 15 milliseconds of sleep keep the two close together; with half a
            // second each, the 1200 rounds could be over before an opponent is found.
            pass(isSearching ? 0.02f : 0.5f);
            if (stage().isPVPMode()) std::this_thread::sleep_for(std::chrono::milliseconds(isSearching ? 15 : 1));
        }
        settle();
        ASSERT_TRUE(find(button)) << "the battle stands still, " << stage().turnCount << " turns left";
    }
    void touchBoard(Skill skill) {
        if (!teams().isPlayerTurnNow()) return;
        const Board& board = *currentBoard();
        const auto* hero = dynamic_cast<BlockChar*>(board.actingUnit());
        // A unit that isn't a BlockChar, or has no marked cells, gives nothing to aim at, and the
        // next round of playUntil() looks again.
        if (board.play() == Board::Play::Aim && hero && !hero->attackBoxMarkers.empty())
            return touch({skill == Skill::Master ? &StageMind::bestTarget(*hero) : hero->attackBoxMarkers[0].cell});
        if (board.play() != Board::Play::Pick) return;
        Cells way;
        if (skill == Skill::Master) {
            for (const BlockBase* unit : StageMind::bestChain()) way.push_back(unit->getCell());
        } else {
            // Each unit with a neighbour to chain replaces the way found before, so the last one
            // makes the move. If none has one, the way stays empty and the board isn't touched.
            for (BlockBase* unit : actors(*teams().getPlayerTeamInfo(), BlockController::User)) {
                const Cells beside = unit->getChainables();
                if (!beside.empty()) way = {unit->getCell(), beside.front()};
            }
        }
        if (!way.empty()) touch(way);
    }
    void touch(const Cells& way) {
        const auto on = [](const BoardCell* cell) { return cell->board->layer(Layer::Unit)->toWorld(cell->position); };
        // Needs at least one cell, as front() and back() are used. A target is a way of one cell,
        // touched and released in the same place.
        director.input.began(1, on(way.front()));
        for (const BoardCell* cell : way) director.input.moved(1, on(cell));
        director.input.ended(1, on(way.back()));
    }
};

TEST_F(Journey, LeadsFromTheFirstStartIntoTheLeagueAndIsRemembered) {
    Settings::main().open(folder + "settings.json");
    // Set before startProgram(), which writes it to the file opened above and reads it back from
    // there.
    Settings::main().set("TUTORIALSTEP", 5);  // the lessons are over
    startProgram();
    tapTitle();
    tap("Button_2");
    type("Rowan");
    tap("Button_ok");
    tap("Button_1");
    waitFor("Text_TOUCH_SCREEN");
    tapTitle();
    followGuide();
    closeNews();

    // A stage is won, and a mission with it.
    tap("Button_adventure");
    chooseStage(1);
    tap("Button_start");
    playUntil("Button_next", Skill::Master);
    tap("Button_close");
    leaveMap();
    closeNews();
    // The sum of both, so it doesn't matter whether the mission pays in gold or in cash.
    const int before = user().gold + user().cash;
    tap("Button_mission");
    tap("Button_get");
    tapAt({320, 200});
    closeNews();
    EXPECT_GT(user().gold + user().cash, before);

    skipWhatRepeats();

    // One is lost.
    goHome();
    tap("Button_adventure");
    chooseStage(6);
    tap("Button_start");
    playUntil(kNoMoreTurns, Skill::Beginner);
    tapAt({320, 568});
    // Turns down the offer of five more turns, so the stage is lost and the last one cleared stays
    // the fifth.
    tap("Button_cancel");
    tap("Button_close");
    leaveMap();
    closeNews();
    EXPECT_EQ(StageProgress::clearedStage(), 5);

    // The league. Its first battle is a lesson, the second one counts.
    tap("Button_start");
    for (const int hero : {1, 2, 3}) chooseHero(hero);
    tap("Button_start");
    playUntil("Button_ok", Skill::Master);
    tap("Button_ok");
    waitFor("Button_mission");
    closeNews();
    tap("Button_start");
    // Home's button first, then the one that starts the battle. The three heroes needn't be chosen
    // again.
    tap("Button_start");
    playUntil("Button_ok", Skill::Master);
    tap("Button_ok");
    waitFor("nl_Text_medal_score_1");  // of the best hero
    // The best chest brings a dozen.
    for (int gains = 0; gains < 30 && !find("Button_mission"); ++gains) tapAt({320, 200});
    waitFor("Button_mission");
    EXPECT_GT(user().trophy, 0);

    // Taken before the restart forgets the records. Going home fetches them again, so an equal
    // text shows that the server has kept everything listed in it.
    const std::string held = belongings();
    startProgram();
    goHome();
    EXPECT_EQ(user().nick, "Rowan");
    EXPECT_EQ(StageProgress::clearedStage(), 5);
    EXPECT_EQ(belongings(), held);
}

}  // namespace
