/*
 * Fills the boards of a loaded stage from its room maps. The two init methods prepare the teams,
 * then hand buildRooms a Casting function that settles who leads a unit and which hero an id
 * means. buildRooms enters the rooms in order, lets a RoomBuilder fill them one after another, and
 * ends with stage().init(), which makes the first room current again. Beyond the first room, units
 * with a team wait in room.parkedUnits and the player's heroes are only noted as entry points; the
 * change of rooms picks both up later.
 */
#include "Classes/InGame/Stage/BattleBuilder.h"

#include "Classes/Data/HeroInfo.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Block/Gimic/Towers.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

/// Whom an entry of a map stands for, and who leads them. False when nobody comes.
using Casting = bool (*)(BlockSpec&);

/// Puts on a fresh board what its room's map holds.
class RoomBuilder {
 public:
    RoomBuilder(Room& room, Casting cast) : room_(room), board_(room.board), cast_(cast) {}

    // The order matters: ice looks at what already stands on a cell, and hidden units go only
    // under ice laid here.
    void build() {
        if (const JSON::Value* map = JSON::find(room_.json, "map")) placeUnits(*map);
        if (const JSON::Value* ice = JSON::find(room_.json, "ice")) layIce(*ice);
        hideUnits();
    }

 private:
    void placeUnits(const JSON::Value& map);
    void placeUnit(BoardCell& cell, const JSON::Value& entry, Facing heroFacing);
    void markEntry(const BoardCell& cell, int heroId);
    void layIce(const JSON::Value& ice);
    void hideUnits();

    Room& room_;
    Board& board_;
    const Casting cast_;
    Cells iced_;
};

void RoomBuilder::placeUnits(const JSON::Value& map) {
    for (int x = 0; x < room_.width; ++x) {
        const JSON::Value* column = JSON::find(map, std::to_string(x));
        if (!column) continue;
        // Heroes look towards the middle unless the column says otherwise. With a width of 7,
        // columns 0 to 2 face right and 3 to 6 face left, as 7 / 2 is 3.
        const std::string outward = x < room_.width / 2 ? "right" : "left";
        const bool facesLeft = JSON::getStr(*column, "direction", outward) == "left";
        for (int y = 0; y < room_.height; ++y) {
            const JSON::Value* entry = JSON::find(*column, std::to_string(y));
            BoardCell* cell = board_.getCell(x, y);
            if (entry && cell->isEmptyBlock()) placeUnit(*cell, *entry, facesLeft ? Facing::Left : Facing::Right);
        }
    }
}

void RoomBuilder::placeUnit(BoardCell& cell, const JSON::Value& entry, Facing heroFacing) {
    BlockSpec spec;
    spec.read(entry);
    // Resolving comes first, so that casting sees the type, id and team that a drawn rail entry
    // may have brought in.
    if (!room_.resolve(spec) || !cast_(spec)) return;

    const bool isReachedLater = room_.index > 1;
    // No unit is made for the player's heroes here. Whether they walk in, are made anew or are
    // replaced by a block is decided on arrival.
    if (isReachedLater && spec.type == BlockCategory::Hero && spec.team == teams().playerTeamId)
        return markEntry(cell, spec.id);

    BlockBase* unit = spawnUnit(&cell, spec);
    if (!unit) return;
    // spawnUnit has put the unit on its team; it is taken off again so that it does not count
    // before its room is reached. Its team pointer is still needed then, to bring it back.
    if (isReachedLater && unit->team) {
        unit->team->removeUnit(unit);
        room_.parkedUnits.push_back(unit);
    }
    if (auto* block = dynamic_cast<BlockColor*>(unit); block && spec.cube > 0) block->setCubeLevel(spec.cube);
    if (auto* gimmick = dynamic_cast<BlockGimic*>(unit)) {
        board_.triggerGimmicks.push_back(gimmick);
        // A turn of 0 keeps the count that the gimmick was created with.
        if (spec.turn) gimmick->remainTurn = gimmick->maxTurn = spec.turn;
        gimmick->updateRemainTurn();
    }
    if (auto* tower = dynamic_cast<BlockTowerCrossbow*>(unit)) {
        // Here "direction" is a number in the unit's own entry, unlike the "left" or "right" of
        // the column.
        tower->setTowerDirection(JSON::getInt(entry, "direction"));
    }
    if (JSON::getBool(entry, "topGauge")) {
        room_.topGaugeUnits.push_back(unit);
        unit->hideHPBar();
    }
    if (JSON::getBool(entry, "chain")) unit->setAddOn(BlockBase::create(nullptr, BlockCategory::Gimmick, kChain));
    unit->addToLayer();
    unit->idle();
    if (unit->isHero()) unit->setDirection(heroFacing);
}

void RoomBuilder::markEntry(const BoardCell& cell, int heroId) {
    Node* warp = EffectCS::effectLoop("Ingame_Node", "fx_warp_1", board_.layer(Layer::Fx), cell.position);
    room_.entryPoints.push_back({cell.x, cell.y, warp, heroId});
}

/// Over what stands there, or else on the cell itself.
void RoomBuilder::layIce(const JSON::Value& layers) {
    for (const auto& cell : board_.cells()) {
        // Keys are "x-y": "2-5" is column 2, row 5. A life of 0 or less lays nothing.
        const int life = JSON::getInt(layers, format("%d-%d", cell->x, cell->y));
        if (life <= 0 || !cell->isNormalCell()) continue;
        BlockBase* ice = BlockBase::create(cell.get(), BlockCategory::Gimmick, kIce);
        ice->setRemainLife(life);
        // When another unit holds the cell, the ice becomes its cover and is tied to the cell by
        // hand.
        if (cell->block != ice) {
            ice->anchor = cell.get();
            cell->cover = ice;
        }
        iced_.push_back(cell.get());
        ice->node->moveTo(board_.layer(Layer::Ice));
        ice->idle();
    }
}

/// Each under an ice of its own, as long as there is one.
void RoomBuilder::hideUnits() {
    // size() falls to 0 at the end of a pass, since a rail refills only on the next draw, so no
    // entry is used twice. With 5 iced cells and 2 entries, 3 cells hide nothing.
    while (!iced_.empty() && room_.hidden.size() > 0) {
        BlockSpec spec;
        spec.read(*room_.hidden.get());
        // Drawing takes the cell out of the list, so two units never share one. A failed spawn
        // uses up its cell as well.
        BoardCell* cell = random_slice(iced_);
        BlockBase* unit = spawnUnit(cell, spec);
        if (!unit) continue;
        if (unit->team) unit->team->removeUnit(unit);
        cell->hidden = unit;
        unit->node->moveTo(board_.layer(Layer::Hidden));
        unit->idle();
        unit->hideHPBar();
    }
}

/// The units that the map names. The AI leads them, unless it says who does.
bool castAsWritten(BlockSpec& spec) {
    // Colour blocks keep None, for which spawnUnit leaves the controller alone.
    const bool isOpen = spec.controlType == BlockController::None;
    if (spec.type != BlockCategory::Color && isOpen) spec.controlType = BlockController::AI;
    return true;
}

/// A hero's id is a place in the party of their side.
bool castFromParties(BlockSpec& spec) {
    const TeamInfo* side = teams().getTeamInfo(spec.team);
    if (!side) return castAsWritten(spec);
    // The leader of the side replaces the controller from the map, for units other than heroes
    // too.
    spec.controlType = leaderOf(*side);
    if (spec.type != BlockCategory::Hero) return true;
    // In a party of 3, ids 1 to 3 are heroes; a 4 on the map leaves its cell without one.
    if (spec.id < 1 || spec.id > std::ssize(side->heroInfos)) return false;
    HeroInfo& hero = *side->heroInfos[spec.id - 1];
    spec.id = hero.heroId;
    spec.level = hero.level;
    spec.heroInfo = &hero;
    return true;
}

void buildRooms(Node& boardLayer, const Board::SceneNodes& sceneNodes, Casting cast) {
    Vec2 place = visibleCenter();
    for (const auto& room : stage().rooms()) {
        stage().enter(*room);
        Board& board = room->board;
        board.init(*room, boardLayer, place);
        board.sceneNodes = sceneNodes;
        // Added after init, so the first board stays in the centre and the next lies one screen
        // further along the slide.
        place += room->wayToNext();
        RoomBuilder(*room, cast).build();
        room->setEscapeTarget();
        board.reorderUnitLayer();
        board.orientation = room->gravity;
    }
    // The loop has left the last room entered; this goes back to the first and resets score and
    // turns.
    stage().init();
}

}  // namespace

void BattleBuilder::initAdventure() {
    // The teams have to exist before the player's one can be looked up.
    teams().init(stage().teamCount);
    teams().playerTeamId = stage().playerTeamId;
    teams().getPlayerTeamInfo()->takesItems = true;
    buildRooms(boardLayer_, sceneNodes_, castAsWritten);
}

void BattleBuilder::initTesselLeague() {
    TeamInfo& side = *teams().getPlayerTeamInfo();
    const SpellInfo* chosen = SpellInfoList::getInstance()->get(UserInfo::getCurrentSpellId());
    // A spell that the side already has wins over the one chosen in the user's settings.
    if (!side.spell && chosen) giveSpell(side, *chosen);
    for (const auto& hero : side.heroInfos) hero->initGameData();
    buildRooms(boardLayer_, sceneNodes_, castFromParties);
}

}  // namespace RV
