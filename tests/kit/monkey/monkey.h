#pragma once

#include "engine/core/vector.h"
#include "kit/monkey/record_watch.h"
#include "kit/scripted_player/scripted_player.h"

#include <deque>
#include <map>
#include <random>

namespace quarrytide {

// Does at random whatever a player, the clock and the network can do to the game, and checks that it stays sound.
// Nearly every seed plays the same game again, frame by frame. What it finds is thrown, together with its last actions.
class Monkey {
public:
    Monkey(BoardTest& game, unsigned seed);

    void play(int actions);
    // Mends the network and closes the pop-ups. Then the board has to take a move, and the backend to agree with the
    // game. play() does this now and then.
    void checkInPeace();
    // How often the rarer things have really happened, and a checksum of all actions and boards on the way.
    std::string summary() const;

private:
    struct Trick {
        const char* name;
        int weight;
        void (Monkey::*perform)();
        bool isUpset = false; // It comes more often in a rough run.
    };
    static const Trick tricks[];
    const Trick& chooseTrick();

    void tapButton();
    void tapAnywhere();
    void tapItem();
    void doubleTap();
    void dragItem();
    void dragAnywhere();
    void holdDown();
    void panWithSecondButton();
    void turnWheel();
    void pressEscape();
    void playSensibly();
    void dawdle();
    void pauseGame();
    void jumpClock();
    void travel();
    void buy();
    void setClockBack();
    void kill();
    void breakNetwork();
    void worsenLine();

    void checkLog();
    void checkAlways();
    void mendNetwork();
    void expectBoardToTakeAMove();
    void report(const Soundness::Findings& findings) const;

    int below(size_t limit) { return static_cast<int>(dice() % limit); }
    Vector2 anywhere();
    Vector2 onAnItem();
    void release();

    BoardTest& game;
    ScriptedPlayer player;
    RecordWatch watch;
    std::mt19937 dice;
    const int roughness; // The factor for the weights of the upsets.
    int done = 0;
    bool wasNetworkBroken = false, wasLoadingOutdated = false; // Since the last check in peace.
    std::map<std::string, int> tally;
    size_t checksum = 0;
    size_t errorsSeen = 0;
    std::deque<std::string> lastActions;
};

}
