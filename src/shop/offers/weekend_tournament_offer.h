#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Crystals, unlimited energy and a helper, for a player who is collecting points in the weekend's tournament.

namespace quarrytide {

class WeekendTournamentOfferInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "WeekendTournament";

    WeekendTournamentOfferInfo()
        : ThemedOfferInfo(SaleType::WeekendTournament)
    {
    }
    bool isStartConditionFullFilled() override;
    int64_t getDuration() const override; // That of a whole tournament.
};

class WeekendTournamentOfferPopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "WeekendTournamentOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> crystalAmount, energyAmount, crownOrWorkerAmount;
    Ref<SceneObject> crownImage, bonusWorkerImage;

private:
    void initContents() override;
};

class WeekendTournamentOfferRoute final
    : public ThemedOfferRouteOf<SaleType::WeekendTournament, WeekendTournamentOfferPopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);
};

}
