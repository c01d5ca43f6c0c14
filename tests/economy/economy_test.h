#pragma once

#include "backend/client/api_v2.h"
#include "backend/player/api_pending_actions.h"
#include "economy/energy/energy_manager.h"
#include "economy/experience/experience_manager.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "kit/play_test.h"
#include "services/analytics/statistics2.h"

namespace quarrytide {

// The whole game, with short ways to the player's wallet, level and energy.
struct EconomyTest : PlayTest {
    static int coins() { return CoinsManager::Instance().coinsQuantity.value(); }
    static int crystals() { return CrystalsManager::Instance().crystalsQuantity.value(); }
    static IExperienceController& experience()
    {
        return *ExperienceManager::Instance().getOrCreateExperienceController("main");
    }
    static IEnergyController& energy(const std::string& tableId = "main")
    {
        return *EnergyManager::Instance().getOrCreateEnergyController(tableId, &experience());
    }
    static void gainExperience(int amount)
    {
        experience().addExperience(amount, RefererCategory::UnlockCloud, GameEconomyAnalyticsType::Standalone, nullptr);
    }

    // The actions that were queued since the last call, without the statistics that go along with most of them.
    std::vector<QueuedAction> takeChanges()
    {
        auto actions = takeActions();
        std::erase_if(
            actions, [](const QueuedAction& action) { return static_cast<bool>(action.data.getObject("userInfo")); });
        return actions;
    }

    // Sends what waits, lets the player act while the request is under way, and then takes the backend's answer.
    void whileARequestIsUnderWay(const std::function<void()>& act)
    {
        const size_t earlier = backend.requests("/api/update-me/").size();
        const auto delivery = ApiPendingActions::deliverPendingActions(60);
        act();
        EXPECT_TRUE(finish(delivery));
        EXPECT_EQ(backend.requests("/api/update-me/").size(), earlier + 1);
    }

    // Collects what a subject delivers from now on.
    template <class T>
    const std::vector<T>& follow(const ISubject<T>& subject)
    {
        const auto values = std::make_shared<std::vector<T>>();
        subject.subscribe(
            GlobalSubjectContext::Instance(), [values](const T& value) { values->push_back(value); }, true);
        return *values;
    }

    // Collects the economy events that analytics hear from now on, each as "earned 5 crystals".
    const std::vector<std::string>& followEconomyEvents()
    {
        struct Provider final : IStatisticsProvider {
            std::vector<std::string> events;
            void logEvent(const std::string& name, Parameters parameters) override
            {
                if (name != "game_economy") return;
                auto values = StatisticsParametersExtension::toStringDictionary(parameters);
                events.push_back(
                    values["source_type"] + ' ' + values["resource_quantity"] + ' ' + values["resource_name"]);
            }
        };
        const auto provider = make<Provider>();
        Statistics2::addProvider(provider);
        return provider->events;
    }
};

}
