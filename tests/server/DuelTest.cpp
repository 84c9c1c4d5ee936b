#include <fstream>
#include <random>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Rules/Battle4Logic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/BattleBuilder.h"
#include "Classes/Net/NetworkManager.h"
#include "host/PollingSocket.h"
#include "tests/InGame/HeroIds.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/server/OnlineTest.h"

using namespace RV;

namespace {

using Lines = std::vector<std::string>;

/// The board, everybody's health and gauges, and the draws of shared chance.
std::string look() {
    const Board& board = *currentBoard();
    std::string text = kx::format("round %d, side %d, %d draws:", stage().turnCount, teams().currentTeamId, callCount);
    for (const auto& cell : board.cells()) {
        const BlockBase* unit = cell->block;
        if (!unit) continue;
        text += kx::format(" %d,%d=%d/%d", cell->x, cell->y, static_cast<int>(unit->category), unit->typeId);
        if (unit->hasHp()) text += kx::format(" %dHP", unit->hp);
        if (const auto* hero = dynamic_cast<const BlockChar*>(unit)) text += kx::format(" %dSP", hero->spGauge);
    }
    return text;
}

/// Writes down the battle as each turn begins.
struct Noting : Battle4Logic {
    Noting(Board& board, Lines& notes) : Battle4Logic(board), notes(notes) {}
    void teamAttackReady() override {
        notes.push_back(look());
        Battle4Logic::teamAttackReady();
    }
    Lines& notes;
};

/// The connection of a game whose time runs faster than the server's.
struct FastSocket : engine::SocketClient {
    explicit FastSocket(engine::SocketEvent onEvent) : onEvent(onEvent), socket(makePollingSocket(onEvent)) {}
    bool connect(const std::string& url) override { return socket->connect(url); }
    bool isConnected() const override { return socket->isConnected(); }
    void emit(const std::string& event, const std::string& data) override {
        if (!event.ends_with("/ping")) return socket->emit(event, data);
        onEvent(event.substr(0, event.size() - 4) + "pong", "{}");
    }
    void disconnect() override { socket->disconnect(); }
    engine::SocketEvent onEvent;
    std::unique_ptr<engine::SocketClient> socket;
};

/// A game without a window: the AI leads this player's side with a finger, as a person would.
class Duellist : BattleView {
 public:
    explicit Duellist(unsigned seed) : chance_(seed) {
        shown = this;
        player_ = this;
        engine::Host::main().makeSocket = [](auto onEvent) { return std::make_unique<FastSocket>(onEvent); };
        ServerScreens::battleLoading = [] { link().loadingDone(); };
        ServerScreens::battle = [] { player_->open(); };
    }

    Lines play() {
        stage().mode = StageMode::League;
        stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
        link().connectServer([](int) { link().matchStart(); });
        const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(120);
        while (!isOver_ && std::chrono::steady_clock::now() < latest) {
            engine::Director::main().advance(0.1f);
            link().pop();
            if (currentBoard() && currentBoard()->logic) act();
            std::this_thread::sleep_for(std::chrono::microseconds(500));
        }
        notes_.push_back(isOver_ ? "over: " + look() : "stands still: " + look());
        link().battleOver();
        return notes_;
    }

 private:
    static NetworkManager& link() { return *NetworkManager::getInstance(); }

    void open() {
        engine::Node* boards = engine::Director::main().runningScene()->add(engine::make());
        BattleBuilder(*boards).initTesselLeague();
        currentBoard()->logic = std::make_unique<Noting>(*currentBoard(), notes_);
        link().enterInGameScene();
    }
    void battleOver(const BattleGains&) override { isOver_ = true; }

    int draw(size_t count) { return static_cast<int>(chance_() % count); }

    void act() {
        Board& board = *currentBoard();
        if (!teams().isPlayerTurnNow() || draw(4)) return;
        if (board.play == Board::Play::Aim) return aim();
        if (board.play != Board::Play::Pick) return;
        TeamInfo& side = *teams().getPlayerTeamInfo();
        if (side.spell && side.spell->isReady() && draw(4) == 0) {
            const Cells cells = side.spell->getAttackArea();
            if (!side.spell->needsTarget()) return side.spell->castSpell(nullptr);
            if (!cells.empty()) return side.spell->castSpell(cells[draw(cells.size())]);
        }
        const Units heroes = actors(side, BlockController::User);
        if (!heroes.empty()) walk(static_cast<BlockChar&>(*heroes[draw(heroes.size())]));
    }

    /// What a player thinks must not change the battle's chance.
    Units wayOf(BlockChar& hero) {
        const auto engine = g_randomEngine;
        const int count = callCount;
        const bool hasWay = hero.hasPath();
        g_randomEngine = engine;
        callCount = count;
        return hasWay ? std::exchange(hero.pathBlocks, {}) : Units{};
    }

    void walk(BlockChar& hero) {
        ChainInput finger(*currentBoard());
        const Units way = wayOf(hero);
        finger.began(hero.getCell()->position);
        if (way.empty() || draw(5) == 0) {
            const Cells beside = hero.getChainables();
            if (!beside.empty()) finger.moved(beside[draw(beside.size())]->position);
        } else {
            for (const BlockBase* unit : way) finger.moved(unit->getCell()->position);
        }
        draw(10) ? finger.ended() : finger.cancelled();
    }

    void aim() {
        auto* hero = dynamic_cast<BlockChar*>(currentBoard()->actingUnit);
        if (!hero) return;
        if (draw(2)) hero->skill();
        if (hero->attackBoxMarkers.empty()) return;
        ChainInput(*currentBoard()).began(hero->attackBoxMarkers[draw(hero->attackBoxMarkers.size())].cell->position);
    }

    static inline Duellist* player_ = nullptr;
    std::mt19937 chance_;
    Lines notes_;
    bool isOver_ = false;
};

constexpr const char* kTask = "TESSEL_DUEL";  // of a process that plays one side: the server, a name and a seed

struct Duel : OnlineTest {
    void playAs(const std::string& nick, int seed) {
        UserInfo::setCurrentSpellId(seed % 8 + 1);
        for (int slot = 1; slot <= 4; ++slot) {
            const size_t next = static_cast<size_t>(seed * 4 + slot);
            UserInfo::setCurrentPartySlot(slot, heroIds()[next % heroIds().size()]);
        }
        signUp(nick);
    }
};

TEST_F(Duel, Player) {
    const char* task = std::getenv(kTask);
    if (!task) GTEST_SKIP() << "is played by the other test";
    std::istringstream words(task);
    std::string url, nick, notes;
    int seed = 0;
    words >> url >> nick >> seed >> notes;
    const BattleTest art(".");
    engine::Files::main().addSearchPath("Resources");
    RV::loadTables();
    ServerAddr::getInstance()->address = url;
    playAs(nick, seed);
    std::ofstream file(notes);
    for (const std::string& line : Duellist(static_cast<unsigned>(seed)).play()) file << line << '\n';
}

/// DUELS=200 in the environment fights so many.
int duels() {
    const char* wanted = std::getenv("DUELS");
    return wanted ? std::atoi(wanted) : 2;
}

TEST_F(Duel, BothPlayersSeeTheSameBattle) {
    startServer({.alone = 60, .lost = 60});
    for (int duel = 0; duel < duels(); ++duel) {
        std::vector<std::thread> players;
        for (const int side : {0, 1}) {
            const std::string notes = folder + "notes" + std::to_string(side);
            const std::string task = kx::format("%s P%dx%d %d ", server->url().c_str(), duel, side, 2 * duel + side);
            players.emplace_back([command = std::string(kTask) + "='" + task + notes +
                                            "' /proc/self/exe --gtest_filter=Duel.Player >" + notes +
                                            ".log 2>&1"] { EXPECT_EQ(std::system(command.c_str()), 0); });
        }
        for (std::thread& player : players) player.join();
        std::ifstream ours(folder + "notes0"), theirs(folder + "notes1");
        std::string our, their;
        int turns = 0;
        while (std::getline(ours, our) && std::getline(theirs, their)) {
            ASSERT_EQ(our, their) << "duel " << duel << ", turn " << turns;
            ++turns;
        }
        EXPECT_GT(turns, 4) << "duel " << duel;
    }
}

}  // namespace
