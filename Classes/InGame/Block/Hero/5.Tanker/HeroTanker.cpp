/*
 * Strikes a short row of cells, or turns each block like the chosen one into a dog that bites and
 * then dies. The skill gathers the matching cells, callDogs swaps their blocks for dogs that carry
 * his team and damage, and hasPrey picks those that get a turn. Low HP is watched outside
 * adventure stages; the attack reads the result from passiveActive and reaches farther. The dogs
 * are held weakly throughout, because a bite or its outcome may remove them before their turn or
 * the end.
 */
#include "Classes/InGame/Block/Hero/5.Tanker/HeroTanker.h"

#include <algorithm>

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

// gimmicks registers the kinds under these ids and callDogs plants by them, so the two must agree.
constexpr int kDog = 1000, kSuperDog = 1001;

// The same typeId in another category is not a match.
bool isAlike(const BlockBase& a, const BlockBase& b) {
    return a.category == b.category && a.typeId == b.typeId;
}

// The motion files come from the stem: "cha_005_sk1_wolf" gives "cha_005_sk1_wolf_idle" and
// "cha_005_sk1_wolf_atk".
GimicKind dog(int id, const std::string& files) {
    return {.id = id,
            .make = fresh<BlockDog>,
            .folder = "cha_005_fx_01",
            .needs = {"gimmick_wolf common_fx_01"},
            .motions = {{"idle", files + "_idle"}, {"sk", files + "_atk"}},
            .sounds = {{"sk", "SE/gimmick_wolf_atk.mp3"}},
            .drawnFacing = Facing::Left,
            .deathFx = kBones};
}

}  // namespace

constexpr HeroLook HeroTanker::kLook{.id = 5,
                                     .attack = {"attack", "attack", "attack", "attack", "attack"},
                                     .hurt = "SE/cha_005_hurt.mp3",
                                     .pick = "SE/voice_pick_tanker.mp3",
                                     .sheets = "_fx_01 common_fx_a_06 common_fx_01 gimmick_wolf",
                                     .sounds =
                                         "action_hero_atk_tanker action_hero_atk_tanker_effect action_hero_sk_tanker "
                                         "action_hero_sk_tanker_wolfpop gimmick_wolf_atk"};

std::vector<GimicKind> HeroTanker::gimmicks() {
    return {dog(kDog, "cha_005_sk1_wolf"), dog(kSuperDog, "cha_005_sk2_wolf")};
}

void HeroTanker::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillTankerAttack, SkillTankerSkill, SkillTankerSuperSkill>();
}

void HeroTanker::doPassivOnHPUpdate() {
    if (!stage().isAdventure()) watchLowHp(*this, psv(1, 1));
}

Act SkillTankerAttack::act(BoardCell* target) {
    // Read once, so that sound, picture and reach agree even if his HP changes during the blow.
    const bool isEnraged = owner->passiveActive;
    const Dir dir = dirTo(here(), target);
    playAttackAnimation(target);
    playFx("SE/action_hero_atk_tanker.mp3");
    playFx(isEnraged ? "SE/action_hero_atk_tanker_effect_passive.mp3" : "SE/action_hero_atk_tanker_effect.mp3");
    const Weak<Node> blow = fx(isEnraged ? "cha_005_fx_01/fx_tanker_atk_passive" : "cha_005_fx_01/fx_tanker_atk_01",
                               target, {.facing = owner->facing, .shift = {kSteps[dir].x * kCell / 4, -kCell / 2}});

    Cells cells = line(here(), dir);
    // The minimum keeps resize from growing the list, which would add null cells. With 3 cells up
    // to the edge, an enraged blow takes 3, not 4.
    cells.resize(std::min<size_t>(cells.size(), isEnraged ? 4 : 2));
    showAttackedTargets(cells);
    const auto [full, part] = splitDamage(cells, power, 0.8f);
    if (target->block) explodeTargets({target}, part, hitKind);
    // The aimed cell takes part, those behind it take full. This counts on the row starting with
    // the target; a row of one leaves nothing here.
    explodeTargets({cells.begin() + 1, cells.end()}, full, hitKind);
    co_await endOf(blow);
}

SkillTankerSkill::SkillTankerSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = aiArea = chainables();
}

/// A colour that lies beside whom it aims at.
BoardCell* SkillTankerSkill::selectSkillTarget() const {
    // Without a target for the AI there is nothing to lie beside.
    if (!owner->aiTargetCell) return nullptr;
    for (const BoardCell* beside : owner->aiTargetCell->getChainables()) {
        for (const CellMarker& box : owner->attackBoxMarkers) {
            // The cell found need not be near the enemy: act turns every block like it into a dog,
            // the one beside the enemy included.
            if (box.cell->block && isAlike(*box.cell->block, *beside->block)) return box.cell;
        }
    }
    return nullptr;
}

Act SkillTankerSkill::act(BoardCell* target) {
    playFx("SE/action_hero_sk_tanker.mp3");
    playThenIdle("sk");
    fx("cha_005_fx_01/cha_005_sk_effect", here());
    // The whole list is made before callDogs clears anything, because the test reads
    // target->block, which is itself about to go.
    const Dogs dogs = callDogs(cellsWhere(board(), [target](const BoardCell* cell) {
        return cell->isChainable() && isAlike(*cell->block, *target->block);
    }));
    Dogs hunters = dogs;
    // All dogs stand by now, as they have to, since a neighbouring dog counts as prey. The full
    // list is kept for the end.
    std::erase_if(hunters, [this](const auto& dog) { return !hasPrey(*dog); });

    co_await wait(0.6f);
    // Taken from the back, so the dog planted last snaps first, and the others follow at 0.2 s
    // each.
    for (; !hunters.empty(); hunters.pop_back()) {
        co_await wait(0.2f);
        const Weak<BlockDog> dog = hunters.back();
        // An earlier bite may have removed this dog or taken it off its cell.
        if (dog && dog->anchor) dog->takeTurn();
    }
    co_await wait(isSuper() ? 0.3f : 0.5f);
    // Those that had no prey go too.
    for (const auto& dog : dogs) {
        if (dog) dog->die();
    }
    playFx("SE/action_hero_sk_tanker_wolfpop.mp3");
    co_await wait(0.3f);
}

/// They fight for his side without belonging to it.
SkillTankerSkill::Dogs SkillTankerSkill::callDogs(const Cells& cells) {
    // All cells are emptied before the first dog is planted.
    for (BoardCell* cell : cells) clearCell(cell);
    // One figure, worked out over all the cells, serves each dog as its skAtk.
    const int bite = damageOver(cells, isSuper() ? raised(power, owner->sk(1)) : power);
    Dogs dogs;
    for (BoardCell* cell : cells) {
        auto* dog = plant<BlockDog>(isSuper() ? kSuperDog : kDog, cell);
        // A cell where no dog could be planted is left out, so there may be fewer dogs than cells.
        if (!dog) continue;
        // hasPrey tells dogs from foes by the team, so it must be set before that is asked.
        dog->team = owner->team;
        dog->owner = owner;
        dog->skAtk = bite;
        dogs.push_back(dog);
        fx("common_fx_01/create_smoke", cell);
    }
    return dogs;
}

/// Dogs beside each other snap too, though there may be nobody to bite.
bool SkillTankerSkill::hasPrey(const BlockDog& dog) const {
    const Cells cells = dog.getCell()->getNeighbors();
    return std::any_of(cells.begin(), cells.end(), [this](const BoardCell* cell) {
        const BlockBase* unit = cell->block;
        // An enemy that isOverWhelmBlock is no prey, unless it is a boss.
        if (owner->isEnemy(unit)) return unit->isBoss() || !unit->isOverWhelmBlock();
        return unit && unit->isGimic() && owner->isAlly(unit);
    });
}

}  // namespace RV
