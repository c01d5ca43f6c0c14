#pragma once

#include "engine/scene/component.h"

#include <vector>

namespace quarrytide {

class ISubjectContext;
class MergeGameRunner;
class Panel;
class ScrollView;
class Table;
class Template;
struct Sale;

// The HUD's column of sales: an icon for each one that runs in this world and has a duration.
class SaleIconsListView final : public Component {
public:
    static Ref<SaleIconsListView> addTo(const Ref<SceneObject>& hud);

    // Set by the layout.
    Ref<Panel> salesPanel;
    Ref<Table> saleTable;
    Ref<ScrollView> saleScrollView;
    Ref<SceneObject> arrowsContainer;

    void init(Ref<MergeGameRunner> runner, Ref<ISubjectContext> context);
    void setDepth(int depth);
    void updateSaleButtons(); // Builds the icons anew if they are no longer right. Before init() it does nothing.

private:
    struct ShownSale {
        Own<Sale> sale;
        Ref<SceneObject> icon; // None when it couldn't be made.
        bool wasExpired; // The icon says "Last Chance" in place of a countdown.
    };

    bool shows(const std::vector<Own<Sale>>& sales) const;
    Ref<SceneObject> instantiateSaleIcon(const Own<Sale>& sale) const;
    Template getSaleButtonPrefab(const Sale& sale) const;
    void onSaleFinished(const Own<Sale>& sale);

    std::vector<ShownSale> instantiatedSales;
    Ref<MergeGameRunner> gameRunner;
};

}
