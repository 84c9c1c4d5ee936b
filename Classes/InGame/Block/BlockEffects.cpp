/*
 * Puts effects on a unit, such as a shield, damage or healing over turns, seals and attack
 * bonuses, and shows them on its node. Adding one appends a record to a list of the unit, or to
 * the room's list for areas. Seals and wounds also play a start effect, which sets off the icon
 * cycle. That cycle reads the lists anew in each round and ends once no icon is left. The shield
 * is a flag plus one child node, found by its name.
 */
#include <algorithm>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr const char* kIcons = "effect icons";
constexpr Vec2 kIconPlace{kCell, 1.25f * kCell};
constexpr const char* kShield = "BLOCKEFFECT_SHIELD";
constexpr const char* kShieldFx = "animation/common_fx_a_05";

// The new effect already exists when this is called and gets the name last; named earlier, it
// could be taken for the old one and removed. A null `next` just clears the place.
void replaceShield(Node* unit, Node* next) {
    if (Node* old = getChild(unit, kShield)) old->remove();
    if (next) next->name = kShield;
}

// Several records may share an id, and one goes per call: erasing 5 from ids 5, 7, 5 leaves 7, 5.
// An id that isn't there changes nothing.
template <class T>
void eraseFirst(Timed<T>& records, int id) {
    const auto found =
        std::find_if(records.begin(), records.end(), [id](const auto& record) { return record->id == id; });
    if (found != records.end()) records.erase(found);
}

std::string statusFx(int icon, const char* phase) {
    return format("fx_cc_%d_%s", icon, phase);
}

}  // namespace

// --- shield ---

void BlockBase::shieldOn(BlockBase* giver) {
    if (!takesEffects) return;
    if (!isShielded) {
        isShielded = true;
        playFx("SE/buff_shield_get.mp3");
        // The opening effect hands over to the idle loop when it ends. Both bear the same name, so
        // shieldOff and shieldHide reach whichever is up.
        replaceShield(node, showOn(kShieldFx, "shield_fx", {}, [this] {
                          replaceShield(node, EffectCS::effectLoop(kShieldFx, "shield_fx_idle", node, {}));
                      }));
    }
    if (giver && giver != this) giver->addLeagueStat(BattleStat::Shield, 1);
}

void BlockBase::shieldOff() {
    if (!isShielded) return;
    isShielded = false;
    playFx("SE/buff_shield_break.mp3");
    replaceShield(node, showOn(kShieldFx, "shield_fx_dead", {}));
}

void BlockBase::shieldHide() {
    hideChildNode(node, kShield);
}

void BlockBase::shieldShow() {
    showChildNode(node, kShield);
}

// --- effects that last some turns ---

void BlockBase::addDOTDamage(const Wound& wound, int amount, int turns) {
    if (!takesEffects) return;
    // A wound is known by its address: the same one again replaces its record, with new amount and
    // turns, instead of adding a second. Heals get a record of their own each time.
    std::erase_if(dots, [&](const auto& dot) { return dot->wound == &wound; });
    dots.push_back(std::make_shared<DOTInfo>(DOTInfo{&wound, amount, turns, this}));
    showEffectStart(wound.icon);
}

void BlockBase::addDOTHeal(int amount, int turns) {
    if (!takesEffects) return;
    dots.push_back(std::make_shared<DOTInfo>(DOTInfo{nullptr, amount, turns, this}));
}

void BlockBase::addSealEffect(const Seal& seal, float rate, int turns) {
    if (!takesEffects) return;
    const bool isNew = std::none_of(seals.begin(), seals.end(), [&](const auto& old) { return old->seal == &seal; });
    if (isNew) seals.push_back(std::make_shared<SEALInfo>(SEALInfo{&seal, rate, turns, this}));
    showEffectStart(seal.icon);
}

void BlockBase::addIncreaseComboAtk(int id, float rate, int turns) {
    comboBonuses.push_back(std::make_shared<AttackBonus>(AttackBonus{id, rate, turns}));
}

void BlockBase::addIncreaseBlockAtk(int id, float rate, int turns) {
    blockBonuses.push_back(std::make_shared<AttackBonus>(AttackBonus{id, rate, turns}));
}

void BlockBase::eraseIncreaseComboAtkList(int id) {
    eraseFirst(comboBonuses, id);
}

void BlockBase::eraseIncreaseBlockAtkList(int id) {
    eraseFirst(blockBonuses, id);
}

void BlockBase::setAtkBuf(float rate, int turns) {
    atkBufRate = rate;
    atkBufTurn = turns;
}

void BlockBase::updateAtkBufRemainTurn() {
    // The rate is tested first, so no turns are counted without a buff. With 2 turns the first
    // call leaves 1, the second reaches 0 and clears both fields.
    if (atkBufRate > 0 && --atkBufTurn < 1) setAtkBuf(0, 0);
}

void BlockBase::addAODEffect(AODInfo::Kind kind, float rate, int turns, Node* front, Node* back, const Cells& cells) {
    const int teamId = team ? team->teamId : 0;
    stage().getCurrentRoom()->aodList.push_back(
        std::make_shared<AODInfo>(AODInfo{kind, rate, turns, teamId, front, back, cells, {}}));
}

// --- how they show ---

void BlockBase::showEffectStart(int icon) {
    if (icon) showOn("Ingame_Node", statusFx(icon, "start").c_str(), {});
    showEffectIcons();
}

void BlockBase::showEffectStrike(int icon) {
    Node* strike = icon ? showOn("Ingame_Node", statusFx(icon, "active").c_str(), kIconPlace) : nullptr;
    if (strike) strike->run(moveBy(strike, {0, 50}, 1.5f));
}

void BlockBase::showEffectIcons() {
    if (node) node->run(cycleEffectIcons(), kIcons);
}

void BlockBase::stopEffectIcons() {
    if (node) node->stop(kIcons);
}

std::vector<int> BlockBase::effectIcons() const {
    std::vector<int> icons;
    for (const auto& record : seals) icons.push_back(record->seal->icon);
    for (const auto& dot : dots) icons.push_back(dot->icon());
    // 0 stands for no icon; left in, it would keep cycleEffectIcons going for effects with nothing
    // to show.
    std::erase(icons, 0);
    return icons;
}

Act BlockBase::cycleEffectIcons() {
    for (auto icons = effectIcons(); !icons.empty(); icons = effectIcons()) {
        co_await wait(3);
        for (const int icon : icons) {
            // Held weakly, since the effect's disappearance is what the loop waits for. Without a
            // node showOn gives null and the wait is skipped.
            const Weak<Node> shown = showOn("Ingame_Node", statusFx(icon, "idle").c_str(), kIconPlace);
            while (shown) co_await nextTick();
            co_await wait(1);
        }
    }
}

}  // namespace RV
