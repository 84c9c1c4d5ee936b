#pragma once

#include <functional>

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace RV {

class GaugeBar;

/// With a bonus for every turn left.
int finalScore();
int starsOf(int score);

/// Counts the score of a won stage up: first what the battle brought, then a bonus for every turn left. Up to three
/// stars light up on the way.
class StageScore : public Node {
 public:
    using Done = std::function<void()>;
    explicit StageScore(Done done);

 private:
    Act play(Done done);
    Act countUp(int gained);
    Act flyTurns();
    void showScore();
    void lightStar();

    Node* popup_;
    GaugeBar* gauge_;
    int shown_ = 0, stars_ = 0;
};

}  // namespace RV
