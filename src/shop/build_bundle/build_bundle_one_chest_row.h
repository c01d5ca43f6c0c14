#pragma once

#include "engine/scene/component.h"
#include "world/board_view/item_looks.h"

#include <functional>

namespace quarrytide {

class CandyLabel;
class GGButton;
class MergeGameRunner;
class MergeItemSpriteViewer;
class StateLayout;
struct ChestsCell;
struct MergeItem;

enum class BuildBundleChestCellState {
    Hide = 0,
    AvailableForChoose = 1, // An empty slot.
    NotAvailableForChoose = 3, // A chest of the list that the selected slot holds.
    ShowChosenItem = 4,
    ShowIcon = 5, // A chest of the list of which the budget buys no copy.
};

// A tile with a chest and its number of copies. It serves as a slot of the royal bundle, and as an entry of its list.
class BuildBundleOneChestRow : public Component {
public:
    static constexpr auto TEMPLATE = "BuildBundleOneChestRow";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<MergeItemSpriteViewer> itemSpriteViewer;
    Ref<GGButton> chestButton, infoButton;
    Ref<CandyLabel> chestAmountLabel, chestNameLabel;
    Ref<StateLayout> layoutChestCell;
    Ref<SceneObject> selectionMarker, itemShine;

    int currentId = 0;
    Own<ChestsCell> currentChestsCell;

    const MergeItem* chest() const; // Null without a cell.

    void initCell(Ref<MergeGameRunner> runner, int id, Own<ChestsCell> chestsCell, bool showInfoButton,
        std::function<void()> callback, bool showShine);
    // Adds a listener to the tile, and keeps the earlier ones. It must not outlive what the tile lies on.
    void changeButtonListener(std::function<void()> callback);
    void setSelectionMarket(bool state);

    void showChosenItem(bool showInfoButton);
    void setAvailableForChoose();
    void setNotAvailableForChoose();
    void hideSlot();

private:
    void resetSlot();
    void setShader(EffectType shader);
    void initInfoButton(bool showInfoButton);

    Ref<MergeGameRunner> gameRunner;
};

}
