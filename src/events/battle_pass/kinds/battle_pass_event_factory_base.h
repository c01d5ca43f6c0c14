/*
 * Provides the factory for any kind of pass from its static TERMS alone, so the id and the times
 * can be read without making an event. Starting needs both the player's level and the remote
 * switch to allow it.
 */
#pragma once

#include "backend/config/remote_config.h"
#include "economy/experience/experience_manager.h"
#include "events/battle_pass/i_battle_pass_event_factory.h"
#include "runtime/util/u_build.h"
#include "shell/routes/game_story.h"

namespace quarrytide {

// The factory of the kind T, a BattlePassEventBase that names its BattlePassTerms in TERMS.
template <class T>
class BattlePassEventFactoryBase final : public IBattlePassEventFactory {
public:
    static constexpr auto RC_KEY = "battlePass";

    std::string battlePassId() const override { return T::TERMS.id; }
    int64_t duration() const override { return T::TERMS.duration; }
    int64_t chargeTime() const override { return T::TERMS.chargeDuration; }

    Own<IBattlePassEvent> getBattlePassEvent(
        Ref<BattlePassManager> manager, Ref<IMergeTableController> tableController) const override
    {
        // The constructor leaves the event without manager, table or prizes, so init must run
        // before it is handed out.
        const auto event = make<T>();
        event->init(manager, tableController);
        return event;
    }

    // Developers still get a kind that is switched off.
    bool isFeatureEnabled() const override
    {
        // The flag is a negative one: true switches the kind off.
        return !RemoteConfig::getBool(RC_KEY, T::TERMS.remoteSwitch) || UBuild::isDebugBuild();
    }

    // A debug build gets past the switch, but the minimum level still applies to it.
    bool canStart() const override
    {
        return ExperienceManager::Instance().mainExperienceLevel() >= GameStory::FIRST_BATTLE_PASS_MIN_LEVEL
            && isFeatureEnabled();
    }
};

}
