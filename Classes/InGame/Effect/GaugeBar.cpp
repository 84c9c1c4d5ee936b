/*
 * Builds a bar from the pictures of a numbered look and animates changes of its length. A frame
 * lies behind one bar and up to two shadows, which are strips of the same kind cut to a share of
 * their full width. A change sets the bar to the shorter and a shadow to the longer of the old and
 * new lengths, then moves one of them tick by tick until both meet. `rate_` holds the goal from
 * the start, while `shownRate_` runs after it. When they are equal the shadow goes and the
 * callback is called.
 */
#include "Classes/InGame/Effect/GaugeBar.h"

#include <algorithm>
#include <utility>

#include "engine/view/Sprite.h"

namespace RV {

namespace {

// A change over the whole length takes about 50 ticks, one from 0.8 to 0.5 about 15, so long
// changes last longer instead of moving faster.
constexpr float kStep = 0.02f;  // of the full length, each tick

/// The pictures, by their names in one folder. A shadow that reuses the bar's picture is shaded.
struct Look {
    const char *folder, *frame, *bar;
    const char *left = nullptr, *right = nullptr;
    const char *fallShadow = nullptr, *riseShadow = nullptr;
    float rate = 0;
    Vec2 offset{};
    bool frameHidden = false;
    uint8_t shade = 178;
};

constexpr const char* kHp = "INGAME_GUI/ingame_hp_guage/";
constexpr const char* kEtc = "INGAME_GUI/guage_etc/";
constexpr const char* kSkill = "INGAME_GUI/skill_guage/";
constexpr const char* kTimer = "INGAME_GUI/timer/";
constexpr const char* kCommon = "ui_common_guage/";

// The type is the place in this table plus one. An entry put in the middle would shift the type of
// each one after it, and callers pass these numbers, as the skill bars do with 5 and 6.
constexpr Look kLooks[] = {
    // 1, 2: heroes of the player, of the others
    {.folder = kHp, .frame = "hp_guage_box_m", .bar = "hp_guage_m", .fallShadow = "hp_guage_damaged_m", .rate = 1},
    {.folder = kHp,
     .frame = "hp_guage_box_m",
     .bar = "hp_guage_enemy_m",
     .fallShadow = "hp_guage_damaged_m",
     .rate = 1},
    // 3: anything else on the board
    {.folder = kEtc, .frame = "hp_guage_box_s", .bar = "hp_guage_s", .fallShadow = "hp_guage_s", .rate = 1},
    // 4: score stars
    {.folder = kEtc,
     .frame = "star_guage_box",
     .bar = "guage_bar",
     .left = "star_guage_left",
     .right = "star_guage_right"},
    // 5, 6: skill and super skill
    {.folder = kSkill,
     .frame = "sk_pointgauge_box",
     .bar = "sk_pointgauge",
     .fallShadow = "sk_pointgauge_minus",
     .riseShadow = "sk_pointgauge_plus"},
    {.folder = kSkill,
     .frame = "sk_pointgauge_box",
     .bar = "sk_pointgauge_super",
     .fallShadow = "sk_pointgauge_minus",
     .riseShadow = "sk_pointgauge_plus",
     .frameHidden = true},
    // 7, 8: a boss, and once it is enraged
    {.folder = kEtc,
     .frame = "boss_hp_guage_bg",
     .bar = "boss_hp_guage_bar",
     .left = "boss_hp_guage_left",
     .right = "boss_hp_guage_right",
     .fallShadow = "boss_hp_guage_bar",
     .rate = 1,
     .offset = {0, 2}},
    {.folder = kEtc,
     .frame = "boss_hp_guage_bg",
     .bar = "boss_hp_guage_bar_rage",
     .left = "boss_hp_guage_left_rage",
     .right = "boss_hp_guage_right_rage",
     .fallShadow = "boss_hp_guage_bar_rage",
     .rate = 1,
     .offset = {0, 2}},
    // 9: potions, shields and grails
    {.folder = kHp, .frame = "hp_guage_box_buff", .bar = "hp_guage_buff", .fallShadow = "hp_guage_buff", .rate = 1},
    // 10: time running out
    {.folder = kTimer, .frame = "top_timeover_gauge_box", .bar = "top_timeover_gauge", .rate = 1, .offset = {0, -1}},
    // 11: the top bars of the menus
    {.folder = kCommon,
     .frame = "top_menu_guage_bg",
     .bar = "top_menu_guage_middle",
     .riseShadow = "top_menu_guage_middle",
     .frameHidden = true,
     .shade = 76},
    // 12 to 15: episodes, kill chest, unlocking, spell collection
    {.folder = kCommon, .frame = "episode_guage_bg", .bar = "episode_guage"},
    {.folder = kCommon, .frame = "killchest_guage_bg", .bar = "killchest_guage"},
    {.folder = kCommon, .frame = "unlock_guage_bg", .bar = "unlock_guage"},
    {.folder = kCommon, .frame = "achievement_guage_bg", .bar = "achievement_guage"},
};

// Types start at 1, so 0 and 16 both give null, and the gauge then stays without any strips.
const Look* lookOf(int type) {
    return type >= 1 && type <= std::ssize(kLooks) ? &kLooks[type - 1] : nullptr;
}

Sprite* picture(const Look& look, const char* name) {
    return make<Sprite>(Textures::main().load(std::string("GUI_resource/") + look.folder + name + ".png"));
}

}  // namespace

/// A fill that is cut off at its right, between the end pieces of looks that have them.
class GaugeBar::Strip : public Node {
 public:
    // The pieces hang at their left middle, so a piece's `position.x` is its left edge and they
    // can be laid end to end. `size` must be taken before the first crop, because each crop is
    // reckoned from the full size.
    Strip(const Look& look, const char* fillName)
        : left_(look.left ? addPiece(look, look.left) : nullptr),
          fill_(addPiece(look, fillName)),
          right_(look.right ? addPiece(look, look.right) : nullptr) {
        size = fill_->size;
        if (left_) fill_->position.x = left_->box().right();
        crop(1);
    }

    // Cuts from the stored full size, not from what is left, so crops in a row don't add up: a
    // fill 200 wide shows 50 at 0.25 and 100 at 0.5 afterwards. The right end piece moves with the
    // cut edge. At 0 both end pieces are hidden, as they would otherwise still show as a short
    // bar.
    void crop(float rate) {
        fill_->setRegion({{}, {size.width * rate, size.height}});
        if (right_) right_->position.x = fill_->box().right();
        for (Sprite* end : {left_, right_}) {
            if (end) end->visible = rate > 0;
        }
    }
    float width() const { return (right_ ? right_ : fill_)->box().right(); }
    const TexturePtr& texture() const { return fill_->texture(); }

 private:
    Sprite* addPiece(const Look& look, const char* pieceName) {
        Sprite* piece = add(picture(look, pieceName));
        piece->anchor = {0, 0.5f};
        return piece;
    }

    Sprite *left_, *fill_, *right_;
};

// The strip is drawn full whatever the look's `rate` is. That rate only settles what the first
// `setRate` is compared with: after 1, `setRate(0.4f)` is a fall, after 0 it is a rise.
GaugeBar* GaugeBar::createWithType(int type) {
    GaugeBar* gauge = create();
    gauge->build(type);
    if (const Look* look = lookOf(type)) gauge->rate_ = gauge->shownRate_ = look->rate;
    return gauge;
}

// New strips are full, so the rate has to be applied again. This also ends a running change: with
// `shownRate_` equal to `rate_`, `approachRate` leaves its loop before it touches a strip that was
// removed.
void GaugeBar::changeType(int type) {
    build(type);
    setRateImmediately(rate_);
}

// The strips are children, so the pointers to them are cleared together with the children. For an
// unknown type they stay null, which the rate setters allow for.
void GaugeBar::build(int type) {
    removeChildren();
    bar_ = fallShadow_ = riseShadow_ = nullptr;
    const Look* look = lookOf(type);
    if (!look) return;

    Sprite* frame = add(picture(*look, look->frame));
    frame->visible = !look->frameHidden;
    size = frame->size;

    bar_ = add(make<Strip>(*look, look->bar), 2);
    // A strip begins at its left edge. Moving it left by half its full width centres it: one that
    // is 200 wide starts at -100. This has to happen while it is uncropped, as `width` shrinks
    // with the crop.
    bar_->position = look->offset - Vec2{bar_->width() / 2, 0};
    const auto addShadow = [&](const char* name) -> Strip* {
        if (!name) return nullptr;
        Strip* shadow = add(make<Strip>(*look, name), 1);
        shadow->position = bar_->position;
        shadow->visible = false;
        if (shadow->texture() == bar_->texture()) shadow->color = {look->shade, look->shade, look->shade};
        return shadow;
    };
    fallShadow_ = addShadow(look->fallShadow);
    riseShadow_ = addShadow(look->riseShadow);
}

void GaugeBar::setRateImmediately(float rate) {
    rate_ = shownRate_ = std::clamp(rate, 0.0f, 1.0f);
    if (bar_) bar_->crop(rate_);
}

void GaugeBar::setRate(float rate) {
    const float before = rate_;
    setRateImmediately(rate);
    // Compared after clamping, so 1.5 on a full bar is no change. The immediate call lets somebody
    // who waits for the end go on even if there is nothing to move.
    if (rate_ == before) return callBack();

    const bool falls = rate_ < before;
    Strip* shadow = falls ? fallShadow_ : riseShadow_;
    if (!shadow) return;
    // A change the other way may have been cut short with its shadow still showing, so that one is
    // hidden here.
    for (Strip* other : {fallShadow_, riseShadow_}) {
        if (other) other->visible = other == shadow;
    }
    // The new change starts from the old goal, not from what was on screen: if a fall from 1 to
    // 0.6 is still moving when 0.3 is set, the shadow starts again at 0.6.
    shownRate_ = before;
    shadow->crop(std::max(before, rate_));
    bar_->crop(std::min(before, rate_));
    // In a fall from 0.8 to 0.5 the bar is at 0.5 at once and the shadow shrinks to it. In a rise
    // from 0.2 to 0.5 the shadow waits at 0.5 and the bar grows.
    run(approachRate(falls ? shadow : bar_, shadow), "rate");
}

Act GaugeBar::approachRate(Weak<Strip> moving, Weak<Strip> shadow) {
    while (shownRate_ != rate_) {
        // The last step is cut short so that it lands exactly on `rate_`. Without that the
        // comparison of floats above might never be met and the bar would swing around its goal.
        shownRate_ = shownRate_ > rate_ ? std::max(rate_, shownRate_ - kStep) : std::min(rate_, shownRate_ + kStep);
        moving->crop(shownRate_);
        co_await nextTick();
    }
    if (shadow) shadow->visible = false;
    callBack();
}

void GaugeBar::callBack() {
    // The callback is taken out before it is called, so it may set a new one or start another
    // change without being called twice.
    if (const auto call = std::exchange(callback_, {})) call();
}

}  // namespace RV
