/*
 * Keeps one socket client, which the host makes on the first connect, and one table of handlers by
 * event name. Events travel from the client's callback to the main thread and look up their
 * handler only there, so one still waiting when the handlers are cleared is dropped, unless its
 * event has a new handler by then.
 */
#include "Classes/Util/SocketIO.h"

#include <map>
#include <memory>
#include <utility>

#include "engine/scene/Director.h"
#include "engine/system/Host.h"

namespace kx {

using engine::Director;
using engine::Host;

namespace {

struct Link {
    std::unique_ptr<engine::SocketClient> client;
    std::map<std::string, SocketIO::Handler> handlers;
};

Link& link() {
    // The client's threads hand their events to the director, which therefore has to outlive it.
    Director::main();
    static Link instance;
    return instance;
}

void handle(const std::string& event, const std::string& data) {
    const auto place = link().handlers.find(event);
    if (place == link().handlers.end()) return;
    // The handler may end the connection, and itself with it.
    const SocketIO::Handler handler = place->second;
    handler(data);
}

}  // namespace

bool SocketIO::connect(const std::string& url) {
    auto& client = link().client;
    if (!client && Host::main().makeSocket) {
        client = Host::main().makeSocket([](const std::string& event, const std::string& data) {
            // Captured as copies, since the references may be gone by the time the main thread
            // gets here.
            Director::main().runOnMainThread([event, data] { handle(event, data); });
        });
    }
    return client && client->connect(url);
}

bool SocketIO::isConnected() {
    return link().client && link().client->isConnected();
}

void SocketIO::emit(const std::string& event, const std::string& data) {
    if (link().client) link().client->emit(event, data);
}

void SocketIO::on(const std::string& event, Handler handler) {
    link().handlers.try_emplace(event, std::move(handler));
}

void SocketIO::disconnect() {
    link().handlers.clear();
    if (link().client) link().client->disconnect();
}

void SocketIO::release() {
    // The handlers stay, so a client made later still reaches them.
    link().client.reset();
}

}  // namespace kx
