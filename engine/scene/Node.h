#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/scene/Weak.h"
#include "engine/time/Clock.h"

namespace engine {

class Canvas;

/// A finger, or the mouse's left button, in the coordinates of the visible area.
struct Touch {
    int id = 0;
    Vec2 start, point;
};

/// `began` answers whether the touch is claimed; only then do the others hear of it.
/// A claimed touch still goes on to listeners below, unless this one swallows.
struct TouchListener {
    std::function<bool(const Touch&)> began;
    std::function<void(const Touch&)> moved, ended, cancelled;
    bool swallow = false;
    /// Below 0: asked before the whole scene, lowest first. 0: asked in the order of drawing, topmost first.
    int priority = 0;
};

enum class Key { Back, Other };
using KeyListener = std::function<void(Key)>;

/// A thing on screen with a place in its parent. Its parent owns it; see `make` for one that has no parent yet.
/// The origin of its own space is the lower left corner of its content.
class Node : public ActOwner, public Tracked {
 public:
    Node() { pauseActs(true); }
    ~Node() override;

    std::string name;
    int tag = 0;

    Vec2 position, scale{1, 1}, anchor, skew;
    float rotation = 0;  // clockwise, in degrees, as is `skew`
    Size size;
    bool visible = true;
    // Both apply to the children too.
    uint8_t opacity = 255;
    Color color;

    // --- tree ---
    /// Takes over a node without a parent. Children of one depth are drawn in the order of adding.
    template <class T>
    T* add(T* child, int z = 0) {
        adopt(child, z);
        return child;
    }
    /// Changes the parent without stopping any act.
    void moveTo(Node* parent, int z = 0);
    /// Takes the node out of the tree and stops its acts. It lives until the end of the tick, so that it may
    /// remove itself from inside its own callback.
    void remove();
    void removeChildren();

    Node* parent() const { return parent_; }
    /// The children as they stand now: the list stays good while they come and go.
    std::vector<Node*> children() const;
    /// The direct child of exactly this name, null when there is none.
    Node* child(std::string_view name) const;
    Node* childByTag(int tag) const;
    template <class T>
    T* child(std::string_view name) const {
        return dynamic_cast<T*>(child(name));
    }
    /// The same, but in a list it may also be a child of the content.
    Node* part(std::string_view name);
    template <class T>
    T* part(std::string_view name) {
        return dynamic_cast<T*>(part(name));
    }
    int z() const { return z_; }
    void setZ(int z);

    /// Whether it belongs to a scene that runs. Acts of other nodes wait.
    bool onStage() const { return onStage_; }

    // --- places ---
    Affine toParent() const;
    Affine toWorld() const;
    Vec2 toWorld(Vec2 local) const { return toWorld()(local); }
    Vec2 toLocal(Vec2 world) const { return toWorld().inverse()(world); }
    /// The content in the parent's space.
    Rect box() const;
    /// The content and all that is visible below it, in world space.
    Rect fullBox() const;

    // --- input ---
    void listen(TouchListener listener) {
        touchListeners_.push_back(std::make_shared<TouchListener>(std::move(listener)));
    }
    void listenKeys(KeyListener listener) {
        keyListeners_.push_back(std::make_shared<KeyListener>(std::move(listener)));
    }
    void removeListeners();
    /// Set to false, neither this node nor anything below it hears of touches and keys.
    bool takesInput = true;

    /// Draws this node and its children.
    void visit(Canvas& canvas);

 protected:
    /// Draws the content in the node's own space.
    virtual void draw(Canvas&) {}
    virtual void drawChildren(Canvas& canvas);
    virtual void onEnter() {}
    virtual void onExit() {}
    /// A scene change that brings this node has ended; one that takes it away begins.
    virtual void onShown() {}
    virtual void onLeaving() {}
    /// Whether a touch at this point of the world may go to the children.
    virtual bool letsTouchIn(Vec2) const { return true; }
    /// The part of this name that is no direct child.
    virtual Node* missingPart(std::string_view) { return nullptr; }

 private:
    friend class Director;
    friend class Input;

    void adopt(Node* child, int z);
    std::unique_ptr<Node> release(Node* child);
    void insert(std::unique_ptr<Node> child, int z);
    void setOnStage(bool onStage);
    void endActs();
    /// Calls a hook here, then on everything below.
    void tell(void (Node::*hook)());

    Node* parent_ = nullptr;
    std::vector<std::unique_ptr<Node>> children_;
    int z_ = 0;
    bool onStage_ = false;
    std::vector<std::shared_ptr<TouchListener>> touchListeners_;
    std::vector<std::shared_ptr<KeyListener>> keyListeners_;
};

/// Keeps a node that has no parent until the end of the tick.
void keepForThisTick(std::unique_ptr<Node> node);

/// A fresh node. Unless somebody adds it, it goes at the end of the tick.
template <class T = Node, class... Args>
T* make(Args&&... args) {
    auto node = std::make_unique<T>(std::forward<Args>(args)...);
    T* fresh = node.get();
    keepForThisTick(std::move(node));
    return fresh;
}

}  // namespace engine
