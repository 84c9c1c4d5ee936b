#pragma once

#include <vector>

#include "Classes/Util/Button.h"
#include "engine/ui/ScrollView.h"

namespace RV {

/// Fills a scroll view from its top downwards. What it held before goes. Nothing happens without a view.
class RowFlow {
 public:
    explicit RowFlow(engine::Node* view, float top = 10);
    ~RowFlow();

    RowFlow& gap(float height) {
        used_ += height;
        return *this;
    }
    RowFlow& row(engine::Node* row);
    /// So many in a row, evenly spread.
    RowFlow& cells(const std::vector<engine::Node*>& cells, int columns, float gap = 20);

 private:
    void place(engine::Node* node, float x, float height);

    engine::ScrollView* const view_;
    float used_;
};

/// A row or a card of a scroll view that can be tapped. The view can still be dragged by it.
Button2* tappable(Node* row, Node* view, Callback onTap);

}  // namespace RV
