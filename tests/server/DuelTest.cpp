#include "tests/InGame/HeroIds.h"
#include "tests/server/Duellist.h"
#include "tests/server/OtherGame.h"
#include "tests/server/Theatre.h"

using namespace RV;
using duel::Fate;

namespace {

struct Duel : Theatre {
    void playAs(const std::string& userKey, const std::string& secretKey, int seed) {
        UserInfo::setCurrentSpellId(seed % 8 + 1);
        for (int slot = 1; slot <= 4; ++slot) {
            const size_t next = static_cast<size_t>(seed * 4 + slot);
            UserInfo::setCurrentPartySlot(slot, heroIds()[next % heroIds().size()]);
        }
        engine::Settings::main().set("USERKEY", userKey);
        engine::Settings::main().set("SECRETKEY", secretKey);
        logIn();
        user().tierId = tierOf(seed / 2);
    }
    /// Four heroes a side, or three.
    static int tierOf(int duel) { return duel % 2 ? 9 : 5; }
    /// The keys of an account that has everybody.
    std::string newAccount(int duel, int side) {
        signUp(kx::format("P%dx%d", duel, side));
        Json spells;
        for (int id = 1; id <= 8; ++id) spells[std::to_string(id)] = {{"level", 1}, {"cur_piece", 0}};
        arrange({{"heroes", everyHero()}, {"spells", spells}});
        const engine::Settings& settings = engine::Settings::main();
        return settings.getText("USERKEY") + ' ' + settings.getText("SECRETKEY");
    }
    /// In a process of its own. Returns when the battle is over.
    void startPlayer(const std::string& account, int duel, int side, Fate fate) {
        const std::string task =
            kx::format("%s %s %d %d ", server->url().c_str(), account.c_str(), 2 * duel + side, static_cast<int>(fate));
        other_game::play("Duel.Player", task + notesOf(side), notesOf(side) + ".log");
    }
    /// The battle as one of them saw it turn by turn.
    std::string notesOf(int side) { return folder + "notes" + std::to_string(side); }
    void fight(int duel, std::array<Fate, 2> fates) {
        SCOPED_TRACE("duel " + std::to_string(duel));
        const std::string accounts[] = {newAccount(duel, 0), newAccount(duel, 1)};
        std::thread other([&] { startPlayer(accounts[1], duel, 1, fates[1]); });
        startPlayer(accounts[0], duel, 0, fates[0]);
        other.join();
        auto ours = other_game::linesOf(notesOf(0));
        const auto theirs = other_game::linesOf(notesOf(1));
        const bool isWhole = fates[0] != Fate::Vanishes;
        if (!isWhole && !ours.empty()) ours.pop_back();  // the last step may never have got out
        for (size_t turn = 0; turn < std::min(ours.size(), theirs.size()); ++turn) ASSERT_EQ(ours[turn], theirs[turn]);
        EXPECT_GT(ours.size(), isWhole ? 4u : 2u);
        if (!isWhole) return;
        EXPECT_EQ(ours.size(), theirs.size());
        const auto seen = watchLast(duel);
        for (size_t turn = 0; turn < std::min(ours.size(), seen.size()); ++turn) ASSERT_EQ(seen[turn], ours[turn]);
        EXPECT_EQ(seen.size(), ours.size());
    }
    /// As the server has recorded it, with other art than the players had.
    Lines watchLast(int duel) {
        Json record;
        server->change([&](const Json& world) { record = world["replays"].back()["data"]; });
        record["blue"]["tierId"] = tierOf(duel);  // the server knows two new players
        logIn();  // the players have done so, too, which has ended this session
        const Art art(duel % 2);
        return watch(record, 4);
    }

    /// DUELS=200 in the environment fights so many, DUEL=17 from that one on. The sides take turns in their fates.
    void fightAll(int usual, std::array<Fate, 2> fates) {
        const auto wanted = [](const char* name, int otherwise) {
            const char* value = std::getenv(name);
            return value ? std::atoi(value) : otherwise;
        };
        const int first = wanted("DUEL", usual), last = first + wanted("DUELS", 2);
        for (int duel = first; duel < last; ++duel) {
            fight(duel, fates);
            std::swap(fates[0], fates[1]);
        }
    }
};

TEST_F(Duel, Player) {
    const char* task = other_game::task();
    if (!task) GTEST_SKIP() << "is played by the other test";
    std::istringstream words(task);
    std::string url, userKey, secretKey, notes;
    int seed = 0, fate = 0;
    words >> url >> userKey >> secretKey >> seed >> fate >> notes;
    const Art art(seed / 4 % 2);
    ServerAddr::getInstance()->address = ServerAddr::getInstance()->arena = url;
    playAs(userKey, secretKey, seed);
    std::ofstream file(notes);
    duel::Duellist player(static_cast<unsigned>(seed), static_cast<Fate>(fate));
    for (const std::string& line : player.play()) file << line << '\n';
    if (static_cast<Fate>(fate) == Fate::Stays) EXPECT_TRUE(teams().getPlayerTeamInfo()->hasWon);
}

TEST_F(Duel, BothPlayersSeeTheSameBattle) {
    startServer({.alone = 60, .lost = 60});
    fightAll(0, {Fate::Plays, Fate::Plays});
}

TEST_F(Duel, APlayerWhoIsCutOffForSomeSecondsComesBack) {
    startServer({.alone = 60, .lost = 60});
    fightAll(100, {Fate::IsCutOff, Fate::Plays});
}

TEST_F(Duel, WhoeverStaysWins) {
    startServer({.alone = 60, .lost = 1});
    fight(102, {Fate::Vanishes, Fate::Stays});
}

}  // namespace
