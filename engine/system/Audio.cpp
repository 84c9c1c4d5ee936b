/*
 * Plays effects and music on the channels of SDL_mixer, from samples decoded whole into memory. A
 * running sound is a `Play` in `plays`, found by its id; erasing the entry is what silences it.
 * `play` loads on the spot and keeps the sound in `effects`, while `playMusic` hands out an id
 * first and lets the loader thread bring the sound. Both end in `Device::start`, which looks for a
 * channel. Without one, a play still runs its course unheard, so callers see the same states with
 * or without sound.
 */
#include "engine/system/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <map>

#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/system/Worker.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {

constexpr int kRate = 44100, kSides = 2, kBlock = 1024;
// SDL_mixer also answers -1 when it can't start a sound, so such a play counts as unheard without
// further checks.
constexpr int kMostChannels = 64, kUnheard = -1;

struct Sound {
    explicit Sound(Samples given) : samples(std::move(given)) {}

    Samples samples;
    // Points into `samples`, which therefore has to be declared first, and a `Sound` must not be
    // copied or moved. The leading 0 tells the mixer that the buffer isn't its own to free.
    Mix_Chunk chunk{0, reinterpret_cast<Uint8*>(samples.data()),
                    static_cast<Uint32>(samples.size() * sizeof(samples[0])), MIX_MAX_VOLUME};

    // Both sides count as samples: 88200 of them are one second.
    float seconds() const { return static_cast<float>(samples.size()) / (kRate * kSides); }
};
using SoundPtr = std::shared_ptr<Sound>;

/// Needs an open mixer.
std::optional<Samples> readFile(const std::string& name) {
    const std::optional<std::string> bytes = Files::main().read(name);
    if (!bytes) return {};
    // Converts to the format of the open device, which `openMixer` fixes at 16-bit stereo; the
    // cast below depends on that. The final 1 has SDL close the stream.
    Mix_Chunk* chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size())), 1);
    if (!chunk) {
        logOnce(name + ": " + Mix_GetError());
        return {};
    }
    const auto* first = reinterpret_cast<const int16_t*>(chunk->abuf);
    // `alen` is in bytes, so 4096 of them make 2048 samples. The copy outlives both the chunk and
    // the mixer.
    Samples samples(first, first + chunk->alen / sizeof(int16_t));
    Mix_FreeChunk(chunk);
    return samples;
}

SoundPtr makeSound(const std::string& name, const std::vector<SoundSource>& sources) {
    std::optional<Samples> samples = readFile(name);
    for (size_t i = 0; !samples && i < sources.size(); ++i) samples = sources[i](name);
    if (samples) return std::make_shared<Sound>(std::move(*samples));
    // A file that is there but can't be decoded was already logged by `readFile`.
    if (Files::main().fullPath(name).empty()) logOnce(name + ": no such sound");
    return nullptr;
}

struct Play : ActOwner {
    ~Play() override {
        // Runs before `sound` is let go, so the mixer has stopped reading the samples by the time
        // they may be freed.
        if (channel != kUnheard) Mix_HaltChannel(channel);
    }

    std::string name;
    SoundPtr sound;  // null while music is on its way
    long started = Clock::main().now();
    int channel = kUnheard;
    bool paused = false;

    void setPaused(bool pause) {
        paused = pause;
        // Holds up `playOut` too; otherwise an unheard play would run out while paused.
        pauseActs(pause);
        if (channel != kUnheard) (pause ? Mix_Pause : Mix_Resume)(channel);
    }
};

}  // namespace

struct Audio::Device {
    // The loader speaks to them until the end, so they have to be there first.
    Files& files = Files::main();
    Director& director = Director::main();

    // `Mute` is open on SDL's dummy driver, just to decode files before `open` is called or after
    // it failed. Only `Heard` gives out channels.
    enum class Mixer { Closed, Mute, Heard } mixer = Mixer::Closed;
    std::map<std::string, SoundPtr> effects;
    std::map<Id, Play> plays;
    Id lastId = 0;
    Worker loader;

    ~Device() {
        loader.finish();
        // Each play still speaks to the mixer.
        plays.clear();
        closeMixer();
    }

    bool openMixer(Mixer kind) {
        closeMixer();
        // Two threads read files, and the first one of a kind would still have to set up its decoder.
        Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG | MIX_INIT_FLAC);
        if (kind == Mixer::Mute) SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
        const bool opened = Mix_OpenAudioDevice(kRate, AUDIO_S16SYS, kSides, kBlock, nullptr, 0) == 0;
        // The hint is for this one opening; left in place, it would make a later `Heard` mute as
        // well.
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
        if (opened) mixer = kind;
        return opened;
    }

    void closeMixer() {
        if (mixer == Mixer::Closed) return;
        loader.finish();  // it may be decoding
        Mix_CloseAudio();
        // SDL picks its driver when the audio subsystem starts. Without ending it, going from
        // `Mute` to `Heard` would stay on the dummy driver.
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        mixer = Mixer::Closed;
    }

    /// Files are decoded by an open mixer only.
    void openFor(const std::string& name) {
        // Other sources deliver finished samples, so only a name with a file needs the mixer.
        if (mixer == Mixer::Closed && !files.fullPath(name).empty()) openMixer(Mixer::Mute);
    }

    SoundPtr load(const std::string& name, const std::vector<SoundSource>& sources) {
        if (const auto known = effects.find(name); known != effects.end()) return known->second;
        openFor(name);
        return makeSound(name, sources);
    }

    void loadAsync(const std::string& name, const std::vector<SoundSource>& sources,
                   std::function<void(SoundPtr)> done) {
        openFor(name);
        loader.run([this, name, sources, done = std::move(done)] {
            // Decoding happens on the loader's thread, but `done` runs on the main one, so
            // `effects` and `plays` need no lock.
            director.runOnMainThread([done, sound = makeSound(name, sources)] { done(sound); });
        });
    }

    Id add(const std::string& name) {
        plays[++lastId].name = name;
        return lastId;
    }

    /// Music may have been stopped or paused before it was there.
    void start(Id id, const SoundPtr& sound, float volume, bool loops) {
        const auto found = plays.find(id);
        if (found == plays.end()) return;
        // Nothing could be loaded: the play goes, and its id reads as `None` from now on.
        if (!sound) return void(plays.erase(found));
        Play& play = found->second;
        play.sound = sound;
        const int channel = freeChannel();
        if (channel != kUnheard) {
            // Volume 0.5 becomes 64 of 128.
            Mix_Volume(channel, static_cast<int>(volume * MIX_MAX_VOLUME));
            play.channel = Mix_PlayChannel(channel, &sound->chunk, loops ? -1 : 0);
        }
        // A pause that came before the channel has reached only the flag and the acts; this
        // repeats it for the mixer.
        if (play.paused) play.setPaused(true);
        if (!loops) play.run(playOut(id));
    }

    int freeChannel() const {
        // A channel is taken as long as a play holds it, even if it has fallen silent. Were it
        // given out earlier, the old play would halt the new sound when it is erased.
        for (int channel = 0; mixer == Mixer::Heard && channel < kMostChannels; ++channel) {
            const auto uses = [channel](const auto& play) { return play.second.channel == channel; };
            if (std::none_of(plays.begin(), plays.end(), uses)) return channel;
        }
        return kUnheard;
    }

    Act playOut(Id id) {
        const Play& play = plays.at(id);
        if (play.channel == kUnheard) co_await wait(play.sound->seconds());
        while (play.channel != kUnheard && Mix_Playing(play.channel)) co_await nextTick();
        // Destroys the play that owns this very act, so nothing may follow that uses it.
        plays.erase(id);
    }
};

Audio::Audio() : device_(std::make_unique<Device>()) {}
Audio::~Audio() = default;

Audio& Audio::main() {
    static Audio instance;
    return instance;
}

// Closes a mute mixer first. Plays begun on it have no channel and stay unheard to their end, but
// sounds already decoded remain usable.
bool Audio::open() {
    if (device_->mixer == Device::Mixer::Heard) return true;
    if (!device_->openMixer(Device::Mixer::Heard)) {
        logLine(std::string("There is no sound: ") + Mix_GetError());
        return false;
    }
    Mix_AllocateChannels(kMostChannels);
    return true;
}

void Audio::preload(const std::string& name) {
    if (device_->effects.contains(name)) return;
    device_->loadAsync(name, sources, [this, name](const SoundPtr& sound) {
        if (sound) device_->effects[name] = sound;
    });
}

void Audio::finishLoading() {
    device_->loader.finish();
}

Audio::Id Audio::play(const std::string& name, int mostAtOnce) {
    int playing = 0;
    for (const auto& [id, play] : device_->plays) {
        if (play.name != name) continue;
        // The same sound asked for twice at one clock time is played once, and both callers share
        // the id.
        if (play.started == Clock::main().now()) return id;
        ++playing;
    }
    // Paused plays count as well; 0 or less means no limit.
    if (mostAtOnce > 0 && playing >= mostAtOnce) return kInvalid;

    const SoundPtr sound = device_->load(name, sources);
    if (!sound) return kInvalid;
    device_->effects[name] = sound;
    const Id id = device_->add(name);
    device_->start(id, sound, 1, false);
    return id;
}

Audio::Id Audio::playMusic(const std::string& name, float volume) {
    // The play exists before its sound, so the caller can pause or stop it while it loads; `start`
    // then finds the flag set or the play gone.
    const Id id = device_->add(name);
    // It isn't kept, even if it was already on its way: it goes with its play.
    const auto start = [this, id, name, volume](const SoundPtr& sound) {
        device_->effects.erase(name);
        device_->start(id, sound, volume, true);
    };
    if (const auto known = device_->effects.extract(name)) {
        start(known.mapped());
    } else {
        device_->loadAsync(name, sources, start);
    }
    return id;
}

void Audio::stop(Id id) {
    device_->plays.erase(id);
}

void Audio::stopAll() {
    device_->plays.clear();
}

void Audio::pause(Id id) {
    if (state(id) == State::Playing) device_->plays.at(id).setPaused(true);
}

void Audio::resume(Id id) {
    if (state(id) == State::Paused) device_->plays.at(id).setPaused(false);
}

// Music that is still loading reads as `Playing`. `None` covers ids that have ended, were stopped
// or failed to load.
Audio::State Audio::state(Id id) const {
    const auto play = device_->plays.find(id);
    if (play == device_->plays.end()) return State::None;
    return play->second.paused ? State::Paused : State::Playing;
}

}  // namespace engine
