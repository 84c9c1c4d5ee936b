#pragma once

#include <functional>
#include <string>

namespace engine {

/// What the machine around the program does for it. A host that can't do one of these leaves it out.
struct Host {
    static Host& main();

    std::string language = "en";  // of the device, two letters
    std::function<void(const std::string& url)> openUrl;
    std::function<void(const std::string& name)> sendAnalytics;
    std::function<int(const std::string& text)> textLength;
    std::function<std::string(const std::string& text, int length)> firstCharacters;
};

}  // namespace engine
