/*
 * Builds the widget that lists prizes inside a running world and checks its amounts, size,
 * pictures and end. The prizes come either as a transaction benefit or as a list of merge items.
 */
#include "shop/prize_info/prize_info_widget.h"

#include "board/game/merge_game_runner.h"
#include "economy/records/transaction_benefit.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "kit/world_test.h"
#include "shop/prize_info/prize_info_widget_item.h"
#include "world/composition/world_icon_storage.h"

#include <gmock/gmock.h>

namespace quarrytide {

namespace {
class PrizeInfo : public WorldTest {
public:
    // A template, because the widget is initialized from different types of prizes. A world must
    // have been entered, as the widget is hung into it.
    template <class Prize>
    static Ref<PrizeInfoWidget> widgetOf(const Prize& prize)
    {
        const auto widget = Template(PrizeInfoWidget::TEMPLATE).instantiate<PrizeInfoWidget>(world()->object());
        widget->initPrizeInfoWidget(world()->manager, prize);
        return widget;
    }

    // Joins the labels in the order of the hierarchy, so one string shows both the amounts and
    // their sequence.
    static std::string amountsOf(const Ref<PrizeInfoWidget>& widget)
    {
        std::string amounts;
        for (const auto& label : widget->object()->componentsInChildren<Label>()) amounts += label->text;
        return amounts;
    }
};
}

TEST_F(PrizeInfo, ListsCurrenciesAndThenItems)
{
    enterAt(2, 0);
    TransactionBenefit reward = TransactionBenefit::energyBenefit(10, "main");
    const auto small = widgetOf(reward);
    EXPECT_EQ(amountsOf(small), "x10");
    EXPECT_EQ(small->backgroundSprite->width, 140);
    EXPECT_EQ(small->getInfoWidgetOffset(300), Vector3(280, 100, 0));

    reward.energy = 5;
    reward.experience = 9; // It gets no icon.
    reward.crystals = 2;
    reward.coins = 1;
    // The offset shrinks as the list grows: 280 with one icon, 170 with three and 30 with four.
    EXPECT_EQ(widgetOf(reward)->getInfoWidgetOffset(300).x, 170);
    reward.mergeItems = {{"wheat-crops:1", 4, "main"}};
    const auto large = widgetOf(reward);
    // Coins, crystals, energy, then the item. The 15 is the energy of 10 for the world plus the 5
    // set above.
    EXPECT_EQ(amountsOf(large), "x1x2x15x4");
    EXPECT_EQ(large->getInfoWidgetOffset(300).x, 30);
}

TEST_F(PrizeInfo, ShowsTheCrystalItemAsCrystalsAndTellsWhenItIsGone)
{
    enterAt(2, 0);
    const auto widget = widgetOf(std::vector<MergeItemQuantity>{{"gold-item:1", 1}});
    EXPECT_EQ(widget->prizeIcons.at(0)->ui2DSprite->picture,
        world()->manager->worldIconStorage->getUiElementStorage(PaymentCurrency::Crystals)->sprite);

    bool isGone = false;
    widget->signalOnDestroy.AddListener(world(), [&] { isGone = true; });
    widget->hide();
    // The widget is gone after the next frame at the latest.
    step();
    EXPECT_TRUE(isGone);
}

}
