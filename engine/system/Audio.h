#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// A sound in memory: 16 bits a sample, two channels, 44100 a second.
using Samples = std::vector<int16_t>;
/// Finds a sound by its file name. Empty when it has none. May be asked on another thread.
using SoundSource = std::function<std::optional<Samples>(const std::string& name)>;

/// Plays music and effects. Without a device everything goes on silently, and sounds end after their length.
class Audio {
 public:
    static Audio& main();
    ~Audio();

    using Id = int;
    static constexpr Id kInvalid = -1;
    enum class State { None, Playing, Paused };

    /// Opens the sound device. Until then, and without one, nothing is heard.
    bool open();

    /// Plays an effect. Equal ones that start together are one. Refused (kInvalid) when the sound is not to be had, or
    /// when `mostAtOnce` of it are playing; 0 is no limit.
    Id play(const std::string& name, int mostAtOnce = 0);
    /// Music is long: it is fetched beside the game, and begins when it is there.
    Id playMusic(const std::string& name, float volume = 1);
    void stop(Id id);
    void stopAll();
    void pause(Id id);
    void resume(Id id);
    State state(Id id) const;
    /// Fetches a sound beside the game, so that it is there when it is played.
    void preload(const std::string& name);
    /// Waits until nothing is being fetched any more.
    void finishLoading();

    /// Asked in order after the files: a real file always wins.
    std::vector<SoundSource> sources;

 private:
    Audio();
    struct Device;
    std::unique_ptr<Device> device_;
};

}  // namespace engine
