#pragma once

#include <string>
#include <utility>
#include <vector>

#include "Classes/Util/Builders.h"
#include "Classes/Util/OnScreen.h"
#include "Classes/Util/Widgets.h"

namespace kx {

/// What a popup is made of. The defaults are what nearly all have in common.
struct PopupSpec {
    std::string layout;
    std::string name;  // an open popup of the same name is replaced; empty: the layout's name
    std::string close = "Button_cancel";
    std::string alsoClose = "Button_close_back";  // lies under the panel and all around it
    bool popIn = true;
    Callback onShown;  // after the pop-in, which a popup that replaces another one leaves out
    bool closeAnimated = true;
    Callback onClose;  // at the end of the closing animation; not called without one
    bool sound = true;
    float dim = kShade;
};

/// Opens a popup in the middle of the screen, over a dimmed layer that takes every touch. Returns the layout's root;
/// null without the layout.
Node* openPopup(Node* parent, const PopupSpec& spec);
Node* makePopup(Node* parent, const std::string& layout, const std::string& name, const std::string& close, bool popIn,
                Callback onShown, bool closeAnimated, Callback onClose, bool sound, float dim);

/// Makes a button of the popup close it. A popup closes once.
void closePopup(Node* popup, const Path& button, bool animated, const Callback& onClose, bool sound);
void closePopup(Node* popup, bool animated, bool sound);

/// What the back key closes, the newest last. Popups leave it as they begin to close or leave the screen.
std::vector<Weak<Node>>& openPopups();

/// Goes on once the player has closed the newest popup, whichever way. Where its button leads elsewhere, that is where
/// they go.
void onceRead(Node* screen, Callback next);

/// A message with one button.
Node* makeNoticePopup(Node* parent, const std::string& message, bool animated, Callback onClose, bool sound = true);
/// A guide over a screen that can still be used. Its button removes it.
Node* makeGuidePopup(Node* parent, const std::string& layout, const std::string& animation);

/// Dims everything below and takes its touches, with a looping animation in the middle.
Node* coverScreen(Node* parent, const std::string& layout, float dim, int depth);

// On the running scene, at most one of each. They go with the scene.

void blockAllInput();
void unblockAllInput();
void showLoadingBar(float dim = kShade);
/// For a screen that is about to be shown, too.
void showLoadingBar(float dim, Node* scene);
void hideLoadingBar();

/// Shows the loading indicator of a scene for one more answer. It goes with the last of them: call what this returns
/// when yours has come.
Callback awaitAnswer(Node* scene);
/// Shows the loading indicator until the reply of a request arrives, which it hands on unless the screen that asked has
/// gone.
auto whileLoading(Node* screen, auto onReply) {
    return [onAnswer = awaitAnswer(getTopParent(screen)),
            onReply = whileOnScreen(screen, std::move(onReply))](auto&&... reply) {
        onAnswer();
        onReply(std::forward<decltype(reply)>(reply)...);
    };
}

}  // namespace kx
