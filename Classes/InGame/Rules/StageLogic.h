#pragma once

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "engine/scene/Weak.h"

namespace RV {

/// An adventure stage: room after room, each with what it asks for, in so many rounds.
class StageLogic : public GameLogic {
 public:
    using GameLogic::GameLogic;

    void gameBegin() override;
    void teamBegin() override;
    void teamAttackReady() override;
    void teamAttack() override;
    void teamAttackDone() override;
    bool checkDefeat() override;
    bool checkSubject() override;

 private:
    bool isLost() const;
    bool isCleared() const;
    Act playForAI(Weak<BlockBase> unit);
    void countRound();
    void end();
    void win();
    void showResult(const char* layout, const char* text, void (BattleView::*next)());
};

/// A raid is driven from outside.
using RaidLogic = GameLogic;

}  // namespace RV
