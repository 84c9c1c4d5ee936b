#include "Classes/Net/LostAnswers.h"

#include <iterator>

#include "Classes/Net/Requests.h"

namespace RV::Http {

namespace {

/// All that the player owns or has won.
const Request<>* const kBelongings[] = {&Req::Account::getInfo, &Req::Heroes::getList, &Req::Rune::getList,
                                        &Req::Spell::getList,   &Req::Item::get,       &Req::Adventure::list};

/// Ends with the code of the first failure.
void renewFrom(size_t place, const std::function<void(int)>& done) {
    if (place == std::size(kBelongings)) return done(0);
    (*kBelongings[place])([=](int code, const JSON::Value&) { code == 0 ? renewFrom(place + 1, done) : done(code); });
}

}  // namespace

void call(const std::string& operation, const Form& fields, const Folds& folds, const ResponseCallback& done) {
    LostAnswers& lost = *LostAnswers::getInstance();
    const std::string path = kGamePath + operation, body = makePostData(fields, true), request = path + '?' + body;
    const auto again = lost.keys.extract(request);
    const auto send = [=, wasLost = !again.empty()](const std::string& key) {
        const auto answered = [=](int code, const JSON::Value& reply) {
            // A refusal does not tell whether it was done the first time.
            if (code == kNoAnswer || (wasLost && code != 0)) LostAnswers::getInstance()->keys[request] = key;
            if (done) done(code, reply);
        };
        post(path, body, folds, answered, key);
    };
    if (again) return send(again.mapped());
    const std::string key = lost.newKey();
    if (lost.keys.empty() || lost.isRenewing) return send(key);
    lost.isRenewing = true;
    renewFrom(0, [=, doubts = lost.keys](int code) {
        LostAnswers& lost = *LostAnswers::getInstance();
        lost.isRenewing = false;
        if (code == 0) {
            for (const auto& [request, doubt] : doubts) lost.keys.erase(request);
            send(key);
        } else if (done) {
            done(code, {});
        }
    });
}

}  // namespace RV::Http
