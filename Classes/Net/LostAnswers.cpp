#include "Classes/Net/LostAnswers.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <optional>
#include <random>
#include <utility>

#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Util/Protocol.h"
#include "engine/system/Settings.h"

namespace RV::Http {

namespace {

/// All that the player owns or has won.
const Request<>* const kBelongings[] = {&Req::Account::getInfo, &Req::Heroes::getList, &Req::Rune::getList,
                                        &Req::Spell::getList,   &Req::Item::get,       &Req::Adventure::list};

constexpr const char* kRenewal = "renew";

std::string sessionKey() {
    return Settings::main().getText("SESSIONKEY");
}

std::string userKey() {
    return Settings::main().getText("USERKEY");
}

/// The records are those of the account that plays now.
void takeFor(const std::string& account, const Answer& answer, const Folds& folds) {
    if (account == userKey()) take(answer, folds);
}

void transmit(const Order& order, const std::string& key, const std::function<void(const Answer&)>& done) {
    const auto onAnswer = [=, isQuestion = order.effect == Effect::None](const Answer& answer) {
        // Nothing is no answer to a question: it would empty the list that was asked for.
        if (isQuestion && answer.isEmpty) return done({kNoAnswer, true, {}});
        done(answer);
    };
    send(kGamePath + order.operation, makePostData(order.fields, true), key, onAnswer);
}

}  // namespace

LostAnswers::LostAnswers() : start_(std::random_device{}()) {}

void LostAnswers::forget() {
    UnsentResults::forgetUnnamed();
    instance.reset();
}

/// Never the same, not even after another start of the game.
std::string LostAnswers::newKey() {
    return std::to_string(start_) + '-' + std::to_string(++count_);
}

// --- what the player asks for ---

void LostAnswers::ask(const Order& order, const ResponseCallback& done) {
    const bool isSure = doubts_.empty() && !isRunning(kRenewal);
    const Doubt sent = takeOut(order);
    if (isSure && !results_.oldest()) return send(sent, done);
    if (sent.isRepeated) {
        repeated_.push_back({sent, done});
    } else {
        waiting_.push_back([=, this] { send(sent, done); });
    }
    if (!isRunning(kRenewal)) run(renew(), kRenewal);
}

LostAnswers::Doubt LostAnswers::takeOut(const Order& order) {
    if (order.effect == Effect::Result) return {order, results_.take(order, newKey())};
    const auto isSame = [&](const Doubt& doubt) {
        return doubt.order.operation == order.operation && doubt.order.fields == order.fields;
    };
    Doubt sent{order, newKey()};
    if (const auto last = std::ranges::find_if(doubts_, isSame); last != doubts_.end()) {
        sent.key = last->key;
        sent.isRepeated = true;
        doubts_.erase(last);
    }
    return sent;
}

void LostAnswers::sendResultAgain(const ResponseCallback& done) {
    const UnsentResult* last = results_.latest();
    if (!last) return done(0, {});  // it has arrived meanwhile
    ask(Order(last->order), done);
}

void LostAnswers::send(const Doubt& sent, const ResponseCallback& done) {
    transmit(sent.order, sent.key, [=, session = sessionKey(), account = userKey()](const Answer& answer) {
        if (account == userKey()) getInstance()->remember(sent, answer);
        // That a session has ended is told once, whatever was asked for in it or after it.
        const bool isKnown = session.empty() || session != sessionKey();
        if (answer.code != Refusal::SessionEnded || !isKnown) takeFor(account, answer, sent.order.folds);
        if (done) done(answer.code, answer.reply);
    });
}

void LostAnswers::remember(const Doubt& sent, const Answer& answer) {
    if (sent.order.effect == Effect::Result) {
        settle(sent.key, answer);
    } else if (sent.order.effect == Effect::Change) {
        // A refusal does not tell whether it was done the first time.
        if (answer.isLost || (answer.code != 0 && sent.isRepeated)) doubts_.push_back(sent);
    }
}

bool LostAnswers::settle(const std::string& key, const Answer& answer) {
    // Whoever has to log in or to update the game first sends it after that.
    const bool hasArrived =
        !answer.isLost && answer.code != Refusal::SessionEnded && answer.code != Refusal::OldVersion;
    hasArrived ? results_.remove(key) : results_.putBack(key);
    return hasArrived;
}

// --- before anything else ---

Act LostAnswers::renew() {
    for (Doubt& doubt : doubts_) doubt.isOld = true;
    // What a result brings is seen beside what there was.
    if (results_.oldest() && !UserInfo::getInstance()->isLoggedIn) co_await readBelongings();
    co_await deliverResults();
    while (!repeated_.empty() || !waiting_.empty()) {
        co_await askAgain();
        co_await readBelongings();
        for (const auto& go : std::exchange(waiting_, {})) go();
    }
}

/// The server repeats its first answer, with what the player had then. So the records are read after it.
Act LostAnswers::askAgain() {
    const auto open = std::make_shared<size_t>(repeated_.size());
    for (const Question& question : std::exchange(repeated_, {})) {
        send(question.sent, [open, done = question.done](int code, const JSON::Value& answer) {
            --*open;
            if (!done) return;
            // The player can press nothing until then, and without a connection the records would be long in coming.
            if (code == kNoAnswer) return done(code, answer);
            const auto reply = std::make_shared<rapidjson::Document>();
            reply->CopyFrom(answer, reply->GetAllocator());
            getInstance()->waiting_.push_back([=] { done(code, *reply); });
        });
    }
    while (*open > 0) co_await nextTick();
}

Act LostAnswers::deliverResults() {
    while (const UnsentResult* next = results_.oldest()) {
        const auto hasArrived = std::make_shared<std::optional<bool>>();
        transmit(next->order, next->key, [=, sent = *next](const Answer& answer) {
            *hasArrived = getInstance()->settle(sent.key, answer);
            if (answer.code == 0) takeFor(sent.account, answer, sent.order.folds);
        });
        while (!*hasArrived) co_await nextTick();
        if (!**hasArrived) co_return;
    }
}

Act LostAnswers::readBelongings() {
    const auto codes = std::make_shared<std::vector<int>>();
    for (const Request<>* list : kBelongings) {
        transmit(list->order(), {}, [=, account = userKey()](const Answer& answer) {
            codes->push_back(answer.code);
            if (answer.code == 0) takeFor(account, answer, list->order().folds);
        });
    }
    while (codes->size() < std::size(kBelongings)) co_await nextTick();
    const bool isWhole = std::ranges::all_of(*codes, [](int code) { return code == 0; });
    if (isWhole) std::erase_if(doubts_, [](const Doubt& doubt) { return doubt.isOld; });
}

}  // namespace RV::Http
