#include "kit/board_test.h"
#include "kit/saved_game.h"
#include "kit/scripted_player/scripted_player.h"

#include <fmt/format.h>
#include <malloc.h>

namespace quarrytide {
namespace {

// One run of the game, without a restart. Nothing is painted: bench/island.cpp watches the pictures' memory.
class LongVisit : public BoardTest {
public:
    // Answers the megabytes that the game holds afterwards, without what the test itself has written down.
    double playFor(double minutes)
    {
        const double end = Clock::realSeconds() + minutes * 60;
        while (Clock::realSeconds() < end)
            if (!player.doOneThing()) player.hand.pause(5);
        player.clearTheView();
        log.forgetLines();
        takeActions();
        backend.forgetRequests();
        const struct mallinfo2 heap = mallinfo2();
        const double megabytes = static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20);
        fmt::print("{:.1f} MB after {} taps and drags\n", megabytes, player.hand.gestures);
        return megabytes;
    }

    ScriptedPlayer player{*this};
};

TEST_F(LongVisit, DoesNotGrowInMemory)
{
    SavedGame::enter(*this, "late");
    const double warmedUp = playFor(10);
    double last = 0;
    for (int round = 0; round < 6; ++round) last = playFor(10);
    EXPECT_LT(last, warmedUp * 1.1);
}

}
}
