/*
 * Builds the nodes a screen is made of and hangs them on a parent. The public functions first turn
 * their file names, colours or ready nodes into a node, then nearly all pass through place, which
 * aligns the node and adds it. Tappable items take a step more: placeItem wraps one or two looks
 * in a MenuItem or Toggle and sets the callback before placing it. A null from any stage is handed
 * on, so callers test only the result.
 */
#include "Classes/Util/Builders.h"

#include <utility>

#include "engine/scene/Director.h"

namespace kx {

namespace {

/// A tappable node that shows one of two others, depending on whether a finger rests on it.
class MenuItem : public Widget {
 public:
    // The item takes its size from the normal look, and both looks are moved to its lower left
    // corner so that they cover the same area. The last call hides the pressed look; it names its
    // class because a constructor does not reach overrides of derived classes.
    MenuItem(Node* normal, Node* pressed) : normal_(add(normal)), pressed_(pressed ? add(pressed) : nullptr) {
        size = normal->size;
        for (Node* look : children()) {
            look->anchor = {};
            look->position = {};
        }
        MenuItem::showPressed(false);
    }

 protected:
    void showPressed(bool pressed) override {
        // With a single look there is nothing to swap, and the normal one must stay visible.
        if (!pressed_) return;
        normal_->visible = !pressed;
        pressed_->visible = pressed;
    }

    Node *normal_, *pressed_;
};

// Keeps no flag for its state: the two pointers trade places on each click, so normal_ is
// whichever picture is current.
class Toggle : public MenuItem {
    using MenuItem::MenuItem;

    void click() override {
        // With A resting and B under the finger, the swap makes B the resting look and A the
        // pressed one. It comes before the base click, so the new picture is already up when that
        // runs.
        std::swap(normal_, pressed_);
        showPressed(false);
        MenuItem::click();
    }
};

// A template, so that callers get back the type they passed in and need no cast.
template <class T>
T* place(Node* parent, T* node, Vec2 point, int depth, Align align) {
    if (!parent || !node) return nullptr;
    setAnchorAlignment(node, align, point);
    return parent->add(node, depth);
}

template <class Item = MenuItem>
Widget* placeItem(Node* parent, Node* normal, Node* pressed, Callback callback, Vec2 point, int depth, Align align) {
    // Checked before the item is made, because the MenuItem constructor reads the size of the
    // normal look.
    if (!normal) return nullptr;
    Widget* item = make<Item>(normal, pressed);
    setCallback(item, std::move(callback));
    return place(parent, item, point, depth, align);
}

// An empty name means that no picture is wanted, which is how a menu goes without a pressed one.
Sprite* spriteOf(const std::string& file) {
    return file.empty() ? nullptr : Sprite::create(file);
}

}  // namespace

Node* addLayer(Node* parent, Vec2 point) {
    return place(parent, make(), point, 0, Align::Centre);
}

Node* addLayerColor(Node* parent, Color color, Size size, Vec2 point, int depth, Align align) {
    return place(parent, make<ColorLayer>(color, size), point, depth, align);
}

Sprite* addSprite(Node* parent, const std::string& file, Vec2 point, int depth, Align align) {
    return place(parent, spriteOf(file), point, depth, align);
}

Sprite* addSprite(Node* parent, Sprite* sprite, Vec2 point, int depth, Align align) {
    return place(parent, sprite, point, depth, align);
}

Sprite* addSpriteFrame(Node* parent, const std::string& frame, Vec2 point, int depth, Align align) {
    return place(parent, Sprite::createFromFrame(frame), point, depth, align);
}

Label* addLabel(Node* parent, const std::string& text, TextStyle style, Vec2 point, int depth, Align align) {
    if (style.font.empty()) style.font = kSystemFont;
    return place(parent, make<Label>(text, std::move(style)), point, depth, align);
}

Widget* addMenu(Node* parent, const std::string& normal, const std::string& pressed, Vec2 point, Callback callback,
                int depth, Align align) {
    return placeItem(parent, spriteOf(normal), spriteOf(pressed), std::move(callback), point, depth, align);
}

Widget* addMenuWithSprite(Node* parent, Node* normal, Node* pressed, Callback callback, Vec2 point, int depth,
                          Align align) {
    return placeItem(parent, normal, pressed, std::move(callback), point, depth, align);
}

Widget* addMenuWithSpriteAndLabel(Node* parent, const std::string& normal, const std::string& pressed,
                                  const std::string& text, TextStyle style, Callback callback, Vec2 point,
                                  Align align) {
    Widget* item = addMenu(parent, normal, pressed, point, std::move(callback), 0, align);
    // The point is in the item's own space: on an item of 200 by 80 the label is centred at 100,
    // 40. Depth 1 keeps it above the looks.
    if (item) addLabel(item, text, std::move(style), Vec2(item->size) * 0.5f, 1, Align::Centre);
    return item;
}

Widget* addMenuWithColorLayer(Node* parent, Color color, Size size, Vec2 point, Callback callback, int depth,
                              Align align) {
    // Having no pressed look, the layer does not change under a finger.
    return placeItem(parent, make<ColorLayer>(color, size), nullptr, std::move(callback), point, depth, align);
}

Widget* addToggle(Node* parent, const std::string& a, const std::string& b, Vec2 point, Callback callback, int depth,
                  Align align) {
    Node *first = spriteOf(a), *second = spriteOf(b);
    // Unlike in a plain menu item the second picture is required: after a click it becomes
    // normal_, which showPressed uses without a test.
    if (!first || !second) return nullptr;
    return placeItem<Toggle>(parent, first, second, std::move(callback), point, depth, align);
}

Widget* addBlackLayer(Node* parent, int depth, Callback callback, float dim) {
    // Dim runs from 0 to 1, and the fraction is dropped: 0.63 gives an alpha of 160. Values
    // outside that range do not fit the byte.
    const Color shade{0, 0, 0, static_cast<uint8_t>(dim * 255)};
    return addMenuWithColorLayer(parent, shade, Director::main().visibleArea().size, {}, std::move(callback), depth,
                                 Align::LeftBottom);
}

Button* addButton(Node* parent, const std::string& normal, const std::string& pressed, Callback onClick, Vec2 point,
                  int depth, Align align) {
    return place(parent, Button::create(normal, pressed, std::move(onClick)), point, depth, align);
}

Button* addButtonWithPlist(Node* parent, const std::string& normal, const std::string& pressed, Callback onClick,
                           Vec2 point, int depth, Align align) {
    return place(parent, Button::createWithPlist(normal, pressed, std::move(onClick)), point, depth, align);
}

engine::Button* addUIButton(Node* parent, const std::string& normal, const std::string& pressed,
                            const std::string& disabled, Callback callback, Vec2 point) {
    engine::Button* button = engine::Button::create(normal, pressed, disabled);
    if (!parent || !button) return nullptr;
    // This button gets only a position and keeps the anchor it was created with, as there is no
    // alignment to apply.
    button->position = point;
    setCallback(button, std::move(callback));
    return parent->add(button);
}

}  // namespace kx
