#include <csignal>
#include <cstdlib>
#include <iostream>

#include "engine/system/Files.h"
#include "host/server/Server.h"

/// tessel_server PORT ACCOUNTS [RESOURCES]: the game server alone, until it is interrupted.
int main(int count, char** arguments) {
    if (count < 3) {
        std::cerr << "Usage: tessel_server PORT ACCOUNTS [RESOURCES]\n"
                     "  ACCOUNTS is the file that keeps them, RESOURCES a folder of files for the game to download.\n";
        return EXIT_FAILURE;
    }
    sigset_t endings;
    sigemptyset(&endings);
    for (const int signal : {SIGINT, SIGTERM}) sigaddset(&endings, signal);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    engine::Files::main().addSearchPath(TESSEL_RESOURCES);
    try {
        const server::Server server(
            {.accounts = arguments[2], .port = std::atoi(arguments[1]), .resources = count > 3 ? arguments[3] : ""});
        std::cout << server.url() << std::endl;
        int signal = 0;
        sigwait(&endings, &signal);
        return EXIT_SUCCESS;
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << '\n';
        return EXIT_FAILURE;
    }
}
