#pragma once

#include "board/model/item_ref.h"
#include "data/translations/lazy_translation.h"
#include "runtime/util/callback_success.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class MergeGameRunner;
struct Sale;

// The base of the sales' pop-ups. After a purchase that failed it stays open and is filled again; after one that
// succeeded it closes. SaleFrame lays one out.
class SalePopUp : public PopUp {
public:
    // The callback hears false when the player closes the pop-up, and true when the purchase has succeeded, even if
    // the pop-up is gone by then. The task ends as that of PopUp::show() does.
    template <std::derived_from<SalePopUp> T>
    static Task<bool> showPopUp(
        Ref<GameScene> parent, Own<Sale> sale, Ref<MergeGameRunner> gameRunner, CallbackSuccess onPurchaseEnd)
    {
        return show<T>(parent, [=](Ref<T> popUp) { popUp->SalePopUp::open(sale, gameRunner, onPurchaseEnd); });
    }

protected:
    virtual void init() = 0; // Fills the pop-up from its sale.
    // The world for which the sale's own reward is paid. When it is empty, the price list's reward is paid.
    virtual std::string rewardTableId() const { return {}; }

    void setColoredTitle(TranslationKey title, unsigned rgb);
    void sellWith(const Ref<CandyButton>& button); // The button shows the price, and buys the sale on its next tap.
    void infoButtonClick(ItemRef chest) const; // Shows what the chest may hold.

    Own<Sale> sale;
    Ref<MergeGameRunner> gameRunner;
    Signal<bool> signalOnPurchaseEnd;

private:
    void open(Own<Sale> shownSale, Ref<MergeGameRunner> runner, CallbackSuccess onPurchaseEnd);
    void initPrice() const;
    void onBuyClick();

    Ref<CandyButton> currentButton;
};

}
