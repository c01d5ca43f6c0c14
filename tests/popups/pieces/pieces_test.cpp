/*
 * Lays small pieces of the interface, such as items asked for, ingredients, rewards and heroes, on
 * one table and checks what they show and which of them take taps. SetUp builds the table, add()
 * puts a bare piece on it from its template, and the test then fills it with init. The first test
 * adds no pieces, as it looks just at how a list of items is counted.
 */
#include "kit/play_test.h"

#include "board/model/items_list.h"
#include "popups/pieces/hero_item.h"
#include "popups/pieces/ingredient_item.h"
#include "popups/pieces/required_item.h"
#include "popups/pieces/reward_item.h"
#include "shell/layouts/place.h"
#include "shell/scenes/game_scene.h"
#include "world/art/heroes/hero_portraits.h"

namespace quarrytide {

namespace {

using enum OrderStatus;

struct ItemPieces : PlayTest {
    void SetUp() override
    {
        logIn();
        table = Place(scene()->object(), UiScreen::whole())
                    .inset(200, 60)
                    .picture(StockArt::frame())
                    ->object()
                    ->addComponent<Table>();
        table->columns = 6;
        table->pivot = Pivot::Center;
        table->padding = {12, 12};
    }

    template <class Piece>
    Ref<Piece> add() const
    {
        return Template(Piece::TEMPLATE).instantiate<Piece>(table->object());
    }

    Ref<Table> table;
    const MergeItem* wheat = ItemListBuilder::getItem("wheat-crops", 4);
    const MergeItem* chest = ItemListBuilder::getItem("wood-chest", 1);
};

TEST_F(ItemPieces, ListItemsOneByOneOrCounted)
{
    using Entries = std::vector<MergeItemQuantity>;
    const auto listed = [&](OrderStatus look) {
        return RequiredItem::getItemWithQuantities({wheat, chest, wheat}, look);
    };
    EXPECT_EQ(listed(Clear), (Entries{{"wheat-crops:4", 1}, {"wood-chest:1", 1}, {"wheat-crops:4", 1}}));
    // Equal items are joined at the place of the first: the two wheats, one on each side of the
    // chest, become one entry of 2. Clear keeps them apart, and WithQuantity yields no entries.
    EXPECT_EQ(listed(ItemQuantity), (Entries{{"wheat-crops:4", 2}, {"wood-chest:1", 1}}));
    EXPECT_EQ(listed(WithQuantity), Entries());
}

TEST_F(ItemPieces, ShowWhatIsHeldAndOfferHelpOnlyForWhatAnOpenOrderLacks)
{
    const MergeItem* asked = nullptr;
    // Held 2 of 5 is short, 5 of 5 is enough, and 2 of 5 in InBlur is short as well but offers no
    // help. So a single HowToGet button is found below.
    for (const auto& [held, look] : {std::pair{2, WithQuantity}, {5, WithQuantity}, {2, InBlur}}) {
        const auto row = add<RequiredItem>();
        row->init(MergeItemQuantity::set(5, wheat), held, look);
        row->onHowToGetClick.AddListener(row, [&asked](const MergeItem* item) { asked = item; });
        EXPECT_EQ(row->totalLabel->text() + row->needLabel->text(),
            held == 5 ? "[c][9AEB51]5[-][/c]/5" : "[c][EC724E]2[-][/c]/5");
    }
    RequiredItem::InstantiateItems(table->object(), {chest, chest, chest}, ItemQuantity);
    RequiredItem::InstantiateItems(table->object(), {chest}, Clear);
    add<IngredientItem>()->init(MergeItemQuantity::set(128, wheat), WithQuantity, {});
    int heroTaps = 0;
    for (const OrderStatus status : {Clear, UnSufficiently, InProgress, Sufficiently, Reloading})
        HeroItem::instantiateHeroItem(
            table->object(), HeroPortraits::face(HeroType::Doctor), status, [&] { ++heroTaps; });
    HeroItem::instantiateHeroItemHidden(table->object());
    add<RewardItem>()->init(*chest);
    step();
    table->reposition();
    screenshot("all");

    EXPECT_TRUE(shows("x3"));
    EXPECT_EQ(findAll("HowToGet").size(), 1u);
    tap("HowToGet");
    EXPECT_EQ(asked, wheat);
    tap("HeroItem/Button");
    EXPECT_EQ(heroTaps, 1);
    // Five heroes were given a status and a callback; the hidden sixth adds no button.
    EXPECT_EQ(findAll("HeroItem/Button").size(), 5u);
}

}

}
