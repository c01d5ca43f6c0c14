/*
 * Reads the viewing times from the newest player record and sends new ones as pending actions.
 * setLastViewedTime doesn't write to currentStorage itself.
 */
#include "shop/monetization/ads_info_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "shop/records/shop_actions.h"

namespace quarrytide {

void AdsInfoManager::init()
{
    Api::Instance().playerUpdate.subscribe(&MergeApi::ManagersContext(), [this](const Own<Player>& player) {
        // An update without a player keeps the storage of the previous one.
        if (player) currentStorage = player->mergeData->adsInfoStorage;
    });
}

IBehaviorSubjectReadonly<BackendTime> AdsInfoManager::getInfo(const std::string& adProductId) const
{
    // Before the first record the time is Unknown, as if nothing had been viewed.
    return BehaviorSubject<BackendTime>(currentStorage ? currentStorage->getAdInfo(adProductId) : BackendTime::Unknown);
}

void AdsInfoManager::setLastViewedTime(const std::string& adProductId, BackendTime time)
{
    ApiPendingActions::addAction(make<AdInfoSetLastViewedAction>(time, adProductId));
}

}
