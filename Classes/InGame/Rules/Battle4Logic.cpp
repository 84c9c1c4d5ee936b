#include "Classes/InGame/Rules/Battle4Logic.h"

#include "Classes/Data/MissionList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/Widgets.h"

namespace RV {

/// What new players are shown over the battle, with a finger on the button that does it.
struct Battle4Logic::Reminder {
    const char *layout, *text, *count;
    std::array<bool, 2> Stage::*due;
    Board::Play moment;
};

namespace {

constexpr const char* kReminder = "reminder";

bool hasSkillToUse(const BlockChar& hero) {
    const auto& skill = hero.isAvailableSuperSkill() ? hero.superSkSkill : hero.skSkill;
    return hero.isAvailableSkill() && skill->hasTarget();
}

}  // namespace

constexpr Battle4Logic::Reminder Battle4Logic::kSkill{"Ingame_layer/tuto_guide_ai_1_1.csb", "TOUCH_BUTTON",
                                                      "SKILL_GUIDE_VIEW_COUNT", &Stage::showSkillGuide,
                                                      Board::Play::Aim};
constexpr Battle4Logic::Reminder Battle4Logic::kSpell{"Ingame_layer/tuto_guide_ai_1_2.csb", "TUTO_VOZIR_DSC_5_9",
                                                      "SPELL_GUIDE_VIEW_COUNT", &Stage::showSpellGuide,
                                                      Board::Play::Pick};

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
    teams().isPlayerTurnNow() ? battleLink().turnBegin() : battleLink().scheduleReqPacketOn();
    teams().updateLastScore();
    VersusLogic::teamBegin();
}

bool Battle4Logic::mayAct(const TeamInfo& side) {
    if (!battleLink().mayGoOn()) {
        board.waitFor(Board::Play::Link);
        return false;
    }
    if (battleLink().isLostOpponent() && checkSubject()) return false;
    remindOfSpell(side);
    return true;
}

/// Whoever still holds their spell in the third round is told about it.
void Battle4Logic::remindOfSpell(const TeamInfo& side) {
    constexpr int kFirstRound = 3;
    if (!side.isPlayer() || !side.spell || side.spellUsed || stage().turnCount < kFirstRound) return;
    const Weak<Widget> button = side.spell->button;
    run(remind(kSpell, button, [button] { button->onClick(button); }), kReminder);
}

void Battle4Logic::onLanded(BlockChar& hero) {
    if (!hero.isUser() || !hasSkillToUse(hero)) return;
    run(remind(kSkill, hero.statusPanel, [hero = Weak<BlockChar>(&hero)] { hero->skill(); }), kReminder);
}

/// Players who have won little are told once a battle, and twice in all.
Act Battle4Logic::remind(Reminder reminder, Weak<Node> button, Callback press) {
    constexpr int kMostTimes = 2, kMostWins = 3;
    Settings& settings = Settings::main();
    const int timesShown = settings.getInt(reminder.count);
    bool& isDue = (stage().*reminder.due)[teams().playerTeamId - 1];
    if (!isDue || timesShown >= kMostTimes || UserInfo::getInstance()->win > kMostWins) co_return;
    // The round and the turn are told first, and nobody reads while time runs out.
    const Weak<Node> banners = board.sceneNodes.frontFx, popups = board.sceneNodes.popup;
    while (banners && !banners->children().empty()) co_await nextTick();
    if (board.play() != reminder.moment || !button || !popups || !popups->children().empty()) co_return;
    Node* guide = openPopup(popups, {.layout = reminder.layout, .name = "skillGuide", .alsoClose = "Button_close"});
    if (!guide) co_return;

    isDue = false;
    for (const char* mark : {"FileNode_1", "Button_show"}) {
        setChildPos(guide, mark, convertToNodeSpace(button, Spot::Centre, guide));
    }
    playChildCSNode(guide, "FileNode_1", "Node/tuto_guide_finger_2_1.csb", true);
    setTextWithUI(guide, "Text_TUTO_AI_DSC_1_1", "Tutorial_Lang", reminder.text);
    closePopup(guide, "Button_show", true, press, false);
    settings.set(reminder.count, timesShown + 1);
    settings.flush();
}

/// Unlike in training, the hero is drawn by what the AI had in mind before.
void Battle4Logic::playHeroForAI(Units heroes) {
    BlockBase* hero = drawActor(heroes);
    EnemyAI::setNextMove();
    playAsAI(hero);
}

void Battle4Logic::onNobodyLeft(const TeamInfo& side) {
    if (side.isPlayer() || side.useAIEmoticons) return teamAttackDone();
    waitForOther();
}

void Battle4Logic::teamAttackDone() {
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
    return byRounds ? byRounds : decideByKills();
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
