#pragma once

#include "engine/core/task.h"
#include "engine/scene/template.h"
#include "runtime/app/signal.h"

#include <vector>

namespace quarrytide {

class CurrencyPrizesViewer;
class MergeGameRunner;
class Picture;
class Place;
class PrizeInfoWidgetItem;
class Sprite;
class Table;
class WorldIconStorage;
enum class PaymentCurrency;
struct MergeItem;
struct MergeItemQuantity;
struct TransactionBenefit;

// A small panel that lists a reward as a row of icons with their amounts. It is made for one showing:
//
//     const auto widget = Template(PrizeInfoWidget::TEMPLATE).instantiate<PrizeInfoWidget>(anchor);
//     widget->setDepth(myDepth);
//     widget->initPrizeInfoWidget(runner, reward);
//     ...
//     widget->hide();
class PrizeInfoWidget : public Component {
public:
    static constexpr auto TEMPLATE = "PrizeInfoWidget"; // A bubble, 140 high, with its origin in the middle.
    static void layOut(Ref<SceneObject> root);
    static void addTemplates();
    // For layouts: a row without a bubble in the middle of the place. Its reward can fly to the HUD.
    static Ref<PrizeInfoWidget> addTo(const Place& place);

    // Set by the layout.
    Template prizeInfoWidgetItem;
    Ref<Table> itemList;
    Ref<CurrencyPrizesViewer> prizesViewer; // The hidden row from which the reward flies. It may be missing.
    Ref<Sprite> backgroundSprite;
    Ref<Sprite> tip; // Only the bubble has one. It is hidden until pointAt().

    std::vector<Ref<PrizeInfoWidgetItem>> prizeIcons;
    SignalVoid signalOnDestroy;

    // These apply to the icons that are made afterwards.
    void setDepth(int newDepth) { depth = newDepth; }
    void setItemSize(int newItemSize) { itemSize = newItemSize; }
    void setItemPrefab(Template otherItemPrefab) { prizeInfoWidgetItem = std::move(otherItemPrefab); }
    void setShowShine(bool state) { showShineAnimation = state; }
    void setBackgroundSprite(Own<Picture> sprite);

    // The owner's number for the prize that is shown.
    void setIndex(int index) { prizeIndex = index; }
    int getPrizeIndex() const { return prizeIndex; }

    // Both add to the icons that are there. An item with a single drop table is shown as the first of its drops.
    void initPrizeInfoWidget(Ref<MergeGameRunner> runner, const std::vector<MergeItemQuantity>& prizeList);
    void initPrizeInfoWidget(Ref<MergeGameRunner> runner, const TransactionBenefit& benefit);
    static std::vector<const MergeItem*> getUniqueItemsProducedInChest(const MergeItem& item);

    // Where the filled panel belongs, counted from the centre of a row whose button stands at this x.
    Vector3 getInfoWidgetOffset(float parentPosition) const;
    void pointAt(const SceneObject& target); // Shows the tip above the target. Place the panel first.
    // Flies a reward that is credited already. The task ends when all of it has landed.
    Task<> showFlyAnimation(const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage);
    void hide();

    void destroyed() override { signalOnDestroy.Invoke(); }

private:
    static constexpr Vector2 infoWidgetOffset{0, 100};

    PrizeInfoWidgetItem& addIcon();
    void addCurrency(PaymentCurrency currency, int amount);
    void addItem(const MergeItemQuantity& prize);
    void setPrizeViewState();

    Ref<MergeGameRunner> gameRunner;
    int prizeIndex = -1;
    int depth = 0;
    int itemSize = 140; // The width of one icon's slot.
    bool showShineAnimation = false;
};

}
