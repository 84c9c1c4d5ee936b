#pragma once

// The game calls the engine's names without prefix. `kx::` stays in sight where the game calls it: some of its names
// are the engine's or the C library's own (Button, random).

namespace engine {}

namespace kx {
using namespace engine;
}

namespace RV {
using namespace engine;
}
