#pragma once

#include <string>
#include <utility>

#include "Classes/Util/Nodes.h"
#include "engine/scene/Director.h"

namespace kx {

/// Something that the running scene holds, by name or by tag. Null without it, and while nothing runs.
template <class T = Node>
T* runningChild(const std::string& name) {
    Scene* scene = Director::main().runningScene();
    return scene ? scene->child<T>(name) : nullptr;
}
template <class T = Node>
T* runningChild(int tag) {
    Scene* scene = Director::main().runningScene();
    return scene ? dynamic_cast<T*>(scene->childByTag(tag)) : nullptr;
}

/// Whether a screen is the one that the player uses: one that gives way to another is not.
inline bool isOnScreen(Node* node) {
    return node && getTopParent(node) == Director::main().runningScene();
}

/// For a callback that may come late: it is dropped once its screen has gone.
auto whileOnScreen(Node* screen, auto callback) {
    return [screen = Weak<Node>(screen), callback = std::move(callback)](auto&&... args) {
        if (isOnScreen(screen)) callback(std::forward<decltype(args)>(args)...);
    };
}

}  // namespace kx
