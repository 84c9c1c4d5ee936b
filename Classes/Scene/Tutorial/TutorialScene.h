#pragma once

#include <span>

#include "Classes/InGame/Board/Board.h"
#include "Classes/Scene/Battle/InGameScene.h"
#include "Classes/Scene/Tutorial/Lesson.h"

namespace RV {

/// A battle that a lesson leads through. The player can do only what the lesson waits for. Where the board does not
/// allow it any more, the lesson goes on without.
class TutorialScene : public InGameScene {
 public:
    /// The lesson of this step, which is stored.
    explicit TutorialScene(int step);
    void init();
    void showBoard();
    /// The lesson has been learnt.
    void store();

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

    Act untilDone(float patience = 1e6f);
    Act untilQuiet();
    bool isAsked(const Units& chain) const;
    bool leadsOn(const Units& chain) const;
    Units findChain(BlockBase* hero) const;
    void showSigns(bool shown);
    void showHint(const Speech& speech);
    void hideHint();
    void point(const std::vector<Vec2>& way);
    void showGoal(Vec2 place);
    void finish(const Speech& speech);
    void goOn();

    const int step_;
    const Lesson& lesson_;
    std::span<const LessonStep> rest_;  // what comes after the step in hand

    // What the lesson waits for.
    enum class Task { None, Move, Strike, Anything } task_ = Task::None;
    bool done_ = false;
    bool spellExplained_ = false;
    Move move_{};
    bool isFree_ = false;  // any chain will do
    BoardCell* target_ = nullptr;
    std::vector<Weak<Node>> signs_;  // on the board
    Weak<Node> hint_, ring_;
};

}  // namespace RV
