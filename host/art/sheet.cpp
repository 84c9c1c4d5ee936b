// Draws the stand-ins of a list of file names into one picture, so that their style can be judged at a glance.
// A layout is shown in the middle of its timeline, with the children that the line names after it:
//   tessel_art_sheet sheet.png < names.txt
//   GUI_resource/resource_large/icon_gem_l.png
//   Layer/s_pop_notice.csb|Text_notice=The guild is full.|f_Text_OK=OK|Button_ok

#include <SDL_image.h>

#include <iostream>
#include <sstream>

#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/view/Label.h"
#include "engine/view/Snapshot.h"
#include "engine/view/Sprite.h"
#include "host/art/StandIns.h"

using namespace engine;

namespace {

// A cell is 130 wide and 156 high: the caption takes the lowest 26 and the picture the square
// above it.
constexpr float kCell = 130, kCaption = 26;
constexpr int kColumns = 12;

// A separator at the end adds no empty part: "a=" gives only "a". A line that isn't empty gives at
// least one part, which show and makeCell need for line[0].
std::vector<std::string> split(const std::string& line, char separator) {
    std::vector<std::string> parts;
    std::istringstream text(line);
    for (std::string part; std::getline(text, part, separator);) parts.push_back(part);
    return parts;
}

/// What a line shows, around its origin or from it upwards.
Node* show(const std::vector<std::string>& line) {
    if (!line[0].ends_with(".csb")) return Sprite::create(line[0]);
    const Layout layout = Layouts::main().load(line[0]);
    // makeCell then leaves the cell with its caption alone, so that a name without a picture still
    // shows up on the sheet.
    if (!layout.root) return nullptr;
    for (size_t i = 1; i < line.size(); ++i) {
        const auto words = split(line[i], '=');
        Label* label = layout.root->part<Label>(words[0]);
        // Only the part up to a second "=" is used, so "a=b=c" sets "b".
        if (label && words.size() > 1) label->setText(words[1]);
    }
    // A third of the way in, frame 20 of 60.
    if (layout.timeline) layout.timeline->apply(*layout.root, layout.timeline->lastFrame / 3);
    return layout.root;
}

Node* makeCell(const std::vector<std::string>& line) {
    Node* cell = make<Node>();
    if (Node* shown = show(line)) {
        cell->add(shown);
        const Rect box = shown->fullBox();
        // Only ever shrinks, with 4 left free on each side: a box 244 wide gets 122 / 244 = 0.5.
        const float fit = std::min(1.0f, (kCell - 8) / std::max(box.size.width, box.size.height));
        shown->scale = shown->scale * fit;
        // A node's position needn't be the centre of what it shows. The distance between them
        // shrinks with the picture, so it is scaled as well, and the centre of the box comes to
        // {65, 91}. The box has to be measured before the scale changes.
        shown->position = Vec2{kCell / 2, kCaption + kCell / 2} - (box.centre() - shown->position) * fit;
    }
    // Without a slash rfind gives npos, and adding 1 makes that 0: the whole name.
    Label* caption = cell->add(make<Label>(line[0].substr(line[0].rfind('/') + 1), TextStyle{.size = 12}));
    // Long names are squeezed in width only, so all captions keep their height.
    const float narrow = std::min(1.0f, (kCell - 4) / caption->size.width);
    caption->scale = {narrow, 1};
    caption->position = {kCell / 2, kCaption / 2};
    return cell;
}

// The surface borrows the picture's bytes, 4 for each pixel, and doesn't copy them. Freeing it
// leaves them to the picture, and freeing null does nothing.
bool save(const Picture& picture, const char* file) {
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(picture.rgba.data()), picture.width, picture.height, 32,
                                           4 * picture.width, SDL_PIXELFORMAT_RGBA32);
    const bool saved = surface && IMG_SavePNG(surface, file) == 0;
    SDL_FreeSurface(surface);
    return saved;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 2) {
        std::cerr << "usage: " << arguments[0] << " sheet.png < names.txt\n";
        return 1;
    }
    // Has to come before the first cell is made, since show loads pictures and layouts at once.
    art::useStandIns();
    std::vector<std::vector<std::string>> lines;
    for (std::string line; std::getline(std::cin, line);) {
        if (!line.empty()) lines.push_back(split(line, '|'));
    }
    // Rounds up: 13 lines need (13 + 11) / 12 = 2 rows.
    const int rows = (static_cast<int>(lines.size()) + kColumns - 1) / kColumns;
    const Size area{kColumns * kCell, static_cast<float>(rows) * (kCell + kCaption)};
    Node* sheet = make<Node>();
    sheet->add(make<ColorLayer>(Color{124, 108, 150}, area));
    for (int i = 0; i < static_cast<int>(lines.size()); ++i) {
        const float x = static_cast<float>(i % kColumns) * kCell,
                    y = area.height - static_cast<float>(i / kColumns + 1) * (kCell + kCaption);
        sheet->add(makeCell(lines[i]))->position = {x, y};
    }
    if (save(snapshot(*sheet, area), arguments[1])) return 0;
    std::cerr << "can't write " << arguments[1] << ": " << SDL_GetError() << "\n";
    return 1;
}
