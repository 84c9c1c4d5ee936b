/*
 * Draws textured or plain quads through an SDL renderer, into memory or a window. clear sets the
 * map, the density and the first clip, and has to run before anything is drawn or clipped; the
 * constructor for memory calls it, openWindow leaves it to the caller. Textures are uploaded when
 * first drawn and carry the result with them for as long as the same renderer draws them. Clips
 * form a stack in which each one lies within the one below.
 */
#include "engine/view/Surface.h"

#include <SDL.h>

#include <algorithm>
#include <cassert>
#include <filesystem>
#include <vector>

#include "engine/system/Log.h"

namespace engine {

namespace {

constexpr float kRoomForFrame = 0.95f;
constexpr auto kPixels = SDL_PIXELFORMAT_ARGB8888;  // what drawing without a graphics card is quickest with

using Renderer = std::shared_ptr<SDL_Renderer>;

/// A texture as its renderer holds it. The renderer takes all of them along when it goes.
struct Uploaded {
    // Weak, so that a texture which outlives its surface neither keeps the renderer alive nor
    // destroys what went with it.
    std::weak_ptr<SDL_Renderer> renderer;
    SDL_Texture* texture = nullptr;
    ~Uploaded() {
        if (!renderer.expired()) SDL_DestroyTexture(texture);
    }
};

bool hasGraphicsCard() {
    // With an error code the check answers false on failure instead of throwing.
    std::error_code unknown;
    return std::filesystem::exists("/dev/dri/renderD128", unknown);
}

SDL_Texture* upload(const Renderer& renderer, const Texture& texture) {
    // What another renderer uploaded is of no use here; the texture is then uploaded anew, which
    // replaces the earlier upload.
    if (auto* ready = static_cast<Uploaded*>(texture.drawn.get()); ready && ready->renderer.lock() == renderer) {
        return ready->texture;
    }
    const Picture& picture = texture.picture;
    SDL_Texture* fresh =
        SDL_CreateTexture(renderer.get(), kPixels, SDL_TEXTUREACCESS_STATIC, picture.width, picture.height);
    if (!fresh) {
        logOnce(std::string("No room for a texture: ") + SDL_GetError());
        return nullptr;
    }
    const int row = picture.width * 4;
    std::vector<uint8_t> pixels(picture.rgba.size());
    // Both formats take four bytes a pixel, so one row length serves for source and target.
    SDL_ConvertPixels(picture.width, picture.height, SDL_PIXELFORMAT_RGBA32, picture.rgba.data(), row, kPixels,
                      pixels.data(), row);
    SDL_UpdateTexture(fresh, nullptr, pixels.data(), row);
    SDL_SetTextureBlendMode(fresh, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(fresh, texture.smooth ? SDL_ScaleModeLinear : SDL_ScaleModeNearest);
    texture.drawn = std::shared_ptr<Uploaded>(new Uploaded{renderer, fresh});
    return fresh;
}

/// Blending on a clear ground leaves colours multiplied by their alpha.
void divideByAlpha(std::vector<uint8_t>& rgba) {
    for (size_t pixel = 0; pixel < rgba.size(); pixel += 4) {
        const int alpha = rgba[pixel + 3];
        if (alpha == 0 || alpha == 255) continue;
        for (size_t part = pixel; part < pixel + 3; ++part) {
            // Rounds to the nearest: 64 at alpha 128 becomes (16320 + 64) / 128 = 128. The limit
            // of 255 catches colours that rounding left above their alpha.
            rgba[part] = static_cast<uint8_t>(std::min(255, (rgba[part] * 255 + alpha / 2) / alpha));
        }
    }
}

}  // namespace

struct Surface::Backend {
    // Members go in reverse order, so the renderer is destroyed before the window or memory it
    // draws into.
    std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> memory{nullptr, SDL_FreeSurface};
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> window{nullptr, SDL_DestroyWindow};
    Renderer renderer;
    std::vector<SDL_Rect> clips;  // the first is the whole area
};

Surface::Surface(std::unique_ptr<Backend> backend) : backend_(std::move(backend)) {}

Surface::Surface(Size pixels) : Surface(std::make_unique<Backend>()) {
    backend_->memory.reset(SDL_CreateRGBSurfaceWithFormat(0, static_cast<int>(pixels.width),
                                                          static_cast<int>(pixels.height), 32, kPixels));
    backend_->renderer = {SDL_CreateSoftwareRenderer(backend_->memory.get()), SDL_DestroyRenderer};
    clear(kClear, pixels);
}

std::unique_ptr<Surface> Surface::openWindow(const std::string& title, Size size) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return nullptr;
    // What the library resorts to when it finds no display.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) return nullptr;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) == 0) {
        // A window of 2000 by 1000 in a room of 1000 by 800 has a fit of 0.5 and opens at 950 by
        // 475, which leaves space for its frame. One that fits keeps its size.
        const float fit = std::min(static_cast<float>(room.w) / size.width, static_cast<float>(room.h) / size.height);
        if (fit < 1) size = {size.width * fit * kRoomForFrame, size.height * fit * kRoomForFrame};
    }
    auto backend = std::make_unique<Backend>();
    backend->window.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                           static_cast<int>(size.width), static_cast<int>(size.height),
                                           SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
    if (!backend->window) return nullptr;
    // OpenGL would be there without a card, too, but takes several times as long as plain pixels.
    const bool hasCard = hasGraphicsCard();
    // Keeps SDL from passing the finished pixels through an accelerated renderer after all.
    if (!hasCard) SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    const Uint32 kind = hasCard ? SDL_RENDERER_PRESENTVSYNC : SDL_RENDERER_SOFTWARE;
    backend->renderer = {SDL_CreateRenderer(backend->window.get(), -1, kind), SDL_DestroyRenderer};
    if (!backend->renderer) return nullptr;
    return std::unique_ptr<Surface>(new Surface(std::move(backend)));
}

Surface::~Surface() = default;

Size Surface::size() const {
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(backend_->renderer.get(), &width, &height);
    // At least one pixel each way, even if the query fails, so that the scale worked out from it
    // is never zero.
    return {static_cast<float>(std::max(1, width)), static_cast<float>(std::max(1, height))};
}

void Surface::clear(Color color, Size area) {
    SDL_SetRenderDrawColor(backend_->renderer.get(), color.r, color.g, color.b, color.a);
    SDL_RenderClear(backend_->renderer.get());

    const Size pixels = size();
    // The smaller scale shows the whole area, centred between margins. For 1280 by 800 on 1920 by
    // 1080 pixels it is 1.35, which leaves 96 pixels at the left and right.
    density_ = std::min(pixels.width / area.width, pixels.height / area.height);
    const Vec2 margin = (Vec2(pixels) - Vec2(area) * density_) * 0.5f;
    // The scene's y grows upwards, the screen's downwards.
    map_ = {density_, 0, 0, -density_, margin.x, pixels.height - margin.y};
    // The old clips have to go first, or the new area would be cut down to the latest of them.
    backend_->clips.clear();
    clip({{}, area});
}

// Takes a share of the surface counted from its upper left, 0 to 1 each way, back to a point in
// the scene.
Vec2 Surface::pointAt(Vec2 share) const {
    return map_.inverse()(share * Vec2(size()));
}

void Surface::show() {
    SDL_RenderPresent(backend_->renderer.get());
}

Picture Surface::picture() const {
    Picture picture{static_cast<int>(size().width), static_cast<int>(size().height), {}};
    picture.rgba.resize(static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height) * 4);
    SDL_RenderReadPixels(backend_->renderer.get(), nullptr, SDL_PIXELFORMAT_RGBA32, picture.rgba.data(),
                         picture.width * 4);
    divideByAlpha(picture.rgba);
    return picture;
}

void Surface::quad(const Texture* texture, const std::array<Corner, 4>& corners) {
    // Nothing could show, so even the upload is spared.
    if (SDL_RectEmpty(&backend_->clips.back())) return;
    SDL_Texture* uploaded = texture ? upload(backend_->renderer, *texture) : nullptr;
    if (texture && !uploaded) return;
    const Vec2 whole = texture ? Vec2(texture->size()) : Vec2{1, 1};
    // SDL wants places in a texture as shares from 0 to 1: x = 32 in a width of 128 is 0.25.
    const auto share = [](float part, float all) { return std::clamp(part / all, 0.0f, 1.0f); };

    SDL_Vertex vertices[4];
    for (size_t i = 0; i < 4; ++i) {
        const Vec2 point = map_(corners[i].point);
        const Color color = corners[i].color * tint_;
        vertices[i] = {{point.x, point.y},
                       {color.r, color.g, color.b, color.a},
                       {share(corners[i].source.x, whole.x), share(corners[i].source.y, whole.y)}};
    }
    SDL_Renderer* renderer = backend_->renderer.get();
    SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
    // The corners go round the quad, so both triangles share the diagonal from 0 to 2.
    constexpr int kTriangles[] = {0, 1, 2, 0, 2, 3};
    const auto draw = [&](const int* indices, int count) {
        SDL_RenderGeometry(renderer, uploaded, vertices, 4, indices, count);
    };
    // Two triangles at once may be drawn as a plain box, which goes wrong for a picture on its side.
    if (vertices[0].position.y == vertices[1].position.y) return draw(kTriangles, 6);
    draw(kTriangles, 3);
    draw(kTriangles + 3, 3);
}

void Surface::clip(Rect box) {
    // The map turns y over, so the mapped box's bottom, its smaller y, is the upper edge on the
    // screen.
    const Rect mapped = map_.boxAround(box);
    const auto pixel = [](float way) { return static_cast<int>(std::lround(way)); };
    // Neighbouring boxes share their rounded edge, so that nothing shows between them.
    const int left = pixel(mapped.left()), top = pixel(mapped.bottom());
    // The size comes from the rounded edges: from 10.4 to 20.6 it is 21 - 10 = 11, and a neighbour
    // starting at 20.6 begins at 21.
    SDL_Rect next{left, top, pixel(mapped.right()) - left, pixel(mapped.top()) - top};
    // A box wholly outside the current clip leaves an empty one, which quad checks for.
    if (!backend_->clips.empty()) SDL_IntersectRect(&next, &backend_->clips.back(), &next);
    backend_->clips.push_back(next);
    SDL_RenderSetClipRect(backend_->renderer.get(), &backend_->clips.back());
}

// Brings back the clip that was in force before. The one set by clear has to stay.
void Surface::unclip() {
    backend_->clips.pop_back();
    assert(!backend_->clips.empty() && "every unclip has its clip");
    SDL_RenderSetClipRect(backend_->renderer.get(), &backend_->clips.back());
}

}  // namespace engine
