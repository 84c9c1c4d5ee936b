#pragma once

#include <chrono>
#include <cstdlib>
#include <string>
#include <thread>

#include "Classes/InGame/Rules/Battle4Logic.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Server.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Popup.h"
#include "host/PollingSocket.h"
#include "tests/Util/Time.h"
#include "tests/server/LeaguePlayer.h"

namespace duel {

using Time = std::chrono::steady_clock;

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

/// A game without a window. It needs art.
class Duellist : LeaguePlayer {
 public:
    Duellist(unsigned seed, Fate fate) : LeaguePlayer(seed), fate_(fate) {
        player_ = this;
        engine::Host::main().makeSocket = [](auto onEvent) { return std::make_unique<FastSocket>(onEvent); };
        ServerScreens::battleLoading = [] { link().loadingDone(); };
        ServerScreens::battle = [] { player_->open(); };
    }

    Lines play() {
        stage().mode = StageMode::League;
        stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
        link().connectServer([](int) { link().matchStart(); });
        for (const auto latest = Time::now() + std::chrono::seconds(120); !isOver() && Time::now() < latest;) {
            letPass(0.1f);
            if (currentBoard() && currentBoard()->logic) act();
            if (notes_.size() > 4 && fate_ == Fate::Vanishes) return notes_;
            // The other one needs time, too. Whoever is cut off for long runs out of it.
            std::this_thread::sleep_for(isCutOff() ? std::chrono::milliseconds(10) : std::chrono::microseconds(500));
            if (!openPopups().empty() && !isOver()) director().input.keyReleased(engine::Key::Back);
        }
        if (!isOver()) notes_.push_back("stands still: " + look());
        letPassUntil([] { return !engine::isAwaitingHttp(); });  // the server has heard of it
        return notes_;
    }

 private:
    /// No request gets through then.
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
    /// The result is on show.
    static bool isOver() { return !openPopups().empty() && openPopups().back()->name == "ingame_result_info"; }

    static engine::Director& director() { return engine::Director::main(); }

    void open() {
        director().replaceScene(createInGameScene());
        currentBoard()->logic = std::make_unique<Noting<Battle4Logic>>(*currentBoard(), notes_);
    }

    static inline Duellist* player_ = nullptr;
    const Fate fate_;
    const size_t cutAfter_ = 4 + draw(12);  // notes
    Time::time_point cut_;
    Lines notes_;
};

}  // namespace duel
