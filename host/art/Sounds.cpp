/*
 * Makes a sound from nothing but a file name. makeSound() either plays a looping tune or takes the
 * first row of kRows that fits the name and asks its function for a list of notes. A Mix, sized
 * beforehand, adds up the notes sample by sample, and samples() turns the sum into 16-bit levels
 * at the end. No randomness comes from outside, so the same name gives the same sound each time.
 */
#include "host/art/Sounds.h"

#include <array>
#include <cmath>
#include <numbers>

#include "host/art/Name.h"

namespace art {

namespace {

// The attack is counted in samples, about 176 of them.
constexpr float kRate = 44100, kAttack = 0.004f * kRate;

enum class Wave { Soft, Bell, Reed, Noise };

/// One note: it glides between two pitches while it fades away.
struct Note {
    // The effects fill these fields by position, so their order matters. The pitches have to be
    // above zero, as add() takes the ratio of the two.
    float start, length;  // in seconds
    float from, to;       // in hertz; for noise, how bright it is
    float volume = 0.3f;
    Wave wave = Wave::Soft;
};
using Notes = std::vector<Note>;

/// One turn of a wave.
using Turn = std::array<float, 2048>;

// The place in the list is the number of the harmonic, and a zero still takes up its place: {0.7,
// 0.1, 0.25, 0, 0.12} sounds the harmonics 1, 2, 3 and 5.
Turn turnOf(std::initializer_list<float> overtones) {
    Turn turn{};
    for (size_t i = 0; i < turn.size(); ++i) {
        int harmonic = 1;
        for (float volume : overtones) {
            const float way = static_cast<float>(i) / static_cast<float>(turn.size());
            turn[i] += volume * std::sin(2 * std::numbers::pi_v<float> * static_cast<float>(harmonic++) * way);
        }
    }
    return turn;
}

// The tables are built once, at the first call, and stay for good, so the reference remains valid.
// Noise also gets the reed table, but add() doesn't read it then.
const Turn& turnOf(Wave wave) {
    static const Turn soft = turnOf({1, 0.2f}), bell = turnOf({0.7f, 0.1f, 0.25f, 0, 0.12f}),
                      reed = turnOf({0.6f, 0, 0.3f, 0, 0.15f});
    return wave == Wave::Soft ? soft : wave == Wave::Bell ? bell : reed;
}

class Mix {
 public:
    // The time has to be enough for at least one sample, since add() takes places modulo the size.
    explicit Mix(float seconds) : sum_(static_cast<size_t>(seconds * kRate)) {}

    /// What sounds on after the end goes on at the beginning, so that a tune can loop.
    void add(const Note& note) {
        const auto length = static_cast<size_t>(note.length * kRate);
        const Turn& turn = turnOf(note.wave);
        // Both are factors for a single sample. After all the steps the pitch has gone from one
        // end to the other by equal ratios, and the loudness has dropped to e^-4, about 2 percent.
        const float steps = static_cast<float>(length), glide = std::pow(note.to / note.from, 1 / steps),
                    fade = std::exp(-4 / steps);
        float pitch = note.from, loudness = note.volume, phase = 0, hiss = 0;
        // A fixed seed for each note keeps noise the same from one run to the next. The
        // multiplication relies on unsigned overflow wrapping round.
        uint32_t chance = 12345;
        size_t place = static_cast<size_t>(note.start * kRate) % sum_.size();
        for (size_t i = 0; i < length; ++i, pitch *= glide, loudness *= fade) {
            float value;
            if (note.wave == Wave::Noise) {
                chance = chance * 1664525 + 1013904223;
                // The upper 24 bits fit a float exactly and become a value from -1 to just below
                // 1. The hiss then moves only part of the way towards it: at a pitch of 900 about
                // a ninth, which sounds dull, and from 8000 on the whole way, which is plain
                // noise.
                hiss += (static_cast<float>(chance >> 8) / 8388608.0f - 1 - hiss) * std::min(1.0f, pitch / 8000);
                value = hiss;
            } else {
                phase += pitch / kRate;
                if (phase >= 1) phase -= 1;
                value = turn[static_cast<size_t>(phase * turn.size()) % turn.size()];
            }
            // The volume starts from zero and runs down to zero, because a jump at either end
            // would be heard as a click.
            const float attack = std::min(1.0f, static_cast<float>(i) / kAttack),
                        end = 1 - static_cast<float>(i) / steps;
            sum_[place] += value * loudness * attack * end;
            if (++place == sum_.size()) place = 0;
        }
    }

    engine::Samples samples() const {
        engine::Samples samples;
        samples.reserve(2 * sum_.size());
        for (float value : sum_) {
            // Notes are added without a limit, so the sum may pass 1. tanh bends it back between
            // -1 and 1, which keeps the level within 30000 and inside an int16_t.
            const auto level = static_cast<int16_t>(std::tanh(value) * 30000);
            samples.insert(samples.end(), {level, level});
        }
        return samples;
    }

 private:
    std::vector<float> sum_;
};

float pitch(int semitones) {
    return 261.63f * std::exp2(static_cast<float>(semitones) / 12);
}

// --- effects; `lift` raises the pitch where names are numbered ---

Notes click(float) {
    // Effects that don't change with the number still take the lift, unnamed, because Row holds
    // one type of function for all.
    return {{0, 0.07f, 700, 950, 0.25f}};
}
Notes cross(float) {
    return {{0, 0.09f, 700, 420, 0.25f}};
}
Notes pop(float lift) {
    return {{0, 0.12f, 520 * lift, 900 * lift, 0.3f}, {0, 0.05f, 6000, 3000, 0.12f, Wave::Noise}};
}
Notes drop(float lift) {
    return {{0, 0.1f, 330 * lift, 260 * lift, 0.25f}};
}
Notes coin(float) {
    return {{0, 0.1f, 988, 988, 0.2f, Wave::Bell}, {0.07f, 0.35f, 1319, 1319, 0.22f, Wave::Bell}};
}
Notes hit(float lift) {
    return {{0, 0.16f, 190 * lift, 70, 0.35f}, {0, 0.1f, 5000, 900, 0.2f, Wave::Noise}};
}
Notes swing(float) {
    return {{0, 0.2f, 900, 5200, 0.3f, Wave::Noise}};
}
Notes boom(float) {
    return {{0, 0.6f, 110, 38, 0.45f}, {0, 0.55f, 3600, 250, 0.35f, Wave::Noise}};
}
Notes jump(float lift) {
    return {{0, 0.2f, 300 * lift, 720 * lift, 0.25f}};
}
Notes fire(float) {
    return {{0, 0.6f, 900, 2400, 0.4f, Wave::Noise}, {0, 0.5f, 160, 90, 0.2f}};
}
Notes wind(float) {
    return {{0, 0.7f, 500, 3800, 0.35f, Wave::Noise}};
}
Notes glass(float lift) {
    return {{0, 0.3f, 2200 * lift, 2100 * lift, 0.14f, Wave::Bell},
            {0.03f, 0.35f, 2900, 2850, 0.12f, Wave::Bell},
            {0, 0.1f, 8000, 5000, 0.2f, Wave::Noise}};
}
Notes zap(float) {
    return {{0, 0.25f, 1500, 180, 0.2f, Wave::Reed}, {0, 0.2f, 7800, 3000, 0.25f, Wave::Noise}};
}
Notes ouch(float lift) {
    return {{0, 0.17f, 420 * lift, 240 * lift, 0.25f, Wave::Reed}};
}
Notes hello(float lift) {
    return {{0, 0.1f, 380 * lift, 460 * lift, 0.2f, Wave::Reed},
            {0.1f, 0.16f, 480 * lift, 570 * lift, 0.22f, Wave::Reed}};
}
Notes growl(float lift) {
    return {{0, 0.4f, 130 * lift, 80, 0.4f, Wave::Reed}, {0, 0.35f, 1200, 500, 0.25f, Wave::Noise}};
}
Notes sigh(float) {
    return {{0, 0.3f, 440, 392, 0.25f}, {0.28f, 0.3f, 370, 330, 0.25f}, {0.56f, 0.7f, 311, 262, 0.25f}};
}

// Each tone starts one step after the last but rings for the full length, so they overlap: the
// five tones of prize() start 0.09 s apart and last 0.6 s, 0.96 s together.
Notes rise(std::initializer_list<int> tones, float step, float length, float volume, float lift = 1) {
    Notes notes;
    float start = 0;
    for (int tone : tones) {
        notes.push_back({start, length, pitch(tone) * lift, pitch(tone) * lift, volume, Wave::Bell});
        start += step;
    }
    return notes;
}
Notes magic(float lift) {
    return rise({12, 16, 19, 24, 28}, 0.05f, 0.4f, 0.14f, lift);
}
Notes prize(float) {
    return rise({7, 12, 16, 19, 24}, 0.09f, 0.6f, 0.18f);
}
Notes victory(float) {
    return rise({0, 4, 7, 12, 7, 12, 16, 19, 24}, 0.14f, 0.9f, 0.2f);
}

struct Row {
    std::string_view words;
    Notes (*notes)(float lift);
};
// The first row that fits wins, so narrow rows stand before wide ones: "btn x" before "btn", "drop
// block" before "drop". A new row has to keep to this.
constexpr Row kRows[] = {
    {"win", victory},     {"defeat", sigh},     {"fail", sigh},     {"btn x", cross},    {"btn", click},
    {"drop block", drop}, {"block break", pop}, {"broken", glass},  {"crash", glass},    {"hurt", ouch},
    {"pick", hello},      {"voice", hello},     {"voic", hello},    {"dead", hit},       {"cry", growl},
    {"wolf", growl},      {"rage", growl},      {"star", coin},     {"ring", coin},      {"key", coin},
    {"get", coin},        {"levelup", prize},   {"open", prize},    {"clear", prize},    {"show", prize},
    {"visible", magic},   {"bomb", boom},       {"boom", boom},     {"explosion", boom}, {"explotion", boom},
    {"meteor", boom},     {"meteo", boom},      {"rocket", boom},   {"landing", boom},   {"hammer", boom},
    {"fire", fire},       {"wind", wind},       {"run", wind},      {"fly", wind},       {"flying", wind},
    {"wheelwind", wind},  {"jump", jump},       {"move", jump},     {"portal", jump},    {"drop", jump},
    {"warp", jump},       {"wizard", zap},      {"lightning", zap}, {"electric", zap},   {"ice", glass},
    {"arrow", swing},     {"archer", swing},    {"atk", hit},       {"attack", hit},     {"smash", hit},
    {"buff", magic},      {"sk", magic},        {"ssk", magic},     {"spell", magic},    {"passive", magic},
    {"combo", magic},     {"fx", magic},        {"heal", magic},
};

/// Plucked chords over a slow bass, eight bars that loop. Every number has its own turn.
engine::Samples tune(int variant) {
    constexpr int kChords[][4] = {{0, 9, 5, 7}, {0, 5, 9, 7}, {9, 5, 0, 7}};
    constexpr int kSteps[] = {0, 7, 12, 16, 19, 16, 12, 7};
    constexpr int kMelody[] = {16, -1, 19, 21, -1, 19, 16, -1, 14, -1, 16, 12, -1, -1, 14, -1};
    const float beat = 0.30f + 0.02f * static_cast<float>(variant % 3);
    Mix mix(64 * beat);
    for (int bar = 0; bar < 8; ++bar) {
        // The chord on 9 is a minor one, so its third, the 16 in kSteps, is lowered by one: 9 + 16
        // - 1 - 12 = 12, three semitones above the root.
        const int root = kChords[variant % 3][bar % 4], third = root == 9 ? -1 : 0;
        const float start = static_cast<float>(8 * bar) * beat;
        mix.add({start, 8 * beat, pitch(root - 24), pitch(root - 24), 0.28f});
        for (int step = 0; step < 8; ++step) {
            const int tone =
                root + kSteps[(step + variant) % 8] + (kSteps[(step + variant) % 8] == 16 ? third : 0) - 12;
            // The note outlasts its beat. At 0.30 s a beat the very last one starts at 18.9 s and
            // ends at 20.0 s in a mix of 19.2 s, so its tail sounds at the beginning of the loop.
            mix.add({start + static_cast<float>(step) * beat, 1.1f, pitch(tone), pitch(tone), 0.09f, Wave::Bell});
            const int high = kMelody[(8 * bar + step + 3 * variant) % 16];
            // A negative key is a rest, and every fourth bar leaves the melody out.
            if (high >= 0 && bar % 4 != 3)
                mix.add({start + static_cast<float>(step) * beat, 1.4f, pitch(high), pitch(high), 0.08f});
        }
    }
    return mix.samples();
}

float lengthOf(const Notes& notes) {
    float length = 0;
    for (const Note& note : notes) length = std::max(length, note.start + note.length);
    return length;
}

}  // namespace

std::optional<engine::Samples> makeSound(const std::string& file) {
    const Name name(file);
    if (name.has("bgm") && !name.has("ui")) return tune(name.number(0, static_cast<int>(name.stem.size())));
    // Names that fit no row get a click, so the result is never empty.
    Notes (*notes)(float) = click;
    for (const Row& row : kRows) {
        if (!name.has(row.words)) continue;
        notes = row.notes;
        break;
    }
    constexpr int kScale[] = {0, 2, 4, 7, 9, 12, 14};
    // The number picks a step of the scale: 1 gives 2 semitones, a lift of about 1.12, while 7
    // comes round to 0 and leaves the pitch alone.
    const Notes played = notes(std::exp2(static_cast<float>(kScale[name.number(0, 1) % 7]) / 12));
    // The little extra time keeps the end of the last note from wrapping round to the start.
    Mix mix(lengthOf(played) + 0.02f);
    for (const Note& note : played) mix.add(note);
    return mix.samples();
}

}  // namespace art
