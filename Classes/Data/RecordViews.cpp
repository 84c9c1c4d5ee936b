/*
 * Turns records into what the screen shows: picture paths made from ids, portraits and grey
 * pictures on nodes that exist already, and descriptions as rich text. heroPicture and setHeroThum
 * both ask portraitOf for their paths, so a portrait and its frame belong to the same size.
 * showDescription has makeRichText build the text and then places it in the label itself.
 */
#include "Classes/Data/RecordViews.h"

#include <algorithm>

#include "Classes/Util/Nodes.h"
#include "engine/view/Sprite.h"

namespace RV {

namespace {

constexpr Color kTextColor{63, 63, 63};

struct Portrait {
    const char *picture, *frame;
};

const Portrait& portraitOf(ThumSize size) {
    static constexpr Portrait kAll{"GUI_resource/thum_hero_all/hero_%03d_a.png", nullptr};
    static constexpr Portrait kLarge{"GUI_resource/thum_hero_large/hero_%03d.png",
                                     "GUI_resource/ui_common_etc/grade_frame_%d.png"};
    static constexpr Portrait kMiddle{"GUI_resource/thum_hero_middle/hero_%03d_m.png",
                                      "GUI_resource/ui_common_etc/grade_frame_%d_s.png"};
    // Any size but Large and Middle gets kAll, whose null frame tells setHeroThum to add no
    // border.
    return size == ThumSize::Large ? kLarge : size == ThumSize::Middle ? kMiddle : kAll;
}

}  // namespace

Node* setHeroThum(const HeroInfo& hero, Node* parent, const std::string& name, ThumSize size, bool frame) {
    const char* borders = portraitOf(size).frame;
    Node* child = setChildTexture(parent, name, heroPicture(hero.heroId, size));
    // The portrait is already set here. Only the border is left out.
    if (!child || !frame || !borders) return child;
    if (Sprite* border = Sprite::create(format(borders, hero.getGrade()))) {
        border->anchor = {};
        child->add(border);
    }
    return child;
}

std::string heroPicture(int heroId, ThumSize size) {
    return format(portraitOf(size).picture, heroId);
}

std::string emblemPicture(int emblem) {
    return format("GUI_resource/icon_emblem/emblem_%03d.png", emblem);
}

std::string tierPicture(int tier) {
    // The files count one above the class: class 1 shows tier_icon_2.png.
    return format("GUI_resource/icon_tier_large/tier_icon_%d.png", tier + 1);
}

std::string spellPicture(int spellId) {
    return format("GUI_resource/thum_spell_large/spell_%02d.png", spellId);
}

void showGrey(Node* parent, const Path& picture) {
    auto* sprite = find<Sprite>(parent, picture);
    if (!sprite || !sprite->texture()) return;
    // The grey goes into a copy and then a new texture, so other sprites that share the old one
    // keep their colours.
    Picture grey = sprite->texture()->picture;
    for (size_t pixel = 0; pixel + 3 < grey.rgba.size(); pixel += 4) {
        uint8_t* colour = &grey.rgba[pixel];
        // Red, green and blue weigh 3, 6 and 1 parts of 10: 200, 100, 50 gives (600 + 600 + 50) /
        // 10 = 125 for all three. The fourth byte, alpha, stays as it is.
        std::fill_n(colour, 3, static_cast<uint8_t>((colour[0] * 3 + colour[1] * 6 + colour[2]) / 10));
    }
    sprite->setTexture(std::make_shared<Texture>(std::move(grey)));
}

RichText* makeRichText(const Description& description, Size size, int fontSize) {
    std::vector<RichText::Piece> pieces;
    for (const auto& [text, isValue] : description.pieces()) pieces.push_back({text, isValue ? kRed : kTextColor});

    const TextStyle style{.font = JsonTable::getLocalFontName(), .size = static_cast<float>(fontSize)};
    auto* richText = make<RichText>(pieces, style, Size{size.width + 10, size.height}, 1.0f);
    // Half the size, then 10 less in y: a size of 200 by 100 gives 100, 40.
    richText->position = Vec2(size) * 0.5f - Vec2{0, 10};
    return richText;
}

void showDescription(Node* parent, const Path& path, const Description& description) {
    auto* label = find<Label>(parent, path);
    if (!label) return;
    label->setText("");
    // The rich text of an earlier call is a child of the label, so it has to go or the two would
    // lie on each other.
    label->removeChildren();
    const TextStyle& style = label->style();
    RichText* text = makeRichText(description, style.room, static_cast<int>(style.size));
    // Replaces the position that makeRichText chose, which goes by the room and not by the label's
    // actual size.
    text->position = Vec2(label->size) * 0.5f;
    text->name = "richText";
    label->add(text, 10);
}

}  // namespace RV
