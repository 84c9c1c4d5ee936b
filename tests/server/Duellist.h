#pragma once

#include <chrono>
#include <cstdlib>
#include <random>
#include <string>
#include <thread>
#include <vector>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Rules/Battle4Logic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/BattleBuilder.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Popup.h"
#include "engine/layout/Layout.h"
#include "host/PollingSocket.h"
#include "tests/InGame/HeroPlay.h"

namespace duel {

using namespace RV;
using Lines = std::vector<std::string>;
using Time = std::chrono::steady_clock;

/// The board, everybody's health and gauges, and the draws of shared chance.
inline std::string look() {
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

/// Writes down the battle as each turn begins, and after each action.
struct Noting : Battle4Logic {
    Noting(Board& board, Lines& notes) : Battle4Logic(board), notes(notes) {}
    void teamAttackReady() override {
        note();
        Battle4Logic::teamAttackReady();
    }
    void update() override {
        note();
        Battle4Logic::update();
    }
    void note() {
        if (const std::string now = look(); notes.empty() || notes.back() != now) notes.push_back(now);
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

enum class Fate {
    Plays,
    IsCutOff,  // for some seconds, in one of the first turns
    Vanishes,  // then
    Stays,     // and wins, because the other one vanishes
};

/// A game without a window, in which the AI leads this player's side with a finger, as a person would.
class Duellist : BattleView {
 public:
    Duellist(unsigned seed, Fate fate) : chance_(seed), fate_(fate) {
        shown = this;
        player_ = this;
        engine::Host::main().makeSocket = [](auto onEvent) { return std::make_unique<FastSocket>(onEvent); };
        ServerScreens::battleLoading = [] { link().loadingDone(); };
        ServerScreens::battle = [] { player_->open(); };
        auto& sources = engine::Layouts::main().sources;
        sources.insert(sources.begin(), [](const std::string& file) {
            engine::Layout layout{engine::make(), nullptr};
            if (file == "Layer/s_pop_notice.csb") layout.root->add(make<engine::Widget>())->name = "Button_ok";
            return layout;
        });
    }

    Lines play() {
        stage().mode = StageMode::League;
        stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
        link().connectServer([](int) { link().matchStart(); });
        for (const auto latest = Time::now() + std::chrono::seconds(120); !isOver_ && Time::now() < latest;) {
            engine::Director::main().advance(0.1f);
            link().pop();
            if (currentBoard() && currentBoard()->logic) act();
            if (notes_.size() > 4 && fate_ == Fate::Vanishes) return notes_;
            std::this_thread::sleep_for(isCutOff() ? std::chrono::milliseconds(100) : std::chrono::microseconds(500));
            if (!openPopups().empty()) closeNotice();
        }
        notes_.push_back((isOver_ ? "over: " : "stands still: ") + look());
        link().battleOver();
        return notes_;
    }

 private:
    /// No request gets through then. The game's time goes as slowly as the server's.
    bool isCutOff() {
        if (fate_ != Fate::IsCutOff || notes_.size() < cutAfter_) return false;
        if (cut_ == Time::time_point()) {
            cut_ = Time::now();
            setenv("http_proxy", "http://127.0.0.1:1", 1);
        }
        const bool isOver = Time::now() > cut_ + std::chrono::seconds(3);
        if (isOver) unsetenv("http_proxy");
        return !isOver || !link().isConnected();
    }
    static void closeNotice() {
        auto* button = openPopups().back()->child<engine::Widget>("Button_ok");
        if (button && button->onClick) button->onClick(button);
    }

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

    /// What a player thinks leaves the battle's chance alone.
    static auto think(const auto& thought) {
        const auto engine = g_randomEngine;
        const int count = callCount;
        const auto result = thought();
        g_randomEngine = engine;
        callCount = count;
        return result;
    }

    void walk(BlockChar& hero) {
        ChainInput finger(*currentBoard());
        const Units way = think([&] { return hero.hasPath() ? std::exchange(hero.pathBlocks, {}) : Units{}; });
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
        const BoardCell* target = draw(4) ? think([&] { return hero->currentSkill->selectSkillTarget(); }) : nullptr;
        if (!target) target = hero->attackBoxMarkers[draw(hero->attackBoxMarkers.size())].cell;
        ChainInput(*currentBoard()).began(target->position);
    }

    static inline Duellist* player_ = nullptr;
    std::mt19937 chance_;
    const Fate fate_;
    const size_t cutAfter_ = 4 + chance_() % 12;  // notes
    Time::time_point cut_;
    Lines notes_;
    bool isOver_ = false;
};

}  // namespace duel
