/*
 * Turns a list of items into cards and fills each card's picture and figures. InstantiateItems
 * handles plain lists, with or without counts. A card that compares a stock with a need is filled
 * through init, with the total passed in.
 */
#include "popups/pieces/required_item.h"

#include "board/model/merge_item.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/item_viewers.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
constexpr unsigned enoughIngredientsColor = 0x9aeb51, enoughIngredientsEffectColor = 0x3c6a1a;
constexpr unsigned notEnoughIngredientsColor = 0xec724e, notEnoughIngredientsEffectColor = 0x5c1c0e;
}

// For the items A, A, B, ItemQuantity gives A with 2 and B with 1, in the order of first
// appearance. Clear gives three entries of 1, and other types give none, so InstantiateItems then
// makes no cards.
std::vector<MergeItemQuantity> RequiredItem::getItemWithQuantities(const Items& items, OrderStatus type)
{
    std::vector<MergeItemQuantity> entries;
    if (type != OrderStatus::Clear && type != OrderStatus::ItemQuantity) return entries;
    for (const MergeItem* item : items) {
        const auto equal =
            std::ranges::find(entries, item->serializeId(), &MergeItemQuantity::mergeItemSerializationId);
        if (type == OrderStatus::ItemQuantity && equal != entries.end())
            ++equal->amount;
        else
            entries.push_back(MergeItemQuantity::set(1, item));
    }
    return entries;
}

void RequiredItem::InstantiateItems(
    const Ref<SceneObject>& parent, const Items& items, OrderStatus orderStatus, const Template& prefab)
{
    for (const MergeItemQuantity& entry : getItemWithQuantities(items, orderStatus))
        prefab.instantiate<RequiredItem>(parent)->init(entry, 0, orderStatus);
}

void RequiredItem::init(const MergeItemQuantity& ingredient, int totalAmount, OrderStatus ingredientLayout)
{
    layout->setState(ingredientLayout);
    ItemViewers::show(*spriteViewer, *ingredient.item());
    if (ingredientLayout == OrderStatus::ItemQuantity)
        itemQuantityLabel->setText(fmt::format("x{}", ingredient.amount));
    else
        initLayout(ingredient, totalAmount, canShowHowToGetInfo(ingredientLayout));
}

void RequiredItem::initLayout(const MergeItemQuantity& ingredient, int totalAmount, bool canShowHowToGetMenu)
{
    const int needIngredients = ingredient.amount;
    const bool isEnough = totalAmount >= needIngredients;
    // Nothing here switches the button off again, so init expects a freshly made card.
    if (!isEnough && canShowHowToGetMenu) {
        infoButton->signalOnClick.AddListener(this, [this, item = ingredient.item()] { onHowToGetClick.Invoke(item); });
        notEnoughItemIcon->object()->setActive(true);
    }
    const unsigned color = isEnough ? enoughIngredientsColor : notEnoughIngredientsColor;
    totalLabel->setEffectColor(Color::hex(isEnough ? enoughIngredientsEffectColor : notEnoughIngredientsEffectColor));
    // The colour tags wrap the total alone. A total of 3 for a need of 5 becomes
    // "[c][EC724E]3[-][/c]" followed by "/5", and a total equal to the need already counts as
    // enough.
    totalLabel->setText(fmt::format("[c][{0:06X}]{1}[-][/c]", color, totalAmount));
    needLabel->setText(fmt::format("/{0}", needIngredients));
}

}
