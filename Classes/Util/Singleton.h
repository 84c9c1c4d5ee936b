#pragma once

#include <memory>
#include <vector>

namespace kx {

/// One for each type that has been made, and drops it.
inline auto& singletonResets() {
    static std::vector<void (*)()> resets;
    return resets;
}

/// One shared instance of a type, made on first use. Resetting `instance` drops it; the next use makes a fresh one.
template <class T>
struct Singleton {
    inline static std::shared_ptr<T> instance;

    static T* getInstance() {
        if (!instance) make();
        return instance.get();
    }

 private:
    static void make() {
        [[maybe_unused]] static const auto isKnown = singletonResets().emplace_back([] { instance.reset(); });
        instance = std::make_shared<T>();
    }
};

}  // namespace kx
