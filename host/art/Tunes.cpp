/*
 * Plays the game's tunes from scores written as text. playTune() finds a Tune by its exact name
 * and gives it to a Band, which goes through the phrases in order. For each one it sings the two
 * voices and then adds bass, picked chords and drums, all into one Mix. Scores count in white
 * keys, and only keyPitch() turns them into semitones and moves them to the key of the tune.
 */
#include "host/art/Tunes.h"

#include <algorithm>
#include <span>

#include "host/art/Instruments.h"

namespace art {

namespace {

/// How a phrase is accompanied. Each sign is an eighth of a bar.
struct Style {
    // Both patterns are read by the place within the bar, so they need eight signs. "1" is the
    // chord's own key, "8" the one an octave higher, and "." picks nothing. Drums may also be
    // empty, for none at all.
    std::string_view figure;  // the keys that are picked, counted from the chord's own
    std::string_view drums;   // "x" low, "o" high
    float loudness;
};
constexpr Style kRest{"1...5...", "", 0.7f}, kCalm{"1.5.8.5.", "", 0.85f}, kWalk{"1.3.5.3.", "x...o...", 1},
    kMarch{"1.5.8.5.", "x.x.o...", 1}, kDance{"1.583.85", "x.o.x.o.", 1.05f}, kFull{"15835853", "x.o.x.oo", 1.1f},
    kDrive{"1.8.58.5", "x.o.xxo.", 1}, kStorm{"1.1.5.1.", "x.x.o.xo", 1.1f};

/// Four bars. Each sign is an eighth: a white key from the middle C up ("CDEFGABcdefgab"); "-" holds it, "." is a rest.
struct Phrase {
    // Without the spaces, the chords have to be eight signs, two for each bar, as accompany()
    // reads all eight. An empty voice is silent.
    std::string_view chords;  // a key for each half of a bar
    std::string_view lead, second;
    // Only a reference is kept, so a style has to outlive its phrases, as the constants above do.
    const Style& style;
};

struct Tune {
    std::string_view name;
    float eighth;  // in seconds
    int key;       // in semitones above the white keys
    std::span<const Phrase> phrases;
};

// --- the scores ---

constexpr Phrase kTitle[]{
    {"CC FF CC GG", "G--ce--- f-edc--- G--ce-g- d-----..", "", kCalm},
    {"CC FF GG CC", "G--ce--- f-edc-a- g-fed-B- c-----..", "E---G--- A---F--- B---G--- E-----..", kMarch},
    {"AA FF CC GG", "c--BA--- a--gf--- g--fe-c- d-----..", "E---C--- F---A--- E---G--- G---B---", kRest},
    {"AA FF DD GG", "c--BA-c- a--gf-a- d-efa-f- g---G-AB", "E---C--- F---A--- F---A--- B---D---", kWalk},
    {"CC EE FF CC", "c--eg--- b--ag--- a--gf-e- e---c---", "G---E--- G---B--- F---A--- G---E---", kFull},
    {"FF GG AF GG", "f-edc-f- g-fed-g- a-g-f-a- g-----..", "A---F--- B---G--- c---A--- B---G---", kFull},
};

// Rests are written out where a voice comes in late, because the place in the text is the time: in
// the second phrase the second voice waits for two bars.
constexpr Phrase kMain[]{
    {"CC AA FF GG", "e-dcG--- c-BAE--- A-cAf-e- d-----..", "", kCalm},
    {"CC AA FG CC", "e-dcG--- c-BAE-G- A-c-B-d- c-----..", "........ ........ F---G--- E-----..", kCalm},
    {"FF CC DD GG", "a-gfc--- g-fec--- f-edA--- d-efg--.", "A---F--- G---E--- F---D--- B---G---", kWalk},
    {"FF CC DG CC", "a-gfc--- g-fec-e- d-f-B-d- c-----..", "A---F--- G---E--- F---G--- E-----..", kWalk},
    {"AA EE FF CC", "....e-a- ....e-b- ....f-c- ....e-g-", "A-B-c--- B-G-E--- A-G-F--- G-----E-", kRest},
    {"AA EE FF GG", "........ ....g-b- ....a-f- d-efg-f-", "A-B-c-d- e---B--- c-A-F--- G---D---", kRest},
    {"CC AA FF GG", "e-dcGce- c-BAEAc- A-cAfcA- d-BdG---", "G---E--- E---C--- F---A--- B---G---", kDance},
    {"CC AA FG CG", "g-fec-e- a-gec--- f-a-g-B- c---..G-", "C---E--- C---E--- A---D--- E---D---", kDance},
};

constexpr Phrase kBattle[]{
    {"AA AA FF GG", "........ ....e-a- ........ ....d-g-", "", kDrive},
    {"AA FF CC GG", "A--Bc-e- f--ec--- e--dc-G- B--cd---", "", kDrive},
    {"AA FF GE AA", "A--Bc-e- f--ga-f- d-B-G-B- A-----..", "E---C--- A---F--- G---E--- C-----..", kDrive},
    {"CC GG AA EE", "g---e-c- d---B-G- c---A-E- G---B-e-", "E---G--- B---D--- A---C--- E---G---", kWalk},
    {"FF CC DD EE", "a---f-c- g---e-c- f---d-A- e---B---", "F---A--- E---G--- D---F--- G---B---", kFull},
    {"AA GG FF EE", "........ ........ ........ ......E-", "A---c--- B---G--- A---F--- G---E---", kRest},
    {"AA FF CC GG", "AcB-c-e- fgfec--- edc-G-c- B-cdg-d-", "E---A--- C---F--- E---G--- D---G---", kFull},
    {"AA FF GG EE", "a-g-e-c- f-e-c-A- d-B-G-B- e---..E-", "C---E--- A---F--- B---G--- G---B---", kDrive},
};

constexpr Phrase kDarkBattle[]{
    {"DD CC DD AA", "d-d-f-e- e-c-G--- d-d-a-g- e---c-A-", "", kStorm},
    {"DD CC FF AA", "d-d-f-e- g-e-c--- a-g-f-c- e-----..", "F---A--- G---E--- A---F--- C---E---", kStorm},
    {"FF GG AA AA", "f---a-f- g---b-g- a---e-c- e-----..", "A---c--- B---d--- c---A--- c---E---", kWalk},
    {"FF CC GG AA", "a-f-c-f- g-e-c-e- d-B-G-B- A-c-e---", "F---A--- E---G--- G---D--- E---C---", kDrive},
};

constexpr Phrase kWon[]{
    {"CC GG AA FF", "G-c-e--- d-B-G--- c-e-a--- f---c---", "", kCalm},
    {"CC GG FG CC", "G-c-e-g- g-d-B--- a-f-d-B- c-----..", "E---G--- B---G--- A---G--- E-----..", kCalm},
    {"FF CC DD GG", "a---f-c- g---e-c- f---d-A- d-----..", "A---F--- G---E--- F---D--- G---B---", kWalk},
    {"FF EA DG CC", "a-f-c-f- g-e-c-A- f-d-B-d- c---....", "F---A--- G---E--- A---G--- E-----..", kWalk},
};

constexpr Phrase kLost[]{
    {"AA FF CC GG", "e---c-A- c---A-F- e---G--- d-----..", "", kRest},
    {"AA FF CG AA", "e---c-e- a---f-c- e---d-B- A-----..", "C---E--- F---A--- G---G--- E-----..", kRest},
    {"FF CC DD AA", "a-g-f--- g-e-c--- f-e-d--- e---c---", "A---F--- G---E--- F---A--- C---E---", kCalm},
    {"FF CC DG CE", "a-g-f-A- g-e-c-G- A-d-B-G- c---B---", "F---A--- E---G--- F---D--- E---G---", kCalm},
};

// A tune lasts its phrases times 32 eighths: bgm_title has six, so 6 * 32 * 0.21 s is about 40 s.
constexpr Tune kTunes[]{
    {"bgm_title", 0.21f, 2, kTitle},        {"bgm_main", 0.26f, 2, kMain},    {"bgm_ingame1", 0.19f, 3, kBattle},
    {"bgm_ingame2", 0.18f, 0, kDarkBattle}, {"ui_win_sound", 0.25f, 0, kWon}, {"ui_defeat_sound", 0.3f, 0, kLost},
};

// --- the players ---

constexpr int kHalf = 4, kBar = 8, kPhrase = 4 * kBar;  // in eighths
constexpr int kOctave = 7;                              // in white keys

/// The pitch of a white key, counted from the middle C.
float keyPitch(int key, int shift) {
    constexpr int kSemitones[]{0, 2, 4, 5, 7, 9, 11};
    // Keys may go down to -7, one octave below the middle C. Key -3 becomes octave -1 and the
    // fifth white key, 7 - 12 = -5 semitones, which is the G below.
    const int octave = key < 0 ? -1 : key / kOctave;
    return pitch(static_cast<float>(12 * octave + kSemitones[key - kOctave * octave] + shift));
}

int keyOf(char sign) {
    return static_cast<int>(std::string_view("CDEFGABcdefgab").find(sign));
}

/// Spaces only part the bars.
std::string signsOf(std::string_view score) {
    std::string signs(score);
    std::erase(signs, ' ');
    return signs;
}

// Plays one tune once: start_ moves on with each phrase and never goes back, so a second play()
// would need a new Band. The mix has exactly the length of all phrases.
class Band {
 public:
    explicit Band(const Tune& tune)
        : tune_(tune), mix_(tune.eighth * static_cast<float>(kPhrase * tune.phrases.size())) {}

    engine::Samples play() {
        for (const Phrase& phrase : tune_.phrases) {
            sing(phrase.lead,
                 {.length = 0.7f, .volume = 0.15f * phrase.style.loudness, .wave = Wave::Reed, .attack = 0.012f});
            sing(phrase.second,
                 {.length = 0.8f, .volume = 0.1f * phrase.style.loudness, .wave = Wave::Soft, .attack = 0.04f});
            accompany(phrase);
            start_ += kPhrase;
        }
        return mix_.samples();
    }

 private:
    // The note comes as a copy, so that its start and pitch can be filled in here while the
    // caller's sound stays as it was.
    void add(int eighth, float pitch, Note note) {
        note.start = static_cast<float>(start_ + eighth) * tune_.eighth;
        note.from = note.to = pitch;
        mix_.add(note);
    }

    /// A note sounds on for its own length after it was held.
    void sing(std::string_view score, const Note& sound) {
        const std::string signs = signsOf(score);
        for (size_t i = 0; i < signs.size(); ++i) {
            if (signs[i] == '.' || signs[i] == '-') continue;
            // The holds after a note belong to it. In "G--ce---" the G ends at 3, so at 0.21 s an
            // eighth it lasts 0.63 s plus the length of the sound. If holds run to the end of the
            // text, the search finds nothing and the size takes over; a note can't be held into
            // the next phrase.
            const size_t end = std::min(signs.find_first_not_of('-', i + 1), signs.size());
            Note note = sound;
            note.length += static_cast<float>(end - i) * tune_.eighth;
            add(static_cast<int>(i), keyPitch(keyOf(signs[i]), tune_.key), note);
        }
    }

    void accompany(const Phrase& phrase) {
        const auto& [figure, drums, loudness] = phrase.style;
        const std::string chords = signsOf(phrase.chords);
        for (int i = 0; i < kPhrase; ++i) {
            const char chord = chords[i / kHalf];
            // From the G below the middle C to the F above it.
            const int key = keyOf(chord), root = key < keyOf('G') ? key : key - kOctave;
            // The bass sounds at the start of each bar, and in the middle only if the chord
            // changes there: "AF" gives two notes, "AA" one. The first test also keeps the look
            // back from reaching before the first chord, as it already holds at 0.
            if (i % kBar == 0 || (i % kHalf == 0 && chord != chords[i / kHalf - 1])) {
                add(i, keyPitch(root, tune_.key - 12), {.length = 1.6f, .volume = 0.1f * loudness, .wave = Wave::Bell});
            }
            if (const char step = figure[i % kBar]; step != '.') {
                // The figure counts white keys, so the chord turns out major or minor by itself.
                // On an A the root is -2, and "3" adds 2 to reach the middle C, a minor third.
                add(i, keyPitch(root + step - '1', tune_.key),
                    {.length = 1, .volume = 0.09f * loudness, .wave = Wave::Bell});
            }
            if (!drums.empty()) beat(i, drums[i % kBar], loudness);
        }
    }

    // Drums have pitches of their own and don't follow the key of the tune. Any other sign, such
    // as ".", is silent.
    void beat(int eighth, char drum, float loudness) {
        const float start = static_cast<float>(start_ + eighth) * tune_.eighth;
        if (drum == 'x') mix_.add({start, 0.14f, 190, 70, 0.16f * loudness});
        if (drum == 'o') mix_.add({start, 0.07f, 3600, 2800, 0.05f * loudness, Wave::Noise});
    }

    const Tune& tune_;
    Mix mix_;
    int start_ = 0;  // of the phrase, in eighths
};

}  // namespace

std::optional<engine::Samples> playTune(std::string_view name) {
    const auto* tune = std::ranges::find(kTunes, name, &Tune::name);
    // An unknown name gives an empty result rather than a substitute.
    if (tune == std::end(kTunes)) return {};
    return Band(*tune).play();
}

}  // namespace art
