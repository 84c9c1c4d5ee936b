#pragma once

#include <functional>
#include <string>

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace RV {

class BoardCell;

/// Plays the battle's effect animations, each as a node of its own. One that is missing still gives a node, and is
/// over at once.
class EffectCS {
 public:
    using Done = std::function<void()>;

    // Files of "animation/<folder>/". `once` removes the node after `done`.
    static Node* once(const std::string& folder, const std::string& name, Node* parent, Vec2 pos, Done done = {});
    static Node* once(const std::string& folder, const std::string& name, Node* parent, Done done = {});
    /// Null for an empty path.
    static Node* once(const std::string& path, Node* parent, Vec2 pos, Done done = {});
    /// Goes on for ever without `done`; with it, plays once and stays as it ends.
    static Node* create(const std::string& folder, const std::string& name, Node* parent, Vec2 pos, Done done = {});
    /// Without a parent: the caller adds it.
    static Node* create(const std::string& folder, const std::string& name, bool loop);

    // Files of a folder given whole. Without a parent they play on the current board's effect layer.
    static Node* effect(const std::string& dir, const std::string& name, Node* parent, Vec2 pos, Done done = {});
    static Node* effect(const std::string& dir, const std::string& name, Vec2 pos, Done done = {});
    /// Calls `done` at the end of each pass.
    static Node* effectLoop(const std::string& dir, const std::string& name, Node* parent, Vec2 pos, Done done = {});
    static Node* effectLoop(const std::string& dir, const std::string& name, Vec2 pos);

    /// Small stars, where something good happens.
    static void stars(Node* parent, Vec2 pos);

    // Texts that show for a moment.
    /// Above a cell, on the current board's effect layer. Null without a cell.
    static Node* addLabel(const BoardCell* cell, const std::string& text);
    static Node* labelEscape(Node* parent, Vec2 pos);
    static Node* labelDefense(Node* parent, Vec2 pos) { return risingText(parent, pos, "Defense!"); }
    static Node* labelGaugeup(Node* parent, Vec2 pos) { return risingText(parent, pos, "Gauge Up!"); }
    static Node* labelRespawn(Node* parent, Vec2 pos) { return risingText(parent, pos, "Respawn!"); }
    static Node* labelShuffling(Node* parent, Vec2 pos) { return risingText(parent, pos, "Shuffling!"); }
    static Node* labelWeakpoint(Node* parent, Vec2 pos) { return risingText(parent, pos, "Weak Point!"); }

    /// Finds the effect layer of the current board. Set by the board.
    static inline Node* (*boardLayer)() = []() -> Node* { return nullptr; };

 private:
    static Node* risingText(Node* parent, Vec2 pos, const char* text);
};

}  // namespace RV
