/*
 * Spreads the card's parts over depths relative to the basic one, so that they keep their order
 * wherever the card is placed.
 */
#include "features/bubbles/bubble_pointer.h"

#include "shell/widgets/candy_button.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void BubblePointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    setPartDepth(label, basicDepth + 2);
    setButtonDepth(*collectButton, basicDepth);
}

void BubblePointer::setButtonDepth(const CandyButton& button, int basicDepth)
{
    setPartDepth(button.background, basicDepth + 2);
    // Captions and icons lie one step above the button's background, or it could cover them.
    for (const auto& caption : {button.label, button.rightLabel}) setPartDepth(caption, basicDepth + 3);
    for (const auto& icon : {button.leftIconPlace, button.rightIconPlace}) setPartDepth(icon, basicDepth + 3);
}

}
