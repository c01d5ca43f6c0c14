#pragma once

#include "kit/scripted_player/glance.h"

#include <optional>
#include <set>

namespace quarrytide {

class CarefulHand;

// What a player does on the board of their own accord, the most urgent first. It spends neither money nor crystals.
class Chores {
public:
    explicit Chores(CarefulHand& hand)
        : hand(hand)
    {
    }

    // Does one chore and says which, or none when nothing is left to do.
    std::optional<std::string> doNext();
    // A chore that changes nothing gets a second try, since a balloon may have come between. After that it waits for
    // startAfresh(). A try amid the scene's flows doesn't count: their next dialog or pop-up may come at any moment.
    // One that leads back to an earlier board waits at once.
    void judgeLast();
    void startAfresh()
    {
        fruitless.clear();
        boards.clear();
    }
    bool mergeAnything(); // Whatever the screen shows. False when there is nothing to merge.

    bool expectsBalloon() const; // Seeds are on their way over the sea, and there is room for them.
    std::optional<double> secondsToNextTimer() const;
    std::vector<std::string> stumbles; // The chores that changed nothing.

private:
    struct Chore {
        const char* verb;
        bool (Chores::*isDue)(const Thing&) const;
        bool (Chores::*carryOut)(const Thing&);
    };
    struct Attempt {
        std::string what;
        size_t printBefore = 0;
        bool wasAmidFlows = false;
    };
    static const Chore all[];

    std::optional<std::string> openFog();
    std::optional<std::string> catchGifts();
    bool begin(const std::string& what);

    bool canMerge(const Thing& thing) const;
    bool canCollect(const Thing& thing) const;
    bool hasDrop(const Thing& thing) const;
    bool isFreeToFinish(const Thing& thing) const;
    bool canServe(const Thing& thing) const;
    bool isFodder(const Thing& thing) const;
    bool canOpen(const Thing& thing) const;
    bool canBuildQuickly(const Thing& thing) const;
    bool canBuild(const Thing& thing) const;
    bool canClear(const Thing& thing) const;
    bool canWork(const Thing& thing) const;
    bool isJunk(const Thing& thing) const;

    bool merge(const Thing& thing);
    bool tap(const Thing& thing);
    bool feed(const Thing& thing);
    bool sendWorker(const Thing& thing);
    bool throwAway(const Thing& thing);

    std::vector<Thing> mergeableLike(const Thing& thing) const;
    std::optional<Thing> factoryFor(const Thing& thing) const;

    CarefulHand& hand;
    std::optional<Glance> glance;
    std::optional<Attempt> attempt;
    std::string lastMiss;
    std::set<std::string> fruitless;
    std::set<size_t> boards; // The prints of all that he has had before him since startAfresh().
};

}
