/*
 * Checks the pages that show rewards one by one and then lead on. The tests fill
 * RewardQueue::entries, open the reward screen and read its texts. After the last entry the screen
 * goes to the place on the BackStack, or home if there is none.
 */
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Util/Protocol.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct RewardPages : ScreenTest {
    // Replaces the whole queue, so nothing is left over from an earlier case.
    static void queue(std::initializer_list<RewardEntry> entries) { RewardQueue::entries = entries; }
};

TEST_F(RewardPages, ShowEveryKindOfReward) {
    arrange({{"trophy", 1500}, {"tierId", 8}});
    const struct {
        const char* page;
        RewardEntry entry;
        const char* words;
    } cases[]{
        {"gold", {2, 2000}, "2000"},
        {"tier_gems", {3, 25, RewardOption::Tier}, "League reward"},
        {"rune", {Good::Rune, 13}, "rune bag"},
        {"skin", {Good::Skin, 101}, "new look"},
        {"hero", {Good::HeroPieces, 3}, "Hero received!"},
        {"spell", {Good::SpellPieces, 1}, "Spell received!"},
        {"level", {RewardEntry::LevelUp}, "reached level"},
        {"tier", {RewardEntry::TierChange}, "Change of league"},
    };
    for (const auto& c : cases) {
        lookAt(c.page, [&] {
            // Filled within the callback, so each run of it begins with its entry in the queue.
            // The words are compared only in English, the language they are written in here.
            queue({c.entry});
            open(createReward());
            if (kx::JsonTable::getInstance()->getLocalCode() == "EN") EXPECT_TRUE(says(c.words)) << c.page;
        });
    }
}

TEST_F(RewardPages, LeadOneAfterTheOtherToWhereThePlayerWantsToBe) {
    constexpr Vec2 kAnywhere{320, 300};
    queue({{2, 10}, {3, 5}});
    open(createReward());
    EXPECT_EQ(text("nl_Text_num"), "10");
    tapAt(kAnywhere);
    EXPECT_EQ(text("nl_Text_num"), "5");
    tapAt(kAnywhere);
    EXPECT_TRUE(find("Button_start")) << "without another place it is home";

    BackStack::push(createAdventure);
    queue({{2, 10}});
    open(createReward());
    // Two taps with no time between them for a single reward. The second must not carry the player
    // past the map.
    for (int taps = 0; taps < 2; ++taps) {
        director.input.began(1, kAnywhere);
        director.input.ended(1, kAnywhere);
    }
    settle();
    EXPECT_TRUE(find("star_pos_001"));

    open(createReward());  // nothing to show
    EXPECT_FALSE(find("nl_Text_num"));
}

TEST_F(RewardPages, CountThePiecesUp) {
    HeroInfo& known = hero(3);
    // The page counts from 10 to 40 and shows the gain, 40 - 10 = 30. The count does not stop at
    // the 20 that are needed.
    known.prevPiece = 10;
    known.curPiece = 40;
    known.neededPiece = 20;
    queue({{Good::HeroPieces, 3}});
    // Replaced directly and given only 0.1 seconds, to read the text before the count moves. One
    // second later it has reached its end.
    director.replaceScene(createReward());
    pass(0.1f);
    EXPECT_EQ(text("nl_Text_percent_unlock"), "10/20");
    EXPECT_EQ(text("nl_Text_card_num"), "x30");
    pass(1);
    EXPECT_EQ(text("nl_Text_percent_unlock"), "40/20");
}

}  // namespace
