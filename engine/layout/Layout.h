#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// What a layout file moves: frames at 60 a second, some stretches of them named.
class Timeline {
 public:
    virtual ~Timeline() = default;

    struct Span {
        int first = 0, last = 0;
    };
    int lastFrame = 0;
    std::map<std::string, Span> animations;

    /// Puts the tree below `root` into the state of one frame. Finds nodes by their names, so that a timeline
    /// also runs on a tree of another file.
    virtual void apply(Node& root, int frame) const = 0;
};
using TimelinePtr = std::shared_ptr<const Timeline>;

/// A node tree made with the layout editor, and how it moves: `timeline` is null when nothing does.
/// Without a file `root` is null too.
struct Layout {
    Node* root = nullptr;
    TimelinePtr timeline;
};

/// Builds the layout of a file name. Its root is null when it has none.
using LayoutSource = std::function<Layout(const std::string& file)>;

class Layouts {
 public:
    static Layouts& main();

    /// A fresh tree. Files that differ in their numbers alone may share the one without them. A missing file is logged
    /// once, and a broken one also says so where it would stand.
    Layout load(const std::string& file);

    /// Asked in order after the files: a real file always wins.
    std::vector<LayoutSource> sources;

 private:
    /// A battle loads the same few files again and again.
    const std::optional<std::string>& read(const std::string& name);
    Layout build(const std::string& name, const std::string& text);

    std::map<std::string, std::optional<std::string>> texts_;
    int filesRead_ = 0;              // the state of the files that `texts_` shows
    std::vector<std::string> open_;  // the file being read and those that include it
};

/// Plays a stretch of frames on a tree, showing the first one at once. At every last frame it calls `onLast`, which
/// may remove the tree or start another act on it. Looping goes on until it is stopped.
/// Without a timeline it ends on the next tick, so that nothing ever waits for missing art.
Act playFrames(Weak<Node> root, TimelinePtr timeline, Timeline::Span span, bool loop = false,
               std::function<void()> onLast = {});

}  // namespace engine
