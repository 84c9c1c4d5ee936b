/*
 * Sets a hero up from the tables and the player's record, gives it its look, and keeps its gauge
 * of skill points. `init` runs inside `BlockBase::create`, when type, level and record are already
 * set; the skin row it reads is the base that `wear` can change for a form. `readStats` fills the
 * powers that `arm` hands to the skills, so `arm` has to come after it. A rise of the gauge stops
 * at the cost of the super skill, a fall at 0, and both then refresh the status panel.
 */
#include "Classes/InGame/Block/BlockChar.h"

#include <algorithm>

#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

constexpr int kAllyBar = 1, kEnemyBar = 2;

/// What grows with the level: read from a table, or worked out by the player's record of the hero.
struct Growing {
    int BlockBase::*value;
    const char* column;
    int (HeroInfo::*ofRecord)() const;
};
constexpr Growing kGrowing[]{{&BlockBase::atk, "ATK", &HeroInfo::getAtk},
                             {&BlockBase::maxHp, "HP", &HeroInfo::getHp},
                             {&BlockBase::skAtk, "SK_ATK", &HeroInfo::getSkAtk},
                             {&BlockBase::comboAtk, "ATK_COMBO", &HeroInfo::getAtkCombo},
                             {&BlockBase::blockAtk, "ATK_BLOCK", &HeroInfo::getAtkBlock}};

/// Columns that are numbered from 01.
template <size_t N>
void readParams(const Row& row, const std::string& column, std::array<float, N>& params) {
    // The column name ends in 0 and the number follows: "SK_PARAM_0" with four values reads
    // SK_PARAM_01 to SK_PARAM_04. This holds for up to nine values.
    for (size_t i = 0; i < N; ++i) params[i] = row.f(column + std::to_string(i + 1));
}

}  // namespace

// --- making ---

void BlockChar::init() {
    // `create` looks at `falls` after `init` to enter the unit among the droppable blocks, so it
    // has to be set by then.
    falls = respawns = true;
    addHpBar(kAllyBar);
    initAnimation();
    readStats();
}

void BlockChar::readStats() {
    const bool isAdventure = stage().isAdventure();
    const Row kind(isAdventure ? "HeroAdventure" : "Hero", typeId);
    // Outside adventures a hero of type 7 at level 12 reads row 12 of LevelupHero_7, unless a
    // record works the values out. In adventures one row holds everything, and the record is
    // passed over for these values.
    const Row growth = isAdventure ? kind : Row(format("LevelupHero_%d", typeId), level);
    for (const auto& [value, column, ofRecord] : kGrowing) {
        this->*value = heroInfo && !isAdventure ? (heroInfo->*ofRecord)() : growth.i(column);
    }
    hp = maxHp;

    classType = static_cast<ClassType>(kind.i("CLASS"));
    comboType = static_cast<Combo>(kind.i("COMBO_TYPE"));
    multiAtk = kind.f("ATK_MULTI");
    skillCost = kind.i("SK_GUAGE");
    superSkillCost = kind.i("SUPER_SK_GUAGE");
    turnGauge = kind.i("TURN_GET_GUAGE");
    team2Bonus = kind.i("SP_TEAM_2_BONUS");
    benchBonus = kind.i("SP_HIDDEN_BONUS");
    giveSkPoint = kind.i("GIVE_SK_POINT");
    readTargetFlags(kind);
    readParams(kind, "SK_PARAM_0", skParam);
    readParams(kind, "PSV_01_PARAM_0", psvParam[0]);
    readParams(kind, "PSV_02_PARAM_0", psvParam[1]);
}

void BlockChar::readTargetFlags(const Row& form) {
    attackable = form.i("ATK_TARGET") != 0;
    takesEffects = form.i("ADD_EFFECT_TARGET") != 0;
    feelsAreas = form.i("AREA_EFFECT_TARGET") != 0;
}

void BlockChar::initAnimation() {
    const Row skin("HeroSkin", typeId, heroInfo ? heroInfo->skinId : 1);
    if (const std::string path = skin.s("animationNamePath"); !path.empty()) animationPath = path;
    skin.texts("animationNameList", motions);
    skin.texts("skAniNameList", skAnimations);
    skin.texts("soundNameList", sounds);
    // Set after the skin's lists, so these general names win over entries of the same name.
    motions["idle"] = "idle1";
    for (const char* motion :
         {"idle2", "jump_01", "jump_02", "damaged", "sk", "pick", "combo_on", "combo_ready", "combo_start", "win"}) {
        motions[motion] = motion;
    }
}

std::vector<GimicKind> BlockChar::gimmicks() {
    return {};
}

void BlockChar::wear(const HeroLook& look) {
    constexpr std::array kWays{"_up", "_uplr", "_down", "_downlr", "_lr"};
    animationPath = format("animation/cha_%03d/", look.id);
    for (size_t i = 0; i < kWays.size(); ++i) {
        // The index ties the look to `kWays`: `attack[0]` becomes "attack_up", `sk[4]` becomes
        // "sk_lr". A null entry keeps the file from before.
        if (look.attack[i]) motions[std::string("attack") + kWays[i]] = look.attack[i];
        if (look.sk[i]) motions[std::string("sk") + kWays[i]] = look.sk[i];
    }
    for (const auto& [name, file] : look.more) {
        if (*file) {
            motions[name] = file;
        } else {
            motions.erase(name);
        }
    }
    if (*look.hurt) sounds["damaged"] = look.hurt;
    if (*look.pick) sounds["pick"] = look.pick;
}

void BlockChar::initAsAI() {
    // A hero without a side keeps the ally bar from `init`.
    if (team && hpBar) hpBar->changeType(team->isPlayer() ? kAllyBar : kEnemyBar);
    showAIPlatform();
    controller = BlockController::AI;
}

void BlockChar::initAsOther() {
    initAsAI();
    // Has to follow `initAsAI`, which sets the controller to AI.
    controller = BlockController::Other;
}

// --- turns ---

void BlockChar::idle() {
    BlockBase::idle();
    faceForward();
    if (comboIndicator) comboIndicator->remove();
}

void BlockChar::updateAttackTimes() {
    // Sets the count instead of adding to it, so unused actions don't pile up.
    if (enabled && !isEscaped) attackTimes = attackTimesPerTurn;
}

void BlockChar::onTeamReady() {
    if (isAI()) showAIPlatform();
}

// --- looks ---

void BlockChar::showSelectBox() {
    if (attackTimes > 0) BlockBase::showSelectBox();
}

// --- skill points ---

void BlockChar::increaseSuperSkillGauge(int amount) {
    // With a cost of 100, 95 points and 10 more make 100, but the league statistic still counts
    // the full 10.
    spGauge = std::min(spGauge + amount, superSkillCost);
    updateSkillGauge();
    addLeagueStat(BattleStat::SkillPoints, amount);
}

void BlockChar::decreaseSuperSkillGauge(int amount) {
    spGauge = std::max(spGauge - amount, 0);
    updateSkillGauge();
}

void BlockChar::increaseSPGaugeOnTurn() {
    // A negative bonus counts as 0, so it can't lower the gain of a turn.
    increaseSuperSkillGauge(turnGauge + (heroInfo ? std::max(heroInfo->turnGaugeBonus, 0) : 0));
}

void BlockChar::updateSkillGauge() {
    if (statusPanel) statusPanel->updateSkillGauge();
}

}  // namespace RV
