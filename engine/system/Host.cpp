/*
 * Holds the program's one Host, made on the first call.
 */
#include "engine/system/Host.h"

namespace engine {

Host& Host::main() {
    static Host instance;
    return instance;
}

}  // namespace engine
