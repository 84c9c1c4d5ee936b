#pragma once

#include <array>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Protocol.h"

/// How a request goes to the game server, and what becomes of the reply.
namespace RV::Http {

/// What a request gets when nothing comes back, or nothing that can be understood. The player reads the same text.
constexpr int kNoAnswer = Refusal::Unknown;

/// Gets 0 and the reply, or the server's error code (`kNoAnswer` without one) and a null value. The player has then
/// been told, and the records are up to date. Called exactly once, on the main thread. An empty one is fine.
using ResponseCallback = std::function<void(int code, const JSON::Value& reply)>;

/// Takes what a reply, or a member of it, says into the records.
using Fold = void (*)(const JSON::Value&);

/// What a good reply changes, step by step. Each fold gets the member of that name, or the whole reply for "". It is
/// left out when the reply has no such member.
class Folds {
 public:
    struct Row {
        const char* member = "";
        Fold fold = nullptr;
    };

    constexpr Folds() = default;
    constexpr Folds(Fold fold) : rows_{Row{"", fold}} {}
    constexpr Folds(std::initializer_list<Row> rows) {
        size_t count = 0;
        for (const Row& row : rows) rows_.at(count++) = row;
    }
    void operator()(const JSON::Value& reply) const;

 private:
    std::array<Row, 8> rows_;
};

/// Whether this device has the keys of one.
bool hasAccount();

std::string joinByComma(const std::vector<int>& numbers);

/// A name and a value of a form.
struct FormField {
    FormField(std::string name, std::string value) : name(std::move(name)), value(std::move(value)) {}
    FormField(std::string name, int value) : FormField(std::move(name), std::to_string(value)) {}
    FormField(std::string name, const std::vector<int>& values) : FormField(std::move(name), joinByComma(values)) {}

    bool operator==(const FormField&) const = default;

    std::string name, value;
};
using Form = std::vector<FormField>;

inline const FormField kPlatform{"platform", "ANDROID"};

/// Leaves letters, digits and the `plain` characters as they are.
std::string percentEncode(const std::string& text, std::string_view plain = "-_.*");
/// As browsers send it, in the order given.
std::string formEncode(const Form& fields);
/// Adds what the server wants to know with every request, unless the fields already say it, and sorts by name.
std::string makePostData(Form fields, bool withSession);

/// Sends a body to a path of the server, and returns at once.
void post(const std::string& path, const std::string& body, const Folds& folds, const ResponseCallback& done);

/// What came back for a request.
struct Answer {
    int code = 0;
    bool isLost = false;  // it does not tell what the server has done
    rapidjson::Document reply;
    bool isEmpty = false;  // some changes leave nothing to say
};
/// The same with a key, by which the server knows a request that comes again.
void send(const std::string& path, const std::string& body, const std::string& key,
          const std::function<void(const Answer&)>& done);
/// Brings the records up to date, or tells the player what is wrong.
void take(const Answer& answer, const Folds& folds);

/// What a request does on the server, and so what follows when its answer gets lost (LostAnswers).
enum class Effect {
    None,
    Change,  // of what the player owns, has won or has said
    Result,  // of a battle: it has to arrive
};

/// An operation of the game, with its values.
struct Order {
    std::string operation;
    Form fields;
    Folds folds;
    Effect effect = Effect::None;
};
/// Sends it with the player's session.
void call(const Order& order, const ResponseCallback& done);

/// An operation of the game server, ready to be called with its values and a callback.
template <Effect effect, class... Values>
class Operation {
 public:
    constexpr Operation(const char* path, Folds folds = {}) requires(sizeof...(Values) == 0)
        : path_(path), names_{}, folds_(folds) {}
    template <size_t count>
    requires(count == sizeof...(Values)) constexpr Operation(const char* path, const char* const (&names)[count],
                                                             Folds folds = {})
        : path_(path), names_(std::to_array(names)), folds_(folds) {}

    void operator()(const Values&... values, const ResponseCallback& done) const { call(order(values...), done); }
    Order order(const Values&... values) const {
        [[maybe_unused]] auto name = names_.begin();
        return {path_, {FormField(*name++, values)...}, folds_, effect};
    }

 private:
    const char* path_;
    std::array<const char*, sizeof...(Values)> names_;
    Folds folds_;
};
template <class... Values>
using Request = Operation<Effect::None, Values...>;
template <class... Values>
using Change = Operation<Effect::Change, Values...>;
template <class... Values>
using Result = Operation<Effect::Result, Values...>;

}  // namespace RV::Http
