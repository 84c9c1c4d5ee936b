#pragma once

#include "Classes/InGame/Rules/GameLogic.h"

namespace RV {

/// A stage of rooms, each with what it asks for, in so many rounds for all of them.
class RoomLogic : public GameLogic {
 public:
    using GameLogic::GameLogic;

    void gameBegin() override;
    void teamBegin() override;
    void teamAttackReady() override;
    void teamAttack() override;
    void teamAttackDone() override { passTurn(); }
    bool checkDefeat() override;
    bool checkSubject() override;

 protected:
    virtual void startAI(BlockBase* unit) = 0;
    virtual bool isLost() const;
    virtual void onDefeat() = 0;
    /// The last round is over.
    virtual void onOutOfTurns();
    /// The last room is cleared.
    virtual void onVictory() = 0;
    /// What a cleared stage adds to the score: for itself, for every unit that is left, and for their HP.
    void addClearScore();

 private:
    bool countRound() override;
    bool isCleared() const;
};

}  // namespace RV
