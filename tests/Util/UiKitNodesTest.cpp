/*
 * Checks the helpers that place, cut, replace and fit nodes, and two larger users of them: the
 * piece gauge and the graphic option popup. Most tests put nodes with round sizes on the kit's
 * scene, call one helper, and compare the resulting box or scale with numbers worked out by hand.
 * The last test also goes through the main Settings and Textures, whose state outlives a single
 * test.
 */
#include "Classes/Util/GraphicOption.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UILooks.h"
#include "engine/system/Settings.h"
#include "engine/view/Snapshot.h"
#include "tests/Util/UiKit.h"

namespace RV {
namespace {

TEST(Places, AlignmentAndPositionCodes) {
    // One node serves all codes, so each call has to overwrite the anchor that the call before has
    // set.
    Node* node = make();
    // The codes are sums of one part for each axis: 18 is 16 for left and 2 for top, 68 is 64 for
    // right and 4 for the middle. When 1 is in the sum, as in 1 + 2 + 16, the centre wins over the
    // other parts.
    const std::pair<int, Vec2> anchors[] = {{0, {0.5f, 0.5f}}, {36, {0.5f, 0.5f}}, {1 + 2 + 16, {0.5f, 0.5f}},
                                            {18, {0, 1}},      {24, {0, 0}},       {68, {1, 0.5f}},
                                            {40, {0.5f, 0}}};
    for (const auto& [code, anchor] : anchors) {
        setAnchorAlignment(node, Align{code}, {7, 8});
        EXPECT_EQ(node->anchor, anchor) << code;
        EXPECT_EQ(node->position, (Vec2{7, 8}));
    }

    node->size = {100, 40};
    node->scale = {2, 1};
    node->anchor = {0.5f, 0};
    node->position = {200, 300};
    // Scaled, the node is 200 by 40. Its anchor at the middle of the lower edge stands on (200,
    // 300), so it covers x from 100 to 300 and y from 300 to 340, and each code names a corner,
    // the middle of an edge or the centre.
    const std::pair<int, Vec2> points[] = {{1, {100, 340}}, {2, {100, 300}}, {3, {100, 320}},
                                           {4, {200, 340}}, {5, {200, 300}}, {6, {300, 340}},
                                           {7, {300, 320}}, {8, {300, 300}}, {9, {200, 320}}};
    for (const auto& [code, point] : points) EXPECT_EQ(getPos(node, Spot{code}), point) << code;

    // The point less the plain size: 200 - 100 and 300 - 40. With the scale it would be x = 0.
    setAlignment(node, Align::RightTop, {200, 300});
    EXPECT_EQ(node->position, (Vec2{100, 260})) << "by the unscaled size";
}

struct NodeKit : UiKit {
    Sprite* addPicture(const char* name) {
        Sprite* picture = scene->add(Sprite::create(name));
        picture->name = name;
        return picture;
    }
};

TEST_F(NodeKit, GaugeStaysInPlaceHoweverOftenItIsCut) {
    Sprite* bar = addPicture("bar");
    bar->position = {200, 100};
    // The rate is always taken of the whole picture, 100 wide. Were the second cut made from the
    // first, the width would be 12.5 and not 50. The left edge stays at 150.
    setChildGaugeRate(scene, "bar", 0.25f);
    setChildGaugeRate(scene, "bar", 0.5f);
    EXPECT_EQ(bar->box(), (Rect{{150, 80}, {50, 40}}));
}

TEST_F(NodeKit, AReplacedPictureKeepsThePlaceOfTheOldOne) {
    Sprite* old = addPicture("icon");
    old->position = {20, 30};
    old->scale = {0.5f, 0.5f};
    old->tag = 4;
    old->setZ(3);
    // The new picture has to be loaded before the old one is taken out, so that a failure leaves
    // the scene as it was.
    EXPECT_EQ(changeSpriteOfChildNode(scene, "icon", "missing.png"), nullptr);
    ASSERT_EQ(scene->child("icon"), old);

    UISupport::changeResIconSmall(old, Good::Gems);
    // The new sprite is found by the old name, so the name is carried over too. From here on old
    // serves only for comparing addresses.
    const Node* fresh = scene->child("icon");
    ASSERT_TRUE(fresh && fresh != old);
    EXPECT_EQ(fresh->position, (Vec2{20, 30}));
    EXPECT_EQ(fresh->scale, (Vec2{0.5f, 0.5f}));
    EXPECT_EQ(fresh->tag, 4);
    EXPECT_EQ(fresh->z(), 3);
}

TEST_F(NodeKit, ImageInTheShapeOfAMask) {
    Sprite* image = addPicture("image");
    image->anchor = {};
    // The place counts from the corner of the mask: the image covers x from 25 to 125 there.
    image->position = {25, 0};
    Picture leftHalf{100, 40, std::vector<uint8_t>(100 * 40 * 4)};
    // Four bytes make a pixel and the last is its alpha. The mask is opaque for x below 50, so
    // together with the image only 25 to 49 can remain.
    for (size_t pixel = 0; pixel < 100 * 40; ++pixel) leftHalf.rgba[pixel * 4 + 3] = pixel % 100 < 50 ? 255 : 0;
    Node* mask = scene->add(make<Sprite>(std::make_shared<Texture>(leftHalf)));
    mask->position = {300, 400};

    const Sprite* shaped = cutSpriteWithSprite(image, mask);
    EXPECT_EQ(shaped->position, (Vec2{300, 400}));
    EXPECT_EQ(mask->position, (Vec2{300, 400}));
    const auto alphaAt = [&](size_t x) { return shaped->texture()->picture.rgba[x * 4 + 3]; };
    EXPECT_EQ(alphaAt(10), 0) << "beside the image";
    EXPECT_EQ(alphaAt(35), 255);
    EXPECT_EQ(alphaAt(60), 0) << "beside the mask";
}

TEST_F(NodeKit, TextsAndPairsAreFitted) {
    Node* wide = make();
    wide->size = {250, 10};
    // 200 / 250 would be 0.8; the expected 0.72 is nine tenths of that, so some room is left at
    // the sides. A text that is narrow enough is not enlarged.
    UISupport::fitText(wide, 200, true);
    EXPECT_FLOAT_EQ(wide->scale.x, 0.72f);
    Node* narrow = make();
    narrow->size = {150, 10};
    UISupport::fitText(narrow, 200, true);
    EXPECT_FLOAT_EQ(narrow->scale.x, 1);

    Node* button = scene->add(make());
    button->size = {300, 50};
    for (const char* name : {"icon", "amount"}) {
        Node* item = button->add(make());
        item->name = name;
        item->size = {50, 20};
        item->position.y = 25;
    }
    // A name without a child is skipped and takes no room. The two items overlap by 10, so the
    // pair is 90 wide and starts at (300 - 90) / 2 = 105.
    UISupport::caculateCenterOfBtnNode(button, nullptr, {"icon", "missing", "amount"});
    EXPECT_EQ(button->child("icon")->box(), (Rect{{105, 15}, {50, 20}}));
    EXPECT_EQ(button->child("amount")->box(), (Rect{{145, 15}, {50, 20}}));
}

TEST_F(NodeKit, PieceGauge) {
    layouts["card"] = {"nl_Text_percent_unlock", "upgrade_guage_b_bg", "upgrade_guage_b",
                       "upgrade_guage_g_bg",     "upgrade_guage_g",    "upgrade_arrow"};
    Node* gauge = scene->add(Layouts::main().load("card").root);
    gauge->name = "gauge";
    // Both numbers are padded with spaces to the length of the longer one, so 7 of 12 gives "
    // 7/12" and 120 of 7 gives "120/  7". Reaching the need switches from the blue bar to the
    // green one with the arrow; the maximum hides all three, and there the need may be 0.
    const struct {
        int have, need;
        bool maxed;
        const char* text;
        bool blue, green, arrow;
    } cases[] = {{12, 12, false, "12/12", false, true, true},
                 {7, 12, false, " 7/12", true, false, false},
                 {120, 7, false, "120/  7", false, true, true},
                 {0, 0, true, "MAX", false, false, false}};
    for (const auto& expected : cases) {
        UISupport::setPieceGauge(scene, "gauge", expected.have, expected.need, expected.maxed);
        EXPECT_EQ(getChildStr(gauge, "nl_Text_percent_unlock"), expected.text);
        EXPECT_EQ(gauge->child("upgrade_guage_b")->visible, expected.blue) << expected.text;
        EXPECT_EQ(gauge->child("upgrade_guage_g")->visible, expected.green) << expected.text;
        EXPECT_EQ(gauge->child("upgrade_arrow")->visible, expected.arrow) << expected.text;
    }
    // The width still comes from the second case, 7 of 12. The later cases hide the blue bar
    // without resizing it.
    EXPECT_FLOAT_EQ(gauge->child("upgrade_guage_b")->size.width, 100 * 7 / 12.0f);
}

TEST_F(NodeKit, GraphicOptionChosenInItsPopup) {
    layouts["Layer/s_pop_temp_guild.csb"] = {"Button_close_back", "emblem_004_2", "ScrollView_1"};
    layouts["Node/s_pop_temp_detail.csb"] = {"f_Text_list", "btn_list_detail"};
    // Without a stored choice, asking for the option must return 2 and store it as well.
    Settings::main().remove("GRAPHIC_OPTION");
    EXPECT_EQ(UISupport::getGraphicOption(), 2);
    EXPECT_EQ(Settings::main().getInt("GRAPHIC_OPTION"), 2);
    // With option 2 the reduced format lasts from Begin to End.
    UISupport::setPixelFormatBegin(PixelFormat::RGBA4444);
    EXPECT_EQ(Textures::main().format, PixelFormat::RGBA4444);
    UISupport::setPixelFormatEnd();
    EXPECT_EQ(Textures::main().format, PixelFormat::RGBA8888);

    int chosen = 0;
    UISupport::showGraphicOptionPopup(scene, [&] { ++chosen; });
    ticks(2);
    const auto* view = find<ScrollView>(scene, {"GraphicOptionPopup", "popup", "ScrollView_1"});
    const auto rows = view->inner->children();
    ASSERT_EQ(rows.size(), 3u);
    // The y axis points up, so the first row stands above the second and they don't overlap.
    EXPECT_GE(rows[0]->fullBox().bottom(), rows[1]->fullBox().top());
    // A row's first child is the root of its layout, and the button is looked up below that.
    tap(getChild(rows[0]->children()[0], "btn_list_detail"));
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(Settings::main().getInt("GRAPHIC_OPTION"), 1);
    UISupport::setPixelFormatEnd();
    EXPECT_EQ(Textures::main().format, PixelFormat::RGBA4444) << "the other options have one depth for all";
    UISupport::setGraphicOption(UISupport::Low);
}

}  // namespace
}  // namespace RV
