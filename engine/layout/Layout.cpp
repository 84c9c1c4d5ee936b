/*
 * Turns layout names into node trees and plays their frames. A load tries the text of the file
 * itself, then that of its series, then the registered sources. Text goes to build, which parses
 * it together with the shared looks and may come back into load for included files. The stack of
 * open names spans these nested calls and reveals a file that includes itself.
 */
#include "engine/layout/Layout.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "engine/layout/LayoutFile.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/view/Label.h"

namespace engine {

namespace {

// Waits for a tick before each frame. With a span of 5 to 7 it shows 6 and 7, and a loop then sets
// frame to 4 so that 5 comes next. The root is tested again after onLast, which may have removed
// it.
Act playOn(Weak<Node> root, TimelinePtr timeline, Timeline::Span span, bool loop, std::function<void()> onLast) {
    for (int frame = span.first;;) {
        co_await nextTick();
        frame = std::min(frame + 1, span.last);
        if (root && timeline) timeline->apply(*root, frame);
        if (frame < span.last) continue;
        if (onLast) onLast();
        if (!loop || !root || !timeline) co_return;
        frame = span.first - 1;
    }
}

/// "ingame_pop_003_1.layout" belongs to "ingame_pop.layout".
std::string seriesOf(const std::string& name) {
    const std::string stem = name.substr(0, name.rfind('.'));
    // A stem of digits and underscores alone finds nothing; npos plus one is 0, which leaves just
    // ".layout".
    return stem.substr(0, stem.find_last_not_of("_0123456789") + 1) + ".layout";
}

/// Stands where the layout would, so that nobody overlooks it.
Node* alarm(const std::string& fault) {
    return make<Label>(fault, TextStyle{.size = 30, .color = kRed, .outline = TextStyle::Outline{}, .width = 600});
}

}  // namespace

Layouts& Layouts::main() {
    static Layouts instance;
    return instance;
}

Layout Layouts::load(const std::string& file) {
    std::string name = std::filesystem::path(file).replace_extension(".layout");
    if (!read(name) && read(seriesOf(name))) name = seriesOf(name);
    // A copy: building one layout reads others, and files may change meanwhile.
    if (const std::optional<std::string> text = read(name)) return build(name, *text);
    for (const LayoutSource& source : sources) {
        if (Layout layout = source(file); layout.root) return layout;
    }
    logMissing("layout " + name);
    return {};
}

const std::optional<std::string>& Layouts::read(const std::string& name) {
    if (filesRead_ != Files::changes()) texts_.clear();
    filesRead_ = Files::changes();
    // An empty answer is kept too, so a missing file is not looked for again until the files
    // change.
    const auto [entry, isNew] = texts_.try_emplace(name);
    if (isNew) entry->second = Files::main().read(name);
    return entry->second;
}

Layout Layouts::build(const std::string& name, const std::string& text) {
    const bool isOpen = std::find(open_.begin(), open_.end(), name) != open_.end();
    open_.push_back(name);
    Layout layout;
    try {
        // Thrown inside the try, so only the inner copy becomes an alarm and the outer file still
        // builds around it.
        if (isOpen) throw std::runtime_error("it includes itself");
        const std::optional<std::string> looks = read("looks.json");
        layout = readLayout(text, looks.value_or("{}"));
    } catch (const std::runtime_error& broken) {
        const std::string fault = "Layout " + name + " is broken: " + broken.what();
        logOnce(fault);
        layout.root = alarm(fault);
    }
    open_.pop_back();
    return layout;
}

Act playFrames(Weak<Node> root, TimelinePtr timeline, Timeline::Span span, bool loop, std::function<void()> onLast) {
    // A span of 0 to 0 makes the first tick the last one, so onLast is still called once.
    if (!timeline) span = {};
    if (root && timeline) timeline->apply(*root, span.first);
    return playOn(root, std::move(timeline), span, loop, std::move(onLast));
}

}  // namespace engine
