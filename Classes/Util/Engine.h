#pragma once

// The game calls the names of the engine and of `kx` without prefix. Where both have one (Button), or the C library has
// it too (random), the prefix stays.

namespace engine {}

namespace kx {
using namespace engine;
}

namespace RV {
using namespace engine;
using namespace kx;
}  // namespace RV
