/*
 * Shows a chest tile in one of several states. initCell stores the cell, fills the labels and the
 * picture, and the state methods then set the layout's state, mostly with a grey or normal
 * picture. showChosenItem and setNotAvailableForChoose read the stored cell, so initCell must have
 * run before them. Clearing a tile wipes what it shows but leaves the cell in place.
 */
#include "shop/build_bundle/build_bundle_one_chest_row.h"

#include "board/model/merge_item.h"
#include "board/tables/merge_tables_manager.h"
#include "data/translations/translation.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/build_bundle/build_bundle_params.h"
#include "shop/market/chest_info.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

const MergeItem* BuildBundleOneChestRow::chest() const
{
    return currentChestsCell ? currentChestsCell->chest.mergeItem : nullptr;
}

void BuildBundleOneChestRow::initCell(Ref<MergeGameRunner> runner, int id, Own<ChestsCell> chestsCell,
    bool showInfoButton, std::function<void()> callback, bool showShine)
{
    resetSlot();
    gameRunner = runner;
    currentId = id;
    currentChestsCell = std::move(chestsCell);
    chestAmountLabel->setText("x" + std::to_string(currentChestsCell->amount));
    // The cell needs a merge item from here on, since chest() is dereferenced for the name and the
    // picture.
    chestNameLabel->setText(Translation::_(chest()->displayName));
    itemSpriteViewer->setupSpriteWithParameters(
        MergeTablesManager::Instance().mergeItemsRendering()->getSpriteParametersForItem(*chest()));
    showChosenItem(showInfoButton);
    changeButtonListener(std::move(callback));
    itemShine->setActive(showShine);
}

void BuildBundleOneChestRow::changeButtonListener(std::function<void()> callback)
{
    // An empty callback adds nothing. A slot that is redrawn with one therefore keeps the listener
    // it got at the start.
    if (callback) chestButton->signalOnClick.AddListener(this, std::move(callback));
}

void BuildBundleOneChestRow::setSelectionMarket(bool state)
{
    selectionMarker->setActive(state);
}

// ---- States ---------------------------------------------------------------------------------------------------------

void BuildBundleOneChestRow::showChosenItem(bool showInfoButton)
{
    using enum BuildBundleChestCellState;
    // With an amount of 0 the picture turns grey and the layout shows ShowIcon; 1 or more gives
    // the normal look.
    const bool hasCopies = currentChestsCell->canBeChosen();
    setShader(hasCopies ? EffectType::Normal : EffectType::GrayScale);
    layoutChestCell->setState(hasCopies ? ShowChosenItem : ShowIcon);
    initInfoButton(showInfoButton);
}

void BuildBundleOneChestRow::setAvailableForChoose()
{
    resetSlot();
    layoutChestCell->setState(BuildBundleChestCellState::AvailableForChoose);
}

void BuildBundleOneChestRow::setNotAvailableForChoose()
{
    // Picture and count stay, as there is no reset here. showChosenItem brings the row back.
    setShader(EffectType::GrayScale);
    layoutChestCell->setState(BuildBundleChestCellState::NotAvailableForChoose);
    initInfoButton(true);
}

void BuildBundleOneChestRow::hideSlot()
{
    resetSlot();
    layoutChestCell->setState(BuildBundleChestCellState::Hide);
}

void BuildBundleOneChestRow::resetSlot()
{
    // The cell and the name are not touched, so chest() still answers the former chest after a
    // reset.
    setShader(EffectType::Normal);
    itemSpriteViewer->sprite->picture = nullptr;
    chestAmountLabel->setText("");
}

void BuildBundleOneChestRow::setShader(EffectType shader)
{
    itemSpriteViewer->sprite->grey = shader == EffectType::GrayScale;
}

void BuildBundleOneChestRow::initInfoButton(bool showInfoButton)
{
    ChestInfo::trySetInfoButton(infoButton, showInfoButton ? chest() : nullptr, gameRunner);
}

}
