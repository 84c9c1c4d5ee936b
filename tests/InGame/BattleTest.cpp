/*
 * Builds a small battle from a drawing in text, plays it by advancing the director's clock, and
 * turns the board back into text for comparison. The constructor hangs up empty art, writes a
 * stage file from the drawing, loads it and places the units; the destructor takes the shared
 * state down again. Tests act through drag, aim or a unit's own turn and then call settle, which
 * waits for the referee to count the end of the action and checks the board. Places count from the
 * top left, row by row, while the board counts y from the bottom.
 */
#include "tests/InGame/BattleTest.h"

#include <array>
#include <random>
#include <sstream>

#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Audio.h"
#include "engine/system/Files.h"
#include "engine/view/Texture.h"
#include "host/art/StandIns.h"
#include "tests/Util/Rows.h"

using namespace RV;

namespace {

constexpr int kSeed = 1;
constexpr float kLongestAction = 30, kAftermath = 2;  // seconds

constexpr BlockCategory kColor = BlockCategory::Color;
// Small letters are plain blocks and capitals the same colours with a cube of level 1, except for
// the heroes H and E. A setup may give a letter another meaning.
const std::map<char, BlockSpec> kUnits{
    {'r', {.type = kColor, .id = kRedBlock}},
    {'b', {.type = kColor, .id = kBlueBlock}},
    {'g', {.type = kColor, .id = kGreenBlock}},
    {'y', {.type = kColor, .id = kYellowBlock}},
    {'R', {.type = kColor, .id = kRedBlock, .cube = 1}},
    {'B', {.type = kColor, .id = kBlueBlock, .cube = 1}},
    {'G', {.type = kColor, .id = kGreenBlock, .cube = 1}},
    {'Y', {.type = kColor, .id = kYellowBlock, .cube = 1}},
    {'*', {.type = kColor, .id = kRainbowBlock}},
    {'+', {.type = kColor, .id = kSuperBlock}},
    {'H', ours(1)},
    {'E', theirs(1)},
};
/// What the room's map says of cells where nothing can stand.
const std::map<std::string, std::string> kWalls{
    {"#", R"({"type": 0})"}, {"v", R"({"type": 0, "maker": true})"}, {"u", R"({"type": 0, "drop": true})"}};

// Any run of blanks separates two tokens, so a drawing may be padded to line up its columns.
std::vector<std::string> words(const std::string& line) {
    std::istringstream in(line);
    return {std::istream_iterator<std::string>(in), {}};
}

std::vector<std::vector<std::string>> split(const std::string& rows) {
    std::vector<std::vector<std::string>> tokens;
    std::istringstream in(rows);
    for (std::string line; std::getline(in, line);) tokens.push_back(words(line));
    return tokens;
}

// The separator is added only once there is some text, so empty parts at the start leave no trace.
std::string join(const std::vector<std::string>& parts, const std::string& between) {
    std::string text;
    for (const std::string& part : parts) text += (text.empty() ? "" : between) + part;
    return text;
}

/// A motion of which nothing is seen.
struct BlankMotion : engine::Timeline {
    explicit BlankMotion(int frames) { lastFrame = frames; }
    void apply(Node&, int) const override {}
};

/// Every motion keeps its length for a whole battle, as a real file does.
TimelinePtr motionOf(const std::string& file) {
    // A seed of 0 means layouts come without a motion.
    if (BattleTest::motionSeed == 0) return nullptr;
    constexpr int kShortest = 3, kLongest = 180;
    // The length depends only on the file name and the motion seed. It neither changes with the
    // order of loading nor uses up draws of the battle.
    std::seed_seq name(file.begin(), file.end());
    std::array<unsigned, 1> mixed{};
    name.generate(mixed.begin(), mixed.end());
    std::minstd_rand chance(mixed[0] + static_cast<unsigned>(BattleTest::motionSeed));
    // This simple generator starts with similar numbers for similar seeds, so the first few are
    // thrown away.
    chance.discard(3);
    return std::make_shared<BlankMotion>(std::uniform_int_distribution(kShortest, kLongest)(chance));
}

/// Every picture, layout and sound is there, and empty.
void hangArt() {
    if (BattleTest::withMotions) return art::useStandIns();
    Textures::main().sources.push_back([](const std::string&) { return Picture{1, 1, {255, 255, 255, 255}}; });
    Layouts::main().sources.push_back([](const std::string& file) {
        expectRow(file);
        return Layout{make(), motionOf(file)};
    });
    Audio::main().sources.push_back([](const std::string&) { return Samples{0, 0}; });
}

// Removes the last source of each list, so hangArt must have added exactly one to each on either
// of its paths. The purge keeps pictures of this battle from being reused in the next.
void takeArtDown() {
    Textures::main().sources.pop_back();
    Textures::main().purge();
    Layouts::main().sources.pop_back();
    Audio::main().sources.pop_back();
}

// A unit that is no colour block counts as cube level 0, and one without a team as team 0, which
// matches a spec that leaves these fields out.
bool isSame(const BlockSpec& spec, const BlockBase& unit) {
    const auto* block = dynamic_cast<const BlockColor*>(&unit);
    return spec.type == unit.category && spec.id == unit.typeId && spec.cube == (block ? block->cubeLevel() : 0) &&
           spec.team == (unit.team ? unit.team->teamId : 0);
}

}  // namespace

// Members are initialised in the order of their declaration: open needs rows_ and letters_, and
// layOut needs the board. The seed is set last, so draws made while laying out do not affect the
// battle.
BattleTest::BattleTest(const std::string& rows, const BattleSetup& setup)
    : rows_(split(rows)), letters_(setup.letters), board(open(setup)), referee(layOut(setup.gravity)) {
    setSeed(kSeed);
    EnemyAI::currentMove = EnemyAI::kWeakest;
}

BattleTest::~BattleTest() {
    // The stage, the teams and the tables are shared by the whole program and would otherwise leak
    // into the next test. The empty scene needs a tick to replace the old one, and the art goes
    // last, when no scene of this battle runs any more.
    Stage::instance.reset();
    TeamManager::instance.reset();
    JsonTable::instance.reset();
    Files::main().clearSearchPaths();
    Director::main().replaceScene(make<Scene>());
    Director::main().tick();
    takeArtDown();
}

// --- making ---

BlockSpec BattleTest::specOf(const std::string& token) const {
    // For {14}, stoi reads 14 and stops at the closing brace.
    if (token.front() == '{') return {.type = BlockCategory::Gimmick, .id = std::stoi(token.substr(1))};
    const auto unit = letters_.find(token.front());
    EXPECT_TRUE(unit != letters_.end()) << "no unit is written " << token;
    return unit == letters_.end() ? BlockSpec{} : unit->second;
}

Board& BattleTest::open(const BattleSetup& setup) {
    // The art has to be in place before anything is loaded that could ask for a picture or a
    // layout.
    hangArt();
    // Inserting leaves existing keys alone, so letters from the setup win over the common ones.
    letters_.insert(kUnits.begin(), kUnits.end());
    Files::main().addSearchPath("Resources/table");
    Files::main().addSearchPath(folder_ + "");
    JsonTable& tables = *JsonTable::getInstance();
    for (const std::string table : {"Gimmick", "Boss", "HeroAdventure"})
        tables.loadFromFile(table + ".json", table, "KEY");
    tables.loadFromFileWithTwoKeys("HeroSkin.json", "HeroSkin", "heroId", "skinId");

    std::vector<std::string> rail, columns;
    for (const std::string& token : words(setup.rail)) {
        const BlockSpec spec = specOf(token);
        rail.push_back(format(R"({"type": %d, "id": %d})", spec.type, spec.id));
    }
    // The first row sets the width. A shorter row below it makes the call to at() throw.
    const int width = static_cast<int>(rows_.front().size()), height = static_cast<int>(rows_.size());
    for (int x = 0; x < width; ++x) {
        std::vector<std::string> walls;
        for (int y = 0; y < height; ++y) {
            // The drawing starts with the top row, the map with the bottom one: at a height of 3,
            // y = 0 reads rows_[2]. Only walls are written, so a column without any becomes an
            // empty object.
            const auto wall = kWalls.find(rows_[height - 1 - y].at(x));
            if (wall != kWalls.end()) walls.push_back(format(R"("%d": )", y) + wall->second);
        }
        columns.push_back(format(R"("%d": {)", x) + join(walls, ", ") + "}");
    }
    Files::write(folder_ + "stage.json",
                 format(R"({"team": {"count": 2, "playerTeamId": 1}, "rooms": [{"info": {"width": %d, "height": %d, )",
                        width, height) +
                     format(R"("gravity": %d}, "rail1": [)", static_cast<int>(setup.gravity)) + join(rail, ", ") +
                     R"(], "map": {)" + join(columns, ", ") + "}}]}");
    // The file just written is found by its bare name because its folder was added to the search
    // paths above.
    stage().mode = StageMode::Adventure;
    stage().load("stage.json");
    teams().init(2);
    teams().playerTeamId = teams().currentTeamId = 1;
    return *currentBoard();
}

BattleTest::Referee& BattleTest::layOut(Gravity gravity) {
    Director::main().replaceScene(make<Scene>());
    // The scene takes over during a tick, so runningScene must not be asked before it.
    Director::main().tick();
    Scene& scene = *Director::main().runningScene();
    board.init(*stage().getCurrentRoom(), scene, Vec2(scene.size) * 0.5f);

    int next = 0;
    for (const auto& row : rows_) {
        for (const std::string& token : row) {
            BoardCell* free = cell(next++);
            // A unit larger than one cell is written at its first cell and fills the others, which
            // the drawing marks with a dash. Walls have no unit spec, so they must be passed over
            // here too.
            if (free->isEmptyBlock() && token != "." && token != "-") place(free, specOf(token));
        }
    }
    board.orientation = gravity;
    board.waitFor(Board::Play::Pick, BlockController::User);
    // The board owns the referee, and the reference returned is good only while this logic stays
    // in place.
    board.logic = std::make_unique<Referee>(board);
    return static_cast<Referee&>(*board.logic);
}

void BattleTest::place(BoardCell* cell, const BlockSpec& spec) {
    BlockBase* unit = spawnUnit(cell, spec);
    ASSERT_TRUE(unit);
    if (spec.cube) static_cast<BlockColor*>(unit)->setCubeLevel(spec.cube);
    // A turn of 0 in the spec keeps the count the unit came with.
    if (spec.turn) unit->remainTurn = unit->maxTurn = spec.turn;
    if (unit->isGimic() && !unit->isGimic(kDeath)) board.triggerGimmicks.push_back(unit);
    if (unit->isHero()) unit->updateAttackTimes();
    unit->addToLayer();
    unit->idle();
}

// --- time ---

void BattleTest::pass(float seconds) {
    const float frame = 1 / static_cast<float>(framesPerSecond);
    // Time moves in whole frames and may overshoot: at 7 frames a second, half a second takes 4
    // frames, or 0.57 seconds.
    for (float passed = 0; passed < seconds; passed += frame) Director::main().advance(frame);
}

// Waits in steps of half a second until the referee has counted an update, for at most 30 seconds.
// The two seconds after that give a wrong second update time to show up. The counter is set back
// to zero, so settle can be called again after the next action.
void BattleTest::settle() {
    for (float passed = 0; referee.updates == 0 && passed < kLongestAction; passed += 0.5f) pass(0.5f);
    pass(kAftermath);
    EXPECT_EQ(std::exchange(referee.updates, 0), 1) << "an action hands back exactly once\n" << text();
    expectOrder();
}

void BattleTest::drag(const Places& way) {
    ChainInput finger(board);
    for (const int place : way) {
        const Vec2 point = cell(place)->position;
        if (place == way.front()) {
            // A failed assertion leaves the function, so nothing is committed when the first place
            // cannot be picked up.
            ASSERT_TRUE(finger.pickAt(point)) << "nobody there can act\n" << text();
        } else {
            finger.dragTo(point);
        }
    }
    finger.commit();
}

// Needs an acting unit. It gives the hero up to 30 seconds to reach the aiming state before it
// picks the target.
void BattleTest::aim(int place) {
    const BlockBase& hero = *board.actingUnit();
    for (int i = 0; i < kLongestAction && hero.state != BlockState::AimAttack; ++i) pass(1);
    EXPECT_TRUE(ChainInput(board).targetAt(cell(place)->position)) << "no target there\n" << text();
}

// Counts the cells that point to each unit and compares this with its size: a unit of 2 by 2 must
// be found in four cells. The lists of the teams and the board are searched as well, since a dead
// unit kept there would be used later.
void BattleTest::expectOrder() const {
    std::map<const BlockBase*, int> covered;
    for (const auto& cell : board.cells()) {
        if (cell->block) ++covered[cell->block];
    }
    for (const auto& [unit, count] : covered) {
        EXPECT_TRUE(unit->isLive()) << "a dead unit stands on the board\n" << text();
        EXPECT_TRUE(unit->anchor && unit->anchor->block == unit) << "a cell and its unit disagree\n" << text();
        EXPECT_EQ(count, unit->width * unit->height) << "a unit covers too many cells, or too few\n" << text();
    }
    std::vector<Units> lists{teams().getAllTeamUnits(), {}};
    if (board.actingUnit()) lists.back().push_back(board.actingUnit());
    for (const Units* list : board.unitLists()) lists.push_back(*list);
    for (const Units& list : lists) {
        for (const BlockBase* unit : list) EXPECT_TRUE(unit->isLive()) << "a list remembers a dead unit\n" << text();
    }
}

void BattleTest::atEveryFrameRate(const std::string& rows, const BattleSetup& setup,
                                  const std::function<void(BattleTest&)>& play) {
    std::string first;
    for (const int rate : {60, 20, 7}) {
        // A fresh battle for each rate starts from the same seed, so a differing board or number
        // of draws can only come from the length of the frames.
        BattleTest battle(rows, setup);
        battle.framesPerSecond = rate;
        play(battle);
        const std::string end = battle.text() + format("\n%d draws", battle.draws());
        if (first.empty()) first = end;
        EXPECT_EQ(end, first) << rate << " frames a second";
    }
}

// --- looking ---

BoardCell* BattleTest::cell(int place) const {
    // On a board 4 wide and 3 high, place 6 is x = 2 and y = 3 - 1 - 1 = 1; places() turns it back
    // into (3 - 1 - 1) * 4 + 2 = 6.
    return board.getCell(place % board.width(), board.height() - 1 - place / board.width());
}

Places BattleTest::places(const Cells& cells) const {
    Places list;
    for (const BoardCell* cell : cells) list.push_back((board.height() - 1 - cell->y) * board.width() + cell->x);
    return list;
}

std::string BattleTest::tokenAt(const BoardCell& cell) const {
    if (cell.isWall) return cell.isMaker() ? "v" : cell.isDropBox() ? "u" : "#";
    if (!cell.block) return ".";
    // Only the cell that getCell returns shows the unit's token; the others it covers get a dash,
    // as in the drawing.
    if (cell.block->getCell() != &cell) return "-";
    // The first matching letter in the order of the map wins, so two letters with the same spec
    // always print as the smaller one.
    for (const auto& [letter, spec] : letters_) {
        if (isSame(spec, *cell.block)) return {letter};
    }
    return cell.block->isGimic() ? format("{%d}", cell.block->typeId) : "?";
}

std::string BattleTest::text() const {
    std::vector<std::string> lines;
    // Starts at the highest y, so the text has the same layout as the drawing the battle was made
    // from.
    for (int y = board.height() - 1; y >= 0; --y) {
        std::vector<std::string> row;
        for (int x = 0; x < board.width(); ++x) row.push_back(tokenAt(*board.getCell(x, y)));
        lines.push_back(join(row, " "));
    }
    return join(lines, "\n");
}
