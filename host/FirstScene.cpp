/*
 * Builds a scene out of code alone, with balls painted pixel by pixel in place of picture files.
 * It holds a title, a dark band with holes, a clipped window with a turning ball, and a small ball
 * that draws a streak behind it. The two moving parts of the streak run the same endless act side
 * by side.
 */
#include "host/FirstScene.h"

#include "engine/scene/Moves.h"
#include "engine/view/Clip.h"
#include "engine/view/Label.h"
#include "engine/view/Sprite.h"
#include "engine/view/Streak.h"

using namespace engine;

namespace {

/// A ball of one colour, brighter at its upper left.
TexturePtr ball(Color color, int width) {
    Picture picture{width, width, {}};
    const float radius = static_cast<float>(width) / 2;
    for (int y = 0; y < width; ++y) {
        for (int x = 0; x < width; ++x) {
            // The middle of the pixel, measured so that the ball reaches from -1 to 1 both ways.
            const Vec2 place =
                Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f} * (1 / radius) - Vec2{1, 1};
            // Full at (-0.4, -0.4) and weaker by half for each radius away from there: about 0.82
            // in the centre.
            const float light = std::clamp(1.1f - (place + Vec2{0.4f, 0.4f}).length() * 0.5f, 0.0f, 1.0f);
            // The distance to the rim in pixels, which gives a soft edge: half a pixel inside,
            // alpha is 127.
            const float inside = std::clamp((1 - place.length()) * radius, 0.0f, 1.0f);
            const auto lit = [&](uint8_t part) { return static_cast<uint8_t>(static_cast<float>(part) * light); };
            picture.rgba.insert(picture.rgba.end(),
                                {lit(color.r), lit(color.g), lit(color.b), static_cast<uint8_t>(255 * inside)});
        }
    }
    return std::make_shared<Texture>(std::move(picture));
}

Act circle(Weak<Node> node, Vec2 centre, float radius) {
    // Never ends by itself. A round takes about 126 ticks, and y goes half as far as x.
    for (float angle = 0;; angle += 0.05f) {
        node->position = centre + Vec2{std::cos(angle), std::sin(angle) * 0.5f} * radius;
        co_await nextTick();
    }
}

template <class T>
T* at(Vec2 position, T* node) {
    node->position = position;
    return node;
}

}  // namespace

Scene* makeFirstScene() {
    auto* scene = make<Scene>();
    const Vec2 middle = Rect{{}, scene->size}.centre();
    const Vec2 start = middle + Vec2{220, 140};
    const TextStyle title{.size = 64, .outline = {{{90, 40, 20}, 4}}, .shadow = TextStyle::Shadow{}};
    scene->add(make<ColorLayer>(Color{36, 44, 66}, scene->size));
    scene->add(at({middle.x, 1000}, make<Label>("Tessel 영웅의 전투", title)));

    auto* board = scene->add(make<StencilNode>());
    board->add(make<ColorLayer>(Color{0, 0, 0, 130}, Size{scene->size.width, 300}));
    // Three holes, at -216, -72 and 72 from the middle; the next would be at 216, beyond the
    // limit.
    for (float x = middle.x - 216; x < middle.x + 200; x += 144) board->holes.push_back({{x, 42}, {72, 216}});
    board->position = {0, middle.y - 10};

    auto* window = scene->add(at(middle - Vec2{150, 300}, make<ClipNode>(Size{300, 200})));
    window->add(make<ColorLayer>(Color{70, 90, 140}, window->size));
    auto* tile = window->add(at({150, 100}, make<Sprite>(ball({250, 180, 60}, 220))));
    tile->add(at({110, 110}, make<Label>("돌아요!", TextStyle{.size = 50, .color = kBlack})));
    tile->run(rotateBy(tile, 3600, 60));

    auto* trail = scene->add(at(start, make<Streak>(StreakStyle{.color = {90, 200, 255}})));
    auto* spark = scene->add(at(start, make<Sprite>(ball({90, 200, 255}, 40))));
    // Both begin at start, which is where the circle has its angle 0, so neither jumps at the
    // first step.
    for (Node* node : {static_cast<Node*>(trail), static_cast<Node*>(spark)}) {
        node->run(circle(node, middle + Vec2{0, 140}, 220));
    }
    return scene;
}
