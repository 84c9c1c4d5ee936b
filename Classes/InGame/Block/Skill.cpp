/*
 * Carries a unit's action from its start through the choice of a target to its end, and gives the
 * acts of single skills their tools for damage, effects and repeats. `fire` either acts at once or
 * puts boxes on the board and leaves the owner in an aiming state; the chosen cell then comes in
 * through `attackTarget`. `skillDone` closes the action, also when it is passed without a target.
 * The kind of the skill steers much of this: the aiming state, the boxes, the statistics and the
 * queue for repeats.
 */
#include "Classes/InGame/Block/Skill.h"

#include <algorithm>

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

using Class = BlockChar::ClassType;

}  // namespace

// Cut off after adding: 25 with a share of 0.3 is 32.5 and gives 32.
int raised(int value, float share) {
    const auto whole = static_cast<float>(value);
    return static_cast<int>(whole + whole * share);
}

int scaled(int value, float share) {
    return static_cast<int>(static_cast<float>(value) * share);
}

Skill::Skill(BlockChar* owner, int power, SkillKind kind, Aim aim) : owner(owner), power(power), kind(kind), aim(aim) {}

// Attacks take the default aim, so they wait for a cell.
Skill::Skill(BlockChar* owner, int power, const Aims& aims) : Skill(owner, power, SkillKind::Attack) {
    area = aims.area;
    aiArea = aims.aiArea;
}

// --- from the start of an action to its end ---

void Skill::fire() {
    // The owner shares ownership of the skill that it is using. This needs a skill that is itself
    // held by a shared pointer.
    owner->currentSkill = std::static_pointer_cast<Skill>(shared_from_this());
    if (aim == Aim::Cell) return showAttackArea();
    board().showBgBlack();
    attackNoneTarget();
}

void Skill::attackTarget(BoardCell* cell) {
    owner->beginStrike();
    runAct(cell);
}

Act Skill::giveUp() {
    // Keeps the skill alive across the pause, during which the owner may drop it.
    const auto held = shared_from_this();
    co_await wait(0.5f);
    const BoardCell& here = *this->here();
    // `pass` checks the state again after the pause. If the owner has turned to something else by
    // then, nothing ends and nothing is sent.
    if (pass() && owner->isUser()) battleLink().battleEnemyAttack(here, &here);
}

bool Skill::pass() {
    if (owner->state != aimState()) return false;
    // It has had its move: in a pocket it could go to and fro for ever, and the turn would never end.
    if (kind == SkillKind::Attack) owner->attackTimes = 0;
    skillDone();
    return true;
}

void Skill::skillDone() {
    if (kind == SkillKind::Attack) owner->addLeagueStat(BattleStat::Attacks, 1);
    // The front entry stands for the run that ends now. The check also covers attacks, which have
    // no queue, and skills that queued nothing.
    if (repeatsLeft() > 0) queue()->erase(queue()->begin());
    owner->endStrike();
    Action::skillDone();
}

// --- choosing a target ---

bool Skill::hasTarget() const {
    return (aim == Aim::None && !area) || !getAttackArea(here()).empty();
}

bool Skill::findsAnybody() const {
    return hasTarget() && (!needsHeroes || !enemyHeroes(*owner).empty());
}

Cells Skill::getAttackArea(BoardCell* from) const {
    Cells cells = area ? area(from) : Cells{};
    std::erase_if(cells, [](const BoardCell* cell) { return !cell->isAttackable(); });
    return cells;
}

Cells Skill::getAttackAreaForAI(BoardCell* from) const {
    // An area made for the AI is handed on as it is; only the fallback leaves out cells that can't
    // be attacked.
    return aiArea ? aiArea(from) : getAttackArea(from);
}

std::vector<Offer> Skill::getOffers(BoardCell* from) const {
    const bool isAttack = kind == SkillKind::Attack;
    const Cells cells = getAttackArea(from);
    std::vector<Offer> offers;
    const char* look = box.name ? box.name : isAttack ? "fx_box_select_1" : "fx_box_select_3";
    for (BoardCell* cell : cells) offers.push_back({cell, look});
    if (!isAttack) return offers;

    for (BoardCell* cell : cells) {
        const Dir dir = dirTo(from, cell);
        const bool isNext = from->neighbour(dir) == cell, isDiagonal = dir > Down;
        if (owner->classType == Class::Bomber) offers.push_back({cell, "fx_box_select_5"});
        // Beyond a cell right next to the owner, archers get the cells further on along diagonals
        // and wizards those along straight lines.
        if (!isNext || owner->classType != (isDiagonal ? Class::Archer : Class::Wizard)) continue;
        for (BoardCell* beyond : line(cell, dir)) {
            // A wall ends a straight line, while a diagonal goes on past it.
            if (!isDiagonal && beyond->isWall) break;
            if (beyond->isAttackable()) offers.push_back({beyond, "fx_box_select_4"});
        }
    }
    return offers;
}

void Skill::showAttackArea() {
    // Set before anything else, as `pass` ends the action only while the owner is in this state.
    owner->setState(aimState());
    board().waitFor(Board::Play::Aim, owner->controller);
    board().comboCount = 0;
    const std::vector<Offer> offers = getOffers(here());
    // Only their own device knows what the other player's hero does next, even if it has nobody to strike.
    if (offers.empty()) return owner->isOtherUser() ? void() : board().run(giveUp(), kAction);
    for (const Offer& offer : offers) {
        Node* shown = EffectCS::effectLoop(box.folder, offer.box, board().layer(Layer::Fx), offer.cell->position);
        shown->setZ(2);
        owner->attackBoxMarkers.push_back({shown, offer.cell});
    }
}

// Takes the box nearest to the cell that the AI has in mind, and the first one among equals.
BoardCell* Skill::selectSkillTarget() const {
    const std::vector<CellMarker>& boxes = owner->attackBoxMarkers;
    const BoardCell* aimedAt = owner->aiTargetCell;
    if (boxes.empty() || !aimedAt) return nullptr;
    const auto distance = [aimedAt](const CellMarker& box) {
        return (box.cell->position - aimedAt->position).length();
    };
    const auto isNearer = [&](const CellMarker& a, const CellMarker& b) { return distance(a) < distance(b); };
    return std::min_element(boxes.begin(), boxes.end(), isNearer)->cell;
}

BlockState Skill::aimState() const {
    if (kind == SkillKind::Skill) return BlockState::AimSkill;
    return kind == SkillKind::SuperSkill ? BlockState::AimSuperSkill : BlockState::AimAttack;
}

// --- hits ---

void Skill::strike(const Cells& cells, int strength) {
    showAttackedTargets(cells);
    explodeTargets(cells, damageOver(cells, strength), hitKind);
}

int Skill::damageOver(const Cells& cells, int strength) {
    const int extra = owner->checkMultiShot(cells, strength);
    return owner->caculateDamage(strength, extra);
}

Split Skill::splitDamage(const Cells& cells, int strength, float share) {
    const int full = damageOver(cells, strength);
    return {full, damageOver(cells, scaled(strength, share))};
}

void Skill::blast(BoardCell* middle, int strength) {
    const Cells cells = square(middle);
    showAttackedTargets(cells);
    const auto [full, part] = splitDamage(cells, strength, 0.3f);
    // The cells around and the middle are dealt with separately, but both damages were worked out
    // beforehand over the whole square. A strength of 50 goes in as 50 for the middle and 15 for
    // the rest.
    explodeTargets(around(middle, kReading), part, hitKind);
    explodeTargets({middle}, full, hitKind);
}

Act Skill::followUp(Act blow) {
    kind = SkillKind::FollowUp;
    co_await blow;
    // Set back because `skillDone` counts an attack only under this kind.
    kind = SkillKind::Attack;
}

Act Skill::detonate(BoardCell* middle) {
    co_await flash(square(middle));
    blast(middle, power);
    hideAttackedTargets();
}

// --- looks ---

void Skill::playAttackAnimation(const BoardCell* target) {
    playThenIdle(motionTo("attack", here(), target));
    owner->setDirection(target);
}

void Skill::playSkillAnimation(const BoardCell* target, const std::string& prefix) {
    owner->playAni(motionTo(prefix, here(), target), [unit = owner] { unit->toSkillIdle(); });
    owner->setDirection(target);
}

void Skill::playThenIdle(const std::string& motion) {
    // Captures the owner and not the skill, so the callback doesn't depend on the skill still
    // being there.
    owner->playAni(motion, [unit = owner] { unit->toIdle(); });
}

Node* Skill::fx(const std::string& name, const BoardCell* at, FxStyle style) const {
    const std::string skin = owner->getSkAniName(name);
    const std::string file = skin.empty() ? "animation/" + name + ".csb" : skin;
    return dress(EffectCS::once(file, board().layer(style.layer), at->position), at, style);
}

Node* Skill::fxLoop(const std::string& name, const BoardCell* at, FxStyle style) const {
    // Splits at the last slash: "a/b/c" gives the folder "a/b" and the name "c".
    const size_t slash = name.rfind('/');
    Node* layer = board().layer(style.layer);
    return dress(EffectCS::create(name.substr(0, slash), name.substr(slash + 1), layer, at->position), at, style);
}

void Skill::fxAlong(const std::string& name, const DirOrder& dirs, Layer layer) const {
    for (const Dir dir : dirs) {
        if (here()->neighbour(dir)) fx(name, here(), {.layer = layer, .turn = dir});
    }
}

Node* Skill::dress(Node* effect, const BoardCell* at, const FxStyle& style) const {
    const auto [x, y] = kSteps[style.turn];
    const Vec2 way{static_cast<float>(x), static_cast<float>(y)};
    effect->position = at->position + way * (style.ahead * kCell) + style.shift;
    effect->rotation = degreesOf(style.turn);
    const bool isMirrored = style.mirrors && x < 0;
    // Half a turn less together with the flip below points the same way, but keeps the picture
    // upright.
    if (isMirrored) effect->rotation -= 180;
    // Flips once even if both reasons hold, and keeps the size of the scale.
    if (isMirrored || style.facing == Facing::Left) effect->scale.x = -effect->scale.x;
    if (style.z) effect->setZ(style.z);
    return effect;
}

Node* Skill::fxOnOwner(const std::string& name) const {
    Node* effect = fx(name, here());
    effect->moveTo(owner->node, 4);
    // The position now counts from the owner's node, so the one that `fx` set for the layer has to
    // be replaced.
    effect->position = kHalfCell;
    return effect;
}

// --- repeats ---

Units* Skill::queue() const {
    if (kind == SkillKind::Skill) return &board().skillQueue;
    return kind == SkillKind::SuperSkill ? &board().superSkillQueue : nullptr;
}

void Skill::queueRepeats(float times) {
    lostPower_ = 0;
    // A fraction adds a whole run: 2.5 queues the owner three times. Only skills and super skills
    // may come here, as other kinds have no queue.
    for (int i = 0; static_cast<float>(i) < times; ++i) queue()->push_back(owner);
}

int Skill::repeatsLeft() const {
    return queue() ? static_cast<int>(queue()->size()) : 0;
}

int Skill::fadingPower(float kept) {
    const auto whole = static_cast<float>(power);
    const int now = static_cast<int>(std::max(0.0f, whole - lostPower_));
    // The loss is a share of the full power, not of what is left: with 100 and 0.75 kept, the runs
    // get 100, 75, 50, 25 and then 0.
    lostPower_ += whole * (1 - kept);
    return now;
}

// --- where ---

/// Whoever falls to an answer ends its action from where it stood.
BoardCell* Skill::here() const {
    return owner->getCellOrPrevCell();
}

}  // namespace RV
