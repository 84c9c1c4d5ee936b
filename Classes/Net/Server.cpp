/*
 * Gives the game server's address its first value; the others start empty.
 */
#include "Classes/Net/Server.h"

namespace RV {

ServerAddr::ServerAddr() : address(TESSEL_SERVER) {}

}  // namespace RV
