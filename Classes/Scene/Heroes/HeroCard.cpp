/*
 * Builds the card of a hero. The form with a layout fills in class, level and name, and the short
 * form calls it with the collection's layout and then adds the framed portrait.
 */
#include "Classes/Scene/Heroes/HeroCard.h"

#include "Classes/Data/RecordViews.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/Widgets.h"

namespace RV {

void showHeroClass(Node* node, const std::string& place, int heroId) {
    const int kind = HeroInfo::getClassType(heroId);
    changeSpriteOfChildNode(node, place, format("GUI_resource/icon_hero_class/class_%d.png", kind));
}

void showFramedPortrait(Node* card, const HeroInfo& hero) {
    setHeroThum(hero, card, "hero_001_2", ThumSize::Large, true);
}

Node* makeHeroCard(const HeroInfo& hero) {
    Node* card = makeHeroCard(hero, "Node/thum_hero_owned.csb");
    showFramedPortrait(card, hero);
    return card;
}

Node* makeHeroCard(const HeroInfo& hero, const std::string& layout) {
    Node* card = playCSNode(layout, true);
    // When the layout can't be loaded the caller gets the node from make(), with none of the parts
    // filled in.
    if (!card) return make();
    card->name = "thum_hero_owned";
    showHeroClass(card, "class_1_1", hero.heroId);
    setTextOfChildNode(card, "nl_Text_level", shortLevelText(hero.level));
    setTextOfChildNode(card, "f_Text_HERO_NAME", hero.getName());
    // Hidden on each card made here; a caller that wants it has to show it itself.
    hideChildNode(card, "icon_rotation_owned_1");
    return card;
}

}  // namespace RV
