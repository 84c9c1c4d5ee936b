#pragma once

#include <functional>

#include "Classes/Data/BattleGains.h"
#include "Classes/InGame/Board/BoardCell.h"

namespace RV {

struct TeamInfo;

/// The numbers are those of the server's requests.
enum class Outcome { Lost = 0, Won = 1, Draw = 2 };

/// What a battle has to do with the other player's device. The base stands in where nobody is connected: it sends
/// nothing, and nothing comes.
class BattleLink {
 public:
    /// The connection in charge. It enters itself here when it is made, and leaves by itself.
    static inline BattleLink* connected = nullptr;

    BattleLink() = default;
    BattleLink(const BattleLink&) = delete;
    BattleLink& operator=(const BattleLink&) = delete;
    virtual ~BattleLink() {
        if (connected == this) connected = nullptr;
    }

    // --- what this player does, told before it happens here ---
    virtual void battlePickHero(const BoardCell&) {}
    virtual void battleUnPickHero() {}
    /// From the hero's cell on.
    virtual void battleEnemyMove(const Cells&) {}
    /// A hero strikes a target, or without one uses its skill. Its own cell says that there was nobody to strike.
    virtual void battleEnemyAttack(const BoardCell&, const BoardCell*) {}
    virtual void battleEnemySelectSkillTarget(const BoardCell&, const BoardCell&) {}
    virtual void battleSkillSelectValue(const BoardCell&, int) {}
    /// At a target, if the spell has one.
    virtual void battleCastSpell(const BoardCell*) {}
    virtual void battleTimeOver() {}
    virtual void battleTurnOver() {}

    // --- what the other player does ---
    /// Whether the board waits for their next step.
    virtual void startPop() {}
    virtual void pausePop() {}
    /// Repeats the oldest step that waits, while the way is open. Called ten times a second while a battle is on
    /// screen.
    virtual void pop() {}
    /// During their turn: asks for steps that got lost on the way.
    virtual void scheduleReqPacketOn() {}
    virtual void scheduleReqPacketOff() {}

    // --- the match ---
    /// From which both devices draw the same chances.
    virtual int getSeed() const { return 0; }
    /// The battle is on this player's screen. It begins once it is on both.
    virtual void enterInGameScene() {}
    /// False while the other player has yet to see it.
    virtual bool hasBegun() const { return true; }
    /// This player leaves before the end, and loses.
    virtual void giveup() {}
    /// The result is shown.
    virtual void battleOver() {}
    virtual void disconnectServer() {}
    /// Whether the next action may be offered. If not, `OtherPlayer::rejoin` tells when.
    virtual bool mayGoOn() const { return true; }
    virtual bool isLostOpponent() const { return false; }
    virtual bool isBattleOver() const { return false; }
    virtual void pingOn() {}
    virtual void turnBegin() {}
    virtual void turnEnd() {}
    using Gained = std::function<void(const BattleGains&)>;
    /// Reports the result to the server. What it brings is told later; without a server it is nothing.
    virtual void battleEnd(Outcome, int /*kills*/, const Gained& done) { done({}); }
    /// The same for a new player's first matches.
    virtual void aiBattleEnd(Outcome, int /*kills*/, const Gained& done) { done({}); }
    /// This side has defeated a hero.
    virtual void updateKillpoint(const TeamInfo&) {}
    virtual void sendChat(int) {}
};

/// Never missing.
inline BattleLink& battleLink() {
    static BattleLink none;
    return BattleLink::connected ? *BattleLink::connected : none;
}

}  // namespace RV
