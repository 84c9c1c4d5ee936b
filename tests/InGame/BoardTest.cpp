/*
 * Checks the board apart from any full battle: how text becomes cells, makers, tiles and a mask,
 * what is forgotten when a unit dies or the board is made anew, and what is shown on the screen.
 * The tests set lists, flags or nodes by hand, make one or a few calls and read the state back.
 * The running scene is shared with the board, so what it shows is found or counted among the
 * children there.
 */
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/scene/Director.h"
#include "engine/view/Clip.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;

namespace {

Scene& scene() {
    return *Director::main().runningScene();
}

TEST(Board, TilesLieUnderPlayableCellsAndTheMaskOverTheRest) {
    BattleTest battle(
        "v .\n"
        ". .\n"
        "u #");
    // Cells are 102 apart and the board is centred on zero: two columns lie at -51 and 51, three
    // rows at 102, 0 and -102.
    EXPECT_EQ(battle.cell(3)->position, (Vec2{51, 0}));
    EXPECT_EQ(battle.cell(4)->position, (Vec2{-51, -102}));
    // The three free cells form an L whose outline is eight cell sides long, which makes 3 tiles
    // and 8 lines.
    EXPECT_EQ(battle.board.layer(Layer::Tile)->children().front()->children().size(), 3u + 8)
        << "a tile each, and the lines around them";

    const StencilNode* mask = nullptr;
    for (Node* node : scene().children()) {
        if (auto* found = dynamic_cast<StencilNode*>(node)) mask = found;
    }
    ASSERT_TRUE(mask);
    EXPECT_EQ(mask->position, battle.board.layer(Layer::Unit)->position);
    for (const auto& cell : battle.board.cells()) {
        // Holes and cells can be compared directly because the mask stands where the unit layer
        // does, as checked just above. A wall, maker or drop box must have no hole.
        const bool isSeen = std::any_of(mask->holes.begin(), mask->holes.end(),
                                        [&](const Rect& hole) { return hole.centre() == cell->position; });
        EXPECT_EQ(isSeen, cell->isNormalCell());
    }
    EXPECT_FALSE(mask->visible);
    battle.board.maskOn();
    EXPECT_TRUE(mask->visible);
}

TEST(Board, MakersStandFromTheLeftToTheRight) {
    BattleTest battle(
        ". v v\n"
        "v . .\n"
        ". . .\n"
        "u . u\n"
        ". . u");
    const Board& board = battle.board;
    // Place 3 is a row lower than 1 and 2 but in the first column, so it comes first.
    EXPECT_EQ(battle.places(board.makers), cells({3, 1, 2}));
    EXPECT_EQ(battle.cell(6)->findMaker(), battle.cell(3));
    // This cell lies above the maker of its column, so nothing can fall into it.
    EXPECT_EQ(battle.cell(0)->findMaker(), nullptr);
}

TEST(Board, ForgetsTheDead) {
    BattleTest battle("b r");
    Board& board = battle.board;
    BlockBase& dead = *battle.at(0);
    teams().addBlock(1, &dead);
    // The dead unit is listed twice, so taking out just its first entry would not pass.
    for (Units* list : board.unitLists()) *list = {&dead, battle.at(1), &dead};
    board.takeUp(dead);
    battle.cell(1)->cover = battle.cell(1)->hidden = &dead;
    // No time passes after this call: the lists, the unit in play, both pointers of the other cell
    // and the team must be rid of the block at once.
    dead.explode(nullptr, nullptr, 0, 0);
    for (const Units* list : board.unitLists()) EXPECT_EQ(*list, Units{battle.at(1)});
    EXPECT_EQ(board.actingUnit(), nullptr);
    EXPECT_EQ(battle.cell(1)->cover, nullptr);
    EXPECT_EQ(battle.cell(1)->hidden, nullptr);
    EXPECT_TRUE(teams().getAllTeamUnits().empty());
}

TEST(Board, IsMadeAnewOverTheOldOne) {
    BattleTest battle("r v\nb .");
    Board& board = battle.board;
    const size_t nodes = scene().children().size();
    // A weak pointer, so that it can tell at the end whether the block still lives.
    const Weak<BlockBase> block = battle.at(0);
    board.skillQueue = board.triggerGimmicks = {block};
    board.path = board.hiddenBlockList = {battle.cell(0)};
    board.waitFor(Board::Play::Action);
    board.orientation = Gravity::Left;
    // Starts an action and leaves it unfinished, so that init() has to end it.
    board.realign();

    board.init(*stage().getCurrentRoom(), scene(), {});
    battle.pass(3);
    EXPECT_EQ(battle.text(), ". v\n. .") << "the old action runs no more";
    EXPECT_EQ(scene().children().size(), nodes);
    EXPECT_TRUE(board.skillQueue.empty() && board.triggerGimmicks.empty());
    EXPECT_TRUE(board.path.empty() && board.hiddenBlockList.empty());
    EXPECT_EQ(board.play(), Board::Play::Closed);
    EXPECT_EQ(board.makers, Cells{battle.cell(1)});
    // Under gravity down nothing lies above the first row. The Left set by hand before init() must
    // be gone.
    EXPECT_EQ(battle.cell(0)->upCell(), nullptr);
    // The block is looked at only after the released units are let go; it need not be gone right
    // after init().
    stage().units.clearReleaseBlocks();
    EXPECT_FALSE(block);
}

TEST(Board, VisitsHiddenUnitsToo) {
    BattleTest battle("r b r");
    Board& board = battle.board;
    BlockBase& hidden = *battle.at(1);
    hidden.clearBoardCell();
    board.addToInvisibleBlocks(&hidden);
    // Units in cells come first, hidden ones after them.
    EXPECT_EQ(board.getBlocks([](BlockBase*) { return true; }), (Units{battle.at(0), battle.at(2), &hidden}));
    EXPECT_EQ(hidden.anchor, nullptr);
    EXPECT_EQ(hidden.getPrevCell(), battle.cell(1)) << "the passing cell is gone";

    board.iterateAll([&](const BoardCell* cell) {
        // While it is visited, the hidden unit is the block of the cell that is handed in. Setting
        // it on a real cell here changes the board in the middle of the walk.
        if (cell->block == &hidden) hidden.setBoardCell(battle.cell(1));
    });
    EXPECT_EQ(battle.at(1), &hidden) << "it may come back while it is visited";
    EXPECT_EQ(hidden.prevAnchor, battle.cell(1));
}

TEST(Board, DrawsLowerUnitsInFront) {
    BattleTest battle("r b\ng y");
    Node* units = battle.board.layer(Layer::Unit);
    // Put in out of order on purpose. Later children are drawn over earlier ones, so the lower
    // row, places 2 and 3, has to end up last.
    for (const int place : {2, 1, 3}) battle.at(place)->node->moveTo(units);
    battle.board.reorderUnitLayer();
    EXPECT_EQ(units->children(), (std::vector<Node*>{battle.at(1)->node, battle.at(2)->node, battle.at(3)->node}));
}

TEST(Board, DimsTheWholeScreenOnce) {
    BattleTest battle(".");
    Node* root = battle.board.layer(Layer::Root);
    battle.board.showBgBlack(0.15f);
    battle.board.showBgBlack(0.3f);
    ASSERT_EQ(root->children().size(), 1u);
    const Rect screen = Director::main().visibleArea();
    // Taken to world coordinates, so the dimmer must cover the visible area exactly wherever the
    // root layer stands.
    EXPECT_EQ(root->children()[0]->toWorld().boxAround({{}, root->children()[0]->size}), screen);
    battle.board.hideBgBlack();
    EXPECT_TRUE(root->children().empty());
}

TEST(Board, ShowsEachTextOnceAndATripleShotAlone) {
    BattleTest battle(".");
    Board& board = battle.board;
    Node* front = scene().add(make());
    board.sceneNodes.frontFx = front;
    board.doubleShot = board.tripleShot = board.comboGood = true;
    board.showTextEffect();
    board.showTextEffect();
    const Node* first = front->children()[0];
    EXPECT_EQ(front->children().size(), 1u) << "they would cover each other";
    // Goes on tick by tick until the first text is gone or another has come. Were nothing to
    // follow, the list would be empty and the next check would fail.
    while (!front->children().empty() && front->children().back() == first) {
        battle.pass(1 / kTicksPerSecond);
    }
    EXPECT_EQ(front->children().size(), 1u);
    battle.pass(3);
    EXPECT_TRUE(front->children().empty());
}

TEST(Board, StarsComeWithTheScore) {
    BattleTest battle(".");
    stage().maxScore = 100;
    // With a top score of 100 the stars come at 20, 70 and 100; each is tried together with the
    // score just below it.
    for (const auto& [score, expected] : {std::pair{19, 0}, {20, 1}, {69, 1}, {70, 2}, {99, 2}, {100, 3}}) {
        for (auto& star : battle.board.sceneNodes.stars) {
            // New dark stars for every score, so that none stays lit from the score before.
            star = scene().add(make());
            star->visible = false;
        }
        stage().score = score;
        battle.board.checkStarState();
        const auto& stars = battle.board.sceneNodes.stars;
        EXPECT_EQ(std::count_if(stars.begin(), stars.end(), [](auto& star) { return star->visible; }), expected)
            << score;
    }
}

}  // namespace
