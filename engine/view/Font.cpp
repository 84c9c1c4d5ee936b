/*
 * Finds font files, opens them with SDL_ttf and measures or draws single lines as alpha values.
 * Font::find looks among the fonts already opened and otherwise tries the named file, then the
 * chosen system font, then any installed one with Korean letters. Files are mapped into memory
 * once and stay there, because open faces go on reading from them. Choosing another system font
 * empties the store of found fonts and raises the count that systemFont returns.
 */
#include "engine/view/Font.h"

#include <SDL_ttf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <optional>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/system/Files.h"
#include "engine/system/Log.h"

namespace engine {

namespace {

namespace fs = std::filesystem;

constexpr size_t kFontsKept = 128;
constexpr Uint32 kKoreanLetter = 0xAC00;
/// In parts of the letters' size: how high a line is, and how far below its top the letters stand.
constexpr float kLine = 1.1497f, kBaseline = 0.9199f;

TTF_Font* face(const std::shared_ptr<void>& font) {
    return static_cast<TTF_Font*>(font.get());
}

/// The bytes of a font file, and the face in it.
struct Source {
    std::string_view bytes;
    int face = 0;
    // Comparing addresses is enough, since bytesOf keeps one mapping for each path.
    bool operator==(const Source& other) const { return bytes.data() == other.bytes.data() && face == other.face; }

    // The bytes are not copied, so they have to outlive the face. For empty bytes SDL gives no
    // stream and the result is null, which lets callers try another source.
    std::shared_ptr<TTF_Font> open(int pixels) const {
        [[maybe_unused]] static const int ready = TTF_Init();
        SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
        // The 1 hands the stream over to SDL_ttf, which closes it even when opening fails.
        TTF_Font* font = TTF_OpenFontIndexRW(file, 1, pixels, face);
        return font ? std::shared_ptr<TTF_Font>(font, TTF_CloseFont) : nullptr;
    }
};

/// Never taken away: letters may be drawn until the program's last moment.
struct Fonts {
    std::map<fs::path, std::string_view> mapped;
    std::optional<Source> chosen;
    int changes = 0;
    std::map<std::tuple<std::string, int, int>, Font> found;
};
Fonts& fonts() {
    static Fonts& all = *new Fonts;
    return all;
}

const std::vector<fs::path>& systemFonts() {
    static const std::vector<fs::path>& all = *new std::vector<fs::path>([] {
        std::vector<fs::path> found;
        const char* home = std::getenv("HOME");
        for (const fs::path& folder : {fs::path("/usr/share/fonts"), fs::path("/usr/local/share/fonts"),
                                       fs::path(home ? home : "") / ".local/share/fonts"}) {
            // With an error code, a folder that is missing gives an iterator at its end instead of
            // an exception.
            std::error_code none;
            for (fs::recursive_directory_iterator file(folder, none), end; file != end; file.increment(none)) {
                const std::string type = file->path().extension();
                if (type == ".ttf" || type == ".otf" || type == ".ttc") found.push_back(file->path());
            }
        }
        // Folders are listed in no fixed order; sorting makes the later choices the same in each
        // run.
        std::sort(found.begin(), found.end());
        return found;
    }());
    return all;
}

/// Of a file that is never changed in place. Only what letters are drawn from is ever read.
std::string_view mapFile(const fs::path& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat about {};
    if (file < 0) return {};
    fstat(file, &about);
    const auto size = static_cast<size_t>(about.st_size);
    // An empty file makes this fail, and so ends as an empty view like one that can't be opened.
    void* bytes = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
    // The mapping stays valid without the descriptor.
    close(file);
    return bytes == MAP_FAILED ? std::string_view() : std::string_view(static_cast<const char*>(bytes), size);
}

/// One copy serves all faces and sizes.
std::string_view bytesOf(const fs::path& path) {
    std::string_view& bytes = fonts().mapped[path];
    // A file that couldn't be read leaves an empty entry and is tried again next time.
    if (bytes.empty()) bytes = mapFile(path);
    return bytes;
}

/// Before anybody has chosen one.
const Source& anyFont() {
    static const Source& any = *new Source([]() -> Source {
        std::vector<fs::path> paths = systemFonts();
        for (const char* wanted : {"Bold", "NanumGothicBold."}) {
            // The later wish ends up in front: first the paths with the full name, then others
            // with "Bold", then the rest, each group still in sorted order.
            std::stable_partition(paths.begin(), paths.end(), [wanted](const fs::path& path) {
                return path.string().find(wanted) != std::string::npos;
            });
        }
        for (const fs::path& path : paths) {
            const Source source{bytesOf(path)};
            const auto font = source.open(20);
            if (font && TTF_GlyphIsProvided32(font.get(), kKoreanLetter)) return source;
        }
        logOnce("No font with Korean letters: install fonts-nanum");
        // Opening this empty source gives null, and a Font without a face measures 0 and draws
        // nothing.
        return {};
    }());
    return any;
}

std::shared_ptr<TTF_Font> openFont(const std::string& name, int pixels) {
    if (auto font = Source{bytesOf(Files::main().fullPath(name))}.open(pixels)) return font;
    return (fonts().chosen ? *fonts().chosen : anyFont()).open(pixels);
}

/// Empty where it is not installed.
fs::path pathOf(const std::string& file) {
    const auto found = std::find_if(systemFonts().begin(), systemFonts().end(),
                                    [&file](const fs::path& path) { return path.filename() == file; });
    // If several folders hold a file of this name, the first path in sorted order wins.
    return found == systemFonts().end() ? fs::path() : *found;
}

}  // namespace

bool Font::isInstalled(const std::string& file) {
    return !pathOf(file).empty();
}

bool Font::useSystemFont(const std::string& file, int face) {
    if (!isInstalled(file)) return false;
    const Source chosen{bytesOf(pathOf(file)), face};
    // Choosing the same face again keeps the found fonts and the count, so nobody has to lay out
    // text anew.
    if (std::exchange(fonts().chosen, chosen) == chosen) return true;
    fonts().found.clear();
    ++fonts().changes;
    return true;
}

int Font::systemFont() {
    return fonts().changes;
}

Font Font::find(const std::string& name, int pixels, int outline) {
    auto& found = fonts().found;
    const std::tuple key(name, pixels, outline);
    // The outline is part of the key because it is a setting of the open face; fonts that shared
    // one would change each other's.
    if (const auto known = found.find(key); known != found.end()) return known->second;

    Font font;
    font.pixels_ = std::max(1, pixels);
    font.outline_ = outline;
    font.face_ = openFont(name, font.pixels_);
    if (font.face_) {
        TTF_SetFontHinting(face(font.face_), TTF_HINTING_LIGHT);
        TTF_SetFontOutline(face(font.face_), outline);
    }
    // A window that is pulled larger asks for a new size with every step.
    if (found.size() == kFontsKept) found.clear();
    return found[key] = font;
}

int Font::lineHeight() const {
    // 20 pixels give 22.994, rounded up to 23.
    return face_ ? static_cast<int>(std::ceil(static_cast<float>(pixels_) * kLine)) : 0;
}

int Font::width(const std::string& line) const {
    int width = 0;
    if (face_) TTF_SizeUTF8(face(face_), line.c_str(), &width, nullptr);
    return width;
}

int Font::fitting(const std::string& line, int width) const {
    // Counts characters, not bytes, so it can't serve as an offset into a line with Korean
    // letters.
    int extent = 0, count = 0;
    if (face_) TTF_MeasureUTF8(face(face_), line.c_str(), width, &extent, &count);
    return count;
}

Coverage Font::draw(const std::string& line) const {
    // The colour is white throughout, as just the alpha is used below. SDL_ttf gives no surface
    // for an empty line, which ends as an empty Coverage.
    SDL_Surface* drawn = face_ ? TTF_RenderUTF8_Blended(face(face_), line.c_str(), {255, 255, 255, 255}) : nullptr;
    if (!drawn) return {};
    const int baseline = static_cast<int>(std::ceil(static_cast<float>(pixels_) * kBaseline)) + 2 * outline_;
    // The third value tells how far the face's own ascent exceeds the wanted baseline, which for
    // 20 pixels without an outline is 18.398 rounded up to 19.
    Coverage letters{drawn->w, drawn->h, TTF_FontAscent(face(face_)) - baseline, {}};
    for (int y = 0; y < drawn->h; ++y) {
        // The pitch counts bytes and may exceed the width of the pixels, so rows are stepped in
        // bytes before the cast.
        const auto* row =
            reinterpret_cast<const Uint32*>(static_cast<const uint8_t*>(drawn->pixels) + y * drawn->pitch);
        // Blended surfaces hold 32-bit ARGB, with alpha in the highest byte.
        for (int x = 0; x < drawn->w; ++x) letters.alpha.push_back(static_cast<uint8_t>(row[x] >> 24));
    }
    SDL_FreeSurface(drawn);
    return letters;
}

}  // namespace engine
