/*
 * Extends the last-chance route to the starter packs: it opens their pop-up and stores the
 * player's level at that moment.
 */
#pragma once

#include "shop/sales/last_chance_offer_route.h"

namespace quarrytide {

// Shows any of the three starter packs.
class StarterPackRoute final : public LastChanceOfferRoute {
public:
    static constexpr auto STORAGE_SHOWN_ON_LEVEL = "starter_pack.shown_on_level";

    static void miniRoute(Ref<GameScene> scene, MiniRouteParams& args);

private:
    static void setShownOnLevel(int value);

    Task<> openPopUp() override;
    Task<bool> showPopUp() override;
};

}
