#include "engine/system/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <map>

#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {

constexpr int kRate = 44100, kSides = 2, kBlock = 1024;
constexpr int kMostChannels = 64, kUnheard = -1;

struct Sound {
    explicit Sound(Samples given) : samples(std::move(given)) {}

    Samples samples;
    Mix_Chunk chunk{0, reinterpret_cast<Uint8*>(samples.data()),
                    static_cast<Uint32>(samples.size() * sizeof(samples[0])), MIX_MAX_VOLUME};

    float seconds() const { return static_cast<float>(samples.size()) / (kRate * kSides); }
};
using SoundPtr = std::shared_ptr<Sound>;

struct Play : ActOwner {
    ~Play() override {
        if (channel != kUnheard) Mix_HaltChannel(channel);
    }

    std::string name;
    SoundPtr sound;
    int channel = kUnheard;
    bool paused = false;

    void setPaused(bool pause) {
        paused = pause;
        pauseActs(pause);
        if (channel != kUnheard) (pause ? Mix_Pause : Mix_Resume)(channel);
    }
};

}  // namespace

struct Audio::Device {
    enum class Mixer { Closed, Mute, Heard } mixer = Mixer::Closed;
    std::map<std::string, SoundPtr> effects;
    std::map<Id, Play> plays;
    Id lastId = 0;

    ~Device() {
        // Each play still speaks to the mixer.
        plays.clear();
        closeMixer();
    }

    bool openMixer(Mixer kind) {
        closeMixer();
        if (kind == Mixer::Mute) SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
        const bool opened = Mix_OpenAudioDevice(kRate, AUDIO_S16SYS, kSides, kBlock, nullptr, 0) == 0;
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
        if (opened) mixer = kind;
        return opened;
    }

    void closeMixer() {
        if (mixer == Mixer::Closed) return;
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        mixer = Mixer::Closed;
    }

    std::optional<Samples> readFile(const std::string& name) {
        const std::optional<std::string> bytes = Files::main().read(name);
        if (!bytes) return {};
        // Sounds are decoded by an open mixer only.
        if (mixer == Mixer::Closed) openMixer(Mixer::Mute);
        Mix_Chunk* chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size())), 1);
        if (!chunk) {
            logOnce(name + ": " + Mix_GetError());
            return {};
        }
        const auto* first = reinterpret_cast<const int16_t*>(chunk->abuf);
        Samples samples(first, first + chunk->alen / sizeof(int16_t));
        Mix_FreeChunk(chunk);
        return samples;
    }

    SoundPtr load(const std::string& name, const std::vector<SoundSource>& sources) {
        if (const auto known = effects.find(name); known != effects.end()) return known->second;
        std::optional<Samples> samples = readFile(name);
        for (size_t i = 0; !samples && i < sources.size(); ++i) samples = sources[i](name);
        if (samples) return std::make_shared<Sound>(std::move(*samples));
        if (Files::main().fullPath(name).empty()) logOnce(name + ": no such sound");
        return nullptr;
    }

    int freeChannel() const {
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
        plays.erase(id);
    }
};

Audio::Audio() : device_(std::make_unique<Device>()) {}
Audio::~Audio() = default;

Audio& Audio::main() {
    static Audio instance;
    return instance;
}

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
    if (SoundPtr sound = device_->load(name, sources)) device_->effects[name] = std::move(sound);
}

Audio::Id Audio::play(const std::string& name, bool loop, float volume, int mostAtOnce) {
    const auto same = [&name](const auto& play) { return play.second.name == name; };
    auto& plays = device_->plays;
    if (mostAtOnce > 0 && std::count_if(plays.begin(), plays.end(), same) >= mostAtOnce) return kInvalid;

    SoundPtr sound = device_->load(name, sources);
    if (!sound) return kInvalid;
    // Effects come again; music is long, and goes with its play.
    if (loop) {
        device_->effects.erase(name);
    } else {
        device_->effects[name] = sound;
    }

    const int channel = device_->freeChannel();
    const Id id = ++device_->lastId;
    Play& play = plays[id];
    play.name = name;
    play.sound = std::move(sound);
    if (channel != kUnheard) {
        Mix_Volume(channel, static_cast<int>(volume * MIX_MAX_VOLUME));
        play.channel = Mix_PlayChannel(channel, &play.sound->chunk, loop ? -1 : 0);
    }
    if (!loop) play.run(device_->playOut(id));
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

Audio::State Audio::state(Id id) const {
    const auto play = device_->plays.find(id);
    if (play == device_->plays.end()) return State::None;
    return play->second.paused ? State::Paused : State::Playing;
}

}  // namespace engine
