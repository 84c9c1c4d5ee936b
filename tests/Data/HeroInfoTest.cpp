/*
 * Checks how a hero's numbers come from the level tables, the worn runes and the account's level,
 * how skill texts show them, and which heroes a saved party may keep. The fixture writes small
 * tables with round or telling values and builds heroes from JSON replies, so the expected sums
 * can be worked out from the rows here. The party tests add eight heroes with mixed rights and run
 * the weekly rotation over a saved party.
 */
#include "tests/Data/RecordTest.h"

using namespace RV;

namespace {

struct HeroInfoTest : RecordTest {
    HeroInfoTest() {
        table("Hero", "KEY",
              R"({"KEY": 3, "CLASS": 3, "TURN_GET_GUAGE": 10, "SK_PARAM_01": 0.53, "SK_PARAM_02": 0.59,
                  "SK_PARAM_03": 3, "SK_PARAM_04": 1.0, "PSV_01_PARAM_01": 0.125})");
        // Level 5 is the one the heroes have; 4 and 6 are there for the differences to the
        // neighbouring levels.
        table("LevelupHero_3", "LV",
              R"({"LV": 4, "ATK": 1200, "HP": 4000, "SK_ATK": 700, "ATK_COMBO": 300},
                 {"LV": 5, "ATK": 1234, "HP": 4321, "SK_ATK": 789, "ATK_COMBO": 321},
                 {"LV": 6, "ATK": 1300, "HP": 5000, "SK_ATK": 900, "ATK_COMBO": 400})");
        // PARAM_01_TYPE 1 makes PARAM_01 a share of the stat and 0 a flat amount. TYPE_DETAIL_01
        // picks the stat: 1 is attack, 2 combo attack, 3 health, 4 the potion bonus, 5 skill
        // attack and 6 the turn gauge.
        table("Rune", "KEY",
              R"({"KEY": 10, "TYPE_DETAIL_01": 1, "PARAM_01_TYPE": 1, "PARAM_01": 0.1},
                 {"KEY": 11, "TYPE_DETAIL_01": 1, "PARAM_01_TYPE": 0, "PARAM_01": 50},
                 {"KEY": 20, "TYPE_DETAIL_01": 2, "PARAM_01_TYPE": 1, "PARAM_01": 0.1},
                 {"KEY": 30, "TYPE_DETAIL_01": 3, "PARAM_01_TYPE": 1, "PARAM_01": 0.1},
                 {"KEY": 40, "TYPE_DETAIL_01": 4, "PARAM_01_TYPE": 1, "PARAM_01": 0.25},
                 {"KEY": 50, "TYPE_DETAIL_01": 5, "PARAM_01_TYPE": 1, "PARAM_01": 0.1},
                 {"KEY": 60, "TYPE_DETAIL_01": 6, "PARAM_01_TYPE": 1, "PARAM_01": 0.5},
                 {"KEY": 70, "TYPE_DETAIL_01": 7, "PARAM_01_TYPE": 0, "PARAM_01": 9})");
        // At the account's level 8 three attack slots, no health slot and one skill slot are open.
        table("RuneSlot", "Lv", R"({"Lv": 8, "Slot_ATK": 3, "Slot_HP": 0, "Slot_SK": 1})");
        account.level = 8;
    }

    // The runes are pasted in as the last members of the object, so they must not be empty: the
    // comma before them would then break the JSON.
    static HeroInfo wearing(const std::string& runes) {
        return read<HeroInfo>(R"({"heroId": 3, "level": 5, "owned": 1, )" + runes + "}");
    }
};

TEST_F(HeroInfoTest, RunesRaiseTheStats) {
    // A tenth of 1234 is 123.4, and the fraction is dropped.
    EXPECT_EQ(wearing(R"("atk_rune_01": 10)").getAtk(), 1234 + 123);
    EXPECT_EQ(wearing(R"("atk_rune_01": 10, "sk_rune_06": 10)").getAtk(), 1234 + 123 + 123) << "cut at each rune";
    EXPECT_EQ(wearing(R"("atk_rune_06": 11)").getAtk(), 1234 + 50);
    EXPECT_EQ(wearing(R"("atk_rune_01": 20)").getAtkCombo(), 321 + 32);
    EXPECT_EQ(wearing(R"("hp_rune_01": 30)").getHp(), 4321 + 432);
    EXPECT_EQ(wearing(R"("hp_rune_01": 40)").potionBonus, 0.25f);
    EXPECT_EQ(wearing(R"("sk_rune_01": 50)").getSkAtk(), 789 + 78);
    // The second rune works on the result of the first: half of 10 gives 15, and half of 15 is
    // 7.5, cut to 7, which makes 22. Attack runes differ, since both above take their tenth of the
    // bare 1234.
    EXPECT_EQ(wearing(R"("sk_rune_01": 60, "sk_rune_02": 60)").getTurnGetGauge(), 10 + 12)
        << "they add up on each other";
    EXPECT_EQ(wearing(R"("sk_rune_01": 70)").getAtk(), 1234);
    // The differences compare the bare table values, 1234 - 1200 here and 1300 - 1234 below; with
    // the rune counted in, the first would be 37.
    EXPECT_EQ(wearing(R"("atk_rune_01": 10)").getDiffPrev(HeroStat::Atk), 34);
    EXPECT_EQ(wearing(R"("atk_rune_01": 10)").getDiffNext(HeroStat::Atk), 66);
}

TEST_F(HeroInfoTest, TheAccountsLevelOpensRuneSlots) {
    HeroInfo hero = wearing(R"("atk_rune_01": 10, "atk_rune_05": 0)");
    const auto itemIds = [&] {
        std::vector<int> ids;
        for (const RuneInfo& slot : hero.atkRunes) ids.push_back(slot.itemId);
        return ids;
    };
    // Slots 2 and 3 are open and empty, 4 and 6 are closed. Slot 5 lies beyond the three open
    // ones, but the reply names it with 0, and that wins over the level.
    EXPECT_EQ(itemIds(), (std::vector{10, 0, 0, -1, 0, -1}));
    EXPECT_EQ(hero.getRuneCount(), 1);

    hero.setData(JSON::parse(R"({"heroId": 3, "level": 6})", "reply"));
    EXPECT_EQ(itemIds()[0], 10) << "a hero who is not owned keeps the runes of before";
    // The bonus stays with the runes: a tenth of the 1300 at level 6 would be 130.
    EXPECT_EQ(hero.atkBonus, 123);
}

TEST_F(HeroInfoTest, RunesCompareForTheHeroWhoWearsOne) {
    HeroInfoList::getInstance()->heroes.push_back(wearing(R"("atk_rune_01": 10, "hp_rune_01": 30)"));
    const HeroInfo hero = HeroInfoList::getInstance()->heroes[0];
    const RuneInfo flat{.itemId = 11}, potion{.itemId = 40};

    const auto compared = flat.getDiffParam1(&hero.atkRunes[0]);
    // A tenth of the wearer's 1234 is 123.4, uncut here, against the flat 50: the difference is
    // 73.4, and changing to the flat rune is a loss.
    EXPECT_NEAR(compared.value, 73.4, 0.01);
    EXPECT_FALSE(compared.isGain);
    EXPECT_TRUE(hero.atkRunes[0].getDiffParam1(&flat).isGain);
    EXPECT_EQ(potion.getDiffParam1(&hero.atkRunes[0]).value, 0.25f) << "nothing to compare with";
    EXPECT_FALSE(flat.getDiffParam1(&potion).isGain) << "nobody wears either";
    EXPECT_FALSE(flat.getDiffParam1(nullptr).isGain);
}

TEST_F(HeroInfoTest, DescriptionsShowFractionsAsPercentages) {
    texts("Hero_sk_dsc_Lang_1",
          {{"SK_DSC_HERO_3", "{SK_PARAM_01} {SK_PARAM_02} {SK_PARAM_03} {SK_PARAM_04} {PSV_01_PARAM_01} {SK_ATK}"}});
    // Numbers below 1 are shown times 100, while 3 and 1.0 stay as they are. As a float 0.59 lies
    // slightly under its decimal value, so simply cutting the product could show 58; 12.5 shows as
    // 12. The empty skin list merely gives wearing() something to paste in.
    EXPECT_EQ(wearing(R"("skin": [])").getSkDesc().plain(), "53 59 3 1 12 789");
}

TEST_F(HeroInfoTest, OnlyTheValuesOfADescriptionAreColoured) {
    const Description description{"{ATK} and {SK_PARAM_01}% of {ATK}, 120 times",
                                  {{"{ATK}", "120"}, {"{SK_PARAM_01}", shownParam(0.53f)}}};
    EXPECT_EQ(description.plain(), "120 and 53% of 120, 120 times");
    // The last 120 belongs to the text itself and stays plain although it equals a value, so
    // colours must go by placeholder and not by a search in the finished text.
    EXPECT_THAT(description.pieces(),
                testing::ElementsAre(Description::Piece{"120", true}, Description::Piece{" and "},
                                     Description::Piece{"53", true}, Description::Piece{"% of "},
                                     Description::Piece{"120", true}, Description::Piece{", 120 times"}));
}

/// What the parties of this device keep once the server has named the heroes of the week.
struct PartyTest : HeroInfoTest {
    PartyTest() {
        auto& heroes = HeroInfoList::getInstance()->heroes;
        for (int id = 1; id <= 8; ++id) heroes.emplace_back().heroId = id;
        for (const int id : {1, 2, 3, 4}) HeroInfoList::getInstance()->get(id)->owned = true;
        HeroInfoList::getInstance()->get(6)->inRotation = true;
        UserInfo::setCurrentPartyId(2);
    }
    // Party 3 is filled and tidied while party 2 is the current one, which must not change on the
    // way. The new rotation names hero 5 and an unknown 99, and replaces the old one with hero 6.
    static std::vector<int> tidied(const std::vector<int>& party) {
        int slot = 0;
        for (const int heroId : party) UserInfo::setPartySlot(3, ++slot, heroId);
        HeroInfoList::getInstance()->updateRotation(JSON::parse(R"({"hero_1": 5, "hero_4": 99})", "reply"));
        EXPECT_EQ(UserInfo::getCurrentPartyId(), 2);
        std::vector<int> kept;
        for (slot = 1; slot <= 4; ++slot) kept.push_back(UserInfo::getPartySlot(3, slot));
        return kept;
    }
};

TEST_F(PartyTest, KeepsWhomTheAccountMayPlay) {
    // Hero 5 is free this week and stays. Of a hero who stands in two slots the first place is
    // kept. A party that loses everyone gets owned heroes in its first three slots, and the fourth
    // stays empty.
    const struct {
        const char* why;
        std::vector<int> before, after;
    } cases[] = {{"6 was free last week, 7 belongs to another account", {1, 5, 6, 7}, {1, 5, 0, 0}},
                 {"a lower league hid the last slot", {4, 2, 3, 4}, {4, 2, 3, 0}},
                 {"nobody is left", {7, 8, 0, 0}, {1, 2, 3, 0}}};
    for (const auto& c : cases) EXPECT_EQ(tidied(c.before), c.after) << c.why;
}

TEST_F(PartyTest, KeepsASpellOfTheAccount) {
    // The spell falls back to 1 in the same tidying; the empty party means that no slot is written
    // before it.
    UserInfo::setCurrentSpellId(5);
    tidied({});
    EXPECT_EQ(UserInfo::getCurrentSpellId(), 1);
}

}  // namespace
