/*
 * Points new players to a skill or spell button they could use, by opening a popup over the
 * battle. Both entry points build a coroutine and hand it to the board's logic to run. It checks
 * the limits, waits until the banners are gone, asks again whether the moment still fits, and only
 * then opens the guide and counts it. The flag in the stage belongs to this battle, while the
 * count in the settings outlasts it.
 */
#include "Classes/InGame/Rules/Reminder.h"

#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/Widgets.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

struct Reminder {
    const char *layout, *text, *count;
    std::array<bool, 2> Stage::*due;
};
constexpr Reminder kSkill{"Ingame_layer/tuto_guide_ai_1_1.csb", "TOUCH_BUTTON", "SKILL_GUIDE_VIEW_COUNT",
                          &Stage::showSkillGuide};
constexpr Reminder kSpell{"Ingame_layer/tuto_guide_ai_1_2.csb", "TUTO_VOZIR_DSC_5_9", "SPELL_GUIDE_VIEW_COUNT",
                          &Stage::showSpellGuide};

bool canUseSkill(const BlockChar& hero) {
    const auto& skill = hero.isAvailableSuperSkill() ? hero.superSkSkill : hero.skSkill;
    return currentBoard()->play() == Board::Play::Aim && hero.isAvailableSkill() && skill->findsAnybody();
}

/// Null without its layout.
Node* show(const Reminder& reminder, Node& layer, Node* button, const Callback& press) {
    Node* guide = openPopup(&layer, {.layout = reminder.layout, .name = "skillGuide", .alsoClose = "Button_close"});
    // The finger and the guide's own button both go to the centre of the real button, in the
    // guide's coordinates.
    for (const char* mark : {"FileNode_1", "Button_show"}) {
        setChildPos(guide, mark, convertToNodeSpace(button, Spot::Centre, guide));
    }
    playChildCSNode(guide, "FileNode_1", "Node/tuto_guide_finger_2_1.csb", true);
    setTextWithUI(guide, "Text_TUTO_AI_DSC_1_1", "Tutorial_Lang", reminder.text);
    closePopup(guide, "Button_show", true, press, false);
    return guide;
}

/// The round and the turn are told first, and nobody reads while time runs out.
Act remind(Reminder reminder, Weak<Node> button, std::function<bool()> isTime, Callback press) {
    // Counts 0 and 1 still let it show and 2 stops it; a player with 3 wins still gets it, one
    // with 4 does not.
    constexpr int kMostTimes = 2, kMostWins = 3;
    // Held weakly, since the scene's nodes may be gone by the time the wait below ends.
    const Weak<Node> banners = currentBoard()->sceneNodes.frontFx, popups = currentBoard()->sceneNodes.popup;
    Settings& settings = Settings::main();
    const int timesShown = settings.getInt(reminder.count);
    // Team ids count from 1 here, so team 1 uses entry 0.
    bool& isDue = (stage().*reminder.due)[teams().playerTeamId - 1];
    if (!isDue || timesShown >= kMostTimes || UserInfo::getInstance()->win > kMostWins) co_return;
    while (banners && !banners->children().empty()) co_await nextTick();
    // Leaving here keeps the flag and the count as they were, so a later call may still show the
    // reminder.
    if (!button || !popups || !popups->children().empty() || !isTime()) co_return;
    if (!show(reminder, *popups, button, press)) co_return;

    // Written only once the guide is open: a missing layout uses up neither the battle's turn nor
    // one of the two times.
    isDue = false;
    settings.set(reminder.count, timesShown + 1);
    settings.flush();
}

void start(Act reminder) {
    currentBoard()->logic->run(std::move(reminder), "reminder");
}

}  // namespace

void remindOfSkill(BlockChar& hero) {
    const Weak<BlockChar> landed = &hero;
    start(remind(
        kSkill, hero.statusPanel, [landed] { return landed && canUseSkill(*landed); }, [landed] { landed->skill(); }));
}

void remindOfSpell() {
    constexpr int kFirstRound = 3;
    // The callbacks below hold copies of this pointer, which keep the spell alive through the
    // wait.
    const std::shared_ptr<Spell> spell = teams().getPlayerTeamInfo()->spell;
    if (!spell || stage().turnCount < kFirstRound) return;
    start(remind(
        kSpell, spell->button, [spell] { return spell->isReady(); },
        [spell] { spell->button->onClick(spell->button); }));
}

}  // namespace RV
