/*
 * Shows a draggable list whose only scroll state is where its rows stand: height, bar and way back
 * are worked out from their positions. Drags, jumps and glides all go through `scroll`, which
 * shifts rows and linked nodes at their own rates and then updates the bar. After a drag or jump
 * an action named "scroll" lets the rows run out and draws them back into the view; a new touch
 * stops it.
 */
#include "Classes/Util/TableView.h"

#include <algorithm>

#include "engine/scene/Moves.h"
#include "engine/view/Clip.h"

namespace kx {

namespace {

constexpr float kSlowing = 3;  // points a tick, each tick

float topOf(const Node* row) {
    return row->position.y + row->size.height;
}

// Counts on an anchor at the piece's lower edge. The height is taken as at least 1, since an empty
// sprite would otherwise mean a division by 0.
void stretch(Sprite* piece, float bottom, float top) {
    piece->position.y = bottom;
    piece->scale.y = (top - bottom) / std::max(1.0f, piece->size.height);
}

// A missing frame gives an empty sprite, so the scroll bar can use its six pieces without asking
// for null.
Sprite* piece(const std::string& frame) {
    Sprite* sprite = Sprite::createFromFrame(frame);
    return sprite ? sprite : make<Sprite>();
}

/// Hands out a way in parts, so that others may move the same node meanwhile.
Act inParts(float way, float seconds, std::function<void(float)> step) {
    float gone = 0;
    co_await tween(seconds, linear, [&](float share) {
        // Only what has been added since the last step is handed out: with a way of 100, shares of
        // 0.25 and then 0.6 give steps of 25 and 35.
        step(way * share - gone);
        gone = way * share;
    });
}

void lift(Node* node, float way, float seconds) {
    node->run(inParts(way, seconds, [node](float part) { node->position.y += part; }));
}

}  // namespace

bool TableNode::touchEnded(const Touch& touch) {
    return Rect{{}, size}.contains(toLocal(touch.point));
}

ScrollView::ScrollView(const Names& names, float height)
    : trackTop_(add(piece(names[0]))),
      trackBottom_(add(piece(names[1]))),
      trackMiddle_(add(piece(names[2]))),
      thumbTop_(add(piece(names[3]))),
      thumbBottom_(add(piece(names[4]))),
      thumbMiddle_(add(piece(names[5]))) {
    size = {trackTop_->size.width, height};
    opacity = 0;
    for (Node* part : children()) {
        part->anchor = {0.5f, 0};
        part->position.x = size.width / 2;
    }
    trackTop_->position.y = height - thumbTop_->size.height;
    trackBottom_->position.y = thumbTop_->size.height - trackTop_->size.height;
    stretch(trackMiddle_, topOf(trackBottom_), trackTop_->position.y);
    // Contents exactly as high as the view make the thumb fill the bar until there are rows.
    updateBarPosition(height, height);
}

void ScrollView::updateBarPosition(float contentsHeight, float top) {
    if (contentsHeight <= 0) return;
    const float height = size.height, topEnd = thumbTop_->size.height, bottomEnd = thumbBottom_->size.height;
    // In a view of 200 with contents of 800 whose top is at 400, `scrolled` and `length` are both
    // 50, so the thumb reaches from 100 to 150. The limits below keep its ends on the bar while
    // the rows are pulled past an edge.
    const float scrolled = (top - height) / contentsHeight * height;
    const float length = std::min(height / contentsHeight, 1.0f) * height;
    thumbTop_->position.y = std::max(bottomEnd, std::min(height - topEnd - scrolled, height - topEnd));
    thumbBottom_->position.y = std::max(0.0f, std::min(height - length - scrolled, height - topEnd - bottomEnd));
    const float middle = topOf(thumbBottom_);
    // Leaves the middle at least 5 points high, however long the contents are.
    stretch(thumbMiddle_, middle, std::max(middle + 5, thumbTop_->position.y));
}

void ScrollView::fadeIn() {
    run(fadeTo(this, 255, 0.3f), "fade");
}

void ScrollView::fadeOut() {
    run(fadeTo(this, 0, 0.5f), "fade");
}

TableView::TableView(Size area) {
    size = area;
    Node* clip = add(make<ClipNode>(area));
    linked_ = clip->add(make());
    rows_ = clip->add(make());
    if (!_scrollBarNames[0].empty()) {
        bar_ = add(make<ScrollView>(_scrollBarNames, area.height));
        bar_->position.x = area.width - 10;
    }
    listen({.began = [this](const Touch& touch) { return began(touch); },
            .moved = [this](const Touch& touch) { moved(touch); },
            .ended = [this](const Touch& touch) { ended(touch); },
            .cancelled = [this](const Touch&) { letGo(); }});
}

// --- rows ---

std::vector<TableNode*> TableView::rows() const {
    std::vector<TableNode*> list;
    // The cast holds because only `push_back` fills `rows_`, and it takes nothing but table nodes.
    for (Node* row : rows_->children()) list.push_back(static_cast<TableNode*>(row));
    return list;
}

TableNode* TableView::childAtIndex(int index) const {
    return index >= 0 && index < childrenCount() ? rows()[static_cast<size_t>(index)] : nullptr;
}

float TableView::getHeight() const {
    float height = 0;
    for (const TableNode* row : rows()) height += row->size.height + gap_;
    // The loop counts a gap after the last row too. Two rows of 100 with a gap of 10 add up to
    // 220, and 210 remain.
    return std::max(0.0f, height - gap_);
}

void TableView::append(Node* list, Node* node) {
    const auto before = list->children();
    // A node goes below the last one of its own list: if that stands at 200, a gap of 10 and a
    // height of 80 put the new one at 110. The zero anchor makes `position` the lower left corner,
    // which `topOf` relies on.
    const float top = before.empty() ? size.height : before.back()->position.y - gap_;
    node->anchor = {};
    node->position = {0, top - node->size.height};
    list->add(node);
    updateScrollView();
}

void TableView::push_back(TableNode* row) {
    append(rows_, row);
}

void TableView::link(Node* node) {
    append(linked_, node);
}

void TableView::removeNode(TableNode* row) {
    row->remove();
    // The rows below keep their places until `rearrangeChildren` closes the hole.
    updateScrollView();
}

void TableView::removeNodeWithAnimation(TableNode* row) {
    const auto all = rows();
    for (auto below = std::find(all.begin(), all.end(), row) + 1; below < all.end(); ++below) {
        lift(*below, row->size.height + gap_, 0.3f);
    }
    // Scaling shrinks the row towards its lower edge, so it rises by its own height meanwhile and
    // folds up against its upper edge.
    lift(row, row->size.height, 0.3f);
    row->run(thenRemove(row, scaleTo(row, {row->scale.x, 0}, 0.3f)));
}

void TableView::clearAllcreate() {
    rows_->removeChildren();
}

void TableView::closeHoles(float seconds) {
    float way = 0, above = 0;
    for (TableNode* row : rows()) {
        // `way` adds up the holes passed so far, so each row rises by all those above it. If rows
        // of 100 without a gap stand at 200 and 0, the second rises by 100. The first stays,
        // having no row above to measure from, and overlapping rows aren't pushed apart.
        if (row != childAtFirst()) way += std::max(0.0f, above - gap_ - topOf(row));
        // Has to be read before the row moves, as holes are measured between the old places.
        above = row->position.y;
        if (seconds > 0) {
            lift(row, way, seconds);
        } else {
            row->position.y += way;
        }
    }
}

// --- scrolling ---

void TableView::scroll(float up) {
    for (Node* row : rows_->children()) row->position.y += up * rowRate_;
    for (Node* node : linked_->children()) node->position.y += up * linkedRate_;
    updateScrollView();
}

void TableView::updateScrollView() {
    if (bar_ && childAtFirst()) bar_->updateBarPosition(getHeight(), topOf(childAtFirst()));
}

void TableView::jump(float up) {
    // Without speed, settling only draws back what the jump has moved too far.
    velocity_ = 0;
    scroll(up);
    resetChildrenPosition();
}

void TableView::moveToContentTop(int index) {
    if (const TableNode* row = childAtIndex(index)) jump(size.height - topOf(row));
}

void TableView::moveToContentBot(int index) {
    if (const TableNode* row = childAtIndex(index)) jump(-row->position.y);
}

void TableView::nodeToTop(int index) {
    if (const TableNode* row = childAtIndex(index)) run(glide(size.height - topOf(row), 0.2f), "scroll");
}

void TableView::moveToPos(Vec2 point) {
    if (childAtFirst()) jump(-point.y - childAtFirst()->position.y);
}

bool TableView::began(const Touch& touch) {
    const Vec2 point = toLocal(touch.point);
    // A second finger is turned away while the first is down, or both would pull at `lastTouch_`.
    if (!scrolls_ || isTouching_ || !childAtFirst() || !Rect{{}, size}.contains(point)) return false;
    stop("scroll");
    isTouching_ = true;
    isMoved_ = false;
    lastTouch_ = point.y;
    velocity_ = 0;
    if (bar_) bar_->fadeIn();
    return true;
}

void TableView::moved(const Touch& touch) {
    const float y = toLocal(touch.point).y;
    velocity_ = y - lastTouch_;
    lastTouch_ = y;
    isMoved_ = true;
    scroll(velocity_);
}

void TableView::ended(const Touch& touch) {
    if (!isMoved_) {
        const auto all = rows();
        // Serves as a loop that ends at the first row to answer true.
        std::any_of(all.begin(), all.end(), [&](TableNode* row) { return row->touchEnded(touch); });
    }
    letGo();
}

void TableView::letGo() {
    isTouching_ = false;
    resetChildrenPosition();
}

void TableView::resetChildrenPosition() {
    if (settles_ && childAtFirst()) run(settle(), "scroll");
}

/// How far up the rows must go to fill the view again, a short list as far as it can.
float TableView::wayBack() const {
    if (!childAtFirst()) return 0;
    // In a view of 300, a list of 200 pulled up to a top of 320 gets -20 and returns to the upper
    // edge. A list of 500 with its top at 540 ends 40 above the lower edge and gets -40.
    const float down = size.height - topOf(childAtFirst()), bottom = childAtLast()->position.y;
    if (down > 0) return down;
    return bottom > 0 ? std::max(-bottom, down) : 0;
}

Act TableView::settle() {
    // Rows that already leave a part empty go straight back instead of running on.
    if (wayBack() != 0) velocity_ = 0;
    // Rows may be removed between two ticks, hence the check each time.
    while (velocity_ != 0 && childAtFirst()) {
        const float way = velocity_;
        const bool isPulledFar =
            topOf(childAtFirst()) < 0.8f * size.height || childAtLast()->position.y > 0.2f * size.height;
        // A speed of 10 moves the rows by 10, 7, 4 and 1 points and then ends. They may run past
        // an edge, but no further once a fifth of the view is empty.
        velocity_ = isPulledFar ? 0 : std::copysign(std::max(0.0f, std::abs(way) - kSlowing), way);
        scroll(way);
        co_await nextTick();
    }
    // Needed even when there is no way to go, because the end of the glide fades out the bar.
    co_await glide(wayBack(), 0.1f);
}

Act TableView::glide(float up, float seconds) {
    co_await inParts(up, seconds, [this](float part) { scroll(part); });
    if (bar_) bar_->fadeOut();
}

}  // namespace kx
