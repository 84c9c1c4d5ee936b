/*
 * Adds the makers of pictures, layouts and sounds to the engine's lists of sources; a second call
 * would add them again.
 */
#include "host/art/StandIns.h"

#include "engine/system/Audio.h"
#include "engine/view/Texture.h"
#include "host/art/Layouts.h"
#include "host/art/Pictures.h"
#include "host/art/Sounds.h"

namespace art {

void useStandIns() {
    engine::Textures::main().sources.push_back(drawFile);
    engine::Layouts::main().sources.push_back(layOut);
    engine::Audio::main().sources.push_back(makeSound);
}

}  // namespace art
