#pragma once

#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

/// A place of the challenge hub that only tells about itself, and explains itself until the player has agreed once.
struct Feature {
    const char *screen, *notice, *name;  // `name` is the notice's
    const char* seen;                    // the setting that remembers the player's OK
    const char *title, *text;            // of "Popup_Lang"
};

class FeaturePage : public MainMenuScene {
 public:
    explicit FeaturePage(const Feature& feature) : feature_(feature) {}
    void init() override;

 protected:
    void onShown() override;

 private:
    const Feature feature_;
};

}  // namespace RV
