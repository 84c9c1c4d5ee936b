#include "engine/layout/Layout.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "engine/layout/LayoutFile.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

namespace engine {

namespace {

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

}  // namespace

Layouts& Layouts::main() {
    static Layouts instance;
    return instance;
}

Layout Layouts::load(const std::string& file) {
    const std::string name = std::filesystem::path(file).replace_extension(".layout");
    // A copy: building one layout reads others, and files may change meanwhile.
    const std::optional<std::string> text = read(name);
    if (Layout layout = text ? build(name, *text) : Layout{}; layout.root) return layout;
    for (const LayoutSource& source : sources) {
        if (Layout layout = source(file); layout.root) return layout;
    }
    if (!text) logOnce("Layout " + name + " is missing");
    return {};
}

const std::optional<std::string>& Layouts::read(const std::string& name) {
    if (filesRead_ != Files::changes()) texts_.clear();
    filesRead_ = Files::changes();
    const auto [entry, isNew] = texts_.try_emplace(name);
    if (isNew) entry->second = Files::main().read(name);
    return entry->second;
}

Layout Layouts::build(const std::string& name, const std::string& text) {
    if (std::find(open_.begin(), open_.end(), name) != open_.end()) {
        logOnce("Layout " + name + " includes itself");
        return {};
    }
    open_.push_back(name);
    Layout layout;
    try {
        const std::optional<std::string> looks = read("looks.json");
        layout = readLayout(text, looks.value_or("{}"));
    } catch (const std::runtime_error& broken) {
        logOnce("Layout " + name + " is broken: " + broken.what());
    }
    open_.pop_back();
    return layout;
}

Act playFrames(Weak<Node> root, TimelinePtr timeline, Timeline::Span span, bool loop, std::function<void()> onLast) {
    if (!timeline) span = {};
    if (root && timeline) timeline->apply(*root, span.first);
    return playOn(root, std::move(timeline), span, loop, std::move(onLast));
}

}  // namespace engine
