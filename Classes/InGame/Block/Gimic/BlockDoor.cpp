/*
 * Opens a locked door with the keys that have dropped out of the board. Each dropped key sends a
 * copy of its picture to every locked door, and the flight hands over the key's id on arrival. The
 * door gathers the ids in a set, shows them in a popup above itself and becomes the open kind when
 * the set is full.
 */
#include "Classes/InGame/Block/Gimic/BlockDoor.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr const char* kPopup = "door_popup";

struct Key {
    int id;
    const char* icon;
};
constexpr std::array kKeys{Key{kRedKey, "icon_key_1"}, Key{kBlueKey, "icon_key_2"}, Key{kGreenKey, "icon_key_3"}};

/// Doors stay where they are.
Act bringKey(int keyId, Vec2 from, BoardCell* place) {
    const Board& board = *place->board;
    Node* layer = board.layer(Layer::Fx);
    const Weak<Node> icon = BlockBase::getObjectSprite(BlockCategory::Gimmick, keyId);
    if (icon) {
        layer->add(icon.get())->position = from;
        icon->opacity = 127;
    }
    const float boardHeight = kCell * static_cast<float>(board.height());
    // The time grows with the way: 0.3 seconds at no distance, 0.5 at one full board height.
    co_await swerveTo(icon, place->position, 0.3f + 0.2f * (place->position - from).length() / boardHeight);
    if (icon) icon->remove();
    playFx("SE/gimmick_key_door.mp3");
    EffectCS::stars(layer, place->position);
    // The cell is asked for its block only now, as that may have changed during the flight.
    if (auto* door = dynamic_cast<BlockDoor*>(place->block)) door->unlockDoor(keyId);
}

}  // namespace

float BlockDoor::doPassivOnTeamReady() {
    if (isLocked()) showKeyCount();
    return 0;
}

void BlockDoor::unlockDoor(int keyId) {
    keys_.insert(keyId);
    // A second key of one colour does not count, because the set keeps each id once.
    if (isLocked() && keys_.size() == kKeys.size()) open();
    showKeyCount();
}

void BlockDoor::open() {
    become(kOpenDoor);
    node->run(after(0.3f, [this] {
        playFx("SE/gimmick_key_dooropen.mp3");
        playAni("unlock", [this] { idle(); });
    }));
}

/// It stays for as long as the door is locked.
void BlockDoor::showKeyCount() {
    Node* layer = currentBoard()->layer(Layer::Fx);
    if (Node* shown = layer->child(kPopup)) shown->remove();
    const std::string dir = "Ingame_Node", file = "fx_door_key_popup";
    const Vec2 above = node->position + Vec2{0, kCell / 2};
    // After the last key the kind has already changed, so this popup is made without the loop.
    Node* popup =
        isLocked() ? EffectCS::effectLoop(dir, file, layer, above) : EffectCS::effect(dir, file, layer, above);
    popup->name = kPopup;
    for (const auto& [id, icon] : kKeys) {
        Node* key = getChild(popup, {"door_key_popup_1_1", icon});
        if (key && keys_.contains(id)) key->opacity = 255;
    }
}

void BlockKey::drop(BlockBase* unit, BoardCell* cell) {
    Board& board = *currentBoard();
    for (const auto& place : board.cells()) {
        const bool isLockedDoor = place->block && place->block->isGimic(kLockedDoor);
        if (isLockedDoor) board.hold(bringKey(typeId, node->position, place.get()));
    }
    BlockGimic::drop(unit, cell);
}

}  // namespace RV
