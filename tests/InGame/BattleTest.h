#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/kxMath.h"
#include "tests/Util/TempFolder.h"

/// Places on a board, counted as it is written: row by row from the upper left.
using Places = std::vector<int>;
inline Places cells(std::initializer_list<int> places) {
    return places;
}

/// A hero whom the player leads.
inline RV::BlockSpec ours(int heroId) {
    return {.type = RV::BlockCategory::Hero, .id = heroId, .team = 1, .controlType = RV::BlockController::User};
}
/// A unit of the other side, which the AI leads.
inline RV::BlockSpec theirs(int id, RV::BlockCategory type = RV::BlockCategory::Hero) {
    return {.type = type, .id = id, .team = 2, .controlType = RV::BlockController::AI};
}

struct BattleSetup {
    RV::Gravity gravity = RV::Gravity::Down;
    /// What the makers give, over and over.
    std::string rail = "r";
    /// More units: {{'W', {.type = BlockCategory::Gimmick, .id = 8, .team = 2}}}.
    std::map<char, RV::BlockSpec> letters = {};
};

/// A battle on a board that is written as text: one room, two sides, always the same seed, blank art and no window.
/// There is one at a time. A test starts one action, lets it settle and looks:
///
///     BattleTest battle("v v\n"
///                       "r b\n"
///                       ". g");
///     battle.board.realign();
///     battle.settle();
///     EXPECT_EQ(battle.text(), "v v\n"
///                              "r r\n"
///                              "r b");
///
///     .  free              #  wall    v  maker    u  drop box
///     r b g y  colours     R B G Y  in a cube     *  rainbow    +  super block
///     H  a hero of the player's    E  one of the other side
///     {14}  gimmick 14     -  covered by the wide unit that is named in its lower left cell
class BattleTest {
 public:
    explicit BattleTest(const std::string& rows, const BattleSetup& setup = {});
    ~BattleTest();

    /// Lets the action that was started run its course. Fails unless it hands back once and leaves the board in order.
    void settle();
    void pass(float seconds);

    // What a finger does.
    /// Takes up a hero, draws its chain over these places and lets go.
    void drag(const Places& way);
    /// Chooses a target for the hero in play once it has landed.
    void aim(int place);

    std::string text() const;
    RV::BoardCell* cell(int place) const;
    RV::BlockBase* at(int place) const { return cell(place)->block; }
    Places places(const RV::Cells& cells) const;
    /// Where a chain that has come here may go on.
    Places chainFrom(int place) const { return places(at(place)->getChainables()); }
    /// Draws of shared chance since the board was laid out.
    int draws() const { return kx::callCount; }

    /// Plays the same at 60, 20 and 7 frames a second. Fails unless it ends alike, after as many draws.
    static void atEveryFrameRate(const std::string& rows, const BattleSetup& setup,
                                 const std::function<void(BattleTest&)>& play);

    /// Counts what the board asks, and never ends the battle.
    struct Referee : RV::GameLogic {
        using GameLogic::GameLogic;
        void update() override { ++updates; }
        bool checkSubject() override { return ++checks == 0; }
        int updates = 0, checks = 0;
    };

 private:
    using Tokens = std::vector<std::vector<std::string>>;

    RV::BlockSpec specOf(const std::string& token) const;
    std::string tokenAt(const RV::BoardCell& cell) const;
    RV::Board& open(const BattleSetup& setup);
    Referee& layOut(RV::Gravity gravity);
    void place(RV::BoardCell* cell, const RV::BlockSpec& spec);
    void expectOrder() const;

    const Tokens rows_;
    std::map<char, RV::BlockSpec> letters_;
    TempFolder folder_;

 public:
    RV::Board& board;
    Referee& referee;
    int framesPerSecond = 60;

    /// Battles that are laid out from now on show the art of the desktop program: their motions take time.
    static inline bool withMotions = false;
    /// Else their pictures are blank, and each motion takes from 0.05 to 3 s, other times for every seed. None for 0.
    static inline int motionSeed = 0;
};
