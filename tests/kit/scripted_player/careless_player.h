#pragma once

#include "kit/monkey/soundness.h"
#include "kit/scripted_player/scripted_player.h"

#include <random>

namespace quarrytide {

// Plays as people do: sensibly, but now and then he slips, always while something still flies, slides or loads. Then he
// looks at the screen anew and goes on. Each seed plays the same game again. What is wrong afterwards is thrown,
// together with his last deeds.
class CarelessPlayer {
public:
    CarelessPlayer(BoardTest& game, unsigned seed);

    void play(int slips);
    // Without another slip he finishes the lesson that runs and then a task. A restart shows what he had before.
    void finishCarefully();
    std::string summary() const;

private:
    struct Slip {
        const char* name;
        int weight;
        bool (CarelessPlayer::*perform)(); // False when the screen gave no occasion for it.
    };
    static const Slip slips[];
    struct Distracted { }; // It ends the sensible deed in which he has slipped.

    bool skipsPause(); // In some pauses he slips.
    void slipOnce();
    const Slip& chooseSlip();

    bool tapAgain();
    bool tapAnItem();
    bool tapASign();
    bool tapAButton();
    bool dragAnItem();
    bool dragTheMap();
    bool merge();
    bool pressEscape();
    bool peekIntoAWindow();
    bool travel();
    bool restart();

    void finishATask();
    void goHome();
    void settle();
    void remember(std::string deed);
    void check();
    void report(const Soundness::Findings& findings) const;

    int below(size_t limit) { return static_cast<int>(dice() % limit); }
    bool tapOneOf(const std::vector<Vector2>& spots);

    BoardTest& game;
    ScriptedPlayer player;
    const unsigned seed;
    std::mt19937 dice;
    int done = 0;
    bool isSlipping = false;
    size_t errorsSeen = 0;
    std::deque<std::string> lastDeeds;
};

}
