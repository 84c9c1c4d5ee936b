#pragma once

#include <string>

#include "Classes/Util/Button.h"
#include "engine/view/Label.h"

namespace kx {

// Each makes one node and adds it to the parent, `point` and `align` telling its place. Null when a picture of it is
// not to be had, or without a parent.

/// The system's font, for labels that name none.
constexpr const char* kSystemFont = "Ariel";

Node* addLayer(Node* parent, Vec2 point);
Node* addLayerColor(Node* parent, Color color, Size size, Vec2 point, int depth, Align align);
Sprite* addSprite(Node* parent, const std::string& file, Vec2 point, int depth, Align align);
Sprite* addSprite(Node* parent, Sprite* sprite, Vec2 point, int depth, Align align);
Sprite* addSpriteFrame(Node* parent, const std::string& frame, Vec2 point, int depth, Align align);
Label* addLabel(Node* parent, const std::string& text, TextStyle style, Vec2 point, int depth, Align align);

// Menu items swallow every touch on them. Without a pressed picture the normal one stays.
Widget* addMenu(Node* parent, const std::string& normal, const std::string& pressed, Vec2 point, Callback callback,
                int depth, Align align);
Widget* addMenuWithSprite(Node* parent, Node* normal, Node* pressed, Callback callback, Vec2 point, int depth,
                          Align align);
Widget* addMenuWithSpriteAndLabel(Node* parent, const std::string& normal, const std::string& pressed,
                                  const std::string& text, TextStyle style, Callback callback, Vec2 point, Align align);
Widget* addMenuWithColorLayer(Node* parent, Color color, Size size, Vec2 point, Callback callback, int depth,
                              Align align);
/// Shows A and B in turn, and the other one while pressed.
Widget* addToggle(Node* parent, const std::string& a, const std::string& b, Vec2 point, Callback callback, int depth,
                  Align align);
/// How much whatever waits below a popup is dimmed.
constexpr float kShade = 0.63f;
/// Dims the whole screen and keeps every touch from what lies below.
Widget* addBlackLayer(Node* parent, int depth, Callback callback = {}, float dim = kShade);
Button* addButton(Node* parent, const std::string& normal, const std::string& pressed, Callback onClick, Vec2 point,
                  int depth, Align align);
Button* addButtonWithPlist(Node* parent, const std::string& normal, const std::string& pressed, Callback onClick,
                           Vec2 point, int depth, Align align);
engine::Button* addUIButton(Node* parent, const std::string& normal, const std::string& pressed,
                            const std::string& disabled, Callback callback, Vec2 point);

}  // namespace kx
