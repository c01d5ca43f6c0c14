#pragma once

#include "engine/core/waits.h"
#include "engine/net/http.h"

#include <list>

namespace quarrytide {

// What a bad line does to a request. The request arrives although the game has given up waiting, or was killed.
struct LineTrouble {
    enum class Loss { None, Request, Answer, HalfTheAnswer };

    double there = 0, back = 0; // Seconds on the way.
    Loss loss = Loss::None; // Of what is lost, the game never hears. Half an answer ends the connection.
};

// The line between a test's game and its backend, for any route. It is good unless the test strikes it:
//
//     line.strike({.there = 20});                               // the next request
//     line.strike({.loss = LineTrouble::Loss::Answer}, 3);      // the three after it
//
// It follows the test's clock, and what is on its way outlives the game.
class BadLine {
public:
    void strike(const LineTrouble& trouble, int count = 1);
    void mend(); // for the requests from now on

    // For GameTest.
    bool isGood() const { return troubles.empty(); }
    bool isQuiet() const { return underWay.empty(); } // Nothing that was struck is still on its way.
    Task<HttpAnswer> carry(HttpRequest request);
    void passTime(); // Delivers what has arrived by now.
    void hangUp(); // The game has ended.

private:
    struct Message {
        LineTrouble trouble;
        HttpRequest request;
        int64_t arrival; // in nanoseconds of the test's clock
        Completion<HttpAnswer> heard = {};
        bool isGameWaiting = true;
        std::optional<HttpAnswer> answer = {};
    };
    void arrive(Message& message);

    std::list<LineTrouble> troubles;
    std::list<Message> underWay;
};

}
