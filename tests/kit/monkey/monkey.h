#pragma once

#include "engine/core/vector.h"
#include "kit/monkey/soundness.h"
#include "kit/scripted_player/scripted_player.h"

#include <random>

namespace quarrytide {

// Does at random whatever a player, the clock and the network can do to the game, and checks that it stays sound. A
// seed repeats its actions, unless an answer of the backend comes a frame later. What it finds is thrown, together with
// its last actions.
class Monkey {
public:
    Monkey(BoardTest& game, unsigned seed);

    void play(int actions);

private:
    struct Trick {
        const char* name;
        int weight;
        void (Monkey::*perform)();
    };
    static const Trick tricks[];

    void tapButton();
    void tapAnywhere();
    void tapItem();
    void doubleTap();
    void dragItem();
    void dragAnywhere();
    void holdDown();
    void turnWheel();
    void pressEscape();
    void playSensibly();
    void dawdle();
    void pauseGame();
    void jumpClock();
    void travel();
    void buy();
    void kill();
    void breakNetwork();

    void checkAlways();
    void checkInPeace();
    void mendNetwork();
    void expectBoardToTakeAMove();
    void report(const Soundness::Findings& findings) const;

    int below(size_t limit) { return static_cast<int>(dice() % limit); }
    Vector2 anywhere();
    Vector2 onAnItem();
    void release();

    BoardTest& game;
    ScriptedPlayer player;
    std::mt19937 dice;
    int done = 0;
    size_t errorsSeen = 0;
    std::deque<std::string> lastActions;
};

}
