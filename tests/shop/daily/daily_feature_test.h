#pragma once

#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/ui/sprite.h"
#include "features/delivery/object_delivery_controller.h"
#include "kit/board_test.h"
#include "world/hud/top_panel.h"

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

    // Waits for the next flight of a reward. Its counter rises above the open pop-up.
    void expectTitleInSightDuringFlight()
    {
        const auto risen = [] { return only<TopPanel>()->object()->componentsInChildren<Sprite>(); };
        ASSERT_TRUE(waitUntil([&] { return !risen().empty(); }));
        const auto title = find("Title")->component<UiRect>()->worldCorners();
        for (const auto& sprite : risen()) {
            const auto counter = sprite->worldCorners();
            EXPECT_TRUE(counter[0].y >= title[2].y || counter[2].y <= title[0].y) << sprite->object()->name();
        }
    }
};

}
