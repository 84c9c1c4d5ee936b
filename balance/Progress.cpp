/*
 * Simulates the evenings of a player by calling the server's operations directly, and prints a
 * line of progress after each day. An evening alternates between stages and battles until its
 * minutes are used up, and after each one the player collects rewards and spends them. All
 * requests go through one helper that turns a refusal into null, which is how the loops here learn
 * that nothing more is to be had. The clock is a variable that the evening itself moves forward.
 */
#include <algorithm>
#include <cstdio>

#include "Classes/Data/StageProgress.h"
#include "balance/Battles.h"
#include "engine/system/Files.h"
#include "host/server/Call.h"
#include "host/server/Collection.h"
#include "host/server/Goods.h"
#include "host/server/Players.h"
#include "host/server/Residents.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace balance {

namespace {

using server::Json;

constexpr int kEpic = 4, kStageMinutes = 3, kBattleMinutes = 4;
// The server's clock during the simulation, shared by all players and advanced by playEvening().
std::time_t moment = 1767225600 + 18 * server::kHour;  // some evening

/// Somebody who plays a while each evening, pays nothing and watches no videos.
class Player {
 public:
    Player() { server::addPlayer(world_, "Mina"); }

    void playEvening(int minutes) {
        ask(server::kLeague, "/tesselleague/info");
        collect();
        bool isStageNext = true;
        // Something new begins as long as any time is left, so the last one may run over: 8
        // minutes go to 5, to 1 and then to -2.
        while (minutes > 0) {
            // The one whose turn it is gets tried first and the other steps in for it. Only when
            // both fail does the evening end early.
            const bool isPlayed = isStageNext ? playStage() || playBattle() : playBattle() || playStage();
            if (!isPlayed) break;
            const int taken = isStageNext ? kStageMinutes : kBattleMinutes;
            minutes -= taken;
            // The clock moves on before collect(), so the server already sees the later time when
            // it is asked for rewards.
            moment += taken * 60;
            isStageNext = !isStageNext;
            collect();
            spend();
        }
        // An evening that ran over has a negative rest, which must not reduce the total.
        idleMinutes += std::max(0, minutes);
    }
    void print(int day) {
        int epics = 0, best = 1;
        for (const auto& [id, hero] : me()["heroes"].items()) {
            epics += server::row("Hero", std::stoi(id))["GRADE"] == kEpic;
            best = std::max(best, int(hero["level"]));
        }
        std::printf("%d %d %d %d %d %d %d %d %d %d\n", day, int(me()["heroes"].size()), epics, int(me()["gold"]),
                    int(me()["cash"]), best, int(me()["level"]), int(me()["trophy"]), waitingHeroes(), idleMinutes);
    }

 private:
    // Looked up again at each call instead of being kept. The result is not checked, so it relies
    // on the constructor having added the player.
    Json& me() { return *server::findPlayer(world_, "Mina"); }
    /// Null when the server refuses.
    Json ask(const server::Operations& part, const std::string& path,
             const std::map<std::string, std::string>& form = {}) {
        // Only a refusal becomes null. Other exceptions pass through and end the run.
        try {
            return part.at(path)({world_, me(), form, ""});
        } catch (server::Refusal) {
            return {};
        }
    }
    bool happens(int percent) { return server::randomFrom(1, 100) <= percent; }

    bool playStage() {
        // The stage after those with stars: none gives stage 1, four give stage 5. Once all are
        // done, the last one is repeated.
        const std::string stage =
            std::to_string(std::min<size_t>(me()["stars"].size() + 1, RV::StageProgress::kStages));
        if (ask(server::kAdventure, "/adventure/begin", {{"stageId", stage}}).is_null()) return false;
        // Seven stages in ten are cleared, with two stars. A lost one still counts as played and
        // takes its time.
        if (happens(70)) ask(server::kAdventure, "/adventure/clear", {{"stageId", stage}, {"star", "2"}});
        return true;
    }
    bool playBattle() {
        // Battles start once five stages have stars. Until then playEvening() falls back to a
        // stage.
        if (me()["stars"].size() < 5) return false;
        const bool isWon = happens(50);
        ask(server::kBattles, "/tesselleague/battleBegin");
        ask(server::kBattles, "/tesselleague/battleEnd", {{"win", isWon ? "1" : "0"}, {"kill", isWon ? "3" : "1"}});
        return true;
    }

    /// Whatever is free.
    void collect() {
        for (const char* chest : {"/shop/freeChest", "/shop/treasureChest"}) ask(server::kShop, chest);
        ask(server::kLeague, "/tesselleague/getKillPointReward");
        ask(server::kMissions, "/mission/getDailyQuestReward");
        ask(server::kSeasons, "/tesselleague/getSeasonReward");
        for (int id = 1; id <= 7; ++id) {
            // Asks for the same mission again until the server refuses, as several of its rewards
            // may be ready.
            while (!ask(server::kMissions, "/mission/getReward", {{"missionId", std::to_string(id)}}).is_null()) {
            }
        }
        for (int id = 1; id <= 4; ++id)
            ask(server::kAdventure, "/adventure/getEpisodeReward", {{"episode", std::to_string(id)}});
        // A copy, because accepting a gift may change the player's own list during the loop.
        const Json gifts = me()["gifts"];
        for (const Json& gift : gifts)
            ask(server::kMail, "/giftbox/getGift", {{"giftId", std::to_string(int(gift["seq"]))}});
    }

    /// Those with all pieces for the next level, but without its gold.
    int waitingHeroes() {
        // A needed_piece of 0 has to be ruled out by itself, since any number of pieces would
        // satisfy the last comparison.
        return static_cast<int>(std::ranges::count_if(server::viewAll(me(), server::kHero), [](const Json& hero) {
            return hero["owned"] == 1 && hero["needed_piece"] > 0 && hero["cur_piece"] >= hero["needed_piece"];
        }));
    }

    /// The best heroes rise first, then spells. Gems go into heroes that are still missing, and gold that no level
    /// waits for into pieces.
    void spend() {
        std::vector<std::pair<int, std::string>> heroes;
        // Levels are negated so that the ascending sort puts the highest first: levels 3 and 7
        // become -3 and -7, and 7 leads. Equal levels follow their ids as text, "10" before "2".
        // The separate list also keeps the loop below independent of changes to the player's
        // heroes.
        for (const auto& [id, hero] : me()["heroes"].items()) heroes.push_back({-int(hero["level"]), id});
        std::ranges::sort(heroes);
        for (const auto& [level, id] : heroes) ask(server::kHeroes, "/heroes/upgrade", {{"heroId", id}});
        for (const auto& [id, hero] : server::rows("Hero")) {
            if (hero["PRICE_TYPE"] == server::Gold)
                ask(server::kHeroes, "/heroes/buyByUnlock", {{"heroId", std::to_string(id)}});
        }
        for (const auto& [id, spell] : server::rows("Spell")) {
            for (const char* request : {"/spell/buyByUnlock", "/spell/levelup"})
                ask(server::kSpells, request, {{"spellId", std::to_string(id)}});
        }
        // Offers come last, so that levels and spells get the first claim on the gold.
        for (const char* index : {"1", "2", "3"}) buyOffer(index);
    }
    void buyOffer(const std::string& index) {
        const Json shop = ask(server::kShop, "/shop/list");
        const int hero = shop["directBox"]["value" + index];
        const auto buy = [&](const char* option) {
            return ask(server::kShop, "/shop/buyDirectPurchaseItem",
                       {{"index", index}, {"option", option}, {"type", "100"}, {"value", std::to_string(hero)}});
        };
        constexpr const char *kFirst = "1", *kOne = "3";
        if (!me()["heroes"].contains(std::to_string(hero))) {
            buy(kFirst);
        } else {
            // Checked before each purchase: the pieces just bought may complete a hero's next
            // level, and then the remaining gold is saved for it. Otherwise a refusal by the shop
            // ends the loop.
            while (waitingHeroes() == 0 && !buy(kOne).is_null()) {
            }
        }
    }

    Json world_ = server::newWorld();

 public:
    int idleMinutes = 0;  // with nothing left to play
};

}  // namespace

void playProgress(const std::vector<int>& numbers) {
    engine::Files::main().addSearchPath("Resources");
    // Set before the first player is made, so that the creation of the world already runs on the
    // simulated clock.
    server::theTime = [](std::time_t*) { return moment; };
    const int minutes = numbers[0], days = numbers[1];
    for (size_t i = 2; i < numbers.size(); ++i) {
        Player player;
        const std::time_t first = moment;
        for (int day = 1; day <= days; ++day) {
            // Counted from the first evening, not from the end of the last one, so each day starts
            // at the same hour however long the player played.
            moment = first + (day - 1) * server::kDay;
            player.playEvening(minutes);
            player.print(day);
        }
        // The next player starts at the same moment as this one.
        moment = first;
    }
}

}  // namespace balance
