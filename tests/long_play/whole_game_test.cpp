/*
 * Plays the game on both islands until the last fog zone of each has opened, and checks that no
 * payment was ever requested. A visit plays the current island, then travels and plays the other.
 * Play is interrupted whenever a zone opens that isn't in the opened set yet, so that it can be
 * noted, pictured and, at three stages, saved as a game. The visit counter decides both the gap to
 * the next visit and when progress is printed.
 */
#include "board/controllers/i_experience_lock_controller.h"
#include "board/controllers/i_orders_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "economy/records/orders_recipe.h"
#include "kit/board_test.h"
#include "kit/saved_game.h"
#include "kit/scripted_player/scripted_player.h"

#include <filesystem>
#include <fmt/format.h>
#include <set>

namespace quarrytide {
namespace {

// Five visits a day, each to both islands, from the terms to the last fog.
class WholeGame : public BoardTest {
public:
    static constexpr double hoursBetweenVisits[] = {3, 3, 3, 3, 10};
    static constexpr int daysAtMost = 30; // Twice as many as it takes.

    bool isFinished() const { return opened.contains("Fog-Zone-16") && opened.contains("Tropical-Fog-Zone-8"); }

    void visit()
    {
        ++visits;
        playHere();
        // The first visit stays on one island. Later ones play a second time only if the journey
        // succeeds.
        if (visits > 1 && player.travel()) playHere();
        log.forgetLines();
    }

    // Play stops as soon as a new zone shows up and resumes once it is noted. The loop ends when a
    // visit runs out without one.
    void playHere()
    {
        while (player.playVisit([this] { return !newZone().empty(); })) note(newZone());
        // The counter has already been raised here, so this holds for visits 5, 10 and so on, the
        // last ones before the gap of 10 hours.
        if (visits % std::size(hoursBetweenVisits) == 0) showProgress();
    }

    // Answers one unlocked zone that hasn't been noted, or an empty string if there is none or no
    // island is on the screen, where there would be no board to ask.
    std::string newZone() const
    {
        if (!ScriptedPlayer::isOnIsland()) return "";
        for (const std::string& zone :
            runner().getController<IExperienceLockController>()->getLockInfo()->unlockedLocks)
            if (!opened.contains(zone)) return zone;
        return "";
    }

    void note(const std::string& zone)
    {
        // Without this entry newZone() would answer the same zone again and playHere() would never
        // get past it.
        opened.insert(zone);
        fmt::print("{:<20} opens on day {} (visit {}, level {}, {} taps and drags)\n", zone, day(), visits,
            runner().currentPlayerLevel(), player.hand.gestures);
        player.hand.pause(3);
        player.clearTheView();
        expectFlaw(""); // These pictures are taken in the middle of play, whatever is sliding in or out.
        screenshot(zone);
        for (const auto& [at, name] :
            {std::pair("Fog-Zone-3", "early"), {"Fog-Zone-8", "middle"}, {"Fog-Zone-15", "late"}})
            if (zone == at) SavedGame::save(*this, (pictures() / (std::string(name) + ".json")).string());
    }

    void showProgress() const
    {
        const Glance glance(runner());
        std::string stock, orders;
        const auto book = runner().getController<IOrdersController>();
        for (const MergeItemQuantity& crop : book->getIngredients())
            stock += fmt::format(" {} {}", crop.amount, crop.item()->groupId);
        for (const Thing& hero : glance.where([](const Thing& thing) { return thing.is(SpecialItemType::Hero); }))
            orders += ' ' + book->getCurrentRecipe(hero.content)->buildId();
        fmt::print(
            "  day {}, {} island: level {}, population {}, {} coins, {} free cells\n    stock:{}\n    orders:{}\n",
            day(), runner().currentTableId(), runner().currentPlayerLevel(),
            runner().getController<IPopulationController>()->currentPopulation().value(),
            PlayTest::player().coreData->coins, glance.freeCells, stock, orders);
        std::fflush(stdout);
    }

    // Days count from 1: after 0.6 days it is day 1, after 1.2 days it is day 2.
    int day() const { return static_cast<int>(player.days()) + 1; }
    static std::filesystem::path pictures()
    {
        return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "screenshots";
    }

    ScriptedPlayer player{*this};
    std::set<std::string> opened;
    int visits = 0;
};

TEST_F(WholeGame, IsPlayedToTheLastFogWithoutPaying)
{
    withDesk = player.buysCrops = true;
    expectError("null SpecialMergeOffer"); // A restart forgets this offer, and says so. Other errors fail the test.
    launch();
    while (!isFinished()) {
        // Ends a game that is stuck, which would otherwise loop forever, and shows what the player
        // did last.
        ASSERT_LE(day(), daysAtMost) << player.lastDeeds();
        // The gap is read before visit() raises the counter: the first visit takes entry 0, 3
        // hours, and the fifth takes entry 4, 10 hours.
        const double hours = hoursBetweenVisits[visits % std::size(hoursBetweenVisits)];
        visit();
        player.leaveFor(hours);
    }
    EXPECT_THAT(backend.requests("/api/create-payment/"), testing::IsEmpty());
}

}
}
