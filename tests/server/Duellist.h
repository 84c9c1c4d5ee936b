#pragma once

#include <chrono>
#include <cstdlib>
#include <string>
#include <thread>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Rules/Battle4Logic.h"
#include "Classes/InGame/Stage/BattleBuilder.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Popup.h"
#include "engine/layout/Layout.h"
#include "host/PollingSocket.h"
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

/// A game without a window.
class Duellist : BattleView, LeaguePlayer {
 public:
    Duellist(unsigned seed, Fate fate) : LeaguePlayer(seed), fate_(fate) {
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
        currentBoard()->logic = std::make_unique<Noting<Battle4Logic>>(*currentBoard(), notes_);
        link().enterInGameScene();
    }
    void battleOver(const BattleGains&) override { isOver_ = true; }

    static inline Duellist* player_ = nullptr;
    const Fate fate_;
    const size_t cutAfter_ = 4 + draw(12);  // notes
    Time::time_point cut_;
    Lines notes_;
    bool isOver_ = false;
};

}  // namespace duel
