/*
 * Arms a gimmick on the first call and queues it with the board; the flag keeps later calls from
 * queueing it twice.
 */
#include "Classes/InGame/Block/Gimic/ArmedGimic.h"

#include <utility>

#include "Classes/InGame/Board/Board.h"

namespace RV {

void ArmedGimic::activateBomb() {
    if (std::exchange(isActive_, true)) return;
    if (motions.contains("active")) motions["idle"] = motions["active"];
    playSoundFx("active");
    idle();
    currentBoard()->pushExplodeTarget(this);
}

}  // namespace RV
