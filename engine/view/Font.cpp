#include "engine/view/Font.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <tuple>

#include "engine/system/Files.h"
#include "engine/system/Log.h"

namespace engine {

namespace {

namespace fs = std::filesystem;

constexpr size_t kFontsKept = 128;
constexpr Uint32 kKoreanLetter = 0xAC00;

TTF_Font* face(const std::shared_ptr<void>& font) {
    return static_cast<TTF_Font*>(font.get());
}

std::shared_ptr<TTF_Font> open(const std::string& bytes, int pixels) {
    [[maybe_unused]] static const int ready = TTF_Init();
    TTF_Font* font = TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, pixels);
    return font ? std::shared_ptr<TTF_Font>(font, TTF_CloseFont) : nullptr;
}

std::vector<std::string> systemFonts() {
    std::vector<std::string> fonts;
    const char* home = std::getenv("HOME");
    for (const fs::path& folder : {fs::path("/usr/share/fonts"), fs::path("/usr/local/share/fonts"),
                                   fs::path(home ? home : "") / ".local/share/fonts"}) {
        std::error_code none;
        for (fs::recursive_directory_iterator file(folder, none), end; file != end; file.increment(none)) {
            const std::string type = file->path().extension();
            if (type == ".ttf" || type == ".otf" || type == ".ttc") fonts.push_back(file->path());
        }
    }
    return fonts;
}

std::string fallbackFont() {
    std::vector<std::string> fonts = systemFonts();
    const auto rank = [](const std::string& path) {
        const auto has = [&](const char* part) { return path.find(part) != std::string::npos; };
        return std::tuple(!has("NanumGothicBold."), !has("Bold"), std::string_view(path));
    };
    std::sort(fonts.begin(), fonts.end(), [&](auto& a, auto& b) { return rank(a) < rank(b); });
    for (const std::string& path : fonts) {
        std::ifstream file(path, std::ios::binary);
        std::string bytes(std::istreambuf_iterator<char>(file), {});
        const auto font = open(bytes, 20);
        if (font && TTF_GlyphIsProvided32(font.get(), kKoreanLetter)) return bytes;
    }
    logOnce("No font with Korean letters: install fonts-nanum");
    return {};
}

/// The bytes of a font file, which stay in memory while its letters are drawn from them.
const std::string& fontFile(const std::string& name) {
    static std::map<std::string, std::string>& files = *new std::map<std::string, std::string>;
    if (auto known = files.find(name); known != files.end()) return known->second;
    if (!name.empty()) {
        auto bytes = Files::main().read(name);
        if (bytes && open(*bytes, 20)) return files[name] = std::move(*bytes);
    }
    static const std::string& fallback = *new std::string(fallbackFont());
    return fallback;
}

}  // namespace

Font Font::find(const std::string& name, int pixels, int outline) {
    static auto& fonts = *new std::map<std::tuple<std::string, int, int>, Font>;
    const std::tuple key(name, pixels, outline);
    if (const auto known = fonts.find(key); known != fonts.end()) return known->second;

    Font font;
    font.face_ = open(fontFile(name), std::max(1, pixels));
    if (font.face_) {
        TTF_SetFontHinting(face(font.face_), TTF_HINTING_LIGHT);
        TTF_SetFontOutline(face(font.face_), outline);
    }
    // A window that is pulled larger asks for a new size with every step.
    if (fonts.size() == kFontsKept) fonts.clear();
    return fonts[key] = font;
}

int Font::lineHeight() const {
    return face_ ? TTF_FontHeight(face(face_)) : 0;
}

int Font::width(const std::string& line) const {
    int width = 0;
    if (face_) TTF_SizeUTF8(face(face_), line.c_str(), &width, nullptr);
    return width;
}

int Font::fitting(const std::string& line, int width) const {
    int extent = 0, count = 0;
    if (face_) TTF_MeasureUTF8(face(face_), line.c_str(), width, &extent, &count);
    return count;
}

Coverage Font::draw(const std::string& line) const {
    SDL_Surface* drawn = face_ ? TTF_RenderUTF8_Blended(face(face_), line.c_str(), {255, 255, 255, 255}) : nullptr;
    if (!drawn) return {};
    Coverage letters{drawn->w, drawn->h, {}};
    for (int y = 0; y < drawn->h; ++y) {
        const auto* row =
            reinterpret_cast<const Uint32*>(static_cast<const uint8_t*>(drawn->pixels) + y * drawn->pitch);
        for (int x = 0; x < drawn->w; ++x) letters.alpha.push_back(static_cast<uint8_t>(row[x] >> 24));
    }
    SDL_FreeSurface(drawn);
    return letters;
}

}  // namespace engine
