/*
 * Sends forms to the game server and turns what comes back into an Answer, which take() either
 * folds into the records or reports as an error. makePostData() builds the body, send() posts it
 * and read() sorts the response into a reply, a refusal or a lost answer. post() joins these steps
 * for a single request, while call() hands an order with its effect to LostAnswers.
 */
#include "Classes/Net/Exchange.h"

#include <algorithm>
#include <cstdlib>

#include "Classes/Net/LostAnswers.h"
#include "Classes/Net/Replies.h"
#include "Classes/Net/ResourceDocu.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Http.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Version.h"
#include "engine/system/Settings.h"

namespace RV {

namespace Http {

namespace {

/// The code of a failure is the whole body.
Answer readRefusal(const std::string& body) {
    const int code = static_cast<int>(std::strtol(body.c_str(), nullptr, 10));
    // A page of somebody on the way may begin with a number, too.
    const bool isCode = code > 0 && body.find_first_not_of("0123456789\r\n ") == std::string::npos;
    // "12" gives code 12 and counts as the server's word. "502 Bad Gateway" keeps 502 but is
    // marked lost, as it does not say what the server did. A body without a leading number gives
    // kNoAnswer, also lost.
    return {code > 0 ? code : kNoAnswer, !isCode, {}};
}

Answer read(const HttpResponse& response) {
    if (response.status != 200) return readRefusal(response.body);
    if (response.body.empty()) return {0, false, {}, true};
    rapidjson::Document reply = JSON::parse(response.body, "reply of the game server");
    // A network that wants a login answers every request with its own page.
    if (reply.HasParseError()) return {kNoAnswer, true, {}};
    return {0, false, std::move(reply)};
}

// A reply that does not mention maintenance leaves the state alone; one that mentions it without a
// state means in service. needResUpdate keeps its value unless the reply has another.
void updateServerState(const JSON::Value& reply) {
    ServerState& state = *ServerState::getInstance();
    if (const JSON::Value* maintenance = JSON::find(reply, "maintenance")) {
        state.serviceState = JSON::getInt(*maintenance, "state", ServerState::kInService);
    }
    state.needResUpdate = JSON::getBool(reply, "needResUpdate", state.needResUpdate);
}

}  // namespace

void Folds::operator()(const JSON::Value& reply) const {
    for (const Row& row : rows_) {
        // An empty name stands for the whole reply. Unused rows of the fixed array have no fold
        // and are passed over.
        const JSON::Value* value = *row.member ? JSON::find(reply, row.member) : &reply;
        if (row.fold && value) row.fold(*value);
    }
}

bool hasAccount() {
    return !Settings::main().getText("USERKEY").empty();
}

std::string percentEncode(const std::string& text, std::string_view plain) {
    std::string encoded;
    for (const char c : text) {
        const bool isPlain =
            (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || contains(plain, c);
        // The cast matters for bytes above 127: a negative char would print as FFFFFFC3 instead of
        // C3. A space becomes %20.
        encoded += isPlain ? std::string(1, c) : format("%%%02X", static_cast<unsigned char>(c));
    }
    return encoded;
}

std::string joinByComma(const std::vector<int>& numbers) {
    std::string text;
    // 3, 7 and 12 give "3,7,12"; an empty list gives an empty text.
    for (const int number : numbers) text += (text.empty() ? "" : ",") + std::to_string(number);
    return text;
}

std::string formEncode(const Form& fields) {
    std::string body;
    for (const FormField& field : fields) {
        body += (body.empty() ? "" : "&") + percentEncode(field.name) + '=' + percentEncode(field.value);
    }
    return body;
}

std::string makePostData(Form fields, bool withSession) {
    Form common{{"version", std::string(kAppVersion) + "_AD"},
                {"res_version", ResourceDocu::getLocalVer()},
                {"language", JsonTable::getInstance()->getLocalCode()},
                kPlatform};
    if (withSession) common.emplace_back("sessionKey", Settings::main().getText("SESSIONKEY"));
    for (FormField& field : common) {
        // A field given by the caller wins over the common one of the same name, so no name is
        // added twice.
        if (!findBy(fields, &FormField::name, field.name)) fields.push_back(std::move(field));
    }
    std::ranges::sort(fields, {}, &FormField::name);
    return formEncode(fields);
}

void send(const std::string& path, const std::string& body, const std::string& key,
          const std::function<void(const Answer&)>& done) {
    const auto onAnswer = [done](const HttpResponse& response) { done(read(response)); };
    sendHttpPostRequest(ServerAddr::getInstance()->address + path, body, onAnswer, key);
}

void take(const Answer& answer, const Folds& folds) {
    // Ends before any fold runs, so a refusal leaves the records as they were.
    if (answer.code != 0) return Res::onError(answer.code);
    updateServerState(answer.reply);
    folds(answer.reply);
}

void post(const std::string& path, const std::string& body, const Folds& folds, const ResponseCallback& done) {
    // Captures copies, since post() has returned by the time the answer comes. The records are
    // brought up to date before `done` runs, so it can read them.
    send(path, body, {}, [=](const Answer& answer) {
        take(answer, folds);
        if (done) done(answer.code, answer.reply);
    });
}

void call(const Order& order, const ResponseCallback& done) {
    LostAnswers::getInstance()->ask(order, done);
}

}  // namespace Http
}  // namespace RV
