#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <vector>

#include "Classes/Util/Nodes.h"
#include "engine/ui/ScrollView.h"
#include "engine/view/Label.h"

namespace kx {

// What screens do with the widgets of their layouts. A widget that the layout lacks is skipped.

using Callback = std::function<void()>;

/// Sets the text in the player's font. A backslash and an n in it break the line.
Label* setTextOfChildNode(Node* node, const Path& path, const std::string& text);
Label* setTextOfChildNode(Node* node, const Path& path, int number);
/// The text of a language table.
Label* setTextWithUI(Node* node, const Path& path, const std::string& table, const std::string& key);
/// The text of a label or of an edit box.
std::string getChildStr(Node* node, const Path& path);

/// Scales a node down until something of this width in it fits, and by 20 points more with a margin.
void fit(Node* node, float width, float maxWidth, bool margin);

struct LabelText {
    Path path;
    std::string key;
    float width = 0;  // to fit the text to; 0 leaves it as it is
    bool margin = false;
};
void setLabels(Node* node, const std::string& table, std::initializer_list<LabelText> labels);

/// What a tap does from now on.
void setCallback(Widget* widget, Callback callback);
/// One that the layout lacks is logged: somebody wants to tap it.
Widget* setCallbackOfUIButton(Node* node, const Path& path, Callback callback);

struct ButtonCall {
    Path path;
    Callback callback;
};
void bind(Node* node, std::initializer_list<ButtonCall> buttons);
/// For code that several layouts share: binds those of the buttons that this one has.
void bindPresent(Node* node, std::initializer_list<ButtonCall> buttons);

/// Grows the content of a scroll view down to `bottom`, the lowest y of rows that were laid out from the view's top.
void arrangeScrollView(Node* node, float bottom);
/// Fills a scroll view with rows, one below the other.
void layoutRows(ScrollView* view, const std::vector<Node*>& rows, float gap = 10);

}  // namespace kx
