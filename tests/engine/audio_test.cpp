/*
 * Tests sound from the samples to the mixer: the rendered waves, the list of played sounds,
 * looping sources on scene objects, and the real SDL device with its loss and return. The first
 * tests need no device and read Audio::takePlayed; the later ones choose an SDL driver through the
 * environment, open the device and count the mixer's channels.
 */
#include "engine/audio/audio.h"
#include "engine/audio/fader.h"
#include "engine/audio/sound.h"
#include "engine/program/window_events.h"
#include "kit/game_test.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Sounds = GameTest;

TEST_F(Sounds, CanBeHeardAndDoNotClick)
{
    for (const auto& name : soundNames()) {
        const auto samples = renderSound(name);
        ASSERT_GT(samples.size(), 1000u) << name;
        const auto [lowest, highest] = std::ranges::minmax(samples);
        EXPECT_GT(highest - lowest, 10000) << name;
        const bool loops = name.starts_with("Music");
        // A jump in the wave is heard as a click. A loop runs from its end into its start, so
        // these two are compared, two samples apart in step for interleaved stereo; other sounds
        // must start and end near 0.
        int step = std::abs(samples[0] - (loops ? samples[samples.size() - 2] : 0));
        if (!loops) step = std::max<int>(step, std::abs(samples.back()));
        EXPECT_LT(step, 1000) << name;
    }
}

TEST_F(Sounds, ArePlayedUnlessTheSwitchIsOff)
{
    Audio::play("SoundMerge");
    Audio::play("SoundCoins", 0.5f);
    Audio::play({});
    Audio::setEffectsOn(false);
    Audio::play("SoundMerge");
    // Neither the empty name nor the sound played with the switch off is listed, and taking the
    // list empties it.
    EXPECT_THAT(Audio::takePlayed(), ElementsAre(PlayedSound{"SoundMerge"}, PlayedSound{"SoundCoins", 0.5f}));
    EXPECT_THAT(Audio::takePlayed(), IsEmpty());
}

TEST_F(Sounds, LoopUntilTheirObjectGoes)
{
    const auto music = SceneObject::create("music")->addComponent<AudioSource>();
    music->play();
    EXPECT_FALSE(music->isPlaying()); // no clip yet
    music->setClip("MusicMainWorld");
    music->play();
    // Setting the same clip again must not interrupt it, while a different clip stops the source
    // until the next play().
    music->setClip("MusicMainWorld");
    EXPECT_TRUE(music->isPlaying());
    music->setClip("MusicSecondWorld");
    EXPECT_FALSE(music->isPlaying());
    music->play();
    music->object()->setActive(false);
    EXPECT_FALSE(music->isPlaying());
    EXPECT_THAT(Audio::takePlayed(), ElementsAre(PlayedSound{"MusicMainWorld"}, PlayedSound{"MusicSecondWorld"}));
}

TEST_F(Sounds, ReachTheDeviceOnceTheyAreMade)
{
    // SDL reads the driver's name when audio is opened, so this has to come first.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Audio::openDevice());
    const auto music = SceneObject::create("music")->addComponent<AudioSource>();
    music->setClip("SoundWheelWin");
    music->play();
    music->stop();
    music->play(); // before the sound is there: one voice all the same
    expectError("There is no sound named SoundOfNothing");
    Audio::play("SoundOfNothing");
    step(2);
    EXPECT_EQ(Mix_Playing(-1), 1);
    EXPECT_EQ(Mix_Paused(-1), 0);
    Audio::play("SoundMerge");
    step(2);
    Audio::setPaused(true);
    Audio::play("SoundCoins");
    step(2);
    // Only the looping source is paused; the effect started meanwhile is not counted here.
    EXPECT_EQ(Mix_Paused(-1), 1) << "Effects sound to their end";
    Audio::setPaused(false);
    EXPECT_EQ(Mix_Paused(-1), 0);
}

TEST_F(Sounds, GoOnOnceThereIsADeviceAgain)
{
    const auto writeTo = [](const char* file) { setenv("SDL_DISKAUDIOFILE", file, 1); };
    const auto removeDevice = [](unsigned id) {
        SDL_Event event{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = id}};
        SDL_PushEvent(&event);
        readWindowEvents();
    };
    setenv("SDL_AUDIODRIVER", "disk", 1);
    // The disk driver writes its output to this file. SDL numbers devices opened this way from 2,
    // hence the id below.
    writeTo("/dev/null");
    ASSERT_TRUE(Audio::openDevice());
    const auto music = SceneObject::create("music")->addComponent<AudioSource>();
    music->setClip("SoundWheelWin");
    music->play();
    removeDevice(2); // while the sound is still being made
    wait(1);
    EXPECT_EQ(Mix_Playing(-1), 1);
    // Nothing can be opened beneath /dev/null, so the next attempt to reopen the device fails.
    writeTo("/dev/null/nowhere");
    removeDevice(0); // another one
    EXPECT_EQ(Mix_Playing(-1), 1);

    removeDevice(2);
    Audio::play("SoundMerge");
    music->setVolume(0.5f);
    wait(1);
    EXPECT_EQ(Mix_Playing(-1), 0);
    writeTo("/dev/null");
    // Nobody calls play() again: the source has to come back by itself.
    wait(2);
    EXPECT_EQ(Mix_Playing(-1), 1);
}

TEST_F(Sounds, GlideToANewVolume)
{
    std::vector<int16_t> samples(10000, 10000);
    Fader fader;
    fader.glideTo(0);
    fader.apply(samples);
    int last = 10000, largestStep = 0;
    // exchange returns the sample before, so a fall counts as positive. Falling from 10000 by less
    // than 10 takes over 1000 samples.
    for (const int sample : samples) largestStep = std::max(largestStep, std::exchange(last, sample) - sample);
    EXPECT_LT(largestStep, 10);
    EXPECT_EQ(last, 0);
}

}
}
