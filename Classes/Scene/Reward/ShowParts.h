#pragma once

#include <string>

#include "Classes/Util/Widgets.h"

/// Pages that show something won or improved.
namespace RV {

void showTitle(Node* page, const std::string& table, const std::string& key);

/// A picture that comes in with an animation, and stays in motion.
struct Emblem {
    const char *place, *sprite, *layout;  // `sprite` and its glow, which is named with "_0"
};
constexpr Emblem kResourceEmblem{"FileNode_3", "icon_gold_l_1", "Node/show_resource_1"},
    kHeroEmblem{"FileNode_4", "hero_001_a_1", "Node/show_hero_1"},
    kRuneEmblem{"rune_1_11", "rune_1_11", "Node/show_rune_1"},
    kSpellEmblem{"FileNode_4", "rune_1_11", "Node/show_rune_1"};
void showEmblem(Node* page, const Emblem& emblem, const std::string& picture);

/// Of a hero, with the ground that belongs to it.
void showGrade(Node* page, int grade, const std::string& name);

/// Runs the gauge of pieces from an old count to a new one, after a delay.
struct PieceCount {
    int from, to, needed;
    float step, delay;
};
Act runPieces(Weak<Node> page, PieceCount count);

}  // namespace RV
