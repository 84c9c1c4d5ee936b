/*
 * Runs the HTTP server on the loopback address and lets the operations of the other parts answer
 * its requests. A request goes through answer, which finds the account by its session inside
 * store.change, then through doOnce, which gives the kept reply when the request is a repeat.
 * Parts holds the store, the matches and the listening thread; its constructor returns once the
 * server is running, and its destructor stops them in turn.
 */
#include "host/server/Server.h"

#include <httplib.h>

#include <stdexcept>
#include <thread>

#include "engine/system/Log.h"
#include "host/server/Battles.h"
#include "host/server/Call.h"
#include "host/server/GuildChat.h"
#include "host/server/Matches.h"
#include "host/server/Players.h"
#include "host/server/Residents.h"
#include "host/server/Resources.h"
#include "host/server/Store.h"

namespace server {

namespace {

constexpr const char* kHost = "127.0.0.1";

/// Who has missed the answer to a change asks with the same key, and only gets the answer.
Json doOnce(const Call& call, Operation operation, const std::string& key) {
    constexpr size_t kAtOnce = 8;  // more requests are never on their way
    // Operations of the entrance come with a null account, which has no place to keep answers.
    if (key.empty() || call.me.is_null()) return operation(call);
    // Only the key is compared, not the path, so a game needs a new key for each new change.
    for (const Json& answer : call.me["answers"]) {
        if (answer["key"] == key) return answer["reply"];
    }
    // The copy tells whether the operation has changed anything. Replies that only read aren't
    // kept, and an operation that throws leaves no answer, so its key can be tried again.
    const Json before = call.world;
    Json reply = operation(call);
    if (call.world == before) return reply;
    Json& answers = call.me["answers"];
    answers.push_back({{"key", key}, {"reply", reply}});
    if (answers.size() > kAtOnce) answers.erase(0);
    return reply;
}

/// The HTTP library would let several servers share one, and spread the requests over them.
void ownPort(socket_t socket) {
    const int yes = 1;  // also right after the server before
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
}

}  // namespace

struct Server::Parts {
    explicit Parts(const Setup& setup) : store(setup.accounts, newWorld()), matches(store, setup.patience) {
        // Comes first, so that the two changes after it find the template's top-level fields in
        // stored accounts.
        store.change(completePlayers);
        store.change([&](Json& world) { excuseEverybody(world, setup.endsWithGame); });
        store.change(withdrawInvitations);
        for (const auto& [path, operation] : kEntrance) answer(path, operation, false);
        for (const Operations* part : {&kAccount, &kAdventure, &kItems, &kMail, &kMissions, &kHeroes, &kRunes, &kSpells,
                                       &kShop, &kLeague, &kSeasons, &kBattles, &kRanking, &kGuild, &kGuildChat}) {
            for (const auto& [path, operation] : *part) answer(RV::kGamePath + path, operation, true);
        }
        mountResources(http, setup.resources);
        matches.mount(http);

        // Every player on the real-time link keeps some threads waiting.
        http.new_task_queue = [] { return new httplib::ThreadPool(32); };
        http.set_tcp_nodelay(true);
        http.set_payload_max_length(SocketServer::kLongestBody);
        http.set_keep_alive_max_count(1);  // an idle connection would hold up the end
        // The socket is made while binding, so this has to be set before.
        http.set_socket_options(ownPort);
        const int port = setup.port == 0                        ? http.bind_to_any_port(kHost)
                         : http.bind_to_port(kHost, setup.port) ? setup.port
                                                                : -1;
        if (port < 0) throw std::runtime_error("The server can't have port " + std::to_string(setup.port));
        url = "http://" + std::string(kHost) + ":" + std::to_string(port);
        thread = std::thread([this] { http.listen_after_bind(); });
        while (!http.is_running()) std::this_thread::yield();
    }
    ~Parts() {
        matches.stop();
        // listen_after_bind returns only after this, so join has to come last.
        http.stop();
        thread.join();
    }

    void answer(const std::string& path, Operation operation, bool needsSession) {
        // The handler outlives this call, so path, operation and needsSession are copied into it.
        http.Post(path, [=, this](const httplib::Request& request, httplib::Response& response) {
            // Of a parameter sent twice, the map keeps the first.
            const std::map<std::string, std::string> form(request.params.begin(), request.params.end());
            try {
                Json reply;
                store.change([&](Json& world) {
                    Json nobody;
                    Json* me = needsSession ? findSession(world, request.get_param_value("sessionKey")) : &nobody;
                    require(me, Refusal::SessionEnded);
                    reply = doOnce({world, *me, form, url}, operation, request.get_header_value("Idempotency-Key"));
                });
                response.set_content(reply.dump(), "application/json");
            } catch (Refusal refusal) {
                refuse(response, refusal);
            } catch (const Json::exception& failure) {
                // Json's exceptions are std::exceptions too, so this catch has to stand before the
                // general one.
                engine::logLine("Server: " + path + " can't read a request: " + failure.what());
                refuse(response, Refusal::Unknown);  // nor would it the next time
            } catch (const std::exception& failure) {
                engine::logLine("Server: " + path + " failed: " + failure.what());
                response.status = 500;  // no code: nothing has been judged, so the game asks again
            }
        });
    }
    static void refuse(httplib::Response& response, Refusal why) {
        response.status = 400;
        response.set_content(std::to_string(why), "text/plain");
    }

    // Members are made in this order and destroyed in reverse: matches needs the store, and http
    // has to go before the store that its handlers use.
    Store store;
    Matches matches;
    std::string url;
    httplib::Server http;
    std::thread thread;
};

Server::Server(const Setup& setup) : parts_(std::make_unique<Parts>(setup)) {}

// Stands here because the unique_ptr needs the whole of Parts to delete it.
Server::~Server() = default;

const std::string& Server::url() const {
    return parts_->url;
}

void Server::change(const std::function<void(Json&)>& work) {
    parts_->store.change(work);
}

}  // namespace server
