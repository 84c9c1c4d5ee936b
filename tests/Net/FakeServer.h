#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/SocketIO.h"
#include "engine/scene/Director.h"
#include "engine/system/Host.h"

/// The battle server, as far as the link sees it. Events are named without their common prefix.
struct FakeServer {
    static inline const std::string kPrefix = "uzjqkrbji5fxctfrx/";
    using Said = std::pair<std::string, std::string>;

    FakeServer() {
        kx::SocketIO::release();
        RV::NetworkManager::instance.reset();  // another link may have taken its place
        engine::Host::main().makeSocket = [this](engine::SocketEvent onEvent) {
            tell_ = std::move(onEvent);
            return std::make_unique<Socket>(*this);
        };
    }
    ~FakeServer() {
        kx::SocketIO::disconnect();
        kx::SocketIO::release();
        RV::NetworkManager::instance.reset();
        engine::Host::main().makeSocket = {};
    }

    void raw(const std::string& event, const std::string& text = "") {
        isUp = event == "connect" || (isUp && event != "disconnect");
        tell_(event, text);
        engine::Director& director = engine::Director::main();
        director.isStopped() ? director.advance(0) : director.tick();
    }
    void tell(const std::string& event, const std::string& text = "{}") { raw(kPrefix + event, text); }
    /// The player is known, and nothing has been said since.
    void welcome() {
        raw("connect");
        tell("auth");
        said.clear();
    }
    /// Both players have loaded the battle, which stands ready, and see it.
    void openBattle() {
        const auto screen = std::exchange(RV::ServerScreens::battle, [] {});
        tell("loadingDone");
        RV::ServerScreens::battle = screen;
        tell("onEnterInGameScene");
    }
    /// What came under this name since the last look.
    std::vector<std::string> heard(const std::string& event) {
        std::vector<std::string> texts;
        std::erase_if(said, [&](const Said& one) {
            if (one.first != event) return false;
            texts.push_back(one.second);
            return true;
        });
        return texts;
    }

    std::vector<Said> said;
    bool isUp = false;

 private:
    struct Socket : engine::SocketClient {
        explicit Socket(FakeServer& server) : server(server) {}
        bool connect(const std::string&) override { return true; }
        bool isConnected() const override { return server.isUp; }
        void emit(const std::string& event, const std::string& data) override {
            server.said.emplace_back(event.substr(kPrefix.size()), data);
        }
        void disconnect() override { server.isUp = false; }
        FakeServer& server;
    };

    engine::SocketEvent tell_;
};
