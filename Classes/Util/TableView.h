#pragma once

#include <array>
#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"
#include "engine/view/Sprite.h"

namespace kx {

/// A row of a table view.
class TableNode : public Node {
 public:
    /// Answers whether a tap on the view was on this row.
    virtual bool touchEnded(const Touch& touch);
};

/// The scroll bar of a table view: a track, and a thumb that shows which part of the rows is in sight.
class ScrollView : public Node {
 public:
    /// Frames of a sheet: top, bottom and middle of the track, then of the thumb.
    using Names = std::array<std::string, 6>;

    /// As high as the view that it belongs to.
    ScrollView(const Names& names, float height);

    /// `top` is the upper edge of the contents in the view's space.
    void updateBarPosition(float contentsHeight, float top);
    void fadeIn();
    void fadeOut();

 private:
    Sprite *trackTop_, *trackBottom_, *trackMiddle_, *thumbTop_, *thumbBottom_, *thumbMiddle_;
};

/// A vertical list: rows stacked from the top, dragged with the finger, carried on by their speed, and drawn back when
/// they leave a part of the view empty. Linked nodes go along at a rate of their own.
class TableView : public Node {
 public:
    /// Set before a view is made, they give it a scroll bar.
    static inline ScrollView::Names _scrollBarNames;

    explicit TableView(Size area);

    void push_back(TableNode* row);
    void link(Node* node);
    void removeNode(TableNode* row);
    void removeNodeWithAnimation(TableNode* row);
    void clearAllcreate();

    int childrenCount() const { return static_cast<int>(rows().size()); }
    /// Null for an index without a row.
    TableNode* childAtIndex(int index) const;
    TableNode* childAtFirst() const { return childAtIndex(0); }
    TableNode* childAtLast() const { return childAtIndex(childrenCount() - 1); }
    /// Of all rows with their gaps.
    float getHeight() const;

    /// Closes the holes that removed rows have left.
    void rearrangeChildren() { closeHoles(0); }
    void rearrangeChildrenWithAnimation() { closeHoles(0.3f); }

    // Each brings one row to an edge of the view, as far as the rows reach.
    void moveToContentTop(int index);
    void moveToContentBot(int index);
    void nodeToTop(int index);  // gliding
    /// Brings the lower edge of the first row to this far below the view.
    void moveToPos(Vec2 point);

    void setGap(float gap) { gap_ = gap; }
    void setScrollState(bool scrolls) { scrolls_ = scrolls; }
    /// Whether the rows go on by themselves after a drag: by their speed, and back into place.
    void setResetPositionState(bool settles) { settles_ = settles; }
    void setScrollForceRate(float rate) { rowRate_ = rate; }

 private:
    std::vector<TableNode*> rows() const;
    void append(Node* list, Node* node);
    void closeHoles(float seconds);

    bool began(const Touch& touch);
    void moved(const Touch& touch);
    void ended(const Touch& touch);
    void letGo();

    void jump(float up);
    void scroll(float up);
    void updateScrollView();
    void resetChildrenPosition();
    float wayBack() const;
    Act settle();
    Act glide(float up, float seconds);

    Node *linked_, *rows_;
    ScrollView* bar_ = nullptr;
    float gap_ = 0, rowRate_ = 1, linkedRate_ = 1.5f;
    bool scrolls_ = true, settles_ = true;
    bool isTouching_ = false, isMoved_ = false;
    float lastTouch_ = 0;
    float velocity_ = 0;  // upward, in points a tick
};

}  // namespace kx
