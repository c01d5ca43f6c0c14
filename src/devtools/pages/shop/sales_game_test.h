#pragma once

#include "devtools/pages/board/items_game_test_helper.h"

namespace quarrytide {

struct Sale;

// Lists, cancels and starts the sales of the running table. The console inside the game doesn't list this page.
class SalesGameTest final : public ItemsGameTestHelper {
public:
    static constexpr auto SALE_ID_KEY = "Sales::saleId";

    std::string getName() const override { return "Sales"; }
    bool isActive() const override { return isGameReady(); }
    void drawWidget() override;

private:
    bool groupCondition(const MergeItemGroup& group) const override;
    bool itemCondition(const MergeItem& item) const override;
    void drawRunningSale(const Own<Sale>& sale);
    void drawSpecialMergeOffer();
    void drawStart(const std::string& saleId);
    void startSale(const std::string& saleId);

    bool isSaleDurationOk = true;
};

}
