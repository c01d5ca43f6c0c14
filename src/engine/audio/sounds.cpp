/*
 * Composes the effects and the music in code and finds them by name. Each effect makes a Sound of
 * fixed length, lays notes and bare voices into it and takes its samples; where there is an echo
 * it comes last, since it repeats only what is already mixed. Volumes inside a sound only weigh
 * its parts against each other, because samples() scales the loudest point to the loudness given
 * there. The table near the end ties names to these functions, and each request renders anew.
 */
#include "engine/audio/sound.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace quarrytide {

namespace {
// ---- Instruments --------------------------------------------------------------------------------------------------

// The frequency of a note such as "c4", "f#5" or "eb3".
double pitch(std::string_view note)
{
    // Semitones above c, since the octave number changes at c and not at a.
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7}; // a to g
    // Semitones from a4: c4 gives 0 + 0 - 9 = -9, which is 261.6 Hz. The letter must be a
    // lower-case a to g, and the octave a single digit at the end.
    int step = steps[note[0] - 'a'] + 12 * (note.back() - '4') - 9;
    if (note[1] == '#') ++step;
    // In a plain note this character is the octave, so neither sign matches. "bb3" is b, then
    // flat: 11 - 12 - 9 - 1 = -11, or 233 Hz.
    if (note[1] == 'b') --step;
    return 440 * std::exp2(step / 12.0);
}

void wood(Sound& sound, double at, double frequency, double volume = 1, double side = 0)
{
    // The overtones are no whole multiples of the note and die within a fraction of its time,
    // which makes a dry knock.
    sound.ring(at, frequency, volume, 0.16, 0.002, side);
    sound.ring(at, 3.93 * frequency, 0.25 * volume, 0.05, 0.001, side);
    sound.ring(at, 9.2 * frequency, 0.08 * volume, 0.015, 0.0005, side);
}

void bell(Sound& sound, double at, double frequency, double volume = 1, double side = 0)
{
    // Overtones close to whole multiples, and longer fading than in wood(), let the note ring
    // clearly.
    sound.ring(at, frequency, volume, 0.35, 0.002, side);
    sound.ring(at, 2.003 * frequency, 0.35 * volume, 0.22, 0.002, side);
    sound.ring(at, 3.01 * frequency, 0.15 * volume, 0.1, 0.001, side);
    sound.ring(at, 5.43 * frequency, 0.08 * volume, 0.04, 0.001, side);
}

void choir(Sound& sound, double at, double frequency, double length, double volume)
{
    // Around c4 the two voices lie about 0.47 Hz apart and drift slowly against each other. With
    // its slow rise and long fading, a note sounds for about 2.45 times the given length.
    for (const double side : {-0.6, 0.6}) {
        const double own = frequency * (1 + 0.0015 * side); // two voices a little apart sound like many
        sound.ring(at, own, volume, 0.3 * length, 0.35 * length, side);
        // The octave goes to the other side, so that each voice spreads over both.
        sound.ring(at, 2 * own, 0.3 * volume, 0.2 * length, 0.35 * length, -side);
        sound.ring(at, 3 * own, 0.1 * volume, 0.15 * length, 0.35 * length, side);
    }
}

using Instrument = void(Sound&, double at, double frequency, double volume, double side);

// Plays notes at equal distances; "-" rests, and notes joined by "+" sound together.
void play(Sound& sound, Instrument* instrument, double at, double distance, const std::string& notes, double volume = 1)
{
    std::istringstream all(notes);
    // Beats take turns a little left and right. Rests count too, so a note's side depends on its
    // place in the row.
    double side = -0.3;
    for (std::string beat; all >> beat; at += distance, side = -side) {
        std::istringstream together(beat);
        // Notes of one beat share its time and side.
        for (std::string note; std::getline(together, note, '+');)
            if (note != "-") instrument(sound, at, pitch(note), volume, side);
    }
}

// ---- The board ----------------------------------------------------------------------------------------------------

std::vector<int16_t> merge()
{
    Sound sound(1.1);
    sound.slide(0, 0.09, 300, 900, 0.7);
    // The bells enter while the slide is still rising, and the last one strikes at 0.215 s.
    play(sound, bell, 0.05, 0.055, "c6 e6 g6 c7", 0.6);
    sound.echo(0.09, 0.2);
    return sound.samples(0.55);
}

std::vector<int16_t> populationProfit()
{
    Sound sound(0.9);
    play(sound, wood, 0, 0.09, "g4 c5 e5+g5");
    return sound.samples(0.5);
}

// Every reward sets off with it, often together with a merge. So it is short, soft, and in the merge's chord.
std::vector<int16_t> discoveryBonus()
{
    Sound sound(1.1);
    play(sound, bell, 0, 0.055, "g5 c6 e6", 0.7);
    // A faint hiss that climbs above the bells.
    sound.rush(0, 0.45, 3000, 9000, 0.12);
    sound.echo(0.11, 0.2);
    return sound.samples(0.3);
}

std::vector<int16_t> openChest()
{
    Sound sound(1.3);
    sound.slide(0, 0.12, 180, 70, 1);
    sound.rush(0, 0.12, 900, 400, 0.5);
    // The bells wait until the thud and its noise are over at 0.12 s.
    play(sound, bell, 0.14, 0.05, "g5 b5 d6 g6", 0.5);
    sound.echo(0.1, 0.25);
    return sound.samples(0.6);
}

std::vector<int16_t> fogDisappearance()
{
    Sound sound(2.2);
    sound.rush(0, 1.6, 300, 2500, 0.6);
    // These voices would ring until about 2.3 s. The end of the sound cuts them off at 2.2 s,
    // unheard, since samples() fades everything from 1.54 s on.
    for (const char* note : {"c4", "g4", "e5", "b5"}) choir(sound, 0.1, pitch(note), 0.9, 0.25);
    sound.echo(0.17, 0.3);
    return sound.samples(0.5);
}

std::vector<int16_t> obstaclesDestruction()
{
    Sound sound(0.7);
    sound.slide(0, 0.25, 140, 45, 1);
    // Three bursts of noise overlap or follow closely, each weaker than the one before, over one
    // low thump.
    sound.rush(0, 0.08, 2500, 900, 0.9);
    sound.rush(0.07, 0.25, 1400, 300, 0.7);
    sound.rush(0.19, 0.12, 2000, 700, 0.3);
    return sound.samples(0.6);
}

std::vector<int16_t> droppingItems()
{
    Sound sound(0.5);
    // Each drop starts lower and softer than the last: 700, 610 and 520 Hz at volumes 1, 0.8 and
    // 0.6. They overlap by 0.03 s.
    for (int i = 0; i < 3; ++i) sound.slide(0.07 * i, 0.1, 700 - 90 * i, 260 - 30 * i, 1 - 0.2 * i);
    return sound.samples(0.4);
}

std::vector<int16_t> earlyConstructionComplete()
{
    Sound sound(1.8);
    play(sound, wood, 0, 0.11, "c5 c5 g5 - c6+e6+g6", 0.7);
    // The wooden chord is the fifth beat, at 4 * 0.11 = 0.44 s, and the bells set in with it.
    // Whoever changes the distance above must move this start too.
    play(sound, bell, 0.44, 0.07, "c6 g6 c7", 0.4);
    sound.echo(0.12, 0.25);
    return sound.samples(0.55);
}

std::vector<int16_t> constructionStart()
{
    Sound sound(0.8);
    for (const double at : {0.0, 0.16, 0.32}) {
        wood(sound, at, 330, 0.8);
        // The short noise gives each knock a hard edge.
        sound.rush(at, 0.03, 2500, 1200, 0.6);
    }
    return sound.samples(0.5);
}

std::vector<int16_t> collectCrops()
{
    Sound sound(0.7);
    // The noise is loudest at a quarter of its length, 0.045 s, just before the first note.
    sound.rush(0, 0.18, 4000, 7000, 0.35);
    play(sound, wood, 0.05, 0.07, "e5 a5");
    return sound.samples(0.45);
}

std::vector<int16_t> removeItem()
{
    Sound sound(0.35);
    // Falls by two octaves.
    sound.slide(0, 0.18, 520, 130, 1);
    sound.rush(0.02, 0.15, 1500, 500, 0.2);
    return sound.samples(0.45);
}

std::vector<int16_t> flyBonus()
{
    Sound sound(1.2);
    sound.rush(0, 0.45, 700, 5000, 0.5);
    // Enters before the rush has died away, so that the two join.
    play(sound, bell, 0.3, 0.06, "a5 e6 a6", 0.5);
    return sound.samples(0.5);
}

// ---- The interface ------------------------------------------------------------------------------------------------

std::vector<int16_t> buttonClick()
{
    // Both voices end by 0.05 s, before the closing fade begins at 0.084 s.
    Sound sound(0.12);
    sound.slide(0, 0.05, 900, 500, 0.8);
    sound.rush(0, 0.012, 3500, 2500, 0.5);
    return sound.samples(0.3);
}

std::vector<int16_t> popUpOpen()
{
    Sound sound(0.5);
    sound.rush(0, 0.2, 500, 2200, 0.4);
    play(sound, wood, 0.04, 0.06, "g4 d5", 0.8);
    return sound.samples(0.35);
}

std::vector<int16_t> popUpClose()
{
    Sound sound(0.45);
    // The reverse of popUpOpen(): the noise falls instead of rising, and the same two notes come
    // in the opposite order.
    sound.rush(0, 0.18, 2000, 500, 0.4);
    play(sound, wood, 0, 0.06, "d5 g4", 0.7);
    return sound.samples(0.3);
}

// The sound that is heard most often, so it stays behind the others.
std::vector<int16_t> prizeLanding()
{
    Sound sound(0.6);
    play(sound, bell, 0, 0.04, "e6 b6");
    return sound.samples(0.2);
}

std::vector<int16_t> phraseChange()
{
    Sound sound(0.25);
    sound.rush(0, 0.1, 2500, 4500, 0.4);
    sound.slide(0.02, 0.07, 420, 620, 0.5);
    return sound.samples(0.25);
}

std::vector<int16_t> newTask()
{
    Sound sound(1.0);
    play(sound, wood, 0, 0.1, "d5 a5 f#5+d6", 0.8);
    return sound.samples(0.45);
}

std::vector<int16_t> taskComplete()
{
    Sound sound(1.6);
    play(sound, bell, 0, 0.1, "g5 c6 e6 g6+c7", 0.7);
    // Each wooden note lies an octave below the first bell note of the same beat. Both rows start
    // on the same side and keep the same distance, so they stay together.
    play(sound, wood, 0, 0.1, "g4 c5 e5 g5", 0.5);
    sound.echo(0.15, 0.25);
    return sound.samples(0.5);
}

std::vector<int16_t> newTaskCard()
{
    Sound sound(0.5);
    sound.rush(0, 0.15, 1200, 3500, 0.5);
    wood(sound, 0.12, pitch("a4"), 0.7);
    return sound.samples(0.35);
}

std::vector<int16_t> coins()
{
    Sound sound(0.9);
    // Uneven distances keep it from sounding like a tune. From the first to the last, the pitch
    // climbs from 2300 to 2762 Hz, the volume falls from 0.8 to 0.36, and the place moves from
    // left to right.
    for (const double at : {0.0, 0.06, 0.1, 0.17, 0.22}) bell(sound, at, 2300 + 2100 * at, 0.8 - 2 * at, 3 * at - 0.3);
    return sound.samples(0.35);
}

std::vector<int16_t> wheelTick()
{
    Sound sound(0.2);
    // The knock would ring for 1.1 s, but the short length cuts it to a tick.
    wood(sound, 0, 1100);
    return sound.samples(0.2);
}

std::vector<int16_t> wheelWin()
{
    Sound sound(2.0);
    // Each pair begins with the upper note of the one before. After the rest, the chord falls on 5
    // * 0.09 = 0.45 s, just after the hiss has begun.
    play(sound, bell, 0, 0.09, "c5+e5 e5+g5 g5+c6 c6+e6 - e6+g6+c7", 0.6);
    sound.rush(0.4, 0.7, 4000, 9000, 0.08);
    sound.echo(0.14, 0.3);
    return sound.samples(0.55);
}

// ---- Music --------------------------------------------------------------------------------------------------------

struct Bar {
    const char* chord; // held by the choir
    const char* figure; // eight quavers of wood
    const char* melody; // eight quavers of bells
};

// The bells rest while the other instruments play the bars a second time, so that a piece is heard for longer before it
// begins anew.
std::vector<int16_t> music(double quaver, const std::vector<Bar>& bars)
{
    // It loops, so the choir of the last bars rings on into the first ones.
    Sound sound(8 * quaver * static_cast<double>(bars.size()), true);
    std::string melodies;
    double at = 0;
    for (const auto& [chord, figure, melody] : bars) {
        std::istringstream notes(chord);
        for (std::string note; notes >> note;) choir(sound, at, pitch(note), 8 * quaver, 0.2);
        play(sound, wood, at, quaver, figure, 0.22);
        // The melodies become one row, so each must have exactly eight beats; one too few would
        // pull all later bars forward. The space keeps the last beat of a bar apart from the next.
        melodies.append(melody).append(" ");
        at += 8 * quaver;
    }
    // Must come after choir and wood and before the bells, which would otherwise sound twice as
    // well. The bells then fill only the first half.
    sound.repeat();
    play(sound, bell, 0, quaver, melodies, 0.2);
    // Comes last, so that the echo covers all instruments and the end of the doubled loop sounds
    // on at its start.
    sound.echo(3 * quaver, 0.3);
    return sound.samples(0.4);
}

// A quiet morning on the island.
std::vector<int16_t> mainWorldMusic()
{
    // Sixteen bars of 2.72 s make 43.5 s, and 87 s once repeated.
    return music(0.34,
        {
            {"c3 g3 e4", "c4 g4 e5 g4 c5 g4 e5 g4", "- - e5 - g5 - a5 -"},
            {"a2 e3 c4", "a3 e4 c5 e4 a4 e4 c5 e4", "g5 - e5 - - - d5 -"},
            {"f2 c3 a3", "f3 c4 a4 c4 f4 c4 a4 c4", "c5 - d5 - e5 - - -"},
            {"g2 d3 b3", "g3 d4 b4 d4 g4 d4 b4 d4", "d5 - - - - - - -"},
            {"c3 g3 e4", "c4 g4 e5 g4 c5 g4 e5 g4", "- - e5 - g5 - c6 -"},
            {"e3 b3 g4", "e4 b4 g5 b4 e5 b4 g5 b4", "b5 - g5 - - - e5 -"},
            {"f2 c3 a3", "f3 c4 a4 c4 f4 c4 a4 c4", "a5 - g5 - e5 - d5 -"},
            {"g2 d3 c4", "g3 d4 c5 d4 g4 d4 b4 d4", "e5 - d5 - - - - -"},
            {"a2 e3 c4", "a3 e4 c5 e4 a4 e4 c5 e4", "- - c6 - b5 - a5 -"},
            {"f2 c3 a3", "f3 c4 a4 c4 f4 c4 a4 c4", "g5 - - - a5 - - -"},
            {"c3 g3 e4", "c4 g4 e5 g4 c5 g4 e5 g4", "e5 - - - g5 - - -"},
            {"g2 d3 b3", "g3 d4 b4 d4 g4 d4 b4 d4", "d5 - e5 - d5 - - -"},
            {"a2 e3 c4", "a3 e4 c5 e4 a4 e4 c5 e4", "- - c6 - b5 - a5 -"},
            {"f2 c3 a3", "f3 c4 a4 c4 f4 c4 a4 c4", "c6 - a5 - g5 - f5 -"},
            {"g2 d3 b3", "g3 d4 b4 d4 g4 d4 b4 d4", "e5 - d5 - b4 - d5 -"},
            {"c3 g3 e4", "c4 g4 e5 g4 c5 - - -", "c5 - - - - - - -"},
        });
}

// Farther out: the same instruments in a darker key, and slower.
std::vector<int16_t> secondWorldMusic()
{
    // Twelve bars of 3.2 s, or 76.8 s once repeated. The rests in the figures thin out the wood.
    return music(0.4,
        {
            {"d3 a3 f4", "d4 - a4 - f4 - a4 -", "- - - - a5 - - -"},
            {"c3 g3 e4", "c4 - g4 - e4 - g4 -", "g5 - e5 - - - - -"},
            {"bb2 f3 d4", "bb3 - f4 - d4 - f4 -", "- - f5 - e5 - d5 -"},
            {"a2 e3 c4", "a3 - e4 - c4 - e4 -", "e5 - - - - - - -"},
            {"d3 a3 f4", "d4 - a4 - f4 - a4 d5", "- - - - a5 - c6 -"},
            {"g2 d3 b3", "g3 - d4 - b3 - d4 g4", "b5 - g5 - - - - -"},
            {"bb2 f3 d4", "bb3 - f4 - d4 - f4 bb4", "a5 - - - f5 - g5 -"},
            {"a2 e3 c#4", "a3 - e4 - c#4 - e4 a4", "e5 - - - - - - -"},
            {"f2 c3 a3", "f3 - c4 - a3 - c4 f4", "- - c5 - f5 - a5 -"},
            {"c3 g3 e4", "c4 - g4 - e4 - g4 c5", "g5 - - - e5 - - -"},
            {"g2 d3 bb3", "g3 - d4 - bb3 - d4 g4", "f5 - d5 - - - - -"},
            {"a2 e3 c4", "a3 - e4 - c4 - e4 -", "e5 - c5 - a4 - - -"},
        });
}

// Holds a function rather than samples, so the table costs nothing until a name is asked for.
struct NamedSound {
    const char* name;
    std::vector<int16_t> (*render)();
};
// The names must match exactly, capitals included, and be unique, since the first match wins.
constexpr NamedSound sounds[] = {
    {"SoundMerge", merge},
    {"SoundPopulationProfit", populationProfit},
    {"SoundDiscoveryBonus", discoveryBonus},
    {"SoundOpenChest", openChest},
    {"SoundFogDisappearance", fogDisappearance},
    {"SoundObstaclesDestruction", obstaclesDestruction},
    {"SoundDroppingItems", droppingItems},
    {"SoundEarlyConstructionComplete", earlyConstructionComplete},
    {"SoundConstructionStart", constructionStart},
    {"SoundCollectCrops", collectCrops},
    {"SoundRemove", removeItem},
    {"SoundFlyBonus", flyBonus},
    {"SoundButtonClick", buttonClick},
    {"SoundPopUpOpen", popUpOpen},
    {"SoundPopUpClose", popUpClose},
    {"SoundPrizeLanding", prizeLanding},
    {"SoundPhraseChange", phraseChange},
    {"SoundNewTask", newTask},
    {"SoundTaskComplete", taskComplete},
    {"SoundNewTaskCard", newTaskCard},
    {"SoundCoins", coins},
    {"SoundWheelTick", wheelTick},
    {"SoundWheelWin", wheelWin},
    {"MusicMainWorld", mainWorldMusic},
    {"MusicSecondWorld", secondWorldMusic},
};
}

std::vector<int16_t> renderSound(const std::string& name)
{
    // Nothing is kept, so a caller that needs a sound again should hold on to it: the main music
    // comes to about 7.7 million samples.
    for (const auto& sound : sounds)
        if (name == sound.name) return sound.render();
    return {};
}

bool soundExists(const std::string& name)
{
    // Looks only at the names and renders nothing. The comparison is by content, as name is a
    // std::string.
    return std::ranges::find(sounds, name, &NamedSound::name) != std::end(sounds);
}

std::vector<std::string> soundNames()
{
    std::vector<std::string> names;
    for (const auto& sound : sounds) names.emplace_back(sound.name);
    return names;
}

}
