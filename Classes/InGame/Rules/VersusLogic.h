#pragma once

#include <optional>

#include "Classes/InGame/Rules/GameLogic.h"

namespace RV {

struct TeamInfo;

/// Two sides against each other on one board, turn by turn, until one has defeated as many heroes as a side fields, or
/// the rounds are over. Each mode is a class that says only what it does differently.
class VersusLogic : public GameLogic {
 public:
    using GameLogic::GameLogic;

    void gameBegin() override;
    void teamBegin() override;
    void teamAttackReady() override;
    void teamAttack() override;
    void timeOver() override;
    void teamAttackDone() override;
    void roundDone() override;
    bool checkSubject() override;
    int spawnSubHero() override;

 protected:
    /// A side, or 0 for a draw. Empty as long as nothing is decided.
    using Winner = std::optional<int>;
    virtual Winner decide() const;
    /// By so many defeated heroes.
    Winner decideByKills(int goal) const;
    Winner decideByRounds() const;
    /// Tells how the battle ended, and what comes of it: the view's `battleOver` in the end.
    virtual void conclude(Outcome outcome);
    virtual void report(Outcome outcome, int kills);

    /// Presents both sides, and then runs `open`.
    void present();
    virtual Act open();
    void giveSecondSideBonus();
    /// After the opening: the first round.
    virtual void begin() { roundReady(); }
    /// Heroes from the bench, new actions, whose turn it is, the timer.
    void beginTurn();
    /// False when the side has to wait.
    virtual bool mayAct(const TeamInfo&) { return true; }
    /// The other player's device tells what they do, or that they have done.
    void waitForOther();
    virtual void playHeroForAI(Units heroes);
    /// Nobody of the side can act any more.
    virtual void onNobodyLeft(const TeamInfo&) { teamAttackDone(); }

    bool castsSpellNow(const TeamInfo& side) const;
    /// Takes one at random, until one has a way to somebody.
    static BlockBase* drawActor(Units& heroes);
    /// As long as the AI's next move takes it to think.
    void playAsAI(BlockBase* hero);
};

}  // namespace RV
