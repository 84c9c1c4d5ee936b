/*
 * Checks the JSON readers and the list helpers built around them. A text is parsed into a value,
 * and the getters or Fields then read members from it, falling back when a member is missing or of
 * another type. The fallbacks are chosen to differ from the real values, so that a wrong read
 * cannot look right.
 */
#include <gmock/gmock.h>

#include <optional>
#include <vector>

#include "Classes/Util/Json.h"

using namespace kx;

namespace {

TEST(Json, EveryTypeIsReadAsItself) {
    // Each case names at most the one type that may read its member; the other getters must return
    // their fallback. For 7 that means getInt gives 7 while getDouble gives -1, and for 7.0 it is
    // the other way round.
    struct {
        const char* member;
        std::optional<bool> flag = {};
        std::optional<int> number = {};
        std::optional<double> fraction = {};
        std::optional<std::string> text = {};
    } const cases[] = {
        {.member = R"("a": false)", .flag = false},
        {.member = R"("a": 7)", .number = 7},
        {.member = R"("a": -2147483648)", .number = -2147483647 - 1},
        {.member = R"("a": 3000000000)"},
        {.member = R"("a": 7.0)", .fraction = 7},
        {.member = R"("a": 1e2)", .fraction = 100},
        {.member = R"("a": "7")", .text = "7"},
        {.member = R"("a": "cut\u0000here")", .text = "cut"},
        {.member = R"("a": null)"},
        {.member = R"("b": 7)"},
    };
    for (const auto& c : cases) {
        const auto value = JSON::parse('{' + std::string(c.member) + '}', "test");
        EXPECT_EQ(JSON::getBool(value, "a", true), c.flag.value_or(true)) << c.member;
        EXPECT_EQ(JSON::getInt(value, "a", -1), c.number.value_or(-1)) << c.member;
        EXPECT_EQ(JSON::getDouble(value, "a", -1), c.fraction.value_or(-1)) << c.member;
        EXPECT_EQ(JSON::getStr(value, "a", "none"), c.text.value_or("none")) << c.member;
    }
}

TEST(Json, WhatIsNoObjectHasNoMembers) {
    for (const char* text : {"[1, 2]", "7", "null", "{}"}) {
        const auto value = JSON::parse(text, "test");
        EXPECT_EQ(JSON::getInt(value, "a", 5), 5) << text;
        EXPECT_TRUE(JSON::members(value).empty()) << text;
        EXPECT_TRUE(JSON::elements(value, "a").empty()) << text;
    }
}

TEST(Json, BrokenTextIsLoggedByItsSource) {
    testing::internal::CaptureStderr();
    EXPECT_TRUE(JSON::parse(R"({"a": )", "stage/stage001.json").IsNull());
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::StartsWith("stage/stage001.json: "));
}

TEST(Json, DepthFromOutsideDoesNoHarm) {
    // A million open brackets must be refused with a parse error, closed or not.
    const std::string open(1'000'000, '['), close(1'000'000, ']');
    for (const std::string& text : {open + close, open}) {
        EXPECT_TRUE(JSON::parse(text, "deep").HasParseError()) << "who copies it would run out of stack";
    }
    std::string list;
    // The key holds an escaped quote and two brackets. Were those counted as depth, 100 entries
    // would seem 200 levels deep, though the list is flat and must parse to 100 objects and the
    // final 0.
    for (int n = 0; n < 100; ++n) list += R"({"\"[[": []},)";
    EXPECT_EQ(JSON::parse('[' + list + "0]", "wide").Size(), 101);
}

TEST(Fields, MissingMembersEmptyOrKeep) {
    struct Record {
        std::string nick = "old";
        int level = 8, picture = 8, rank = 8;
        bool owned = true, locked = true;
        auto operator<=>(const Record&) const = default;
    };
    const auto value = JSON::parse(R"({"nick": "new", "rank": 3, "locked": 0})", "test");

    Record fresh;
    // Here a missing member is emptied: level falls from 8 to 0 and owned to false. Picture is
    // missing too but names its own default, 1. The number 0 is read as false for locked.
    Fields(value)("nick", fresh.nick)("level", fresh.level)("picture", fresh.picture, 1)("rank", fresh.rank)
        .flag("owned", fresh.owned)
        .flag("locked", fresh.locked);
    EXPECT_EQ(fresh, (Record{"new", 0, 1, 3, false, false}));

    Record kept;
    // With keep, missing members stay as they are, so level remains 8 and owned true, yet the
    // default given for picture still replaces its 8.
    Fields::keep(value)("nick", kept.nick)("level", kept.level)("picture", kept.picture, 1)("rank", kept.rank)
        .flag("owned", kept.owned)
        .flag("locked", kept.locked);
    EXPECT_EQ(kept, (Record{"new", 8, 1, 3, true, false}));
}

TEST(Records, AreFoundInListsOfValuesAndOfPointers) {
    struct Hero {
        int id, level;
    };
    std::vector<Hero> values{{3, 1}, {4, 2}, {3, 3}};
    findBy(values, &Hero::id, 4)->level = 9;
    EXPECT_EQ(values[1].level, 9);
    EXPECT_EQ(findBy(values, &Hero::id, 5), nullptr);
    // Only the first match goes: of the ids 3, 4, 3 the last two stay, so the next search finds
    // the record with level 3.
    eraseFirstBy(values, &Hero::id, 3);
    EXPECT_EQ(findBy(values, &Hero::id, 3)->level, 3);

    std::vector<std::unique_ptr<Hero>> pointers;
    pointers.push_back(std::make_unique<Hero>(Hero{5, 1}));
    EXPECT_EQ(findBy(pointers, &Hero::id, 5), pointers[0].get());
    eraseFirstBy(pointers, &Hero::id, 5);
    EXPECT_TRUE(pointers.empty());
}

}  // namespace
