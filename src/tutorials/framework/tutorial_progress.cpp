/*
 * Takes one tutorial through a run: canStart tells whether it may begin, markAsStarted takes the
 * active slot if the tutorial is a blocking one, and markAsFinished or cancelStart gives the slot
 * back. The counts and the active id are kept by TutorialManager.
 */
#include "tutorials/framework/tutorial_progress.h"

#include "services/analytics/analytics_manager.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

TutorialProgress::TutorialProgress(std::string tutorialId, bool isBlockingTutorial)
    : tutorialId(std::move(tutorialId))
    , isBlockingTutorial(isBlockingTutorial)
{
}

bool TutorialProgress::isFinished() const
{
    return TutorialManager::Instance().isFinishedTutorial(tutorialId);
}

int TutorialProgress::finishedTimes() const
{
    return TutorialManager::Instance().timesFinished(tutorialId);
}

bool TutorialProgress::canStart() const
{
    const bool mustWait = TutorialManager::isAnotherTutorialActive(tutorialId) && isBlockingTutorial;
    return !TutorialManager::disableTutorials().value() && !mustWait && !_isPutOff
        && currentStatus == TutorialCurrentStatus::CanStartNow;
}

bool TutorialProgress::isActive() const
{
    return TutorialManager::activeTutorial() == tutorialId;
}

bool TutorialProgress::isStillDue()
{
    // The exchange empties the field even when the tutorial is put off, so a condition holds for
    // one start and can't block a later one.
    const auto condition = std::exchange(startCondition, nullptr);
    currentStatus = TutorialCurrentStatus::CanStartNow; // Waiting is no reason against it.
    return !_isPutOff && (!condition || condition());
}

void TutorialProgress::markAsStarted(int fromStep)
{
    currentStatus = TutorialCurrentStatus::Running;
    if (isBlockingTutorial) TutorialManager::Instance().setActiveTutorial(tutorialId);
    startTime = BackendTime::BackendNow();
    AnalyticsManager::Instance().logTutorialStart(tutorialId, fromStep);
}

void TutorialProgress::markAsFinished()
{
    TutorialManager& tutorials = TutorialManager::Instance();
    tutorials.markAsFinished(tutorialId);
    AnalyticsManager::Instance().logTutorialFinish(tutorialId, tutorials.getCurrentProgression(tutorialId), startTime);
    // Set back before the signal, because canStart refuses any other status and a listener may
    // want to start this tutorial again.
    currentStatus = TutorialCurrentStatus::CanStartNow;
    onFinished.emit();
}

void TutorialProgress::cancelStart()
{
    currentStatus = TutorialCurrentStatus::CanStartNow;
    // Compares ids, so the slot of another tutorial stays taken.
    TutorialManager::Instance().cancelTutorial(tutorialId);
}

}
