/*
 * Sets up a room from its JSON and supplies it with units during the battle. The constructor reads
 * the settings, the mission and the rails, which point into the stage's document. To make a unit,
 * an entry is taken from a rail, read into a BlockSpec, resolved where it stands for a rail or a
 * mapped colour, and passed to spawnUnit, which also serves the builder and the change of rooms.
 */
#include "Classes/InGame/Stage/Room.h"

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr int kObjectivesRead = 3;

/// Stages that are played again and again get easier or harder, in a cycle of ten.
int adjust(int difficulty, int stageId) {
    // The count picks the slot: 1 play gives "2", 9 give "10", and 10 start again at "1". If the
    // file, the slot or the range is missing, the difficulty stays as it was.
    const int plays = Settings::main().getInt(format("PlayCount%03d", stageId), 1);
    const auto text = Files::main().read("table/difficulty.json");
    if (!text) return difficulty;
    const rapidjson::Document table = JSON::parse(*text, "table/difficulty.json");
    const JSON::Value* slot = JSON::find(table, std::to_string(plays % 10 + 1));
    const JSON::Value* range = slot ? JSON::find(*slot, std::to_string(difficulty)) : nullptr;
    if (!range) return difficulty;
    return kx::random(JSON::getInt(*range, "begin", difficulty), JSON::getInt(*range, "end", difficulty));
}

std::unique_ptr<Subject> objective(BlockCategory category, int typeId, int target) {
    auto subject = std::make_unique<Subject>();
    subject->category = category;
    subject->typeId = typeId;
    subject->target = target;
    return subject;
}

std::unique_ptr<Subject> gimmickObjective(GimmickId id) {
    return objective(BlockCategory::Gimmick, id, 1);
}

std::vector<int> drawColorMap() {
    // Drawing removes a colour from the list, so the result is a permutation. With {3, 1, 4, 2},
    // id 11 becomes colour 3 and id 14 colour 2.
    std::vector<int> colors{1, 2, 3, 4}, map;
    while (!colors.empty()) map.push_back(random_slice(colors));
    return map;
}

}  // namespace

// --- objectives ---

void Mission::load(const JSON::Value& room) {
    missionType = JSON::getInt(room, "missionType", kCollect);
    subjects.clear();
    if (missionType == kEscape) {
        // The target of 1 is provisional; setEscapeTarget puts the number of living units in its
        // place.
        subjects.push_back(gimmickObjective(kOpenDoor));
    } else if (missionType == kSurvive) {
        subjects.push_back(gimmickObjective(kDeath));
    } else {
        for (const JSON::Value& entry : JSON::elements(room, "missionList")) {
            // From the fourth entry on, a blank Subject takes the place, so the list is as long as
            // the one in the file.
            const bool isRead = subjects.size() < kObjectivesRead;
            const auto category = static_cast<BlockCategory>(JSON::getInt(entry, "type"));
            subjects.push_back(isRead ? objective(category, JSON::getInt(entry, "typeid"), JSON::getInt(entry, "value"))
                                      : std::make_unique<Subject>());
        }
    }
}

Subject* Mission::find(BlockCategory category, int typeId) const {
    for (const auto& subject : subjects) {
        if (subject->category == category && subject->typeId == typeId) return subject.get();
    }
    return nullptr;
}

// --- loading ---

Room::Room(const JSON::Value& json, int stageId) : json(json) {
    // The draws of a room: its difficulty, then its colours.
    if (const JSON::Value* info = JSON::find(json, "info")) readInfo(*info, stageId);
    mission.load(json);

    const auto railOf = [&](const std::string& name) { return Rail(JSON::elements(json, name)); };
    // Needs the difficulty already adjusted by readInfo. A difficulty of 3 looks for "rail3"; if
    // that is missing or empty, or the difficulty is outside 2 to 5, "rail1" serves.
    if (difficulty >= 2 && difficulty <= 5) rail = railOf("rail" + std::to_string(difficulty));
    if (rail.size() == 0) rail = railOf("rail1");
    railSpecial = railOf("railSpecial");
    hidden = railOf("hidden");
    randombox = railOf("randombox");
    // r[0] holds "r1". These four draw at random, while the other rails keep the order of the
    // file.
    for (size_t i = 0; i < r.size(); ++i) r[i] = Rail(JSON::elements(json, "r" + std::to_string(i + 1)), true);

    colorMap = drawColorMap();
}

void Room::readInfo(const JSON::Value& info, int stageId) {
    Fields(info)("width", width, 1)("height", height, 1)("slide", slide, 1)("difficulty", difficulty, 1)(
        "popupId", popupId)("bosswarning", bossWarning);
    // Any number passes here; Stage::load refuses a stage whose gravity is none of the known ones.
    gravity = static_cast<Gravity>(JSON::getInt(info, "gravity", 1));
    difficulty = adjust(difficulty, stageId);
}

// --- place and aim ---

Vec2 Room::wayToNext() const {
    // This is the size of the screen, and hides the room's own width and height, which count
    // cells.
    const auto [width, height] = Director::main().visibleArea().size;
    switch (slide) {
        case 1:
            return {-width, 0};
        case 2:
            return {width, 0};
        case 3:
            return {0, height};
        case 6:
            return {0, -height};
        default:
            return {};
    }
}

// Runs once when the boards are built and again on arrival, because only then is it known who has
// come along. Mission::load has put in exactly one subject for this type, so front() exists.
void Room::setEscapeTarget() {
    if (mission.missionType != Mission::kEscape) return;
    Subject& subject = *mission.subjects.front();
    subject.target = teams().getPlayerTeamInfo()->getCountOfLiveUnit();
    fallenBefore = teams().getPlayerTeamInfo()->deadHeroIds.size();
    subject.updateLabel();
}

// --- supply ---

bool Room::resolve(BlockSpec& spec) {
    if (const int number = spec.drawnRail()) {
        // The drawn entry overwrites only what it names: a spec of team 2 stays in team 2 if the
        // entry gives no team. A drawn id from 21 to 24 is not followed further.
        const JSON::Value* entry = r[number - 1].get();
        if (!entry) return false;
        spec.read(*entry);
    }
    // Comes after the draw, so colours from a drawn entry are mapped too.
    const bool isMapped = spec.type == BlockCategory::Color && spec.id >= 11 && spec.id <= 14;
    if (isMapped) spec.id = colorMap[spec.id - 11];
    return true;
}

/// The special rail serves once, from when a single opponent is left.
Rail& Room::supply() {
    // True for a room without a special rail, and again after its last entry is taken, since only
    // a draw would refill it. That is why it serves a single pass.
    if (railSpecial.size() == 0) return rail;
    // Once switched on it stays on, even if more opponents turn up later.
    if (!specialRailOn_) specialRailOn_ = teams().getOtherTeamUnits(teams().getPlayerTeamInfo()).size() <= 1;
    return specialRailOn_ ? railSpecial : rail;
}

BlockBase* Room::getOneFromRail(BoardCell* cell) {
    const JSON::Value* entry = supply().get();
    if (!entry) return nullptr;
    BlockSpec spec;
    spec.read(*entry);
    // The rail that is drawn from says whose the unit is.
    if (spec.drawnRail()) {
        // With 0 and None, a drawn entry that is silent about them yields a unit without a team
        // and with its controller untouched. Map entries are not reset like this.
        spec.team = 0;
        spec.controlType = BlockController::None;
    }
    return resolve(spec) ? spawnUnit(cell, spec) : nullptr;
}

BlockBase* Room::getFromRandomBox(BoardCell* cell) {
    // Random whatever the rail's own way, and used as written: ids for rails and mapped colours
    // are not resolved here.
    const JSON::Value* entry = randombox.getAny();
    if (!entry) return nullptr;
    BlockSpec spec;
    spec.read(*entry);
    return spawnUnit(cell, spec);
}

BlockBase* spawnUnit(BoardCell* cell, const BlockSpec& spec) {
    BlockBase* unit = BlockBase::create(cell, spec.type, spec.id, spec.level, spec.heroInfo);
    if (!unit) {
        logOnce(format("%s: no unit of type %d has the id %d", stage().fileName().c_str(), static_cast<int>(spec.type),
                       spec.id));
        return nullptr;
    }
    // Team 0 means no team. Team and controller are both in place before a hero's own setup runs
    // below.
    if (spec.team) teams().addBlock(spec.team, unit);
    if (spec.controlType != BlockController::None) unit->controller = spec.controlType;
    if (auto* hero = dynamic_cast<BlockChar*>(unit)) {
        if (hero->isAI()) hero->initAsAI();
        if (hero->isOtherUser()) hero->initAsOther();
    }
    return unit;
}

}  // namespace RV
