#pragma once

#include "tests/InGame/StagePlay.h"

/// A battle without a player: the AI leads every side. Heroes enter each room with a full gauge, since the AI never
/// saves up for a super skill.
class AutoPlay : public StagePlay {
 public:
    using StagePlay::StagePlay;

    void start() { showScript(0); }

    /// How the battle went, down to its last draw.
    std::string play() {
        constexpr int kLongest = 3600;
        start();
        for (int second = 0; !isOver && second < kLongest; ++second) pass(1);
        EXPECT_TRUE(isOver) << "the battle stands still";
        pass(5);
        std::string end = seen() + kx::format("%d turns left, %d points, %d draws, HP", RV::stage().turnCount,
                                              RV::stage().score, kx::callCount);
        for (const RV::BlockBase* unit : RV::teams().getAllTeamUnits()) end += kx::format(" %d", unit->hp);
        return end;
    }

    void showScript(int popupId) override {
        for (RV::BlockBase* unit : RV::teams().getAllTeamHeroUnits()) {
            auto* hero = dynamic_cast<RV::BlockChar*>(unit);
            hero->initAsAI();
            hero->increaseSuperSkillGauge(hero->superSkillCost);
        }
        StagePlay::showScript(popupId);
    }
};
