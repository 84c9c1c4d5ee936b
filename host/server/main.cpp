/*
 * Runs the game server from the command line: it prints the URL, sleeps until SIGINT or SIGTERM,
 * and ends with the server's destructor.
 */
#include <csignal>
#include <iostream>

#include "engine/system/Files.h"
#include "host/Options.h"
#include "host/server/Server.h"

/// tessel_server PORT ACCOUNTS [RESOURCES]: the game server alone, until it is interrupted.
int main(int count, char** arguments) {
    const auto port = count < 3 ? std::nullopt : readPort(arguments[1]);
    if (!port) {
        std::cerr << "Usage: tessel_server PORT ACCOUNTS [RESOURCES]\n"
                     "  PORT goes up to 65535, and 0 takes any free one.\n"
                     "  ACCOUNTS is the file that keeps them, RESOURCES a folder of files for the game to download.\n";
        return EXIT_FAILURE;
    }
    sigset_t endings;
    sigemptyset(&endings);
    for (const int signal : {SIGINT, SIGTERM}) sigaddset(&endings, signal);
    // Blocked before the server exists, because its threads inherit this mask. Otherwise a signal
    // could end the process in one of them instead of waking sigwait().
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    // Has to precede the server, which reads the game's tables through it.
    engine::Files::main().addSearchPath(TESSEL_RESOURCES);
    try {
        const server::Server server(
            {.accounts = arguments[2], .port = *port, .resources = count > 3 ? arguments[3] : ""});
        std::cout << server.url() << std::endl;
        int signal = 0;
        sigwait(&endings, &signal);
        return EXIT_SUCCESS;
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << '\n';
        return EXIT_FAILURE;
    }
}
