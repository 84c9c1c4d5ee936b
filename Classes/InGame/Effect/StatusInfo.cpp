/*
 * Builds the panel of a hero around its portrait and keeps its skill bars, glows and captions in
 * step with the hero's points. Points up to the skill's cost fill the first bar, those beyond it
 * the second, which lies on the same spot. What the hero can pay for decides which glow and
 * caption are seen. `owner_` is weak and is cleared on death, so the methods that show skill
 * points check it first. The acts on glows and frame run under one name.
 */
#include "Classes/InGame/Effect/StatusInfo.h"

#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Moves.h"
#include "engine/time/Tween.h"

namespace RV {

// What tells the two powers apart. `gauge` is a type of `GaugeBar`: 6 hides its frame, so its bar
// can lie inside the frame of 5.
struct StatusInfo::Look {
    int gauge;
    const char *glow, *caption, *name;
    float scale;                // of the glow at rest
    const char *burst, *flash;  // around the hero on the board
};
constexpr StatusInfo::Look StatusInfo::kSkill{5,     "skill_on_fx",     "fx_text_skill_on", "skillOn",
                                              0.88f, "skill_on_cha_fx", "fx_skill_on_1"};
constexpr StatusInfo::Look StatusInfo::kSuperSkill{6,     "sskill_on_fx",     "fx_text_super_skill_on", "superSkillOn",
                                                   0.86f, "sskill_on_cha_fx", "fx_skill_on_2"};

namespace {

constexpr const char* kCommon = "GUI_resource/INGAME_GUI/ingame_common/";
constexpr const char* kReadyFx = "Skill_on_fx_01";
constexpr const char* kGlow = "glow";
constexpr uint8_t kHalfSeen = 127;

/// Full when there is nothing to fill.
float ratio(int part, int whole) {
    // 30 of 40 gives 0.75. The result may exceed 1, and the gauge clamps it.
    return whole <= 0 ? 1 : static_cast<float>(part) / static_cast<float>(whole);
}

// Type 39 with skin 2 gives "hero_039_2.png". Skin 1, or a hero without `heroInfo`, has no suffix.
std::string portraitOf(const BlockChar& hero) {
    const int skin = hero.heroInfo ? hero.heroInfo->skinId : 1;
    const std::string name = format("GUI_resource/thum_hero_large/hero_%03d", hero.typeId);
    return name + (skin > 1 ? format("_%d.png", skin) : ".png");
}

Act popUp(Weak<Node> glow, float rest) {
    glow->scale = {0.5f, 0.5f};
    co_await scaleTo(glow, {1.2f, 1.2f}, 0.1f);
    co_await scaleTo(glow, {rest, rest}, 0.1f);
}

/// Grows to its full size as it fades, and back.
Act pulse(Weak<Node> glow, float rest) {
    // At share 0 the glow has its resting scale and is opaque, at 1 it has scale 1 and opacity
    // 127. Halfway, with a rest of 0.88, it is at 0.94 and 191.
    const auto spread = [=](float share) {
        const float scale = rest + (1 - rest) * share;
        glow->scale = {scale, scale};
        glow->opacity = static_cast<uint8_t>(255 - static_cast<float>(255 - kHalfSeen) * share);
    };
    for (;;) {
        co_await tween(0.3f, linear, spread);
        co_await tween(0.3f, linear, [=](float share) { spread(1 - share); });
    }
}

Act shine(Weak<Node> frame) {
    for (;;) {
        co_await fadeTo(frame, 191, 0.3f);
        co_await wait(0.2f);
        co_await fadeTo(frame, 63, 0.3f);
    }
}

}  // namespace

// --- making ---

StatusInfo* StatusInfo::create(BlockChar* hero, Vec2 position) {
    auto* panel = make<StatusInfo>();
    panel->owner_ = hero;
    panel->position = position;
    panel->build(*hero);
    return panel;
}

// The portrait comes first, because the bars, glows, captions, class icon and level are all placed
// by it.
void StatusInfo::build(const BlockChar& hero) {
    anchor = {0.5f, 0.5f};
    addPortrait(hero);
    skill_ = addPower(kSkill, hero.isPlayer());
    superSkill_ = addPower(kSuperSkill, hero.isPlayer());
    setTextOfChildNode(skill_.caption, "Text_GET_MESSAGE", localText("Ingame_Lang", "SKILL_ON"));
    setTextOfChildNode(superSkill_.caption, "Text_GET_MESSAGE", localText("Ingame_Lang", "SUPER_SKILL_ON"));
    addClass(hero);
}

void StatusInfo::addPortrait(const BlockChar& hero) {
    const TexturePtr picture = Textures::main().load(portraitOf(hero));
    portrait_ = add(make<engine::Button>());
    portrait_->setPictures(picture, picture, nullptr);
    portrait_->scale = {0.7f, 0.7f};
    size = portrait_->box().size;
    portrait_->position = Vec2(size) * 0.5f;
    // The owner is looked up at each tap, as the panel outlasts its hero.
    setCallback(portrait_, [this] {
        if (owner_ && owner_->isUser()) owner_->skill();
    });
    frame_ = addPicture(std::string(kCommon) + "btn_cha_thum_white.png", portrait_->position, 2);
    shadow_ = addPicture(std::string(kCommon) + "btn_cha_thum_shadow.png", portrait_->position, 1);
    shadow_->opacity = 102;
    frame_->visible = shadow_->visible = false;
}

void StatusInfo::addClass(const BlockChar& hero) {
    classIcon_ = addPicture(format("GUI_resource/icon_hero_class/class_%d.png", static_cast<int>(hero.classType)),
                            getPos(portrait_, Spot::LeftTop) + Vec2{5, -15}, 3);
    const TextStyle letters{.font = "GUI_resource/fonts/NotoSansCJKkr-Bold.otf", .outline = TextStyle::Outline{kBlack}};
    level_ = addLabel(this, shortLevelText(hero.level), letters, getPos(portrait_, Spot::Bottom) + Vec2{0, 10}, 36,
                      Align::Top);
    level_->visible = !stage().isAdventure();
}

Node* StatusInfo::addPicture(const std::string& file, Vec2 point, int depth) {
    Sprite* picture = add(make<Sprite>(Textures::main().load(file)), depth);
    picture->position = point;
    return picture;
}

// Bars of the player's heroes hang below the portrait, those of the others above it. Only the
// player's get a caption; for the others it stays null, so it has to be checked before use.
StatusInfo::Power StatusInfo::addPower(const Look& look, bool isPlayers) {
    Power power{.look = &look, .bar = add(GaugeBar::createWithType(look.gauge))};
    power.bar->position =
        isPlayers ? getPos(portrait_, Spot::Bottom) - Vec2{0, 15} : getPos(portrait_, Spot::Top) + Vec2{0, 15};
    // A new gauge is drawn full even though its look starts at rate 0, so it has to be emptied
    // explicitly.
    power.bar->setRateImmediately(0);

    power.glow = EffectCS::create(kReadyFx, look.glow, this, portrait_->position + Vec2{0, 2});
    power.glow->setZ(1);
    power.glow->scale = {look.scale, look.scale};
    power.glow->visible = false;

    if (!isPlayers) return power;
    power.caption = EffectCS::effectLoop("Ingame_Node", look.caption, this, getPos(portrait_, Spot::Top) - Vec2{0, 20});
    power.caption->setZ(3);
    power.caption->name = look.name;
    power.caption->visible = false;
    return power;
}

// --- skill points ---

/// What the hero would use now. Null while it can't pay for anything.
const StatusInfo::Power* StatusInfo::usable() const {
    // Needs an owner, which the callers check. The super skill is asked about first, so it wins
    // when both could be used.
    if (owner_->isEscaped) return nullptr;
    if (owner_->isAvailableSuperSkill()) return &superSkill_;
    return owner_->isAvailableSkill() ? &skill_ : nullptr;
}

// With a cost of 50 and 120 for the super skill, 85 points fill the first bar and put the second
// at 35 / 70 = 0.5. With 30 points the second goes to 0 and the first to 0.6. Exactly 50 still
// belongs to the lower branch: first bar full, second empty.
void StatusInfo::updateSkillGauge(bool immediately) {
    if (!owner_) return;
    const int points = owner_->spGauge, cost = owner_->skillCost;
    if (points > cost) {
        fill(skill_, 1, superSkill_, ratio(points - cost, owner_->superSkillCost - cost), immediately);
    } else {
        fill(superSkill_, 0, skill_, ratio(points, cost), immediately);
    }

    const Power* ready = usable();
    for (const Power* power : {&skill_, &superSkill_}) {
        // `usable` answers with the address of one of these two members, so comparing pointers is
        // enough, and null hides both.
        power->glow->visible = power == ready;
        if (power->caption) power->caption->visible = power == ready;
    }
    // A super skill pops up once, a skill with every change.
    if (ready && !isPopped_) pop(*ready);
    // Turns false again once the super skill can't be used, so that it pops up anew the next time
    // it is reached.
    isPopped_ = ready == &superSkill_;
}

/// One bar goes on where the other one ends: the second moves once the first has.
void StatusInfo::fill(const Power& first, float firstRate, const Power& second, float secondRate, bool immediately) {
    second.bar->setCallback({});  // it may still wait to move the first one, which is overtaken now
    if (immediately) {
        second.bar->setRateImmediately(secondRate);
    } else {
        // Has to be set before `setRate` below, which calls back at once if the first bar is
        // already at its rate. That is the common case: from 10 to 20 points the empty super bar
        // has nothing to do, and the skill bar moves without delay. It also relies on both gauge
        // looks having shadows for falling and rising, since without one a change would not call
        // back and the second bar would stay where it was.
        first.bar->setCallback([bar = second.bar, secondRate] { bar->setRate(secondRate); });
    }
    first.bar->setRate(firstRate);
}

void StatusInfo::pop(const Power& power) {
    playFx("SE/ui_sk_active_01.mp3");
    // A pulse may have left the opacity anywhere between half and full. It is set to what `cover`
    // would give it.
    power.glow->opacity = shadow_->visible ? kHalfSeen : 255;
    power.glow->run(popUp(power.glow, power.look->scale), kGlow);
}

void StatusInfo::showSkillAvailable() {
    const Power* ready = owner_ ? usable() : nullptr;
    if (ready) ready->glow->run(pulse(ready->glow, ready->look->scale), kGlow);
}

void StatusInfo::skillAvailableEffect() {
    const Power* ready = owner_ ? usable() : nullptr;
    if (!ready) return;
    EffectCS::once(kReadyFx, ready->look->burst, owner_->node);
    EffectCS::effect("Ingame_Node", ready->look->flash, owner_->node, kHalfCell)->setZ(10);
}

// --- who is in play ---

void StatusInfo::cover(bool covered) {
    // The shadow also serves as the record of being covered, which `pop` reads.
    shadow_->visible = covered;
    for (const Power* power : {&skill_, &superSkill_}) power->glow->opacity = covered ? kHalfSeen : 255;
}

void StatusInfo::showThumHighlight() {
    frame_->visible = true;
    // The low end of `shine`, so that its first fade upwards starts without a jump.
    frame_->opacity = 63;
    frame_->run(shine(frame_), kGlow);
}

void StatusInfo::hideThumHighlight() {
    frame_->visible = false;
    // `shine` never ends by itself.
    frame_->stop(kGlow);
}

// The owner is cleared first: from then on updates of the skill points and taps do nothing, and
// `hasOwner` is already false when the board sorts the panels at the end. The panel itself stays,
// greyed and with a skull above its other pictures.
void StatusInfo::onDead() {
    owner_ = nullptr;
    portrait_->enabled = false;
    cover(true);
    hideThumHighlight();
    for (Node* node : {classIcon_, level_}) node->visible = false;
    for (const Power* power : {&skill_, &superSkill_}) {
        power->bar->visible = power->glow->visible = false;
        if (power->caption) power->caption->visible = false;
    }
    addPicture(std::string(kCommon) + "die_skull.png", portrait_->position, 99);
    currentBoard()->sortPlayerUnitThum();
}

}  // namespace RV
