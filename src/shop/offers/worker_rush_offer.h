/*
 * Ties the WorkerRush sale type to its info, its pop-up and its route. The route's registerOffer
 * connects it to a scene's workers controller, and checkCondition then decides at each shortage of
 * workers whether the sale is tried.
 */
#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Bonus workers and crowns, for a player whose workers are all busy with long constructions.

namespace quarrytide {

class IMergeTableController;
class StateLayout;

class WorkerRushOfferInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "WorkerRush";
    static constexpr int MIN_LEVEL = 4;

    WorkerRushOfferInfo()
        : ThemedOfferInfo(SaleType::WorkerRush)
    {
    }
};

// TwoItem stands for bonus workers and crowns, ThreeItem for the same plus crystals.
// WorkerRushPopUp::initContents picks one by the crystal amount of the sale.
enum class WorkerRushSalePopUpState { TwoItem = 0, ThreeItem = 1 };

class WorkerRushPopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "WorkerRushOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> crystalAmount, bonusWorkerAmount, crownAmount;
    Ref<StateLayout> itemsState;

private:
    void initContents() override;
};

class WorkerRushOfferRoute final : public ThemedOfferRouteOf<SaleType::WorkerRush, WorkerRushPopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);

private:
    static constexpr int64_t BUILDING_DURATION = 1'800'000; // Half an hour, for all constructions together.

    static bool checkCondition(const IMergeTableController& table);
};

}
