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
    static void play(const AudioClip& clip, float volume = 1); // Plays a sound effect once.
    static void setEffectsOn(bool on); // the switch for all effects
    // What loops stands still, for instance during an advertisement. Effects are short and sound to their end, also the
    // click that has opened it.
    static void setPaused(bool paused);
    static bool isPaused();

    static bool openDevice(); // Opens the audio device. Returns false when the machine has none.
    static void deviceRemoved(); // Opens one again as soon as there is one. What loops begins anew then.
    // Without an audio device, returns the sounds that were started since the last call.
    static std::vector<PlayedSound> takePlayed();
};

// Plays one clip over and over. It stops with its object.
class AudioSource final : public Component {
public:
    const AudioClip& clip() const { return current; }
    void setClip(AudioClip clip); // Setting a new clip stops the old one.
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
    int voice = -1; // The device's voice that plays the clip, or -1 until the clip is ready.
};

}
