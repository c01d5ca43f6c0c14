/*
 * Plays background music through one AudioSource with volume fades, and effects through Audio. The
 * component creates itself on first use and reads both switches from KeyValue; the setters write
 * them back. A change of music fades the old piece out, swaps the clip and fades the new one in.
 * Since this takes several frames, wantedMusic records the latest request, and the change checks
 * it after its wait.
 */
#include "shell/tools/sound_manager.h"

#include "data/storage/key_value.h"
#include "engine/core/clock.h"
#include "engine/core/per_run.h"
#include "shell/tween/tween_tasks.h"
#include "shell/tween/widget_tween.h"

namespace quarrytide {

namespace {
constexpr auto musicKey = "st_music", soundKey = "st_sound";
constexpr float changeSeconds = 0.2f, fadeSeconds = 0.5f;
PerRun<Ref<SoundManager>> soundManager;
}

SoundManager& SoundManager::Instance()
{
    if (!*soundManager) {
        const auto object = SceneObject::create("[SoundManager]");
        object->surviveSceneChanges();
        *soundManager = object->addComponent<SoundManager>();
        (*soundManager)->init();
    }
    return **soundManager;
}

void SoundManager::init()
{
    // The source, the tween manager and the tweened node sit on the same object, and
    // fadeMusicAsync needs the latter two.
    musicSource = object()->addComponent<AudioSource>();
    tween = object()->addComponent<UTweenManager>();
    musicNode = object()->addComponent<UTweenable>();
    _is_music_on = KeyValue::readInt(musicKey, 1) > 0;
    _is_sound_on = KeyValue::readInt(soundKey, 1) > 0;
    Audio::setEffectsOn(_is_sound_on);
}

// ---- Switches -------------------------------------------------------------------------------------------------------

void SoundManager::setMusicOn(bool on)
{
    SoundManager& self = Instance();
    // Without a change nothing is stored, and the music is neither started nor stopped.
    if (self._is_music_on == on) return;
    self._is_music_on = on;
    KeyValue::writeInt(musicKey, on ? 1 : 0);
    if (on)
        self.startMusic();
    else
        self.musicSource->stop();
}

void SoundManager::setSoundOn(bool on)
{
    SoundManager& self = Instance();
    if (self._is_sound_on == on) return;
    self._is_sound_on = on;
    KeyValue::writeInt(soundKey, on ? 1 : 0);
    // Applied before the signal, so listeners already find the new state.
    Audio::setEffectsOn(on);
    self.signalOnSoundChanged.Invoke();
}

// ---- Music ----------------------------------------------------------------------------------------------------------

void SoundManager::startMusic()
{
    // The player may have switched it off while the last piece faded.
    if (_is_music_on && musicSource->clip() && !musicSource->isPlaying()) musicSource->play();
}

void SoundManager::playBackgroundMusic(const AudioClip& clip)
{
    // Set before the fade starts, because changeMusic compares it with its own clip afterwards. If
    // A plays, B is requested and then A again, B's change finds A wanted and leaves the clip
    // alone.
    Instance().wantedMusic = clip;
    if (currentBackgroundMusic() && currentBackgroundMusic() == clip)
        resumeBackgroundMusic();
    else
        forget(Instance().changeMusic(clip));
}

Task<> SoundManager::changeMusic(AudioClip clip)
{
    // With music off the clip is only put in place, so that setMusicOn can start it later.
    if (!_is_music_on) {
        musicSource->setClip(clip);
        co_return;
    }
    // The first piece has nothing to fade out, so the volume drops to 0 directly and the fade at
    // the end still rises from silence.
    if (musicSource->clip())
        co_await fadeMusicAsync(0, changeSeconds);
    else
        musicSource->setVolume(0);
    if (clip != wantedMusic) co_return; // another piece was asked for during the fade
    musicSource->setClip(clip);
    startMusic();
    forget(fadeMusicAsync(musicVolume, changeSeconds));
}

void SoundManager::resumeBackgroundMusic()
{
    if (isMusicOn()) fadeMusic(Instance().musicVolume);
}

void SoundManager::setBackgroundMusicVolume(float volume)
{
    // Remembered as well as applied, because resuming and changing music both fade to this value.
    Instance().musicVolume = volume;
    fadeMusic(volume);
}

void SoundManager::fadeMusic(float targetVolume)
{
    forget(fadeMusicAsync(targetVolume, fadeSeconds));
}

Task<> SoundManager::fadeMusicAsync(float targetVolume, float duration)
{
    SoundManager& self = Instance();
    // Ends a fade that is still running, or two actions would set the same volume at once.
    UCustomActionExtensions::stopAllActionsByField(self.tween, self.musicNode, WidgetTween::AudioVolumeAction);
    return UTweenTaskExtensions::runActionAndWait(
        self.tween, self.musicNode, WidgetTween::AudioVolumeAction.createAction(duration, targetVolume));
}

// ---- Effects --------------------------------------------------------------------------------------------------------

void SoundManager::playEffectVolume(const AudioClip& clip, float volume)
{
    if (isSoundOn()) Audio::play(clip, volume);
}

void SoundManager::playEffectOnce(const AudioClip& clip, int miliseconds, float volume)
{
    // The switch is tested first, so a request made while effects are off doesn't count as a play
    // in shouldPlay.
    if (isSoundOn() && shouldPlay(clip, miliseconds)) Audio::play(clip, volume);
}

bool SoundManager::shouldPlay(const AudioClip& clip, int miliseconds)
{
    if (!clip) return false;
    double& last = Instance().LastPlayed[clip.name];
    const double now = Clock::realSeconds();
    // A refused request leaves the time as it was. With 200 ms and a last play at 5.0 s, a request
    // at 5.1 is refused and one at 5.25 is allowed.
    if (now - last <= miliseconds * 0.001) return false;
    last = now;
    return true;
}

}
