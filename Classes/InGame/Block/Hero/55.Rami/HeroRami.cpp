/*
 * Arms a hero who fires at single cells and, in his larger skill, sends a rocket to every enemy
 * hero on the board. Each held launch flies, explodes its target and adds to kills_ if the hero is
 * gone; act waits for all of them before it reads that count and fires as many bonus rockets at
 * the weakest hero left. When he is the last of his team, with nobody on the bench,
 * doPassivOnTeamReady sets passiveActive once, and strengthOf raises the damage of his attacks
 * from then on.
 */
#include "Classes/InGame/Block/Hero/55.Rami/HeroRami.h"

#include <cmath>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr int kRami = 55;
constexpr HeroLook::Motion kMotions[]{{"sk_idle", "idle2"}};

/// `passiveActive` is the last stand.
int strengthOf(const BlockChar& hero, int power) {
    return hero.passiveActive ? scaled(power, 1 + hero.psv(1, 1)) : power;
}

Units heroesAgainst(const BlockBase& unit) {
    Units heroes = teams().getOtherTeamUnits(unit.team);
    // Heroes without a cell are dropped too, so callers can use getCell() on the result without a
    // check.
    std::erase_if(heroes, [](const BlockBase* enemy) { return !enemy->isHero() || !enemy->getCell(); });
    return heroes;
}

Act showLastStand(Weak<Node> hero, Weak<Node> flash) {
    while (flash) co_await nextTick();
    EffectCS::create("cha_055_fx_01", "cha_055_passive_lupe", hero, {kCell / 2, 0.2f * kCell});
}

}  // namespace

constexpr HeroLook HeroRami::kLook{.id = kRami,
                                   .attack = {"attack_05", "attack_04", "attack_01", "attack_03", "attack_02"},
                                   .sk = {"sk_05", "sk_04", "sk_01", "sk_03", "sk_02"},
                                   .more = kMotions,
                                   .hurt = "SE/cha_055_hurt.mp3",
                                   .pick = "SE/cha_055_pick.mp3"};

void HeroRami::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillRamiAttack, SkillRamiSkill, SkillRamiSuperSkill>();
}

float HeroRami::doPassivOnTeamReady() {
    if (passiveActive || !team || team->units.size() != 1 || !team->benchHeroInfos.empty()) return 0;
    // Set before the bonuses are added, so that a later call leaves at the check above and they
    // are not added twice.
    passiveActive = true;
    passiveEffect();
    const Vec2 feet = getCell()->position - Vec2{0, 0.35f * kCell};
    Node* flash = EffectCS::once("cha_055_fx_01", "cha_055_passive", currentBoard()->layer(Layer::Fx), feet);
    node->run(showLastStand(node, flash));
    addIncreaseComboAtk(kRami, psv(1, 2), -1);
    addIncreaseBlockAtk(kRami, psv(1, 2), -1);
    return 0.5f;
}

// --- the attack ---

Act SkillRamiAttack::act(BoardCell* target) {
    const float angle = kx::getDegree(here()->position, target->position);
    playAttackAnimation(target);
    playFx("SE/action_hero_sk_rose_fire.mp3");
    const Weak<Node> hit = fx("cha_055_fx_01/cha_055_atk_target", target);
    hit->rotation = angle;
    // The two pictures are drawn facing different ways, hence the offset for this one alone.
    fx("cha_055_fx_01/cha_055_atk_cha", here())->rotation = angle - 270;
    // An empty target still gets the full show, but no strike.
    if (target->block) strike({target}, strengthOf(*owner, power));
    co_await endOf(hit);
    co_await wait(0.2f);
}

// --- the rockets ---

SkillRamiSkill::SkillRamiSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    // Built anew at each call, so it reflects the heroes standing at that moment. No aim is taken;
    // act fetches the list through getAttackArea.
    area = [owner](BoardCell*) {
        Cells cells;
        for (const BlockBase* hero : heroesAgainst(*owner)) cells.push_back(hero->getCell());
        return cells;
    };
    aiArea = everywhere(&BoardCell::isChainable);
}

/// The last one of the list is the first one hit.
Act SkillRamiSkill::act(BoardCell*) {
    // The count lives in the skill, so kills from an earlier use would otherwise fire bonus
    // rockets again.
    kills_ = 0;
    Cells targets = getAttackArea(here());
    // The super factor comes first and the last stand on top: with 100, sk(1) at 0.2 and psv(1, 1)
    // at 0.5, this gives 120 and then 180.
    const int damage = damageOver(targets, strengthOf(*owner, isSuper() ? scaled(power, 1 + owner->sk(1)) : power));
    owner->addToEffectLayer();
    co_await wait(0.3f);
    playFx("SE/cha_055_sk_voice.mp3");
    for (; !targets.empty(); targets.pop_back()) {
        playSkillAnimation(targets.back());
        co_await wait(0.4f);
        board().hold(launch(targets.back(), damage));
        co_await wait(0.4f);
    }
    co_await wait(1.5f);
    co_await board().endOfHeld();  // rockets, longer on a large board
    if (kills_ > 0) co_await fireBonus(scaled(damage, 1 + owner->sk(2)));
    owner->addToLayer();
}

Act SkillRamiSkill::fireBonus(int damage) {
    // Chosen once, after the first rockets have landed, so all bonus rockets go to the same cell.
    // With no hero left, none is fired.
    const BlockBase* weakest = weakestOf(heroesAgainst(*owner));
    if (!weakest) co_return;
    BoardCell* target = weakest->getCell();
    for (int fired = 0; fired < kills_; ++fired) {
        playSkillAnimation(target);
        co_await wait(0.75f);
        board().hold(launchBonus(target, damage));
        co_await wait(0.4f);
    }
    co_await wait(0.5f);
}

Act SkillRamiSkill::launch(BoardCell* target, int damage) {
    co_await flyRocket(target, "cha_055_sk_rocket_smoke");
    fx("cha_055_fx_01/cha_055_sk_target", target);
    playFx("SE/cha_012_louis_bomb_explotion.mp3");
    explodeTargets({target}, damage, hitKind);
    // Read after the explosion: a cell without a hero adds 1, one whose hero survived adds 0.
    kills_ += !target->hasHero();
}

Act SkillRamiSkill::launchBonus(BoardCell* target, int damage) {
    co_await flyRocket(target, "cha_055_sk_rocket_smoke_red");
    // An earlier bonus rocket may have emptied the cell while this one was in the air.
    if (!target->block) co_return;
    fx("cha_055_fx_01/cha_055_sk_target_bonus", target);
    playFx("SE/cha_012_louis_bomb_explotion.mp3");
    explodeTargets({target}, damage, hitKind);
}

Act SkillRamiSkill::flyRocket(BoardCell* target, const char* smoke) {
    const Vec2 from = here()->position, way = target->position - from;
    const float angle = kx::getDegreeOfVector(way);
    fx("cha_055_fx_01/cha_055_sk_cha", here(), {.z = 4})->rotation = angle - 270;
    playFx("SE/cha_055_sk_rocket.mp3");

    // 0.414 is the tangent of 22.5 degrees: a way of (40, 100) is steep, as 40 < 41.4, while (50,
    // 100) is not.
    const bool isSteep = std::abs(way.x) < 0.414f * std::abs(way.y);  // within 22.5 degrees
    const char* look = isSteep ? "cha_055_fx_01/cha_055_sk_rocket_up" : "cha_055_fx_01/cha_055_sk_rocket_l";
    const Weak<Node> rocket = fxLoop(look, here(), {.z = 5});
    rocket->rotation = angle;
    // Turned to the left, the sideways picture would be upside down, so it is mirrored.
    if (!isSteep && way.x < 0) rocket->scale.y = -1;
    leavePuffs(rocket, {.folder = "cha_055_fx_01", .name = smoke, .every = 0.075f, .turn = -90});
    // Each cell of distance takes 0.2 seconds, so five cells take 1 second. This is why act cannot
    // rely on a fixed wait.
    const float seconds = 0.2f * static_cast<float>(cellsBetween(from, target->position));
    co_await curveTo(rocket, from + Vec2{0, 50}, target->position, target->position, seconds, easeIn(1.5f));
    rocket->remove();
}

}  // namespace RV
