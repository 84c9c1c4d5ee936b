#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "Classes/InGame/Board/BoardCell.h"
#include "engine/scene/Node.h"
#include "engine/view/Clip.h"

namespace RV {

class GameLogic;
enum class BlockController;
class Room;
struct TeamInfo;

/// Where things are drawn. Units choose their layer themselves.
enum class Layer {
    Tile,
    Hidden,
    Ice,
    Root,  // ground
    ColorSpawn,
    Spawn,  // units on their way in or out
    Color,
    LowFx,
    Gimmick,
    Unit,
    Boss,
    Top,
    Chain,
    SkillFx,
    Fx,
    Waiting,  // never seen: units that stand nowhere yet
    Count,
};

/// The grid of one room with everything the battle keeps for it. It owns what takes time in the battle: acts that
/// decide something run here, never on a node.
///
/// Every action ends in one `realign()`: the board settles, runs what is queued, and hands control back to the game
/// logic through one `GameLogic::update()`.
class Board : public ActOwner {
 public:
    Board();
    ~Board() override;

    // --- making (Board.cpp) ---
    void init(Room& room, Node& scene, Vec2 origin);
    void clear();
    /// Takes a unit out of every list that names it.
    void forget(BlockBase* unit);

    int width() const { return width_; }
    int height() const { return height_; }
    Gravity orientation = Gravity::Down;
    Room* room = nullptr;
    std::unique_ptr<GameLogic> logic;

    // --- cells ---
    BoardCell* getCell(int x, int y) const;
    BoardCell* getCellLeftBottom() const;
    BoardCell* getCellLeftTop() const;
    /// Column by column from x = 0, each from y = 0.
    const std::vector<std::unique_ptr<BoardCell>>& cells() const { return cells_; }
    /// Every cell, then the units that are hidden from the board, each on a passing cell that must not be kept.
    void iterateAll(const std::function<void(BoardCell*)>& call);
    /// A unit on several cells is listed for each.
    Units getBlocks(const std::function<bool(BlockBase*)>& wanted);
    Cells getColorBlockOrEmptyCells() const;
    Cells makers;  // by column

    // --- units by what they wait for ---
    Units chain;  // the chain being drawn, the hero first
    Cells path;   // of the hero's last move
    Units skillQueue, superSkillQueue, comboQueue, armedUnits;
    Units dropOutList;        // fall into a drop box in this cycle
    Units makerRespawnList;   // come back through the maker of their line
    Units randomRespawnList;  // come back on a random cell
    Units homeless;           // found no such cell in this cycle
    Units wideBlocks, droppableBlocks, triggerGimmicks, limitedLifeUnits;
    Cells hiddenBlockList;  // whose hidden block comes to light
    void pushExplodeTarget(BlockBase* unit);
    void addToInvisibleBlocks(BlockBase* unit) { invisibleBlocks_.push_back(unit); }
    void removeFromInvisibleBlocks(BlockBase* unit);
    /// All of these lists, for whoever has to look through every one.
    std::vector<Units*> unitLists();

    // --- whose move it is (BoardMove.cpp) ---
    /// What the battle waits for.
    enum class Play {
        Closed,   // it has not begun, or is over, or rooms change
        Between,  // one action or turn is over, and the next not yet offered
        Link,     // it is not offered before the connection is back
        Pick,     // a hero may be taken up, or the turn given away
        Aim,      // the hero in play is to choose, most often a target
        Action,   // something runs, until the board has settled
    };
    /// The one way from one to the next. The buttons of the top bar, the portraits and the way for the other player's
    /// steps follow.
    void waitFor(Play next, BlockController mover);
    /// Of the same one.
    void waitFor(Play next) { waitFor(next, mover_); }
    Play play() const { return play_; }
    /// Whether the next step is this one's.
    bool waitsFor(BlockController mover) const;
    /// The hero in play, from its pick to the end of its cycle.
    BlockBase* actingUnit() const { return actingUnit_; }
    void takeUp(BlockBase& hero);
    void putDown();

    bool doubleShot = false, tripleShot = false, comboGood = false, comboGreat = false;  // texts still to show
    int comboCount = 0;

    // --- settling (BoardCycle.cpp) ---
    /// Ends what a side has begun and not yet done: a chain in hand, a choice that nobody has made. Then settles.
    void giveUpAction();
    void realign();
    /// The end of the settling: runs what is queued, or closes the cycle.
    void onRealignDone();
    /// A short settling without queues, between the steps of a turn: falls, refills, bombs. At least this long.
    /// The battle may have ended in it.
    Act simpleAlign(float seconds);

    // --- what the battle has to see ---
    /// Runs what decides something beside the cycle, a turn or an action: none of them goes on before it has ended. It
    /// ends with its owner, too, which is the board unless somebody else is named.
    void hold(Act act) { hold(std::move(act), *this); }
    void hold(Act act, ActOwner& owner);
    Act endOfHeld();

    // --- falling and refilling (BoardFall.cpp); `longest` is raised to the longest fall ---
    void align(float* longest = nullptr);
    void spawn(float* longest = nullptr);
    /// Lets a unit that already holds its cell fall there, over so many cells.
    void fallInto(BlockBase* unit, int cells, float* longest);
    /// One shared draw, also when effects are muted.
    void playFxBlockDrop();
    /// Throws a unit off the board, in an arc to one side. The next return brings it back.
    void throwOff(BlockBase* unit, float side, float force);
    /// Puts the knocked-off (RESPAWN) or stuck (SHUFFLE) units on random cells, one every 0.3 s.
    enum class Return { Respawn = 1, Shuffle = 2 };
    Act randomRespawn(Return kind);
    /// Where one of them comes back. Null without any place for it.
    BoardCell* drawLanding(const BlockBase& unit) const;
    /// Brings one of them back, in place of whoever stands there. Without a cell it waits for the next cycle. The dead
    /// stay away.
    void putBack(BlockBase* unit, BoardCell* cell, Return kind = Return::Respawn);
    /// Shows a unit that comes as a surprise.
    void present(BlockBase* unit);
    /// Where a unit may take the place of a block.
    Cells landingCells(const BlockBase* newcomer) const;

    // --- looks (BoardView.cpp) ---
    Node* layer(Layer layer) const { return layers_[static_cast<size_t>(layer)]; }
    void reorderUnitLayer();
    void maskOn();
    void maskOff();
    void showBgBlack(float alpha = 0.3f);  // as for every action
    void hideBgBlack();
    void showChain();
    void showTextEffect();
    void checkStarState();
    /// Plays a layout of "Ingame_Node/" once on the effect layer, with a text of "Ingame_Lang" in it.
    Node* showText(const std::string& layout, Vec2 at, const std::string& key, float fitWidth = 0);

    // --- displays of the scene (BoardDisplay.cpp) ---
    /// Tells which round begins.
    void showTurn();
    /// Lays out the panels of the player's heroes anew, on the slots of the top bar.
    void drawStatus();
    /// Tell whose turn begins.
    void showBlueTurn();
    void showRedTurn();
    /// Moves the panels of the dead behind those of the living.
    void sortPlayerUnitThum();

    // --- turn timer of player-versus-player battles (BattleTimer.cpp) ---
    struct TurnTimer {
        float left = 50, full = 50;  // seconds
        bool shown = true;
        Weak<Node> node, warning;
    } timer;
    void resetBattleTimer();
    void showBattleTimer();
    void startBattleTimer();
    void pauseBattleTimer();
    void stopBattleTimer();
    void hideBattleTimer();
    void showWarning();
    void hideWarning();

    // --- the other player (BattleChat.cpp) ---
    /// The player says one of eleven things, of which the first five are pictures.
    void say(int id);
    void onReceiveChat(int id);
    /// A hero has fallen: a point for the other side.
    void updateBattleScore(const BlockBase* fallen);

    /// Nodes of the battle scene that the board draws on; null without a scene.
    struct SceneNodes {
        Weak<Node> status, frontFx, ui, uiTop, popup;
        std::array<Weak<Node>, 3> stars;
    } sceneNodes;

 private:
    // The steps of a cycle, in the order in which they run. Those that answer true have something to wait for, or have
    // handed over.
    Act settle();
    float askBeginHooks();
    bool revealHiddenBlocks();
    bool runGimmickTriggers();
    bool checkDropAndRespawn();
    Act dropOut();
    Act fallAndRefill();
    Act slide();
    Act finish();
    Act removeItemHero();
    bool fireQueued();
    std::optional<float> explodeBombs();
    bool checkCantMove();
    void close();

    Act land(Weak<BlockBase> unit, Act fall, float bounceHeight);
    void startSlides();
    void slideTo(BlockBase* unit, BoardCell* cell);
    Act slideOn(Weak<BlockBase> unit);
    void slideFromMaker(BoardCell* cell);

    void updateBattleTimer();
    void runOutOfTime();
    void drawBattleTimer();

    void buildCells();
    void buildLayers(Node& scene, Vec2 origin);
    void buildTiles();
    void buildMask(Node& scene, Vec2 origin);
    void visitHidden(BlockBase* unit, const std::function<void(BoardCell*)>& call);

    void showWhoseMove();
    bool isCovered(const BlockBase& unit) const;
    bool mayCast(const TeamInfo& side) const;

    Play play_ = Play::Closed;
    BlockController mover_;
    BlockBase* actingUnit_ = nullptr;
    int width_ = 0, height_ = 0;
    std::vector<std::unique_ptr<BoardCell>> cells_;
    std::array<Weak<Node>, static_cast<size_t>(Layer::Count)> layers_;
    Weak<StencilNode> mask_;
    Units invisibleBlocks_;
    int shuffles_ = 0;                                       // in the running cycle
    std::shared_ptr<char> held_ = std::make_shared<char>();  // shared by every act that is held
};

/// The board in play; null outside a battle.
Board* currentBoard();

}  // namespace RV
