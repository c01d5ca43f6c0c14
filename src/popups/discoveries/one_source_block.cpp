/*
 * Draws the item first, because the outcome decides between the requested mode and Hide.
 */
#include "popups/discoveries/one_source_block.h"

#include "shell/widgets/state_layout.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

void OneSourceBlock::init(const MergeItem& item, Mode mode)
{
    layout->setState(ItemViewers::show(*spriteViewer, item) ? mode : Mode::Hide);
}

}
