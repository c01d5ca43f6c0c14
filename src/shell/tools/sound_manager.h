#pragma once

#include "engine/audio/audio.h"
#include "runtime/app/signal.h"
#include "shell/tween/tween_manager.h"

#include <map>

namespace quarrytide {

// Music and effects, with the player's switches for both. It is made at its first use and outlasts all scenes.
//
//     SoundManager::playBackgroundMusic("MusicMainWorld");
//     SoundManager::playEffect("SoundCoins");
class SoundManager : public Component {
public:
    static SoundManager& Instance();
    static void onLaunch() { Instance(); }

    static bool isMusicOn() { return Instance()._is_music_on; }
    static void setMusicOn(bool on);
    static bool isSoundOn() { return Instance()._is_sound_on; }
    static void setSoundOn(bool on);
    SignalVoid signalOnSoundChanged;

    // One piece fades into the next; the one that plays already goes on.
    static void playBackgroundMusic(const AudioClip& clip);
    static void pauseBackgroundMusic() { fadeMusic(0); } // The music keeps playing, silently.
    static void resumeBackgroundMusic();
    static const AudioClip& currentBackgroundMusic() { return Instance().musicSource->clip(); }
    static float backgroundMusicVolume() { return Instance().musicVolume; }
    static void setBackgroundMusicVolume(float volume);
    static void fadeMusic(float targetVolume);
    static Task<> fadeMusicAsync(float targetVolume, float duration); // The duration is in seconds.

    static void playEffect(const AudioClip& clip) { playEffectVolume(clip, 1); }
    static void playEffectVolume(const AudioClip& clip, float volume);
    // At most once within the interval, whoever asks.
    static void playEffectOnce(const AudioClip& clip, int miliseconds, float volume);
    static bool shouldPlay(const AudioClip& clip, int miliseconds);

private:
    void init();
    void startMusic();
    Task<> changeMusic(AudioClip clip);

    Ref<AudioSource> musicSource;
    AudioClip wantedMusic; // The music that was requested last.
    Ref<UTweenManager> tween;
    Ref<UTweenable> musicNode;
    float musicVolume = 1;
    std::map<std::string, double> LastPlayed; // When each effect was last played, in seconds since the start.
    bool _is_music_on = true, _is_sound_on = true;
};

}
