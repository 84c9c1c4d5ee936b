/*
 * Works out which cells a class can hit by running the aims of the fight on a small board of its
 * own, so that pictures of the reach follow the same rules. It also holds the table of combo kinds
 * with their signs and directions.
 */
#include "Classes/InGame/Block/Reach.h"

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockColor.h"

namespace RV {

namespace {

/// Five by five cells, each with a block that a chain may lead over.
class Field {
 public:
    Field() {
        block_.category = BlockCategory::Color;
        // Cells are numbered row by row: 7 becomes x = 2, y = 1.
        for (int i = 0; i < kSide * kSide; ++i) {
            cells_[i] = std::make_unique<BoardCell>(nullptr, i % kSide, i / kSide, Vec2{});
            cells_[i]->block = &block_;
        }
        // Needs a second pass, since a neighbour can be linked only once it exists.
        for (const auto& cell : cells_) {
            for (size_t dir = 0; dir < kSteps.size(); ++dir) cell->neighbours[dir] = at(*cell, kSteps[dir]);
        }
    }

    // 25 / 2 gives 12, which is x = 2, y = 2, with two cells on each side.
    BoardCell* middle() const { return cells_[kSide * kSide / 2].get(); }

 private:
    static constexpr int kSide = 5;

    BoardCell* at(const BoardCell& cell, Step way) const {
        const int x = cell.x + way.x, y = cell.y + way.y;
        return std::min(x, y) < 0 || std::max(x, y) >= kSide ? nullptr : cells_[y * kSide + x].get();
    }

    BlockColor block_;
    std::array<std::unique_ptr<BoardCell>, kSide * kSide> cells_;
};

}  // namespace

std::vector<Step> reachOfClass(int heroClass) {
    const Aims* const classes[]{&kWarriorAims, &kArcherAims,   &kWizardAims, &kBomberAims,
                                &kFighterAims, &kAssassinAims, &kGunnerAims, &kSupporterAims};
    // Classes count from 1: 4 picks the fourth entry, at index 3.
    if (heroClass < 1 || heroClass > std::ssize(classes)) return {};
    const Field field;
    const BoardCell* middle = field.middle();
    std::vector<Step> steps;
    // The AI looks whence it hits a target; that way is as long as the way there.
    for (const BoardCell* cell : classes[heroClass - 1]->aiArea(field.middle())) {
        // Plain steps outlast the field, which is gone on return. A cell at (4, 2) becomes {2, 0}.
        steps.push_back({cell->x - middle->x, cell->y - middle->y});
    }
    return steps;
}

const std::array<ComboKind, 3> kCombos{{
    {1, "combo_on", "combo_circle", kRing},
    {2, "combo_on_03", "combo_x", {UpLeft, DownLeft, DownRight, UpRight}},
    {3, "combo_on_02", "combo_cross", {Left, Down, Right, Up}},
}};

}  // namespace RV
