#pragma once

#include <functional>
#include <string>

#include "Classes/Util/Popup.h"

/// The popups that many screens share. They do nothing without a parent, and call back once they have closed.
namespace RV::UISupport {

void showConfirmPopup(Node* parent, const std::string& message, const Callback& callback);
// With `closeBack`, a tap beside the popup closes it too.
void showMsgPopup(Node* parent, const std::string& message, const Callback& callback, bool closeBack);
void showMovePopup(Node* parent, const std::string& message, const Callback& callback, bool closeBack);
void showDownloadMsgPopup(Node* parent, const std::string& message, const Callback& callback, bool closeBack);
/// What the server's error code means.
std::string errorText(int code);
void showErrorPopup(Node* parent, int code, const Callback& callback = {});

/// Asks for one line of text and hands it on before it closes, cut to `maxLength` characters; 0 is no limit.
void showInputPopup(Node* parent, const std::string& text, const std::function<void(const std::string&)>& callback,
                    int maxLength);

/// Terms and privacy, each with its box to tick. Unless it closes, it stays and the scene takes no more touches.
void showTermsAgree(Node* parent, bool closes, const Callback& callback);

/// A layout that explains something until a tap anywhere ends it.
struct TutoPopup {
    std::string layout, inAnimation, outAnimation;
    std::string arrowTarget;  // the child that an arrow points at
    bool goalArrow = false;
    float delay = 0;  // from its end to the callback
    float dim = 0;
};
/// Returns its holder, in which the layout is named "popup".
Node* showTutoPopup(Node* parent, const TutoPopup& tuto, const Callback& callback);

// The mark of a bad connection, on the running scene.
void showBadWifi();
void hideBadWifi();

/// The page that the setting "STORE_URL" names. Some hosts have none, or can't open it.
bool hasReviewPage();
void openReveiwPage();

}  // namespace RV::UISupport
