/*
 * Turns notes into samples, 44100 a second. Mix::add renders a note with play, from a table of one
 * wave turn or from filtered noise, keeps it in played_ and adds it into sum_; samples reads sum_
 * out as stereo without changing it, so add the notes first.
 */
#include "host/art/Instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace art {

namespace {

constexpr float kRate = 44100, kTurn = 2 * std::numbers::pi_v<float>;

/// One turn of a wave.
using Turn = std::array<float, 2048>;

Turn turnOf(std::initializer_list<float> overtones) {
    Turn turn{};
    for (size_t i = 0; i < turn.size(); ++i) {
        int harmonic = 1;
        for (float volume : overtones) {
            const float way = static_cast<float>(i) / static_cast<float>(turn.size());
            turn[i] += volume * std::sin(kTurn * static_cast<float>(harmonic++) * way);
        }
    }
    return turn;
}

const Turn& turnOf(Wave wave) {
    static const Turn soft = turnOf({1, 0.2f}), bell = turnOf({0.7f, 0.1f, 0.25f, 0, 0.12f}),
                      reed = turnOf({0.6f, 0, 0.3f, 0, 0.15f});
    return wave == Wave::Soft ? soft : wave == Wave::Bell ? bell : reed;
}

/// Hiss around a pitch, equally loud at any.
class Hiss {
 public:
    float next(float pitch) {
        constexpr float kWidth = 1.2f;
        // The cap at 0.15, reached at 6615 hertz, keeps the filter's feedback from growing without
        // end.
        const float step = 2 * std::sin(std::min(pitch / kRate, 0.15f) * kTurn / 2);
        chance_ = chance_ * 1664525 + 1013904223;
        const float white = static_cast<float>(chance_ >> 8) / 8388608.0f - 1;
        low_ += step * band_;
        band_ += step * (white - low_ - kWidth * band_);
        return band_ * std::sqrt(2 * kWidth / step);
    }

 private:
    uint32_t chance_ = 12345;
    float low_ = 0, band_ = 0;
};

std::vector<float> play(const Note& note) {
    std::vector<float> heard(static_cast<size_t>(note.length * kRate));
    const Turn& turn = turnOf(note.wave);
    // The attack takes at most half the note, so steps - attack stays above zero. The note's from
    // must not be 0, as glide divides by it.
    const float steps = static_cast<float>(heard.size()), attack = std::min(note.attack * kRate, steps / 2),
                glide = std::pow(note.to / note.from, 1 / steps), fade = std::exp(-4 / (steps - attack));
    float pitch = note.from, loudness = note.volume, phase = 0, way = 0;
    Hiss hiss;
    for (float& value : heard) {
        phase += pitch / kRate;
        if (phase >= 1) phase -= 1;
        value =
            note.wave == Wave::Noise ? hiss.next(pitch) : turn[static_cast<size_t>(phase * turn.size()) % turn.size()];
        // fade brings the loudness down to e^-4, about 2 percent; the straight ramp takes the rest
        // to zero, so the note ends without a click.
        value *= loudness * (way < attack ? way / attack : (steps - way) / (steps - attack));
        pitch *= glide;
        if (++way > attack) loudness *= fade;
    }
    return heard;
}

}  // namespace

float pitch(float tone) {
    return 261.63f * std::exp2(tone / 12);
}

Mix::Mix(float seconds) : sum_(static_cast<size_t>(seconds * kRate)) {}

void Mix::add(const Note& note) {
    // With start cleared, equal notes at different times share one rendering.
    Note alone = note;
    alone.start = 0;
    std::vector<float>& heard = played_[alone];
    if (heard.empty()) heard = play(alone);
    // A note of 1 s at 1.5 s in a mix of 2 s fills the last 22050 samples, then 22050 from the
    // beginning. The mix must hold at least one sample, or the remainder divides by zero.
    size_t place = static_cast<size_t>(note.start * kRate) % sum_.size();
    for (size_t done = 0; done < heard.size(); place = 0) {
        const size_t count = std::min(heard.size() - done, sum_.size() - place);
        for (size_t i = 0; i < count; ++i) sum_[place + i] += heard[done + i];
        done += count;
    }
}

engine::Samples Mix::samples() const {
    engine::Samples samples(2 * sum_.size());
    // The result stays within 30000 and so fits int16_t; a sum of 1 gives 21213.
    for (size_t i = 0; i < sum_.size(); ++i) {
        // Bends what is too loud instead of cutting it off.
        samples[2 * i] = samples[2 * i + 1] = static_cast<int16_t>(30000 * sum_[i] / std::sqrt(1 + sum_[i] * sum_[i]));
    }
    return samples;
}

}  // namespace art
