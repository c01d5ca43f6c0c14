/*
 * Declares the pop-up that shows the day's prizes as a row of cards with a count, all drawn from
 * the Params that init keeps.
 */
#pragma once

#include "data/translations/lazy_translation.h"
#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"
#include "shop/daily_video/daily_video_item.h"

namespace quarrytide {

class CandyLabel;
class Table;
class WorldIconStorage;

// The overview of the day's five prizes, and which of them the player has earned.
class DailyVideoPopUp final : public PopUp {
public:
    static constexpr auto SCENE = "DailyVideoPopUp";
    static void layOut(Ref<SceneObject> root);

    struct Params {
        // The number of earned prizes, which is also the index of the next one. At 5 there is no
        // next one.
        int currentPrizeIndex = 0;
        // A key that init translates, unlike the ready text that DailyVideoInfoPopUp takes.
        TranslationKey popUpTile;
        Own<WorldIconStorage> worldIconStorage;
        std::string tableId;
    };
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<DailyVideoPopUp> callback = {});

    // Set by the layout.
    Ref<Table> dailyVideoItemsTable;
    Template dailyVideoItem;
    Ref<CandyLabel> itemsQuantity, popUpTile;

    void init(Params newParams);

private:
    void initBonuses() const;
    void initItemsQuantity() const;
    DailyVideoItem::StatusLayout getBonusStatus(int index) const;
    Own<Picture> getBonusSprite(int index) const;

    // init sets it before the const helpers above read it.
    Params params;
};

}
