/*
 * Builds the scenes of the four item help pop-ups. Each layOut adds its pop-up component to the
 * root, creates the widgets inside a PopUpFrame and stores them in the component's fields, which
 * init relies on later. Texts and pictures that depend on the item start out empty here, and the
 * pop-up fills them in. The two pop-ups that show one item leading to another share layOutFromTo.
 */
#include "popups/item_help/catch_balloon_pop_up.h"
#include "popups/item_help/factory_item_info_pop_up.h"
#include "popups/item_help/how_to_get_item_pop_up.h"
#include "popups/item_help/item_info_pop_up.h"
#include "popups/item_help/merge_item_sprite_viewer_animation.h"
#include "popups/item_help/tile_item_viewer.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "world/art/hud/icons.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {

// One item that leads to another: two squares in a showcase, with an arrow between them.
struct FromTo {
    Place from, to;
};

// The 84 in both column calls equals the size of the arrow between the squares, so change them
// together.
FromTo layOutFromTo(const Place& place, float fromSide, float toSide)
{
    const Place plate = Showcase::meadow.addTo(place).inset(20, 0);
    plate.middle(84, 84).picture(StockArt::arrow());
    const Place to = plate.column(1, 2, 84).middle(toSide, toSide);
    // The negative inset lets the glow reach 24 beyond the square on each side: 268 across for a
    // square of 220.
    to.inset(-24).picture(StockArt::glow(0xfff8d0));
    return {plate.column(0, 2, 84).middle(fromSide, fromSide), to};
}

Ref<Sprite> addItemIcon(const Place& place, const std::string& name)
{
    const auto icon = place.widget<Sprite>(name);
    // The picture arrives later, from initUIElementsData, so its proportions aren't known here and
    // the square must not stretch it.
    icon->fixedAspect = true;
    return icon;
}

}

void HowToGetItemPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {900, 760}, _("How to get"));
    Place inside = frame.inside;
    const auto popUp = root->addComponent<HowToGetItemPopUp>();
    // The order matters: the bottom and top strips are taken from the inside before the label
    // fills what remains.
    popUp->findButton = inside.bottom(120, 8).middle(340, 120).button(_("Find"));
    const FromTo items = layOutFromTo(inside.top(330, 8), 270, 220);
    popUp->itemParentIcon = addItemIcon(items.from, "Producer");
    popUp->itemIcon = addItemIcon(items.to, "Item");
    popUp->infoLabel = inside.label("", {.size = 42});
}

void CatchBalloonPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {900, 760}, _("Look up!"));
    Place inside = frame.inside;
    const auto popUp = root->addComponent<CatchBalloonPopUp>();
    popUp->okButton = inside.bottom(120, 8).middle(320, 120).button(_("OK"));

    const Place sky = inside.top(330, 8).plate(0xa8dcf8);
    // The middle balloon is bigger and is added last. From left to right the periods are 2.2, 2.6
    // and 3.0, so the three don't float in step.
    for (const int i : {0, 2, 1}) {
        const float side = i == 1 ? 270 : 170;
        const auto balloon = sky.column(i, 3).middle(side, side).picture(Icons::of(Icon::Balloon));
        balloon->object()->addComponent<Floating>()->every = 2.2f + 0.4f * static_cast<float>(i);
    }
    popUp->infoLabel = inside.label("", {.size = 42});
}

void ItemInfoPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {960, 860}, _("Info"));
    Place inside = frame.inside;
    const auto popUp = root->addComponent<ItemInfoPopUp>();
    popUp->closeButton = inside.bottom(120, 8).middle(320, 120).button(_("OK"));
    popUp->tileItemViewer = TileItemViewer::addTo(Showcase::meadow.addTo(inside.top(380, 8)));
    popUp->text = inside.inset(16, 8).label("", {.size = 40});
}

void FactoryItemInfoPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1040, 770}, _("Factory"));
    Place inside = frame.inside;
    const auto popUp = root->addComponent<FactoryItemInfoPopUp>();
    const FromTo items = layOutFromTo(inside.top(420, 12), 230, 360);
    const auto levels = ItemViewers::addTo(items.from);
    // The animation sits on the same object as the viewer that it drives. Without the link that
    // follows, its loop would end at once and no level would be shown.
    popUp->mergeItemSpriteViewer = levels->object()->addComponent<MergeItemSpriteViewerAnimation>();
    popUp->mergeItemSpriteViewer->spriteViewer = levels;
    popUp->factorySpriteViewer = ItemViewers::addTo(items.to);
    inside.label(
        _("Merge these items to build the factory. Once it stands, it keeps making things for you."), {.size = 38});
}

}
