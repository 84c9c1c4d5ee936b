#pragma once

#include <map>
#include <vector>

#include "engine/system/Audio.h"

namespace art {

enum class Wave { Soft, Bell, Reed, Noise };

/// One note: it glides between two pitches while it fades away.
struct Note {
    float start, length;  // in seconds
    float from, to;       // in hertz; for noise, the middle of what one hears of it
    float volume = 0.3f;
    Wave wave = Wave::Soft;
    float attack = 0.004f;  // seconds until it is at its loudest

    auto operator<=>(const Note&) const = default;
};

/// The pitch of a tone, in hertz. They are counted in semitones from the middle C.
float pitch(float tone);

/// A number of notes that sound together.
class Mix {
 public:
    explicit Mix(float seconds);

    /// What sounds on after the end goes on at the beginning, so that a tune can loop.
    void add(const Note& note);
    engine::Samples samples() const;

 private:
    std::vector<float> sum_;
    std::map<Note, std::vector<float>> played_;  // a tune has many equal notes
};

}  // namespace art
