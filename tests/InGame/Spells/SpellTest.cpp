/*
 * Casts spells 1 to 8 on small boards with a known strength and checks hp, skill points and the
 * number of random draws once the battle has settled. SpellPlay gives a side its spell; the tests
 * cast it as the player, as the AI or as the other player. Besides the effect of single spells
 * they check the rules they share: one cast a battle, on one's own turn, and not while a hero is
 * in play.
 */
#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/OtherPlayer.h"
#include "tests/InGame/Probe.h"
#include "tests/InGame/Spells/SpellPlay.h"

using namespace RV;
using namespace testing;

namespace {

/// What is left of the heroes, in reading order.
std::vector<int> hpOf(const SpellPlay& play, const Places& places) {
    std::vector<int> hp;
    // An empty cell counts as 0 hp, so that a unit that has died can be asked for as well.
    for (const int place : places) hp.push_back(play.at(place) ? play.at(place)->hp : 0);
    return hp;
}

TEST(Spell, ArrowsHitWhateverIsNotTheCastersOwn) {
    const struct {
        float arrows;
        int draws;
        // Nine arrows find three targets, r, b and E, and each is hit once: three draws, and E
        // goes from 1000 to 900. A strength of 0 shoots nothing and draws nothing.
        std::string after;
    } rows[]{{9, 3, "H . . E"}, {0, 0, "H r b E"}};
    for (const auto& row : rows) {
        SpellPlay play("H r b E", 1, 100, row.arrows);
        play.spell().castSpell(nullptr);
        play.settle();
        EXPECT_EQ(play.text(), row.after);
        EXPECT_EQ(play.draws(), row.draws) << "one an arrow, as long as there is somebody to aim at";
        EXPECT_EQ(hpOf(play, {0, 3}), (std::vector{1000, row.draws ? 900 : 1000}));
    }
}

TEST(Spell, BombsHitTheStrongestAndTheirNeighbours) {
    // A strength of 2.9 gives two bombs; the fraction is dropped.
    SpellPlay play("E . . E . . E . H", 8, 500, 2.9f);
    play.hero(0).hp = 500;
    play.hero(3).hp = 900;
    play.hero(6).hp = 700;
    Probe::Log log;
    // The block beside cell 3 takes 150, three tenths of 500. Cell 5 lies next to both bombs, but
    // the ally there is spared.
    Probe::put(play.cell(2), log, "block");
    Probe::put(play.cell(5), log, "ally")->team = &play.side;
    play.spell().castSpell(nullptr);
    play.settle();
    // The two strongest, with 900 and 700, lose 500 each; the one with 500 is left alone.
    EXPECT_EQ(hpOf(play, {0, 3, 6}), (std::vector{500, 400, 200}));
    EXPECT_EQ(log, Probe::Log{"block 150 of 0"});
    EXPECT_EQ(play.draws(), 0);
}

TEST(Spell, LightningStrikesTheWeakestEachTime) {
    SpellPlay play("H E E", 4, 100, 3);
    // The caster's own hero is the weakest of all and must not be struck. All three strikes go to
    // cell 2, since it stays the weakest enemy: 500, 400, 300, 200.
    play.hero(0).hp = 10;
    play.hero(2).hp = 500;
    play.spell().castSpell(nullptr);
    play.pass(2.1f);
    // The heroes may not be offered again before the spell is over.
    EXPECT_EQ(play.referee.updates, 0);
    play.settle();
    EXPECT_EQ(hpOf(play, {0, 1, 2}), (std::vector{10, 1000, 200}));
}

TEST(Spell, TheHammerDrawsOnceWhetherItFallsAgain) {
    const struct {
        long seed;
        float chance;
        // One blow takes 100, two take 200. At a chance of 0.4 seed 42 brings the second blow and
        // seed 1 does not. At a chance of 1 it comes for certain, but the draw is made all the
        // same.
        int left;
    } rows[]{{42, 0.4f, 800}, {1, 0.4f, 900}, {1, 1, 800}};
    for (const auto& row : rows) {
        SpellPlay play("H E", 5, 100, row.chance);
        setSeed(row.seed);
        play.spell().castSpell(play.cell(1));
        play.settle();
        EXPECT_EQ(play.hero(1).hp, row.left);
        EXPECT_EQ(play.draws(), 1);
    }
}

TEST(Spell, WhoeverBurnsFeelsTheNextHitMore) {
    SpellPlay play("H E", 3, 100, 0.5f);
    play.spell().castSpell(play.cell(1));
    play.settle();
    EXPECT_EQ(play.hero(1).hp, 900);
    // The burn adds half to the blow: 100 becomes 150, and 900 goes down to 750.
    play.at(1)->explode(play.at(0), play.cell(1), 100, kPlainHit);
    EXPECT_EQ(play.hero(1).hp, 750);
}

TEST(Spell, SkillPointsAreGivenAndTakenInWholeNumbers) {
    const struct {
        int spell;
        float strength;
        int place, left;
    } rows[]{{6, 20.7f, 0, 55}, {7, 0.5f, 1, 18}};
    for (const auto& row : rows) {
        SpellPlay play("H E", row.spell, 0, row.strength);
        play.hero(row.place).spGauge = 35;
        play.spell().castSpell(play.cell(row.place));
        play.settle();
        EXPECT_EQ(play.hero(row.place).spGauge, row.left);
    }
}

/// On whom the spell has left its mark.
Places marked(const SpellPlay& play, const std::function<void()>& cast) {
    // Works only on a board of one row with a hero on every cell, all of whom survive the cast,
    // since hero() does not check for an empty cell.
    const auto look = [&play](int place) {
        const BlockChar& hero = play.hero(place);
        return std::tuple(hero.hp, hero.spGauge, hero.atkBufRate);
    };
    std::vector<decltype(look(0))> before;
    for (int place = 0; place < play.board.width(); ++place) before.push_back(look(place));
    cast();
    Places places;
    for (int place = 0; place < play.board.width(); ++place) {
        if (look(place) != before[place]) places.push_back(place);
    }
    return places;
}

TEST(Spell, TheAIChoosesForItsSide) {
    // Team 2 casts, so the E units are its own. Spells 2 and 6 go to the first of two equal
    // allies. Spells 3 and 5 go to the weakest opponent, where 1 comes before 2 with 500 hp each,
    // and 7 to the one with the most points, where 0 comes before 2 with 30 each.
    const struct { int spell, place; } rows[]{{2, 3}, {6, 3}, {3, 1}, {5, 1}, {7, 0}};
    for (const auto& row : rows) {
        SpellPlay play("H H H E E", row.spell, 100, 1, 2);
        for (const auto& [place, hp, points] : {std::tuple{0, 700, 30}, {1, 500, 5}, {2, 500, 30}}) {
            play.hero(place).hp = hp;
            play.hero(place).spGauge = points;
        }
        const Places places = marked(play, [&] {
            play.spell().castSpellForAI();
            // Settled before the second look, so that the effect has landed by then.
            play.settle();
        });
        EXPECT_EQ(places, cells({row.place})) << "spell " << row.spell << ": among equals the first";
        EXPECT_TRUE(play.side.spellUsed);
    }
}

TEST(Spell, EverySpellHandsBackOnceOnAnyBoard) {
    for (int id = 1; id <= 8; ++id) {
        for (const char* rows : {"H r E b\nr H r E\n* E B H", "H . . .", "E E . .", ". . . ."}) {
            for (const bool isOther : {false, true}) {
                SpellPlay play(rows, id, 2000, 3, 2);
                const Cells area = play.spell().getAttackArea();
                // With nobody to aim at the target is null, which is refused only if the spell
                // needs one.
                BoardCell* target = area.empty() ? nullptr : area.front();
                const bool isCast = !isOther || play.spell().castSpellForOther(target);
                EXPECT_EQ(isCast, !isOther || target || !play.spell().needsTarget());
                if (!isOther) play.spell().castSpellForAI();
                if (isCast) play.settle();
                EXPECT_FALSE(isCast && play.spell().castSpellForOther(target)) << "a second time";
            }
        }
    }
    // Only the ids 1 to 8 give a spell; the neighbours on both sides give null.
    EXPECT_FALSE(Spell::create(0));
    EXPECT_FALSE(Spell::create(9));
}

/// What the other player hears.
struct Heard : BattleLink {
    Heard() { connected = this; }
    void battleCastSpell(const BoardCell* cell) override { casts.push_back(cell); }
    std::vector<const BoardCell*> casts;
};

TEST(Spell, ThePlayerCastsOnceAndAtTheRightMoment) {
    for (const int id : {1, 5}) {
        // Made before the battle, so that it is still there when the battle is torn down.
        Heard heard;
        SpellPlay play("H r E", id, 100, 1);
        BoardCell* target = play.spell().needsTarget() ? play.cell(2) : nullptr;
        const auto cast = [&] { play.spell().castSpell(target); };
        // The wrong moments come first, then the other side's turn: the spell has to stay unused
        // through all of them.
        for (const Board::Play moment : {Board::Play::Closed, Board::Play::Aim, Board::Play::Action}) {
            play.board.waitFor(moment);
            cast();
        }
        play.board.waitFor(Board::Play::Pick);
        teams().currentTeamId = 2;
        cast();
        EXPECT_FALSE(play.side.spellUsed);
        teams().currentTeamId = 1;
        cast();
        cast();
        play.settle();
        play.board.waitFor(Board::Play::Pick);
        cast();
        // Of the three casts made at the right moment only the first is passed on, for spell 1
        // with a null target.
        EXPECT_THAT(heard.casts, ElementsAre(target));
    }
}

TEST(Spell, NobodyCastsWhileAHeroIsInPlay) {
    for (const int id : {1, 5}) {
        SpellPlay play("H r E", id, 100, 0);
        play.drag({0, 1});
        play.pass(2);
        ASSERT_EQ(play.board.play(), Board::Play::Aim);
        // With team 2 as the player's, team 1 and its spell belong to the other player.
        teams().playerTeamId = 2;
        const BoardCell& target = *play.cell(2);
        OtherPlayer::castSpell(CellIndex{target.x, target.y});
        EXPECT_FALSE(play.side.spellUsed);
        EXPECT_EQ(play.board.play(), Board::Play::Aim) << "the hero still has his blow";
    }
}

}  // namespace
