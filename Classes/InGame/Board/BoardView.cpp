/*
 * Builds the board's layers and draws on them: tiles, scenery, dimming, the chain, praise and
 * stars. buildLayers() has to come first, since the other steps look their layers up, and
 * buildMask() before the mask or the dimming is switched, as mask_ is used there without a test.
 * Tiles and holes are made from cells_, so the cells must exist by then.
 */
#include <algorithm>

#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"
#include "engine/view/Snapshot.h"
#include "engine/view/Sprite.h"

namespace RV {

namespace {

/// How far in front each layer lies. Between the ways in and the units comes the mask.
constexpr std::array<int, static_cast<size_t>(Layer::Count)> kDepths{1, 1, 1, 1, 2, 3, 5, 6, 6, 6, 6, 6, 7, 10, 10, 0};
constexpr int kMaskDepth = 4;

constexpr const char* kDimming = "BgBlack";
constexpr Dir kSides[]{Up, Down, Left, Right};

std::string common(const std::string& picture) {
    return "GUI_resource/INGAME_GUI/ingame_common/" + picture + ".png";
}

void addPiece(Node* layer, const std::string& picture, Vec2 at, float rotation = 0) {
    if (Sprite* piece = addSprite(layer, common(picture), at, 0, Align::Centre)) piece->rotation = rotation;
}

/// What a good blow is praised with.
struct Praise {
    const char *layout, *words;
};

// Shows the first praise and passes the rest to itself when that animation ends, so that texts
// never overlap. The list is shortened before the lambda copies it; an empty list ends the run.
void playInTurn(Node* layer, std::vector<Praise> praises, Vec2 at) {
    if (praises.empty()) return;
    const auto [layout, words] = praises.front();
    praises.erase(praises.begin());
    const std::string file = std::string("Ingame_Scene/") + layout + ".csb";
    Node* shown = playCSNodeOnce(layer, file, [=] { playInTurn(layer, praises, at); }, at, {0.5f, 0.5f});
    setTextOfChildNode(shown, "Text_GET_MESSAGE", localText("Ingame_Lang", words));
}

/// The scenery around the playable cells.
Node* background() {
    if (stage().isTesselLeague()) return playCSNodeAni("Ingame_Scene/tessel_league_bg_01.csb", "bg_1_in");
    if (!stage().tutorial || stage().mode == StageMode::Adventure) {
        // Picture numbers start at 1, so a bgImage of 0 gives bg_ingame_001.png.
        return Sprite::create(
            format("GUI_resource/INGAME_GUI/ingame_bg/bg_ingame_%03d.png", std::max(1, stage().bgImage)));
    }
    const auto [arena, timeline] = Layouts::main().load("Ingame_Scene/tuto_bg_arena.csb");
    if (arena && timeline) timeline->apply(*arena, 70);
    return arena;
}

/// A ring that spreads from a link of a chain, over and over. Each link is a little later than the one before.
Act spread(Weak<Node> ring, int place, int length) {
    // The waits before and after add up to 0.4 + 0.1 * length at every place, so the rings keep
    // their distance round after round. With a length of 4, place 1 waits 0.3 and then 0.5
    // seconds, place 3 waits 0.5 and then 0.3.
    for (;;) {
        co_await wait(0.2f + 0.1f * static_cast<float>(place));
        ring->scale = {1, 1};
        co_await fadeIn(ring, 0.1f);
        // Not awaited, so the ring grows during the same second in which it fades.
        ring->run(scaleTo(ring, {2, 2}, 1));
        co_await fadeOut(ring, 1);
        co_await wait(0.2f + 0.1f * static_cast<float>(length - place));
    }
}

void addLink(Node* layer, Vec2 at, int place, int length) {
    addPiece(layer, "chain_circle", at);
    Sprite* ring = addSprite(layer, common("chain_ring"), at, 0, Align::Centre);
    if (!ring) return;
    // The act begins with a wait, and the ring would stand there in full until its first round.
    ring->opacity = 0;
    ring->run(spread(ring, place, length));
}

// Draws the piece halfway between two cells. A step of (1, 0) keeps chain_01 as it is and (0, 1)
// turns it by 90; a step of (1, 1) turns chain_02, while (1, -1) leaves it.
void addBond(Node* layer, const BoardCell& from, const BoardCell& to) {
    const int x = to.x - from.x, y = to.y - from.y;
    const bool isDiagonal = x != 0 && y != 0, isTurned = isDiagonal ? x == y : y != 0;
    addPiece(layer, isDiagonal ? "chain_02" : "chain_01", (from.position + to.position) * 0.5f, isTurned ? 90 : 0);
}

}  // namespace

// --- making ---

void Board::buildLayers(Node& scene, Vec2 origin) {
    // The same index picks the layer and its depth, so kDepths has to follow the order of Layer.
    for (size_t i = 0; i < layers_.size(); ++i) {
        layers_[i] = scene.add(make(), kDepths[i]);
        layers_[i]->position = origin;
    }
    layer(Layer::Waiting)->visible = false;
    layer(Layer::Tile)->visible = !stage().isTesselLeague();
    // Asks for the current board at each call and captures nothing, so it holds no pointer to a
    // board that is gone.
    EffectCS::boardLayer = [] {
        const Board* board = currentBoard();
        return board ? board->layer(Layer::Fx) : nullptr;
    };
}

// Lays two tile pictures like a chessboard, by whether x + y is odd. A side without a normal cell
// next to it gets a border line half a cell out, turned by 90 above and below.
void Board::buildTiles() {
    Node* tiles = layer(Layer::Tile)->add(make<StillNode>());
    for (const auto& cell : cells_) {
        if (!cell->isNormalCell()) continue;
        Sprite* tile = addSprite(tiles, common((cell->x + cell->y) % 2 ? "tile_bg_02" : "tile_bg_01"), cell->position,
                                 0, Align::Centre);
        if (tile) tile->opacity = 153;
        for (const Dir side : kSides) {
            const BoardCell* next = cell->neighbour(side);
            if (next && next->isNormalCell()) continue;
            const Vec2 out{static_cast<float>(kSteps[side].x), static_cast<float>(kSteps[side].y)};
            addPiece(tiles, "tile_bg_line", cell->position + out * (kCell / 2), out.y != 0 ? 90 : 0);
        }
    }
}

void Board::buildMask(Node& scene, Vec2 origin) {
    mask_ = scene.add(make<StencilNode>(), kMaskDepth);
    mask_->position = origin;
    mask_->visible = false;
    for (const auto& cell : cells_) {
        // A cell's position is its middle, while a hole is given by its corner.
        const Vec2 corner = cell->position - kHalfCell;
        if (cell->isNormalCell()) mask_->holes.push_back({corner, {kCell, kCell}});
    }
    if (Node* scenery = background()) {
        scenery->anchor = {0.5f, 0.5f};
        mask_->add(scenery);
    }
}

// --- layers ---

void Board::reorderUnitLayer() {
    // A unit with a smaller y gets a higher z and so covers those behind it. The sort is stable,
    // so units at the same height keep their order and don't flicker. It works on a copy of the
    // list, which setZ() can't disturb.
    std::vector<Node*> units = layer(Layer::Unit)->children();
    std::stable_sort(units.begin(), units.end(), [](auto* a, auto* b) { return a->position.y > b->position.y; });
    int z = 0;
    for (Node* unit : units) unit->setZ(++z);
}

void Board::maskOn() {
    mask_->visible = true;
}

void Board::maskOff() {
    mask_->visible = false;
}

// Takes alpha from 0 to 1; 0.15 becomes 38 of 255. The old dimming goes first, or two would add up
// and hideBgBlack() would find just one of them in each parent.
void Board::showBgBlack(float alpha) {
    hideBgBlack();
    const Color black{0, 0, 0, static_cast<uint8_t>(alpha * 255)};
    const Rect screen = Director::main().visibleArea();
    for (Node* below : {layer(Layer::Root), static_cast<Node*>(mask_)}) {
        Node* dimming = below->add(make<ColorLayer>(black, screen.size));
        // The parents are shifted by the board's origin, so the screen's corner has to be turned
        // into their own space.
        dimming->position = below->toLocal(screen.origin);
        dimming->name = kDimming;
    }
}

void Board::hideBgBlack() {
    for (Node* below : {layer(Layer::Root), static_cast<Node*>(mask_)}) {
        if (Node* dimming = below->child(kDimming)) dimming->remove();
    }
}

// --- chain ---

void Board::showChain() {
    // Draws everything anew, so a chain of fewer than two blocks just clears the layer. A chain of
    // three gets two bonds and three links: each round adds the link it starts from, and the last
    // round also the end.
    Node* links = layer(Layer::Chain);
    links->removeChildren();
    const int length = static_cast<int>(chain.size());
    for (int i = 1; i < length; ++i) {
        const BoardCell &from = *chain[i - 1]->anchor, &to = *chain[i]->anchor;
        addBond(links, from, to);
        addLink(links, from.position, i, length);
        if (i == length - 1) addLink(links, to.position, i, length);
        if (actingUnit_) actingUnit_->doPassivOnShowChain(length - 1);
    }
}

// --- texts and stars ---

void Board::showTextEffect() {
    if (tripleShot) doubleShot = false;
    // The flags are held by reference, so the exchange below clears the board's own and each
    // praise is shown once. The order here is the order of playing.
    const std::pair<bool&, Praise> praises[]{{tripleShot, {"fx_text_multi_triple", "TRIPLE_SHOT"}},
                                             {doubleShot, {"fx_text_multi_double", "DOUBLE_SHOT"}},
                                             {comboGood, {"fx_text_combo_1_good", "COMBO_GOOD"}},
                                             {comboGreat, {"fx_text_combo_2_great", "COMBO_GREAT"}}};
    const Vec2 aboveTheBoard = visibleCenter() + Vec2{0, 3.7f * kCell};  // the blow that it praises stays in sight
    std::vector<Praise> due;
    for (const auto& [isDue, praise] : praises) {
        if (std::exchange(isDue, false)) due.push_back(praise);
    }
    playInTurn(sceneNodes.frontFx, due, aboveTheBoard);
}

// A fitWidth of 0 or less leaves the text at its own width.
Node* Board::showText(const std::string& name, Vec2 at, const std::string& key, float fitWidth) {
    Node* text = EffectCS::effect("Ingame_Node", name, layer(Layer::Fx), at);
    setTextOfChildNode(text, "Text_GET_MESSAGE", localText("Ingame_Lang", key));
    if (fitWidth > 0) UISupport::fitAniText(text, "Text_GET_MESSAGE", fitWidth);
    return text;
}

void Board::checkStarState() {
    constexpr std::array kShares{0.2f, 0.7f, 1.0f};
    // Both are cast first, as a division of whole numbers would drop the share. Stars are only
    // switched on here: 750 of 1000 lights the first two, and a later fall in score leaves them
    // lit.
    const float share = static_cast<float>(stage().score) / static_cast<float>(stage().maxScore);
    for (size_t i = 0; i < kShares.size(); ++i) {
        if (share >= kShares[i] && sceneNodes.stars[i]) sceneNodes.stars[i]->visible = true;
    }
}

}  // namespace RV
