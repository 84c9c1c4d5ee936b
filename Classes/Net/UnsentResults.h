#pragma once

#include <string>
#include <vector>

#include "Classes/Net/Exchange.h"

namespace RV::Http {

/// The result of a battle that the server has yet to hear of.
struct UnsentResult {
    Order order;
    std::string key;      // by which the server knows it when it comes again
    std::string account;  // whose it is
    bool isOnItsWay = false;
};

/// They outlive the game, and go in the order in which the battles ended. Of accounts that don't play now nothing is
/// seen here.
class UnsentResults {
 public:
    UnsentResults();
    /// Of a time when a device kept only its latest one, without a name: it is not the next account's.
    static void forgetUnnamed();

    /// Before it goes. Returns its key: the one that it had the last time, or else this one.
    std::string take(const Order& result, const std::string& newKey);
    /// It has not arrived.
    void putBack(const std::string& key);
    /// The server has judged it.
    void remove(const std::string& key);

    /// Null when none waits for another try.
    UnsentResult* oldest();
    UnsentResult* latest();

 private:
    void store() const;

    std::vector<UnsentResult> results_;
};

}  // namespace RV::Http
