#pragma once

#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"
#include "tutorials/framework/tutorial_progress.h"

namespace quarrytide {

struct AllTutorialStatuses;
template <class T>
class KeyValueReader;

// The registry of all tutorials and the keeper of their stored progress. The store takes any id, so features also use
// it as a plain counter.
//
//     if (TutorialManager::Instance().TutorialOrders->isFinished()) unlockOrdersButton();
class TutorialManager : public Manager<TutorialManager> {
    std::vector<Own<TutorialProgress>> registered; // It stands first, because the members below enter themselves.

public:
    // The ids are stored in the player record. Some belong to retired tutorials that nothing starts any more.
    const Own<TutorialProgress> TutorialHowToPlay = blocking("How-To-Play");
    const Own<TutorialProgress> TutorialAnimalFactory = blocking("Animal-Factory");
    const Own<TutorialProgress> TutorialBakeryFactory = blocking("Bakery-Factory");
    const Own<TutorialProgress> TutorialMergeX5 = blocking("Merge-x5");
    const Own<TutorialProgress> TutorialSuperTape = blocking("Super-tape");
    const Own<TutorialProgress> TutorialWorkers = blocking("Workers");
    const Own<TutorialProgress> TutorialFreeEnergy = blocking("Free-energy");
    const Own<TutorialProgress> TutorialArrowHint = nonBlocking("Arrow-hint");
    const Own<TutorialProgress> TutorialArrowHintPopulation = nonBlocking("Arrow-hint-population");
    const Own<TutorialProgress> TutorialExperience = blocking("ExperienceTutorial");
    const Own<TutorialProgress> TutorialOnExperienceClick = blocking("OnExperienceClickTutorial");
    const Own<TutorialProgress> TutorialPopulation = blocking("PopulationTutorial");
    const Own<TutorialProgress> TutorialPendingContent = blocking("Pending-content");
    const Own<TutorialProgress> TutorialHeroItems = blocking("Hero-items");
    const Own<TutorialProgress> TutorialMine = nonBlocking("Mine");
    const Own<TutorialProgress> TutorialCurrency = blocking("Currency");
    const Own<TutorialProgress> TutorialFreeChest = blocking("Free-Chest");
    const Own<TutorialProgress> TutorialExtraIsland = blocking("Extra-island");
    const Own<TutorialProgress> TutorialFactoryBuilding = blocking("Factory-building");
    const Own<TutorialProgress> TutorialOnUnknownRecipeClick = nonBlocking("Unknown-recipe");
    const Own<TutorialProgress> TutorialObjectDelivery = blocking("Object-Delivery");
    const Own<TutorialProgress> TutorialDiscoveries = nonBlocking("Discoveries");
    const Own<TutorialProgress> TutorialRemovingItem = blocking("RemovingItem");
    const Own<TutorialProgress> TutorialCommunityBuilding = blocking("CommunityBuilding");
    const Own<TutorialProgress> TutorialDailyObjectives = blocking("DailyObjectives");
    const Own<TutorialProgress> TutorialBonusWorker = blocking("BonusWorker");
    const Own<TutorialProgress> TutorialMergeTask = blocking("MergeTask");
    const Own<TutorialProgress> TutorialNewWorld = blocking("NewWorld");
    const Own<TutorialProgress> TutorialNewWorldRemember = nonBlocking("NewWorldRemember");
    const Own<TutorialProgress> TutorialFirstLaunch = blocking("FirstLaunch");
    const Own<TutorialProgress> TutorialFirstProduceItems = nonBlocking("FirstProduceItems");
    const Own<TutorialProgress> TutorialOrders = nonBlocking("Orders");
    const Own<TutorialProgress> TutorialSecondProduceItems = nonBlocking("SecondProduceItems");
    const Own<TutorialProgress> Tutorial_PopulationArrows = nonBlocking("PopulationArrowTutorial");
    const Own<TutorialProgress> Tutorial_RoyalBundle = blocking("RoyalBundleTutorial");
    const Own<TutorialProgress> TutorialFirstLaunchSecondWorld = blocking("FirstLaunchSecondWorld");
    const Own<TutorialProgress> TutorialPopulationSecond = blocking("PopulationTutorialSecond");
    const Own<TutorialProgress> TutorialOnExperienceClickSecond = blocking("OnExperienceClickTutorialSecond");
    const Own<TutorialProgress> Tutorial_PopulationSecondArrows = nonBlocking("PopulationArrowTutorialSecond");

    BehaviorSubject<bool> tutorialActive{false}; // Whether a blocking tutorial runs.
    BehaviorSubject<bool> hideMainUI{false}; // Whether a tutorial has asked the world scene to hide its HUD.

    static KeyValueReader<bool>& disableTutorials(); // A developer's switch: no tutorial starts while it is on.

    void init() override { }
    const std::vector<Own<TutorialProgress>>& allTutorials() const { return registered; }

    // The stored progress. An id that was never recorded reads as 0. Each change queues a save.
    Own<AllTutorialStatuses> statuses() const;
    bool isFinishedTutorial(const std::string& tutorialId) const { return timesFinished(tutorialId) > 0; }
    int timesFinished(const std::string& tutorialId) const;
    int getCurrentProgression(const std::string& tutorialId) const; // The step at which the tutorial resumes.
    void markProgression(const std::string& tutorialId, int currentProgress);
    void markAsFinished(const std::string& tutorialId);
    void resetTutorial(const std::string& id);
    void resetTutorials();

    // The one blocking tutorial that runs. Its id outlasts a new log-in, and is empty while none runs.
    static const std::string& activeTutorial();
    static bool isTutorialActive() { return !activeTutorial().empty(); }
    static bool isAnotherTutorialActive(const std::string& newTutorialId); // Logs a warning when it answers true.
    void setActiveTutorial(const std::string& tutorialId);
    void cancelTutorial(const std::string& id); // Does nothing unless that tutorial is the active one.
    void stopActiveTutorial();

    // How far a player got in the retired onboarding, so that its successors don't teach the same again.
    bool isOldTutorialOnStart(const std::string& oldTutorialId, int oldSteps) const;
    bool isPassedOldTutorial(const std::string& oldTutorialId, const std::vector<int>& oldSteps) const;

private:
    Own<TutorialProgress> blocking(const char* id) { return registered.emplace_back(make<TutorialProgress>(id, true)); }
    Own<TutorialProgress> nonBlocking(const char* id)
    {
        return registered.emplace_back(make<TutorialProgress>(id, false));
    }
};

}
