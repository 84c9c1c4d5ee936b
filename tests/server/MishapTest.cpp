/*
 * Plays league matches between two game processes over one server process, lets seeded mishaps
 * befall them, and checks that both sides end up with what the server has booked. The test program
 * starts itself again for each role: LeaveNobodyBehind runs fight(), which launches Mishaps.Server
 * and twice League.Player, each with its task in the environment; without a task those two skip.
 * The processes share only files: the server's address and process id, the two meeting places, and
 * each player's closing notes. Within a player, live() drives both the mishaps and the game, and
 * answer() stands between the game and the server.
 */
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "Classes/App/App.h"
#include "Classes/Scene/Home/TesselLeagueMainScene.h"
#include "tests/Scene/ScreenTest.h"
#include "tests/server/Door.h"
#include "tests/server/LeaguePlayer.h"
#include "tests/server/OtherGame.h"

using namespace RV;

namespace {

using Time = std::chrono::steady_clock;

/// Game and server run so much faster than in life.
constexpr int kHaste = 20;
// Turns seconds of game time into real time: inHaste(30) is 1.5 s. It is for whatever waits by the
// real clock, while ticksIn() serves what is measured on Clock::main().
std::chrono::duration<double> inHaste(double seconds) {
    return std::chrono::duration<double>(seconds / kHaste);
}

/// How far a player has come.
enum class Station { Search, Loading, Battle, Result, Home };

/// Befalls a player so long after they have come to a place.
struct Mishap {
    // kKinds has to stay last: it bounds the draw and sizes League::ends. kNames follows the same
    // order.
    enum Kind { CutsOff, LosesAnswers, Delays, Stops, Minimises, KillsServer, kKinds } kind;
    Station place;
    // Both in seconds of game time.
    float after, seconds;
};
constexpr const char* kNames[] = {"cut off",    "answers get lost", "answers are late",
                                  "is stopped", "is minimised",     "the server is killed"};

// The same seed draws the same mishaps, so a failure can be played again. Another draw put in
// between would change what all the existing seeds mean.
std::vector<Mishap> drawMishaps(unsigned seed) {
    std::mt19937 chance(seed);
    const auto draw = [&](float most) { return std::uniform_real_distribution<float>(0, most)(chance); };
    // One to three of them.
    std::vector<Mishap> mishaps(1 + chance() % 3);
    for (Mishap& mishap : mishaps) {
        mishap.kind = static_cast<Mishap::Kind>(chance() % Mishap::kKinds);
        // Four, not five: nothing is planned for Home, where the mishaps end.
        mishap.place = static_cast<Station>(chance() % 4);
        mishap.after = draw(mishap.place == Station::Battle ? 60 : 5);
        mishap.seconds = 0.1f * std::pow(600.0f, draw(1));  // up to a minute, and as often below 2.5 s as above
    }
    return mishaps;
}

/// What a player is left with.
struct End {
    int trophies = 0, gold = 0, hearts = 0, longestWait = 0;  // in seconds
    // Stays "-" if no result was seen, and then there is nothing to compare.
    std::string gained = "-";                                 // trophies, as the result told
};

/// Where the two wait for each other, in files beside the server's.
constexpr const char *kStart = ".start", *kHome = ".home";

// Adds one byte, so the size of the file is the number of arrivals. Appending keeps the byte of
// the other process.
void arrive(const std::string& place) {
    std::ofstream(place, std::ios::app) << '.';
}
// A missing file means nobody is there yet. There can be more than two bytes, since letPlay()
// arrives once more for a player whose process has ended.
bool areBothAt(const std::string& place) {
    std::error_code nobody;
    const auto count = std::filesystem::file_size(place, nobody);
    return !nobody && count >= 2;
}

// --- a player, in a process of their own ---

struct League : ScreenTest {
    /// From the choice of a team until the league's home is on show again.
    void play(unsigned seed);
    void awaitOther();
    End lookAround();

    Station place() const;
    std::string sight() const;
    void note(const std::string& what) const;
    void measureWait();
    void live(float seconds);
    void act(duel::LeaguePlayer& hand);
    void press(const Node& button);

    void suffer();
    void befall(const Mishap& mishap);
    static void stop(float seconds);
    void minimise(float seconds);
    // An end of 0 means that the mishap isn't in force. A second one of the same kind replaces the
    // end of the first.
    bool is(Mishap::Kind kind) const { return Clock::main().now() < ends[kind]; }
    std::string serverUrl() const;
    void answer(const httplib::Request& request, httplib::Response& response);

    std::string gained = "-";
    std::pair<Station, int> reached;  // with the draws of the battle
    // In ticks of Clock::main(), as are the arrivals and ends below.
    long reachedAt = 0, longestWait = 0;
    std::map<Station, long> arrivals;  // by the clock
    Time::time_point nextTick = Time::now();

    std::vector<Mishap> mishaps;  // to come
    std::array<long, Mishap::kKinds> ends{};
    // Set by suffer() and atomic, so that answer() may read them from another thread.
    std::atomic<bool> isCutOff = false, losesAnswers = false, isLate = false;
    std::string serverFile;
    // Comes after the members that answer() reads, so it is built after them and destroyed before
    // them.
    Door door{[this](const auto& request, auto& response) { answer(request, response); }};
};

// Tells the place from what is on show. Once a battle has been seen, a board without logic or no
// board at all counts as Result; otherwise the way home would look like Search or Loading again.
Station League::place() const {
    if (screen<TesselLeagueMainScene>()) return Station::Home;
    const Board* board = currentBoard();
    if (board && board->logic) return board->logic->checkDefeat() ? Station::Result : Station::Battle;
    if (arrivals.contains(Station::Battle)) return Station::Result;
    return board ? Station::Loading : Station::Search;
}

// A text that changes whenever something worth noting does: the place, the turn or, while a popup
// is open, the words on screen.
std::string League::sight() const {
    std::string seen = kx::format("place %d, turn %d", static_cast<int>(place()), stage().turnCount);
    if (kx::openPopups().empty()) return seen;
    for (const Node* node : shown()) {
        if (const auto* label = dynamic_cast<const Label*>(node)) seen += ' ' + label->text();
    }
    return seen;
}

// Goes to the error stream, which other_game::run() sends to the player's log.
void League::note(const std::string& what) const {
    std::cerr << kx::format("%.1f s: ", static_cast<double>(Clock::main().now()) / kTicksPerSecond) << what << '\n';
}

void League::live(float seconds) {
    for (int ticks = ticksIn(seconds); ticks > 0; --ticks) {
        std::this_thread::sleep_until(nextTick);
        // A tick is due every 833 microseconds. If the process was held up, the count goes on from
        // now: after a stop of 3 s the game would otherwise rush through some 3600 ticks at once.
        nextTick = std::max(nextTick + std::chrono::microseconds(1'000'000 / 60 / kHaste), Time::now());
        // Before the tick, so that the game already runs under whatever has just begun or ended.
        suffer();
        director.tick();
    }
}

void League::press(const Node& button) {
    // Worked out before time passes, since the button may be gone by the time the finger is
    // lifted.
    const Vec2 middle = button.toWorld(Vec2(button.size) * 0.5f);
    director.input.began(1, middle);
    // The touch has to last a few ticks, or the game would get its beginning and end at once.
    live(0.05f);
    director.input.ended(1, middle);
}

/// Closes what is open, and goes on.
void League::act(duel::LeaguePlayer& hand) {
    if (isLoading() || director.isChangingScene()) return;
    const bool isFree = kx::openPopups().empty();
    // An open battle is left to the player's hand; everything below deals with popups and results.
    if (isFree && place() == Station::Battle) return hand.act();
    if (!isFree && kx::openPopups().back()->name == "ingame_result_info") {
        // Has to be read here, as the press below may close the popup. Without a label for the
        // trophies nothing was won or lost.
        gained = find("nl_Text_tropy_num") ? text("nl_Text_tropy_num") : "0";
    }
    // Those of a popup below can't be reached.
    const std::vector<Node*> front = shown();
    const auto named = [&](const char* name) -> const Node* {
        const auto place = std::ranges::find(front, name, &Node::name);
        return place == front.end() ? nullptr : *place;
    };
    // If both buttons are there, trying again goes before the ok.
    const Node* button = named("f_Text_RETRY");
    if (!button) button = named("Button_ok");
    if (!button && isFree && place() == Station::Result) button = director.runningScene();  // a tap anywhere
    // At home no button is pressed, so that no new match begins; a popup there is closed with the
    // back key.
    if (button && place() != Station::Home) {
        press(*button);
    } else if (!isFree) {
        director.input.keyReleased(Key::Back);
    }
    // Lets the game respond before the next look, or the same button would be pressed again at
    // once.
    live(1);
}

/// How long the game stands still while nothing is wrong on this side.
void League::measureWait() {
    // A step forward is another place or another number of draws.
    const std::pair now(place(), kx::callCount);
    const long tick = Clock::main().now();
    // The exchange stands first so that it is carried out every time, even when a mishap would
    // decide the matter alone. A killed server isn't excused: waiting for the next one counts.
    if (now != std::exchange(reached, now) || isCutOff || losesAnswers || isLate) reachedAt = tick;
    longestWait = std::max(longestWait, tick - reachedAt);
}

void League::play(unsigned seed) {
    duel::LeaguePlayer hand(seed);
    mishaps = drawMishaps(seed);
    open(createMakeTeam());
    press(*find("Button_start"));
    std::string seen;
    // Two real minutes are 40 minutes of the game.
    const auto latest = Time::now() + std::chrono::minutes(2);
    // Being home takes more than the right scene: a popup or a change of scene may still be under
    // way.
    while (place() != Station::Home || !kx::openPopups().empty() || director.isChangingScene()) {
        ASSERT_LT(Time::now(), latest) << "there is no way home from " << seen;
        live(0.1f);
        if (const std::string now = sight(); now != seen) note(seen = now);
        measureWait();
        act(hand);
    }
    note("home");
    // Whatever hasn't happened yet is called off, and suffer() takes the cleared ends over into
    // the flags. Otherwise the requests that follow could still be refused.
    mishaps.clear();
    ends = {};
    suffer();
}

/// The other one may still have mishaps, and the server with them.
void League::awaitOther() {
    arrive(serverFile + kHome);
    while (!areBothAt(serverFile + kHome) || !httplib::Client(serverUrl()).Get("/")) live(0.1f);
    // About a second has to pass without popup or loading; each disturbance starts the count
    // again.
    for (int quiet = 0; quiet < 10; ++quiet) {  // it may still tell of the server that was gone
        live(0.1f);
        if (kx::openPopups().empty() && !isLoading()) continue;
        director.input.keyReleased(Key::Back);
        quiet = 0;
    }
}

/// Expects that the page works, and shows what the server knows.
End League::lookAround() {
    settle();
    EXPECT_FALSE(isLoading());
    // Kept because expectInStep() loads the records anew. The league's own answer must then name
    // the same number.
    const int trophies = user().trophy;
    expectInStep();
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(user().trophy, trophies);
    tap("Button_setting");
    EXPECT_FALSE(kx::openPopups().empty());
    // Ticks become whole seconds, rounded down.
    return {user().trophy, user().gold, user().getHeart(), static_cast<int>(longestWait / ticksIn(1)), gained};
}

// --- mishaps ---

void League::suffer() {
    const long now = Clock::main().now();
    // Keeps the first arrival only, so coming back to a place doesn't put off what is planned
    // there.
    arrivals.try_emplace(place(), now);
    for (size_t i = 0; i < mishaps.size(); ++i) {
        const auto arrival = arrivals.find(mishaps[i].place);
        // Not due yet, or bound to a place that hasn't been reached.
        if (arrival == arrivals.end() || now < arrival->second + ticksIn(mishaps[i].after)) continue;
        // A copy, as erasing would pull the element from under the reference that befall() gets.
        const Mishap mishap = mishaps[i];
        // The next mishap moves into this index, so the index steps back to meet it. At 0 it wraps
        // around, and the loop's increment brings it to 0 again.
        mishaps.erase(mishaps.begin() + static_cast<ptrdiff_t>(i--));
        befall(mishap);
    }
    isCutOff = is(Mishap::CutsOff);
    losesAnswers = is(Mishap::LosesAnswers);
    isLate = is(Mishap::Delays);
}

void League::befall(const Mishap& mishap) {
    note(kx::format("%s for %.1f s", kNames[mishap.kind], mishap.seconds));
    // Matters for the three kinds that suffer() asks about; the others do their work right here.
    ends[mishap.kind] = Clock::main().now() + ticksIn(mishap.seconds);
    if (mishap.kind == Mishap::Stops) stop(mishap.seconds);
    if (mishap.kind == Mishap::Minimises) minimise(mishap.seconds);
    if (mishap.kind != Mishap::KillsServer) return;
    std::ifstream file(serverFile);
    std::string url;
    // If the file is gone, because a new server is still starting, reading fails and nobody is
    // killed. After a kill keepServer() sees to the next server.
    if (pid_t server = 0; file >> url >> server) kill(server, SIGKILL);
}

/// The shell lives on, and wakes this process again.
void League::stop(float seconds) {
    // The shell's parent is this process. A stop of 60 s takes 3 real ones.
    const std::string command = kx::format("kill -STOP $PPID; sleep %f; kill -CONT $PPID", inHaste(seconds).count());
    EXPECT_EQ(std::system(command.c_str()), 0);
}

void League::minimise(float seconds) {
    enterBackground();
    for (const auto end = Time::now() + inHaste(seconds); Time::now() < end;) {
        director.advance(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // The wait was short, so the moment of leaving is moved back by the rest: of 40 s, 2 really
    // pass and 38 are taken off here.
    if (awaySince) awaySince->tm_sec -= static_cast<int>(seconds - inHaste(seconds).count());
    enterForeground();
}

// Read anew for every request, since each new server writes down its own address. Empty while
// there is no server.
std::string League::serverUrl() const {
    std::string url;
    std::ifstream(serverFile) >> url;
    return url;
}

void League::answer(const httplib::Request& request, httplib::Response& response) {
    const std::string url = serverUrl();
    const bool arrives = !isCutOff && !url.empty();
    // With lost answers the request still gets through: the server acts on it, and only the game
    // doesn't learn of it.
    if (arrives) Door::letThrough(url, request, response);
    if (isLate) std::this_thread::sleep_for(inHaste(3));
    // isCutOff is asked a second time, as the connection may have broken while the request was
    // under way.
    if (!arrives || isCutOff || losesAnswers) response.status = 500;
}

TEST_F(League, Player) {
    const char* task = other_game::task();
    if (!task) GTEST_SKIP() << "is played by the other test";
    std::istringstream words(task);
    std::string userKey, secretKey, endFile;
    unsigned seed = 0;
    // In the order in which letPlay() writes them; the two keys come from one entry of
    // Mishaps::keys.
    words >> serverFile >> userKey >> secretKey >> seed >> endFile;
    ServerAddr::getInstance()->address = door.url;
    Settings::main().set("USERKEY", userKey);
    Settings::main().set("SECRETKEY", secretKey);
    Settings::main().set("TUTORIAL_MAIN_PAGE", 3);
    for (int slot = 1; slot <= 4; ++slot) UserInfo::setCurrentPartySlot(slot, slot);
    logIn();
    ASSERT_EQ(ask(Req::TesselLeague::info), 0);
    ServerAddr::getInstance()->arena = door.url;
    // Both begin to search only when the other is ready too, or one could give up before the other
    // has logged in.
    arrive(serverFile + kStart);
    while (!areBothAt(serverFile + kStart)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    play(seed);
    // The ASSERT in play() leaves only play(). Without this the player would go on to wait and
    // write down an end that was never reached.
    if (HasFatalFailure()) return;
    awaitOther();
    const End end = lookAround();
    // expectFairEnd() reads these in the same order.
    std::ofstream(endFile) << end.trophies << ' ' << end.gold << ' ' << end.hearts << ' ' << end.longestWait << ' '
                           << end.gained << std::endl;
}

// --- the two together ---

struct Mishaps : OnlineTest {
    static constexpr int kTrophies = 320;

    static Json strongHeroes();
    void fight(int seed);
    void letPlay(int seed, int side);
    void keepServer();
    void awaitServer() const {
        while (!std::filesystem::exists(serverFile)) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    void expectFairEnd(int seed);
    static std::string nick(int seed, int side) { return kx::format("P%d_%d", seed, side); }
    std::string notes(int side) { return folder + "player" + std::to_string(side); }

    // For each side the user key and the secret key, with a space between.
    std::array<std::string, 2> keys;
    const std::string serverFile = folder + "server";
    std::atomic<bool> isOver = false;
};

TEST_F(Mishaps, Server) {
    const char* task = other_game::task();
    if (!task) GTEST_SKIP() << "is started by the other test";
    std::istringstream words(task);
    std::string accounts, file;
    words >> accounts >> file;
    server = std::make_unique<server::Server>(server::Setup{.accounts = accounts,
                                                            .patience = {.alone = inHaste(30).count(),
                                                                         .lost = inHaste(20).count(),
                                                                         .missing = inHaste(15).count(),
                                                                         .silent = inHaste(60).count(),
                                                                         .pulse = inHaste(5).count()}});
    // Written under another name and then renamed, so that whoever finds the file finds it
    // complete.
    std::ofstream(file + ".new") << server->url() << ' ' << getpid() << std::endl;
    std::filesystem::rename(file + ".new", file);
    // The server works on while this thread sleeps; only a signal ends the process.
    for (;;) pause();
}

/// Until it is killed, and then another one.
void Mishaps::keepServer() {
    while (!isOver) {
        // Comes back only when that server is dead. Each one is given the same accounts.
        other_game::run("Mishaps.Server", folder + "accounts.json " + serverFile, serverFile + ".log");
        // The address of a dead server would mislead the players and awaitServer().
        std::filesystem::remove(serverFile);
    }
}

void Mishaps::letPlay(int seed, int side) {
    // Each side gets a seed of its own: mishap 17 gives 34 and 35.
    const std::string task =
        kx::format("%s %s %d %s", serverFile.c_str(), keys[side].c_str(), 2 * seed + side, notes(side).c_str());
    other_game::play("League.Player", task, notes(side) + ".log");
    for (const char* place : {kStart, kHome}) arrive(serverFile + place);  // whoever has failed is not waited for
}

/// They bring a battle to its end soon.
Mishaps::Json Mishaps::strongHeroes() {
    Json runes, heroes;
    for (int slot = 1; slot <= 6; ++slot) runes[kx::format("atk_rune_%02d", slot)] = 6;
    for (const char* hero : {"1", "2", "3", "4"}) heroes[hero] = runes;
    return heroes;
}

void Mishaps::fight(int seed) {
    SCOPED_TRACE("mishap " + std::to_string(seed));
    startServer();
    for (const int side : {0, 1}) {
        signUp(nick(seed, side));
        arrange({{"trophy", kTrophies}, {"tierId", 4}, {"stage", 5}, {"heroes", strongHeroes()}});
        const auto key = [](const char* name) { return engine::Settings::main().getText(name); };
        // Has to be taken before the next one signs up, as the settings hold the keys of the
        // latest player.
        keys[side] = key("USERKEY") + ' ' + key("SECRETKEY");
    }
    // Hands accounts.json over: this server has to be gone before the one in the other process
    // works on the file.
    server.reset();
    // Arrivals left from the previous fight would let the players pass without waiting.
    for (const char* place : {kStart, kHome}) std::filesystem::remove(serverFile + place);
    isOver = false;
    std::thread servers([&] { keepServer(); });
    awaitServer();
    // letPlay() blocks until its game is over, so one of the two needs a thread.
    std::thread other([&] { letPlay(seed, 1); });
    letPlay(seed, 0);
    other.join();
    // Before the kill, or keepServer() would start yet another server and the join below would
    // never return.
    isOver = true;
    awaitServer();
    std::ifstream file(serverFile);
    std::string url;
    if (pid_t process = 0; file >> url >> process) kill(process, SIGKILL);
    servers.join();
    // Opens the accounts again in this process, so that they can be looked into.
    startServer();
    expectFairEnd(seed);
}

void Mishaps::expectFairEnd(int seed) {
    int losers = 0;
    // The seeds of each side's latest battle: one entry if they fought each other, two if not.
    std::set<Json> battles;
    for (const int side : {0, 1}) {
        End end;
        std::ifstream(notes(side)) >> end.trophies >> end.gold >> end.hearts >> end.longestWait >> end.gained;
        server->change([&](const Json& world) {
            for (const Json& player : world["players"]) {
                // The accounts keep the players of earlier fights, whose nicks hold other seeds.
                if (player["nick"] != nick(seed, side)) continue;
                EXPECT_EQ(end.trophies, player["trophy"]);
                EXPECT_EQ(end.gold, player["gold"]);
                EXPECT_EQ(end.hearts, player["heart"]);
                battles.insert(player["battles"].empty() ? Json() : player["battles"].back()["seed"]);
            }
        });
        if (std::getenv("MISHAPS")) std::cerr << nick(seed, side) << " waited up to " << end.longestWait << " s\n";
        const int gained = end.trophies - kTrophies;
        losers += gained < 0;
        // What the result showed must be what was booked: from 320 to 305 it has to say -15.
        if (end.gained != "-") EXPECT_EQ(end.gained, std::to_string(gained));
    }
    // Both may win nothing, but the same battle can't cost both of them trophies.
    if (battles.size() == 1) EXPECT_LT(losers, 2);  // else they have not met
    if (!HasFailure()) return;
    for (const int side : {0, 1}) {
        std::cerr << "Player " << side << ":\n";
        for (const std::string& line : other_game::linesOf(notes(side) + ".log")) {
            if (!line.ends_with("no such sound")) std::cerr << line << '\n';
        }
    }
}

/// MISHAPS=200 in the environment plays so many, MISHAP=17 from that one on.
TEST_F(Mishaps, LeaveNobodyBehind) {
    const auto wanted = [](const char* name, int otherwise) {
        const char* value = std::getenv(name);
        return value ? std::atoi(value) : otherwise;
    };
    // MISHAP=17 with MISHAPS=200 plays the seeds 17 to 216; without either it is 0 and 1.
    const int first = wanted("MISHAP", 0), last = first + wanted("MISHAPS", 2);
    // Ends at the first failure, so the logs printed last belong to it.
    for (int seed = first; seed < last && !HasFailure(); ++seed) fight(seed);
}

}  // namespace
