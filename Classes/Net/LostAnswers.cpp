#include "Classes/Net/LostAnswers.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <random>
#include <utility>

#include "Classes/Net/Requests.h"
#include "Classes/Util/JsonObject.h"
#include "engine/system/Settings.h"

namespace RV::Http {

namespace {

/// All that the player owns or has won.
const Request<>* const kBelongings[] = {&Req::Account::getInfo, &Req::Heroes::getList, &Req::Rune::getList,
                                        &Req::Spell::getList,   &Req::Item::get,       &Req::Adventure::list};

constexpr const char *kRenewal = "renew", *kResult = "RESULT";

std::string sessionKey() {
    return Settings::main().getText("SESSIONKEY");
}

std::string userKey() {
    return Settings::main().getText("USERKEY");
}

void transmit(const Order& order, const std::string& key, const std::function<void(const Answer&)>& done) {
    send(kGamePath + order.operation, makePostData(order.fields, true), key, done);
}

// --- the result of a battle, on this device ---

void store(const Order& result, const std::string& key) {
    JSON::Object fields;
    for (const auto& [name, value] : result.fields) fields(name.c_str(), value);
    Settings::main().set(kResult, JSON::Object()("operation", result.operation)("key", key)("fields", fields).text());
    Settings::main().flush();
}

void forgetStored() {
    Settings::main().remove(kResult);
    Settings::main().flush();
}

}  // namespace

void call(const Order& order, const ResponseCallback& done) {
    LostAnswers::getInstance()->ask(order, done);
}

LostAnswers::LostAnswers() : start_(std::random_device{}()) {
    const std::string stored = Settings::main().getText(kResult);
    if (stored.empty()) return;
    const rapidjson::Document result = JSON::parse(stored, kResult);
    Order order{.operation = JSON::getStr(result, "operation"), .effect = Effect::Result};
    const JSON::Value none, *fields = JSON::find(result, "fields");
    for (const auto& [name, value] : JSON::members(fields ? *fields : none)) {
        order.fields.emplace_back(name.GetString(), value.IsString() ? value.GetString() : "");
    }
    result_ = {order, JSON::getStr(result, "key")};
}

void LostAnswers::forget() {
    forgetStored();
    instance.reset();
}

/// Never the same, not even after another start of the game.
std::string LostAnswers::newKey() {
    return std::to_string(start_) + '-' + std::to_string(++count_);
}

// --- what the player asks for ---

void LostAnswers::ask(const Order& order, const ResponseCallback& done) {
    const bool isClear = doubts_.empty() && !result_ && !isRunning(kRenewal);
    const Doubt sent = takeOut(order);
    if (order.effect == Effect::Result) store(order, sent.key);
    if (isClear) return send(sent, done);
    waiting_.push_back([=, this] { send(sent, done); });
    if (!isRunning(kRenewal)) run(renew(), kRenewal);
}

LostAnswers::Doubt LostAnswers::takeOut(const Order& order) {
    const auto isSame = [&](const Doubt& doubt) {
        return doubt.order.operation == order.operation && doubt.order.fields == order.fields;
    };
    Doubt sent{order, newKey()};
    if (result_ && isSame(*result_)) {
        sent.key = std::exchange(result_, {})->key;
    } else if (const auto last = std::ranges::find_if(doubts_, isSame); last != doubts_.end()) {
        sent.key = last->key;
        sent.isRepeated = true;
        doubts_.erase(last);
    }
    return sent;
}

void LostAnswers::sendResultAgain(const ResponseCallback& done) {
    if (!result_) return done(0, {});  // it has arrived meanwhile
    send(*std::exchange(result_, {}), done);
}

void LostAnswers::send(const Doubt& sent, const ResponseCallback& done) {
    transmit(sent.order, sent.key, [=, session = sessionKey(), account = userKey()](const Answer& answer) {
        if (account == userKey()) getInstance()->remember(sent, answer);
        // That a session has ended is told once, whatever was asked for in it.
        if (answer.code != kSessionEnded || session == sessionKey()) take(answer, sent.order.folds);
        if (done) done(answer.code, answer.reply);
    });
}

void LostAnswers::remember(const Doubt& sent, const Answer& answer) {
    if (sent.order.effect == Effect::Result) {
        if (answer.code != 0) {
            result_ = sent;
        } else {
            forgetStored();
        }
    } else if (sent.order.effect == Effect::Change) {
        // A refusal does not tell whether it was done the first time.
        if (answer.isLost || (answer.code != 0 && sent.isRepeated)) doubts_.push_back(sent);
    }
}

// --- before anything else ---

Act LostAnswers::renew() {
    co_await deliverResult();
    co_await readBelongings();
    for (const auto& go : std::exchange(waiting_, {})) go();
}

/// What it brings comes with the belongings.
Act LostAnswers::deliverResult() {
    if (!result_) co_return;
    const auto isAnswered = std::make_shared<bool>(false);
    transmit(result_->order, result_->key, [=](const Answer& answer) {
        *isAnswered = true;
        // Whoever has to log in or to update the game first sends it after that.
        if (answer.isLost || answer.code == kSessionEnded || answer.code == kTooOld) return;
        getInstance()->result_.reset();
        forgetStored();
    });
    while (!*isAnswered) co_await nextTick();
}

Act LostAnswers::readBelongings() {
    for (Doubt& doubt : doubts_) doubt.isOld = true;
    const auto codes = std::make_shared<std::vector<int>>();
    for (const Request<>* list : kBelongings) {
        transmit(list->order(), {}, [=](const Answer& answer) {
            codes->push_back(answer.code);
            if (answer.code == 0) take(answer, list->order().folds);
        });
    }
    while (codes->size() < std::size(kBelongings)) co_await nextTick();
    const bool isWhole = std::ranges::all_of(*codes, [](int code) { return code == 0; });
    if (isWhole) std::erase_if(doubts_, [](const Doubt& doubt) { return doubt.isOld; });
}

}  // namespace RV::Http
