#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Scenes.h"

// Screens that are not there yet. Their buttons do nothing.

namespace RV {

Scene* createChallenge() {
    return nullptr;
}


}  // namespace RV
