/*
 * Takes a helper off the board, showing its end first, while its cell is still known.
 */
#include "Classes/InGame/Block/Hero/27.Juliana/HeroJulianaMini.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"

namespace RV {

void HeroJulianaMini::leave() {
    if (const BoardCell* here = getCellOrPrevCell()) showStrike("common_fx_01/dead_minion", *here);
    vanish();
}

}  // namespace RV
