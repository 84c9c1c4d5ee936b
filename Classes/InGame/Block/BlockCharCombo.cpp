/*
 * Lets heroes follow up on a comrade's attack. comboReady marks a hero that may join, joinCombo
 * puts it in the board's comboQueue, and comboAttack takes it out again and strikes the cells
 * around it with a ComboAttack. resetCombo withdraws the offer, and a win does so too.
 */
#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Reach.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

const ComboKind& comboOf(const BlockChar& hero) {
    const auto kind = std::find_if(kCombos.begin(), kCombos.end(), [&hero](const ComboKind& row) {
        return row.type == static_cast<int>(hero.comboType);
    });
    // A comboType without a row falls back to the first one, so kCombos must not be empty.
    return kind == kCombos.end() ? kCombos.front() : *kind;
}

class ComboAttack : public Skill {
 public:
    explicit ComboAttack(BlockChar* owner) : Skill(owner, owner->comboAtk, SkillKind::FollowUp, Aim::None) {}

 private:
    Act act(BoardCell*) override {
        playThenIdle("combo_start");
        co_await wait(0.3f);
        playFx("SE/combo_sk_01.mp3");
        const ComboKind& kind = comboOf(*owner);
        co_await endOf(fx(std::string("common_fx_01/") + kind.blow, here()));
        explodeTargets(around(here(), kind.dirs), damage(), kComboHit);
        owner->idle();
    }

    int damage() const {
        float rate = 0;
        // Rates add up before they touch power: bonuses of 0.1 and 0.2 count as a single 0.3.
        for (const auto& bonus : owner->comboBonuses) rate += bonus->rate;
        return power + scaled(power, rate);
    }
};

}  // namespace

void BlockChar::comboReady() {
    // Without a team, or with no attack times left in it, the hero goes idle instead of standing
    // ready.
    comboReadyFlag = team && team->getAttackTimes() > 0;
    if (!comboReadyFlag) return idle();
    setState(BlockState::ComboReady);
    playAni("combo_ready");
    faceForward();
    if (!comboIndicator) comboIndicator = EffectCS::create("common_fx_01", comboOf(*this).sign, node, kHalfCell);
}

void BlockChar::joinCombo() {
    comboReadyFlag = false;
    playAni("combo_on");
    currentBoard()->comboQueue.push_back(this);
}

void BlockChar::comboAttack() {
    std::erase(currentBoard()->comboQueue, this);
    comboChecked = false;
    faceForward();
    std::make_shared<ComboAttack>(this)->attackNoneTarget();
}

void BlockChar::resetCombo() {
    comboReadyFlag = false;
    if (comboIndicator) comboIndicator->remove();
}

void BlockChar::win() {
    resetCombo();
    BlockBase::win();
}

}  // namespace RV
