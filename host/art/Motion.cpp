/*
 * Plays an animation whose pictures come with it. The constructor makes one track for each piece,
 * aimed by path at the sprite named after the piece's index; apply first sees to it that these
 * sprites exist below the root and then lets KeyFrames move them. What is on show is kept in the
 * nodes, so one Motion can serve many roots.
 */
#include "host/art/Motion.h"

#include "engine/view/Sprite.h"

namespace art {

namespace {

constexpr int kPicturesTag = 7301;

}  // namespace

Motion::Motion(std::string name, std::vector<Piece> pieces, int frames, Placing placing)
    : name_(std::move(name)), pieces_(std::move(pieces)), placing_(placing) {
    lastFrame = frames;
    for (size_t i = 0; i < pieces_.size(); ++i) {
        const Piece& piece = pieces_[i];
        tracks.push_back({{name_, std::to_string(i)}, piece.position, piece.scale, piece.rotation, piece.opacity, {}});
    }
}

void Motion::apply(engine::Node& root, int frame) const {
    engine::Node* pictures = root.childByTag(kPicturesTag);
    // Pictures of another motion are thrown out, those of the same name are kept. Two motions with
    // different pieces therefore need different names.
    if (pictures && pictures->name != name_) {
        pictures->remove();
        pictures = nullptr;
    }
    if (!pictures) bring(root);
    KeyFrames::apply(root, frame);
}

void Motion::bring(engine::Node& root) const {
    engine::Node* pictures = root.add(engine::make<engine::Node>());
    pictures->name = name_;
    pictures->tag = kPicturesTag;
    pictures->position = placing_.middle;
    pictures->rotation = placing_.turn;
    pictures->scale = {placing_.size, placing_.size};
    for (size_t i = 0; i < pieces_.size(); ++i) {
        auto* sprite = pictures->add(engine::make<engine::Sprite>(engine::Textures::main().load(pieces_[i].picture)));
        sprite->name = std::to_string(i);
        sprite->anchor = pieces_[i].anchor;
        sprite->position = pieces_[i].place;
        sprite->color = pieces_[i].color;
    }
}

engine::Layout showing(std::shared_ptr<const Motion> motion) {
    engine::Node* root = engine::make<engine::Node>();
    motion->apply(*root, 0);
    return {root, std::move(motion)};
}

}  // namespace art
