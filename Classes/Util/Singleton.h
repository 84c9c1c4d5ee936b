#pragma once

#include <memory>

namespace kx {

/// One shared instance of a type, made on first use. Resetting `instance` drops it; the next use makes a fresh one.
template <class T>
struct Singleton {
    inline static std::shared_ptr<T> instance;

    static T* getInstance() {
        if (!instance) instance = std::make_shared<T>();
        return instance.get();
    }
};

}  // namespace kx
