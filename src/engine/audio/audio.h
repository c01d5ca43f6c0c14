#pragma once

#include "engine/core/task.h"
#include "engine/scene/component.h"

#include <string>
#include <vector>

namespace quarrytide {

// A sound by name, or none; sounds.cpp has the list. A name that isn't there is logged and silent.
struct AudioClip {
    AudioClip() = default;
    AudioClip(std::string name)
        : name(std::move(name))
    {
    }
    AudioClip(const char* name)
        : name(name)
    {
    }
    explicit operator bool() const { return !name.empty(); }
    friend bool operator==(const AudioClip&, const AudioClip&) = default;

    std::string name;
};

struct PlayedSound {
    std::string clip;
    float volume = 1;
    friend bool operator==(const PlayedSound&, const PlayedSound&) = default;
};

// Everything works the same without a sound device, only silently. A worker makes a sound when it is first played.
class Audio {
public:
    static void play(const AudioClip& clip, float volume = 1); // an effect, once
    static void setEffectsOn(bool on); // the switch for all effects
    static void setPaused(bool paused); // all sound stands still, for instance during an advertisement
    static bool isPaused();

    static bool openDevice(); // for the program with a window; false when the machine has none
    static std::vector<PlayedSound> takePlayed(); // without a device: what has begun to play since the last call
};

// Plays one clip over and over. It stops with its object.
class AudioSource final : public Component {
public:
    const AudioClip& clip() const { return current; }
    void setClip(AudioClip clip); // a new one stops the old one
    void play();
    void stop();
    bool isPlaying() const { return playing; }
    float volume() const { return loudness; }
    void setVolume(float volume); // 0 to 1

    void disabled() override { stop(); }
    void paused(bool pause) override;

private:
    Task<> sound();

    AudioClip current;
    float loudness = 1;
    bool playing = false;
    int voice = -1; // of the device; none until the clip is ready
};

}
