#pragma once

#include <string>

#include "Classes/Util/Widgets.h"

namespace kx {

/// A picture, or any ready node, to tap. A finger that moves on by more than 4 points is no tap, so that a list can be
/// dragged by its rows.
class Button : public Node {
 public:
    /// Null when the normal picture is not to be had.
    static Button* create(const std::string& normal, const std::string& pressed, Callback onClick,
                          bool swallowWhenOff = false);
    static Button* createWithPlist(const std::string& normal, const std::string& pressed, Callback onClick);
    /// Of three looks; only the normal one is needed.
    static Button* buttonWithSprite(Node* normal, Node* pressed, Node* off, Callback onClick,
                                    bool swallowWhenOff = false);
    /// Of a ready node, which stays as it is.
    static Button* create(Node* node, Callback onClick, bool swallowWhenOff = false);

    Button(Node* normal, Node* pressed, Node* off, Callback onClick, bool swallowWhenOff);

    void addClickEventListener(Callback callback) { onClick_ = std::move(callback); }
    /// Grows a little while pressed.
    void setUseTouchAni(bool use) { useTouchAni_ = use; }
    /// A finger that is lifted outside the view is no tap.
    void setUIScrollView(Node* view) { scrollView_ = view; }

    /// Switched off, it shows its off picture and takes no taps. What lies below gets the touch, unless it is
    /// swallowed.
    void setOn() { switchTo(true); }
    void setOff() { switchTo(false); }
    bool getOnOff() const { return isOn_; }

 private:
    enum class State { Released, Pressed, Outside };

    bool began(const Touch& touch);
    void moved(const Touch& touch);
    void ended(const Touch& touch);
    void switchTo(bool on);
    void show(State state);
    void showOnly(Node* look);

    Node *normal_, *pressed_, *off_;
    Callback onClick_;
    bool swallowWhenOff_;
    bool isOn_ = true, useTouchAni_ = false;
    State state_ = State::Released;
    int finger_ = 0;
    Weak<Node> scrollView_;
};

/// What rows and other ready nodes are wrapped in.
using Button2 = Button;

}  // namespace kx
