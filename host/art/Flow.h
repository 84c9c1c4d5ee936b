#pragma once

#include "host/art/Children.h"

namespace art {

/// Lays out the children of a node as the code asks for them by name: texts and pictures from the top downwards,
/// buttons along the bottom with their captions on them. Whatever the code has moved itself stays there.
class Flow {
 public:
    Flow(engine::Node& owner, Space space) : owner_(owner), space_(std::move(space)) {}

    /// Brings a child into being. Null for names that no layout has.
    engine::Node* add(std::string_view name);

 private:
    struct Item {
        engine::Weak<engine::Node> node;
        Zone zone;
        Size size;
        std::string subject;
        Vec2 place;
        int button = -1;  // for a caption: which item it stands on
    };

    struct Row {
        std::vector<Item*> items;
        Size size;
    };

    void addRibbon();
    void pair(int fresh);
    void join(Item& caption, int button);
    void arrange();
    std::vector<Row> rowsOf(Zone zone);
    void place(const std::vector<Row>& rows, float top, float bottom);
    static void put(Item& item, Vec2 place);

    engine::Node& owner_;
    Space space_;
    std::vector<Item> items_;
    bool hasTitle_ = false;
};

/// A node whose children come into being when somebody asks for them.
template <class Base>
class Growing : public Base {
 public:
    explicit Growing(Space space) : flow_(*this, std::move(space)) {}

 protected:
    engine::Node* missingPart(std::string_view name) override { return flow_.add(name); }

 private:
    Flow flow_;
};

}  // namespace art
