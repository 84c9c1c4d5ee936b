#include "Classes/Net/Exchange.h"

#include <algorithm>
#include <cstdlib>

#include "Classes/App/App.h"
#include "Classes/Net/Replies.h"
#include "Classes/Net/ResourceDocu.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Http.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Text.h"
#include "engine/system/Settings.h"

namespace RV {

ServerAddr::ServerAddr() : address(TESSEL_SERVER) {}

namespace Http {

namespace {

/// The code of a failure is the whole body.
int errorCode(const HttpResponse& response) {
    const int code = static_cast<int>(std::strtol(response.body.c_str(), nullptr, 10));
    return code > 0 ? code : kNoAnswer;
}

void updateServerState(const JSON::Value& reply) {
    ServerState& state = *ServerState::getInstance();
    if (const JSON::Value* maintenance = JSON::find(reply, "maintenance")) {
        state.serviceState = JSON::getInt(*maintenance, "state", ServerState::kInService);
    }
    state.needResUpdate = JSON::getBool(reply, "needResUpdate", state.needResUpdate);
}

void answer(const HttpResponse& response, const Folds& folds, const ResponseCallback& done) {
    int code = 0;
    rapidjson::Document reply;
    if (response.status != 200) {
        code = errorCode(response);
    } else if (!response.body.empty()) {  // some operations have nothing to say
        reply = JSON::parse(response.body, "reply of the game server");
        // A network that wants a login answers every request with its own page.
        if (reply.HasParseError()) code = kNoAnswer;
    }

    if (code == 0) {
        updateServerState(reply);
        folds(reply);
    } else {
        Res::onError(std::to_string(code));
    }
    if (done) done(code, reply);
}

}  // namespace

void Folds::operator()(const JSON::Value& reply) const {
    for (const Row& row : rows_) {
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
        encoded += isPlain ? std::string(1, c) : format("%%%02X", static_cast<unsigned char>(c));
    }
    return encoded;
}

std::string joinByComma(const std::vector<int>& numbers) {
    std::string text;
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
        if (!findBy(fields, &FormField::name, field.name)) fields.push_back(std::move(field));
    }
    std::ranges::sort(fields, {}, &FormField::name);
    return formEncode(fields);
}

void post(const std::string& path, const std::string& body, const Folds& folds, const ResponseCallback& done,
          const std::string& key) {
    const auto onAnswer = [=](const HttpResponse& response) { answer(response, folds, done); };
    sendHttpPostRequest(ServerAddr::getInstance()->address + path, body, onAnswer, key);
}

}  // namespace Http
}  // namespace RV
