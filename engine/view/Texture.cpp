/*
 * Decodes pictures, keeps them as textures by name and finds the frames of sheets in them. load
 * asks the kept textures first, then the files, then the sources; frame goes through load for a
 * sheet as well as for a single picture. The maps are touched on the main thread, while the worker
 * of loadAsync only decodes and posts its result back. find and keep note the time, by which
 * makeRoom chooses what to drop.
 */
#include "engine/view/Texture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>

#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/system/Worker.h"
#include "engine/view/Sheet.h"

namespace engine {

namespace {

std::optional<Picture> decode(const std::string& name) {
    const auto bytes = Files::main().read(name);
    if (!bytes) return {};
    // Runs once, whichever thread comes first: load decodes on its caller's thread, loadAsync on
    // the worker.
    [[maybe_unused]] static const int ready = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    const auto free = [](SDL_Surface* surface) { SDL_FreeSurface(surface); };
    using Pixels = std::unique_ptr<SDL_Surface, decltype(free)>;
    // The 1 lets SDL close its reader; the bytes stay ours and have to outlive the call.
    const Pixels loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size())), 1));
    const Pixels pixels(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!pixels) return {};

    Picture picture{pixels->w, pixels->h, {}};
    const size_t row = static_cast<size_t>(pixels->w) * 4;
    picture.rgba.resize(row * static_cast<size_t>(pixels->h));
    // Row by row, because SDL may pad its rows: the pitch can be more than width times 4.
    for (int y = 0; y < pixels->h; ++y) {
        std::memcpy(&picture.rgba[row * static_cast<size_t>(y)],
                    static_cast<uint8_t*>(pixels->pixels) + y * pixels->pitch, row);
    }
    return picture;
}

TexturePtr makeTexture(Picture picture, PixelFormat format) {
    if (format == PixelFormat::RGBA4444) {
        // Keeps the upper four bits and spreads them over the full range again: 156 becomes 9 * 17
        // = 153, and 255 stays 255. The picture still takes four bytes a pixel.
        for (uint8_t& part : picture.rgba) part = static_cast<uint8_t>((part >> 4) * 17);
    }
    return std::make_shared<Texture>(std::move(picture));
}

/// A frame that lies on its right side, upright.
Picture upright(const Picture& sheet, const Rect& region) {
    // Rows count from the top, so bottom(), the smaller y, is the upper edge. The region has the
    // upright size. Of a frame 2 wide and 3 high, the upper left pixel comes from column left + 2
    // of row top, and the next one to its right from the row below.
    const int left = static_cast<int>(region.left()), top = static_cast<int>(region.bottom());
    Picture picture{static_cast<int>(region.size.width), static_cast<int>(region.size.height), {}};
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const auto* pixel =
                &sheet.rgba[static_cast<size_t>((top + x) * sheet.width + left + picture.height - 1 - y) * 4];
            picture.rgba.insert(picture.rgba.end(), pixel, pixel + 4);
        }
    }
    return picture;
}

// Has to hold before upright, which reads the sheet without a check. A turned frame of 30 by 50
// takes up 50 by 30 there.
bool liesIn(const Texture& sheet, const Rect& region, bool turned) {
    const Size size = region.size;
    const Rect taken{region.origin, turned ? Size{size.height, size.width} : size};
    return size.width >= 1 && size.height >= 1 && taken.left() >= 0 && taken.bottom() >= 0 &&
           taken.right() <= sheet.size().width && taken.top() <= sheet.size().height;
}

std::optional<Frame> whole(const TexturePtr& texture) {
    if (!texture) return {};
    return Frame{texture, {{}, texture->size()}};
}

}  // namespace

Textures& Textures::main() {
    // Never destroyed: nodes with static lifetime still hold its textures at exit.
    static Textures& instance = *new Textures;
    return instance;
}

TexturePtr Textures::find(const std::string& name) {
    const auto known = textures_.find(name);
    if (known == textures_.end()) return nullptr;
    known->second.lastAsked = Clock::main().now();
    return known->second.texture;
}

TexturePtr Textures::keep(const std::string& name, TexturePtr texture) {
    // Takes the place of an older texture of that name; whoever holds the old one keeps it.
    textures_[name] = {texture, Clock::main().now()};
    return texture;
}

TexturePtr Textures::load(const std::string& name) {
    if (TexturePtr known = find(name)) return known;
    std::optional<Picture> picture = decode(name);
    // Stops at the first source that has it. A failure is not kept, so the next call searches
    // again.
    for (auto source = sources.begin(); !picture && source != sources.end(); ++source) picture = (*source)(name);
    if (!picture) {
        logOnce("No picture " + name);
        return nullptr;
    }
    return keep(name, makeTexture(std::move(*picture), format));
}

void Textures::loadAsync(const std::string& name, std::function<void(TexturePtr)> done) {
    Director& director = Director::main();
    // When the worker found no file, load tries once more here, and so the sources are asked on
    // the main thread too.
    const auto answer = [this, name, done = std::move(done)] { done(load(name)); };
    if (textures_.contains(name)) return director.runOnMainThread(answer);

    static Worker decoder;
    ++loading_;
    // Takes the format as it is now; a later change does not reach a picture already under way.
    decoder.run([this, &director, name, answer, format = format] {
        auto picture = decode(name);
        const TexturePtr texture = picture ? makeTexture(std::move(*picture), format) : nullptr;
        director.runOnMainThread([this, name, answer, texture] {
            // Somebody may have loaded it in the meantime. The first one stays, so that all share
            // one texture.
            if (texture && !find(name)) keep(name, texture);
            answer();
        });
        // Only after the result is posted: once nothing is loading, every answer is at least in
        // the queue.
        --loading_;
    });
}

bool Textures::loadSheet(const std::string& list, const std::string& picture) {
    const auto file = Files::main().read(list);
    if (!file || !load(picture)) return false;
    for (const SheetEntry& entry : readSheet(*file)) places_[entry.name] = {picture, entry.region, entry.turned};
    return true;
}

std::optional<Frame> Textures::frame(const std::string& name) {
    const auto place = places_.find(name);
    // A turned one becomes a picture of its own.
    if (place == places_.end() || (place->second.turned && find(name))) return whole(load(name));
    const auto& [picture, region, turned] = place->second;
    // Brings back a sheet that makeRoom dropped, and marks it as just asked for.
    const TexturePtr sheet = load(picture);
    if (!sheet) return {};
    if (!liesIn(*sheet, region, turned)) {
        logOnce("Frame " + name + " lies outside of " + picture);
        return whole(load(name));
    }
    if (!turned) return Frame{sheet, region};
    return whole(keep(name, std::make_shared<Texture>(upright(sheet->picture, region))));
}

void Textures::makeRoom(size_t bytes) {
    size_t held = 0;
    std::vector<std::map<std::string, Kept>::iterator> unseen;
    for (auto entry = textures_.begin(); entry != textures_.end(); ++entry) {
        held += entry->second.texture->picture.rgba.size();
        // A count of 1 means that only this map holds it. Textures in use count towards held but
        // are never dropped, so the total may stay above the limit.
        if (entry->second.texture.use_count() == 1) unseen.push_back(entry);
    }
    std::stable_sort(unseen.begin(), unseen.end(),
                     [](auto a, auto b) { return a->second.lastAsked < b->second.lastAsked; });
    for (const auto& entry : unseen) {
        const Texture& texture = *entry->second.texture;
        texture.drawn.reset();  // as large again, and made anew at once
        // No break, as the later ones still have to lose their drawn. With 30, 20 and 10 bytes
        // unseen and room for 25, the first two go and 10 remain.
        if (held <= bytes) continue;
        held -= texture.picture.rgba.size();
        textures_.erase(entry);
    }
}

void Textures::purge() {
    textures_.clear();
    // Frames are found again only after another loadSheet.
    places_.clear();
}

}  // namespace engine
