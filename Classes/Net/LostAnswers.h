#pragma once

#include <map>
#include <random>
#include <string>

#include "Classes/Util/Singleton.h"

namespace RV::Http {

/// What the player asked for without getting an answer. The server may have done it or not.
/// Asked for once more it keeps its key, by which the server knows it: nothing is done, or paid, twice.
/// Before anything else is asked for, the records are brought up to date.
struct LostAnswers : kx::Singleton<LostAnswers> {
    std::map<std::string, std::string> keys;  // by the request
    bool isRenewing = false;                  // the records

    /// Never the same, not even after another start of the game.
    std::string newKey() { return std::to_string(start_) + '-' + std::to_string(++count_); }

 private:
    unsigned start_ = std::random_device{}();
    int count_ = 0;
};

}  // namespace RV::Http
