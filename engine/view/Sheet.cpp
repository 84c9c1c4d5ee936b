/*
 * Reads the frames of a sheet out of its property list in a single pass, without building a tree.
 * nextElement cuts off one tag after another with the text behind it, and readSheet keeps the
 * latest key of each open dictionary to know where it stands.
 */
#include "engine/view/Sheet.h"

#include <cstdio>

namespace engine {

namespace {

/// One tag with the text behind it.
struct Element {
    std::string_view tag, text;
};

Element nextElement(std::string_view& rest) {
    // Without a further tag, rest becomes empty, which ends the loop in readSheet.
    const size_t open = rest.find('<'), close = rest.find('>', open);
    if (close == std::string_view::npos) {
        rest = {};
        return {};
    }
    const size_t next = std::min(rest.find('<', close), rest.size());
    const Element element{rest.substr(open + 1, close - open - 1), rest.substr(close + 1, next - close - 1)};
    rest.remove_prefix(next);
    return element;
}

Rect boxIn(std::string_view text) {
    Rect box;
    // sscanf needs a terminating zero, which a view may lack, hence the copy. "{{2,3},{40,50}}"
    // gives origin 2, 3 and size 40, 50.
    std::sscanf(std::string(text).c_str(), " { { %f , %f } , { %f , %f } }", &box.origin.x, &box.origin.y,
                &box.size.width, &box.size.height);
    return box;
}

}  // namespace

std::vector<SheetEntry> readSheet(std::string_view list) {
    std::vector<SheetEntry> entries;
    std::vector<std::string_view> keys;  // the latest key of every open dictionary
    while (!list.empty()) {
        const auto [tag, text] = nextElement(list);
        if (tag == "dict") keys.emplace_back();
        if (tag == "/dict" && !keys.empty()) keys.pop_back();
        if (tag == "key" && !keys.empty()) keys.back() = text;
        if (keys.size() < 2 || keys[0] != "frames") continue;
        // With "frames" in keys[0], a key at depth two names a new frame; its own values follow at
        // depth three.
        if (tag == "key" && keys.size() == 2) entries.push_back({std::string(text), {}});
        if (keys.size() != 3 || entries.empty()) continue;
        if (tag == "string" && keys[2] == "frame") entries.back().region = boxIn(text);
        if (tag == "true/" && keys[2] == "rotated") entries.back().turned = true;
    }
    return entries;
}

}  // namespace engine
