/*
 * Finds widgets in a loaded layout by path, then sets their text, size or tap. The text functions
 * all end in one that sets font and text together, and the button functions end in setCallback(),
 * so a change there reaches every caller. Rows of a scroll view are first laid downwards from the
 * top of the view, and then lifted together once their full height is known.
 */
#include "Classes/Util/Widgets.h"

#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "engine/system/Log.h"
#include "engine/ui/EditBox.h"

namespace kx {

namespace {

/// The names on the way to a node, to find it by.
std::string placeOf(const Node* node) {
    // Built from the node upwards, each name put before the rest. A node "b" in an unnamed node in
    // "a" gives "a/b".
    std::string place;
    for (; node; node = node->parent()) {
        if (!node->name.empty()) place = node->name + (place.empty() ? "" : "/") + place;
    }
    return place;
}

}  // namespace

Label* setTextOfChildNode(Node* node, const Path& path, const std::string& text) {
    Label* label = find<Label>(node, path);
    if (!label) return nullptr;
    // Only the font is replaced; size, colour and outline stay as the layout has them.
    TextStyle style = label->style();
    style.font = JsonTable::getLocalFontName();
    label->setStyle(style);
    label->setText(formatKwargs(text, {{"\\n", "\n"}}));
    return label;
}

Label* setTextOfChildNode(Node* node, const Path& path, int number) {
    return setTextOfChildNode(node, path, std::to_string(number));
}

Label* setTextWithUI(Node* node, const Path& path, const std::string& table, const std::string& key) {
    return setTextOfChildNode(node, path, localText(table, key));
}

std::string getChildStr(Node* node, const Path& path) {
    const Node* child = getChild(node, path);
    if (const auto* label = dynamic_cast<const Label*>(child)) return label->text();
    if (const auto* box = dynamic_cast<const EditBox*>(child)) return box->text();
    return {};
}

// With a width of 200 and a maximum of 120 the scale is 0.6, or 0.5 with the margin. The margin
// counts only once the text is too wide: at exactly 120 nothing changes. A label whose style sets
// a room is left alone.
void fit(Node* node, float width, float maxWidth, bool margin) {
    const auto* label = dynamic_cast<const Label*>(node);
    const bool fitsItself = label && label->style().room != Size{};
    if (fitsItself || width <= maxWidth) return;
    const float scale = (maxWidth - (margin ? 20 : 0)) / width;
    node->scale = {scale, scale};
}

void setLabels(Node* node, const std::string& table, std::initializer_list<LabelText> labels) {
    for (const LabelText& text : labels) {
        Label* label = setTextWithUI(node, text.path, table, text.key);
        if (label && text.width > 0) fit(label, label->size.width, text.width, text.margin);
    }
}

void setCallback(Widget* widget, Callback callback) {
    widget->onClick = {};
    // An empty callback leaves onClick empty, too. Wrapped in the lambda it would throw when
    // tapped.
    if (callback) widget->onClick = [callback = std::move(callback)](Widget*) { callback(); };
}

Widget* setCallbackOfUIButton(Node* node, const Path& path, Callback callback) {
    auto* widget = find<Widget>(node, path);
    if (widget) setCallback(widget, std::move(callback));
    // Without a layout there is nothing to find in it.
    if (!widget && node) logMissing("button " + path.names.back() + " in " + placeOf(node));
    return widget;
}

void bind(Node* node, std::initializer_list<ButtonCall> buttons) {
    for (const ButtonCall& button : buttons) setCallbackOfUIButton(node, button.path, button.callback);
}

void bindPresent(Node* node, std::initializer_list<ButtonCall> buttons) {
    for (const ButtonCall& button : buttons) {
        if (auto* widget = find<Widget>(node, button.path)) setCallback(widget, button.callback);
    }
}

// `bottom` is measured from the view's top as 0. A view of 400 with a bottom of -500 grows by 100,
// and each row rises by 100 to stay at the top of the taller content. Every call lifts the rows
// again, so call it once for each layout.
void arrangeScrollView(Node* node, float bottom) {
    auto* view = dynamic_cast<ScrollView*>(node);
    if (!view) return;
    const float growth = std::max(0.0f, -bottom - view->size.height);
    view->setInnerSize({view->size.width, view->size.height + growth});
    for (Node* row : view->inner->children()) row->position.y += growth;
}

// Rows are positioned by their middle. Two rows of 100 in a view of 150, with a gap of 10, go to y
// 90 and -20; the offset ends at 230, the content grows by 80, and they end up at 170 and 60, with
// a gap left below.
void layoutRows(ScrollView* view, const std::vector<Node*>& rows, float gap) {
    if (!view) return;
    float offset = gap;
    for (Node* row : rows) {
        const float height = row->fullBox().size.height;
        row->position = {view->size.width / 2, view->size.height - offset - height / 2};
        view->inner->add(row);
        offset += height + gap;
    }
    arrangeScrollView(view, -offset);
}

}  // namespace kx
