#pragma once

#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "features/delivery/object_delivery_controller.h"
#include "kit/board_test.h"

namespace quarrytide {

// The board, for features that pay in crystals and parcels.
class DailyFeatureTest : public BoardTest {
public:
    static int crystals() { return player().coreData->crystals; }

    // The keys of the items in all parcels, in the order of their arrival.
    static std::vector<std::string> deliveredItems()
    {
        std::vector<std::string> items;
        const auto& delivery = runner().tableController->objectDeliveryController();
        for (const auto& parcel : delivery->objectsDelivery()->objectDeliveryInfo)
            items.insert(items.end(), parcel->deliveryItems.begin(), parcel->deliveryItems.end());
        return items;
    }
};

}
