/*
 * Builds the block's widgets and the three states that init() chooses from. The plain and the
 * golden plate share one place, so no state shows both.
 */
#include "popups/discoveries/one_source_block.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/item_viewers.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

void OneSourceBlock::layOut(Ref<SceneObject> root)
{
    const auto block = root->addComponent<OneSourceBlock>();
    HudPieces::at(root, {}, SIZE).widget<Widget>("Room");
    // The card reaches from -93 to 53 across and the arrow from 57 to 93, so both fit the width of
    // 190 without touching.
    const Place card = HudPieces::at(root, {-20, 0}, {146, 156});
    const auto plain = card.picture(StockArt::plate(Palette::cream));
    const auto golden = card.picture(StockArt::plate(0xffd964));
    // The glow lies within the golden plate and needs no entry of its own in the states.
    Place::within(golden).picture(StockArt::glow());
    block->spriteViewer = ItemViewers::addTo(card.middle(116, 116));
    const auto arrow = HudPieces::at(root, {75, 2}, {36, 36}).picture(StockArt::arrow());
    arrow->color = Color::hex(Palette::orange);

    block->layout = root->addComponent<StateLayout>();
    block->layout->add(Mode::None, {plain, block->spriteViewer, arrow});
    block->layout->add(Mode::Hide, {});
    block->layout->add(Mode::LastItem, {golden, block->spriteViewer});
}

}
