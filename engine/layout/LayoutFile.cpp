/*
 * Turns the JSON text of a layout into a node tree and, if it has one, a key-frame timeline. The
 * parse overloads are chosen by the type of their target; read finds a member by name, first in
 * the look that the entry is like and then in the entry itself. Entries become Parts, which carry
 * finished nodes and the room they need up to the group or parent around them. All reading relies
 * on the pointer to the looks, which readLayout sets before it parses and puts back afterwards.
 */
#include "engine/layout/LayoutFile.h"

#include <map>
#include <stdexcept>

#include "engine/layout/KeyFrames.h"
#include "engine/system/RapidJson.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Widget.h"
#include "engine/view/Label.h"
#include "engine/view/Sprite.h"

namespace engine {

namespace {

constexpr int kMostLevels = 64;

using Json = rapidjson::Value;
using Maker = Node* (*)(const Json&);

/// What entries refer to with "like", while a file is read.
const Json* looks = nullptr;

/// Reads a part and says in which one a fault lies.
template <class T>
void parsePart(const std::string& part, const Json& json, T& value);
/// Answers whether the object, or the look that it is like, has such a member; without one the value stays as it is.
template <class T>
bool read(const Json& object, const char* name, T& value);

// Says only what was expected; parsePart adds where on the way out.
void require(bool holds, const char* expected) {
    if (!holds) throw std::runtime_error(std::string("expected ") + expected);
}

void parse(const Json& json, bool& value) {
    require(json.IsBool(), "true or false");
    value = json.GetBool();
}

void parse(const Json& json, int& value) {
    // RapidJSON takes 3.0 for a fraction, so it is refused here, as is a number beyond 32 bits.
    require(json.IsInt(), "a whole number");
    value = json.GetInt();
}

void parse(const Json& json, uint8_t& value) {
    // Without the upper bound the cast below would turn 256 into 0.
    require(json.IsUint() && json.GetUint() <= 255, "a whole number from 0 to 255");
    value = static_cast<uint8_t>(json.GetUint());
}

void parse(const Json& json, float& value) {
    require(json.IsNumber(), "a number");
    value = json.GetFloat();
}

void parse(const Json& json, std::string& value) {
    require(json.IsString(), "a text");
    // The length is passed along so that a text with a zero character inside is not cut there.
    value.assign(json.GetString(), json.GetStringLength());
}

void parse(const Json& json, Vec2& value) {
    require(json.IsArray() && json.Size() == 2, "two numbers");
    parse(json[0], value.x);
    parse(json[1], value.y);
}

void parse(const Json& json, Size& value) {
    require(json.IsArray() && json.Size() == 2, "two numbers");
    parse(json[0], value.width);
    parse(json[1], value.height);
}

// Alpha is not read and stays what the value held before.
void parse(const Json& json, Color& value) {
    require(json.IsArray() && json.Size() == 3, "red, green and blue");
    parse(json[0], value.r);
    parse(json[1], value.g);
    parse(json[2], value.b);
}

// An unknown word throws before the value is touched, so a default is never half replaced.
template <class T>
void parseWord(const Json& json, const std::map<std::string, T>& words, T& value) {
    std::string word;
    parse(json, word);
    const auto found = words.find(word);
    if (found == words.end()) throw std::runtime_error("unknown word \"" + word + '"');
    value = found->second;
}

void parse(const Json& json, Ease& ease) {
    parseWord(json, {{"linear", linear}, {"in", easeIn(2)}, {"out", easeOut(2)}, {"inOut", easeInOut(2)}}, ease);
}

void parse(const Json& json, TextStyle::Align& align) {
    using Align = TextStyle::Align;
    parseWord(json, {{"left", Align::Left}, {"centre", Align::Centre}, {"right", Align::Right}}, align);
}

void parse(const Json& json, Timeline::Span& span) {
    require(json.IsArray() && json.Size() == 2, "first and last frame");
    parse(json[0], span.first);
    parse(json[1], span.last);
    // First and last may be equal: that is a stretch of a single frame.
    require(0 <= span.first && span.first <= span.last, "frames in order");
}

template <class T>
void parse(const Json& json, std::vector<T>& list) {
    require(json.IsArray(), "a list");
    list.resize(json.Size());
    // The index serves as the name of the part, so a fault in the third entry is reported under
    // "2".
    for (unsigned i = 0; i < json.Size(); ++i) parsePart(std::to_string(i), json[i], list[i]);
}

template <class T>
void parse(const Json& json, std::map<std::string, T>& values) {
    require(json.IsObject(), "an object");
    for (const auto& member : json.GetObject()) {
        std::string name;
        parse(member.name, name);
        // A name that is already in the map is parsed over its old value.
        parsePart(name, member.value, values[name]);
    }
}

template <class T>
void parse(const Json& json, Keys<T>& keys) {
    require(json.IsArray(), "a list of keys");
    for (const Json& entry : json.GetArray()) {
        require(entry.IsArray() && (entry.Size() == 2 || entry.Size() == 3), "frame, value and perhaps an ease");
        typename Keys<T>::Key key{};
        parse(entry[0], key.frame);
        parse(entry[1], key.value);
        // A key of two items keeps the ease that a new Key starts with.
        if (entry.Size() == 3) parse(entry[2], key.ease);
        // Frames have to rise strictly: 10 after 10 is refused just as 5 after 10 is.
        require(keys.keys.empty() || keys.keys.back().frame < key.frame, "frames in order");
        keys.keys.push_back(key);
    }
}

void parse(const Json& json, TextStyle::Outline& outline) {
    read(json, "color", outline.color);
    read(json, "width", outline.width);
}

void parse(const Json& json, TextStyle::Shadow& shadow) {
    read(json, "color", shadow.color);
    read(json, "offset", shadow.offset);
}

void parse(const Json& json, TextStyle& style) {
    read(json, "font", style.font);
    read(json, "size", style.size);
    read(json, "color", style.color);
    read(json, "align", style.align);
    read(json, "width", style.width);
    // The style is touched only when the member exists, so an outline from an earlier read
    // survives. One that is given replaces the earlier outline as a whole, as it starts from a
    // fresh one.
    if (TextStyle::Outline outline; read(json, "outline", outline)) style.outline = outline;
    if (TextStyle::Shadow shadow; read(json, "shadow", shadow)) style.shadow = shadow;
}

void parse(const Json& json, Track& track) {
    read(json, "node", track.node);
    read(json, "position", track.position);
    read(json, "scale", track.scale);
    read(json, "rotation", track.rotation);
    read(json, "opacity", track.opacity);
    read(json, "visible", track.visible);
}

void parse(const Json& json, KeyFrames& timeline) {
    read(json, "length", timeline.lastFrame);
    // Checked after reading because the overload for int lets negative numbers through.
    require(timeline.lastFrame >= 0, "a length of 0 or more");
    read(json, "animations", timeline.animations);
    read(json, "tracks", timeline.tracks);
}

// --- nodes ---

TexturePtr picture(const Json& entry, const char* name) {
    std::string file;
    // No member gives a null texture, which makeSprite and the setPictures calls below pass on as
    // it is.
    return read(entry, name, file) ? Textures::main().load(file) : nullptr;
}

Node* makeSprite(const Json& entry) {
    return make<Sprite>(picture(entry, "picture"));
}

Node* makeText(const Json& entry) {
    std::string text;
    TextStyle style;
    read(entry, "text", text);
    read(entry, "style", style);
    // The room stands in the entry and not in its style, and it has to be set before the label is
    // built from the style.
    read(entry, "room", style.room);
    return make<Label>(text, style);
}

Node* makeButton(const Json& entry) {
    auto* button = make<Button>();
    button->setPictures(picture(entry, "picture"), picture(entry, "pressed"), picture(entry, "disabled"));
    return button;
}

Node* makeCheckBox(const Json& entry) {
    auto* box = make<CheckBox>();
    box->setPictures(picture(entry, "picture"), picture(entry, "mark"));
    return box;
}

/// Without the file a plain node keeps its place.
Node* makeIncluded(const Json& entry) {
    std::string file;
    read(entry, "file", file);
    // Goes through Layouts again, so the text cache and the check for files that include
    // themselves apply here too. Only the tree is taken; a timeline of the inner file is left
    // behind.
    Node* root = Layouts::main().load(file).root;
    return root ? root : make();
}

// Picks a function and makes no node yet. A kind may be read twice, from the look and then from
// the entry, and still just one node is made. The lambdas name Node* as their result because a
// function pointer needs the exact type.
void parse(const Json& json, Maker& maker) {
    parseWord(json,
              {{"node", [](const Json&) { return make(); }},
               {"sprite", makeSprite},
               {"text", makeText},
               {"button", makeButton},
               {"checkbox", makeCheckBox},
               {"scroll", [](const Json&) -> Node* { return make<ScrollView>(); }},
               {"layer", [](const Json&) -> Node* { return make<ColorLayer>(kWhite, Size{}); }},
               {"file", makeIncluded}},
              maker);
}

// Runs after the node is made, and absent members change nothing. An included file thus keeps its
// own position unless the entry that includes it gives another.
void readLooks(const Json& entry, Node& node) {
    read(entry, "name", node.name);
    read(entry, "position", node.position);
    read(entry, "size", node.size);
    read(entry, "anchor", node.anchor);
    read(entry, "scale", node.scale);
    read(entry, "rotation", node.rotation);
    read(entry, "opacity", node.opacity);
    read(entry, "color", node.color);
    read(entry, "visible", node.visible);
}

/// Where the children go.
Node* readInner(const Json& entry, Node* node) {
    // A scroll view takes its children into its inner node; any other node takes them itself.
    auto* view = dynamic_cast<ScrollView*>(node);
    if (!view) return node;
    Size content;
    read(entry, "inner", content);
    view->setInnerSize(content);
    return view->inner;
}

/// What one entry puts into its parent: a node and its caption, or all that stands in a group.
struct Part {
    struct Placed {
        Node* node;
        int z;
    };
    // Plain pointers, since nodes without a parent belong to the loose list of the Director. When
    // a later entry throws, those already made are let go from there.
    std::vector<Placed> nodes;
    Size room;           // what a group keeps free for it
    Vec2 middle;         // of that room, where it lies by itself
    bool loose = false;  // a group without a position: it goes to the middle of its parent

    // Moves all nodes by the same way, so a caption stays on its button and a group keeps its
    // shape.
    void shift(Vec2 way) {
        for (const Placed& placed : nodes) placed.node->position = placed.node->position + way;
    }
};

/// Counts how deep a node lies, over all files that include each other. Whatever walks through a tree needs stack.
struct Level {
    Level() { ++depth; }
    // Also runs when an exception passes, so a broken file does not leave the count raised for the
    // next one.
    ~Level() { --depth; }
    static inline int depth = 0;
};

/// Sets parts side by side, one below the other or all in one place, around the origin.
void arrange(const Json& entry, Vec2 direction, std::vector<Part>& members, Part& group) {
    float gap = 0;
    read(entry, "gap", gap);
    // Measures the width for a row, the height for a column and 0 for a stack, whose members
    // therefore all get the same place.
    const auto along = [&](Size size) {
        return std::abs(direction.x) * size.width + std::abs(direction.y) * size.height;
    };
    // Starts one gap below zero because the loop adds a gap for every member: three of 100 with a
    // gap of 10 come to 320.
    float length = -gap;
    // Read before the loop, so a given room is a minimum that larger members still widen.
    read(entry, "room", group.room);
    for (const Part& member : members) {
        length += along(member.room) + gap;
        group.room = {std::max(group.room.width, member.room.width), std::max(group.room.height, member.room.height)};
    }
    if (direction.x != 0) group.room.width = std::max(group.room.width, length);
    if (direction.y != 0) group.room.height = std::max(group.room.height, length);
    // The row is centred on the origin. The three members of 100 start at -160 and get their
    // middles at -110, 0 and 110; in a column the direction turns this round, so the first one is
    // at the top.
    float at = -length / 2;
    for (Part& member : members) {
        const float half = along(member.room) / 2;
        // Taking away the member's middle puts its centre on the place whatever its anchor is. A
        // position of its own stays in as an offset from there.
        member.shift(direction * (at + half) - member.middle);
        group.nodes.insert(group.nodes.end(), member.nodes.begin(), member.nodes.end());
        at += 2 * half + gap;
    }
    Vec2 position;
    // Only a parent node looks at this flag. Inside another group, the place given by that group
    // counts.
    group.loose = !read(entry, "position", position);
    group.shift(position);
}

// The first of the three words that the entry has decides. A group makes no node of its own, so
// the entry's kind, name and children are not read.
bool readGroup(const Json& entry, Part& group) {
    constexpr std::pair<const char*, Vec2> kDirections[] = {{"row", {1, 0}}, {"column", {0, -1}}, {"stack", {}}};
    for (const auto& [word, direction] : kDirections) {
        std::vector<Part> members;
        if (!read(entry, word, members)) continue;
        arrange(entry, direction, members, group);
        return true;
    }
    return false;
}

/// A text on the middle of a button.
void readCaption(const Json& entry, const Node& button, Part& part) {
    std::string name;
    // The member holds the name of the label and not its words: the label starts out empty.
    if (!read(entry, "caption", name)) return;
    TextStyle style;
    // The look named "caption" gives the base, and the entry's own style is read over it member by
    // member.
    if (looks && looks->HasMember("caption")) read((*looks)["caption"], "style", style);
    read(entry, "style", style);
    const Rect box = button.box();
    // Leaves a margin inside the button: one of 200 by 100 gives the text 172 by 70.
    style.room = {box.size.width * 0.86f, box.size.height * 0.7f};
    auto* caption = make<Label>(std::string{}, style);
    caption->name = name;
    caption->position = box.origin + Vec2(box.size) * 0.5f;
    // The caption becomes a neighbour of the button and not its child, one step above it in z. The
    // front node is the button itself, as parse puts it in first.
    part.nodes.push_back({caption, part.nodes.front().z + 1});
}

void parse(const Json& entry, Part& part) {
    const Level level;
    // Fails with a message while there is still stack left. The count goes on through included
    // files, because they are built inside this call.
    require(Level::depth <= kMostLevels, "fewer levels of children");
    if (readGroup(entry, part)) return;
    Maker maker = [](const Json&) { return make(); };
    read(entry, "kind", maker);
    Node* node = maker(entry);
    int z = 0;
    // Kept apart from the looks because z is not set on the node here but handed on to whoever
    // adds it.
    read(entry, "z", z);
    readLooks(entry, *node);
    part.nodes.push_back({node, z});
    std::vector<Part> children;
    read(entry, "children", children);
    Node* home = readInner(entry, node);
    for (Part& child : children) {
        // Nodes of a group without a position lie around the origin, and half the size of their
        // home brings them to its middle.
        if (child.loose) child.shift(Vec2(home->size) * 0.5f);
        // The group itself leaves no trace in the tree: its nodes become direct children of home.
        for (const auto& [inner, depth] : child.nodes) home->add(inner, depth);
    }
    readCaption(entry, *node, part);

    const auto* label = dynamic_cast<const Label*>(node);
    // A text with a room takes up that room in a group, however long its words are.
    const bool hasRoom = label && label->style().room != Size{};
    const Size size = hasRoom ? label->style().room : node->size;
    part.room = {size.width * node->scale.x, size.height * node->scale.y};
    // The way from the anchor to the middle: 100 by 40 with its anchor at the lower left corner
    // gives (50, 20), and with a centred anchor (0, 0).
    part.middle = Vec2(part.room) * 0.5f - Vec2{node->anchor.x * part.room.width, node->anchor.y * part.room.height};
}

// Defined last: what they call has to be known here.
template <class T>
void parsePart(const std::string& part, const Json& json, T& value) {
    try {
        parse(json, value);
    } catch (const std::runtime_error& error) {
        // Every level puts its name in front while the error passes, which ends in texts such as
        // "children: 2: z: expected a whole number".
        throw std::runtime_error(part + ": " + error.what());
    }
}

// FindMember needs an object, which read has checked before it calls this.
template <class T>
bool readOwn(const Json& object, const char* name, T& value) {
    const auto member = object.FindMember(name);
    if (member == object.MemberEnd()) return false;
    parsePart(name, member->value, value);
    return true;
}

template <class T>
bool read(const Json& object, const char* name, T& value) {
    require(object.IsObject(), "an object");
    bool shared = false;
    if (const auto like = object.FindMember("like"); like != object.MemberEnd()) {
        // A wrong name is a fault even when the entry holds the wanted member itself.
        require(like->value.IsString() && looks && looks->HasMember(like->value), "the name of a look");
        const Json& look = (*looks)[like->value];
        require(look.IsObject(), "a look");
        // Looks only at the look's own members, so a "like" standing directly in a look is not
        // followed.
        shared = readOwn(look, name, value);
    }
    // The entry is read second, into the same value, so it wins; a style with just a colour keeps
    // the size from the look. The order around the "or" matters: with shared first, the entry
    // would be skipped whenever the look has the member.
    return readOwn(object, name, value) || shared;
}

rapidjson::Document parseDocument(const std::string& text) {
    rapidjson::Document document;
    document.Parse(text.data(), text.size());
    if (document.HasParseError()) {
        throw std::runtime_error("byte " + std::to_string(document.GetErrorOffset()) + ": " +
                                 rapidjson::GetParseError_En(document.GetParseError()));
    }
    return document;
}

}  // namespace

Layout readLayout(const std::string& text, const std::string& looksText) {
    const rapidjson::Document document = parseDocument(text), shared = parseDocument(looksText);
    require(shared.IsObject(), "looks by their names");
    // Files include each other: the outer one goes on with its own.
    struct Restore {
        const Json* before = looks;
        ~Restore() { looks = before; }
    } restore;
    // Points at a local document. Restore takes it back on every way out, also when parsing
    // throws, so it does not outlive that document.
    looks = &shared;
    auto timeline = std::make_shared<KeyFrames>();
    const bool moves = read(document, "timeline", *timeline);
    Part root;
    parse(document, root);
    // A group of several nodes is refused at the top, and so is a button with a caption, which
    // counts as two.
    require(root.nodes.size() == 1, "one node around the others");
    return {root.nodes.front().node, moves ? timeline : nullptr};
}

}  // namespace engine
