/*
 * Builds the icon templates and the HUD column that shows them. One table gives each template its
 * id, colour and picture, and a single function lays all of them out, so the icons differ only in
 * these. addTemplates() registers the templates and templates() lists them under the same ids.
 * addTo() builds the scrolling window, the table for the icons and the arrows; the icons
 * themselves come later, when the list view updates.
 */
#include "engine/input/collider.h"
#include "engine/ui/panel.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/icon_storages.h"
#include "shop/sale_icons/sale_icon.h"
#include "shop/sale_icons/sale_icon_animation.h"
#include "shop/sale_icons/sale_icons_list_view.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/offer_art.h"
#include "world/art/hud/sale_art.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

namespace {

// The column relies on this size too: its height is the scroll view's row and wheel step, and
// twice the height is the window.
constexpr Vector2 saleIconSize{128, 152};

struct SaleIconLook {
    const char* id;
    unsigned color;
    // A function instead of a finished picture, so that the table can be constexpr and each layout
    // gets its picture when it is built.
    Own<Picture> (*picture)();
};

// A sale with a new icon needs a row here, whose id equals its getSaleButtonPrefabId(). The ids
// have to differ from each other.
constexpr SaleIconLook saleIconLooks[] = {
    {"NewStarterPack", Palette::blue, &SaleArt::starterPack},
    {"SuperStarterPack", SaleArt::burgundy, &SaleArt::superStarterPack},
    {"UltimateValueDeal", Palette::green, &SaleArt::ultimateValueDeal},
    {"VipOffer", SaleArt::purple, &SaleArt::vip},
    {"HeroBoostOffer", 0x4a72e0, &OfferArt::icon<OfferHeap::HeroBoost>},
    {"EnergyFlash", 0x22b0b8, &OfferArt::icon<OfferHeap::EnergyFlash>},
    {"HarvestSeasonOffer", 0xe89a28, &OfferArt::icon<OfferHeap::HarvestSeason>},
    {"CrownOffer", SaleArt::purple, &OfferArt::icon<OfferHeap::Crowns>},
    {"WorkerRushOffer", 0xe86838, &OfferArt::icon<OfferHeap::WorkerRush>},
    {"HappyWeekendOffer", 0x38a8e8, &OfferArt::icon<OfferHeap::HappyWeekend>},
    {"WeekendTournamentOffer", SaleArt::burgundy, &OfferArt::icon<OfferHeap::Tournament>},
};

// Only the face moves. The button and the countdown lie outside it, so the tap area and the text
// stay still during a jump.
void addJump(SaleIcon& icon, const Ref<SceneObject>& face)
{
    SaleIconAnimation& jump = *(icon.iconAnimation = icon.object()->addComponent<SaleIconAnimation>());
    jump.manager = icon.object()->addComponent<UTweenManager>();
    jump.node = face->addComponent<UTweenable>();
    // Taken from the face's present place, so the face has to be laid out before this call.
    jump.startPoint = face->localPosition();
    // The face is 120 high and reaches 60 above the middle. Raised by 16 it reaches 76, which is
    // just the upper edge of the 152 high icon.
    jump.jumpPoint = jump.startPoint + Vector2{0, 16};
    jump.jumpDuration = 0.14f;
    // Wider and lower at once, so it looks pressed: 120 by 120 becomes about 130 by 103.
    jump.beforeJumpSquashScale = {1.08f, 0.86f};
    jump.beforeJumpSquashDuration = 0.12f;
    jump.squashScaleIn = {1.1f, 0.88f};
    jump.squashScaleDuration = 0.08f;
}

void layOutSaleIcon(const Ref<SceneObject>& root, const SaleIconLook& look)
{
    const auto icon = root->addComponent<SaleIcon>();
    const auto whole = HudPieces::at(root, {}, saleIconSize).widget<Widget>("Button"); // It has room for the jump.
    // The tap area is the whole icon, so a tap on the countdown counts as well.
    whole->ensureCollider();
    whole->object()->addComponent<Button>();
    icon->button = whole->object()->addComponent<GGButton>();
    icon->button->onClickSound = "SoundButtonClick";

    const auto face = HudPieces::at(whole->object(), {0, 0}, {120, 120}).picture(HudArt::medallion(look.color));
    HudPieces::at(face->object(), {0, 6}, {104, 104}).picture(look.picture());
    addJump(*icon, face->object());

    icon->timerScript = root->addComponent<BackwardTimer>();
    // The caption reaches from -75 to -37 and so overlaps the lower edge of the face, which lies
    // at -60.
    icon->timerScript->timerLabel = HudPieces::addCaption(HudPieces::at(whole->object(), {0, -56}, {128, 38}), "");
}

void addSalesArrow(const Ref<SceneObject>& arrows, float y, float turned)
{
    const auto disc = HudPieces::at(arrows, {0, y}, {42, 42}).picture(StockArt::roundButton(Palette::blue));
    const auto arrow = Place::within(disc).inset(10).picture(StockArt::arrow());
    // Only the arrow is turned, not its disc, so one picture serves for both directions.
    arrow->object()->setLocalRotation({0, 0, turned});
}

}

void SaleIcon::addTemplates()
{
    // Capturing look by reference works because it refers to an element of the constant table,
    // which lives as long as the program. A local table would leave the stored function with a
    // dangling reference.
    for (const SaleIconLook& look : saleIconLooks)
        Template::add(look.id, [&look](Ref<SceneObject> root) { layOutSaleIcon(root, look); });
}

PrefabStorage SaleIcon::templates()
{
    PrefabStorage storage;
    for (const SaleIconLook& look : saleIconLooks) storage.prefabs.push_back({look.id, Template(look.id)});
    return storage;
}

// The window shows two whole icons. With a third one come the arrows, which show that there is more. The column takes
// drags and the wheel between them, too.
Ref<SaleIconsListView> SaleIconsListView::addTo(const Ref<SceneObject>& hud)
{
    constexpr float arrowRoom = 44, windowHeight = 2 * saleIconSize.y;
    const Vector2 size = HudPlaces::size(HudPlace::Sales);
    // Everything hangs from the top: an arrow's strip of 44, the window of 304, and another strip.
    // If the place were 500 high, the upper arrow would be at 228, the window's middle at 250 - 44
    // - 152 = 54 and the lower arrow at 228 - 304 - 44 = -120. The place needs a height of at
    // least 392 to hold them all.
    const float upperArrow = (size.y - arrowRoom) / 2, windowMiddle = size.y / 2 - arrowRoom - windowHeight / 2;
    const auto root = HudPieces::addWidget(hud, HudPlace::Sales);
    const auto column = root->addComponent<SaleIconsListView>();

    const auto window = SceneObject::create("Window", root);
    window->move({0, windowMiddle});
    column->salesPanel = window->addComponent<Panel>();
    column->salesPanel->clips = true;
    // The clip is 12 wider than the column. On landing, a face grows to 120 * 1.1 = 132, which is
    // wider than its icon.
    column->salesPanel->clipSize = {size.x + 12, windowHeight};
    column->saleScrollView = window->addComponent<ScrollView>();
    column->saleScrollView->contentPivot = Pivot::Top;
    // One step of the wheel moves the column by exactly one icon.
    column->saleScrollView->rowHeight = column->saleScrollView->wheelStep = saleIconSize.y;
    column->saleScrollView->automaticBounds = false; // A jumping icon must not move the others.
    column->saleTable = SceneObject::create("Icons", window)->addComponent<Table>();
    column->saleTable->columns = 1;
    column->saleTable->pivot = Pivot::Top;

    column->arrowsContainer = SceneObject::create("Arrows", root);
    addSalesArrow(column->arrowsContainer, upperArrow, 90);
    addSalesArrow(column->arrowsContainer, upperArrow - windowHeight - arrowRoom, 270);
    column->arrowsContainer->addComponent<DragScroll>()->view = column->saleScrollView;
    const auto ground = column->arrowsContainer->addComponent<BoxCollider>();
    // The collider covers the window and both arrow strips, 304 + 88 = 392, around the window's
    // middle.
    ground->size = {size.x, windowHeight + 2 * arrowRoom};
    ground->offset = {0, windowMiddle};
    // Hidden until updateSaleButtons() has more than two entries; the collider on the same object
    // goes with it.
    column->arrowsContainer->setActive(false);
    return column;
}

}
