#include "kit/monkey/monkey.h"

#include "board/game/merge_game_runner.h"
#include "engine/input/pointer.h"
#include "kit/board_test.h"
#include "kit/scripted_player/in_reach.h"
#include "shell/startup/loading_scene.h"
#include "shell/widgets/candy_button.h"
#include "shop/crystals/crystals_row_piece.h"
#include "world/composition/merge_world_scene_base.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <numeric>
#include <span>

namespace quarrytide {

namespace {
constexpr int actionsBetweenPeace = 150;
constexpr size_t actionsRemembered = 30;

constexpr const char* routes[] = {
    "/api/update-me/", "/api/update-me/", "/api/authenticate/", "/api/create-payment/", "/api/tournament/get-players/"};
// Faults that make the game wait for real time are left out.
constexpr FaultKind faults[] = {FaultKind::Refuse, FaultKind::Drop, FaultKind::ErrorStatus, FaultKind::EmptyBody,
    FaultKind::CutBody, FaultKind::NoJson, FaultKind::Replay};

// In some runs the game hardly gets from one log-in to the next.
constexpr int roughnesses[] = {1, 1, 3, 8};

// What the game rightly logs about an answer that is damaged or missing.
constexpr const char* networkErrors[] = {"not valid Base64", "The padding is damaged", "Not a whole gzip file",
    " at byte ", "[ApiV2] authenticate no player returned"};
// A long pause or another clock in the middle of a log-in outdates the backend's time. The log-in goes on to its end
// and starts again.
constexpr const char* outdatedLogInErrors[] = {"Reading time when it is invalid", "but time is still invalid"};

bool isAmong(std::span<const char* const> parts, const std::string& error)
{
    return std::ranges::any_of(parts, [&](const char* part) { return error.find(part) != std::string::npos; });
}
}

const Monkey::Trick Monkey::tricks[] = {
    {"tap a button", 230, &Monkey::tapButton},
    {"tap anywhere", 120, &Monkey::tapAnywhere},
    {"tap an item", 160, &Monkey::tapItem},
    {"double tap", 60, &Monkey::doubleTap},
    {"drag an item", 140, &Monkey::dragItem},
    {"drag anywhere", 40, &Monkey::dragAnywhere},
    {"hold down", 25, &Monkey::holdDown},
    {"pan with the second button", 15, &Monkey::panWithSecondButton},
    {"turn the wheel", 15, &Monkey::turnWheel},
    {"press Escape", 15, &Monkey::pressEscape},
    {"play sensibly", 130, &Monkey::playSensibly},
    {"dawdle", 45, &Monkey::dawdle},
    {"pause", 6, &Monkey::pauseGame, true},
    {"jump the clock", 4, &Monkey::jumpClock, true},
    {"set the clock back", 12, &Monkey::setClockBack, true},
    {"travel", 2, &Monkey::travel, true},
    {"buy", 3, &Monkey::buy},
    {"kill", 2, &Monkey::kill, true},
    {"break the network", 3, &Monkey::breakNetwork, true},
    {"worsen the line", 5, &Monkey::worsenLine, true},
};

Monkey::Monkey(BoardTest& game, unsigned seed)
    : game(game)
    , player(game)
    , watch(game.backend)
    , dice(seed)
    , roughness(roughnesses[seed % std::size(roughnesses)])
{
    for (const char* part : networkErrors) game.expectError(part);
    for (const char* part : outdatedLogInErrors) game.expectError(part);
    for (const char* part : Soundness::usualErrors) game.expectError(part);
    watch.begin();
}

void Monkey::play(int actions)
{
    for (const int end = done + actions; done < end;) {
        const Trick& trick = chooseTrick();
        lastActions.push_back(trick.name);
        if (lastActions.size() > actionsRemembered) lastActions.pop_front();

        game.later(0); // What other threads have begun is done first, or it would race with a kill or a fault.
        (this->*trick.perform)();
        if (below(3) > 0) game.step(1, 0.1); // Otherwise the next action follows in the very next frame.
        checkAlways();
        if (++done % actionsBetweenPeace == 0) checkInPeace();
    }
}

const Monkey::Trick& Monkey::chooseTrick()
{
    const auto weightOf = [this](const Trick& trick) { return trick.weight * (trick.isUpset ? roughness : 1); };
    const int totalWeight = std::transform_reduce(std::begin(tricks), std::end(tricks), 0, std::plus(), weightOf);
    const Trick* trick = tricks;
    for (int roll = below(totalWeight); roll >= weightOf(*trick); ++trick) roll -= weightOf(*trick);
    return *trick;
}

std::string Monkey::summary() const
{
    std::string text;
    for (const auto& [what, count] : tally) text += fmt::format("{} {}, ", what, count);
    return text + fmt::format("checksum {:08x}", static_cast<uint32_t>(checksum));
}

// ---- The hand -----------------------------------------------------------------------------------------------------

Vector2 Monkey::anywhere()
{
    return {static_cast<float>(below(Screen::width())), static_cast<float>(below(Screen::height()))};
}

Vector2 Monkey::onAnItem()
{
    const auto items = InReach::items();
    return items.empty() ? anywhere() : items[below(items.size())];
}

void Monkey::release()
{
    if (Pointer::isDown()) game.letGo();
}

void Monkey::tapButton()
{
    release();
    const auto buttons = InReach::buttons();
    if (buttons.empty()) return tapAnywhere();
    const auto button = buttons[below(buttons.size())];
    lastActions.back() += ' ' + button->parent()->name() + '/' + button->name();
    game.readPrice(button);
    if (!button) return;
    const Vector2 spot = Spot(button).point;
    if (below(6) == 0) game.tap(spot);
    game.tap(spot);
}

void Monkey::tapAnywhere()
{
    release();
    game.tap(anywhere());
}

void Monkey::tapItem()
{
    release();
    game.tap(onAnItem());
}

void Monkey::doubleTap()
{
    release();
    const Vector2 spot = below(3) > 0 ? onAnItem() : anywhere();
    game.tap(spot);
    game.step(1, 0.1);
    game.tap(spot);
}

void Monkey::dragItem()
{
    release();
    const Vector2 from = onAnItem();
    game.drag(from, below(3) > 0 ? onAnItem() : anywhere(), 2);
}

void Monkey::dragAnywhere()
{
    release();
    const Vector2 from = anywhere();
    game.drag(from, anywhere(), 2);
}

// Whatever happens next happens in the middle of a drag.
void Monkey::holdDown()
{
    release();
    game.press(onAnItem());
    game.moveTo(anywhere(), 2);
}

// An item that is held down stays in the hand meanwhile.
void Monkey::panWithSecondButton()
{
    const Vector2 from = anywhere(), to = anywhere();
    game.dragWithSecondButton(from, to, 3);
}

void Monkey::turnWheel()
{
    const Vector2 spot = anywhere();
    game.scroll(spot, static_cast<float>(below(7) - 3));
}

void Monkey::pressEscape()
{
    game.pressKey("Escape");
}

void Monkey::playSensibly()
{
    release();
    player.forgetDeeds();
    try {
        player.doOneThing();
    } catch (const NothingThere&) { // A new log-in has taken the island away in the middle.
        if (ScriptedPlayer::isOnIsland()) throw;
    }
    lastActions.back() += ": " + player.lastDeed();
}

void Monkey::travel()
{
    release();
    player.forgetDeeds();
    tally["trips"] += player.travel();
}

// The first row of the crystals shop, and whatever the store asks then.
void Monkey::buy()
{
    release();
    if (player.hand.tapButton(game.find("Crystals/Button"))) player.hand.pause(1);
    const auto row = game.only<CrystalsRowPiece>();
    if (row && player.hand.tapButton(row->titleButton->object())) player.hand.pause(1);
    if (below(4) > 0) tally["purchases"] += player.hand.tapButton(game.find("Buy"));
}

// ---- Time, the process and the network ----------------------------------------------------------------------------

void Monkey::dawdle()
{
    player.hand.pause(0.1 * (1 + below(12)));
}

void Monkey::pauseGame()
{
    constexpr double seconds[] = {1, 40, 400, 4000, 30'000};
    wasLoadingOutdated |= LoadingScene::IsInteractiveLoadingActive();
    FrameLoop::happened(WindowEvent::Hidden);
    game.step();
    game.later(seconds[below(std::size(seconds))]);
    FrameLoop::happened(WindowEvent::Shown);
    game.step();
}

// The machine sleeps without telling the game, or its clock is put right again.
void Monkey::jumpClock()
{
    constexpr double seconds[] = {35, 300, 3600, 20'000, 90'000, 5'000'000};
    wasLoadingOutdated |= LoadingScene::IsInteractiveLoadingActive();
    game.later(seconds[below(std::size(seconds))]);
    game.step(); // A new log-in may begin.
}

// The backend runs on the same machine, so its clock goes back too.
void Monkey::setClockBack()
{
    constexpr int64_t seconds[] = {5, 3600, 90'000, 5'000'000};
    wasLoadingOutdated |= LoadingScene::IsInteractiveLoadingActive();
    game.setTime(Clock::toLocal(Clock::utcMilliseconds() - 1000 * seconds[below(std::size(seconds))]));
    game.step(); // A new log-in may begin.
}

void Monkey::kill()
{
    game.killGame();
    ++tally["kills"];
    game.later(below(600));
    game.launch();
    watch.begin();
    player.hand.pause(below(40) * 0.1); // It may be killed again while it starts.
}

void Monkey::breakNetwork()
{
    const Fault fault{routes[below(std::size(routes))], faults[below(std::size(faults))], 1 + below(3), below(2) == 0};
    lastActions.back() += fmt::format(" {} {}", fault.route, static_cast<int>(fault.kind));
    game.backend.fail(fault);
    wasNetworkBroken = true;
    ++tally["network faults"];
}

// The next requests and their answers are slow, as a whole or each for itself, or don't arrive at all.
void Monkey::worsenLine()
{
    using enum LineTrouble::Loss;
    constexpr LineTrouble::Loss losses[] = {None, None, None, Request, Answer, HalfTheAnswer};
    constexpr double slowest[] = {1, 8, 30, 130};
    const double seconds = slowest[below(std::size(slowest))];
    for (int requests = 1 + below(4); requests > 0; --requests)
        game.line.strike({seconds * below(10) / 10, seconds * below(10) / 10, losses[below(std::size(losses))]});
    wasNetworkBroken = true;
    ++tally["bad lines"];
}

void Monkey::mendNetwork()
{
    game.line.mend();
    game.later(0);
    for (const char* route : routes) game.backend.mend(route);
}

// ---- Checks -------------------------------------------------------------------------------------------------------

void Monkey::checkLog()
{
    const auto errors = game.log.errors();
    for (; errorsSeen < errors.size(); ++errorsSeen) {
        const std::string& error = errors[errorsSeen];
        const bool isExpected = isAmong(Soundness::usualErrors, error)
            || (wasNetworkBroken && isAmong(networkErrors, error))
            || (wasLoadingOutdated && isAmong(outdatedLogInErrors, error));
        if (!isExpected) report({"the game logged " + error});
    }
    game.log.forgetLines();
}

void Monkey::checkAlways()
{
    checkLog();
    const auto addToChecksum = [this](const auto& value) {
        checksum = checksum * 31 + std::hash<std::remove_cvref_t<decltype(value)>>()(value);
    };
    report(watch.takeFindings());
    addToChecksum(lastActions.back());
    if (!ScriptedPlayer::isOnIsland()) return;
    for (const Thing& thing : Glance(game.runner()).things) {
        addToChecksum(thing.point());
        addToChecksum(thing.content->id);
    }
    report(Soundness::ofBoard());
    report(Soundness::ofAmounts());
}

void Monkey::checkInPeace()
{
    release();
    mendNetwork();
    try {
        expectBoardToTakeAMove();
    } catch (const std::runtime_error& stuck) {
        checkLog();
        report({stuck.what()});
    }
    game.waitUntil([] { return Soundness::ofCounters().empty(); }); // Rewards may be on their way there.
    report(Soundness::ofCounters());
    const auto findings = Soundness::ofDelivery(game);
    if (findings) report(*findings);
    ++tally[findings ? "deliveries compared" : "deliveries not compared"];
    checkLog();
    wasNetworkBroken = !game.line.isQuiet(); // A damaged answer may still be on its way.
    wasLoadingOutdated = false;
}

// A pop-up or a lesson may come between the look and the move, so there are several tries.
void Monkey::expectBoardToTakeAMove()
{
    for (int tries = 0; tries < 20; ++tries) {
        player.forgetDeeds();
        player.clearTheView();
        const Glance before(game.runner());
        const Thing& thing = before.things[below(before.things.size())];
        const Thing& other = before.things[below(before.things.size())];
        player.hand.drag(thing.point(), other.point());
        if (ScriptedPlayer::isOnIsland() && Glance(game.runner()).print() != before.print()) return;
    }
    throw std::runtime_error("the board takes no move. " + player.lastDeeds());
}

void Monkey::report(const Soundness::Findings& findings) const
{
    if (findings.empty()) return;
    game.expectFlaw(""); // Whatever slides in just now would bury the finding under its flaws.
    game.screenshot("finding");
    throw std::logic_error(fmt::format("After {} actions: {}\nThe monkey's last actions:\n  {}", done,
        fmt::join(findings, "; "), fmt::join(lastActions, "\n  ")));
}

}
