/*
 * Goes through all the stages: each has to be winnable by a simulated player, the heroes' skills
 * have to find somebody, and enemies that come later need the right control type. The first two
 * tests run the stage, the last only reads its JSON. Winning is split into one test per episode,
 * while the others loop over the stages themselves.
 */
#include <set>

#include "Classes/Data/StageProgress.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/Util/Json.h"
#include "engine/system/Files.h"
#include "tests/InGame/StagePlayer.h"

using namespace RV;
using testing::IsEmpty;

namespace {

using StageProgress::kEpisodes, StageProgress::kStagesPerEpisode;

class Episode : public testing::TestWithParam<int> {};

/// How often which player wins tells scripts/balance.
TEST_P(Episode, EveryStageCanBeWon) {
    constexpr int kTries = 12;
    // Stages count from 1, so with n to an episode the second one covers n + 1 to 2n.
    for (int id = (GetParam() - 1) * kStagesPerEpisode + 1; id <= GetParam() * kStagesPerEpisode; ++id) {
        const std::string file = format("stage/stage%03d.json", id);
        bool isWon = false;
        for (int seed = 1; seed <= kTries && !isWon; ++seed) {
            StagePlayer player(file, seed);
            // A game that stands still ends the whole episode's test; a stage not won in twelve
            // tries is noted, and the next one follows.
            ASSERT_TRUE(player.play()) << file << " stands still with seed " << seed;
            isWon = player.seen().ends_with("won ");
        }
        EXPECT_TRUE(isWon) << file;
    }
}

/// The heroes of the player's whose skill would be used in vain.
std::set<int> idleHeroes() {
    std::set<int> ids;
    for (const BlockBase* unit : teams().getPlayerTeamUnits()) {
        if (unit->isHero() && !unit->skSkill->findsAnybody()) ids.insert(unit->typeId);
    }
    return ids;
}

void addEnemyHero() {
    const Cells blocks = cellsWhere(*currentBoard(), holdsColor);
    // The middle of the coloured cells, such as index 2 of 5. There must be at least one, or the
    // index is out of range.
    BoardCell* middle = blocks[blocks.size() / 2];
    clearCell(middle);
    spawnUnit(middle, theirs(1));
}

/// Some skills are for heroes and bosses only, and some need room.
TEST(Road, EveryHeroFindsAUseForTheirSkill) {
    for (int id = 1; id <= StageProgress::kStages; ++id) {
        StagePlay play(format("stage/stage%03d.json", id));
        std::set<int> idle = idleHeroes();
        for (int room = 1;; ++room) {
            // Keeps only those who are idle in this room as well, so that in the end idle holds
            // who found nobody in any room. It has to come before the enemy hero, who would give
            // them a target.
            std::erase_if(idle, [now = idleHeroes()](int hero) { return !now.contains(hero); });
            addEnemyHero();
            EXPECT_THAT(idleHeroes(), IsEmpty()) << "stage " << id << ": not even on an enemy hero in room " << room;
            if (stage().isLastRoom()) break;
            stage().moveToNextRoom();
            play.pass(8);
        }
        EXPECT_THAT(idle, IsEmpty()) << "stage " << id << ": finds nobody in any room";
    }
}

TEST(Road, WhoeverComesLaterIsLedByTheAI) {
    engine::Files::main().addSearchPath("Resources");
    for (int id = 1; id <= StageProgress::kStages; ++id) {
        const std::string file = format("stage/stage%03d.json", id);
        const rapidjson::Document stage = JSON::parse(*engine::Files::main().read(file), file);
        for (const auto& room : stage["rooms"].GetArray()) {
            for (const char* bag : {"r1", "r2", "r3", "r4", "hidden", "randombox"}) {
                const JSON::Value* units = JSON::find(room, bag);
                if (!units) continue;
                for (const auto& unit : units->GetArray()) {
                    const bool isFoe = JSON::getInt(unit, "team") == 2;
                    EXPECT_TRUE(!isFoe || JSON::getInt(unit, "controlType") == 3) << file << ": it would never strike";
                }
            }
        }
    }
}

// Range leaves out its end, hence the + 1.
INSTANTIATE_TEST_SUITE_P(Road, Episode, testing::Range(1, kEpisodes + 1));

}  // namespace
