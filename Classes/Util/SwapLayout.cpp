/*
 * Gives the new layout the child's name, position, scale and depth, and removes the old node only
 * once the new one stands beside it.
 */
#include "Classes/Util/SwapLayout.h"

namespace kx {

Node* swapLayout(Node* node, const Path& child, const std::string& layout, bool loop, const AtLast& atLast) {
    Node* old = getChild(node, child);
    Node* fresh = old ? playCSNode(layout, loop, atLast) : nullptr;
    if (!fresh) return nullptr;
    fresh->name = old->name;
    fresh->position = old->position;
    fresh->scale = old->scale;
    old->parent()->add(fresh, old->z());
    old->remove();
    return fresh;
}

}  // namespace kx
