#pragma once

#include <string>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Singleton.h"

namespace RV {

/// Where the servers are. The version check and the league's replies bring the addresses up to date.
struct ServerAddr : Singleton<ServerAddr> {
    ServerAddr();

    std::string address;  // of the game server
    std::string arena;    // of the real-time link
    std::string res;      // of the files to download
};

/// What the server last said about itself. The menus ask for it, tell the player and set it back.
struct ServerState : Singleton<ServerState> {
    static constexpr int kInService = 1;

    int serviceState = kInService;  // anything else is maintenance
    bool needResUpdate = false;
};

/// The screens that a server's message may open. Whoever has them enters them here. They replace the one on screen.
struct ServerScreens {
    static inline void (*start)() = [] {};      // the way into the game, from the version check on
    static inline void (*guildHome)() = [] {};  // for a player who may be without a guild
    static inline void (*leagueHome)() = [] {};
    static inline void (*battleLoading)() = [] {};  // of the stage and the sides that stand ready
    static inline void (*battle)() = [] {};         // through black
};

}  // namespace RV
