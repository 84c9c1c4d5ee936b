#include "Classes/App/App.h"

#include "Classes/Util/GraphicOption.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"

namespace RV {

void launch(const std::function<Scene*()>& firstScene) {
    Director::main().setDesignSize({640, 1136});

    // What was downloaded goes before what came with the program.
    Files& files = Files::main();
    for (const char* folder : {"Resources/", "Resources/table/", ""}) {
        files.addSearchPath(files.writablePath() + folder, true);
    }
    UISupport::initGraphicOption();
    if (Scene* scene = firstScene()) Director::main().replaceScene(scene);
}

}  // namespace RV
