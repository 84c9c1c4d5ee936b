/*
 * Strikes sideways with a strength that grows with each fallen ally, and whirls in rounds together
 * with allies shown as small figures. The sum in grief_ feeds the block and combo bonuses and,
 * through strengthOf, the damage of both attack and skills. The first round fills minis and hides
 * those heroes; the last round, or his death, empties the list and brings them back.
 */
#include "Classes/InGame/Block/Hero/45.Anton/HeroAnton.h"

#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk", "sk_start"}, {"skAtk", "sk_attack"}};

// The cast is unchecked and holds because HeroAnton is the one who arms these skills.
HeroAnton& anton(BlockChar* owner) {
    return static_cast<HeroAnton&>(*owner);
}

// --- allies as small figures ---

constexpr const char* kFigure = "mini";

// Removing the old figure first keeps a hero from carrying two, and makes this the way back to
// normal as well.
void showHero(BlockChar& hero, bool visible) {
    if (Node* figure = hero.node->child(kFigure)) figure->remove();
    hero.cancelIdle2();
    hero.setVisible(visible);
    if (hero.comboIndicator) hero.comboIndicator->visible = visible;
}

/// Goes on for ever without `done`.
void showFigure(BlockChar& hero, const char* motion, EffectCS::Done done = {}) {
    // This has to come before the new figure is made, or it would remove that one.
    showHero(hero, false);
    EffectCS::create("cha_045", motion, hero.node, {}, std::move(done))->name = kFigure;
}

}  // namespace

constexpr HeroLook HeroAnton::kLook{.id = 45,
                                    .attack = {"attack", "attack", "attack", "attack", "attack"},
                                    .more = kMotions,
                                    .hurt = "SE/cha_045_hurt.mp3",
                                    .pick = "SE/cha_045_pick.mp3",
                                    .sheets = "_fx_01",
                                    .sounds = "_passive _sk_mini_start _attack _sk"};

void HeroAnton::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillAntonAttack, SkillAntonSkill, SkillAntonSuperSkill>();
}

void HeroAnton::doPassiveOnAllyDead() {
    passiveEffect();
    getBuff();
    playFx("SE/cha_045_passive.mp3");
    grief_ += psv(1, 1);
    // The old entries go before the new sum is entered: after two deaths at 0.2 each the bonus is
    // 0.4, not 0.2 and 0.4 side by side.
    eraseIncreaseBlockAtkList(typeId);
    eraseIncreaseComboAtkList(typeId);
    addIncreaseBlockAtk(typeId, grief_, -1);
    addIncreaseComboAtk(typeId, grief_, -1);
}

void HeroAnton::shrinkAllies() {
    playFx("SE/cha_045_sk_mini_start.mp3");
    for (BlockBase* unit : team->getPossibleTargetUnit()) {
        if (!unit->isHero() || unit->isWideBlock() || unit->typeId == typeId) continue;
        minis.push_back(static_cast<BlockChar*>(unit));
        // The empty callback still counts as given, so the start motion does not loop.
        showFigure(*minis.back(), "sk_mini_start", [] {});
    }
}

void HeroAnton::growAllies() {
    // The list is emptied up front, so a second call, such as his death after the last round,
    // finds nothing to do.
    for (const auto& mini : std::exchange(minis, {})) {
        if (mini && mini->isLive()) showFigure(*mini, "sk_mini_dead", [mini] { showHero(*mini, true); });
    }
}

/// All of it falls on the last one, or the only one.
Act SkillAntonAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    playAttackAnimation(target);
    playFx("SE/cha_045_attack.mp3");
    const Weak<Node> blow =
        fx("cha_045_fx_01/cha_045_attack_fx", target,
           {.facing = owner->facing, .shift = {owner->facing == Facing::Left ? kCell / 2 : -kCell / 2, -kCell / 2}});
    const Cells cells = reach2({dir})(here());
    showAttackedTargets(cells);
    const auto [full, part] = splitDamage(cells, anton(owner).strengthOf(power), 0.8f);
    if (cells.back()->block) explodeTargets({cells.back()}, full, hitKind);
    // With one cell in reach, the full hit above has already landed on it; the part is for a
    // target with another cell behind it.
    if (cells.size() > 1) explodeTargets({target}, part, hitKind);
    co_await endOf(blow);
}

SkillAntonSkill::SkillAntonSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = chainables();
}

void SkillAntonSkill::attackReady() {
    queueRepeats(static_cast<float>(rounds()));
    Skill::attackReady();
}

Act SkillAntonSkill::act(BoardCell*) {
    // With three rounds repeatsLeft runs 3, 2, 1: allies shrink at 3 and grow at 1. With a single
    // round both happen in the same pass.
    const bool isFirst = repeatsLeft() == rounds(), isLast = repeatsLeft() <= 1;
    playThenIdle("sk");
    co_await wait(0.3f);
    if (isFirst) {
        anton(owner).shrinkAllies();
        co_await wait(1);
    }
    whirl();
    co_await wait(1);
    if (isLast) anton(owner).growAllies();
    co_await wait(isLast ? 0.7f : 0.4f);
}

void SkillAntonSkill::whirl() {
    playThenIdle("skAtk");
    playFx("SE/cha_045_sk.mp3");
    strikeAround(here());
    for (const auto& mini : anton(owner).minis) {
        if (!mini || !mini->anchor) continue;
        // The attack motion plays once and then hands over to an idle that loops until the next
        // round.
        showFigure(*mini, "sk_mini_attack", [mini] { showFigure(*mini, "sk_mini_idle"); });
        strikeAround(mini->getCell());
    }
}

// Each whirler strikes on its own, so a cell beside two of them is hit twice in a round.
void SkillAntonSkill::strikeAround(const BoardCell* middle) {
    fx("cha_045_fx_01/cha_045_skill", middle, {.shift = kCorner});
    const Cells cells = middle->getNeighbors();
    explodeTargets(cells, damageOver(cells, anton(owner).strengthOf(power)), hitKind);
}

}  // namespace RV
