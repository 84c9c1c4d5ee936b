#pragma once

#include <string>

#include "Classes/Util/Widgets.h"

/// What leads a new player, on any screen: the instructor, and a finger that points at the one thing to tap.
namespace RV {

/// Above the popups of a screen.
constexpr int kGuideDepth = 101;

/// What the instructor says. She may have a layout of her own for it; else she uses one for everything that is told
/// ("box_tuto_1_2") or for hints over a battle ("box_tuto_2_1").
struct Speech {
    std::string page;  // "tuto_pop_1_1"
    std::string key;   // of "Tutorial_Lang"
    std::string animation = "tuto_1_1";
    std::string box = "box_tuto_1_2";  // that her words stand in
    bool goalArrow = false;
    float delay = 0;  // between the tap and what comes next
    float dim = 0;
    std::string highlight = {};  // a layout that shows what she speaks of
    Vec2 pointsAt = {};          // from the middle of the screen, if she points at anything
    float lower = 0;             // than usual, so that her words don't cover that

    std::string layout() const;
    /// Writes her words and her name on the layout.
    void write(Node* popup) const;
};

/// What a tap on it does.
void press(Node* button);

/// Waits for a tap anywhere. Returns the holder of the popup.
Node* say(Node* parent, const Speech& speech, const Callback& next);

/// Looks of a guided tap. The defaults suit most buttons.
struct Pointer {
    float dim = 0;
    std::string highlight = "Node/tuto_guide_box_1.csb";
    std::string finger = "Node/tuto_guide_finger_2_1.csb";
};
/// Nothing on the screen can be tapped but the target, and that once: it then does what `onTap` says instead of its own
/// work. Nobody waits for a target that is not there or goes away: then `otherwise` is called. Returns the overlay.
Node* guideTap(Node* parent, Node* target, const Callback& onTap, const Callback& otherwise = {},
               const Pointer& pointer = {});

}  // namespace RV
