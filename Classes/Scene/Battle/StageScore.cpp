/*
 * Plays the score screen of a stage and works out the score and stars behind it. The constructor
 * builds the popup and starts play(), which counts up the battle's score, flies the leftover turns
 * into it, adds their bonus to stage().score, counts again, slides the popup out and calls done.
 * shown_ is the number on display and chases stage().score; showScore() draws it and lights stars
 * as it passes their shares.
 */
#include "Classes/Scene/Battle/StageScore.h"

#include <algorithm>
#include <array>

#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Widgets.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr int kPerTurn = 300;
// A count is spread over the ticks of three seconds, but moves by at least 10 points a tick, so
// small gains finish sooner.
constexpr int kCountTicks = 3 * static_cast<int>(kTicksPerSecond), kSlowest = 10;

struct Star {
    float share;  // of the stage's full score
    const char* icon;
};
constexpr std::array kStars{Star{0.5f, "icon_star_l_9"}, Star{0.75f, "icon_star_l_9_0"}, Star{1, "icon_star_l_9_0_0"}};

float shareOf(int score) {
    // A full score of 0 counts as 1, which keeps the division defined.
    return static_cast<float>(score) / static_cast<float>(std::max(1, stage().maxScore));
}

void sparkle(Node* parent, Vec2 at) {
    EffectCS::stars(parent, at);
}

}  // namespace

int finalScore() {
    return stage().score + stage().turnCount * kPerTurn;
}

int starsOf(int score) {
    // With a full score of 1000, 800 points give a share of 0.8, which reaches 0.5 and 0.75 but
    // not 1: two stars.
    return static_cast<int>(
        std::ranges::count_if(kStars, [=](const Star& star) { return shareOf(score) >= star.share; }));
}

StageScore::StageScore(Done done) {
    addBlackLayer(this, 0, [this] { shown_ = stage().score; });
    Node* layout = Layouts::main().load("Layer/stage_popup_score.csb").root;
    popup_ = add(layout ? layout : make());
    popup_->name = "popupBg";
    centre(popup_);

    setTextWithUI(popup_, "f_Text_SCORE", "Common_Lang", "SCORE");
    gauge_ = popup_->add(GaugeBar::createWithType(4));
    gauge_->position = getChildPos(popup_, "guage_bar_5");
    for (const char* part : {"star_guage_box_2", "guage_bar_5", "star_guage_left_3", "star_guage_right_4"}) {
        hideChildNode(popup_, part);
    }
    for (const char* mark : {"guage_line_7", "guage_line_7_0", "guage_line_7_0_0", "guage_light_8"}) {
        setChildZOrder(popup_, mark, 1);
    }
    for (const Star& star : kStars) {
        setChildZOrder(popup_, star.icon, 2);
        hideChildNode(popup_, star.icon);
    }
    run(play(std::move(done)));
}

Act StageScore::play(Done done) {
    // Taken before the score changes: finalScore() reads stage().score, so after the addition
    // below it would include the bonus twice.
    const int bonus = finalScore() - stage().score;
    co_await countUp(stage().score);
    if (bonus > 0) co_await flyTurns();
    stage().score += bonus;
    co_await countUp(bonus);
    co_await wait(0.5f);
    co_await moveBy(popup_, {2 * Director::main().visibleArea().size.width, 0}, 0.3f);
    co_await wait(0.2f);
    done();
}

/// Takes some three seconds. A tap lets it jump to the end.
Act StageScore::countUp(int gained) {
    const int step = std::max(kSlowest, gained / kCountTicks);
    // The body runs before the test, so a gain of 0 is still drawn once. The last step is cut to
    // fit: 95 plus 10 becomes 100 if the score is 100.
    do {
        co_await nextTick();
        shown_ = std::min(shown_ + step, stage().score);
        showScore();
    } while (shown_ < stage().score);
}

Act StageScore::flyTurns() {
    const TextStyle style{.font = JsonTable::getLocalFontName(), .size = 100, .outline = TextStyle::Outline{kBlack}};
    const Node* counter = getChild(currentBoard()->sceneNodes.uiTop, {"UILAYER", "nl_Text_turn_num"});
    const Vec2 start = counter ? convertToNodeSpace(counter, Spot::Centre, popup_) : Vec2{};
    const Vec2 way = getChildPos(popup_, "nl_Text_score") - start;
    Label* turns = addLabel(popup_, std::to_string(stage().turnCount), style, start, 3, Align::Centre);
    co_await wait(0.2f);
    // Swapping x and y tilts the control point off the straight line: a way of (100, 400) bends by
    // (40, 10).
    const Vec2 bend = start + Vec2{way.y, way.x} * 0.1f;
    co_await curveTo(turns, bend, bend, start + way, 0.5f);
    sparkle(turns, Vec2(turns->size) * 0.5f);
    co_await fadeOut(turns, 0.2f);
    turns->remove();
}

void StageScore::showScore() {
    setTextOfChildNode(popup_, "nl_Text_score", formatComma("%d", shown_));
    gauge_->setRateImmediately(shareOf(shown_));
    while (stars_ < starsOf(shown_)) lightStar();
}

void StageScore::lightStar() {
    playFx("SE/result_star.mp3");
    // stars_ moves on even if the icon is missing, or the loop in showScore() would never end.
    Node* star = showChildNode(popup_, kStars[stars_++].icon);
    if (!star) return;
    star->scale = {3, 3};
    star->run(scaleTo(star, {0.4f, 0.4f}, 0.1f));
    sparkle(popup_, getCenter(star));
}

}  // namespace RV
