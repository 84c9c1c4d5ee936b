#pragma once

#include <string>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"

namespace RV {

/// A banner that the home screen shows on entry.
struct FrontPopupInfo {
    std::string name;
    int popupId = 0;
    std::string link, scene;
    int slot = 0;

    void set(const JSON::Value& value) {
        Fields(value)("name", name)("popupid", popupId)("link", link)("scene", scene);
    }
};

}  // namespace RV
