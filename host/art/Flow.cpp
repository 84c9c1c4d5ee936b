/*
 * Arranges the children of a node anew when one is added by name. add() makes the child; unless
 * the layout has a fixed place for it, the child joins items_, pair() may tie a caption to its
 * button, and arrange() works out places for the whole list. Upwards is positive here, so rows are
 * placed by counting down from the top. Item numbers stay valid as items_ grows, but the pointers
 * in a Row last only until the next push.
 */
#include "host/art/Flow.h"

#include "engine/view/Label.h"
#include "engine/view/Sprite.h"
#include "host/art/Places.h"

namespace art {

namespace {

constexpr float kGap = 10, kTitle = 84, kAbove = 34;  // the title's ribbon reaches over the edge

template <class Rows>
float heightOf(const Rows& rows) {
    float height = 0;
    for (const auto& row : rows) height += row.size.height;
    return height;
}

}  // namespace

engine::Node* Flow::add(std::string_view name) {
    Child child = makeChild(name, space_);
    if (!child.node) return nullptr;
    owner_.add(child.node, child.z);
    if (const auto place = placeOf(space_.layout, name)) {
        child.node->position = *place;
        if (dynamic_cast<engine::Button*>(child.node)) child.node->removeChildren();
        return child.node;
    }
    // There is room for one title; a second becomes an ordinary line.
    if (child.zone == Zone::Title && hasTitle_) child.zone = Zone::Lines;
    if (child.zone == Zone::Title) addRibbon();
    items_.push_back({child.node, child.zone, child.size, child.subject, {}});
    pair(static_cast<int>(items_.size()) - 1);
    arrange();
    return child.node;
}

void Flow::addRibbon() {
    hasTitle_ = true;
    auto* ribbon = owner_.add(engine::make<engine::Sprite>(engine::Textures::main().load("ribbon.png")));
    // This is the middle of the title's rows as well: they run from 34 above the edge to 50 below
    // it, so both centre 8 below.
    ribbon->position = {space_.area.centre().x, space_.area.top() - kTitle / 2 + kAbove};
}

/// Finds the button of a caption or the caption of a button, whichever came first.
void Flow::pair(int fresh) {
    const auto isText = [this](int i) { return dynamic_cast<engine::Label*>(items_[i].node.get()) != nullptr; };
    const auto isButton = [this](int i) { return dynamic_cast<engine::Button*>(items_[i].node.get()) != nullptr; };
    for (int other = 0; other < fresh; ++other) {
        const std::string &one = items_[other].subject, &two = items_[fresh].subject;
        // Some names have letters in the wrong order.
        if (one.empty() || !std::is_permutation(one.begin(), one.end(), two.begin(), two.end())) continue;
        // Where a test fails, the older item is taken instead, and the checks below then turn away
        // two captions or two buttons.
        const int text = isText(fresh) ? fresh : other, button = isButton(fresh) ? fresh : other;
        if (isText(text) && isButton(button) && items_[text].button < 0) return join(items_[text], button);
    }
}

void Flow::join(Item& caption, int button) {
    Item& below = items_[button];
    caption.button = button;
    auto& label = static_cast<engine::Label&>(*caption.node);
    engine::TextStyle style = letters(26, true);
    style.font = label.style().font;
    label.setStyle(style);
    below.node->removeChildren();
    if (below.zone != Zone::Corner) return;
    // A cross with a caption is a button like the others.
    showWide(static_cast<engine::Button&>(*below.node), below.subject);
    below.zone = Zone::Buttons;
    below.size = kWideButton;
}

void Flow::arrange() {
    const Rect& area = space_.area;
    const std::vector<Row> buttons = rowsOf(Zone::Buttons);
    const float top = area.top() - (hasTitle_ ? kTitle - kAbove : 0), bottom = area.bottom() + heightOf(buttons);
    place(rowsOf(Zone::Title), area.top() + kAbove, top);
    place(rowsOf(Zone::Lines), top, bottom);
    place(buttons, bottom, area.bottom());
    for (Item& item : items_) {
        if (item.zone == Zone::Corner) put(item, Vec2{area.right(), area.top()} + Vec2{4, 4});
        if (item.button < 0) continue;
        const Item& below = items_[item.button];
        // The buttons have their places by now, and join() takes a captioned one out of the
        // corner, so below.place is current.
        put(item, below.place + (below.size == kRoundButton ? kUnderButton : kOnButton));
    }
}

/// Fills rows from left to right.
std::vector<Flow::Row> Flow::rowsOf(Zone zone) {
    std::vector<Row> rows;
    for (Item& item : items_) {
        if (item.zone != zone || item.button >= 0) continue;
        // A row's width counts a gap after every item. In an area 430 wide, two items of 200 fit,
        // 210 + 200, but a third would need 620 and opens a new row.
        if (rows.empty() || rows.back().size.width + item.size.width > space_.area.size.width) rows.emplace_back();
        Row& row = rows.back();
        row.items.push_back(&item);
        row.size = {row.size.width + item.size.width + kGap, std::max(row.size.height, item.size.height + kGap)};
    }
    return rows;
}

/// Rows that need more room than there is move closer together.
void Flow::place(const std::vector<Row>& rows, float top, float bottom) {
    // Room for 200 and rows of 250 give 0.8: the spacing shrinks, the items keep their size. The
    // lower bound of 1 avoids dividing by zero when there are no rows.
    const float room = top - bottom, height = heightOf(rows), squeeze = std::min(1.0f, room / std::max(height, 1.0f));
    float y = space_.centred ? top - (room - height * squeeze) / 2 : top;
    for (const Row& row : rows) {
        float x = space_.area.centre().x - (row.size.width - kGap) / 2;
        for (Item* item : row.items) {
            put(*item, {x + item->size.width / 2, y - row.size.height * squeeze / 2});
            x += item->size.width + kGap;
        }
        y -= row.size.height * squeeze;
    }
}

void Flow::put(Item& item, Vec2 place) {
    // A node that no longer stands where it was last put has been moved by somebody else and is
    // left alone, but the new place is noted all the same, because captions are placed by it.
    if (item.node && item.node->position == item.place) item.node->position = place;
    item.place = place;
}

}  // namespace art
