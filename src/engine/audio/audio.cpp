#include "engine/audio/audio.h"

#include "engine/audio/fader.h"
#include "engine/audio/sound.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/core/per_run.h"
#include "engine/core/waits.h"
#include "engine/scene/scene_tree.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <fmt/format.h>
#include <map>

namespace quarrytide {

namespace {
constexpr int voices = 32;
constexpr int forEver = -1;

// A sound ready for any device. It is kept until the end of the run, since a voice may play it.
struct Chunk {
    explicit Chunk(std::vector<int16_t> rendered)
        : samples(std::move(rendered))
    {
    }
    Chunk(const Chunk&) = delete;
    Chunk& operator=(const Chunk&) = delete;

    std::vector<int16_t> samples;
    Mix_Chunk chunk{0, reinterpret_cast<Uint8*>(samples.data()), static_cast<Uint32>(samples.size() * sizeof(int16_t)),
        MIX_MAX_VOLUME};
};
using ReadyChunk = std::shared_ptr<Chunk>;

struct AudioState {
    bool effectsOn = true;
    bool paused = false;
    bool device = false;
    std::vector<PlayedSound> played;
    std::map<std::string, Task<ReadyChunk>> chunks;
    std::shared_ptr<Fader[]> faders{new Fader[voices]}; // Of each voice. They can't be copied, but this state must.

    ~AudioState()
    {
        closeDevice();
        if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    // SDL keeps its driver. If it chose anew while a sound server restarts, it would take another one for good.
    void closeDevice()
    {
        if (!std::exchange(device, false)) return;
        Mix_AllocateChannels(0); // Whoever still names a voice of this device reaches none.
        Mix_CloseAudio();
    }
};
PerRun<AudioState> audio;

Task<ReadyChunk> render(std::string name)
{
    auto samples = co_await onWorker([name] { return renderSound(name); });
    co_return samples.empty() ? nullptr : std::make_shared<Chunk>(std::move(samples));
}

Task<ReadyChunk> chunkOf(const std::string& name)
{
    auto& chunk = audio->chunks[name];
    if (!chunk) chunk = render(name);
    return chunk;
}

// The device calls it for each portion that a voice is about to play.
void fade(int, void* samples, int bytes, void* fader)
{
    static_cast<Fader*>(fader)->apply({static_cast<int16_t*>(samples), bytes / sizeof(int16_t)});
}

// Answers the voice that plays it, or -1.
int begin(const ReadyChunk& ready, int repeats, float volume)
{
    const int voice = ready ? Mix_GroupAvailable(-1) : -1;
    if (voice < 0) return -1;
    Fader& fader = audio->faders[voice];
    fader.begin(volume);
    Mix_RegisterEffect(voice, fade, nullptr, &fader); // until the voice ends
    Mix_PlayChannel(voice, &ready->chunk, repeats);
    return voice;
}

Task<> playOnce(std::string name, float volume)
{
    begin(co_await chunkOf(name), 0, volume);
}

void notePlayed(const AudioClip& clip, float volume)
{
    if (!soundExists(clip.name)) logError("There is no sound named " + clip.name);
    if (!audio->device) audio->played.push_back({clip.name, volume});
}

// A sound server that restarts is back within seconds, a headset perhaps much later.
Task<> openDeviceAgain()
{
    constexpr double longestPause = 8000;
    double pause = 500;
    do {
        co_await realDelay(pause);
        pause = std::min(2 * pause, longestPause);
    } while (!Audio::openDevice());
    for (const auto& source : SceneTree::componentsInScenes<AudioSource>()) {
        if (!source->isPlaying()) continue;
        source->stop();
        source->play();
    }
}
}

void Audio::play(const AudioClip& clip, float volume)
{
    if (!clip || !audio->effectsOn) return;
    notePlayed(clip, volume);
    if (audio->device) forget(playOnce(clip.name, volume));
}

void Audio::setEffectsOn(bool on)
{
    audio->effectsOn = on;
}

void Audio::setPaused(bool paused)
{
    audio->paused = paused;
    for (const auto& source : SceneTree::componentsInScenes<AudioSource>()) source->paused(paused);
}

bool Audio::isPaused()
{
    return audio->paused;
}

bool Audio::openDevice()
{
    if (audio->device) return true;
    if ((!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        || Mix_OpenAudioDevice(Sound::rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
        logInfo(fmt::format("The game is silent: {}", SDL_GetError()));
        return false;
    }
    Mix_AllocateChannels(voices);
    return audio->device = true;
}

void Audio::deviceRemoved()
{
    if (!audio->device) return;
    audio->closeDevice();
    forget(openDeviceAgain());
}

std::vector<PlayedSound> Audio::takePlayed()
{
    return std::exchange(audio->played, {});
}

void AudioSource::setClip(AudioClip clip)
{
    if (clip == current) return;
    stop();
    current = std::move(clip);
}

void AudioSource::play()
{
    if (playing || !current) return;
    playing = true;
    notePlayed(current, loudness);
    if (audio->device) forget(sound());
}

Task<> AudioSource::sound()
{
    const AudioClip wanted = current;
    const auto ready = co_await chunkOf(wanted.name);
    if (!playing || voice >= 0 || wanted != current) co_return;
    voice = begin(ready, forEver, loudness);
    paused(audio->paused);
}

void AudioSource::stop()
{
    playing = false;
    if (voice >= 0) Mix_HaltChannel(std::exchange(voice, -1));
}

void AudioSource::setVolume(float volume)
{
    loudness = std::clamp(volume, 0.0f, 1.0f);
    if (voice >= 0) audio->faders[voice].glideTo(loudness);
}

void AudioSource::paused(bool pause)
{
    if (voice < 0) return;
    if (pause)
        Mix_Pause(voice);
    else if (!audio->paused)
        Mix_Resume(voice);
}

}
