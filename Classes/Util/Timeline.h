#pragma once

#include <functional>
#include <string>

#include "Classes/Util/Nodes.h"
#include "engine/layout/Layout.h"

namespace kx {

// Layout files and how they move. A node runs one timeline at a time: the next one replaces it, end callback and all.
// Without its file a play gives null, or an empty node that calls back on the next tick: no flow waits for missing art.

using AtLast = std::function<void()>;

/// A fresh node that nobody owns yet. Looping, it calls back at the end of every pass.
Node* playCSNode(const std::string& file, bool loop = false, const AtLast& atLast = {});
Node* playCSNodeOneFrame(const std::string& file, bool loop = false, const AtLast& atLast = {});
/// Removes the node after the callback.
Node* playCSNodeOnce(const std::string& file, const AtLast& atLast = {});
Node* playCSNodeOnce(Node* parent, const std::string& file, const AtLast& atLast, Vec2 point, Vec2 anchor);

using AtAniEnd = std::function<void(Node* node, const TimelinePtr& timeline)>;
/// Plays one named animation of the file, once.
Node* playCSNodeAni(const std::string& file, const std::string& animation, const AtAniEnd& atEnd = {});

/// Moves an existing child as the file says.
Node* playChildCSNode(Node* node, const Path& path, const std::string& file, bool loop = false,
                      const AtLast& atLast = {});

/// Plays one named animation on a node.
void playAni(Node* node, const TimelinePtr& timeline, const std::string& animation, const AtLast& atLast = {});
/// The same for an act to wait for.
Act ani(Weak<Node> node, TimelinePtr timeline, std::string animation, AtLast atLast = {});

}  // namespace kx
