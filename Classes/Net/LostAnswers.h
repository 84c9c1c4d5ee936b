#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Classes/Net/Exchange.h"
#include "Classes/Net/UnsentResults.h"
#include "Classes/Util/Singleton.h"
#include "engine/time/Clock.h"

namespace RV::Http {

/// What the player asked for without getting an answer. The server may have done it or not.
/// Asked for once more it keeps its key, by which the server knows it: nothing is done, or paid, twice.
/// Before anything else is asked for or answered, the records are brought up to date. Results of battles are sent again
/// first, also by the next start of the game: a battle that the server has heard nothing of counts as lost.
class LostAnswers : public kx::Singleton<LostAnswers>, private engine::ActOwner {
 public:
    LostAnswers();

    /// For another account. What the one before has won waits for it.
    static void forget();

    void ask(const Order& order, const ResponseCallback& done);
    /// The same with the result of the latest battle, if it has not arrived.
    void sendResultAgain(const ResponseCallback& done);
    /// Not one that the server has refused: it would do so for ever.
    bool hasUnsentResult() { return results_.latest() != nullptr; }

 private:
    struct Doubt {
        Order order;
        std::string key;
        bool isRepeated = false;
        bool isOld = false;  // older than the records
    };
    struct Question {
        Doubt sent;
        ResponseCallback done;
    };

    std::string newKey();
    /// With the key that it had the last time.
    Doubt takeOut(const Order& order);
    void send(const Doubt& sent, const ResponseCallback& done);
    void remember(const Doubt& sent, const Answer& answer);
    /// Answers whether the server has judged the result of this key.
    bool settle(const std::string& key, const Answer& answer);

    engine::Act renew();
    engine::Act deliverResults();
    engine::Act askAgain();
    engine::Act readBelongings();

    std::vector<Doubt> doubts_;
    UnsentResults results_;
    std::vector<Question> repeated_;
    std::vector<std::function<void()>> waiting_;  // for the records
    unsigned start_;
    int count_ = 0;
};

}  // namespace RV::Http
