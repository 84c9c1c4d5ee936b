#include "engine/view/Texture.h"

#include <SDL_image.h>

#include <condition_variable>
#include <cstring>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/view/Sheet.h"

namespace engine {

namespace {

/// Does one task after the other on a thread of its own.
class Worker {
 public:
    void run(std::function<void()> task) {
        const std::lock_guard guard(lock_);
        tasks_.push_back(std::move(task));
        changed_.notify_one();
    }

 private:
    void work(std::stop_token stop) {
        for (;;) {
            std::unique_lock guard(lock_);
            if (!changed_.wait(guard, stop, [this] { return !tasks_.empty(); })) return SDL_TLSCleanup();
            const auto task = std::move(tasks_.front());
            tasks_.pop_front();
            guard.unlock();
            task();
        }
    }

    std::mutex lock_;
    std::condition_variable_any changed_;
    std::deque<std::function<void()>> tasks_;
    std::jthread thread_{[this](std::stop_token stop) { work(stop); }};
};

std::optional<Picture> decode(const std::string& name) {
    const auto bytes = Files::main().read(name);
    if (!bytes) return {};
    [[maybe_unused]] static const int ready = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    const auto free = [](SDL_Surface* surface) { SDL_FreeSurface(surface); };
    using Pixels = std::unique_ptr<SDL_Surface, decltype(free)>;
    const Pixels loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size())), 1));
    const Pixels pixels(loaded ? SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!pixels) return {};

    Picture picture{pixels->w, pixels->h, {}};
    const size_t row = static_cast<size_t>(pixels->w) * 4;
    picture.rgba.resize(row * static_cast<size_t>(pixels->h));
    for (int y = 0; y < pixels->h; ++y) {
        std::memcpy(&picture.rgba[row * static_cast<size_t>(y)],
                    static_cast<uint8_t*>(pixels->pixels) + y * pixels->pitch, row);
    }
    return picture;
}

TexturePtr makeTexture(Picture picture, PixelFormat format) {
    if (format == PixelFormat::RGBA4444) {
        for (uint8_t& part : picture.rgba) part = static_cast<uint8_t>((part >> 4) * 17);
    }
    return std::make_shared<Texture>(std::move(picture));
}

/// A frame that lies on its right side, upright.
Picture upright(const Picture& sheet, const Rect& region) {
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

bool liesIn(const Texture& sheet, const SheetEntry& entry) {
    const Size size = entry.region.size;
    const Rect taken{entry.region.origin, entry.turned ? Size{size.height, size.width} : size};
    return size.width >= 1 && size.height >= 1 && taken.left() >= 0 && taken.bottom() >= 0 &&
           taken.right() <= sheet.size().width && taken.top() <= sheet.size().height;
}

}  // namespace

Textures& Textures::main() {
    // Never destroyed: nodes with static lifetime still hold its textures at exit.
    static Textures& instance = *new Textures;
    return instance;
}

TexturePtr Textures::load(const std::string& name) {
    if (auto known = textures_.find(name); known != textures_.end()) return known->second;
    std::optional<Picture> picture = decode(name);
    for (auto source = sources.begin(); !picture && source != sources.end(); ++source) picture = (*source)(name);
    if (!picture) {
        logOnce("No picture " + name);
        return nullptr;
    }
    return textures_[name] = makeTexture(std::move(*picture), format);
}

void Textures::loadAsync(const std::string& name, std::function<void(TexturePtr)> done) {
    Director& director = Director::main();
    const auto answer = [this, name, done = std::move(done)] { done(load(name)); };
    if (textures_.contains(name)) return director.runOnMainThread(answer);

    static Worker decoder;
    ++loading_;
    decoder.run([this, &director, name, answer, format = format] {
        auto picture = decode(name);
        const TexturePtr texture = picture ? makeTexture(std::move(*picture), format) : nullptr;
        director.runOnMainThread([this, name, answer, texture] {
            if (texture) textures_.try_emplace(name, texture);
            answer();
        });
        --loading_;
    });
}

bool Textures::loadSheet(const std::string& list, const std::string& picture) {
    const auto file = Files::main().read(list);
    const TexturePtr sheet = file ? load(picture) : nullptr;
    if (!sheet) return false;
    for (const SheetEntry& entry : readSheet(*file)) {
        if (!liesIn(*sheet, entry)) {
            logLine("Frame " + entry.name + " lies outside of " + picture);
        } else if (entry.turned) {
            const auto turned = std::make_shared<Texture>(upright(sheet->picture, entry.region));
            frames_[entry.name] = {turned, {{}, turned->size()}};
        } else {
            frames_[entry.name] = {sheet, entry.region};
        }
    }
    return true;
}

const Frame* Textures::frame(const std::string& name) {
    if (auto known = frames_.find(name); known != frames_.end()) return &known->second;
    const TexturePtr whole = load(name);
    if (!whole) return nullptr;
    return &(frames_[name] = {whole, {{}, whole->size()}});
}

void Textures::purge() {
    textures_.clear();
    frames_.clear();
}

}  // namespace engine
