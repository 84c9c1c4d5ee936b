#pragma once

#include <string>
#include <type_traits>
#include <vector>

namespace kx::JSON {

/// Writes what peers read: Object()("seq", 5)("rate", 0.25).text() is {"seq":5,"rate":0.250000}.
/// The members stand in the order of the calls. Peers know a decimal by its fraction, so it always has one.
class Object {
 public:
    template <class T>
    Object& operator()(const char* name, const T& value) {
        text_ += text_.empty() ? "{" : ",";
        write(std::string(name));
        text_ += ':';
        write(value);
        return *this;
    }
    std::string text() const { return text_.empty() ? "{}" : text_ + "}"; }

 private:
    void write(const std::string& text);  // escaped
    void write(double number);
    void write(const Object& object) { text_ += object.text(); }
    template <class T>
    requires std::is_integral_v<T>
    void write(T number) {
        if constexpr (std::is_same_v<T, bool>) {
            text_ += number ? "true" : "false";
        } else {
            text_ += std::to_string(number);
        }
    }
    template <class T>
    void write(const std::vector<T>& list) {
        text_ += '[';
        for (const T& element : list) {
            if (text_.back() != '[') text_ += ',';
            write(element);
        }
        text_ += ']';
    }

    std::string text_;
};

}  // namespace kx::JSON
