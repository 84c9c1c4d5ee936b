#pragma once

#include <memory>

namespace engine {

/// Base of whatever others remember across time. Copies are things of their own.
class Tracked {
 public:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }

 protected:
    ~Tracked() = default;

 private:
    template <class T>
    friend class Weak;
    struct Life {};
    mutable std::shared_ptr<Life> life_;
};

/// A pointer that reads as null once its target is gone.
template <class T>
class Weak {
 public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* target) : target_(target) {
        if (!target) return;
        const Tracked& tracked = *target;
        if (!tracked.life_) tracked.life_ = std::make_shared<Tracked::Life>();
        life_ = tracked.life_;
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Weak(const Weak<U>& other) : Weak(other.get()) {}

    T* get() const { return life_.expired() ? nullptr : target_; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get() != nullptr; }
    operator T*() const { return get(); }

 private:
    T* target_ = nullptr;
    std::weak_ptr<Tracked::Life> life_;
};

}  // namespace engine
