/*
 * Builds the widgets of the collection book: its cards, rows and hero tiles, and the pop-up that
 * holds them. The pop-up, the rows and the heroes' tab refer to the repeated pieces by template
 * name, and addTemplates ties these names to the layOut functions. What is visible is mostly left
 * to StateLayouts, where a state lists the nodes it shows, so a part that no state lists is out of
 * their reach. Cutting a strip from a Place shrinks what remains of it, which makes the order of
 * those calls count.
 */
#include "board/model/items_list.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/grid.h"
#include "popups/discoveries/discoveries_hero_tab.h"
#include "popups/discoveries/discoveries_items_group.h"
#include "popups/discoveries/discoveries_piece.h"
#include "popups/discoveries/discoveries_pop_up.h"
#include "popups/discoveries/discoveries_tab.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/sale_art.h"
#include "world/art/items/item_pictures.h"
#include "world/board_view/item_viewers.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

namespace {

constexpr Vector2 bookSize{1400, 940};
// Six cells of 208 take 1248 of the row's 1288. A card of 180 leaves a gap of 28 to the next one,
// so the arrow of 48 between them overlaps both by 10.
constexpr float bookRowWidth = 1288, bookCellWidth = 208;
constexpr Vector2 bookCard{180, 256};
constexpr float heroTileHeight = 112, heroHeadSize = 116, heroCardScale = 0.94f;
constexpr unsigned pageColor = 0xecd0a0, unknownColor = 0xdcbe8c, goldColor = 0xffd964, metColor = 0xbfe4fa;

Ref<Sprite> addMark(const Ref<SceneObject>& parent, Vector2 centre, float side, const Own<Picture>& picture)
{
    const auto mark = HudPieces::at(parent, centre, {side, side}).picture(picture);
    mark->depth = 3; // It also lies above the next card.
    return mark;
}

Ref<SceneObject> addAttentionMark(const Ref<SceneObject>& parent, Vector2 centre)
{
    const auto mark = addMark(parent, centre, 42, HudArt::attention())->object();
    mark->setName("Attention");
    mark->setActive(false);
    return mark;
}

// ---- The card of an item --------------------------------------------------------------------------------------------

// The gift that hides a new item. All of its card is the button.
Ref<SceneObject> addGift(const Place& card, DiscoveriesPiece& piece)
{
    // The gift brings a gold plate of its own, because the card's plate isn't listed in the
    // waiting state.
    const auto plate = card.picture(StockArt::plate(goldColor));
    piece.rewardButton = HudPieces::makeButton(plate);
    plate->object()->setName("Reward");

    Place inside = Place::within(plate).inset(12, 16);
    const auto caption = inside.bottom(62).picture(StockArt::button(Palette::green));
    HudPieces::addEdgedText(HudPieces::at(caption->object(), {0, 6}, {112, 40}), _("Collect"), 28);
    inside.picture(StockArt::glow());
    const auto gift = Place(inside.object("Gift"), {}).middle(124, 124).picture(Icons::of(Icon::Gift));
    // Only the gift's picture carries the node, so an animation of it leaves the plate, the glow
    // and the caption still.
    piece.node = gift->object()->addComponent<UTweenable>();
    return plate->object();
}

Ref<SceneObject> addName(const Place& place, DiscoveriesPiece& piece)
{
    const Place line = Place::within(place.widget<Widget>("Name"));
    piece.nameLabel = line.label("", {.size = 26});
    piece.itemIcon = line.middle(42, 42).widget<Sprite>("Currency");
    return line.parent;
}

// Two layouts decide about this mark. pieceIconLayout picks the symbol from the item's use, and
// the card's tabsLayout shows the returned corner only in the Unlocked state. The corner is an
// object of its own, so that neither layout undoes what the other has switched.
Ref<SceneObject> addUseMarks(const Ref<SceneObject>& root, DiscoveriesPiece& piece)
{
    const auto corner = HudPieces::at(root, {-bookCard.x / 2 + 24, bookCard.y / 2 - 22}, {}).object("Use");
    const auto mark = addMark(corner, {}, 58, HudArt::medallion(Palette::cream));
    const auto showing = [&](const Own<Picture>& symbol) {
        return std::vector{StateLayoutNode(mark).with(HudArt::medallion(Palette::cream, symbol))};
    };
    piece.pieceIconLayout = root->addComponent<StateLayout>();
    piece.pieceIconLayout->add(DiscoveriesPieceState::None, {});
    piece.pieceIconLayout->add(DiscoveriesPieceState::Ruin, showing(Icons::of(Icon::Pickaxe)));
    piece.pieceIconLayout->add(DiscoveriesPieceState::Collect, showing(StockArt::emoji("👆")));
    piece.pieceIconLayout->add(DiscoveriesPieceState::CollectF, showing(Icons::of(Icon::Parcel)));
    piece.pieceIconLayout->add(DiscoveriesPieceState::CollectAF, showing(Icons::of(Icon::Ingredients)));
    return corner;
}

// A chain ends where nothing leads on, so the end needs no sign.
void addFollowers(const Ref<SceneObject>& root, DiscoveriesPiece& piece)
{
    // Half a cell from the card's middle is the border to the next cell: 208 / 2 is 104, which is
    // 14 units beyond the card's edge at 90.
    const Vector2 between{bookCellWidth / 2, 20};
    const auto arrow = addMark(root, between, 48, StockArt::arrow());
    // tabsLayout doesn't list these marks, so a locked card or a waiting gift can have them as
    // well.
    piece.lastPieceIconLayout = root->addComponent<StateLayout>();
    piece.lastPieceIconLayout->add(DiscoveriesLastPieceState::Arrow, {arrow});
    piece.lastPieceIconLayout->add(
        DiscoveriesLastPieceState::Basket, {addMark(root, between, 60, Icons::of(Icon::Ingredients))});
    piece.lastPieceIconLayout->add(DiscoveriesLastPieceState::Last, {});
    piece.lastPieceIconLayout->add(DiscoveriesLastPieceState::SpecialLast, {});
}

// ---- The heroes' tab ------------------------------------------------------------------------------------------------

// What lies behind a hero tells how well the player knows them.
struct HeroGrounds {
    Own<Picture> unknown, met, known;
};

// Serves both the tiles and the large picture, which differ in their grounds. The portrait and the
// shadow fill the same place, and a state shows at most one of them. Hide lists nothing, not even
// the plate, so that an empty place stays blank.
void addPortrait(const Ref<Sprite>& plate, const Place& face, const HeroGrounds& grounds, DiscoveriesHeroPiece& piece)
{
    piece.heroSprite = face.widget<Sprite>("Portrait");
    piece.heroSpriteBlur = face.widget<Sprite>("Shadow");
    piece.heroSpriteBlur->color = {0, 0, 0, 0.22f};

    const auto on = [&](const Own<Picture>& ground) { return StateLayoutNode(plate).with(ground); };
    piece.tabsLayout = piece.object()->addComponent<StateLayout>();
    piece.tabsLayout->add(DiscoveriesItemState::Locked, {on(grounds.unknown), piece.heroSpriteBlur});
    piece.tabsLayout->add(DiscoveriesItemState::WaitForUnlock, {on(grounds.met), piece.heroSprite});
    piece.tabsLayout->add(DiscoveriesItemState::HeroUnlockInProgress, {on(grounds.met), piece.heroSprite});
    piece.tabsLayout->add(DiscoveriesItemState::Unlocked, {on(grounds.known), piece.heroSprite});
    piece.tabsLayout->add(DiscoveriesItemState::Hide, {});
}

// Turns a list into one whose cells all have one size.
Ref<Grid> asGrid(const ListParts& list, Vector2 cell)
{
    const auto grid = list.table->object()->addComponent<Grid>();
    // Only the table component goes. Its object lives on with the grid, and two layouts on it
    // would both place the children. Callers must not use list.table after this.
    list.table->destroy();
    grid->cellWidth = cell.x;
    grid->cellHeight = cell.y;
    grid->pivot = Pivot::Center;
    list.view->contentPivot = Pivot::Center;
    list.view->panel()->clipSoftness = {};
    return grid;
}

Ref<DiscoveriesHeroTab> addHeroTab(const Place& place)
{
    Place page = Place::within(place.widget<Widget>("Heroes"));
    const auto tab = page.parent->addComponent<DiscoveriesHeroTab>();
    tab->discoveriesPieceHero = Template(DiscoveriesHeroPiece::TEMPLATE);
    tab->discoveriesPiece = Template(DiscoveriesPiece::TEMPLATE);

    const ListParts tiles = page.bottom(2 * heroTileHeight + 22, 4).list();
    tab->uiScrollViewHero = tiles.view;
    // Cells of 178 leave a selected tile room to grow. Its frame of 210 reaches 105 from the
    // middle of the cell, and the neighbour's tile of 140 begins at 108.
    tab->heroesGrid = asGrid(tiles, {178, heroTileHeight + 4});
    tab->heroesGrid->columns = DiscoveriesHeroTab::HERO_IN_LINE;

    Place hero = page.plate(pageColor);
    const auto window = hero.left(336, 12).inset(6).widget<Sprite>("Selected");
    tab->mainHeroInBackground = window->object()->addComponent<DiscoveriesHeroPiece>();
    Place portrait = Place::within(window).inset(0, 12);
    // The result isn't needed: the call only takes 44 units off the bottom, so that the hero
    // stands above the name's sign.
    portrait.bottom(44);
    addPortrait(window, portrait.middle(portrait.area.height, portrait.area.height),
        {StockArt::plate(unknownColor), SaleArt::plainStage(0x58b8f8, 0x8ccf4c),
            SaleArt::plainStage(0xffb43c, 0xe88c3c)},
        *tab->mainHeroInBackground);
    const Place name = Showcase::addSign(Place::within(window).inset(-4));
    tab->discoveriesHeroLineLabel = name.label("", {.size = 42, .color = CandyLabel::LabelColor::SceneLabelColor});
    tab->discoveriesHeroLineLabel->object()->setName("HeroName");

    // The text and the cards take the same place. DiscoveriesHeroTab keeps them apart by clearing
    // the one before it fills the other.
    tab->discoveriesHeroText = hero.inset(56, 24).label("", {.size = 42});
    const ListParts items = hero.inset(0, 12).strip();
    tab->uiScrollViewHeroItems = items.view;
    tab->heroItemsGrid = asGrid(items, {bookCellWidth, bookCard.y});
    tab->heroItemsGrid->object()->setLocalScale({heroCardScale, heroCardScale, 1});
    return tab;
}

// ---- The bar of tabs ------------------------------------------------------------------------------------------------

struct BookTab {
    DiscoveriesTabs tab;
    TranslationKey caption;
    const char* symbol; // The key of an item.
};

// No group of the catalogue stands on the animal factories' tab, so it has no button.
constexpr BookTab bookTabs[] = {
    {DiscoveriesTabs::Hero, _("Heroes"), "mayor-hero:1"},
    {DiscoveriesTabs::Building, _("Buildings"), "community-buildings:0"},
    {DiscoveriesTabs::Factory, _("Factories"), "chicken-animal-factory:6"},
    {DiscoveriesTabs::Crops, _("Crops"), "wheat-crops:4"},
    {DiscoveriesTabs::Sources, _("Sources"), "wood-source:3"},
    {DiscoveriesTabs::Chest, _("Chests"), "wood-chest:2"},
    {DiscoveriesTabs::SpecialItem, _("Special"), "tape-item:3"},
};

// Returns the highlight that marks the tab as the current one.
Ref<Sprite> addTabButton(const Place& place, const BookTab& row, DiscoveriesPopUp& popUp)
{
    const auto plate = place.picture(StockArt::plate());
    const auto tab = popUp.discoveriesTabs.emplace_back(plate->object()->addComponent<DiscoveriesTab>());
    tab->tab = row.tab;
    tab->tabButton = HudPieces::makeButton(plate);
    plate->object()->setName(enumName(row.tab) + "Tab");

    // The highlight comes after the plate and before the caption and the icon, so that it covers
    // the first and not the others.
    const auto highlight = Place::within(plate).picture(StockArt::plate(0x7cc4f4));
    Place inside = Place::within(plate).inset(12, 12);
    inside.bottom(32).label(row.caption, {.size = 26});
    // A new row in bookTabs needs the key of an existing item, because the item found here is
    // dereferenced at once.
    inside.middle(72, 72).picture(ItemPictures::icon(*ItemListBuilder::getItemBySerializationId(row.symbol)));
    tab->attentionIcon = addAttentionMark(plate->object(), {place.area.width / 2 - 22, place.area.height / 2 - 16});
    return highlight;
}

}

void DiscoveriesPiece::layOut(Ref<SceneObject> root)
{
    const auto piece = root->addComponent<DiscoveriesPiece>();
    piece->tween = root->addComponent<UTweenManager>();
    const Place card = Place(root, {}).middle(bookCard.x, bookCard.y);
    const auto plate = card.widget<Sprite>("Card");
    Place inside = card.inset(12, 16);
    const Place caption = inside.bottom(66).inset(1, 0);
    const auto name = addName(caption, *piece);
    const auto unknown = caption.label("?", {.size = 50});
    unknown->uilabel()->alpha = 0.45f;
    piece->itemSprite = ItemViewers::addTo(inside.middle(148, 148));
    const auto gift = addGift(card, *piece);
    const auto use = addUseMarks(root, *piece);
    addFollowers(root, *piece);
    piece->prizesViewer = CurrencyPrizesViewer::addTo(card);

    // The button's middle is 22 units inside the card's corner, so with 60 across it juts 8 over
    // the edges. tabsLayout doesn't list it, and a change of the item's state leaves it as it is.
    piece->infoButton = HudPieces::at(root, bookCard * 0.5f - Vector2{22, 22}, {60, 60}).roundButton(StockArt::info());
    piece->infoButton->object()->setName("Info");

    const auto on = [&](unsigned color) { return StateLayoutNode(plate).with(StockArt::plate(color)); };
    piece->tabsLayout = root->addComponent<StateLayout>();
    // A locked card still has its item's sprite, with a question mark in place of the name. The
    // two states that only the heroes' tab uses have no entry here.
    piece->tabsLayout->add(DiscoveriesItemState::Locked, {on(unknownColor), piece->itemSprite, unknown});
    piece->tabsLayout->add(DiscoveriesItemState::WaitForUnlock, {gift});
    piece->tabsLayout->add(DiscoveriesItemState::Unlocked, {on(Palette::cream), piece->itemSprite, name, use});
}

void DiscoveriesItemsGroup::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<DiscoveriesItemsGroup>();
    row->discoveriesPiece = Template(DiscoveriesPiece::TEMPLATE);
    const Place title(root, {-bookRowWidth / 2, -LINE_TEXT_HEIGH, bookRowWidth, LINE_TEXT_HEIGH});
    title.widget<Widget>("Title");
    row->label =
        HudPieces::at(root, {0, -48}, {bookRowWidth - 48, 56}).label("", {.size = 40, .align = TextAlign::Left});

    // The height is 0 until instantiateDiscoveries knows the number of cards. The pivot at the top
    // lets the ground grow down from the name's strip.
    row->uiWidget = HudPieces::at(root, {0, -LINE_TEXT_HEIGH}, {bookRowWidth, 0}).picture(StockArt::plate(pageColor));
    row->uiWidget->pivot = Pivot::Top;
    row->container = SceneObject::create("Cards", root)->addComponent<Grid>();
    row->container->columns = ITEMS_IN_LINE;
    row->container->cellWidth = bookCellWidth;
    row->container->cellHeight = ITEMS_CELL_HEIGH;
    // The grid starts from the middle of its first cell: x is -208 * 5 / 2 - 6, or -526, and y is
    // half a cell below the strip, at -230. A full line then runs from -630 to 618 in a row that
    // spans -644 to 644.
    row->container->object()->move(
        {-bookCellWidth * (ITEMS_IN_LINE - 1) / 2 - 6, -LINE_TEXT_HEIGH - ITEMS_CELL_HEIGH / 2.0f});
}

void DiscoveriesHeroPiece::layOut(Ref<SceneObject> root)
{
    const auto tile = root->addComponent<DiscoveriesHeroPiece>();
    const Place place = Place(root, {}).middle(baseSize, heroTileHeight);
    // The frame is made for the selected size: 210 by 122 leaves a rim of 5 around 200 by 112. It
    // is added before the plate, so that it lies behind it.
    tile->selectionFrame =
        place.middle(selectedSize + 10, heroTileHeight + 10).picture(StockArt::plate(Palette::blue))->object();
    tile->selectionFrame->setActive(false);

    const auto plate = place.picture(StockArt::plate());
    tile->heroUIWidget = plate;
    tile->heroButton = HudPieces::makeButton(plate);
    // changeHeroVisual changes the plate's width, and with this flag the area that takes taps
    // follows.
    plate->sizesCollider = true;
    addPortrait(plate, HudPieces::at(plate->object(), {}, {heroHeadSize, heroHeadSize}),
        {StockArt::plate(unknownColor), StockArt::plate(metColor), StockArt::plate(goldColor)}, *tile);
    for (const auto& portrait : {tile->heroSprite, tile->heroSpriteBlur}) {
        portrait->pivot = Pivot::Bottom; // A head that grows stays on the tile's rim.
        // The portrait starts at -51, which is 5 above the tile's lower edge at -56. With a size
        // of 116 it ends at 65, already 9 over the upper edge, and at a scale of 1.1 it ends near
        // 77.
        portrait->object()->move({0, 5 - heroTileHeight / 2});
    }
    tile->attentionHeroIcon = addAttentionMark(root, {54, 38});
}

void DiscoveriesPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, bookSize, _("Discoveries"));
    frame.leaveTopFree();
    Place inside = frame.inside;
    const auto popUp = root->addComponent<DiscoveriesPopUp>();
    popUp->discoveriesItemsGroup = Template(DiscoveriesItemsGroup::TEMPLATE);
    // The bar is cut off before the list and the heroes' tab are made, because both then fill the
    // same remaining place.
    const Place bar = inside.top(122, 4);

    const ListParts list = inside.list();
    // instantiateDiscoveries places the rows by the heights above them, so the table must not
    // arrange them too.
    list.table->destroy();
    popUp->scrollRectItemContainer = list.view->object()->find("Rows");
    popUp->uiScrollView = list.view;
    popUp->scrollTweenable = list.view->object()->addComponent<UTweenable>();
    popUp->tweenManager = root->getOrAddComponent<UTweenManager>();
    popUp->discoveriesHeroTab = addHeroTab(inside);

    const auto groups = list.view->object()->parent();
    popUp->tabsLayout = root->addComponent<StateLayout>();
    popUp->tabsLayout->add(DiscoveriesTabs::None, {});
    popUp->tabsLayout->add(DiscoveriesTabs::AnimalFactory, {groups});
    for (int i = 0; const BookTab& row : bookTabs) {
        const auto highlight = addTabButton(bar.column(i++, std::size(bookTabs), 4), row, *popUp);
        // The tabs other than Hero share the one list, so its rows have to be replaced when the
        // choice among them changes.
        const auto page = row.tab == DiscoveriesTabs::Hero ? popUp->discoveriesHeroTab->object() : groups;
        popUp->tabsLayout->add(row.tab, {highlight, page});
    }
    popUp->tabsLayout->rebuildCache(); // The first tab is shown while the pop-up is still being created.

    popUp->panelTutorial = SceneObject::create("Tutorial", root)->addComponent<Panel>();
    popUp->panelTutorial->object()->addComponent<PanelInFront>();
}

void DiscoveriesPopUp::addTemplates()
{
    // These names have to be registered before the first row, card or tile is instantiated.
    Template::add(DiscoveriesItemsGroup::TEMPLATE, &DiscoveriesItemsGroup::layOut);
    Template::add(DiscoveriesPiece::TEMPLATE, &DiscoveriesPiece::layOut);
    Template::add(DiscoveriesHeroPiece::TEMPLATE, &DiscoveriesHeroPiece::layOut);
}

}
