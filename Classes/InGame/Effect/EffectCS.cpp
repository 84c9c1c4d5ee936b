/*
 * Loads an effect's layout, runs its timeline once or over and over, and calls back at the end of
 * a pass. Apart from the rising texts, everything comes down to play(); the public methods differ
 * in the path they build, the parent and what happens at the end. Those that take no parent but a
 * position ask boardLayer(), and while that gives null the node comes back without a parent.
 */
#include "Classes/InGame/Effect/EffectCS.h"

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Widgets.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

enum class AtEnd { Remove, Stay, Repeat };

// A missing layout gives an empty node and a missing timeline a last frame of 0, so onLast is
// still handed on and a caller that goes on in `done` isn't left waiting.
Node* play(const std::string& file, Node* parent, Vec2 pos, AtEnd atEnd, EffectCS::Done done) {
    const Layout layout = Layouts::main().load(file);
    Node* node = layout.root ? layout.root : make();
    node->position = pos;
    const int lastFrame = layout.timeline ? layout.timeline->lastFrame : 0;
    // The node is held weakly, because done() may remove it. It is looked at again only
    // afterwards.
    const auto onLast = [=, node = Weak<Node>(node)] {
        if (done) done();
        if (node && atEnd == AtEnd::Remove) node->remove();
    };
    node->run(playFrames(node, layout.timeline, {0, lastFrame}, atEnd == AtEnd::Repeat, onLast), "timeline");
    return parent ? parent->add(node) : node;
}

std::string pathIn(const std::string& dir, const std::string& name) {
    return dir + "/" + name + ".csb";
}

std::string animation(const std::string& folder, const std::string& name) {
    return pathIn("animation/" + folder, name);
}

Node* message(Node* parent, Vec2 pos, const std::string& text) {
    Node* node = EffectCS::effect("Ingame_Node", "fx_text_common_1", parent, pos);
    node->anchor = {0.5f, 0.5f};
    setTextOfChildNode(node, "Text_GET_MESSAGE", text);
    return node;
}

}  // namespace

Node* EffectCS::once(const std::string& folder, const std::string& name, Node* parent, Vec2 pos, Done done) {
    return once(animation(folder, name), parent, pos, std::move(done));
}

Node* EffectCS::once(const std::string& folder, const std::string& name, Node* parent, Done done) {
    return once(animation(folder, name), parent, {}, std::move(done));
}

Node* EffectCS::once(const std::string& path, Node* parent, Vec2 pos, Done done) {
    return path.empty() ? nullptr : play(path, parent, pos, AtEnd::Remove, std::move(done));
}

Node* EffectCS::create(const std::string& folder, const std::string& name, Node* parent, Vec2 pos, Done done) {
    // `done` is copied, not moved: the order of evaluating arguments isn't fixed, and a move that
    // came first would leave the test with an emptied function and make the effect repeat.
    return play(animation(folder, name), parent, pos, done ? AtEnd::Stay : AtEnd::Repeat, done);
}

Node* EffectCS::create(const std::string& folder, const std::string& name, bool loop) {
    // Without `loop` the node removes itself after its last frame, so the caller shouldn't keep a
    // plain pointer to it.
    return play(animation(folder, name), nullptr, {}, loop ? AtEnd::Repeat : AtEnd::Remove, {});
}

Node* EffectCS::effect(const std::string& dir, const std::string& name, Node* parent, Vec2 pos, Done done) {
    return once(pathIn(dir, name), parent, pos, std::move(done));
}

Node* EffectCS::effect(const std::string& dir, const std::string& name, Vec2 pos, Done done) {
    return effect(dir, name, boardLayer(), pos, std::move(done));
}

Node* EffectCS::effectLoop(const std::string& dir, const std::string& name, Node* parent, Vec2 pos, Done done) {
    return play(pathIn(dir, name), parent, pos, AtEnd::Repeat, std::move(done));
}

Node* EffectCS::effectLoop(const std::string& dir, const std::string& name, Vec2 pos) {
    return effectLoop(dir, name, boardLayer(), pos);
}

void EffectCS::stars(Node* parent, Vec2 pos) {
    // A path from pathIn() is never empty, so once() doesn't take its null branch here.
    effect("Ingame_Node", "fx_star_stage_object", parent, pos)->scale = {0.5f, 0.5f};
}

Node* EffectCS::addLabel(const BoardCell* cell, const std::string& text) {
    return cell ? message(boardLayer(), cell->position + Vec2{0, kCell / 2}, text) : nullptr;
}

Node* EffectCS::labelEscape(Node* parent, Vec2 pos) {
    return message(parent, pos, localText("Ingame_Lang", "ESCAPE_SUCCESS"));
}

Node* EffectCS::risingText(Node* parent, Vec2 pos, const char* text) {
    Label* label = kx::addLabel(parent, text, {.size = 40, .shadow = TextStyle::Shadow{}}, pos, 36, Align::Centre);
    if (!label) return nullptr;
    label->skew.x = 15;
    label->run(moveBy(label, {0, 50}, 1.5f));
    // Rising and fading both take 1.5 seconds, so the removal at the end of the fade doesn't cut
    // the rise short.
    label->run(thenRemove(label, fadeOut(label, 1.5f)));
    return label;
}

}  // namespace RV
