#include "host/art/Motion.h"

#include "engine/view/Sprite.h"

namespace art {

namespace {

constexpr int kPicturesTag = 7301;

}  // namespace

Motion::Motion(std::string name, std::vector<Part> parts, int frames)
    : name_(std::move(name)), parts_(std::move(parts)) {
    lastFrame = frames;
    for (size_t i = 0; i < parts_.size(); ++i) {
        const Part& part = parts_[i];
        tracks.push_back({{name_, std::to_string(i)}, part.position, part.scale, part.rotation, part.opacity, {}});
    }
}

void Motion::apply(engine::Node& root, int frame) const {
    engine::Node* pictures = root.childByTag(kPicturesTag);
    if (pictures && pictures->name != name_) {
        pictures->remove();
        pictures = nullptr;
    }
    if (!pictures) bring(root);
    KeyFrames::apply(root, frame);
}

engine::Node* Motion::bring(engine::Node& root) const {
    engine::Node* pictures = root.add(engine::make<engine::Node>());
    pictures->name = name_;
    pictures->tag = kPicturesTag;
    for (size_t i = 0; i < parts_.size(); ++i) {
        auto* sprite = pictures->add(engine::make<engine::Sprite>(engine::Textures::main().load(parts_[i].picture)));
        sprite->name = std::to_string(i);
        sprite->anchor = parts_[i].anchor;
        sprite->position = parts_[i].place;
        sprite->color = parts_[i].color;
    }
    return pictures;
}

engine::Layout showing(std::shared_ptr<const Motion> motion) {
    engine::Node* root = engine::make<engine::Node>();
    motion->apply(*root, 0);
    return {root, std::move(motion)};
}

}  // namespace art
