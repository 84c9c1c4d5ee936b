#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Stage/Stage.h"

namespace RV {

/// Passes.
void BlockChar::attackForAI() {
    currentBoard()->realign();
}

}  // namespace RV
