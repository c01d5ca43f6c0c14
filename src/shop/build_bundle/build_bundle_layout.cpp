/*
 * Builds the object trees of the royal bundle: its row in the shop, its two pop-ups and the chest
 * tile that they share. Each layOut works on the root it is given, and the pieces that change
 * later are stored in the component's fields for other code to fill. Both pop-ups get their
 * crystals and slots from BundleContents, whose tiles take their proportions from BundleTile.
 * Cutting a strip from a Place shrinks that Place, so the order of the cuts decides where things
 * land.
 */
#include "data/translations/translation.h"
#include "engine/ui/panel.h"
#include "popups/pieces/discount_badge.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "shop/build_bundle/build_bundle_main_pop_up.h"
#include "shop/build_bundle/build_bundle_manager.h"
#include "shop/build_bundle/build_bundle_one_chest_row.h"
#include "shop/build_bundle/bundle_chest_chosen_pop_up.h"
#include "shop/build_bundle/royal_bundle_one_row.h"
#include "shop/market/offer_card.h"
#include "shop/market/purchase_keywords.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/royal_bundle_art.h"
#include "world/art/hud/shop_art.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

namespace {
constexpr unsigned royalColor = 0x8a4cd8;
constexpr auto edgedText = CandyLabel::LabelColor::SceneLabelColor;
constexpr auto headingText = CandyLabel::LabelColor::PopUpHighlightColor;

// ---- Tiles ----------------------------------------------------------------------------------------------------------

// A tile has a picture with an amount at its foot, and a name below that. Its head stays free for a lesson's arrow.
struct BundleTile {
    Place name, picture, amount;

    explicit BundleTile(const Place& tile)
        : name(tile)
        , picture(tile.inset(12, 14))
        , amount(tile)
    {
        // On a tile 280 high the name takes 53.2 and the amount 58.8; then 19.6 is trimmed from
        // the picture's foot and 22.4 from its head. The amount is cut from a copy, so the picture
        // doesn't shrink for it and the two overlap by 58.8 - 19.6 = 39.2.
        name = picture.bottom(tile.area.height * 0.19f);
        amount = Place(picture).bottom(tile.area.height * 0.21f);
        picture.bottom(tile.area.height * 0.07f);
        picture.top(tile.area.height * 0.08f);
    }

    Ref<CandyLabel> addName(const LayoutText& text) const
    {
        return name.inset(2, 0).label(text, {.size = name.area.height * 0.46f});
    }
    Ref<CandyLabel> addAmount() const
    {
        // The label starts empty. The pop-up writes the amount once it knows the offer or the
        // chosen chest.
        const auto label = amount.label("", {.size = amount.area.height * 0.8f, .color = edgedText});
        label->object()->setName("Amount");
        return label;
    }
};

Ref<CandyLabel> addCrystalsTile(const Place& place)
{
    const auto plate = place.picture(StockArt::plate(0xc8e8fc));
    plate->object()->setName("Crystals");
    const BundleTile tile(Place::within(plate));
    tile.addName(_("Crystals"));
    tile.picture.picture(ShopArt::crystals(2));
    return tile.addAmount();
}

Ref<SceneObject> addEmptySlotSign(const BundleTile& tile)
{
    // The disc and the plus hang from one object, so a state can switch the whole sign as a single
    // node.
    const auto sign = tile.picture.object("Empty");
    const float side = tile.picture.area.height * 0.56f;
    const auto disc = Place(sign, {}).middle(side, side).picture(StockArt::roundButton(Palette::green));
    Place::within(disc).inset(side * 0.06f).picture(HudArt::plus())->object()->move({0, side * 0.03f});
    return sign;
}

// Registers which pieces belong to each state of a chest cell. It reads the viewer and both labels
// from the row, so they must have been set before the call.
void addChestStates(BuildBundleOneChestRow& row, const BundleTile& tile, const Ref<Sprite>& plate)
{
    const StateLayoutNode item = row.itemSpriteViewer, name = row.chestNameLabel, amount = row.chestAmountLabel;
    // Raised and sunken are the same plate with different pictures, so a change of state swaps the
    // background and leaves the button on it in place.
    const StateLayoutNode raised = StateLayoutNode(plate).with(StockArt::plate(0xfff0cc));
    const StateLayoutNode sunken = StateLayoutNode(plate).with(StockArt::inset(0xecd4a8));
    const StateLayoutNode tick = tile.picture.middle(104, 104).picture(StockArt::check());

    using enum BuildBundleChestCellState;
    row.layoutChestCell = row.object()->addComponent<StateLayout>();
    row.layoutChestCell->add(Hide, {});
    // "Add a chest" is a label of its own in the name's strip. The chest's name label can thus be
    // filled at any time without losing the invitation.
    row.layoutChestCell->add(AvailableForChoose, {sunken, addEmptySlotSign(tile), tile.addName(_("Add a chest"))});
    row.layoutChestCell->add(NotAvailableForChoose, {sunken, item, name, amount, tick});
    row.layoutChestCell->add(ShowChosenItem, {raised, item, name, amount});
    row.layoutChestCell->add(ShowIcon, {sunken, item, name});
    // An untouched tile is an empty slot. BuildBundleMainPopUp::initChests relies on this, as it
    // skips slots without a chest.
    row.layoutChestCell->setState(AvailableForChoose);
}

Ref<BuildBundleOneChestRow> layOutChestTile(const Ref<SceneObject>& root, Vector2 size)
{
    const auto row = root->addComponent<BuildBundleOneChestRow>();
    const Place whole = Place(root, {}).middle(size.x, size.y);
    // The marker reaches 12 beyond the plate on every side, so it shows as a rim around it: a tile
    // of 216 by 280 gets a marker of 240 by 304.
    row->selectionMarker = whole.inset(-12).picture(StockArt::plate(0x7cdc38))->object();
    row->selectionMarker->setName("Selection");

    const auto plate = whole.picture(StockArt::plate());
    plate->object()->setName("ChestButton");
    plate->object()->addComponent<Button>();
    row->chestButton = plate->object()->addComponent<GGButton>();
    row->chestButton->onClickSound = "SoundButtonClick";

    const BundleTile tile(Place::within(plate));
    // The shine has an object of its own, which is switched as a whole. Its square is as wide as
    // the tile, so it spreads past the sides of the picture's box.
    row->itemShine = tile.picture.object("Shine");
    Place(row->itemShine, {}).middle(size.x, size.x).shine(0xffd040);
    row->itemSpriteViewer = OfferCard::addItemViewer(tile.picture);
    row->chestNameLabel = tile.addName("");
    row->chestAmountLabel = tile.addAmount();
    addChestStates(*row, tile, plate);
    row->infoButton = OfferCard::addInfoButton(whole.inset(8).top(54).right(54));

    // Selection, shine and info button start hidden, and stay so until other code switches them
    // on.
    for (const auto& hidden : {row->selectionMarker, row->itemShine, row->infoButton->object()})
        hidden->setActive(false);
    return row;
}

// The crystals and the two slots, with plus signs between them.
struct BundleContents {
    Ref<CandyLabel> crystals;
    Ref<BuildBundleOneChestRow> first, second;

    BundleContents(const Place& place, float gap)
    {
        // The slots are built on fresh objects, and layOutChestTile needs to be told their size.
        // One column's width serves for both, since the three columns are equally wide.
        const Vector2 size{place.column(0, 3, gap).area.width, place.area.height};
        crystals = addCrystalsTile(place.column(0, 3, gap));
        first = layOutChestTile(place.column(1, 3, gap).object("FirstSlot"), size);
        second = layOutChestTile(place.column(2, 3, gap).object("SecondSlot"), size);
        for (const int slot : {1, 2}) {
            // A strip as wide as the gap is cut from the column's left edge and then moved left by
            // its own width, into the gap before that column. With columns of 200 and a gap of 76,
            // the second column starts at 276, and the strip moves from 276-352 to 200-276.
            Place between = place.column(slot, 3, gap).left(gap);
            between.area.x -= gap;
            between.label("+", {.size = gap, .color = headingText});
        }
    }
};

// ---- Other pieces ---------------------------------------------------------------------------------------------------

Ref<Panel> addTutorialPanel(const Ref<SceneObject>& root)
{
    const auto object = SceneObject::create("TutorialPanel", root);
    object->setActive(false);
    return object->addComponent<Panel>();
}
}

void BuildBundleOneChestRow::layOut(Ref<SceneObject> root)
{
    // A tile that stands alone has this fixed size; in a pop-up the size follows from the columns
    // of BundleContents.
    layOutChestTile(root, {216, 280});
}

void RoyalBundleOneRow::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<RoyalBundleOneRow>();
    const OfferCard card(root, royalColor);
    card.addTitle(_("Royal Bundle"));
    card.picture.picture(RoyalBundleArt::treasure());
    card.footnote.inset(6, 0).label(_("Pick your chests!"), {.size = 26}); // A lesson's arrow ends beside it.
    // The cuts are made on a copy, which leaves the card's picture area as it is. The badge is a
    // square of 92 that sticks out 22 to the left and 4 above.
    row->discountAmount = DiscountBadge::addTo(Place(card.picture).inset(-22, -4).top(92).left(92));
    // The label's parent is the badge itself, so hiding the container hides the text along with
    // its background.
    row->discountContainer = row->discountAmount->object()->parent();

    row->openButton = card.button.button(_("Open"), {.color = Palette::orange, .size = 40});
    // The locked plate takes the same place as the open button, and each state names just one of
    // them. The padlock and the level text lie within the plate and go with it.
    const auto plate = card.button.picture(StockArt::inset());
    Place locked = Place::within(plate).inset(12, 10);
    locked.left(56, 4).picture(Icons::of(Icon::Locked));
    locked.label(
        PurchaseKeywords::UNLOCK_AT_TITLE() + ' ' + std::to_string(BuildBundleManager::UNLOCK_LEVEL), {.size = 26});
    row->stateLayout = root->addComponent<StateLayout>();
    row->stateLayout->add(RoyalBundleOneRowStyle::Locked, {plate});
    row->stateLayout->add(RoyalBundleOneRowStyle::Unlocked, {row->openButton});
}

void BuildBundleMainPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1200, 800}, _("Royal Bundle"), royalColor);
    const auto popUp = root->addComponent<BuildBundleMainPopUp>();
    Place inside = frame.inside;
    inside.top(76, 16).inset(90, 0).label(
        _("Pick two kinds of chests and make your own bundle!"), {.size = 36, .color = headingText});

    // The button strip is cut off before the contents are placed, so the tiles get the height that
    // remains.
    const Place action = inside.bottom(124, 30).middle(400, 124);
    // Both buttons fill the same area. BuildBundleMainPopUp::initPrice activates exactly one of
    // them, depending on whether there is a gift.
    popUp->chooseButton = action.button(_("Choose"));
    popUp->buyButton = action.moneyButton();
    popUp->buyButton->object()->setName("BuyButton");
    for (const auto& button : {popUp->chooseButton, popUp->buyButton}) button->object()->addComponent<Beckoning>();

    const BundleContents contents(inside.inset(8, 0), 76);
    popUp->cristalAmountLabel = contents.crystals;
    popUp->slotsRowFirst = contents.first;
    popUp->slotsRowSecond = contents.second;

    // The badge is placed on the frame's holder instead of the inner area, so it can overhang the
    // corner by 20.
    popUp->discountAmount = DiscountBadge::addTo(Place::within(frame.holder->widget).inset(-20).top(176).left(176));
    popUp->discountContainer = popUp->discountAmount->object()->parent();
    popUp->tutorialPanel = addTutorialPanel(root);
}

void BundleChestChosenPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1340, 890}, _("Choose your chests"), royalColor);
    frame.leaveTopFree();
    const auto popUp = root->addComponent<BundleChestChosenPopUp>();
    Place inside = frame.inside;
    // The strip that is cut off here isn't used; it is only a margin of 14 at the top.
    inside.top(14);

    Place bundle = inside.top(290, 16);
    // The button's 320 and a gap of 40 leave the strip first, and BundleContents then divides the
    // rest into its columns.
    popUp->confirmButton = bundle.right(320, 40).middle(300, 120).button(_("Confirm"));
    const BundleContents contents(bundle.inset(8, 0), 68);
    popUp->crystalAmountLabel = contents.crystals;
    popUp->firstSlot.slot = contents.first;
    popUp->secondSlot.slot = contents.second;

    inside.top(64, 4).label(_("Tap a slot, then the chest that you want in it."), {.size = 32});
    // The shelf takes all the height that is left, so it has to be placed after the bundle and the
    // hint.
    const ListParts list = OfferCard::addShelf(inside);
    popUp->chestsScrollView = list.view;
    popUp->chestsPanel = list.view->panel();
    popUp->chestsTable = list.table;
    popUp->buildBundleOneChestRow = Template(BuildBundleOneChestRow::TEMPLATE);
    popUp->tutorialPanel = addTutorialPanel(root);
}

}
