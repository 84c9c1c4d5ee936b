/*
 * Decides what the AI is after and finds its ways over the board. setNextMove() takes the next
 * number from a fixed row and keeps it in currentMove, which getPathByAIType() reads to choose
 * both the kind of search and one of the ways found. This state is shared by all callers, so each
 * extra draw shifts the moves that follow. PathSearch resembles A*, but prefers the dearer of two
 * ways to a cell that is still open.
 */
#include "Classes/InGame/Rules/EnemyAI.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

// --- what it has in mind ---

using Pouch = std::array<int, 12>;
/// By the player's tier, bronze to gold, and by the opponent's type.
constexpr Pouch kPouches[3][3]{
    {{2, 2, 1, 5, 2, 1, 2, 4, 2, 5, 2, 2}, {2, 2, 2, 2, 2, 5, 2, 2, 2, 2, 2, 2}, {2, 2, 2, 2, 2, 4, 2, 2, 2, 2, 2, 5}},
    {{2, 2, 3, 2, 2, 1, 3, 1, 4, 3, 2, 2}, {2, 3, 2, 4, 3, 2, 3, 2, 3, 2, 3, 2}, {3, 2, 2, 3, 3, 2, 4, 3, 3, 2, 3, 2}},
    {{3, 3, 3, 2, 2, 3, 3, 3, 2, 4, 3, 2}, {3, 3, 3, 4, 2, 3, 3, 2, 3, 3, 3, 4}, {3, 3, 3, 2, 3, 3, 4, 3, 3, 2, 3, 3}},
};

int aiType = 1;
// What is left of a row in kPouches, not a copy of it. Empty means that the next move takes a new
// row.
std::span<const int> pouch;

// Tiers out of range are clamped and unknown types count as the third: tier 0 with type 7 reads
// kPouches[0][2].
const Pouch& nextPouch() {
    const int tier = std::clamp(UserInfo::getInstance()->tier, 1, 3);
    const int type = aiType == 1 || aiType == 2 ? aiType : 3;
    return kPouches[tier - 1][type - 1];
}

// --- how it gets there ---

enum class Way { Short, Long, Random };

/// One search from cell to cell. The kinds of ways differ in what a step costs, and in where the search goes on.
class PathSearch {
 public:
    PathSearch(BoardCell& from, BoardCell& to, Way way)
        : from_(from), to_(to), way_(way), height_(from.board->height()) {
        // One node for each cell, and never resized afterwards: nodes point to their parents in
        // this vector.
        nodes_.resize(from.board->cells().size());
    }

    Units run() {
        open(from_, nullptr, 0);
        while (Node* node = next()) {
            // Checked when the target is taken up, not when it is first reached, so a longer way
            // to it can still replace the first.
            if (node->cell == &to_) return wayTo(node);
            // Closed before its neighbours are reached. Closed nodes keep their parent, so the way
            // back cannot run in a circle.
            node->state = Node::Closed;
            for (BoardCell* cell : node->cell->block->getChainables()) reach(*cell, *node);
        }
        return {};
    }

 private:
    struct Node {
        enum { Unseen, Open, Closed } state = Unseen;
        BoardCell* cell = nullptr;
        const Node* parent = nullptr;
        float cost = 0, score = 0;
    };

    // With a height of 7, cell (2, 3) is node 17.
    Node& nodeOf(const BoardCell& cell) { return nodes_[static_cast<size_t>(cell.x * height_ + cell.y)]; }

    void open(BoardCell& cell, const Node* parent, float cost) {
        const auto distance = static_cast<float>(std::hypot(cell.x - to_.x, cell.y - to_.y));
        nodeOf(cell) = {Node::Open, &cell, parent, cost, cost + distance};
    }

    void reach(BoardCell& cell, const Node& from) {
        const Node& known = nodeOf(cell);
        if (known.state == Node::Closed) return;
        // This holds for the target too: if it is such a way out, the search ends empty.
        if (from_.block->isGimic(kDeath) && isWayOut(*cell.block)) return;
        const auto cost = static_cast<float>(from.cost + stepCost(*from.cell, cell));
        // Of two ways to a cell it keeps the longer one: chains are worth their length.
        if (known.state == Node::Unseen || cost > known.cost) open(cell, &from, cost);
    }

    double stepCost(const BoardCell& from, const BoardCell& to) const {
        const bool isStraight = from.x == to.x || from.y == to.y;
        // Long makes straight steps dear and Short the diagonal ones: two diagonal steps cost 2
        // for Long and 2.8 for Short. Random tosses a coin for each step.
        const bool isDear = way_ == Way::Random ? kx::random(0, 1) == 1 : isStraight == (way_ == Way::Long);
        return isDear ? 1.4 : 1.0;
    }

    /// The open node to go on from, asked column by column.
    Node* next() {
        Node* chosen = nullptr;
        for (Node& node : nodes_) {
            // On equal scores the first node stays. For Random each further open node takes over
            // on a toss, so with even odds three open nodes are chosen at 1/4, 1/4 and 1/2.
            if (node.state == Node::Open && (!chosen || isBetter(node, *chosen))) chosen = &node;
        }
        return chosen;
    }

    bool isBetter(const Node& node, const Node& chosen) const {
        if (way_ == Way::Random) return kx::random(0, 1) == 1;
        return way_ == Way::Short ? node.score < chosen.score : node.score > chosen.score;
    }

    static Units wayTo(const Node* node) {
        Units way;
        for (; node; node = node->parent) way.push_back(node->cell->block);
        std::reverse(way.begin(), way.end());
        return way;
    }

    BoardCell &from_, &to_;
    const Way way_;
    const int height_;
    std::vector<Node> nodes_;  // column by column
};

Units search(BoardCell* from, BoardCell* to, Way way) {
    return from && to ? PathSearch(*from, *to, way).run() : Units{};
}

}  // namespace

void EnemyAI::setAIType(int type) {
    aiType = type;
    // The rest of the old opponent's row is dropped, while currentMove stays until the next draw.
    pouch = {};
}

EnemyAI::Move EnemyAI::setNextMove() {
    // A change of tier counts only once the row of twelve is used up.
    if (pouch.empty()) pouch = nextPouch();
    currentMove = static_cast<Move>(pouch.front());
    pouch = pouch.subspan(1);
    return currentMove;
}

Units EnemyAI::searchPathType1(BoardCell* from, BoardCell* to) {
    return search(from, to, Way::Short);
}

Units EnemyAI::searchPathType2(BoardCell* from, BoardCell* to) {
    return search(from, to, Way::Random);
}

Units EnemyAI::searchPath(BoardCell* from, BoardCell* to) {
    return search(from, to, Way::Long);
}

Units EnemyAI::getPathByAIType(BoardCell* from, const Cells& targets) {
    std::vector<Units> ways;
    for (BoardCell* target : targets) {
        if (!target->block) continue;
        Units way = currentMove == kSurround ? searchPathType1(from, target) : searchPathType2(from, target);
        // A single unit means that the target is the start itself, which is no way.
        if (way.size() > 1) ways.push_back(std::move(way));
    }
    if (ways.empty()) return {};
    if (currentMove == kEither || currentMove == kEitherAtOnce) return random_value(ways);
    // Of several longest ways, that to the earliest target wins.
    return *std::max_element(ways.begin(), ways.end(),
                             [](const Units& a, const Units& b) { return a.size() < b.size(); });
}

}  // namespace RV
