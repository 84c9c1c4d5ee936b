/*
 * Checks that a purchase is refused when it would pass a shop limit, and that a refusal puts a
 * popup into the scene while a purchase that fits leaves the scene empty.
 */
#include "Classes/Data/RuneList.h"
#include "Classes/Data/ShopLimits.h"
#include "Classes/Data/UserInfo.h"
#include "tests/Util/UiKit.h"

namespace RV {
namespace {

struct LimitKit : UiKit {
    LimitKit() { layouts["Layer/s_pop_notice.csb"] = {"Text_notice"}; }
};

TEST_F(LimitKit, GoldMayReachItsLimitAndRunesMayNot) {
    const struct {
        int goldAbove, runesBelow;
        std::vector<std::string> kinds;
        bool fits;
    } cases[] = {{0, 1, {"gold", "rune"}, true},
                 {1, 1, {"gold", "rune"}, false},
                 {1, 1, {"gem", "rune"}, true},
                 {0, 0, {"gold", "rune"}, false}};
    const ShopLimits& most = *ShopLimits::getInstance();
    for (const auto& [goldAbove, runesBelow, kinds, fits] : cases) {
        // Gold one above its limit matters only to the rows that ask for gold; the gem row still
        // fits.
        UserInfo::getInstance()->gold = most.gold + goldAbove;
        UserInfo::getInstance()->cash = most.gem;
        // One rune below the limit leaves room, while a full list is refused.
        RuneList::getInstance()->runes.resize(static_cast<size_t>(most.rune - runesBelow));
        // A popup left by the previous row would spoil the check for children below.
        scene->removeChildren();
        EXPECT_EQ(UISupport::checkResLimit(scene, kinds), fits) << goldAbove << ' ' << runesBelow;
        EXPECT_EQ(scene->children().empty(), fits) << "an error popup tells why";
    }
}

}  // namespace
}  // namespace RV
