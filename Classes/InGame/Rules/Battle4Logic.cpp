/*
 * Ties the rules of a versus battle to the link between two devices. The link is told when the
 * player's own turn begins and ends, and is asked for packets during the other side's. mayAct()
 * can hold an action back until the link is ready, and report() passes the outcome on at the end.
 */
#include "Classes/InGame/Rules/Battle4Logic.h"

#include "Classes/Data/MissionList.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Rules/Reminder.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

// --- turns ---

void Battle4Logic::gameBegin() {
    teams().initReversals();
    battleLink().pingOn();
    VersusLogic::gameBegin();
}

void Battle4Logic::begin() {
    roundReady();
    teams().getTesselLeagueEnemyTeamInfo()->useAIEmoticon(1);
}

void Battle4Logic::teamBegin() {
    // The other side's turn switches the requests for packets on, and teamAttackDone() switches
    // them off again.
    teams().isPlayerTurnNow() ? battleLink().turnBegin() : battleLink().scheduleReqPacketOn();
    teams().updateLastScore();
    VersusLogic::teamBegin();
}

bool Battle4Logic::mayAct(const TeamInfo& side) {
    if (!battleLink().mayGoOn()) {
        // OtherPlayer::rejoin() looks for this state to go on from here.
        board.waitFor(Board::Play::Link);
        return false;
    }
    if (battleLink().isLostOpponent() && checkSubject()) return false;
    if (side.isPlayer()) remindOfSpell();
    return true;
}

/// Unlike in training, the hero is drawn by what the AI had in mind before.
void Battle4Logic::playHeroForAI(Units heroes) {
    BlockBase* hero = drawActor(heroes);
    EnemyAI::setNextMove();
    playAsAI(hero);
}

void Battle4Logic::onNobodyLeft(const TeamInfo& side) {
    // A side with useAIEmoticons ends its turn here by itself. Any other opponent's end of turn
    // comes through OtherPlayer::turnOver().
    if (side.isPlayer() || side.useAIEmoticons) return teamAttackDone();
    waitForOther();
}

void Battle4Logic::teamAttackDone() {
    // Asked before the base class is called, since that may make another side current.
    if (teams().isPlayerTurnNow()) {
        battleLink().turnEnd();
        teams().getCurrentTeamInfo()->bonusSpRate = 1;
        battleLink().battleTurnOver();
    } else {
        battleLink().scheduleReqPacketOff();
    }
    VersusLogic::teamAttackDone();
}

// --- the end ---

VersusLogic::Winner Battle4Logic::decide() const {
    const Winner byRounds = decideByRounds();
    // Kills are looked at only if the rounds name no winner.
    return byRounds ? byRounds : decideByKills(stage().getBattleHeroCount());
}

void Battle4Logic::report(Outcome outcome, int kills) {
    if (stage().isFriendlyMatch()) {
        constexpr int kFriendlyMatches = 3;
        if (!battleLink().isBattleOver()) MissionList::getInstance()->increaseDailyQuest(kFriendlyMatches);
        return battleView().battleOver({});
    }
    battleLink().battleEnd(outcome, kills, [](const BattleGains& gains) { battleView().battleOver(gains); });
}

}  // namespace RV
