#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

/// A hero's own attack, with nothing larger or stronger behind it.
bool isAttackOf(const BlockBase& hero, int kind) {
    const bool attacks = hero.isHero() && hero.currentSkill && hero.currentSkill->kind == SkillKind::Attack;
    return attacks && kind != kComboHit && !hero.isOverWhelmBlock();
}

/// What this unit has taken in echoing areas.
AreaDamage& recordOf(BlockBase* unit, float rate) {
    std::vector<AreaDamage>& records = stage().areaDamageRecords;
    for (AreaDamage& record : records) {
        if (record.unit == unit) return record;
    }
    return records.emplace_back(AreaDamage{rate, 0, unit});
}

Act reviveSoon(Weak<BlockChar> hero) {
    co_await wait(0.5f);
    if (hero) hero->revive();
}

/// An opponent that no human plays has something to say about each loss.
void commentOn(const BlockChar& fallen) {
    TeamInfo* rival = teams().getTesselLeagueEnemyTeamInfo();
    if (!rival || !rival->useAIEmoticons) return;
    if (fallen.team != rival) return rival->useAIEmoticon(2);
    rival->useAIEmoticon(3);
    if (rival->deadHeroIds.size() >= 2 && kx::random(0, 1) == 1) rival->useAIEmoticon(4);
}

}  // namespace

void BlockChar::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    if (untargetable) return shell ? shell() : void();
    if (isFalling_) return;
    if (attacker && attacker->team == team) {
        if (comboReadyFlag && attacker->isHero()) joinCombo();
        return;
    }
    if (attacker && isAttackOf(*attacker, kind)) {
        for (BlockBase* ally : allies()) ally->doPassivOnAbsorbSpPoint(attacker);
    }
    if (isShielded) {
        defenceSuccess();
        return shieldOff();
    }

    if (!onTop) takeDamage(attacker, cell, damage);
    playSoundFx("damaged");
    if (hp > 0) {
        playAni("damaged", [this] { startIdleCycle(); });
        return faceForward();
    }
    slayer_ = attacker;
    isFalling_ = true;
    if (!isStriking_) fall();
}

/// A hero can fall to the answer to its own blow: it does so once its action is over.
void BlockChar::fall() {
    isFalling_ = false;
    reviveCount > 0 ? awaitRevival() : die(slayer_);
}

void BlockChar::beginStrike() {
    isStriking_ = true;
    setState(BlockState::Attacking);
}

void BlockChar::endStrike() {
    isStriking_ = false;
    if (isFalling_) fall();
}

void BlockChar::takeDamage(BlockBase* attacker, BoardCell* cell, int damage) {
    for (BlockBase* ally : allies()) damage = ally->doPassivOnChainDamage(attacker, cell, damage);
    damage += activeSealDamage(damage, attacker);
    applyDamage(damage);
    if (attacker) attacker->addLeagueStat(BattleStat::Damage, damage);
    if (hp <= 0) return;
    rememberAreaDamage(attacker, cell, damage);
    if (attacker && attacker->getCell()) doPassivOnCounterAttack(attacker->getCell());
}

/// The heroes of its side that take part, itself among them. A copy: what they do may end one of them.
Units BlockChar::allies() const {
    Units heroes = team ? team->units : Units{};
    std::erase_if(heroes, [](const BlockBase* unit) { return !unit->isHero() || !unit->enabled || unit->isEscaped; });
    return heroes;
}

/// Areas of the attacker's side may strike again with what was taken in them.
void BlockChar::rememberAreaDamage(const BlockBase* attacker, const BoardCell* cell, int taken) {
    const TeamInfo* side = attacker ? attacker->team : teams().getCurrentTeamInfo();
    if (!stage().keepAreaDamage || !side) return;
    for (const auto& area : stage().getCurrentRoom()->aodList) {
        const bool isInside = contains(area->cells, cell);
        const bool echoes = area->kind == AODInfo::Kind::Debuff && area->teamId == side->teamId;
        if (isInside && echoes) recordOf(this, area->rate).damage += taken;
    }
}

void BlockChar::healHp(int amount, BlockBase* healer) {
    if (isFalling_) return;
    const float bonus = heroInfo ? std::max(heroInfo->potionBonus, 0.0f) : 0;
    BlockBase::healHp(amount + scaled(amount, bonus), healer);
}

// --- death ---

/// In the turn of its own side the hero is back at once; otherwise it says itself when.
void BlockChar::awaitRevival() {
    --reviveCount;
    untargetable = true;
    waitForRevival();
    showSoul({});
    if (isOurTurn()) currentBoard()->hold(reviveSoon(this));
}

void BlockChar::onDying(BlockBase* killer) {
    if (stage().isTesselLeague()) currentBoard()->updateBattleScore(this);
    if (team) {
        for (BlockBase* ally : isMourned() ? Units(team->units) : Units{}) {
            if (ally->isLive()) ally->doPassiveOnAllyDead();
        }
        commentOn(*this);
        team->deadHeroIds.push_back(typeId);
    }
    setState(BlockState::DeadHero);
    spGauge = 0;
    resetCombo();
    hideAttackAreaOnHold();
    leaveTopBar();
    if (!killer) return;
    killer->addLeagueStat(BattleStat::Kills, 1);
    killer->doPassivOnKillEnemy(this);
}

void BlockChar::leaveTopBar() {
    StatusInfo* panel = std::exchange(statusPanel, {});
    if (!panel) return;
    panel->onDead();
    if (!team) return;
    std::erase_if(team->statusPanels, [panel](const auto& shown) { return shown == panel; });
    team->deadStatusPanels.push_back(panel);
}

/// A motion that goes on to the next one would show the hero again.
void BlockChar::showDeath() {
    toIdle();
    setVisible(false);
    showSoul([this] { explodeDone(); });
}

void BlockChar::showSoul(std::function<void()> done) {
    playFx("SE/action_cha_dead.mp3");
    EffectCS::once("common_fx_01", "dead_cha", node, kHalfCell, std::move(done))->setZ(4);
}

}  // namespace RV
