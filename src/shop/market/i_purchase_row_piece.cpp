#include "shop/market/i_purchase_row_piece.h"

#include "engine/ui/sprite.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

// The listeners go first, because a purchase that is refused at once binds the button anew inside the call.
void IPurchaseRowPiece::bindOneTap(std::function<void()> buy)
{
    currentButton->signalOnClick.RemoveAllListeners();
    currentButton->signalOnClick.AddListener(this, [button = currentButton, buy = std::move(buy)] {
        button->signalOnClick.RemoveAllListeners();
        buy();
    });
}

void IPurchaseRowPiece::showWordForPrice(const std::string& word) const
{
    currentButton->buttonStyle = CandyButton::Style::TitleOnly;
    currentButton->setButtonText(word);
    if (const auto icon = currentButton->leftIconPlace) icon->object()->setActive(false);
}

}
