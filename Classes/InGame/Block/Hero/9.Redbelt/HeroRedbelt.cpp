#include "Classes/InGame/Block/Hero/9.Redbelt/HeroRedbelt.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{
    {"ssk_start", "ssk_start"},
    {"ssk_roof", "ssk_roof"},
    {"ssk_end", "ssk_end"},
};
constexpr float kStride = 0.15f;  // seconds a column

/// A column of the board in these three rows. Beyond the border there is nothing.
Cells column(const BoardCell& middle, int x, std::array<int, 3> rows) {
    Cells cells;
    for (const int row : rows) {
        if (BoardCell* cell = middle.board->getCell(x, middle.y + row)) cells.push_back(cell);
    }
    return cells;
}

/// Every column of the three rows but the last one.
Cells sweptRows(BoardCell* from) {
    Cells cells;
    for (int x = 0; x < from->board->width() - 1; ++x) {
        const Cells next = column(*from, x, {0, 1, -1});
        cells.insert(cells.end(), next.begin(), next.end());
    }
    return cells;
}

}  // namespace

constexpr HeroLook HeroRedbelt::kLook{.id = 9,
                                      .attack = {"attack_01", "attack_02", "attack_03", "attack_04", "attack_05"},
                                      .more = kMotions,
                                      .hurt = "SE/cha_009_redbelt_hurt.mp3",
                                      .pick = "SE/cha_009_redbelt_pick.mp3",
                                      .sheets = "_fx_01",
                                      .sounds = "_redbelt_attack_puch _redbelt_sk_voice _redbelt_sk_wind"};

void HeroRedbelt::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillRedbeltAttack, SkillRedbeltSkill, SkillRedbeltSuperSkill>();
}

/// Counts from 1 to the round of the second punches, and starts over.
void HeroRedbelt::doPassivOnRoundBegin() {
    passiveCount = isSecondPunchDue() ? 1 : passiveCount + 1;
}

// --- the attack ---

Act SkillRedbeltAttack::act(BoardCell* target) {
    co_await punch(target, power);
    if (!static_cast<HeroRedbelt*>(owner)->isSecondPunchDue()) co_return;
    co_await wait(0.5f);
    owner->passiveEffect();
    co_await followUp(punch(target, scaled(power, owner->psv(1, 2))));
}

Act SkillRedbeltAttack::punch(BoardCell* target, int strength) {
    playAttackAnimation(target);
    const Weak<Node> blow = fx("cha_009_fx_01/cha_009_fx_01", here(),
                               {.layer = Layer::SkillFx, .turn = dirTo(here(), target), .ahead = 0.25f});
    playFx("SE/cha_009_redbelt_attack_puch.mp3");
    strike({target}, strength);
    co_await endOf(blow);
}

// --- the skills ---

SkillRedbeltSkill::SkillRedbeltSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    aiArea = sweptRows;
}

Act SkillRedbeltSkill::act(BoardCell*) {
    const std::vector<Cells> columns = sweep();
    Cells cells;
    for (const Cells& column : columns) cells.insert(cells.end(), column.begin(), column.end());
    playFx("SE/cha_009_redbelt_sk_voice.mp3");
    const int damage = damageOver(cells, isSuper() ? raised(power, owner->sk(1)) : power);
    showAttackedTargets(cells);
    owner->node->setZ(4);
    co_await owner->playToEnd("ssk_start");

    hideAttackedTargets();
    owner->playAni("ssk_roof");
    fxOnOwner("cha_009_fx_01/cha_009_sk_01");
    owner->node->run(showRun());
    for (const Cells& column : columns) {
        hitEach(*owner, column, damage);
        co_await wait(kStride);
    }
    co_await wait(0.35f + kStride);  // he starts later, and passes his own column twice
    playThenIdle("ssk_end");
    co_await wait(0.5f);
}

/// The column to his left comes first, then his own, those to the right edge and those from the left one.
std::vector<Cells> SkillRedbeltSkill::sweep() const {
    const BoardCell& middle = *here();
    std::vector<Cells> columns;
    for (int x = middle.x - 1; x < board().width(); ++x) {
        if (x < 0) continue;
        columns.push_back(column(middle, x, x > middle.x ? std::array{0, 1, -1} : std::array{1, 0, -1}));
    }
    for (int x = 0; x < middle.x - 1; ++x) columns.push_back(column(middle, x, {1, 0, -1}));
    return columns;
}

/// To the right edge, and on from the left one back to his cell.
Act SkillRedbeltSkill::showRun() {
    const BoardCell& start = *here();
    const BoardCell &right = *board().getCell(board().width() - 1, start.y), &left = *board().getCell(0, start.y);
    co_await wait(0.35f);
    playFx("SE/cha_009_redbelt_sk_wind.mp3");
    co_await moveTo(owner->node, right.position, kStride * static_cast<float>(right.x - start.x + 1));
    owner->node->position = left.position;
    co_await moveTo(owner->node, start.position, kStride * static_cast<float>(start.x + 1));
}

}  // namespace RV
