#pragma once

#include "kit/scripted_player/careful_hand.h"
#include "kit/scripted_player/chores.h"
#include "kit/scripted_player/pop_up_manners.h"

#include <deque>

namespace quarrytide {

struct ScreenHint;

// Plays the game as a patient player who never pays: it sees what is on the screen and acts through the real input.
//
//     play();
//     ScriptedPlayer player(*this);
//     player.playUntil([] { return ScriptedPlayer::isOpen("Fog-Zone-7"); }, 3);
//
// When it finds no way on, it throws and tells its last deeds.
class ScriptedPlayer {
public:
    using Goal = std::function<bool()>;

    explicit ScriptedPlayer(BoardTest& game);

    CarefulHand hand;
    Chores chores;
    std::function<void(const std::string& deed)> afterDeed; // Both may be none.
    std::function<void()> beforeHint;
    bool buysCrops = false; // With nothing else to do, the player buys what the orders lack.

    // Plays visit after visit, with some hours between them.
    void playUntil(const Goal& goal, int daysAtMost);
    // Plays until the goal is reached, which it answers, or until nothing is left to do for a few minutes.
    bool playVisit(const Goal& goal);
    void leaveFor(double hours); // Quits the game, and starts it again.
    bool doOneThing(); // False when there is nothing to do right now.

    void clearTheView(); // Answers whatever covers the board or holds the player, until nothing does.
    bool travel(); // Goes to the other island. False while that is locked.

    // False from the moment in which a new log-in begins, though the island still shows for a few frames.
    static bool isOnIsland();
    static bool isOpen(const std::string& zone); // On the running board.
    double days() const; // Since this player began.
    std::string lastDeed() const { return deeds.empty() ? "nothing" : deeds.back(); }
    std::string lastDeeds() const;
    void forgetDeeds() { deeds.clear(); } // For those who disturb the player, which then seems to repeat itself.

private:
    bool answerTheScreen();
    std::optional<std::string> followLesson();
    std::optional<std::string> followArrow();
    bool mayTryArrow(int triesAtMost);
    bool tapLitSpot();
    bool follow(const ScreenHint& hint);
    void note(std::string deed);
    bool goShopping();
    bool waitForTimer(double secondsAtMost);

    BoardTest& game;
    PopUpManners manners;
    const int64_t startedAt;
    std::deque<std::string> deeds;
    // An arrow that changes nothing is tried a few times, and then left until the board changes.
    size_t printAtLastArrow = 0;
    int triesOfArrow = 0;
    int tripsToMarket = 0; // In this visit.
};

}
