/*
 * Stacks nodes in a scroll view. The constructor empties the view, row and cells place nodes while
 * `used_` grows by what they take, and the destructor hands the total to arrangeScrollView and
 * jumps to the top. The layout is therefore finished only when the RowFlow goes out of scope.
 */
#include "Classes/Scene/Menu/RowFlow.h"

#include <algorithm>

#include "Classes/Util/Widgets.h"

namespace RV {

RowFlow::RowFlow(Node* view, float top) : view_(dynamic_cast<ScrollView*>(view)), used_(top) {
    if (!view_) return;
    view_->inner->removeChildren();
    view_->setInnerSize(view_->size);
}

RowFlow::~RowFlow() {
    arrangeScrollView(view_, -used_);
    if (view_) view_->jumpToTop();
}

RowFlow& RowFlow::row(Node* row) {
    if (!view_ || !row) return *this;
    const float height = row->fullBox().size.height;
    place(row, view_->size.width / 2, height);
    return gap(height);
}

// The last cell of a line gives the line's height, so cells side by side should be equally tall.
// None may be null, and `columns` must be above 0. In a view 600 wide, three columns have their
// middles at 100, 300 and 500, and a fourth cell starts the next line at 100.
RowFlow& RowFlow::cells(const std::vector<Node*>& cells, int columns, float space) {
    if (!view_) return *this;
    const float width = view_->size.width / static_cast<float>(columns);
    for (size_t i = 0; i < cells.size(); ++i) {
        const float height = cells[i]->fullBox().size.height;
        const auto column = static_cast<float>(i % columns);
        place(cells[i], (column + 0.5f) * width, height);
        if (i % columns == static_cast<size_t>(columns) - 1 || i + 1 == cells.size()) gap(height + space);
    }
    return *this;
}

void RowFlow::place(Node* node, float x, float height) {
    view_->inner->add(node);
    // Rows are built around their origin or from it: the middle of what they show counts.
    node->position = {};
    const Rect shown = node->fullBox();
    // How far the visible middle lies from the node's own origin. fullBox is in world coordinates,
    // so the node must already be in the view and at zero.
    const Vec2 middle = shown.origin + Vec2(shown.size) * 0.5f - view_->inner->toWorld({});
    // In a view 600 high with 10 used, a row of 100 gets its middle at 540 and the next one at
    // 440. Rows beyond the view's height get negative positions.
    node->position = Vec2{x, view_->size.height - used_ - height / 2} - middle;
}

Button2* tappable(Node* row, Node* view, Callback onTap) {
    Button2* button = Button2::create(row, std::move(onTap));
    button->setUseTouchAni(true);
    button->setUIScrollView(view);
    return button;
}

}  // namespace RV
