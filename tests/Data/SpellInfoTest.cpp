/*
 * Checks the spell descriptions filled in from the level tables, and the spells that a list holds
 * before a server reply has reached it.
 */
#include "Classes/Data/SpellInfoList.h"
#include "tests/Data/RecordTest.h"

using namespace RV;

namespace {

using SpellInfoTest = RecordTest;

TEST_F(SpellInfoTest, DescriptionsShowTheLevel) {
    // Spell 2 marks its parameter as a percentage, so 0.5 shows as 50 in rich text, while spell 1
    // drops the fraction and shows 0.
    table("Spell", "KEY", R"({"KEY": 1, "PARAM_01_TYPE": 0}, {"KEY": 2, "PARAM_01_TYPE": 1})");
    for (const char* name : {"LevelupSpell_1", "LevelupSpell_2"}) {
        table(name, "LV", R"({"LV": 4, "ATK": 90, "SK_PARAM_01": 0.5}, {"LV": 5, "ATK": 99, "SK_PARAM_01": 1.5})");
    }
    texts("Spell_Lang", {{"SPELL_DSC_1", "{ATK}/{SK_PARAM_01}"}, {"SPELL_DSC_2", "{ATK}/{SK_PARAM_01}"}});

    const SpellInfo flat{.spellId = 1, .level = 4}, percent{.spellId = 2, .level = 4};
    EXPECT_EQ(flat.getDesc(), "90/50");
    EXPECT_EQ(flat.getRichDesc().plain(), "90/0") << "the table calls it no percentage";
    EXPECT_EQ(percent.getRichDesc().plain(), "90/50");
    // The next description reads the row of level 5, where 1.5 becomes 150.
    EXPECT_EQ(percent.getNextRichDesc().plain(), "99/150");
}

TEST_F(SpellInfoTest, ANewAccountOwnsTheFirstSpell) {
    SpellInfoList list;
    EXPECT_EQ(list.spells.size(), 8);
    EXPECT_EQ(list.getCountOfOwned(), 1);
    EXPECT_TRUE(list.get(1)->owned);
    EXPECT_EQ(list.get(9), nullptr);
    EXPECT_EQ(list.get(3)->getOptionRate(), 0) << "no condition is no division by zero";
}

}  // namespace
