/*
 * Turns a mummy picture towards a target cell, runs it there and lands a blow. showMummy creates
 * the picture and runMummy moves it, and the skill in HeroGogoing.cpp uses both too. The planted
 * gimmick hides itself when it goes off and sends such a picture to the cell of the weakest enemy
 * hero. Without an enemy hero it shows a puff and vanishes at once.
 */
#include "Classes/InGame/Block/Hero/34.Gogoing/GimicGogoingMummy.h"

#include <array>
#include <cmath>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

/// The art hangs by its corner, on the other side when it is mirrored.
Vec2 cornerOf(bool isMirrored) {
    return {isMirrored ? kCell / 2 : -kCell / 2, -kCell / 2};
}

}  // namespace

Node* showMummy(const std::string& files, const BoardCell& at, const BoardCell& towards) {
    struct Picture {
        const char* number;
        bool isMirrored;
    };
    // Clockwise from the right.
    constexpr std::array<Picture, 8> kPictures{{{"05", false},
                                                {"04", false},
                                                {"03", false},
                                                {"04", true},
                                                {"05", true},
                                                {"01", true},
                                                {"02", false},
                                                {"01", false}}};
    // Rounds to the nearest eighth of a turn. 100 degrees / 45 = 2.2 gives picture 2, while 350 /
    // 45 = 7.8 rounds to 8, which % 8 brings back to picture 0.
    const auto eighth = std::lround(getDegree(at.position, towards.position) / 45) % 8;
    const auto& [number, isMirrored] = kPictures[static_cast<size_t>(eighth)];
    const Vec2 place = at.position + cornerOf(isMirrored);
    Node* mummy = EffectCS::create("cha_034", files + number, at.board->layer(Layer::SkillFx), place);
    if (isMirrored) mummy->scale.x = -mummy->scale.x;
    return mummy;
}

Act runMummy(Weak<Node> mummy, BoardCell* target, float seconds) {
    playFx("SE/cha_034_sk_run.mp3");
    // The sign that showMummy left in scale.x tells which corner the art hangs by, so the run ends
    // with the picture squarely on the target cell.
    const bool isMirrored = mummy && mummy->scale.x < 0;
    co_await fly(mummy, target->position + cornerOf(isMirrored), {.seconds = seconds});
}

float GimicGogoingMummy::explodeBomb() {
    setVisible(false);
    BoardCell& here = *getCellOrPrevCell();
    if (const BlockChar* prey = weakestEnemyHero(*this)) {
        // The hidden gimmick has to last until blow has read its power, so on this branch vanish()
        // waits for the end of blow.
        here.board->hold(blow(prey->getCell()));
    } else {
        showStrike("cha_034_fx_01/cha_034_pumpkin_fx", here);
        vanish();
    }
    return 1;
}

Act GimicGogoingMummy::blow(BoardCell* target) {
    const Weak<Node> mummy = showMummy("sk_green_", *getCellOrPrevCell(), *target);
    co_await wait(0.3f);
    co_await runMummy(mummy, target, 0.3f);
    co_await wait(0.3f);
    const int damage = caculateDamage(power);
    showStrike("cha_034_fx_01/cha_034_pumpkin_atk", *target);
    playFx("SE/cha_034_sk_bomb02.mp3");
    // The cell was picked 0.9 seconds earlier, so the hit goes to that cell and does not follow a
    // hero who has left it.
    hitEach(*this, {target}, damage);
    vanish();
}

}  // namespace RV
