/*
 * Draws small trees of nodes into pictures with snapshot() and compares single pixels with values
 * worked out by hand. Rows of a picture count from the top while positions of nodes count from the
 * bottom, so a test that uses both has to turn y round. Streaks and answers of loadAsync() depend
 * on ticks of the one main Director, and the texture tests share the one main Textures, which they
 * fill from a folder or from sources of their own.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/view/Clip.h"
#include "engine/view/Label.h"
#include "engine/view/Looks.h"
#include "engine/view/Snapshot.h"
#include "engine/view/Sprite.h"
#include "engine/view/Streak.h"
#include "engine/view/Surface.h"

using namespace engine;

namespace {

constexpr Color kBlue{0, 0, 255};

// The bytes lie row by row, four to a pixel: in a picture 20 wide, (5, 15) begins at byte (15 * 20
// + 5) * 4 = 1220. Nothing checks the range, so x and y must lie inside the picture.
Color at(const Picture& picture, int x, int yFromTop) {
    const uint8_t* pixel = &picture.rgba[static_cast<size_t>(yFromTop * picture.width + x) * 4];
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

// Blending rounds to whole steps, so each channel may be off by up to 3. The bytes become ints
// first, so a difference can be negative.
bool isNear(Color a, Color b) {
    const auto close = [](int x, int y) { return std::abs(x - y) <= 3; };
    return close(a.r, b.r) && close(a.g, b.g) && close(a.b, b.b) && close(a.a, b.a);
}

/// Twenty pixels across: red and green above, blue and white below.
TexturePtr quarters() {
    Picture picture{20, 20, {}};
    for (int i = 0; i < 400; ++i) {
        // Pixel 215 is column 15 of row 10, thus right and below, and becomes white.
        const bool right = i % 20 >= 10, below = i >= 200;
        const Color color = below ? (right ? kWhite : kBlue) : (right ? kGreen : kRed);
        picture.rgba.insert(picture.rgba.end(), {color.r, color.g, color.b, color.a});
    }
    return std::make_shared<Texture>(std::move(picture));
}

/// The colours in the middle of the four quarters: upper left, upper right, lower left, lower right.
std::string quartersOf(const Picture& picture, int left, int top) {
    std::string seen;
    // Each point lies in the middle of its quarter, away from the seams where colours could mix. A
    // mixed colour becomes '?' and fails the comparison.
    for (const auto& [x, y] : {std::pair(5, 5), {15, 5}, {5, 15}, {15, 15}}) {
        const Color color = at(picture, left + x, top + y);
        seen += color == kRed ? 'r' : color == kGreen ? 'g' : color == kBlue ? 'b' : color == kWhite ? 'w' : '?';
    }
    return seen;
}

TEST(Sprite, StandsWhereItsAnchorAndTurnsPutIt) {
    struct Case {
        std::string seen;
        float rotation = 0;
        bool flipX = false, flipY = false;
        Vec2 scale{1, 1};
    };
    // A turn by 90 goes clockwise: blue moves from lower left to upper left, and "rgbw" becomes
    // "brwg". The last case flips first ("grwb") and then turns, which gives "wgbr"; the other
    // order would give "rbgw".
    for (const Case& c : {Case{"rgbw"}, Case{"brwg", 90}, Case{"grwb", 0, true}, Case{"bwrg", 0, false, true},
                          Case{"grwb", 0, false, false, {-1, 1}}, Case{"wgbr", 90, true}}) {
        auto* sprite = make<Sprite>(quarters());
        sprite->position = {30, 15};
        sprite->rotation = c.rotation;
        sprite->flipX = c.flipX;
        sprite->flipY = c.flipY;
        sprite->scale = c.scale;
        const Picture seen = snapshot(*sprite, {60, 40});
        // A 20 by 20 sprite with its middle at (30, 15) reaches from 20 to 40 across and from 5 to
        // 25 upwards. In a picture 40 high, its top row is therefore 40 - 25 = 15.
        EXPECT_EQ(quartersOf(seen, 20, 15), c.seen);
        // These points lie two pixels or so outside of each side. Alpha is never negative, so the
        // sum is 0 only if all four are empty.
        EXPECT_EQ(at(seen, 18, 25).a + at(seen, 42, 25).a + at(seen, 30, 13).a + at(seen, 30, 37).a, 0);
    }
}

TEST(Sprite, ShowsOnlyItsRegion) {
    auto* sprite = make<Sprite>(quarters());
    // With the anchor at zero the lower left corner lies on the origin, so the region starts at
    // column 0 of the picture.
    sprite->anchor = {};
    sprite->setRegion({{10, 0}, {10, 20}});
    const Picture seen = snapshot(*sprite, {20, 20});
    EXPECT_EQ(at(seen, 1, 5), kGreen);
    EXPECT_EQ(at(seen, 8, 15), kWhite);
    // The region is 10 wide, so column 11 is already beside it; the rest of the texture must not
    // show there.
    EXPECT_EQ(at(seen, 11, 5).a, 0);
}

TEST(Canvas, ColoursAndOpacitiesMultiplyDownTheTree) {
    auto* parent = make<Node>();
    parent->color = {255, 128, 0};
    parent->opacity = 128;
    parent->add(make<ColorLayer>(Color{128, 255, 255, 128}, Size{10, 10}));
    // Red is 255 * 128 / 255 = 128, green 128 * 255 / 255 = 128, and alpha 128 * 128 / 255 = 64.
    // The colour in the picture is not multiplied by its alpha.
    EXPECT_TRUE(isNear(at(snapshot(*parent, {10, 10}), 5, 5), {128, 128, 0, 64}));

    auto* onWhite = make<Node>();
    onWhite->add(make<ColorLayer>(kWhite, Size{10, 10}));
    parent->moveTo(onWhite);
    // Alpha 64 is about a quarter: red and green become 128 * 0.25 + 255 * 0.75 = 223, and blue,
    // which adds nothing, 191.
    EXPECT_TRUE(isNear(at(snapshot(*onWhite, {10, 10}), 5, 5), {223, 223, 191, 255}));
}

TEST(Canvas, ClipsNestAndEnd) {
    auto* root = make<Node>();
    auto* outer = root->add(make<ClipNode>(Size{20, 40}));
    // The outer box spans 0 to 20 across, the inner one 10 to 50 across and 10 to 30 upwards. Red
    // may show only where both meet, 10 to 20 across.
    auto* inner = outer->add(make<ClipNode>(Size{40, 20}));
    inner->position = {10, 10};
    inner->add(make<ColorLayer>(kRed, Size{40, 40}));
    // This lies outside of both boxes, so it would vanish if a clip stayed in force after its
    // node.
    root->add(make<ColorLayer>(kBlue, Size{5, 5}))->position = {35, 35};
    const Picture seen = snapshot(*root, {40, 40});
    EXPECT_EQ(at(seen, 15, 20), kRed);
    EXPECT_EQ(at(seen, 25, 20).a, 0) << "outside of the outer box";
    EXPECT_EQ(at(seen, 15, 5).a, 0) << "outside of the inner box";
    EXPECT_EQ(at(seen, 37, 2), kBlue) << "after the clips";
}

TEST(StencilNode, CoversEachPointOnceExceptInItsHoles) {
    auto* mask = make<StencilNode>();
    mask->position = {5, 5};
    // The first two holes share an edge and the third overlaps both, so neither a seam nor a
    // double cut may show.
    mask->holes = {{{0, 0}, {10, 10}}, {{10, 0}, {10, 10}}, {{5, 5}, {10, 10}}};
    // With alpha 100, a point that is drawn twice would come out near 161. The layer reaches from
    // -15 to 45 in the picture and so covers all of it.
    mask->add(make<ColorLayer>(Color{255, 0, 0, 100}, Size{60, 60}))->position = {-20, -20};
    const Picture seen = snapshot(*mask, {40, 40});
    for (int y = 0; y < 40; ++y) {
        for (int x = 0; x < 40; ++x) {
            // This is the middle of the pixel in the mask's own coordinates: pixel (5, 34) gives
            // (5.5, 5.5) - (5, 5) = (0.5, 0.5), in the first hole. Middles never fall on an edge
            // of a hole.
            const Vec2 point = Vec2{static_cast<float>(x) + 0.5f, 39.5f - static_cast<float>(y)} - mask->position;
            const bool isHole =
                std::any_of(mask->holes.begin(), mask->holes.end(), [=](auto& hole) { return hole.contains(point); });
            ASSERT_NEAR(at(seen, x, y).a, isHole ? 0 : 100, 1) << x << ", " << y;
        }
    }
}

TEST(Streak, FadesBehindItsPosition) {
    auto* scene = make<Scene>();
    Director::main().replaceScene(scene);
    auto* streak = scene->add(make<Streak>(StreakStyle{.fade = 0.5f, .width = 10, .color = kRed}));
    const auto tick = [&] {
        Director::main().tick();
        return snapshot(*streak, {100, 20});
    };
    streak->position = {10, 10};
    for (; streak->position.x < 90; streak->position.x += 4) tick();
    const Picture moving = tick();
    // The streak has come from the left, so the point at 80 is younger than the one at 40 and has
    // faded less.
    EXPECT_GT(at(moving, 80, 10).a, at(moving, 40, 10).a);
    EXPECT_GT(at(moving, 40, 10).a, 0);
    // A stroke 10 wide around y = 10 ends at 15, and row 2 of 20 lies at 17.5.
    EXPECT_EQ(at(moving, 40, 2).a, 0) << "wider than its stroke";
    // The streak stands still from here on, so no fresh points replace the ones that fade.
    for (int i = 0; i < 31; ++i) tick();
    EXPECT_EQ(at(tick(), 80, 10).a, 0);
    // The Director outlives the test, so an empty scene takes the place of the one with the
    // streak.
    Director::main().replaceScene(make<Scene>());
    Director::main().tick();
}

TEST(Surface, ShowsTheWholeAreaInTheMiddle) {
    Surface surface({300, 100});
    // An area of 50 by 50 fits into 300 by 100 at twice its size, which puts it at columns 100 to
    // 200.
    surface.clear(kBlue, {50, 50});
    // The rectangle reaches 50 units beyond the area on both sides. Column 50 corresponds to x =
    // -25 and would be red if the fill were not cut at the area.
    surface.fill({{-50, 0}, {150, 25}}, kRed);
    const Picture seen = surface.picture();
    EXPECT_EQ(at(seen, 150, 75), kRed);
    EXPECT_EQ(at(seen, 150, 25), kBlue);
    EXPECT_EQ(at(seen, 50, 75), kBlue) << "beside the area";
    // The fractions count from the upper left of the surface: 0.75 down is row 75, 25 pixels above
    // the bottom, thus 12.5 units.
    EXPECT_EQ(surface.pointAt({0.5f, 0.75f}), (Vec2{25, 12.5f}));
}

TEST(Looks, ChangeWithWhateverShows) {
    auto* root = make<ClipNode>(Size{40, 40});
    auto* label = root->add(make<Label>("9"));
    const auto looks = [=] {
        Looks looks(1);
        root->visit(looks);
        return looks;
    };
    Looks before = looks();
    // Without a change two visits must agree, or the differences below would prove nothing.
    EXPECT_EQ(looks(), before);
    const std::function<void()> changes[] = {[=] { label->setText("8"); }, [=] { label->position.x = 1; },
                                             [=] { label->opacity = 9; }, [=] { root->size.width = 30; },
                                             [=] { label->visible = false; }};
    for (size_t i = 0; i < std::size(changes); ++i) {
        changes[i]();
        EXPECT_FALSE(looks() == before) << i;
        // The changes pile up, so each one is compared with the state just before it, not with the
        // first.
        before = looks();
    }
}

TEST(StillNode, LooksLikeItsChildren) {
    const auto draw = [](Node* parent) {
        auto* root = make();
        root->add(make<ColorLayer>(kWhite, Size{40, 50}));
        root->add(parent)->position = {20, 20};
        auto* sprite = parent->add(make<Sprite>(quarters()));
        sprite->rotation = 90;
        sprite->opacity = 153;
        // The layer overlaps the sprite, both are translucent, and both reach left of and below
        // the parent's origin. Drawing them together first must still blend as drawing them one by
        // one does.
        parent->add(make<ColorLayer>(Color{0, 255, 0, 100}, Size{10, 20}))->position = {-15, 3};
        return snapshot(*root, {40, 50});
    };
    const Picture plain = draw(make()), still = draw(make<StillNode>());
    for (int i = 0; i < 40 * 50; ++i) ASSERT_TRUE(isNear(at(still, i % 40, i / 40), at(plain, i % 40, i / 40))) << i;
}

TEST(Snapshot, CutsAnImageToTheShapeOfAMask) {
    const Picture mask{2, 1, {9, 9, 9, 255, 9, 9, 9, 0}}, image{1, 2, {1, 2, 3, 200, 4, 5, 6, 255}};
    // The result has the mask's size, 2 by 1, so the image's second row is lost. Only the mask's
    // alpha counts: 255 keeps the pixel's 200, and 0 clears the right one.
    EXPECT_EQ(cut(image, mask).rgba, (std::vector<uint8_t>{1, 2, 3, 200, 0, 0, 0, 0}));
}

TEST(Label, HasTheSizeOfItsText) {
    const Size word = make<Label>("hero", TextStyle{.size = 30})->size;
    EXPECT_NEAR(word.height, 30, 10);
    const Size lines = make<Label>("hero\nhero hero", TextStyle{.size = 30})->size;
    EXPECT_EQ(lines.height, word.height * 2);
    EXPECT_GT(lines.width, word.width * 2);
    // Lines must break at spaces, between Chinese characters without any, and even within a single
    // long word. The label then has the width of its style, not that of its longest line.
    for (const char* text : {"hero hero hero", "영웅의 영웅의 영웅의", "英雄英雄英雄", "heroherohero"}) {
        const Size wrapped = make<Label>(text, TextStyle{.size = 30, .width = word.width * 1.3f})->size;
        EXPECT_GT(wrapped.height, word.height) << text;
        EXPECT_NEAR(wrapped.width, word.width * 1.3f, 1) << text;
    }
    const TextStyle narrow{.size = 30, .width = word.width};
    EXPECT_EQ(make<Label>("hero ", narrow)->size, word) << "a space at the end begins no new line";
}

TEST(Label, DrawsKoreanLettersOutlinesAndShadows) {
    const auto draw = [](const std::string& text, TextStyle style = {}) { return drawText(text, style)->picture.rgba; };
    // A code point for private use, so its drawing shows what appears for a letter that the font
    // lacks.
    const auto missingLetter = draw("\uE123");
    EXPECT_NE(draw("가"), missingLetter);
    EXPECT_NE(draw("가"), draw("나"));
    // This compares pointers: the same text in the same style has to give the very same texture.
    EXPECT_EQ(drawText("가", {}), drawText("가", {})) << "drawn once";

    auto* label =
        make<Label>("l", TextStyle{.size = 60, .color = kRed, .outline = {{kGreen, 4}}, .shadow = {{kBlue, {12, 0}}}});
    label->position = {50, 50};
    std::string colours;
    const Picture seen = snapshot(*label, {100, 100});
    for (int x = 0; x < 100; ++x) {
        const Color color = at(seen, x, 50);
        // Pixels on soft edges have mixed colours and are skipped, and repeats count once. Left to
        // right, that leaves outline, letter, outline and the shadow that sticks out on the right.
        const char letter = color == kRed ? 'r' : color == kGreen ? 'g' : color == kBlue ? 'b' : ' ';
        if (letter != ' ' && (colours.empty() || colours.back() != letter)) colours += letter;
    }
    EXPECT_EQ(colours, "grgb");
}

TEST(Label, LettersThatGrowToWholePixelsAreNotCutOff) {
    const Picture& drawn = drawText("HHHHHHHHHHHHHHHHHHHHHHHHHHHHHHHH", {.size = 22}, 1.3f)->picture;
    int inked = 0;
    // Byte y * width * 4 - 1 is the alpha of the last pixel in row y - 1: byte 39 for y = 1 and a
    // width of 10. Ink in the last column would mean a letter that was cut.
    for (int y = 1; y <= drawn.height; ++y) inked += drawn.rgba[static_cast<size_t>(y * drawn.width) * 4 - 1] > 0;
    EXPECT_EQ(inked, 0);
}

/// Pictures in a folder of their own, as far as the tests need them.
struct TexturesTest : testing::Test {
    TexturesTest() {
        std::filesystem::create_directories(folder);
        Files::main().addSearchPath(folder, true);
        // Three pixels across and two down.
        std::ofstream(folder + "six.ppm") << "P6 3 2 255\n"
                                          << "aaabbbcccdddeeefff";
    }
    ~TexturesTest() override { std::filesystem::remove_all(folder); }
    // Reads the red byte of each pixel. In six.ppm all three bytes of a pixel are the same letter,
    // so the picture reads "abcdef", row by row.
    static std::string letters(const Picture& picture) {
        std::string seen;
        for (size_t i = 0; i < picture.rgba.size(); i += 4) seen += static_cast<char>(picture.rgba[i]);
        return seen;
    }
    // The process number keeps test programs that run at the same time out of each other's
    // folders.
    const std::string folder = testing::TempDir() + "view" + std::to_string(getpid()) + "/";
    Textures& textures = Textures::main();
};

TEST_F(TexturesTest, FilesComeBeforeSourcesAndNothingBeforeNull) {
    EXPECT_EQ(textures.load("none.png"), nullptr);
    EXPECT_EQ(Sprite::create("none.png"), nullptr);
    EXPECT_EQ(Sprite::createFromFrame("none.png"), nullptr);

    std::ofstream(folder + "broken.png") << "no picture";
    textures.sources.push_back([](const std::string& name) -> std::optional<Picture> {
        if (name == "none.png") return {};
        return Picture{1, 1, {'s', 0, 0, 255}};
    });
    // The source would answer "s" for this name too, so the letters show that the file wins. A
    // file that cannot be read as a picture, as below, leaves the name to the source.
    EXPECT_EQ(letters(textures.load("six.ppm")->picture), "abcdef");
    EXPECT_EQ(letters(textures.load("broken.png")->picture), "s");
    EXPECT_EQ(textures.load("none.png"), nullptr);
}

TEST_F(TexturesTest, FewerColoursOnDemand) {
    textures.format = PixelFormat::RGBA4444;
    // Four bits leave only the first hexadecimal digit, 6, which is doubled to 0x66 when widened
    // again, the letter 'f'.
    EXPECT_EQ(letters(textures.load("six.ppm")->picture), "ffffff") << "0x61 to 0x66 are all 0x66";
}

TEST_F(TexturesTest, LoadsOnAnotherThreadAndAnswersInALaterTick) {
    std::vector<TexturePtr> answers;
    for (const char* name : {"six.ppm", "none.png"}) {
        textures.loadAsync(name, [&](TexturePtr texture) { answers.push_back(texture); });
    }
    while (textures.isLoading()) std::this_thread::yield();
    // Loading is over, but the answers wait for a tick, so callbacks never run on the loading
    // thread.
    EXPECT_TRUE(answers.empty());
    Director::main().tick();
    EXPECT_EQ(answers, (std::vector<TexturePtr>{textures.load("six.ppm"), nullptr}));
    // Without this, the comparison above would also hold if both were null.
    EXPECT_NE(answers.at(0), nullptr);
}

TEST_F(TexturesTest, MakesRoomWithWhatNobodyShowsAndHasNotAskedForInLong) {
    std::string drawn;
    textures.sources.push_back([&drawn](const std::string& name) {
        drawn += name;
        return Picture{1, 1, {0, 0, 0, 255}};
    });
    const auto shown = textures.load("shown ");
    for (const char* name : {"old ", "new "}) {
        // The ticks between the loads make "old " older than "new ".
        Director::main().tick();
        textures.load(name);
    }
    // There is room for two pictures of one pixel, four bytes each. "shown " is the oldest but
    // still held by the test, so "old " has to go and is the only one drawn again.
    textures.makeRoom(2 * 4);
    for (const char* name : {"shown ", "new ", "old "}) textures.load(name);
    EXPECT_EQ(drawn, "shown old new old ");
}

TEST_F(TexturesTest, SheetsGiveTheirFramesUpright) {
    std::ofstream(folder + "sheet.plist") << R"(<?xml version="1.0"?><plist><dict>
        <key>frames</key><dict>
            <key>plain</key><dict><key>frame</key><string>{{1,0},{2,2}}</string><key>rotated</key><false/></dict>
            <key>turned</key><dict><key>frame</key><string>{{0,0},{2,3}}</string><key>rotated</key><true/></dict>
            <key>outside</key><dict><key>frame</key><string>{{2,0},{2,2}}</string></dict>
        </dict>
        <key>metadata</key><dict><key>frame</key><string>{{0,0},{9,9}}</string></dict>
    </dict></plist>)";
    ASSERT_TRUE(textures.loadSheet("sheet.plist", "six.ppm"));
    EXPECT_FALSE(textures.loadSheet("none.plist", "six.ppm"));
    EXPECT_EQ(textures.frame("plain")->region, (Rect{{1, 0}, {2, 2}}));
    textures.makeRoom(0);
    // The frame is 2 wide and 3 high when upright, and lies turned clockwise over all of abc/def.
    // Turned back, the right column cf becomes the top row, followed by be and ad.
    EXPECT_EQ(letters(textures.frame("turned")->texture->picture), "cfbead") << "its sheet is read again";
    // It would need columns 2 and 3 of a sheet that is three pixels wide, so there is no frame
    // until a source has a picture of that name.
    EXPECT_FALSE(textures.frame("outside"));
    textures.sources.push_back([](const std::string&) { return Picture{1, 1, {0, 0, 0, 255}}; });
    EXPECT_TRUE(textures.frame("outside")) << "a picture of its own";
}

}  // namespace
