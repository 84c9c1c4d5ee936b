#pragma once

#include <array>
#include <memory>
#include <vector>

#include "Classes/InGame/Block/AODInfo.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Stage/Rail.h"
#include "Classes/InGame/Stage/Subject.h"
#include "engine/system/RapidJson.h"

namespace RV {

/// What a room asks of the player. The numbers stand in the stage files.
struct Mission {
    enum Type : int { kCollect = 1, kEscape = 2, kSurvive = 3 };
    int missionType = kCollect;
    std::vector<std::unique_ptr<Subject>> subjects;

    void load(const rapidjson::Value& room);
    /// The first objective that counts this kind of unit.
    Subject* find(BlockCategory category, int typeId) const;
};

/// Where one of the player's heroes appears when the room is reached.
struct EntryPoint {
    int x, y;
    Weak<Node> marker;
    int heroId;
};

/// One room of a stage: its board, what falls into it, and what it asks for.
class Room {
 public:
    Room(const rapidjson::Value& json, int stageId);

    const rapidjson::Value& json;  // in the stage's document
    int index = 0;                 // from 1
    int width = 6, height = 8;
    Gravity gravity = Gravity::Down;
    int slide = 6;  // the side on which the next room lies
    int difficulty = 1;
    int popupId = 0;
    bool bossWarning = false;

    Mission mission;
    std::vector<int> colorMap;  // the four colours in an order of this battle's own
    Rail rail, railSpecial, hidden, randombox;
    std::array<Rail, 4> r;  // "r1" to "r4"

    std::vector<std::shared_ptr<AODInfo>> aodList;
    Units parkedUnits;                           // come to their sides when the room is reached
    std::vector<Weak<BlockBase>> topGaugeUnits;  // show their HP in the top bar
    std::vector<EntryPoint> entryPoints;
    size_t fallenBefore = 0;  // of the player's heroes, when the room began
    Board board;

    /// From this room's middle to that of the next one.
    Vec2 wayToNext() const;
    /// Whoever lives has to escape, where that is asked for.
    void setEscapeTarget();

    /// Replaces ids that stand for a rail or for a colour of the map. False when the rail has nothing.
    bool resolve(BlockSpec& spec);
    /// Makes the next unit of the room's supply on the cell. Null when there is none.
    BlockBase* getOneFromRail(BoardCell* cell);
    BlockBase* getFromRandomBox(BoardCell* cell);

 private:
    void readInfo(const rapidjson::Value& info, int stageId);
    Rail& supply();
    bool specialRailOn_ = false;
};

/// Makes the unit that an entry describes on the cell, on its team and under its controller. Null for a kind that does
/// not exist.
BlockBase* spawnUnit(BoardCell* cell, const BlockSpec& spec);

}  // namespace RV
