/*
 * Runs a hero whose super skill can take an enemy hero off the board and give it back later. The
 * leap ends in fallOn, which either explodes whoever stands on the target or passes a hero to
 * swallow, where a weak reference and the damage worked out at that moment are kept. From then on
 * the prey has no cell and is hidden and disabled until doPassivOnTeamReady or doPassivOnDead lets
 * it go. Both go through comeOut, which shows it again and sets it down, but only the turn's route
 * then deals the stored damage.
 */
#include "Classes/InGame/Block/Hero/40.Brute/HeroBrute.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr int kBrute = 40;
constexpr const char *kLeap = "SE/cha_040_sk_up.mp3", *kBite = "SE/cha_040_sk_eat_down.mp3";
constexpr Vec2 kFeet{0, -kCell / 2};

constexpr HeroLook::Motion kMotions[]{{"sk_attack", "sk_attack"}, {"passive", "passive"}};
// Names the same four motions that kFullMotions replaces, so wearing this look after a release
// undoes the full one.
constexpr HeroLook::Motion kEmptyMotions[]{
    {"idle", "idle1"}, {"idle2", "idle2"}, {"combo_ready", "combo_ready"}, {"combo_on", "combo_on"}};
constexpr HeroLook kEmpty{.id = kBrute, .more = kEmptyMotions};
constexpr HeroLook::Motion kFullMotions[]{
    {"idle", "idle3"}, {"idle2", ""}, {"combo_ready", "idle3"}, {"combo_on", "idle3"}};
constexpr HeroLook kFull{.id = kBrute, .more = kFullMotions};

/// Whoever was swallowed in an earlier room stays behind with it.
bool isOfThisRoom(const BlockBase& prey) {
    // The previous cell is asked because swallow has already cleared the current one.
    return prey.getPrevCell()->board == currentBoard();
}

/// Jumps out of him. Should somebody have taken the landing meanwhile, there is room elsewhere, or at the next return.
Act comeOut(Weak<BlockBase> unit, BoardCell* from, BoardCell* landing, float seconds) {
    // Undoes what swallow did to the unit, and moves it to the starting cell before it becomes
    // visible, so that it isn't seen where it was eaten.
    unit->enabled = true;
    unit->setPosition(from);
    unit->node->visible = true;
    co_await jumpTo(unit->node, landing->position, seconds, 300);
    Board& board = *landing->board;
    if (setDown(*unit, landing) || setDown(*unit, drawCell(board.getColorBlockOrEmptyCells()))) co_return;
    // Reached when neither try found it a place. A unit that is no longer live is not queued.
    if (unit->isLive()) board.randomRespawnList.push_back(unit);
}

}  // namespace

constexpr HeroLook HeroBrute::kLook{.id = kBrute,
                                    .attack = {"attack_04", "attack_02", "attack_01", "attack_05", "attack_03"},
                                    .more = kMotions,
                                    .hurt = "SE/cha_040_hurt.mp3",
                                    .pick = "SE/cha_040_pick.mp3",
                                    .sheets = "_fx_01",
                                    .sounds = "_sk_up _sk_eat_down _sk_attack cha_036_attack"};

void HeroBrute::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillBruteAttack, SkillBruteSkill, SkillBruteSuperSkill>();
}

bool HeroBrute::canSwallow(const BlockBase& unit) const {
    // There is one slot, so a second hero can't be taken while the first is inside. Another hero
    // of his own type is refused as well.
    return !swallowed_ && unit.isHero() && unit.typeId != kBrute;
}

void HeroBrute::swallow(BlockBase& unit, int damage) {
    swallowed_ = &unit;
    // The damage is fixed now. Whatever changes his strength before the release doesn't alter it.
    spitDamage_ = damage;
    unit.node->visible = false;
    unit.clearBoardCell();
    unit.enabled = false;
    unit.attackTimes = 0;
    // A hero in another form is turned back before he is kept; HeroAgentO, for one, also drops his
    // debt in unTransform.
    if (!unit.isOverWhelmBlock()) unit.unTransform();
    wear(kFull);
}

float HeroBrute::doPassivOnTeamReady() {
    if (!swallowed_ || !isOurTurn()) return 0;
    BoardCell* landing = drawCell(currentBoard()->getColorBlockOrEmptyCells());
    // With no cell to land on, the prey stays inside and the next turn of his side tries again.
    if (!landing) return 0;
    wear(kEmpty);
    // The slot is emptied before the room is checked, so prey from an earlier room is forgotten
    // without being spat out and he can swallow again.
    const Weak<BlockBase> prey = std::exchange(swallowed_, {});
    if (!isOfThisRoom(*prey)) return 0;
    currentBoard()->hold(spitOut(prey, landing));
    playAni("sk_attack", [this] { toIdle(); });
    // Seconds that cover the release: spitOut waits 0.3 and the jump takes 0.7, so the blast comes
    // after about 1.0.
    return 1.2f;
}

Act HeroBrute::spitOut(Weak<BlockBase> unit, BoardCell* landing) {
    co_await wait(0.3f);
    playFx("SE/cha_040_sk_attack.mp3");
    const Weak<Node> spit = EffectCS::create("cha_040_fx_01", "cha_040_sk_spit_fx", unit->node, kHalfCell);
    spit->setZ(4);
    co_await comeOut(unit, getCell(), landing, 0.7f);
    spit->remove();
    EffectCS::once("cha_040_fx_01", "cha_040_sk_steam_fx", landing->board->layer(Layer::Fx), landing->position);
    playFx("SE/cha_036_attack.mp3");
    // The unit is asked for its cell because comeOut may have set it down somewhere other than on
    // the landing.
    unit->explode(this, unit->getCell(), spitDamage_, kPlainHit);
}

/// Whoever he has swallowed is free, and unharmed.
void HeroBrute::doPassivOnDead() {
    if (!swallowed_ || !isOfThisRoom(*swallowed_)) return;
    BoardCell* landing = drawCell(currentBoard()->getColorBlockOrEmptyCells());
    // Calls comeOut directly and not spitOut, which is why the stored damage isn't dealt here. The
    // jump starts from his previous cell, where spitOut uses the current one.
    if (landing) currentBoard()->hold(comeOut(std::exchange(swallowed_, {}), getPrevCell(), landing, 0.4f));
}

// --- the bite ---

Act SkillBruteAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx(kBite);
    fx("cha_040_fx_01/cha_040_attack_fx", target, {.facing = target->x < here()->x ? Facing::Left : Facing::Right});
    co_await wait(0.4f);
    if (target->block) strike({target}, power);
    co_await wait(0.1f);
    // The cell is looked at again after the strike: a hero who is gone by now loses no points, and
    // an ally is spared the drain.
    if (target->hasHero() && !owner->isAlly(target->block)) {
        owner->passiveEffect();
        target->block->decreaseSuperSkillGauge(static_cast<int>(owner->psv(1, 1)));
    }
    co_await wait(0.4f);
}

// --- the leap ---

SkillBruteSkill::SkillBruteSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = foesOf(*owner);
    aiArea = everywhere(&BoardCell::isChainable);
}

/// Crushes the weakest, swallows the first.
BoardCell* SkillBruteSkill::selectSkillTarget() const {
    const std::vector<BlockChar*> heroes = enemyHeroes(*owner);
    // No enemy hero means no cell to offer. It also keeps front() from being called on an empty
    // list.
    if (heroes.empty()) return nullptr;
    return (isSuper() ? heroes.front() : weakestEnemyHero(*owner))->getCell();
}

// Plays the leap with clips on the effect layer while he himself is hidden, so his own cell
// doesn't change. He lands after 0.65 + 0.6 = 1.25 seconds and is shown again after 3.45. Each
// clip that show creates has to be removed here, since none goes away by itself.
Act SkillBruteSkill::act(BoardCell* target) {
    owner->setDirection(target);
    owner->setVisible(false);
    const bool looksLeft = owner->facing == Facing::Left;
    playFx(kLeap);
    const Weak<Node> up = show("sk_up", here(), !looksLeft);
    co_await wait(0.65f);
    playFx(kLeap);
    const Weak<Node> down = show("sk_down", target, looksLeft);
    co_await wait(0.6f);
    playFx(kBite);
    fx("cha_040_fx_01/cha_040_sk_eat_down_fx", target, {.shift = kFeet});
    // The cell may have emptied during the 1.25 seconds of the leap; then he lands without effect.
    if (target->block) fallOn(target);
    co_await wait(0.6f);
    down->remove();
    const Weak<Node> upAgain = show("sk_eat_up", target, looksLeft);
    co_await wait(1);
    // The first clip was left in its end state all this time and goes together with the one that
    // climbs back up.
    up->remove();
    upAgain->remove();
    playFx(kLeap);
    const Weak<Node> back = show("sk_eat_down", here(), !looksLeft);
    co_await wait(0.6f);
    back->remove();
    owner->setVisible(true);
    owner->toIdle();
}

/// Stays as it ends until it is removed.
Node* SkillBruteSkill::show(const char* clip, const BoardCell* at, bool mirrored) const {
    Node* node = EffectCS::create("cha_040", clip, board().layer(Layer::Fx), at->position + kFeet, [] {});
    // Negating the scale flips the clip and keeps its size, whatever that is.
    if (mirrored) node->scale.x = -node->scale.x;
    return node;
}

void SkillBruteSkill::fallOn(BoardCell* target) {
    BlockBase& unit = *target->block;
    // The cast holds because HeroBrute is the one that arms these skills; another owner would make
    // it undefined.
    HeroBrute& brute = static_cast<HeroBrute&>(*owner);
    const int damage = damageOver({target}, isSuper() ? raised(power, owner->sk(1)) : power);
    // Here the damage is stored and not dealt. A hero that can't be swallowed falls through to the
    // notice and takes the raised damage at once, and a unit that is no hero takes it without the
    // notice.
    if (isSuper() && brute.canSwallow(unit)) return brute.swallow(unit, damage);
    if (isSuper() && unit.isHero()) showNotice("BRUTE_NOT_EAT");
    unit.explode(owner, target, damage, hitKind);
}

}  // namespace RV
