/*
 * Makes the node that a layout would hold under a given name, going by the name alone. makeChild
 * takes the first row of kRows whose prefix starts the name and calls its maker. A name without a
 * row becomes a sprite if it could be a picture, and otherwise an empty Child with a null node.
 * Each maker picks the node, its zone and the room it takes from the Space it is given; makeChild
 * then fills in what is common to them: name, subject and the z of labels.
 */
#include "host/art/Children.h"

#include "engine/ui/ScrollView.h"
#include "engine/view/Label.h"
#include "engine/view/Sprite.h"
#include "host/art/Drawings.h"
#include "host/art/Flow.h"
#include "host/art/Pictures.h"

namespace art {

namespace {

using engine::make;

// Leaves out the words for the kind of widget, so that a button and its caption come to the same
// subject. It is empty when the name has no other words, which button() takes as having no
// caption. Words are compared exactly, in lower case.
std::string subjectOf(const Name& name) {
    std::string subject;
    for (const std::string& word : name.words) {
        if (word == "f" || word == "nl" || word == "text" || word == "button" || word == "btn") continue;
        subject += (subject.empty() ? "" : " ") + word;
    }
    return subject;
}

bool hasAny(const Name& name, std::initializer_list<std::string_view> words) {
    return std::any_of(words.begin(), words.end(), [&](auto word) { return name.has(word); });
}

engine::TexturePtr load(const std::string& picture) {
    return engine::Textures::main().load(picture);
}

Child number(const Name&, const Space& space) {
    return {make<engine::Label>("", letters(28, space.dark)), Zone::Lines, {96, 38}};
}

Child text(const Name& name, const Space& space) {
    const float width = space.area.size.width;
    // In an area 200 high or less a title falls through to the rules below and becomes an ordinary
    // line.
    if (space.area.size.height > 200 && (hasAny(name, {"title", "tab"}) || name.has("info name"))) {
        return {make<engine::Label>("", letters(34, true)), Zone::Title, {width, 60}};
    }
    if (hasAny(name, {"dsc", "message", "notice", "confirm", "noti", "caution", "tip"})) {
        engine::TextStyle style = letters(30, space.dark);
        style.width = width;
        return {make<engine::Label>("", style), Zone::Lines, {width, 110}};
    }
    // The room is at most 260 wide: an area of 400 gives 260, one of 200 gives 200.
    const bool isName = hasAny(name, {"name", "nick"});
    return {make<engine::Label>("", letters(isName ? 30 : 26, space.dark)),
            Zone::Lines,
            {std::min(width, 260.0f), isName ? 42.0f : 36.0f}};
}

/// What a button says until it gets a caption of its own.
std::string wordsOf(const Name& name) {
    std::string words = subjectOf(name);
    if (!words.empty()) words[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(words[0])));
    return words;
}

Child button(const Name& name, const Space&) {
    auto* button = make<engine::Button>();
    // Comes before the test for "close", which would catch these names too. The z of -20 keeps
    // this huge button below its siblings, which have 1 or 2.
    if (name.has("close back")) {
        button->size = {2000, 2000};  // a tap anywhere beside the panel
        button->opacity = 0;
        return {button, Zone::Free, {}, -20};
    }
    if (hasAny(name, {"close", "cancel"})) {
        button->setPictures(load("button_close.png"), nullptr, nullptr);
        return {button, Zone::Corner, {}};
    }
    auto* words = make<engine::Label>(wordsOf(name), letters(24, true));
    // Only a name that has words but no symbol gets the wide button. The rest get a round one with
    // the caption below, even if that caption is empty.
    if (!hasSymbol(name) && !words->text().empty()) {
        showWide(*button, name.stem);
        button->add(words)->position = Vec2(button->size) * 0.5f + kOnButton;
        return {button, Zone::Buttons, kWideButton};
    }
    button->setPictures(load("button_round_" + name.stem + ".png"), nullptr, nullptr);
    button->add(words)->position = Vec2(button->size) * 0.5f + kUnderButton;
    return {button, Zone::Buttons, kRoundButton};
}

Child checkBox(const Name&, const Space&) {
    auto* box = make<engine::CheckBox>();
    box->setPictures(load("checkbox.png"), load("checkbox_mark.png"));
    return {box, Zone::Lines, box->size};
}

Child scrollView(const Name&, const Space& space) {
    auto* view = make<engine::ScrollView>();
    view->size = {space.area.size.width, space.area.size.height * 0.66f};
    view->anchor = {0.5f, 0.5f};
    view->setInnerSize(view->size);
    return {view, Zone::Lines, view->size};
}

Child holder(const Name&, const Space& space) {
    const Size size{120, 80};
    return {make<Growing<engine::Node>>(Space{{{-60, -40}, size}, space.dark, true, space.layout}), Zone::Lines, size};
}

// The inner area leaves equal margins on a paper of 600 by 260: 40 + 520 + 40 and 36 + 188 + 36.
// It is never dark, whatever the space around it is.
Child speechBubble(const Name&, const Space&) {
    const engine::TexturePtr paper = load("panel_600_260.png");
    auto* bubble = make<Growing<engine::Sprite>>(Space{{{40, 36}, {520, 188}}, false, true});
    bubble->setTexture(paper);
    return {bubble, Zone::Lines, paper->size()};
}

/// Frames and grounds stay empty: the panel has its own.
Child sprite(const Name& name, const Space& space) {
    // A gauge is drawn even when its name also has "bar" or "back"; both spellings occur.
    const bool isGround =
        hasAny(name, {"box", "bg", "back", "line", "bar"}) && !name.has("gauge") && !name.has("guage");
    const bool isDrawn = !isGround && canDraw(name.stem);
    const engine::TexturePtr drawn = isDrawn ? load(name.stem + ".png") : nullptr;
    const Size full = drawn ? drawn->size() : Size{40, 40};
    // The area for its own children is 200 by 80 around the middle of the picture. An empty sprite
    // counts as 40 by 40, so its area starts at -80, -20.
    auto* sprite = make<Growing<engine::Sprite>>(
        Space{{Vec2(full) * 0.5f - Vec2{100, 40}, {200, 80}}, space.dark, true, space.layout});
    if (drawn) sprite->setTexture(drawn);
    // Shrinks but never enlarges: the height may be half of the area's, or 60 if that is more. In
    // an area 300 high, a picture of 300 gets 0.5.
    const float fit = std::min(1.0f, std::max(60.0f, space.area.size.height * 0.5f) / full.height);
    sprite->scale = {fit, fit};
    return {sprite, Zone::Lines, {full.width * fit, full.height * fit}};
}

struct Row {
    std::string_view prefix;
    Child (*make)(const Name&, const Space&);
};
// The first match wins, so a longer prefix would have to stand before a shorter one that begins
// it. Without its row, "box_tuto" would go to sprite() and count as an empty ground.
constexpr Row kRows[] = {
    {"nl_Text", number},        {"f_Text", text}, {"Text", text},         {"TIME", text},
    {"Button", button},         {"btn_", button}, {"CheckBox", checkBox}, {"ScrollView", scrollView},
    {"FileNode", holder},       {"Node", holder}, {"myTimer", holder},    {"opponentTimer", holder},
    {"box_tuto", speechBubble},
};

/// Names in capitals or without an underscore are those of nodes that the code adds itself.
bool couldBePicture(std::string_view name) {
    return name.find('_') != std::string_view::npos &&
           std::any_of(name.begin(), name.end(), [](char c) { return c >= 'a' && c <= 'z'; });
}

}  // namespace

engine::TextStyle letters(float size, bool dark) {
    engine::TextStyle style{
        .size = size, .color = dark ? engine::kWhite : hex(0x5a3420), .align = engine::TextStyle::Align::Centre};
    if (dark) style.outline = engine::TextStyle::Outline{hex(0x2a1c40)};
    return style;
}

void showWide(engine::Button& button, const std::string& name) {
    button.setPictures(load("button_" + name + ".png"), nullptr, nullptr);
}

Child makeChild(std::string_view child, const Space& space) {
    const auto row =
        std::find_if(std::begin(kRows), std::end(kRows), [&](auto& row) { return child.starts_with(row.prefix); });
    if (row == std::end(kRows) && !couldBePicture(child)) return {};
    const Name name(child);
    Child made = row == std::end(kRows) ? sprite(name, space) : row->make(name, space);
    // The node is used unchecked, so every maker in kRows has to return one.
    made.node->name = child;
    made.subject = subjectOf(name);
    // Labels lie above pictures and buttons, which keep 1.
    if (dynamic_cast<engine::Label*>(made.node)) made.z = 2;
    return made;
}

}  // namespace art
