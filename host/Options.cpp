/*
 * Reads the command line into Options. readOptions pairs each name with the value behind it, and
 * readOption hands that value to the reader for its kind, which says whether it made sense. The
 * first pair that did not ends the reading and is kept in wrong.
 */
#include "host/Options.h"

#include <charconv>
#include <regex>
#include <sstream>

// The defaults in brackets are written out by hand: they have to change together with Options,
// readSides and the two constants below.
const char* const kUsage = R"(Usage: tessel [options]

  --stage N          play this stage at once
  --training [N]     play a league battle against the AI at once, with N heroes a side: 3 or 4 (3)
  --watch [N]        the same, but the AI plays both sides
  --server URL       play on this server, http://... or https://..., in place of the one that comes with the game
  --size WxH         size of the window or picture in pixels (640x1136)
  --screenshot FILE  open no window: play without one, save a PNG picture and end. The battle is the same every time
  --after SECONDS    game time of that picture (1)
  --touch GESTURE    a touch "t:x,y" or a drag "t:x,y>x,y..." that begins at t seconds of game time; "/seconds"
                     behind it sets how long it takes (0.1, a drag 0.2 for each of its legs). Can be given several
                     times. Points count from the lower left of the screen, which is 1136 points high:
                     --touch 2:320,568 --touch "3.5:100,400>172,400>172,472/0.6"
  --help             this text
)";

namespace {

constexpr float kTapSeconds = 0.1f, kLegSeconds = 0.2f;

// Blanks at the end do not count. Success leaves the stream failed, so callers have to test the
// stream before they call this.
bool atEnd(std::istream& text) {
    char more;
    return !(text >> more);
}

std::optional<Gesture> readGesture(const std::string& argument) {
    std::istringstream text(argument);
    Gesture gesture;
    char mark = 0, comma = 0;
    text >> gesture.start >> mark;
    if (mark != ':') return {};
    // From here on mark says what comes next: '>' a point, '/' the seconds, 0 the end.
    // "3.5:100,400>172,400>172,472/0.6" gives three points and two legs, whose 0.4 seconds give
    // way to 0.6.
    mark = '>';
    for (engine::Vec2 point; mark == '>' && text >> point.x >> comma >> point.y && comma == ',';) {
        gesture.points.push_back(point);
        // A failed read leaves mark as it was, so without this the end of the text would look like
        // another '>'.
        mark = 0;
        text >> mark;
    }
    // Wraps round when there are no points, but such a gesture is refused below.
    const size_t legs = gesture.points.size() - 1;
    gesture.seconds = legs == 0 ? kTapSeconds : kLegSeconds * static_cast<float>(legs);
    if (mark == '/' && text >> gesture.seconds && atEnd(text)) mark = 0;
    if (mark != 0 || gesture.points.empty()) return {};
    return gesture;
}

bool readSize(const std::string& argument, engine::Size& size) {
    std::istringstream text(argument);
    int width = 0, height = 0;
    char mark = 0;
    text >> width >> mark >> height;
    // Written before the check, so it counts only when the answer is true.
    size = {static_cast<float>(width), static_cast<float>(height)};
    return text && atEnd(text) && mark == 'x' && std::min(width, height) > 0 && std::max(width, height) <= 8192;
}

bool readSeconds(const std::string& argument, float& seconds) {
    std::istringstream text(argument);
    return text >> seconds && atEnd(text) && seconds >= 0;
}

bool readStage(const std::string& argument, int& stage) {
    std::istringstream text(argument);
    return text >> stage && atEnd(text) && stage > 0;
}

bool readServer(const std::string& argument, std::string& server) {
    // Drops the slashes at the end, so that a path can be added. Nothing but slashes leaves an
    // empty text, which the pattern refuses.
    server = argument.substr(0, argument.find_last_not_of('/') + 1);
    static const std::regex url(R"(https?://(\[.*\]|[^/:]+)(:([^/]*))?(/.*)?)");
    std::smatch parts;
    // The port may be missing, but a colon needs one from 1 to 65535 behind it. readPort alone
    // would let 0 through.
    return std::regex_match(server, parts, url) && (!parts[2].matched || readPort(parts[3]).value_or(0) > 0);
}

/// Without a number there are three.
bool readSides(const std::string& argument, int& heroes) {
    if (argument.empty() || argument == "3") heroes = 3;
    if (argument == "4") heroes = 4;
    return heroes > 0;
}

bool readOption(Options& options, const std::string& name, const std::string& value) {
    if (name == "--screenshot") return !(options.screenshot = value).empty();
    if (name == "--after") return readSeconds(value, options.after);
    if (name == "--stage") return readStage(value, options.stage);
    if (name == "--training" || name == "--watch") {
        options.watch = name == "--watch";
        return readSides(value, options.heroes);
    }
    if (name == "--server") return readServer(value, options.server);
    if (name == "--size") return readSize(value, options.size);
    if (name == "--help") return options.help = true;
    if (name != "--touch") return false;
    const auto gesture = readGesture(value);
    if (gesture) options.touches.push_back(*gesture);
    return gesture.has_value();
}

}  // namespace

std::optional<int> readPort(const std::string& text) {
    constexpr int kHighest = 65535;
    int port = 0;
    // Skips no blanks and takes no plus sign. A number too large for an int comes back as an
    // error, and letters behind the digits leave end short of the text.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
    const bool isPort = error == std::errc() && end == text.data() + text.size() && port >= 0 && port <= kHighest;
    return isPort ? std::optional(port) : std::nullopt;
}

Options readOptions(const std::vector<std::string>& arguments) {
    Options options;
    for (size_t i = 0; i < arguments.size() && options.wrong.empty(); ++i) {
        const std::string& name = arguments[i];
        // Another option is no value: in "--training --size 640x1136" training gets an empty one,
        // which means three heroes.
        const bool hasValue = i + 1 < arguments.size() && !arguments[i + 1].starts_with("--");
        const std::string value = hasValue ? arguments[++i] : "";
        if (!readOption(options, name, value)) options.wrong = hasValue ? name + ' ' + value : name;
    }
    return options;
}
