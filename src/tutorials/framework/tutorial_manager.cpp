/*
 * Keeps two kinds of state apart: the finish counts and resume steps, which belong to the player's
 * record, and the id of the blocking tutorial that runs, which isn't part of that record. A change
 * to one tutorial's record is made on the current player's status object and then queued as a save
 * action. Finishing a tutorial also frees the active slot if that tutorial holds it.
 */
#include "tutorials/framework/tutorial_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "data/records/record_lists.h"
#include "services/analytics/analytics_manager.h"
#include "tutorials/records/tutorial_status_save_action.h"

namespace quarrytide {

namespace {
PerRun<std::string> activeTutorialId;

Own<OneTutorialState> findState(const AllTutorialStatuses& statuses, const std::string& tutorialId)
{
    return findRecord(statuses.finishedTutorials, &OneTutorialState::tutorialId, tutorialId);
}

// The list holds owners and not the states themselves, so the returned reference stays good when a
// later entry makes the list grow.
OneTutorialState& findOrAddState(AllTutorialStatuses& statuses, const std::string& tutorialId)
{
    if (const auto known = findState(statuses, tutorialId)) return *known;
    OneTutorialState& state = *statuses.finishedTutorials.emplace_back(make<OneTutorialState>());
    state.tutorialId = tutorialId;
    return state;
}

void saveStatuses(const Own<AllTutorialStatuses>& statuses)
{
    ApiPendingActions::addAction(make<TutorialStatusSaveAction>(statuses));
}
}

KeyValueReader<bool>& TutorialManager::disableTutorials()
{
    static PerRun<GameTestReaderBool> reader{"disableTutorials"};
    return *reader;
}

// ---- The stored progress ------------------------------------------------------------------------------------------

Own<AllTutorialStatuses> TutorialManager::statuses() const
{
    return MergeApi::Instance().currentPlayer()->tutorialStatuses;
}

int TutorialManager::timesFinished(const std::string& tutorialId) const
{
    const auto state = findState(*statuses(), tutorialId);
    return state ? state->timesCompleted : 0;
}

int TutorialManager::getCurrentProgression(const std::string& tutorialId) const
{
    const auto state = findState(*statuses(), tutorialId);
    return state ? state->recordedProgression : 0;
}

void TutorialManager::markProgression(const std::string& tutorialId, int currentProgress)
{
    findOrAddState(*statuses(), tutorialId).recordedProgression = currentProgress;
    saveStatuses(statuses());
    // Step 0 is stored but not logged, so a rewind to the beginning doesn't count as a step in the
    // analytics.
    if (currentProgress != 0) AnalyticsManager::Instance().logTutorialStep(tutorialId, currentProgress);
}

// Leaves the recorded step as it is, because TutorialProgress reads it afterwards for the finish
// event.
void TutorialManager::markAsFinished(const std::string& tutorialId)
{
    ++findOrAddState(*statuses(), tutorialId).timesCompleted;
    saveStatuses(statuses());
    cancelTutorial(tutorialId);
}

void TutorialManager::resetTutorial(const std::string& id)
{
    // The whole record goes, so both the count and the step read as 0 again.
    if (removeFirst(statuses()->finishedTutorials, &OneTutorialState::tutorialId, id)) saveStatuses(statuses());
}

void TutorialManager::resetTutorials()
{
    // Unlike the other writers, this one hands over a new, empty set and doesn't change the
    // current object.
    saveStatuses(make<AllTutorialStatuses>());
}

// ---- The one blocking tutorial ------------------------------------------------------------------------------------

const std::string& TutorialManager::activeTutorial()
{
    return *activeTutorialId;
}

bool TutorialManager::isAnotherTutorialActive(const std::string& newTutorialId)
{
    if (!isTutorialActive() || activeTutorial() == newTutorialId) return false;
    logWarning("Can't start tutorial " + newTutorialId + " because " + activeTutorial() + " is active");
    return true;
}

void TutorialManager::setActiveTutorial(const std::string& tutorialId)
{
    *activeTutorialId = tutorialId;
    if (isTutorialActive()) tutorialActive.setValue(true);
}

void TutorialManager::cancelTutorial(const std::string& id)
{
    if (activeTutorial() == id) stopActiveTutorial();
}

void TutorialManager::stopActiveTutorial()
{
    // The id is cleared first, so that whoever hears the false already finds the slot free.
    activeTutorialId->clear();
    tutorialActive.setValue(false);
}

// ---- The retired onboarding ---------------------------------------------------------------------------------------

bool TutorialManager::isOldTutorialOnStart(const std::string& oldTutorialId, int oldSteps) const
{
    const int step = getCurrentProgression(oldTutorialId);
    // With oldSteps 3, the steps 1 to 3 answer true. Step 0 means not begun, and step 4 is past
    // the start.
    return !TutorialHowToPlay->isFinished() && step >= 1 && step <= oldSteps;
}

bool TutorialManager::isPassedOldTutorial(const std::string& oldTutorialId, const std::vector<int>& oldSteps) const
{
    if (TutorialHowToPlay->isFinished()) return true;
    const int step = getCurrentProgression(oldTutorialId);
    // The smallest entry decides: with {4, 7}, step 5 has passed and step 3 hasn't. Step 0 doesn't
    // pass, even if the list contains 0.
    return step != 0 && std::ranges::any_of(oldSteps, [step](int oldStep) { return step >= oldStep; });
}

}
