/*
 * Wires the button on the same object to the close signal of the enclosing pop-up's background,
 * and does nothing when either is absent.
 */
#include "shop/sale_widgets/sale_close_button.h"

#include "shell/scenes/pop_up_holder.h"

namespace quarrytide {

void SaleCloseButton::created()
{
    const auto holder = object()->componentInParents<PopUpHolder>();
    const auto background = holder ? holder->object()->componentInChildren<PopUpBackground>(true) : nullptr;
    const auto button = object()->component<GGButton>();
    if (background && button) button->signalOnClick.AddListener(background->signalOnClose);
}

}
