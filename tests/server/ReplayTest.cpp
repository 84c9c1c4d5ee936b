/*
 * Plays league battles on one device, records their packets as the server would, and expects the
 * replay of the record to show the same battle. Replay::play() sets up both sides from a seed,
 * runs the battle against a fake relay with one player acting for whoever is in turn, and returns
 * the record together with the lines noted on the way. watch() then shows the record and gives its
 * own lines, which have to match. The other tests cut the record short, damage it, or look at it
 * from either side.
 */
#include "Classes/InGame/Rules/Battle4Logic.h"
#include "Classes/Net/MatchSides.h"
#include "Classes/Util/Popup.h"
#include "tests/InGame/HeroIds.h"
#include "tests/Net/FakeServer.h"
#include "tests/server/Theatre.h"

using namespace RV;
using duel::Lines;

namespace {

/// A league battle of two players who share this device: whoever is in turn is its player.
struct HotSeat : duel::Noting<Battle4Logic> {
    using Noting::Noting;
    void teamBegin() override {
        // Before the base class begins the turn, so that it already finds the new side to be the
        // player's.
        seat(teams().currentTeamId);
        Noting::teamBegin();
    }
    /// The panels on screen stay those of the first side's device.
    int spawnSubHero() override {
        // Seated at the first side only for the call; afterwards the seat goes back to whoever is
        // in turn.
        seat(1);
        const int count = Noting::spawnSubHero();
        seat(teams().currentTeamId);
        return count;
    }
    void report(Outcome, int) override {}

    // Teams count from 1 and sides from 0, so seat(2) sets 2 and 1. Units that aren't the
    // computer's are handed to the leader of their own team, so both sides can be played by hand.
    static void seat(int player) {
        teams().playerTeamId = player;
        teams().blueSide = player - 1;
        for (BlockBase* unit : teams().getAllTeamUnits()) {
            if (!unit->isAI()) unit->controller = leaderOf(*unit->team);
        }
    }
};

struct Replay : Theatre {
    /// Other heroes and spells for every seed, all of them in turn.
    static Json sideOf(int seed, int side, const std::vector<int>& heroes = heroIds()) {
        // Three heroes for even seeds, four for odd ones, and the tier below goes with it.
        const int size = 3 + seed % 2;
        Json party = Json::array();
        for (int i = 0; i < size; ++i) {
            // Each side takes the next stretch of the list: for seed 1 the heroes 8 to 11 and 12
            // to 15, starting again at the front when the list is used up. With a single hero in
            // the list everybody is that one.
            const size_t next = static_cast<size_t>((2 * seed + side) * size + i) % heroes.size();
            party.push_back({{"id", heroes[next]}, {"level", 10}, {"atk_rune", {101, 102}}});
        }
        return {{"nick", side ? "Ida" : "Bo"},
                {"tierId", size == 4 ? 9 : 5},
                {"party", party},
                {"spell", {{"id", (seed + side * 3) % 8 + 1}, {"level", 3}}}};
    }

    // An event is kept as a string that holds JSON itself, so it has to be parsed once more.
    static bool isTurnOver(const Json& event) { return Json::parse(std::string(event))["type"] == 7; }

    /// Plays a battle. The record is as the server keeps it.
    Json play(int seed, Lines& notes, const std::vector<int>& heroes = heroIds()) {
        FakeServer relay;
        NetworkManager& link = *NetworkManager::getInstance();
        link.connectServer({});
        relay.welcome();
        // The same seed is in the record, and the replay depends on it to draw alike.
        link.setSeed(seed);
        Json record{{"seed", seed},
                    {"blue", sideOf(seed, 0, heroes)},
                    {"red", sideOf(seed, 1, heroes)},
                    {"event", Json::object()}};
        stage().mode = StageMode::League;
        stage().setBattleTypeByTierId(record["blue"]["tierId"]);
        takeSides(true);
        for (const auto& [id, name] : {std::pair{1, "blue"}, {2, "red"}}) {
            // The game reads its own kind of JSON, so the side goes over as text.
            const auto side = kx::JSON::parse(record[name].dump(), name);
            setUpSide(*teams().getTeamInfo(id), side, readParty(side, "party"));
        }
        startLeagueStage();
        GameLogic& logic = open<HotSeat>(notes);

        duel::LeaguePlayer player(static_cast<unsigned>(seed));
        // Also ends when kLongest has passed, so a battle that gets stuck still gives a record.
        for (float passed = 0; passed < kLongest && !logic.checkDefeat(); passed += 0.1f) {
            if (!relay.heard("ping").empty()) relay.tell("pong");
            if (!relay.heard("onEnterInGameScene").empty()) relay.openBattle();
            player.act();
            Art::pass(0.1f);
        }
        // Keys are sorted as text. Starting at 1000001 they all have seven digits, so that order
        // is also the order of the events; "10" would come before "2".
        int number = 1000000;
        for (const std::string& packet : relay.heard("event")) record["event"][std::to_string(++number)] = packet;
        Art::show(make<Scene>());
        return record;
    }
};

/// REPLAYS=200 in the environment plays so many, REPLAY=17 from that one on.
TEST_F(Replay, ShowsTheSameBattleAtEverySpeed) {
    const auto wanted = [](const char* name, int usual) {
        const char* value = std::getenv(name);
        return value ? std::atoi(value) : usual;
    };
    const int first = wanted("REPLAY", 1), last = first + wanted("REPLAYS", 3);
    for (int seed = first; seed < last; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        const Art art(seed % 8 == 7);
        Lines played;
        const Json record = play(seed, played);
        // Seeds 1, 2 and 3 are watched at speeds 2, 4 and 1.
        const Lines seen = watch(record, static_cast<float>(1 << seed % 3));
        // Line by line first, which points to where the two part; the counts are compared
        // afterwards.
        for (size_t i = 0; i < std::min(played.size(), seen.size()); ++i) ASSERT_EQ(seen[i], played[i]);
        EXPECT_EQ(seen.size(), played.size());
        // Two battles in which nothing happened would be alike as well.
        EXPECT_GT(played.size(), 10u);
    }
}

/// A side of grown dragons has nobody to send out: its turn ends as it begins.
TEST_F(Replay, ShowsATurnInWhichNobodyCanAct) {
    constexpr int kRagoon = 20;
    const Art art;
    Lines played;
    const Json record = play(2, played, {kRagoon});
    const Json& events = record["event"];
    const auto areTurnsOver = [](const Json& one, const Json& next) { return isTurnOver(one) && isTurnOver(next); };
    // Two ends of turn in a row mean that nothing was done in between. Without such a pair this
    // test would show nothing.
    ASSERT_NE(std::adjacent_find(events.begin(), events.end(), areTurnsOver), events.end());
    EXPECT_EQ(watch(record, 4), played);
}

TEST_F(Replay, StopsWhereTheRecordEndsAndCanBeLeft) {
    const Art art;
    Lines played;
    Json record = play(1, played);
    Json& events = record["event"];  // of the first two rounds
    // Takes events off the end until the last one ends a turn and no more than four turns are
    // left, two for each side.
    while (!isTurnOver(events.back()) || std::ranges::count_if(events, isTurnOver) > 4) {
        events.erase(std::prev(events.end()));
    }
    const Lines seen = watch(record, 4, 60);
    ASSERT_GT(seen.size(), 4u);
    // The last line is left out: it tells of the standstill, which the battle as played doesn't
    // have.
    for (size_t i = 0; i + 1 < seen.size(); ++i) EXPECT_EQ(seen[i], played[i]);
    EXPECT_THAT(seen.back(), testing::StartsWith("stands still"));
    EXPECT_GT(teams().getPlayerTeamInfo()->getAttackTimes(), 0) << "time is up only when the record says so";

    Director::main().input.keyReleased(engine::Key::Back);
    Art::pass(1);
    EXPECT_EQ(openPopups().size(), 1u);
    Art::show(make<Scene>());
    // Watched at speed 4, which must not stay behind once the replay is left.
    EXPECT_EQ(Clock::main().speed, 1);
}

TEST_F(Replay, BearsADamagedRecord) {
    const Art art;
    Lines played;
    const Json record = play(2, played);
    // Gives the number of lines seen. The patch is merged: null takes a part out, single events
    // are replaced among the others, and a party is replaced as a whole.
    const auto spoiltBy = [&](const char* patch) {
        Json spoilt = record;
        spoilt.merge_patch(Json::parse(patch));
        return watch(spoilt, 4, 60).size();
    };
    EXPECT_EQ(spoiltBy(R"({"red": null})"), 0u) << "there is nobody to watch";
    for (const char* patch : {
             R"({"event": null})",
             R"({"event": {"1000002": "no packet", "1000005": 7, "1000009": "{\"type\":2,\"data\":{}}"}})",
             R"({"blue": {"party": [], "spell": {"id": 99}}})",
             R"({"red": {"party": [{"id": 999, "level": -5}, {"id": 3, "level": 1000000000}, 5]}})",
         }) {
        EXPECT_GT(spoiltBy(patch), 0u);
    }
}

/// The first side is blue, and the higher leagues bring one hero more.
TEST_F(Replay, ShowsTheBattleFromThePlayersSide) {
    const struct {
        const char *blue, *red;
        int tierId, side;
        const char* map;
    } rows[]{{"Bo", "Ida", 7, 1, "stage/battle2v2.json"},
             {"Mina", "Ida", 8, 1, "stage/battle3v3.json"},
             {"Bo", "Mina", 8, 2, "stage/battle3v3.json"}};
    const Art art;
    for (const auto& row : rows) {
        Json record{{"blue", sideOf(1, 0)}, {"red", sideOf(1, 1)}};
        // Only blue's tier is changed while red's stays 9, so the map has to follow blue's: 7
        // gives two against two, 8 three against three.
        record["blue"].update({{"nick", row.blue}, {"tierId", row.tierId}});
        record["red"]["nick"] = row.red;
        ASSERT_TRUE(choose(record));
        EXPECT_EQ(teams().playerTeamId, row.side);
        EXPECT_EQ(teams().blueSide, row.side - 1);
        EXPECT_EQ(stage().fileName(), row.map);
        EXPECT_EQ(teams().getTeamInfo(2)->benchHeroInfos.size(), 1u);
    }
}

}  // namespace
