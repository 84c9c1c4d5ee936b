/*
 * Layout texts are written into a temporary folder, loaded through the shared loader, and the
 * resulting nodes, text styles and timelines are compared with worked-out values. The fixture puts
 * the folder on the search path and waits for an empty scene to take the stage, so each test
 * starts from there. Tests of text breaking skip the files and call the measuring functions
 * directly. The playing tests take only the timeline from a file and run it on a tree built by
 * hand, counting ticks to know which frame is showing.
 */
#include <gtest/gtest.h>

#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Widget.h"
#include "engine/view/Label.h"
#include "engine/view/Lines.h"
#include "tests/Util/TempFolder.h"

using namespace engine;

namespace {

// A count of zero or less does nothing.
void ticks(int count) {
    for (; count > 0; --count) Director::main().tick();
}

// The folder member is built before the constructor body runs, so its path can be used there.
struct LayoutTest : testing::Test {
    LayoutTest() {
        // With true the folder goes ahead of those added earlier, so a file written here wins over
        // one of the same name elsewhere.
        Files::main().addSearchPath(folder + "", true);
        Director::main().replaceScene(make<Scene>());
        // A replaced scene takes the stage only in a later tick; asking for the running scene at
        // once would give the old one.
        ticks(2);
        scene = Director::main().runningScene();
    }

    // ASSERT_TRUE returns from this helper only, so after a failed write the calling test is
    // marked as failed but goes on.
    void write(const std::string& name, const std::string& text) { ASSERT_TRUE(Files::write(folder + name, text)); }
    // The text is stored as a.layout but asked for as a.csb, so each load also relies on the
    // loader swapping the ending. A second call overwrites the file of the first.
    Layout load(const std::string& text) {
        write("a.layout", text);
        return Layouts::main().load("a.csb");
    }

    const TempFolder folder;
    Scene* scene;
};

TEST_F(LayoutTest, BuildsTheTreeOfAFile) {
    // Written before the root is loaded, because the root's last child includes it and is looked
    // into right after the load.
    write("Node/icon.layout", R"({"size": [30, 20], "children": [{"name": "inside"}]})");
    // In a raw string the \n reaches the parser as a JSON escape, which turns it into a line
    // break; the lookup below therefore uses a name with a real one.
    Node* root = load(R"({"size": [600, 400], "children": [
        {"kind": "text", "name": "Text_MY\n", "text": "Ünï", "position": [10, 20], "color": [1, 2, 3], "z": 2,
         "style": {"size": 26, "color": [255, 0, 0], "align": "centre", "outline": {"width": 3}}},
        {"kind": "button", "name": "Button_ok", "size": [80, 30], "opacity": 0},
        {"kind": "scroll", "name": "list", "size": [100, 200], "inner": [100, 900], "children": [{"name": "row"}]},
        {"kind": "file", "name": "FileNode_1", "file": "Node/icon.csb", "rotation": 90, "scale": [2, 1]}]})")
                     .root;
    ASSERT_TRUE(root);
    EXPECT_EQ(root->size, (Size{600, 400}));

    auto* text = root->child<Label>("Text_MY\n");
    ASSERT_TRUE(text);
    // The text comes first in the file, but its z of 2 puts it behind its siblings in the list of
    // children.
    EXPECT_EQ(root->children().back(), text) << "by depth";
    EXPECT_EQ(text->text(), "Ünï");
    EXPECT_EQ(text->position, (Vec2{10, 20}));
    EXPECT_EQ(text->color, (Color{1, 2, 3}));
    // The file gives the outline a width only, so white is what a missing outline colour becomes.
    // The red of the style is kept apart from the node's own colour {1, 2, 3}.
    const TextStyle style{
        .size = 26, .color = kRed, .outline = TextStyle::Outline{kWhite, 3}, .align = TextStyle::Align::Centre};
    EXPECT_EQ(text->style(), style);

    auto* button = root->child<Button>("Button_ok");
    ASSERT_TRUE(button);
    // Without a position or an anchor in the file the button lies centred on the origin: half of
    // 80 x 30 to the left and below gives (-40, -15).
    EXPECT_EQ(button->box(), (Rect{{-40, -15}, {80, 30}}));
    auto* list = root->child<ScrollView>("list");
    ASSERT_TRUE(list);
    EXPECT_TRUE(list->inner->child("row"));
    // The list starts at its top: view height 200 less inner height 900 is -700.
    EXPECT_EQ(list->inner->position.y, -700);

    Node* included = root->child("FileNode_1");
    ASSERT_TRUE(included);
    EXPECT_TRUE(included->child("inside"));
    // Rotation comes from the including entry, while the size below comes from the included file.
    EXPECT_EQ(included->rotation, 90);
    EXPECT_EQ(included->size, (Size{30, 20}));
}

// The column is centred in the root. Its height is 20 + 10 + 40 + 10 + 40 = 120, so around 150 it
// runs from 210 down to 90, which puts the middles at 200, 160 and 110. The row is 100 + 20 + 60 =
// 180 wide and runs from 110 to 290, with middles at 160 and 260.
TEST_F(LayoutTest, GroupsSetTheirMembersInRowsAndColumns) {
    // These are the looks that "like" refers to by name; what an entry states itself goes before
    // its look, as with the size of b.
    write("looks.json", R"({"box": {"size": [100, 40], "anchor": [0.5, 0.5], "opacity": 7},
                            "line": {"kind": "text", "room": [80, 20], "style": {"size": 12, "color": [1, 2, 3]}}})");
    Node* root = load(R"({"size": [400, 300], "children": [{"gap": 10, "column": [
        {"like": "line", "name": "text", "style": {"size": 14}},
        {"gap": 20, "row": [{"like": "box", "name": "a"}, {"like": "box", "name": "b", "size": [60, 40]}]},
        {"like": "box", "name": "c", "anchor": [0, 0]}]}]})")
                     .root;
    ASSERT_TRUE(root);
    const std::pair<const char*, Vec2> middles[] = {
        {"text", {200, 200}}, {"a", {160, 160}}, {"b", {260, 160}}, {"c", {200, 110}}};
    for (const auto& [name, middle] : middles) {
        // Looked up directly under the root, since the row and the column only place their members
        // and do not become nodes between them.
        Node* node = root->child(name);
        ASSERT_TRUE(node) << name << " is a child of the root";
        const Rect box = node->box();
        // The middle is worked out from the box, so the different anchor of c must not shift it.
        EXPECT_EQ(box.origin + Vec2(box.size) * 0.5f, middle) << name;
    }
    EXPECT_EQ(root->child("a")->opacity, 7);
    const TextStyle& style = root->child<Label>("text")->style();
    // Styles are merged field by field: the size 14 is the entry's own, the colour still comes
    // from the look.
    EXPECT_EQ(std::pair(style.size, style.color), std::pair(14.0f, (Color{1, 2, 3})));
}

TEST_F(LayoutTest, ATextStaysWithinItsRoom) {
    auto* label = make<Label>("", TextStyle{.size = 30, .room = {200, 40}});
    // Widths are measured here rather than written down, so the expectations hold for whatever
    // font is in use.
    const float one = textSize("word", {.size = 30}).width;
    label->setText("word");
    EXPECT_EQ(label->size.width, one) << "it keeps its size where it fits";
    // The first text can be broken between words; the second has no blank, so it must be made to
    // fit in another way.
    for (const char* text :
         {"a line of many words that never fits at its full size", "averyverylongwordwithoutanyplacetobreak"}) {
        label->setText(text);
        EXPECT_LE(label->size.width, 200) << text;
        EXPECT_LE(label->size.height, 40) << text;
    }
    // The fitting must start again from the style's full size; starting from the last shrunken
    // size would leave the word small.
    label->setText("word");
    EXPECT_EQ(label->size.width, one) << "and gets it back";
    // Five words need more than 4.9 widths, so there must be two lines, and they are expected as
    // three and two rather than four and one.
    const TextStyle wide{.size = 30, .room = {4.9f * one, 200}};
    EXPECT_EQ(linesOf("word word word word word", fitted("word word word word word", wide)),
              (std::vector<std::string>{"word word word", "word word"}))
        << "no word is left alone on the last line";
    // With a room to fit into, the size may change, so the long word stays whole on its line.
    const TextStyle narrow = fitted("longwordswithoutend are kept", {.size = 30, .room = {150, 300}});
    EXPECT_EQ(linesOf("longwordswithoutend are kept", narrow).front(), "longwordswithoutend");
    // The width holds exactly "word word", but then the colon would open the next line, so the
    // second word moves down with it.
    EXPECT_EQ(linesOf("word word : word", {.size = 30, .width = textSize("word word", {.size = 30}).width}),
              (std::vector<std::string>{"word", "word :", "word"}))
        << "no line begins with a colon";
    // The line holds five letters. Three are followed by a word of seven and a full stop, which
    // starts afresh although two more letters would fit, and is then cut after its fifth.
    const float letter = textSize("攻", {.size = 30}).width;
    EXPECT_EQ(linesOf("攻撃のマルチショット。", {.size = 30, .width = 5.5f * letter}),
              (std::vector<std::string>{"攻撃の", "マルチショ", "ット。"}))
        << "a word from abroad begins a line of its own; what is too long for any goes on where it must";
}

// Each pair is joined into one text and must be broken again at the same place. The room is 17
// letters wide, so the last text, of 20, could be filled up as 17 and 3 but is expected as 10 and
// 10.
TEST_F(LayoutTest, ChineseAndJapaneseLinesEndWhereReadersPause) {
    const std::vector<std::vector<std::string>> texts{
        {"三位英雄组成一队：", "两位上场，一位隐藏。"},
        {"トルヴェインで一番古い勝負。", "2チーム、盤は1つ、7ラウンド。"},
        {"だれかが盤じゅうに", "リンゴを落としたみたい。"},  // no pause: before a word
        {"现在没有别的地方可去", "大家都留在这个村庄里"},    // no pause and no blank: in equal parts
    };
    const TextStyle style{.size = 30, .room = {17 * textSize("攻", {.size = 30}).width, 200}};
    for (const auto& lines : texts) EXPECT_EQ(linesOf(lines[0] + lines[1], fitted(lines[0] + lines[1], style)), lines);
}

TEST_F(LayoutTest, BrokenFileIsLoggedOnceAndSaysSoInItsPlace) {
    // Builds a well-formed text of any depth, so that only the number of levels can be the reason
    // for refusing it.
    const auto nested = [](int levels) {
        std::string text;
        for (int level = 0; level < levels; ++level) text += R"({"children": [)";
        for (int level = 0; level < levels; ++level) text += "]}";
        return text;
    };
    // Each text is paired with a piece of the message it must cause. The first is 14 bytes long,
    // so byte 14 is the place where it breaks off. In "children: 1: position" the index counts
    // from zero and means the second child. Two frames at 5 are out of order because frames must
    // strictly rise, and "open" ends before it begins.
    const std::pair<std::string, const char*> cases[] = {
        {R"({"size": [1, 2)", "byte 14"},
        {R"([])", "an object"},
        {R"({"children": [{}, {"position": [1, "2"]}]})", "children: 1: position: expected a number"},
        {R"({"opacity": 256})", "opacity"},
        {R"({"kind": "sprit"})", "sprit"},
        {R"({"timeline": {"tracks": [{"node": [], "opacity": [[5, 0], [5, 9]]}]}})",
         "opacity: expected frames in order"},
        {R"({"timeline": {"animations": {"open": [9, 2]}}})", "open"},
        {nested(100'000), "levels"},
    };
    // This source would answer for any name with a plain node. The cast to Label below would then
    // fail, so the test also shows that a broken file is not passed on to the sources.
    Layouts::main().sources.push_back([](const std::string&) { return Layout{make(), nullptr}; });
    for (const auto& [text, reason] : cases) {
        testing::internal::CaptureStderr();
        load(text);
        // Loaded a second time on purpose: the sign must come again, but the log below may hold
        // only one line for both loads.
        const auto* sign = dynamic_cast<Label*>(load(text).root);
        ASSERT_TRUE(sign) << text;
        EXPECT_NE(sign->text().find(reason), std::string::npos) << sign->text();
        const std::string log = testing::internal::GetCapturedStderr();
        EXPECT_NE(log.find("a.layout"), std::string::npos) << log;
        EXPECT_NE(log.find(reason), std::string::npos) << log;
        EXPECT_EQ(std::count(log.begin(), log.end(), '\n'), 1) << log;
    }
}

// story_003_1 has no file of its own and falls back to story.layout, story_003_2 has one and uses
// it, and story_end does not share, so it goes to the source, which names the root after the file
// asked for.
TEST_F(LayoutTest, ASeriesSharesAFileAndASourceAnswersForWhatHasNone) {
    Layouts::main().sources.push_back([](const std::string& file) {
        Node* root = make();
        root->name = file;
        return Layout{root, nullptr};
    });
    write("story.layout", R"({"name": "shared"})");
    write("story_003_2.layout", R"({"name": "own"})");
    const std::pair<const char*, const char*> cases[] = {
        {"story_003_1.csb", "shared"}, {"story_003_2.csb", "own"}, {"story_end.csb", "story_end.csb"}};
    for (const auto& [file, name] : cases) EXPECT_EQ(Layouts::main().load(file).root->name, name);
}

TEST_F(LayoutTest, FilesMayChangeWhileOneIsBuilt) {
    write("b.layout", "{}");
    // Assigned rather than added, so that no source from before can answer first. It writes a file
    // and loads another while the outer load is still under way, so the loader must bear being
    // entered again.
    Layouts::main().sources = {[this](const std::string&) -> Layout {
        write("c.layout", "{}");
        Layouts::main().load("b.csb");
        return {};
    }};
    // The source returns an empty layout, and that comes through as a null root.
    EXPECT_FALSE(Layouts::main().load("missing.csb").root);
}

// The files a and b name each other. The second a is not built; a label with the reason stands
// there under the name of the entry.
TEST_F(LayoutTest, FilesThatIncludeEachOtherEnd) {
    write("b.layout", R"({"children": [{"kind": "file", "name": "a", "file": "a.csb"}]})");
    Node* root = load(R"({"children": [{"kind": "file", "name": "b", "file": "b.csb"}]})").root;
    ASSERT_TRUE(root);
    const auto* inner = root->child("b")->child<Label>("a");
    ASSERT_TRUE(inner);
    EXPECT_NE(inner->text().find("includes itself"), std::string::npos) << inner->text();
}

// The members are set up after the base, so the folder and the scene they need are there. The tree
// carries the names box and lid, which the first track follows as a path; the second track names a
// node the tree lacks, which must not disturb the rest.
struct PlayTest : LayoutTest {
    TimelinePtr timeline = load(R"({"timeline": {"length": 4, "tracks": [
        {"node": ["box", "lid"], "position": [[0, [0, 0]], [4, [40, 8]]], "opacity": [[2, 0], [4, 200], [6, 0]],
         "rotation": [[0, 0], [4, 16, "in"]], "visible": [[0, false], [2, true]]},
        {"node": ["elsewhere"], "rotation": [[0, 5]]}]}})")
                               .timeline;
    Node* tree = scene->add(make());
    Node* lid = nullptr;

    PlayTest() {
        Node* box = tree->add(make());
        box->name = "box";
        lid = box->add(make());
        lid->name = "lid";
    }
};

// The first tick starts the act at frame 0, so three ticks reach frame 2 and five reach frame 4.
// At frame 2 the position is half of (40, 8), and the rotation eased in is 16 * 0.5 * 0.5 = 4.
TEST_F(PlayTest, MovesTheTreeOfAnotherFileByName) {
    // Set to true first, so that the false below can only come from frame 0.
    lid->visible = true;
    int ends = 0;
    tree->run(playFrames(tree, timeline, {0, 4}, false, [&] { ++ends; }));
    EXPECT_FALSE(lid->visible) << "the first frame shows at once";
    ticks(3);
    EXPECT_EQ(lid->position, (Vec2{20, 4}));
    EXPECT_EQ(lid->rotation, 4) << "eased";
    EXPECT_EQ(lid->opacity, 0);
    EXPECT_TRUE(lid->visible);
    EXPECT_EQ(ends, 0);
    ticks(2);
    EXPECT_EQ(lid->position, (Vec2{40, 8}));
    // The next opacity frame, at 6, lies beyond the span and plays no part.
    EXPECT_EQ(lid->opacity, 200);
    EXPECT_EQ(ends, 1);
    ticks(10);
    EXPECT_EQ(ends, 1);
}

// A looped pass over frames 0 to 4 takes five ticks, so 21 ticks hold four ends, at ticks 5, 10,
// 15 and 20. Without a timeline there is nothing to repeat, so even a looped call ends after one
// callback.
TEST_F(PlayTest, CallsBackAtEveryLastFrame) {
    struct {
        const char* what;
        TimelinePtr timeline;
        Timeline::Span span;
        bool loop;
        int calls;
    } const cases[] = {
        {"every pass shows frames 0 to 4, a tick each", timeline, {0, 4}, true, 4},
        {"a still picture goes on for ever, a tick at a time", timeline, {2, 2}, true, 20},
        {"a still picture", timeline, {2, 2}, false, 1},
        {"missing art ends", nullptr, {0, 4}, true, 1},
    };
    for (const auto& [what, moves, span, loop, calls] : cases) {
        int count = 0;
        // The shared name makes each case replace the one before. Otherwise an endless act would
        // go on writing to a count that is gone.
        tree->run(playFrames(tree, moves, span, loop, [&] { ++count; }), "play");
        ticks(21);
        EXPECT_EQ(count, calls) << what;
    }
}

TEST_F(PlayTest, LastFrameMayRemoveTheTreeOrStartAnotherAct) {
    int ends = 0;
    Weak<Node> root = tree;
    // Both acts loop, so only the callbacks can end them. The first, at frame 1, replaces its own
    // running act by using the same name; the second, at frame 2, removes the tree. That makes two
    // ends, and the weak pointer is empty afterwards.
    root->run(playFrames(root, timeline, {0, 1}, true,
                         [&, root] {
                             ++ends;
                             root->run(playFrames(root, timeline, {0, 2}, true,
                                                  [&, root] {
                                                      ++ends;
                                                      root->remove();
                                                  }),
                                       "play");
                         }),
              "play");
    ticks(20);
    EXPECT_EQ(ends, 2);
    EXPECT_FALSE(root);
}

}  // namespace
