#pragma once

#include <span>

#include "Classes/InGame/Board/Board.h"
#include "Classes/Scene/Battle/InGameScene.h"
#include "Classes/Scene/Tutorial/ChainPlan.h"

namespace RV {

/// A battle that a lesson leads through. The player can do only what the lesson waits for. Where the board does not
/// allow it any more, the lesson goes on without.
class TutorialScene : public InGameScene {
 public:
    /// The lesson of this step, which is stored.
    explicit TutorialScene(int step);
    void init();
    void showBoard();
    /// The next lesson is due.
    void store();
    /// The lesson has been learnt.
    void reportDone() const;

    void drawTopUI() override;
    void showTuto1_3() override { done_ = true; }
    bool showTuto1_8_remindSpell() override;
    bool explainsSkill(BlockChar& hero) override;
    void onDefeat() override;
    void battleOver(const BattleGains&) override;

 protected:
    void onShown() override;
    void onExit() override;
    bool onTouchBegan(Vec2 point) override;
    void onTouchEnded() override;
    void onTouchCancelled() override;
    void onKeyReleased(Key key) override;

 private:
    Act lead();
    Act teach(std::span<const LessonStep> steps);
    Act take(Speech speech);
    Act take(Turn turn);
    Act take(Move move);
    Act take(Strike strike);
    Act take(Tap tap);
    Act take(Ring ring);
    Act take(Opening);
    Act take(Pause seconds);
    Act take(Call call);

    Act explain(std::span<const LessonStep> steps, Weak<BlockChar> hero);

    /// What the player may touch, beside the instructor and the one button that she points at.
    enum class Allowed { Nothing, Chain, Target, Anything };
    void allow(Allowed allowed);

    Act untilDone(float patience = 1e6f);
    Act untilQuiet();
    Act untilBannersPass();
    Act awaitChain(Move move);
    void letLeave(Node& cover);
    void showSigns(bool shown);
    void showHint(const Speech& speech);
    void hideHint();
    void endTask();
    void point(const std::vector<Vec2>& way);
    void showGoal(Vec2 place);
    void showCaption(const char* key, float below);
    void finish(const Speech& speech);
    void goOn();

    const int step_;
    const Lesson& lesson_;
    std::span<const LessonStep> rest_;  // what comes after the step in hand

    Allowed allowed_ = Allowed::Nothing;
    bool done_ = false;  // what the lesson waits for
    bool spellExplained_ = false;
    ChainPlan plan_{};
    BoardCell* target_ = nullptr;
    std::vector<Weak<Node>> signs_;  // that show what to do
    Weak<Node> hint_, ring_;
};

}  // namespace RV
