/*
 * Loads a stage file into rooms and schedules, and answers questions about the battle's mode, size
 * and items. load parses the document, build makes the rooms from it, and faultOf then decides
 * whether the result can be played. Rooms and their rails refer to the document, so they are
 * dropped before it is replaced. reset builds again from the same document, while init only goes
 * back to the first room and resets score and turns.
 */
#include "Classes/InGame/Stage/Stage.h"

#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Text.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

namespace RV {

namespace {

// Bits, so that a mode can belong to several groups. The rows below are found by the number of the
// mode: their order has to follow StageMode, and a new mode needs a row in its place.
enum ModeFlag { kAdventure = 1, kLeague = 2, kPvp = 4, kTraining = 8 };
/// By mode.
constexpr int kModes[]{
    kAdventure,           // None
    kLeague | kPvp,       // Duel
    kLeague | kPvp,       // League
    kLeague | kPvp,       // Points
    kLeague | kTraining,  // Training
    kLeague | kPvp,       // Friendly
    kPvp,                 // Raid
    kAdventure,           // Adventure
    kAdventure,           // Tutorial
    kLeague | kTraining,  // TutorialBattle
    0,                    // TutorialPractice
    kLeague | kTraining,  // Replay
};

/// Modes come from peers and the server too.
bool is(StageMode mode, ModeFlag flag) {
    // As an unsigned number a negative mode becomes huge, so the one comparison covers both ends.
    // An unknown mode belongs to no group.
    const auto row = static_cast<size_t>(mode);
    return row < std::size(kModes) && (kModes[row] & flag);
}

struct BattleSize {
    // The size of a party and how many of it stand on the board: type 2 has 3 heroes, 2 of them on
    // the field.
    int heroes, onField;
    const char* map;
};
BattleSize sizeOf(int battleType) {
    switch (battleType) {
        case 1:
            return {2, 2, "stage/battle2v2.json"};
        case 2:
            return {3, 2, "stage/battle2v2.json"};
        case 3:
            return {4, 3, "stage/battle3v3.json"};
        default:
            return {0, 0, "stage/battle3v3.json"};
    }
}

constexpr int kLongestSide = 100, kMostTeams = 100;

/// What keeps a stage from being played; empty when nothing does.
std::string faultOf(const Stage& stage) {
    if (stage.teamCount > kMostTeams) return "too many teams";
    // Also turns down a team count below 1, for which no id would fit.
    if (stage.playerTeamId < 1 || stage.playerTeamId > stage.teamCount) return "the player has no team";
    for (const auto& room : stage.rooms()) {
        // The smaller side is held against the lower limit and the larger against the upper: 6 x 0
        // fails by its 0, 120 x 8 by its 120.
        const auto [low, high] = std::minmax(room->width, room->height);
        if (low < 1 || high > kLongestSide) {
            return format("room %d: no board has %d x %d cells", room->index, room->width, room->height);
        }
        if (!isSideways(room->gravity) && room->gravity != Gravity::Up && room->gravity != Gravity::Down) {
            return format("room %d: no gravity %d", room->index, static_cast<int>(room->gravity));
        }
    }
    return "";
}

}  // namespace

Stage::Stage() {
    // Called so that the instance exists before it is stored; clearing the stage, also in the
    // destructor, goes through teams_.
    TeamManager::getInstance();
    teams_ = TeamManager::instance;
}

Stage::~Stage() {
    clear();
}

// --- loading ---

void Stage::load(const std::string& fileName) {
    clear();
    fileName_ = fileName;
    document_ = JSON::parse(Files::main().read(fileName).value_or(""), fileName);
    // Built before it is checked, because faultOf looks at the finished rooms.
    build();
    if (document_.IsNull()) return;  // and the log has said so
    const std::string fault = document_.IsObject() ? faultOf(*this) : "no stage";
    if (fault.empty()) return;
    logLine(fileName + ": " + fault);
    // A refused stage leaves no rooms and no document, only a single team, which is the player's.
    clear();
    teamCount = playerTeamId = 1;
}

void Stage::build() {
    const JSON::Value& json = document_;
    Fields(json)("bgImage", bgImage, 1)("bgm", bgm, 1)("score", maxScore, 1)("turn", turnLimit, 1);
    if (const JSON::Value* team = JSON::find(json, "team")) {
        teamCount = JSON::getInt(*team, "count", 1);
        playerTeamId = JSON::getInt(*team, "playerTeamId", 1);
    }
    items.clear();
    for (const JSON::Value& item : JSON::elements(json, "items")) {
        if (item.IsInt()) items.push_back(item.GetInt());
    }
    for (const JSON::Value& room : JSON::elements(json, "rooms")) {
        // The room looks up its play count by stageId, so that has to be set before loading.
        rooms_.push_back(std::make_unique<Room>(room, stageId));
        // Taken after the push, so the first room gets 1.
        rooms_.back()->index = getRoomCount();
    }
    for (const JSON::Value& schedule : JSON::elements(json, "gimic")) schedules_.emplace_back(schedule);
    init();
}

void Stage::init() {
    // Without rooms, currentRoom_ stays null as dropRooms left it.
    if (rooms_.empty()) return;
    currentRoom_ = rooms_.front().get();
    score = 0;
    turnCount = turnLimit;
}

void Stage::reset() {
    // The file is not read again, but the rooms are new, so difficulty and colours are drawn
    // afresh.
    dropRooms();
    build();
}

void Stage::clear() {
    // The rooms go first, as they hold references into the document.
    dropRooms();
    document_ = rapidjson::Document();
}

void Stage::dropRooms() {
    currentRoom_ = nullptr;
    schedules_.clear();
    rooms_.clear();
    teams_->forgetUnits();
    units.clear();
    areaDamageRecords.clear();
}

const Mission* Stage::getMission(int index) const {
    // Counts from 1 like Room::index; 0 or a number past the last room gives null.
    return index >= 1 && index <= getRoomCount() ? &rooms_[index - 1]->mission : nullptr;
}

// --- mode ---

bool Stage::isAdventure() const {
    return is(mode, kAdventure);
}

bool Stage::isTesselLeague() const {
    return is(mode, kLeague);
}

bool Stage::isPVPMode() const {
    return is(mode, kPvp);
}

bool Stage::isTraining() const {
    return is(mode, kTraining);
}

int Stage::getBattleHeroCount() const {
    return sizeOf(battleType).heroes;
}

int Stage::getBattleFieldHeroCount() const {
    return sizeOf(battleType).onField;
}

std::string Stage::getBattleMapName() const {
    return sizeOf(battleType).map;
}

// --- items and buttons of the top bar ---

bool Stage::canUseHealItem() const {
    const Units units = teams_->getPlayerTeamUnits();
    return std::any_of(units.begin(), units.end(), [](auto* unit) { return unit->isHero() && unit->hp < unit->maxHp; });
}

bool Stage::canUseSPItem() const {
    const Units units = teams_->getPlayerTeamUnits();
    return std::any_of(units.begin(), units.end(), [](auto* unit) {
        const auto* hero = dynamic_cast<const BlockChar*>(unit);
        // One hero whose super skill is not ready is enough.
        return hero && !hero->isAvailableSuperSkill();
    });
}

bool Stage::canUseShieldItem() const {
    const Units units = teams_->getPlayerTeamUnits();
    // A single shielded hero rules the item out. With no heroes at all this is true, while the two
    // checks above are false.
    return std::none_of(units.begin(), units.end(), [](auto* unit) { return unit->isHero() && unit->isShielded; });
}

namespace {

const Path kPauseButton{"UILAYER", "Button_exit"}, kItemButton{"UILAYER", "Button_add_item"};

void enable(const Path& button, bool isOn) {
    const Board* board = currentBoard();
    Node* bar = board ? board->sceneNodes.uiTop.get() : nullptr;
    if (Widget* found = setChildEnabled(bar, button, isOn)) {
        // A disabled button is also drawn at about half opacity.
        found->opacity = isOn ? 255 : 127;
    }
}

}  // namespace

void Stage::enablePauseBtn() {
    enable(kPauseButton, true);
}

void Stage::disablePauseBtn() {
    enable(kPauseButton, false);
}

void Stage::enableItemBtn() {
    enable(kItemButton, true);
}

void Stage::disableItemBtn() {
    enable(kItemButton, false);
}

// --- schedules ---

bool Stage::checkAndMakeGimic() {
    // Stops at the first schedule that returns true; those after it are not asked in this call, so
    // their order in the file counts.
    return std::any_of(schedules_.begin(), schedules_.end(),
                       [](auto& schedule) { return schedule.checkAndMakeGimic(); });
}

Board* currentBoard() {
    return stage().getCurrentBoard();
}

}  // namespace RV
