/*
 * Leaves a mushroom bomb when she moves, shoots a line, and lets one of three friends strike in
 * her skill. The skill starts with no friend; ask waits until selectValue has stored one, whether
 * it came from a button, the AI or a call from outside. act then picks the friend's motion and
 * strike. The super skill queues repeats that find the friend still set and go straight to the
 * strike. attackReady clears the choice for the next use.
 */
#include "Classes/InGame/Block/Hero/35.Namu/HeroNamu.h"

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Block/Gimic/PlantedBomb.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Widgets.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_jake_jump", "sk_jake_jump"},     {"sk_jake_sk", "sk_jake_sk"},
                                      {"sk_margie_jump", "sk_margie_jump"}, {"sk_margie_sk", "sk_margie_sk"},
                                      {"sk_ravie_jump", "sk_ravie_jump"},   {"sk_ravie_sk", "sk_ravie_sk"}};
constexpr const char* kArt = "cha_035_fx_01";
// Used by shoot for the one strike that also goes up and down.
const DirOrder kWithColumn{UpLeft, UpRight, DownLeft, DownRight, Up, Down};

}  // namespace

constexpr HeroLook HeroNamu::kLook{
    .id = 35,
    .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_03"},
    .more = kMotions,
    .hurt = "SE/cha_035_hurt.mp3",
    .pick = "SE/cha_035_pick.mp3",
    .sheets = "_fx_01/Fx_cha_035 cha_001_fx_02 cha_002_fx_01 cha_003_fx_01 common_fx_a_01",
    .sounds = "_attack _passive _skill_voice"};

std::vector<GimicKind> HeroNamu::gimmicks() {
    return {{.id = kMushroom,
             .make = fresh<BlastBomb>,
             .folder = "cha_035",
             .motions = {{"idle", "mush_idle"}, {"visible", "mush_visible"}, {"blast", "mush_bomb"}},
             .sounds = {{"dead", "SE/cha_035_passive.mp3"}},
             .deathFx = {"cha_035_fx_01", "cha_035_explosion", kHalfCell}}};
}

void HeroNamu::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillNamuAttack, SkillNamuSkill, SkillNamuSuperSkill>();
}

void HeroNamu::doPassivOnMoveOnDone() {
    BlastBomb::leave(*this, kMushroom, scaled(atk, psv(1, 1)));
}

Act SkillNamuAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    playAttackAnimation(target);
    playFx("SE/cha_035_attack.mp3");
    const Weak<Node> shot = fx("cha_035_fx_01/cha_035_attack_fx", here(), {.layer = Layer::SkillFx, .turn = dir});
    // There is no picture for the left: it takes the one for the right, and the facing below
    // mirrors it.
    const char* way = dir == Up ? "up" : dir == Down ? "down" : "right";
    fx(format("cha_035_fx_01/cha_035_attack_%s_mush_fx", way), here(),
       {.facing = dir == Left ? Facing::Left : Facing::Right});
    strike(line(here(), dir), power);
    co_await endOf(shot);
}

// --- which friend ---

SkillNamuSkill::SkillNamuSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = [this](BoardCell* from) { return reachForAI(from); };
}

/// The AI makes up its mind before it moves, and keeps to it until the friend has come.
Cells SkillNamuSkill::reachForAI(BoardCell* from) {
    // The reach may be asked for from many cells, and a new draw each time would mix the reaches
    // of different friends. The draw is kept until ask hands it to selectValue and clears it.
    if (!friendOfAI_) friendOfAI_ = random_value(std::array{Jake, Margie, Ravie});
    if (friendOfAI_ == Jake) return from->getChainables();
    return rays(friendOfAI_ == Margie ? kReadingDiagonals : kReadingCross)(from);
}

void SkillNamuSkill::attackReady() {
    // Without this reset, act would take the friend of the last use for a repeat and skip the
    // question.
    friend_ = Nobody;
    Skill::attackReady();
}

bool SkillNamuSkill::selectValue(int value) {
    // The first choice stands. A second one returns false, which also keeps decide from sending
    // it.
    if (friend_) return false;
    // Any number other than 2 or 3 means Jake, so 0 or 7 still ends the wait in ask.
    friend_ = value == Margie || value == Ravie ? static_cast<Friend>(value) : Jake;
    return true;
}

/// By the player of this device.
void SkillNamuSkill::decide(Friend choice) {
    // The choice is stored here first and sent only if it was accepted, so a double tap sends one
    // message.
    if (selectValue(choice)) battleLink().battleSkillSelectValue(*here(), choice);
}

/// Time may run out while nobody chooses. Without a menu to choose from, Jake comes.
Act SkillNamuSkill::ask() {
    board().waitFor(Board::Play::Aim, owner->controller);
    playFx("SE/cha_035_skill_voice.mp3");
    playThenIdle("sk");
    const Weak<Node> layer = board().sceneNodes.popup;
    // The popup layer may be missing. The menu is then null, mayChoose is false, and a user gets
    // Jake instead of waiting for a button that is not there.
    const Weak<Node> menu = layer ? layer->add(make()) : nullptr;
    const bool mayChoose = menu && showMenu(menu);
    if (owner->isAI()) {
        co_await wait(0.3f);
        // An AI that never asked for its reach has Nobody here, which selectValue turns into Jake.
        selectValue(std::exchange(friendOfAI_, Nobody));
    } else if (owner->isUser() && !mayChoose) {
        decide(Jake);
    }
    while (!friend_) co_await nextTick();
    if (menu) {
        menu->remove();
        EffectCS::once(kArt, "cha_035_sk_gui_end", layer, menuPlace(layer));
    }
    board().waitFor(Board::Play::Action);
}

/// Above her, and inside the screen.
Vec2 SkillNamuSkill::menuPlace(const Node* layer) const {
    Vec2 place = convertToNodeSpace(owner->node, Spot::Centre, layer) + Vec2{0, 0.9f * kCell};
    // In the leftmost column the menu moves 90 to the right, in the rightmost 90 to the left, and
    // elsewhere it stays centred over her.
    if (!here()->neighbour(Left)) place.x += 90;
    if (!here()->neighbour(Right)) place.x -= 90;
    return place;
}

/// False when it has no buttons.
bool SkillNamuSkill::showMenu(Node* layer) {
    addBlackLayer(layer, 0);
    const Weak<Node> menu = EffectCS::create(kArt, "cha_035_sk_gui_idle", layer, menuPlace(layer));
    menu->visible = false;
    // The idle menu is built at once but stays hidden until the opening animation ends. A choice
    // may have removed it by then, hence the weak pointer.
    EffectCS::once(kArt, "cha_035_sk_gui_start", layer, menuPlace(layer), [menu] {
        if (menu) menu->visible = true;
    });
    bool hasButtons = false;
    for (const Friend choice : {Jake, Margie, Ravie}) {
        const auto choose = [this, choice] {
            // The buttons also exist on the screens of those who only watch, where a press must
            // not decide anything.
            if (owner->isUser()) decide(choice);
        };
        // |= has no short circuit, so every button gets its callback even after the first was
        // found. The names Button_1 to Button_3 follow the values of Friend.
        hasButtons |= setCallbackOfUIButton(menu, format("Button_%d", choice), choose) != nullptr;
    }
    return hasButtons;
}

// --- what the friend does ---

std::string SkillNamuSkill::motion(const char* step) const {
    // Needs a chosen friend: Nobody would come out as ravie.
    const char* name = friend_ == Jake ? "jake" : friend_ == Margie ? "margie" : "ravie";
    return format("sk_%s_%s", name, step);
}

/// The repeats of the super skill ask no more.
Act SkillNamuSkill::act(BoardCell*) {
    if (!friend_) {
        co_await ask();
        co_await owner->playToEnd(motion("jump"));
        if (isSuper()) queueRepeats(owner->sk(1));
    }
    // While more strikes are to come she does not go back to idle between them.
    if (repeatsLeft() > 1) {
        owner->playAni(motion("sk"));
    } else {
        playThenIdle(motion("sk"));
    }
    const int strength = isSuper() ? fadingPower(owner->sk(2)) : power;
    co_await (friend_ == Jake ? swing(strength) : friend_ == Margie ? shoot(strength) : strikeLightning(strength));
}

Act SkillNamuSkill::swing(int strength) {
    playFx("SE/action_hero_sk_warrior.mp3");
    fx("cha_001_fx_02/swing", here());
    strike(around(here(), kCrossFirst), strength);
    co_await wait(0.3f);
}

Act SkillNamuSkill::shoot(int strength) {
    // The strike with two repeats left covers six lines, the others just the diagonals. The
    // reference stays valid across the waits below because both lists are constants outside this
    // coroutine.
    const DirOrder& dirs = repeatsLeft() == 2 ? kWithColumn : kReadingDiagonals;
    const Cells path = lines(here(), dirs);
    playFx("SE/action_hero_sk_archer.mp3");
    fx("cha_002_fx_01/arrow_sk_cha_star", here());
    for (const BoardCell* cell : path) {
        if (owner->isEnemy(cell->block)) fx("cha_002_fx_01/arrow_damage", cell, {.layer = Layer::SkillFx});
    }
    // The damage falls before the arrows are drawn; their two animations then take half a second
    // each.
    strike(path, strength);
    constexpr std::array kArrows{"cha_002_fx_01/arrow_sk", "cha_002_fx_01/arrow_paticle"};
    for (const char* arrow : kArrows) {
        fxAlong(arrow, dirs);
        co_await wait(0.5f);
    }
}

Act SkillNamuSkill::strikeLightning(int strength) {
    playFx("SE/action_hero_sk_wizard.mp3");
    fxOnOwner("cha_003_fx_01/lighting_cha_ing");
    fxAlong("common_fx_a_01/lighting", kReadingCross);
    strike(lines(here(), kReadingCross), strength);
    co_await wait(0.3f);
}

}  // namespace RV
