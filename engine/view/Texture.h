#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Geometry.h"

namespace engine {

/// A picture in memory: four bytes a pixel, rows from the top, colours not yet multiplied by alpha.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;
};

/// A picture that a canvas can draw. The canvas keeps what it makes of it in `drawn`.
class Texture {
 public:
    explicit Texture(Picture picture) : picture(std::move(picture)) {}

    const Picture picture;
    /// No later texture has the same.
    const int id = ++lastId_;
    bool smooth = true;
    mutable std::shared_ptr<void> drawn;

    Size size() const { return {static_cast<float>(picture.width), static_cast<float>(picture.height)}; }

 private:
    static inline std::atomic<int> lastId_ = 0;
};
using TexturePtr = std::shared_ptr<const Texture>;

/// A named part of a texture, measured from its upper left.
struct Frame {
    TexturePtr texture;
    Rect region;
};

/// Colour depth of pictures loaded from now on.
enum class PixelFormat { RGBA8888, RGBA4444 };

/// Finds a picture by its file name. Empty when it has none.
using PictureSource = std::function<std::optional<Picture>(const std::string& name)>;

/// The pictures and sheet frames in use, and the latest ones that were, by name.
class Textures {
 public:
    static Textures& main();

    /// Null when no source has the picture; that is logged once.
    TexturePtr load(const std::string& name);
    /// Decodes on another thread and answers on the main one, never inside the call.
    void loadAsync(const std::string& name, std::function<void(TexturePtr)> done);
    /// Whether the other thread still has something to decode.
    bool isLoading() const { return loading_ > 0; }
    /// Reads the frames of a sheet: a property list beside its picture.
    bool loadSheet(const std::string& list, const std::string& picture);
    /// What no sheet has is a picture of its own. Empty when that is not to be had either.
    std::optional<Frame> frame(const std::string& name);
    /// Forgets pictures that nobody shows until the rest fits into `bytes`, first what was asked for longest ago.
    void makeRoom(size_t bytes);
    /// Forgets them all; what is on stage stays as it is.
    void purge();

    PixelFormat format = PixelFormat::RGBA8888;
    /// Asked in order after the files: a real file always wins.
    std::vector<PictureSource> sources;

 private:
    struct Kept {
        TexturePtr texture;
        long lastAsked = 0;  // in ticks
    };
    struct Place {
        std::string sheet;
        Rect region;
        bool turned = false;
    };
    TexturePtr find(const std::string& name);
    TexturePtr keep(const std::string& name, TexturePtr texture);

    std::map<std::string, Kept> textures_;
    std::map<std::string, Place> places_;
    std::atomic<int> loading_ = 0;
};

}  // namespace engine
