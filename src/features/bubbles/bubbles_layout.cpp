/*
 * Builds the object trees of the bubble on the board, its pointer, the pop-up and one entry of the
 * chain, and stores the made parts in the components' fields for their methods to use. Space is
 * dealt out through Place: taking a strip from a side shrinks the Place it is taken from, so the
 * order of the cuts decides what ends up where and how much room is left for the rest.
 */
#include "engine/input/collider.h"
#include "features/bubbles/bubble_item_from_chain.h"
#include "features/bubbles/bubble_pointer.h"
#include "features/bubbles/bubble_widget.h"
#include "features/bubbles/bubbles_pop_up.h"
#include "popups/pieces/countdown_plate.h"
#include "popups/pieces/discount_badge.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/balloon_art.h"
#include "world/art/hud/icons.h"
#include "world/board_view/item_viewers.h"
#include "world/pointers/pointer_layout.h"

namespace quarrytide {

// ---- On the board ----

void BubbleWidget::layOut(Ref<SceneObject> root)
{
    constexpr float side = 172;
    const auto widget = root->addComponent<BubbleWidget>();
    widget->manager = root->addComponent<UTweenManager>();
    const auto floating = SceneObject::create("Floating", root);
    // The tweenable sits on this child and not on the root, so the sway shifts the bubble while
    // the root keeps its own position.
    floating->move({0, 62});
    widget->node = floating->addComponent<UTweenable>();

    Place sphere = Place(floating, {}).middle(side, side);
    const auto touchArea = sphere.object("Outline")->addComponent<ShapeCollider>();
    // The radius is 0.48 * 172, about 82.6, which stays just inside the 86 of the half side.
    touchArea->shape = Shape::disc({}, 0.48f * side);
    widget->bubbleCollider = touchArea;
    widget->bubbleItem = ItemViewers::addTo(sphere.middle(118, 118));
    widget->bubbleSprite = sphere.picture(BalloonArt::bubble());
    // This comes last because bottom() cuts its strip from the sphere; the parts above need the
    // full square to share one centre.
    widget->bubbleSmallIcon = sphere.bottom(56).right(56).picture(Icons::of(Icon::Crystals));
}

void BubblePointer::layOut(Ref<SceneObject> root)
{
    const auto pointer = root->addComponent<BubblePointer>();
    // The button takes the lower 76 of the 126 first, and the label gets what is left above it.
    Place inside = PointerLayout::bubble(*pointer, 240, 126);
    pointer->collectButton = PointerLayout::mainButton(*pointer, inside.bottom(76), _("Collect"));
    pointer->label = inside.label(_("Bubble reward"), {.size = 28})->uilabel();
}

// ---- The pop-up ----

namespace {
void addBubbleButtons(BubblesPopUp& popUp, const Place& row)
{
    // Both buttons are made in the same centred place, 320 wide, and would overlap there. The
    // layout states below move them apart.
    const Place place = Place(row.object("Buttons"), {}).middle(320, row.area.height);
    popUp.adButton = place.videoButton(_("Watch"));
    popUp.crystalsButton = place.crystalsButton();
    popUp.adButton->object()->setName("Video");
    popUp.crystalsButton->object()->setName("Crystals");
    popUp.discountLabel = DiscountBadge::addTo(Place(popUp.crystalsButton->object(), {110, -16, 110, 110}));
    popUp.discountHolder = popUp.discountLabel->object()->parent();

    const StateLayoutNode video = popUp.adButton, crystals = popUp.crystalsButton;
    popUp.layout = popUp.object()->addComponent<StateLayout>();
    popUp.layout->add(BubblesPopUpStyles::OnlyCrystalsButton, {crystals.at({})});
    // The centres are 352 apart and a button is 320 wide, so a gap of 32 stays between them.
    popUp.layout->add(BubblesPopUpStyles::CrystalsAndAd, {video.at({-176, 0}), crystals.at({176, 0})});
}

// The sky comes by value, so the cuts made here do not change the caller's Place.
void addBubbleOffer(BubblesPopUp& popUp, Place sky)
{
    const Place sphere(sky.left(440).object("Bubble"), {});
    sphere.parent->addComponent<Floating>();
    popUp.itemInBubble = ItemViewers::addTo(sphere.middle(190, 190));
    sphere.middle(270, 270).picture(BalloonArt::bubble());

    sky = sky.inset(20);
    const CountdownPlate countdown = CountdownPlate::addTo(sky.bottom(120));
    popUp.timer = countdown.timer;
    popUp.timerLayout = countdown.layout;
    popUp.timerHolder = countdown.layout->object();
    // Hidden until countDownTo() switches it on.
    popUp.timerHolder->setActive(false);
    popUp.infoField = sky.label("", {.size = 46});
}
}

void BubblesPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1340, 860}, "");
    const auto popUp = root->addComponent<BubblesPopUp>();
    popUp->tween = root->addComponent<UTweenManager>();
    Place inside = frame.inside;
    // The buttons' strip is cut before the chain's, which puts it at the very bottom although it
    // is filled last. Together with their gaps the two strips take 144 and 192, and the offer gets
    // the rest of the height.
    const Place buttons = inside.bottom(120, 24);

    const ListParts chain = inside.bottom(176, 16).plate().inset(-6).strip();
    chain.table->padding = {};
    popUp->scrollView = chain.view;
    popUp->grid = chain.table;
    popUp->chainItem = Template(BubbleItemFromChain::TEMPLATE);

    addBubbleOffer(*popUp, inside.plate(0xa8dcf8));
    addBubbleButtons(*popUp, buttons);
}

void BubbleItemFromChain::layOut(Ref<SceneObject> root)
{
    constexpr float side = 108, arrowSide = 26;
    const auto entry = root->addComponent<BubbleItemFromChain>();
    const Place tile = Place(SceneObject::create("Tile", root), {}).middle(side, side);
    entry->node = tile.parent->addComponent<UTweenable>();
    tile.picture(StockArt::inset(0xffedc8));
    entry->outline = tile.picture(StockArt::plate(0x7cc8f8))->object();
    entry->outline->setActive(false);
    entry->spriteViewer = ItemViewers::addTo(tile.inset(7));
    // The arrow hangs on the root and not on the tile, so a tween on the entry's node leaves it
    // still. It starts at the tile's right edge, 54 from the middle.
    entry->arrow = Place(root, {side / 2, -arrowSide / 2, arrowSide, arrowSide}).picture(StockArt::arrow())->object();
}

}
