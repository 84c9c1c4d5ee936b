#pragma once

#include <functional>

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"

namespace RV {

/// A bar filled from its left, in one of fifteen looks. A falling rate leaves a shadow of the old length that shrinks;
/// a rising one shows the new length as a shadow until the bar has grown into it.
class GaugeBar : public Node {
 public:
    /// Without a look there is nothing to see.
    static GaugeBar* create() { return make<GaugeBar>(); }
    /// Looks full until a rate is set.
    static GaugeBar* createWithType(int type);

    /// Another look at the same rate.
    void changeType(int type);
    /// Moves to a rate from 0 to 1. A look without a shadow for that direction jumps there and doesn't call back.
    void setRate(float rate);
    void setRateImmediately(float rate);
    /// Called once: when a moving change ends, or when `setRate` finds nothing to change.
    void setCallback(std::function<void()> callback) { callback_ = std::move(callback); }

 private:
    class Strip;

    void build(int type);
    Act approachRate(Weak<Strip> moving, Weak<Strip> shadow);
    void callBack();

    Strip *bar_ = nullptr, *fallShadow_ = nullptr, *riseShadow_ = nullptr;
    float rate_ = 0;
    float shownRate_ = 0;  // lags behind `rate_` while a change moves
    std::function<void()> callback_;
};

}  // namespace RV
