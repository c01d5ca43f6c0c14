/*
 * Plays the game in visits with hours between them until a goal is met. playVisit() repeats
 * doOneThing(), which first answers whatever covers the board, then judges the last chore, then
 * follows an arrow or picks a new chore. When nothing is left to do, the visit goes shopping or
 * waits for a timer, and otherwise ends. note() records the deeds and throws when they show no
 * variety for too long.
 */
#include "kit/scripted_player/scripted_player.h"

#include "board/game/merge_clouds_logic.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics_input_handler.h"
#include "engine/ui/widget.h"
#include "kit/board_test.h"
#include "kit/screen_hint.h"
#include "kit/scripted_player/shopping.h"
#include "shell/scenes/pop_up.h"
#include "shell/startup/loading_scene.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/board_view/fog_destruction_pointer.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/iso/merge_user_input.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace quarrytide {

namespace {
constexpr double hoursBetweenVisits = 4.5;
constexpr double secondsWorthWaiting = 5 * 60, secondsOfAVisit = 15 * 60;
constexpr int triesForAnArrow = 3, triesInPopUps = 10, tripsOfAVisit = 3;
constexpr float litRadius = 5; // In the board's units.
constexpr size_t deedsRemembered = 200;
}

ScriptedPlayer::ScriptedPlayer(BoardTest& game)
    : hand(game)
    , chores(hand)
    , game(game)
    , manners(hand)
    , startedAt(Clock::utcMilliseconds())
{
}

void ScriptedPlayer::playUntil(const Goal& goal, int daysAtMost)
{
    while (!playVisit(goal)) {
        if (days() > daysAtMost) throw std::runtime_error("The player gets no further. " + lastDeeds());
        leaveFor(hoursBetweenVisits);
    }
}

bool ScriptedPlayer::playVisit(const Goal& goal)
{
    // The deadline counts only once the player is idle. While doOneThing() finds something, the
    // visit goes on past it.
    const double end = Clock::realSeconds() + secondsOfAVisit;
    chores.startAfresh();
    tripsToMarket = 0;
    while (!goal()) {
        if (doOneThing()) continue;
        hand.pause(2); // Something may be about to land or to open.
        if (isOnIsland() && chores.expectsBalloon() && Clock::realSeconds() < end) continue;
        if (goShopping()) continue;
        // The pause may have brought something new, so the board gets another look first. With 100
        // seconds left, a timer of up to 100 is waited for, and with 600 left, one of up to 300.
        // After the deadline the limit is negative and the visit ends.
        if (!doOneThing() && !waitForTimer(std::min(secondsWorthWaiting, end - Clock::realSeconds()))) return goal();
    }
    return true;
}

// A trip counts even if nothing is bought, so a market without the right crops is tried three
// times a visit at most.
bool ScriptedPlayer::goShopping()
{
    if (!buysCrops || tripsToMarket >= tripsOfAVisit || answerTheScreen()) return false;
    ++tripsToMarket;
    if (!Shopping(hand).buyMissingCrops()) return false;
    note("buy crops");
    return true;
}

bool ScriptedPlayer::waitForTimer(double secondsAtMost)
{
    const auto seconds = chores.secondsToNextTimer();
    if (!seconds || *seconds > secondsAtMost) return false;
    game.later(*seconds);
    // The pause is longer than a tick, so at least one falls into it.
    hand.pause(1.5); // Timers tick once a second.
    return true;
}

// The hours pass between restart() and launch(), so the game meets them when it starts again.
void ScriptedPlayer::leaveFor(double hours)
{
    game.restart();
    game.later(hours * 3600);
    game.launch();
    if (!game.waitForScene()) throw std::runtime_error("The game doesn't start again. " + lastDeeds());
    note("come back");
}

bool ScriptedPlayer::doOneThing()
{
    if (answerTheScreen()) return true;
    // Judging reads the board. That works here because answerTheScreen() returns false only when
    // the player is on the island.
    chores.judgeLast();
    auto deed = followArrow();
    if (!deed) deed = chores.doNext();
    if (deed) note(*deed);
    return deed.has_value();
}

// The order matters: what lies above lessons goes first, and a lesson comes before pop-ups,
// because it may need the button in one that would otherwise be closed. The scene is asked for its
// flows after the check for the island.
bool ScriptedPlayer::answerTheScreen()
{
    auto deed = manners.answerDesk();
    if (!deed) deed = followLesson();
    if (!deed) deed = manners.answer();
    if (!deed && !isOnIsland()) {
        // On a bad line a log-in takes minutes. The longer the player has waited, the less often he looks.
        hand.pause(0.3 + 0.5 * static_cast<double>(std::ranges::count(deeds, "wait for the island")));
        deed = "wait for the island";
    }
    if (!deed && game.scene()->lockerRoutes->planedActionBlockedLaunch.value()) {
        hand.pause(0.5);
        deed = "watch the fog lift";
    }
    if (deed) note(*deed);
    return deed.has_value();
}

// While a lesson holds the game, the player does only what the screen points at, and waits when it points at nothing.
std::optional<std::string> ScriptedPlayer::followLesson()
{
    if (!isOnIsland()) return std::nullopt;
    const auto hint = ScreenHint::read();
    const bool isHeld = TutorialManager::isTutorialActive() || game.runner().mechanicsInputHandler->enforcedMove;
    const auto popUp = PopUpManners::topmost();
    const bool isInPopUp = popUp && hint && hint->button && hint->button->componentInParents<PopUp>() == popUp;
    if (hint && hint->kind == ScreenHint::Kind::Dialog) return std::nullopt;
    // Tries are counted only when no lesson holds the game, since mayTryArrow() isn't reached
    // otherwise. A lesson may thus point at the same thing as often as it likes.
    if (hint && (isHeld || (isInPopUp && mayTryArrow(triesInPopUps))) && follow(*hint))
        return "follow " + enumName(hint->kind);
    // A pop-up the hint doesn't point into is left to the manners, even during a lesson.
    if (!isHeld || (popUp && !isInPopUp)) return std::nullopt;
    if (tapLitSpot()) return "tap the lit spot"; // An arrow from before the lesson may lie out of sight.
    hand.pause(0.3);
    return "wait for the lesson " + TutorialManager::activeTutorial() + (hint ? " at " + enumName(hint->kind) : "");
}

std::optional<std::string> ScriptedPlayer::followArrow()
{
    const auto hint = ScreenHint::read();
    if (!hint || !mayTryArrow(triesForAnArrow) || !follow(*hint)) return std::nullopt;
    return "follow " + enumName(hint->kind);
}

// Counts tries while the board's print stays the same. Both callers share the counter: two tries
// in a pop-up leave followArrow() one of its three on an unchanged board.
bool ScriptedPlayer::mayTryArrow(int triesAtMost)
{
    const size_t print = Glance(game.runner()).print();
    if (print != std::exchange(printAtLastArrow, print)) triesOfArrow = 0;
    return ++triesOfArrow <= triesAtMost;
}

bool ScriptedPlayer::follow(const ScreenHint& seen)
{
    if (beforeHint) beforeHint();
    // The callback may change what the screen shows, so the hint is read again after it.
    const auto hint = beforeHint ? ScreenHint::read() : seen;
    if (!hint || !hint->follow(game)) return false;
    // The hint acts on the game directly and not through the hand, so the gesture is counted here.
    ++hand.gestures;
    hand.pause(0.6);
    return true;
}

// The island for sale is shown by its sign in the light, without an arrow.
bool ScriptedPlayer::tapLitSpot()
{
    const auto mask = game.only<MaskOverlay>();
    if (!mask || mask->mode != MaskingMode::TextureClip) return false;
    const Vector2 lit = mask->maskWidget->object()->worldPosition();
    for (const auto& sign : SceneTree::componentsInScenes<FogDestructionPointer>()) {
        const Vector2 spot = Spot(sign->object()).point;
        // A sign 3 units off one way and 4 the other is exactly 5 away and still counts as lit.
        if ((Vector2(sign->object()->worldPosition()) - lit).length() > litRadius) continue;
        if (!game.runner().userInput->cam()->pixelRect().contains(spot)) continue;
        hand.tapScreen(spot);
        return true;
    }
    return false;
}

// Something may open just after the screen has cleared. The view counts as clear when it is still
// so 0.6 seconds later.
void ScriptedPlayer::clearTheView()
{
    do {
        while (answerTheScreen()) { }
        hand.pause(0.6);
    } while (answerTheScreen());
}

bool ScriptedPlayer::travel()
{
    clearTheView();
    const auto from = game.scene();
    if (!hand.tapButton(game.find("Travel/Button"))) return false;
    hand.pause(1);
    if (!hand.tapButton(game.find("Go"))) return false;
    hand.pause(1);
    // Chores are named by item and coordinates, which may recur on another island, so the old
    // verdicts must not carry over.
    chores.startAfresh();
    note("travel");
    clearTheView();
    return game.scene() != from;
}

void ScriptedPlayer::note(std::string deed)
{
    deeds.push_back(std::move(deed));
    if (afterDeed) afterDeed(deeds.back());
    if (deeds.size() <= deedsRemembered) return;
    deeds.pop_front();
    // Checked from the 201st deed on, over the last 200. A circle of four different deeds is not
    // noticed here.
    if (std::set(deeds.begin(), deeds.end()).size() <= 3)
        throw std::runtime_error("The player goes round in circles. " + lastDeeds());
}

bool ScriptedPlayer::isOnIsland()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    const auto isLoadingScreen = [](const auto& root) { return root && root->template component<LoadingScene>(); };
    return runner && runner->isOpen() && runner->userInput && !LoadingScene::IsInteractiveLoadingActive()
        && std::ranges::none_of(SceneTree::roots(), isLoadingScreen);
}

bool ScriptedPlayer::isOpen(const std::string& zone)
{
    return isOnIsland() && BoardTest::runner().cloudsLogic->isZoneCleared(zone);
}

double ScriptedPlayer::days() const
{
    // The cast keeps the fraction: 36 hours give 1.5 days.
    return static_cast<double>(Clock::utcMilliseconds() - startedAt) / MergeItem::hours(24);
}

std::string ScriptedPlayer::lastDeeds() const
{
    const auto count = std::min<ptrdiff_t>(25, std::ssize(deeds));
    return fmt::format("Its last deeds:\n  {}", fmt::join(deeds.end() - count, deeds.end(), "\n  "));
}

}
