/*
 * Plants a running mummy where he jumped from, shoots along a line, and calls mummies along the
 * chained path. The skill splits the path into cells for big and small mummies, raises their
 * pictures, then lets charge turn them to the target and start one rush for each. The big ones go
 * for the strongest enemy hero before the small ones go for the weakest. These mummies are plain
 * pictures, so the damage comes from the skill and not from a gimmick.
 */
#include "Classes/InGame/Block/Hero/34.Gogoing/HeroGogoing.h"

#include <algorithm>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/Hero/34.Gogoing/GimicGogoingMummy.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr const char *kRise = "SE/action_hero_sk_tanker_wolfpop.mp3", *kPuff = "cha_034_fx_01/cha_034_pumpkin_fx";

/// So many cells, or all, which leave the list.
Cells takeFirst(Cells& cells, int count) {
    // With 5 cells and a count of 3, three are returned and two stay in the list. A count of 7 is
    // cut to 5 and empties it. The copy must come before erase, which makes the iterators invalid.
    const auto end = cells.begin() + std::min<long>(count, std::ssize(cells));
    const Cells first(cells.begin(), end);
    cells.erase(cells.begin(), end);
    return first;
}

}  // namespace

constexpr HeroLook HeroGogoing::kLook{
    .id = 34,
    .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_02"},
    .pick = "SE/cha_034_pick.mp3",
    .sheets = "_fx_01 common_fx_a_07",
    .sounds = "_sk_run _sk_bomb02 action_hero_sk_tanker_wolfpop _attack _attack_cha _sk_bomb01"};

std::vector<GimicKind> HeroGogoing::gimmicks() {
    return {{.id = GimicGogoingMummy::kId,
             .make = fresh<GimicGogoingMummy>,
             .folder = "cha_034",
             .motions = {{"idle", "sk_green_idle"}}}};
}

void HeroGogoing::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillGogoingAttack, SkillGogoingSkill, SkillGogoingSuperSkill>();
}

float HeroGogoing::doPassivOnJumpDone() {
    auto* mummy = plant<GimicGogoingMummy>(GimicGogoingMummy::kId, getPrevCell(), {.team = team});
    if (!mummy) return 0;
    playFx(kRise);
    showStrike(kPuff, *mummy->getCell());
    // The power is set before the bomb is activated, so that it cannot go off without its damage.
    mummy->power = scaled(atk, psv(1, 1));
    mummy->activateBomb();
    return 0;
}

Act SkillGogoingAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    const Cells path = line(here(), dir);
    playAttackAnimation(target);
    playFx("SE/cha_034_attack.mp3");
    fx("cha_034_fx_01/cha_034_attack_fx", path.front(), {.layer = Layer::SkillFx, .turn = dir, .ahead = -0.75f});
    owner->addToEffectLayer();
    // The hit marks come before strike, while the cells still hold the heroes who are about to be
    // hit. Allies and cells without a hero get no mark.
    for (const BoardCell* cell : path) {
        if (!cell->hasHero() || owner->isAlly(cell->block)) continue;
        fx("cha_034_fx_01/cha_034_attack_cha_fx", cell, {.layer = Layer::SkillFx, .turn = dir});
        playFx("SE/cha_034_attack_cha.mp3");
    }
    strike(path, power);
    co_await wait(1.2f);
    owner->addToLayer();
}

// --- the mummies that he calls: pictures, not units ---

const SkillGogoingSkill::Kind SkillGogoingSkill::kBig{"sk_puple_", "cha_034_fx_01/cha_034_franken_fx",
                                                      "cha_034_fx_01/cha_034_franken_atk", "SE/cha_034_sk_bomb01.mp3"};
const SkillGogoingSkill::Kind SkillGogoingSkill::kSmall{"sk_green_", kPuff, "cha_034_fx_01/cha_034_pumpkin_atk",
                                                        "SE/cha_034_sk_bomb02.mp3"};

SkillGogoingSkill::SkillGogoingSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
    needsHeroes = true;
}

/// Only big mummies take the place of what stands there. The small ones look for another target when theirs has fallen.
Act SkillGogoingSkill::act(BoardCell*) {
    BoardCell* strongest = cellOf(strongestEnemyHero(*owner));
    BoardCell* weakest = cellOf(weakestEnemyHero(*owner));
    Cells path = board().path;
    // takeFirst shortens this copy of the path, so the board keeps its own. If the counts come to
    // 2 and 2 on a path of 5, the big ones get the first two cells, the small ones the next two,
    // and the last stays free. Big ones are served first when the path is short.
    const Cells forBig = takeFirst(path, countUp(owner->sk(1))), forSmall = takeFirst(path, countUp(owner->sk(2)));
    co_await wait(0.6f);
    for (const BoardCell* cell : forBig) {
        if (cell->block && !cell->hasHero()) cell->block->die();
    }
    const std::vector<Mummy> big = raise(kBig, forBig);
    co_await wait(0.4f);
    const std::vector<Mummy> small = raise(kSmall, forSmall);
    co_await wait(0.3f);
    co_await charge(kBig, big, strongest, bigDamage());
    co_await wait(0.6f);
    // The weakest hero was chosen before the big mummies struck, so the cell may be empty by now.
    if (!weakest || !weakest->block) weakest = cellOf(weakestEnemyHero(*owner));
    co_await charge(kSmall, small, weakest, smallDamage());
    co_await wait(1);
}

int SkillGogoingSkill::bigDamage() const {
    return owner->caculateDamage(isSuper() ? raised(power, owner->sk(4)) : power);
}

int SkillGogoingSkill::smallDamage() const {
    // With power 200, sk(3) = 0.5 and sk(4) = 0.2, the skill gives 100 and the super skill 100 +
    // 20 = 120. The cast drops any fraction.
    const float share = static_cast<float>(power) * owner->sk(3);
    return static_cast<int>(isSuper() ? share + share * owner->sk(4) : share);
}

std::vector<SkillGogoingSkill::Mummy> SkillGogoingSkill::raise(const Kind& kind, const Cells& cells) const {
    std::vector<Mummy> mummies;
    for (BoardCell* cell : cells) {
        playFx(kRise);
        fx(kind.smoke, cell);
        mummies.push_back({cell, fxLoop(std::string("cha_034/") + kind.files + "idle", cell, {.shift = kCorner})});
    }
    return mummies;
}

/// Without a target they vanish.
Act SkillGogoingSkill::charge(Kind kind, std::vector<Mummy> mummies, BoardCell* target, int damage) {
    // The standing picture gives way to one turned to the target, or to smoke if there is none.
    // The list is this coroutine's own copy, so the new pictures can be stored in it across the
    // waits.
    for (Mummy& mummy : mummies) {
        mummy.picture->remove();
        if (target) {
            mummy.picture = showMummy(std::string(kind.files) + "turn_", *mummy.cell, *target);
        } else {
            fx(kind.smoke, mummy.cell);
        }
    }
    if (target && !mummies.empty()) fx("common_fx_a_07/cha_034_target", target);
    co_await wait(1);
    if (!target) co_return;
    for (const Mummy& mummy : mummies) {
        // The rushes overlap: three mummies start at 0, 0.15 and 0.3 seconds and each runs for
        // 0.5. A rush can outlast this loop and the list, which is why it takes its kind and mummy
        // by value.
        board().hold(rush(kind, mummy, target, damage));
        co_await wait(0.15f);
    }
}

/// Whoever stands there by then is hit.
Act SkillGogoingSkill::rush(Kind kind, Mummy mummy, BoardCell* target, int damage) {
    mummy.picture->remove();
    co_await runMummy(showMummy(kind.files, *mummy.cell, *target), target, 0.5f);
    fx(kind.strike, target);
    playFx(kind.sound);
    // Several mummies strike the same cell one after another, so a late one may find it empty or
    // its block already without hp.
    if (target->block && target->block->hp > 0) target->block->explode(owner, target, damage, hitKind);
}

}  // namespace RV
