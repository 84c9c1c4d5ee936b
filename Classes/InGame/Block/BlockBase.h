#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "Classes/Data/BattleStat.h"
#include "Classes/InGame/Block/AODInfo.h"
#include "Classes/InGame/Block/TimedEffects.h"
#include "Classes/InGame/Board/BoardCell.h"
#include "engine/scene/Node.h"
#include "engine/view/Label.h"
#include "engine/view/Sprite.h"

namespace RV {

class GaugeBar;
class Skill;
class StatusInfo;
struct HeroInfo;
struct TeamInfo;

constexpr float kCell = 102;  // points, both ways
constexpr Vec2 kHalfCell{kCell / 2, kCell / 2};

// The numbers of these codes stand in stage files, tables and packets.
enum class BlockCategory { None = 0, Color = 1, Hero = 2, Gimmick = 3, Boss = 4, AIHero = 5 };
enum class BlockController { None = 0, User = 1, Other = 2, AI = 3 };
enum class BlockState {
    None = 0,
    Idle = 1,
    Picked = 2,
    ComboReady = 3,
    Dying = 4,
    Removed = 5,
    AimAttack = 6,
    AimSkill = 7,
    AimSuperSkill = 8,
    Walking = 9,
    DeadHero = 10,
    Falling = 12,
    Attacking = 13,
};
/// What a hit carries besides its damage.
enum HitKind : int { kPlainHit = 0, kBossLanding = 1, kShockHit = 3, kFollowUpHit = 300, kComboHit = 304 };
/// Which way a picture looks.
enum class Facing { Left = 1, Right = 2 };

/// Everything that stands on a board: colour blocks, heroes, gimmicks and bosses. The stage's unit store owns it;
/// whoever keeps one across a wait keeps a Weak. Its virtual operations are the hooks that the kinds override.
class BlockBase : public Tracked {
 public:
    /// Makes a unit, and places it when the cell is free. Null for a kind that does not exist.
    static BlockBase* create(BoardCell* cell, BlockCategory category, int typeId, int level = 1,
                             HeroInfo* heroInfo = nullptr);
    virtual ~BlockBase();

    // --- who it is ---
    BlockCategory category = BlockCategory::None;
    int typeId = 0;  // colour, hero, gimmick or boss
    int level = 99;
    /// Counts up with every unit made: the order that hits and ties follow on every device.
    int serial = 0;
    BlockState state = BlockState::None;
    BlockController controller = BlockController::None;
    TeamInfo* team = nullptr;  // null for neutral and for dead units
    Weak<HeroInfo> heroInfo;   // of heroes from a player's party
    Weak<StatusInfo> statusPanel;

    // --- what may be done to it ---
    bool falls = false, respawns = false, stays = false;
    bool attackable = false, takesEffects = false, feelsAreas = false, isDecoy = false;
    bool countsForMultiShot = false, isItem = false;
    bool onTop = false, skipShuffle = false, untargetable = false;
    bool isEscaped = false;    // gone through the door
    bool enabled = true;       // takes part
    bool isReturning = false;  // falls in again through a maker

    // --- numbers ---
    int attackTimes = 0, attackTimesPerTurn = 1;
    int remainLife = -1;  // turns, -1 without end
    int atk = 1000, skAtk = 1500, comboAtk = 200, blockAtk = 0;
    float multiAtk = 0;
    int maxHp = 2000, hp = 2000;
    int score = 10, giveSkPoint = 0;
    float atkBufRate = 0;
    int atkBufTurn = 0;
    int remainTurn = 1, maxTurn = 1;  // countdown to the next action or skill
    std::array<float, 4> skParam{};
    std::array<std::array<float, 5>, 2> psvParam{};
    float sk(int number) const { return skParam[number - 1]; }
    float psv(int passive, int number) const { return psvParam[passive - 1][number - 1]; }

    std::shared_ptr<Skill> attackSkill, skSkill, superSkSkill, currentSkill;

    // --- place ---
    int width = 1, height = 1;  // in cells as stored: 1 x 1 or 2 x 2
    BoardCell* anchor = nullptr;
    BoardCell* prevAnchor = nullptr;
    virtual void setBoardCell(BoardCell* cell);
    virtual void clearBoardCell();
    /// The cells that it would cover from there. Null where the board ends.
    Cells footprint(BoardCell* cell) const;
    /// Takes its place on the board, where there is room for it.
    void settleOn(BoardCell* cell);
    /// The cell it was placed on: lower left on screen. Null while it stands nowhere.
    BoardCell* getCell() const;
    BoardCell* getPrevCell() const;
    BoardCell* getCellOrPrevCell() const { return anchor ? getCell() : getPrevCell(); }
    int getWidth() const { return width; }  // units are square, so gravity turns nothing here
    int getHeight() const { return height; }

    // --- questions ---
    bool isLive() const {
        return state != BlockState::Dying && state != BlockState::Removed && state != BlockState::DeadHero;
    }
    bool isHero() const { return category == BlockCategory::Hero; }
    bool isGimic() const { return category == BlockCategory::Gimmick; }
    bool isGimic(int id) const { return isGimic() && typeId == id; }
    bool isBoss() const { return category == BlockCategory::Boss; }
    /// A colour block without a cube around it.
    virtual bool isColorBlock() const { return false; }
    bool isUser() const { return controller == BlockController::User; }
    bool isOtherUser() const { return controller == BlockController::Other; }
    bool isAI() const { return controller == BlockController::AI; }
    bool isPlayer() const;
    bool isOurTurn() const;
    bool isAlly(const BlockBase* other) const;
    /// On different sides. Nobody is the enemy of a neutral unit.
    bool isEnemy(const BlockBase* other) const;
    bool isAttackable(const BlockBase* target) const;
    bool isStay() const { return stays || addOn; }
    bool hasHp() const { return static_cast<bool>(hpBar); }
    bool isPossibleTarget() const { return anchor && !untargetable; }
    bool isWideBlock() const { return width == 2 && height == 2; }
    bool isOverWhelmBlock() const { return isWideBlock() || untargetable; }
    bool isShuffleSkip() const { return isWideBlock() || skipShuffle; }
    bool isRemainHPBelow(float rate) const { return static_cast<float>(hp) <= static_cast<float>(maxHp) * rate; }
    bool isRemainHPAbove(float rate) const { return static_cast<float>(hp) >= static_cast<float>(maxHp) * rate; }
    virtual bool checkWeakPoint(BoardCell*) const { return false; }

    // --- looks ---
    Weak<Node> node;    // one cell in size, anchored at its middle
    Weak<Node> visual;  // the running motion
    Weak<GaugeBar> hpBar;
    Weak<Label> turnLabel;
    Color turnLabelColor{255, 255, 0};
    Facing facing = Facing::Right, defaultFacing = Facing::Right;
    std::string animationPath;
    std::map<std::string, std::string> motions, sounds, skAnimations;  // from general names to files

    /// Shows a motion: once and then `onEnd`, or looping without one. False when the unit has no such motion.
    bool playAni(const std::string& name, std::function<void()> onEnd = {});
    bool playAni(const std::string& name, bool loop, std::function<void()> onEnd);
    /// A motion that is missing, or gives way to another one, is over.
    Act playToEnd(std::string motion);
    void toIdle() { playAni("idle"); }
    void toSkillIdle() { playAni("sk_idle"); }
    void playSoundFx(const std::string& event, int mostAtOnce = 5);
    std::string getSkAniName(const std::string& key) const;
    static Sprite* getObjectSprite(BlockCategory category, int typeId);

    virtual void setPosition(BoardCell* cell);
    virtual void setVisible(bool visible);
    virtual void setOpacity(uint8_t opacity);
    void setDirection(Facing facing);
    void setDirection(const BoardCell* cell);
    void addToLayer();
    void addToSpawningLayer();
    void addToEffectLayer();
    void addToHighlightLayer();
    virtual void showSelectBox();
    virtual void hideSelectBox();
    void showAIPlatform();
    void showPlatForm();
    void hidePlatForm();
    void blinkBlink();
    void cancelIdle2();

    // --- life ---
    virtual void init() {}
    virtual void initStatus() {}
    void setState(BlockState state);
    void setStateIdle() { state = BlockState::Idle; }
    virtual void idle();
    virtual void idle2();
    void setRemainLife(int turns) { remainLife = turns; }
    void decreaseRemainLife() { remainLife -= remainLife > 0; }

    // --- being hit, and dying (BlockDying.cpp) ---
    /// Is hit, and may survive it. What rides on the unit takes the blow instead; the dead feel nothing.
    /// Neither the attacker nor the cell need to be there.
    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind);
    /// Dies, whatever protects it from hits. It leaves its cell and every list at once, and the screen when its death
    /// has been shown. The dead don't die again.
    void die(BlockBase* killer = nullptr);
    /// Dies, and nothing is shown.
    void vanish();
    /// The death has been shown: the unit leaves for good.
    void explodeDone();
    /// Leaves the battle for good without a death. The store deletes the unit when the cycle closes.
    void release();
    /// Counts this unit's end for the room's objectives.
    void checkSubject();
    /// Has fallen out of the board, and leaves the battle afterwards.
    virtual void drop(BlockBase*, BoardCell*) {}

    // --- actions ---
    virtual void pick() {}
    virtual void unpick() {}
    virtual void move(BoardCell*) {}
    /// Does by itself what is its part of a turn.
    virtual void takeTurn() { beginAction(); }
    /// Spends one of the actions of this turn.
    void beginAction();
    virtual void comboReady() {}
    virtual void comboAttack() {}
    virtual void summon() {}
    virtual void skillFire() {}
    virtual void superSkill() {}
    virtual void hideAttackBox() {}
    virtual void win();
    /// Goes off; answers how many seconds that takes.
    virtual float explodeBomb() { return 0; }
    virtual void transform() {}
    virtual void unTransform() {}
    /// Where a chain that has come here may go on.
    virtual Cells getChainables();
    /// Falls from its cell to a free one. Raises `longest` to the time it takes.
    void moveToCell(const BoardCell* from, BoardCell* to, float* longest = nullptr);

    // --- damage ---
    /// What a hit of this strength deals, with every bonus of the unit.
    int caculateDamage(int base, int extra = 0);
    /// The bonus for reaching several targets at once. It raises the score and shows its text.
    int checkMultiShot(const Cells& cells, int base);
    void applyDamage(int amount);
    virtual void healHp(int amount, BlockBase* healer);
    virtual void healHpByPercent(float rate, BlockBase* healer);
    /// What the seals on this unit add to a hit.
    int activeSealDamage(int damage, BlockBase* attacker);
    /// A share of its full HP, cut off.
    int hpShare(float rate) const;
    virtual void caculateChainDamage() {}
    void updateHpBar();
    void updateHpBarImmediately();
    void showHPBar();
    void hideHPBar();
    void showHPBarOnTopUI();

    // --- shield, add-on and timed effects ---
    bool isShielded = false;
    void shieldOn(BlockBase* giver);
    void shieldOff();
    void shieldHide();
    void shieldShow();
    /// A block that rides on this one and takes its hits: a chain.
    Weak<BlockBase> addOn;
    void setAddOn(BlockBase* block);

    Timed<DOTInfo> dots;
    Timed<SEALInfo> seals;
    Timed<AttackBonus> comboBonuses, blockBonuses;
    void addDOTDamage(const Wound& wound, int amount, int turns);
    void addDOTHeal(int amount, int turns);
    void addSealEffect(const Seal& seal, float rate, int turns);
    void addIncreaseComboAtk(int id, float rate, int turns);
    void addIncreaseBlockAtk(int id, float rate, int turns);
    void eraseIncreaseComboAtkList(int id);
    void eraseIncreaseBlockAtkList(int id);
    void setAtkBuf(float rate, int turns);
    void updateAtkBufRemainTurn();
    /// Shows the icons of all that lasts, one after the other, from the start.
    void showEffectIcons();
    void stopEffectIcons();
    /// The effect of a seal or of damage over time as it strikes, by its icon.
    void showEffectStrike(int icon);
    /// Lays an area of the unit's team over these cells of the current room.
    void addAODEffect(AODInfo::Kind kind, float rate, int turns, Node* front, Node* back, const Cells& cells);

    // --- small effects ---
    void healEffect();
    void getBuff();
    void holyEffect();
    void defenceSuccess();
    void passiveEffect();
    void showAngryIcon(float seconds);

    /// What a hero has done in a league battle; nothing for others.
    void addLeagueStat(BattleStat stat, int amount);

    // --- skill points, which only heroes have ---
    virtual void increaseSuperSkillGauge(int) {}
    virtual void decreaseSuperSkillGauge(int) {}
    virtual void updateSkillGauge() {}
    virtual void hideAttackAreaOnHold() {}

    // --- hooks; those that answer seconds have started something that the caller waits for ---
    virtual void updateAttackTimes() {}
    virtual void onTeamReady() {}
    virtual void onTeamEnd() {}
    virtual void doPassivOnGameBegin() {}
    virtual void doPassivOnRoundBegin() {}
    virtual float doPassivOnTeamReady() { return 0; }
    virtual void doPassivOnMultiShot() {}
    virtual void doPassivOnKillEnemy(BlockBase*) {}
    virtual void doPassivOnDamaged() {}
    virtual void doPassivOnDead() {}
    virtual void doPassivOnHPUpdate() {}
    virtual void doPassivOnShowChain(int) {}
    virtual int doPassivOnChainDamage(BlockBase*, BoardCell*, int) { return 0; }
    virtual void doPassivOnCounterAttack(BoardCell*) {}
    virtual void doPassivOnAbsorbSpPoint(BlockBase*) {}
    virtual void doPassivOnMoveOnDone() {}
    virtual float doPassivOnJumpDone() { return 0; }
    /// Asked again after the wait: the second time the answer must be 0.
    virtual float doPassivOnBeginRealign() { return 0; }
    virtual void doPassiveOnAllyDead() {}
    /// The room is won. Whoever is to go on, or to count, has to be there again.
    virtual void doPassivOnRoomEnd() {}

 protected:
    BlockBase();
    /// What a hit does to this kind of unit.
    virtual void onHit(BlockBase* attacker, BoardCell*, int, int) { die(attacker); }
    /// Its last moment on its cell, among its side.
    virtual void onDying(BlockBase*) {}
    /// How its death looks. Ends in `explodeDone`.
    virtual void showDeath();
    void addHpBar(int look);
    /// Idle motions without an end. Unlike `idle` it leaves the state alone.
    void startIdleCycle();

 private:
    void leaveTheLiving(BlockBase* killer);
    Cells cellsFrom(BoardCell* corner) const;
    int areaBonus() const;
    float hpRate() const;
    void face();
    Node* showOn(const char* folder, const char* name, Vec2 at, std::function<void()> done = {});
    void showEffectStart(int icon);
    std::vector<int> effectIcons() const;
    Act cycleEffectIcons();
};

}  // namespace RV
