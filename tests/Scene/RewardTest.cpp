#include "Classes/Scene/Menu/BackStack.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct RewardPages : ScreenTest {
    RewardPages() { BackStack::clear(); }
    static void queue(std::initializer_list<RewardEntry> entries) { RewardQueue::entries = entries; }
};

TEST_F(RewardPages, ShowEveryKindOfReward) {
    arrange({{"trophy", 1500}});
    const struct {
        const char* page;
        RewardEntry entry;
        const char* words;
    } cases[]{
        {"gold", {2, 2000}, "2000"},
        {"tier_gems", {3, 25, RewardOption::Tier}, "League reward"},
        {"rune", {RewardEntry::Rune, 13}, "rune bag"},
        {"skin", {RewardEntry::Skin, 102}, "new look"},
        {"hero", {RewardEntry::HeroPiece, 3}, "A new hero!"},
        {"spell", {RewardEntry::SpellPiece, 1}, "A new spell!"},
        {"level", {RewardEntry::LevelUp}, "reached level"},
        {"tier", {RewardEntry::TierChange}, "New league!"},
    };
    for (const auto& c : cases) {
        lookAt(c.page, [&] {
            queue({c.entry});
            open(createReward());
            if (kx::JsonTable::getInstance()->getLocalCode() == "EN") EXPECT_TRUE(says(c.words)) << c.page;
        });
    }
}

}  // namespace
