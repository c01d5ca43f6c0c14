/*
 * Swaps three services for their desktop versions, so that callers of Ads, Notifications and Store
 * needn't change.
 */
#include "app/desk_services.h"

#include "services/ads/film_ads.h"
#include "services/pushes/away_notifications.h"
#include "shop/store/sheet_store.h"

namespace quarrytide {

void useDeskServices()
{
    Ads::replaceWith(make<FilmAds>());
    Notifications::replaceWith(make<AwayNotifications>());
    Store::replaceWith(make<SheetStore>());
}

}
