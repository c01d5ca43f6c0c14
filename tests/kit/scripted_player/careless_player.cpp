/*
 * Plays the game through a ScriptedPlayer and breaks into its pauses with random slips, checking
 * the game after each one. play() hooks skipsPause() into the hand; when the dice say so, it slips
 * and throws Distracted, which unwinds the deed back to play(), where a new visit begins. All
 * choices draw on the one seeded generator, so an added or reordered roll changes what a seed
 * plays. finishCarefully() is meant to follow play(), which has removed the hook by then, so its
 * pauses run in full.
 */
#include "kit/scripted_player/careless_player.h"

#include "backend/records/player.h"
#include "board/game/merge_game_runner.h"
#include "board/tables/table_ids.h"
#include "kit/board_test.h"
#include "kit/scripted_player/in_reach.h"
#include "shell/scenes/pop_up.h"
#include "shell/scenes/pop_up_background.h"
#include "shell/widgets/gg_button.h"
#include "tutorials/framework/tutorial_manager.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <numeric>

namespace quarrytide {

namespace {
constexpr size_t deedsToTell = 40;
constexpr int slipsInARow = 2; // On average.
// Each entry is equally likely, so half of the slips come within 4 frames, about 67 milliseconds.
constexpr int framesUntilASlip[] = {0, 1, 2, 4, 7, 12, 20, 35}; // At sixty frames a second.
constexpr double hoursAway = 3;
constexpr double secondsOfAWait = 4 * 60;
// Sixty waits of 240 seconds make finishATask() give up after about four hours of game time.
constexpr int waitsForATask = 60, triesToGetHome = 5;

bool isUsual(const std::string& error)
{
    const auto names = [&error](const char* part) { return error.find(part) != std::string::npos; };
    return std::ranges::any_of(Soundness::usualErrors, names);
}

// Lessons take moments, but after each start some windows are open for a while.
int pausesForASlip()
{
    // The result n means that one pause in n becomes a slip on average: every second one in a
    // lesson, even with a window open.
    if (TutorialManager::isTutorialActive()) return 2;
    return PopUpManners::topmost() ? 15 : 4;
}

int finishedTasks()
{
    int count = 0;
    for (const auto& package : PlayTest::player().mergeData->chainTasks) {
        // The large weight keeps the number rising even if a finished chain takes its own count
        // along: 7 tasks would give way to 1000.
        count += 1000 * static_cast<int>(package->completedChains.size());
        for (const auto& chain : package->chainStates) count += chain->completedTasks;
    }
    return count;
}
}

// The weights are relative and add up to 114, so "tap again" comes up in 20 of 114 slips. The
// names go into the list of deeds.
const CarelessPlayer::Slip CarelessPlayer::slips[] = {
    {"tap again", 20, &CarelessPlayer::tapAgain},
    {"tap an item", 15, &CarelessPlayer::tapAnItem},
    {"tap a sign", 12, &CarelessPlayer::tapASign},
    {"tap a button", 12, &CarelessPlayer::tapAButton},
    {"drag an item", 12, &CarelessPlayer::dragAnItem},
    {"drag the map", 5, &CarelessPlayer::dragTheMap},
    {"merge", 15, &CarelessPlayer::merge},
    {"press Escape", 8, &CarelessPlayer::pressEscape},
    {"peek into a window", 10, &CarelessPlayer::peekIntoAWindow},
    {"travel", 2, &CarelessPlayer::travel},
    {"restart", 3, &CarelessPlayer::restart},
};

CarelessPlayer::CarelessPlayer(BoardTest& game, unsigned seed)
    : game(game)
    , player(game)
    , seed(seed)
    , dice(seed)
{
    player.buysCrops = true;
    for (const char* part : Soundness::usualErrors) game.expectError(part);
    // The callback holds this object's address, so the player must stay where it was built.
    player.afterDeed = [this](const std::string& deed) { remember(deed); };
}

void CarelessPlayer::play(int slips)
{
    player.hand.skipsPause = [this] { return skipsPause(); };
    // The end counts from the slips already done, so play() can be called again. A run of slips
    // isn't cut short at the end, so there may be a few more than asked for.
    for (const int end = done + slips; done < end;) {
        player.forgetDeeds();
        try {
            if (!player.playVisit([&] { return done >= end; })) player.leaveFor(hoursAway);
        } catch (const Distracted&) {
        } catch (const std::runtime_error& stuck) {
            // report() throws a logic_error, which passes the handlers for runtime_error here and
            // in finishCarefully() and so ends the game.
            report({stuck.what()});
        }
    }
    player.hand.skipsPause = {};
}

// Whoever slips is in a hurry, and doesn't wait for what his own gestures do.
bool CarelessPlayer::skipsPause()
{
    // Slips such as travel() use the same hand, whose pauses ask here again. Without this line a
    // slip could start another inside itself.
    if (isSlipping) return true;
    if (below(pausesForASlip()) > 0) return false;

    // With slipsInARow at 2, another slip follows with a chance of one half, which makes two on
    // average.
    do slipOnce();
    while (below(slipsInARow) > 0);
    throw Distracted();
}

void CarelessPlayer::slipOnce()
{
    game.step(framesUntilASlip[below(std::size(framesUntilASlip))]);
    const Slip& slip = chooseSlip();
    // Noted before it is performed, so that a failure during the slip still names it.
    remember(fmt::format("! {}", slip.name));
    isSlipping = true;
    done += (this->*slip.perform)();
    isSlipping = false;
    check();
}

const CarelessPlayer::Slip& CarelessPlayer::chooseSlip()
{
    const int totalWeight = std::transform_reduce(
        std::begin(slips), std::end(slips), 0, std::plus(), [](const Slip& slip) { return slip.weight; });
    const Slip* slip = slips;
    // The roll is below the total, so the walk ends within the table. A roll of 40 loses 20, then
    // 15, and the 5 left is below 12: "tap a sign".
    for (int roll = below(totalWeight); roll >= slip->weight; ++slip) roll -= slip->weight;
    return *slip;
}

// ---- The slips ----------------------------------------------------------------------------------------------------

bool CarelessPlayer::tapAgain()
{
    game.tap(Input::mousePosition());
    return true;
}

bool CarelessPlayer::tapAnItem()
{
    return tapOneOf(InReach::items());
}

// It shows above the item that was tapped last, and above what is done or needs something.
bool CarelessPlayer::tapASign()
{
    return tapOneOf(InReach::signs());
}

bool CarelessPlayer::tapAButton()
{
    const auto buttons = InReach::buttons();
    if (buttons.empty()) return false;
    const auto button = buttons[below(buttons.size())];
    // slipOnce() has just noted the slip, so the last deed exists and gets the button's name
    // added.
    lastDeeds.back() += fmt::format(" {}/{}", button->parent()->name(), button->name());
    game.readPrice(button);
    if (button) game.tap(Spot(button).point);
    return true;
}

bool CarelessPlayer::dragAnItem()
{
    const auto items = InReach::items();
    if (items.empty()) return false;
    const Vector2 from = items[below(items.size())];
    game.drag(from, items[below(items.size())], 1 + below(6));
    return true;
}

bool CarelessPlayer::dragTheMap()
{
    const Vector2 middle = Vector2{static_cast<float>(Screen::width()), static_cast<float>(Screen::height())} / 2;
    // The sideways shift runs from 400 down to -399.
    game.dragWithSecondButton(middle, middle + Vector2{400.0f - static_cast<float>(below(800)), 100}, 4);
    return true;
}

bool CarelessPlayer::merge()
{
    return ScriptedPlayer::isOnIsland() && player.chores.mergeAnything();
}

bool CarelessPlayer::pressEscape()
{
    game.pressKey("Escape");
    return true;
}

bool CarelessPlayer::peekIntoAWindow()
{
    if (!tapAButton()) return false;
    game.step(below(40));
    const auto popUp = PopUpManners::topmost();
    const auto background = popUp ? popUp->popUpBackground : nullptr;
    // Escape is pressed half of the time, and also whenever there is no close button to tap.
    if (below(2) > 0 || !background || !background->closeButton) return pressEscape();
    game.tap(Spot(background->closeButton->object()).point);
    return true;
}

bool CarelessPlayer::travel()
{
    if (!player.hand.tapButton(game.find("Travel/Button"))) return false;
    // The hand's pause after a tap is skipped during a slip, so these 30 to 89 frames give the
    // window time to open.
    game.step(30 + below(60));
    return player.hand.tapButton(game.find("Go"));
}

bool CarelessPlayer::restart()
{
    game.restart();
    game.later(below(60));
    game.launch();
    return true;
}

bool CarelessPlayer::tapOneOf(const std::vector<Vector2>& spots)
{
    // An empty list must be turned away first, because below() would divide by zero.
    if (spots.empty()) return false;
    game.tap(spots[below(spots.size())]);
    return true;
}

// ---- Afterwards ---------------------------------------------------------------------------------------------------

void CarelessPlayer::finishCarefully()
{
    remember("! no more slips");
    // The last slip may have been a restart. In the first lesson, the game then begins anew with one more log-in.
    game.waitForScene();
    player.hand.pause(5);
    game.waitForScene();
    const auto logIns = [this] { return game.backend.requests("/api/authenticate/").size(); };
    // Counted only after the waits above, so that the extra log-in of a restarted first lesson
    // isn't held against the game.
    const size_t logInsBefore = logIns();
    try {
        player.forgetDeeds();
        player.clearTheView();
        finishATask();
        if (logIns() != logInsBefore) report({"the player had to log in again"});
        goHome();
        settle();
    } catch (const std::runtime_error& stuck) {
        report({stuck.what()});
    }
    check();
    report(Soundness::ofCounters());
    report(Soundness::ofRestart(game));
    // Checks once more for what the restart itself has logged or upset.
    check();
}

// For some tasks he has to wait until something has grown.
void CarelessPlayer::finishATask()
{
    const int tasksBefore = finishedTasks();
    for (int waits = 0; !player.playVisit([&] { return finishedTasks() > tasksBefore; }); ++waits) {
        if (waits == waitsForATask) throw std::runtime_error("No task can be finished. " + player.lastDeeds());
        game.later(secondsOfAWait);
        player.hand.pause(1.5);
    }
}

void CarelessPlayer::check()
{
    Soundness::Findings findings;
    const auto errors = game.log.errors();
    // errorsSeen carries over between calls, so that an error is judged only once.
    for (; errorsSeen < errors.size(); ++errorsSeen)
        if (!isUsual(errors[errorsSeen])) findings.push_back("the game logged " + errors[errorsSeen]);
    report(findings);
    game.log.forgetLines();
    if (!ScriptedPlayer::isOnIsland()) return;
    report(Soundness::ofBoard());
    report(Soundness::ofAmounts());
}

std::string CarelessPlayer::summary() const
{
    std::string board;
    for (const Thing& thing : Glance(game.runner()).things) board += thing.name();
    // The hash serves to compare runs of the same build, since std::hash may differ between
    // standard libraries.
    return fmt::format("{} slips, {} taps and drags, board {:08x}", done, player.hand.gestures,
        static_cast<uint32_t>(std::hash<std::string>()(board)));
}

// Each start shows the main island. A lesson may come between him and the trip.
void CarelessPlayer::goHome()
{
    // The trip's own result is ignored, because the table shown decides. After five tries in vain
    // it gives up.
    for (int tries = 0; game.runner().currentTableId() != MAIN_TABLE_ID; ++tries) {
        if (tries == triesToGetHome) throw std::runtime_error("There is no way home. " + player.lastDeeds());
        player.travel();
    }
}

// Nothing may land, grow or get done during the restart that follows.
void CarelessPlayer::settle()
{
    // With 12 seconds left on a timer the loop goes round again. With 30 or more, or no timer at
    // all, it ends.
    constexpr double longestStart = 30; // In seconds.
    do {
        player.clearTheView();
        player.hand.pause(3);
    } while (player.chores.secondsToNextTimer().value_or(longestStart) < longestStart);
    player.hand.pause(1.5); // Timers tick once a second.
    player.clearTheView();
}

void CarelessPlayer::remember(std::string deed)
{
    // A deed repeated in a row is kept once, which leaves room for older ones.
    if (!lastDeeds.empty() && lastDeeds.back() == deed) return;
    lastDeeds.push_back(std::move(deed));
    if (lastDeeds.size() > deedsToTell) lastDeeds.pop_front();
}

void CarelessPlayer::report(const Soundness::Findings& findings) const
{
    if (findings.empty()) return;
    game.expectFlaw(""); // Whatever slides in just now would bury the finding under its flaws.
    game.screenshot(fmt::format("seed-{}", seed));
    throw std::logic_error(fmt::format("After {} slips: {}\nThe player's last deeds:\n  {}", done,
        fmt::join(findings, "; "), fmt::join(lastDeeds, "\n  ")));
}

}
