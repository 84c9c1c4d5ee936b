/*
 * Carries a hero's blows and skills, for a player and for the AI alike. A skill goes through
 * useSkill, which checks the moment, the charge and the targets, readies the skill and pays for
 * it; an aimed blow follows later through strike, once a cell is chosen. The AI gets there by
 * strikeForAI, which waits, tries a skill and then picks a cell out of attackBoxMarkers. That list
 * is also what the AI draws from at random, so it must be read before strike empties it.
 */
#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

void clear(std::vector<CellMarker>& markers) {
    // The list is empty before the first node goes, so whatever a removal sets off finds no old
    // markers in it.
    for (const CellMarker& marker : std::exchange(markers, {})) {
        if (marker.node) marker.node->remove();
    }
}

/// How long the AI looks at the board before it strikes.
float aimSeconds() {
    switch (EnemyAI::currentMove) {
        case EnemyAI::kEither:
            return 0.3f;
        case EnemyAI::kWeakest:
            return 0.6f;
        default:
            return 0.2f;
    }
}

Act appear(Weak<Node> node) {
    co_await wait(0.8f);
    co_await fadeIn(node, 0.2f);
}

}  // namespace

// --- the attack ---

void BlockChar::attack(BoardCell* cell) {
    beginAttack();
    setDirection(cell);
    strike(*attackSkill, cell);
}

void BlockChar::takeTurn() {
    beginAttack();
    currentBoard()->showBgBlack();
    attackForAI();
}

void BlockChar::beginAttack() {
    beginAction();
    comboChecked = false;
}

void BlockChar::strike(Skill& skill, BoardCell* cell) {
    hideAttackBox();
    skill.attackTarget(cell);
    currentBoard()->showBgBlack();
}

/// Where there is nothing to aim at, the skill ends the action by itself.
Act BlockChar::strikeForAI() {
    co_await wait(aimSeconds());
    if (attackBoxMarkers.empty()) co_return;
    // useSkill stands last because a true result means the gauge is already paid. On false the AI
    // goes straight on to choose a cell, without the extra wait.
    if (aiTargetCell && aiTargetCell->block && useSkill()) {
        if (currentSkill->aim == Aim::None) co_return;
        co_await wait(0.45f);  // the boxes are seen
    }
    selectSkillTargetForAI();
}

void BlockChar::selectSkillTargetForAI() {
    if (attackBoxMarkers.empty()) return;
    BoardCell* target = currentSkill->selectSkillTarget();
    // The argument is worked out first, so the random box can still give its cell before strike
    // clears the markers.
    strike(*currentSkill, target ? target : random_value(attackBoxMarkers).cell);
}

// --- skills ---

void BlockChar::skill() {
    const bool isTooEarly = currentBoard()->play() == Board::Play::Pick && isAvailableSkill() && attackTimes > 0;
    if (isTooEarly) return showNotice("SKILL_AFTER_MOVE");
    if (!isAvailableSkill() || isAvailableSuperSkill() || !battleView().explainsSkill(*this)) useSkill();
}

/// False when it is not the moment for a skill, or when there is nothing to aim it at.
bool BlockChar::useSkill() {
    if (currentBoard()->play() != Board::Play::Aim || state != BlockState::AimAttack || !isAvailableSkill())
        return false;
    // Asked once, before anything is paid: the skill that is readied and the cost taken from the
    // gauge then agree.
    const bool isSuper = isAvailableSuperSkill();
    Skill& skill = isSuper ? *superSkSkill : *skSkill;
    if (!skill.hasTarget()) {
        showNotice("NO_TARGET_NOW");
        return false;
    }
    if (isUser()) battleLink().battleEnemyAttack(*getCell(), nullptr);
    hideAttackBox();
    beginAttack();
    addLeagueStat(BattleStat::Skills, 1);
    skill.attackReady();
    decreaseSuperSkillGauge(isSuper ? superSkillCost : skillCost);
    return true;
}

void BlockChar::skillSelectTarget(BoardCell* cell) {
    strike(*skSkill, cell);
}

void BlockChar::superSkillSelectTarget(BoardCell* cell) {
    strike(*superSkSkill, cell);
}

void BlockChar::skillFire() {
    skSkill->fire();
}

void BlockChar::superSkill() {
    superSkSkill->fire();
}

// --- boxes of the cells that can be aimed at ---

void BlockChar::hideAttackBox() {
    clear(attackBoxMarkers);
}

void BlockChar::showAttackAreaOnHold(BoardCell* cell) {
    hideAttackAreaOnHold();
    for (const auto& [target, look] : attackSkill->getOffers(cell)) {
        Node* box = EffectCS::effectLoop("Ingame_Node", look, cell->board->layer(Layer::Fx), target->position);
        // Unseen for the 0.8 seconds that appear waits, then faded in over 0.2, so the box is
        // fully there after one second.
        box->opacity = 0;
        box->run(appear(box));
        holdMarkers.push_back({box, target});
    }
}

void BlockChar::hideAttackAreaOnHold() {
    clear(holdMarkers);
}

}  // namespace RV
