/*
 * Runs a hero who fights through planted cards: an armed one on the cell she leaves with each
 * move, an avenging archer when she falls, and the soldiers her skill raises. The skill clears the
 * board's path, shares its free cells out between lancers and archers, and lets stab and then
 * shoot run to their end. These soldiers are plain BlockGimic units that only act out the motions,
 * while the damage is dealt here in her name. They are held weakly and asked whether they live
 * before they strike or are dismissed, since the board may change during the waits.
 */
#include "Classes/InGame/Block/Hero/39.TrumpQueen/HeroTrumpQueen.h"

#include <algorithm>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/Hero/39.TrumpQueen/HeroTrumpQueenCard.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

// The ids 1010 and 1011 are taken by the card and the avenging archer, which declare theirs in
// their own classes.
constexpr int kArcher = 1012, kLancer = 1013;
constexpr const char* kBow = "SE/cha_039_sk_bow.mp3";

/// Her soldiers strike in five directions, and aim before it. Their files begin with the same letters.
GimicKind trumpSoldier(int id, decltype(GimicKind::make) make, const std::string& files) {
    // Fills in the motion names that aimAt and strikeAt ask for. The place in the list gives the
    // file number, so the order matters: "uplr" is second, which maps attack_uplr to
    // z_card_attack_02 and attack_uplr_stop to z_card_attack_stop_2 for the archers. Only the
    // striking files have the extra 0.
    GimicKind kind{
        .id = id, .make = make, .folder = "cha_039", .motions = {{"idle", files + "idle"}}, .deathFx = kBones};
    for (int way = 0; const char* name : {"up", "uplr", "down", "downlr", "lr"}) {
        const std::string number = std::to_string(++way), motion = std::string("attack_") + name;
        kind.motions[motion] = files + "attack_0" + number;
        kind.motions[motion + "_stop"] = files + "attack_stop_" + number;
    }
    return kind;
}

}  // namespace

constexpr HeroLook HeroTrumpQueen::kLook{.id = 39,
                                         .attack = {"attack", "attack", "attack", "attack", "attack"},
                                         .hurt = "SE/cha_039_hurt.mp3",
                                         .pick = "SE/cha_039_pick.mp3",
                                         .sheets = "_fx_01 common_fx_03",
                                         .sounds = "_sk_bow _attack_start _attack_cha _sk_voice _sk_visible _sk_lance"};

std::vector<GimicKind> HeroTrumpQueen::gimmicks() {
    // The avenger and the skill's archer share their pictures but not their class. The avenger
    // strikes from its own explodeBomb, while the skill's soldiers have their blows dealt by
    // SkillTrumpQueenSkill.
    return {{.id = HeroTrumpQueenCard::kId,
             .make = fresh<HeroTrumpQueenCard>,
             .folder = "cha_039_fx_01",
             .motions = {{"idle", "cha_039_passive_idle_fx"}}},
            trumpSoldier(GimicTrumpQueenPassiveArcher::kId, fresh<GimicTrumpQueenPassiveArcher>, "z_card_"),
            trumpSoldier(kArcher, fresh<BlockGimic>, "z_card_"),
            trumpSoldier(kLancer, fresh<BlockGimic>, "y_card_")};
}

void HeroTrumpQueen::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillTrumpQueenAttack, SkillTrumpQueenSkill, SkillTrumpQueenSuperSkill>();
}

void HeroTrumpQueen::doPassivOnMoveOnDone() {
    auto* card =
        plant<HeroTrumpQueenCard>(HeroTrumpQueenCard::kId, getPrevCell(), {.team = team, .hiddenFor = 0.35f, .z = 5});
    if (!card) return;
    card->owner = this;
    // Worked out from her attack at this moment, so a later change of atk doesn't reach a card
    // that already lies there. Owner and power are both set before the bomb is armed, as its blow
    // uses them.
    card->power = scaled(atk, psv(2, 1));
    card->activateBomb();
    playFx(kBow);
    showStrike("cha_039_fx_01/cha_039_passive_start_fx", *card->getCell());
    passiveEffect();
}

void HeroTrumpQueen::doPassivOnDead() {
    // She doesn't count as her own avenger, so the archer rises only if another hero of her team
    // still lives.
    const auto isAvenger = [this](const BlockBase* unit) { return unit != this && unit->isHero() && unit->isLive(); };
    if (!team || std::none_of(team->units.begin(), team->units.end(), isAvenger)) return;
    auto* archer =
        plant<GimicTrumpQueenPassiveArcher>(GimicTrumpQueenPassiveArcher::kId, getPrevCell(), {.team = team});
    if (!archer) return;
    archer->power = scaled(atk, psv(1, 1));
    archer->activateBomb();
}

Act SkillTrumpQueenAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/cha_039_attack_start.mp3");
    co_await wait(0.8f);
    fx("cha_039_fx_01/cha_039_attack_fx", target);
    playFx("SE/cha_039_attack_cha.mp3");
    co_await wait(0.5f);
    // Lands 1.3 seconds after the start: 0.8 for her motion, then 0.5 for the effect on the
    // target.
    strike({target}, power);
    co_await wait(0.2f);
}

// --- card soldiers ---

SkillTrumpQueenSkill::SkillTrumpQueenSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    // The skill takes no aim and act ignores its cell; where the soldiers rise depends on the
    // board's path alone.
    aiArea = everywhere(&BoardCell::isChainable);
    needsHeroes = true;
}

Act SkillTrumpQueenSkill::act(BoardCell*) {
    // The bonus applies to both kinds of soldier, sk(2) to the archers only. With a power of 100,
    // an sk(4) of 0.5 and an sk(2) of 0.5, the super skill starts from 150 for a lance and 75 for
    // an arrow.
    const float bonus = 1 + (isSuper() ? owner->sk(4) : 0), whole = static_cast<float>(power);
    playFx("SE/cha_039_sk_voice.mp3");
    co_await wait(0.1f);
    Cells forLancers, forArchers;
    for (BoardCell* cell : clearPath()) {
        // Path order decides who gets a place. With room for 2 lancers and 3 archers, and a path
        // of three cells beside enemies followed by three others, the first two get lancers, the
        // next three archers, and the last stays empty.
        if (std::ssize(forLancers) < static_cast<int>(owner->sk(3)) && isBesideEnemy(cell)) {
            forLancers.push_back(cell);
        } else if (std::ssize(forArchers) < static_cast<int>(owner->sk(1))) {
            forArchers.push_back(cell);
        }
    }
    const Soldiers lancers = raise(forLancers, kLancer);
    co_await wait(0.2f * static_cast<float>(lancers.size()));
    const Soldiers archers = raise(forArchers, kArcher);
    co_await wait(1);
    // Awaited before the archers begin, so that shoot looks for the weakest hero after the lances
    // have struck.
    co_await stab(lancers, owner->caculateDamage(static_cast<int>(whole * bonus)));
    co_await shoot(archers, static_cast<int>(whole * owner->sk(2) * bonus));
}

/// Whatever has come to lie there goes, but for heroes and bosses. Answers the cells that are free then.
Cells SkillTrumpQueenSkill::clearPath() const {
    // A copy, so the board keeps its own path. The test below also kills: the unit dies first, and
    // its cell can then count as free in the same pass. Wide blocks are spared too, and cost their
    // cell.
    Cells path = board().path;
    std::erase_if(path, [](const BoardCell* cell) {
        BlockBase* unit = cell->block;
        if (unit && !unit->isHero() && !unit->isBoss() && !unit->isWideBlock()) unit->die();
        return !cell->isEmptyBlock();
    });
    return path;
}

/// Whether a lancer rises there. It may still find nobody whom it can stab.
bool SkillTrumpQueenSkill::isBesideEnemy(const BoardCell* cell) const {
    const Cells cells = cell->getNeighbors();
    return std::any_of(cells.begin(), cells.end(),
                       [this](const BoardCell* next) { return next->hasHero() && !owner->isAlly(next->block); });
}

/// The weakest enemy hero within a lance's reach. Null without any.
BoardCell* SkillTrumpQueenSkill::preyNextTo(const BoardCell* lancer) const {
    Units heroes = unitsOn(lancer->getNeighbors());
    // Narrower than isBesideEnemy, which takes any hero who isn't an ally. Here the unit must
    // count as an enemy and must not be an overwhelm block, so a lancer can rise and have no prey.
    std::erase_if(heroes, [this](const BlockBase* unit) {
        return !unit->isHero() || !owner->isEnemy(unit) || unit->isOverWhelmBlock();
    });
    const BlockBase* prey = weakestOf(heroes);
    return prey ? prey->getCell() : nullptr;
}

SkillTrumpQueenSkill::Soldiers SkillTrumpQueenSkill::raise(const Cells& cells, int id) const {
    const bool isLancer = id == kLancer;
    Soldiers soldiers;
    for (BoardCell* cell : cells) {
        playFx("SE/cha_039_sk_visible.mp3");
        fx("common_fx_03/common_smoke_pop_04", cell);
        fx(isLancer ? "cha_039/y_card_born" : "cha_039/z_card_born", cell, {.shift = kCorner});
        BlockGimic* soldier = plant(id, cell, {.hiddenFor = 0.5f});
        // A cell where nothing could be planted is passed over, so there may be fewer soldiers
        // than cells. The callers time their waits by the soldiers.
        if (!soldier) continue;
        soldiers.push_back(soldier);
        const char* glow = isLancer ? "cha_039_card_idle_red_fx" : "cha_039_card_idle_fx";
        if (isSuper()) EffectCS::create("cha_039_fx_01", glow, soldier->node, Vec2{});
    }
    return soldiers;
}

Act SkillTrumpQueenSkill::stab(Soldiers lancers, int damage) {
    // Without lancers a short pause still separates the rise of the archers from their shots.
    if (lancers.empty()) co_return co_await wait(0.75f);
    for (const auto& lancer : lancers) {
        if (const BoardCell* prey = preyNextTo(lancer->getCell())) aimAt(*lancer, prey);
    }
    co_await wait(0.2f);
    Cells struck;
    for (const auto& lancer : lancers) {
        // Chosen anew for each lancer and not kept from the aiming above, because an earlier stab
        // may have felled that hero or changed who is weakest.
        BoardCell* prey = lancer->isLive() ? preyNextTo(lancer->getCell()) : nullptr;
        if (prey) {
            struck.push_back(prey);
            strikeAt(*lancer, prey);
            playFx("SE/cha_039_sk_lance.mp3");
            fx("cha_039_fx_01/cha_039_skill_fx", prey, {.turn = dirTo(lancer->getCell(), prey)});
            prey->block->explode(owner, prey, damage, hitKind);
        }
        co_await wait(0.3f);
    }
    owner->checkMultiShot(struck, power);  // for the score
    const float pause = 0.1f * static_cast<float>(lancers.size());
    co_await wait(pause);
    dismiss(lancers, "cha_039/y_card_born_back");
    co_await wait(pause);
}

/// One arrow after the other, all at the same hero.
Act SkillTrumpQueenSkill::shoot(Soldiers archers, int damage) {
    std::erase_if(archers, [](const auto& archer) { return !archer->isLive(); });
    if (const BlockChar* prey = weakestEnemyHero(*owner)) {
        // The cell is fixed once for all the archers. Arrows still on their way strike whatever
        // stands there when they land.
        BoardCell* target = prey->getCell();
        for (const auto& archer : archers) aimAt(*archer, target);
        co_await wait(0.2f);
        for (int i = 0; const auto& archer : archers) {
            SpEffect::blockToBlock({archer->getCell()}, target->position, {0, 48, 255}, i);
            // Held by the board and not awaited, so the shots overlap. Three archers start at 0,
            // 0.1 and 0.2 seconds, and their arrows land at 0.4, 0.5 and 0.6.
            board().hold(shootOnce(archer, target, damage, 0.1f * static_cast<float>(i++)));
        }
    }
    co_await wait(0.2f * static_cast<float>(archers.size()));
    dismiss(archers, "cha_039/z_card_born_back");
    co_await wait(1.2f);
}

Act SkillTrumpQueenSkill::shootOnce(Weak<BlockGimic> archer, BoardCell* target, int damage, float delay) {
    co_await wait(delay);
    // An archer lost during the delay only misses its motion; its arrow still strikes.
    if (archer->isLive()) strikeAt(*archer, target);
    playFx(kBow);
    co_await wait(0.4f);
    // An earlier arrow may have emptied the cell.
    if (target->block) target->block->explode(owner, target, damage, hitKind);
}

void SkillTrumpQueenSkill::dismiss(const Soldiers& soldiers, const char* farewell) const {
    for (const auto& soldier : soldiers) {
        if (!soldier->isLive()) continue;
        // The farewell needs the soldier's cell, so it is shown before the soldier vanishes.
        fx(farewell, soldier->getCell(), {.shift = kCorner});
        soldier->vanish();
    }
}

}  // namespace RV
