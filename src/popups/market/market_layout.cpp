/*
 * Lays out the market window and the row that shows one of its offers. MarketPopUp::layOut() keeps
 * templates for the kinds of row, then cuts its space into the refresh line, the tabs and the
 * shelf between them, and each helper stores the widgets it makes in the pop-up's fields. Both the
 * window and the row switch their look through a StateLayout: the window by the selected tab, the
 * row by the style of its offer.
 */
#include "engine/input/collider.h"
#include "engine/ui/panel.h"
#include "popups/market/market_pop_up.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/build_bundle/royal_bundle_one_row.h"
#include "shop/bundles/shop_bundle_one_row.h"
#include "shop/daily_deals/daily_deal_one_row.h"
#include "shop/daily_video/daily_video_one_row.h"
#include "shop/market/offer_card.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/shop_art.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

namespace {
// What sets one tab apart. The pointer to a member names the field of MarketPopUp that receives
// the tab's button, so one loop can build them all.
struct MarketTabLook {
    ItemsTabs tab;
    Ref<GGButton> MarketPopUp::* button;
    Icon icon;
};

// The tabs stand in the window in this order. A new tab needs a row here, a button field in
// MarketPopUp and a caption in ItemTabsTranslation.
constexpr MarketTabLook marketTabs[] = {
    {ItemsTabs::Banknotes, &MarketPopUp::banknotesButton, Icon::Banknotes},
    {ItemsTabs::Ingredients, &MarketPopUp::ingredientsButton, Icon::Ingredients},
    {ItemsTabs::Chest, &MarketPopUp::chestButton, Icon::Chest},
    {ItemsTabs::Special, &MarketPopUp::specialButton, Icon::Gift},
    {ItemsTabs::Bundles, &MarketPopUp::bundlesButton, Icon::Crystals},
};

// Returns what the tab shows only while it is selected.
Ref<Sprite> addMarketTab(MarketPopUp& popUp, const Place& place, const MarketTabLook& look)
{
    // The body wears the unselected look all the time. The selected look is laid over it, and the
    // icon and caption are added after both, so that they serve either state.
    const auto body = place.picture(ShopArt::tab(false));
    popUp.*look.button = HudPieces::makeButton(body);
    body->object()->setName(enumName(look.tab) + "Tab");
    // makeButton() has put the Button on the body. A pressed scale of 1 keeps the tab from
    // changing size under a finger.
    body->object()->component<Button>()->pressedScale = 1;

    Place face = Place::within(body);
    const auto selected = face.picture(ShopArt::tab(true));
    face = face.inset(12, 8);
    // Cuts 8 off the top and leaves it empty, which lowers the icon and the caption.
    face.top(8);
    face.left(50, 6).picture(Icons::of(look.icon));
    face.label(ItemTabsTranslation::getTranslation(look.tab), {.size = 30});
    if (look.tab == ItemsTabs::Special) {
        // Measured from the middle of the tab: one of 300 by 88 puts the mark at 130, 34, a little
        // inside its corner.
        const Vector2 corner{place.area.width / 2 - 20, place.area.height / 2 - 10};
        const auto mark = HudPieces::at(body->object(), corner, {52, 52}).picture(HudArt::attention())->object();
        mark->setName("Attention");
        mark->addComponent<Beckoning>()->by = 0.18f;
        popUp.attentionsContainer.set(look.tab, mark);
    }
    return selected;
}

void addMarketTabs(MarketPopUp& popUp, const Place& place)
{
    popUp.tabsLayout = popUp.object()->addComponent<StateLayout>();
    for (int index = 0; const MarketTabLook& look : marketTabs) {
        // The column count comes from the table, so the tabs share the width evenly however many
        // there are.
        const Place column = place.column(index++, std::size(marketTabs), 8);
        popUp.tabsLayout->add(look.tab, {addMarketTab(popUp, column, look)});
    }
}

void addMarketShelf(MarketPopUp& popUp, const Place& place)
{
    const ListParts list = OfferCard::addShelf(place);
    popUp.uiScrollView = list.view;
    popUp.itemsScroll = list.view->panel();
    popUp.itemsGrid = list.table;
    // The collider is sought on the direct parent of the list's view, so nothing may be put
    // between the two.
    popUp.scrollViewCollider = list.view->object()->parent()->component<BoxCollider>();
    popUp.scrollNode = list.view->object()->addComponent<UTweenable>();
    popUp.prizesViewer = OfferCard::addFlightRow(place);
}

void addMarketRefresh(MarketPopUp& popUp, const Place& place)
{
    Place line = place.middle(1200, place.area.height);
    line.left(380, 10).label(_("New stock in"), {.size = 34, .align = TextAlign::Right});
    line.left(56, 6).picture(Icons::of(Icon::Timer));
    // Starts empty. The timer below is given this label to write the time into.
    const auto time = line.left(190).label(
        "", {.size = 38, .color = CandyLabel::LabelColor::PopUpHighlightColor, .align = TextAlign::Left});
    time->object()->setName("RefreshTime");
    popUp.refreshTimer = time->object()->addComponent<BackwardTimer>();
    popUp.refreshTimer->timerLabel = time;

    popUp.refreshButton = line.right(190, 14).crystalsButton();
    popUp.refreshButton->object()->setName("RefreshButton");
    popUp.refreshButton->setCoinsQuantity(MarketPopUp::REFRESH_COST);
    // Comes last, as it fills what the cuts from the left and the right have left over.
    line.label(_("Refresh now"), {.size = 34, .align = TextAlign::Right});
}
}

void MarketPopUp::layOut(Ref<SceneObject> root)
{
    // The window leaves the counters at the top of the screen in sight.
    const PopUpFrame frame(root, {std::min(1720.0f, UiScreen::width() - 30), 850}, _("Market"), Palette::red);
    frame.leaveTopFree();
    const auto popUp = root->addComponent<MarketPopUp>();
    popUp->manager = root->component<UTweenManager>();
    popUp->marketPiece = Template(MarketRowPiece::TEMPLATE);
    popUp->dailyVideoOneRow = Template(DailyVideoOneRow::TEMPLATE);
    popUp->shopBundleOneRow = Template(ShopBundleOneRow::TEMPLATE);
    popUp->dailyDealOneRow = Template(DailyDealOneRow::TEMPLATE);
    popUp->royalBundleOneRow = Template(RoyalBundleOneRow::TEMPLATE);

    Place inside = frame.inside.inset(-8, -6);
    // The refresh line and the tabs must be cut off before the shelf is added, since the shelf
    // takes all that remains.
    addMarketRefresh(*popUp, inside.bottom(88, 6));
    const Place tabs = inside.top(88, -4).inset(16, 0);
    addMarketShelf(*popUp, inside);
    // The tabs were cut with a gap of -4, so the shelf reaches a little way under them. They are
    // added after it to lie on top.
    addMarketTabs(*popUp, tabs);
}

void MarketRowPiece::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<MarketRowPiece>();
    const OfferCard card(root, Palette::green);
    row->itemName = card.addTitle();
    row->itemSprite = card.addItemViewer();
    // A picture for the start, until the row is given an item.
    row->itemSprite->sprite->picture = ShopArt::lockedGoods();
    row->itemSprite->sprite->setSize(150, 150);
    row->itemAmount = card.addAmount();
    row->itemQuantityLeft = card.addQuantityLeft();
    row->itemAmountWithoutStock = card.addAmountBelow();
    row->infoButton = card.addInfoButton();
    row->attention = card.addAttention();

    // These buttons share one place on the card, and the layout of states below picks the one to
    // show. A button left out of those states would lie over the others.
    row->banknotesButton = card.button.coinsButton();
    row->goldButton = card.button.crystalsButton();
    row->videoButton = card.button.button(_("Watch"), {.color = Palette::violet, .icon = "🎬", .size = 38});
    row->titleButton = card.button.moneyButton();
    row->unavailableButton = card.addUnavailableButton();
    row->lockedButton = card.button.button("", {.color = Palette::grey});
    // Laid within the button's background, so that the text comes and goes with the button.
    row->lockedTitle = Place::within(row->lockedButton->background)
                           .inset(20, 14)
                           .label("", {.size = 26, .color = CandyLabel::LabelColor::SceneLabelColor});
    row->lockedTitle->object()->move({0, 7});

    using enum RowPieceStyles;
    // Each style pairs a button with the colour of the card. Unavailable and LockedByLevel are
    // both grey and differ by their button.
    constexpr std::pair<RowPieceStyles, unsigned> colors[] = {{Coins, Palette::green}, {Crystals, Palette::blue},
        {Ads, Palette::violet}, {RealMoney, Palette::orange}, {Unavailable, Palette::grey},
        {LockedByLevel, Palette::grey}};
    row->tabsLayout = root->addComponent<StateLayout>();
    for (const auto& [style, color] : colors) {
        // The card's body belongs to every state and just changes its background, while the button
        // belongs to its own style. The button fields must be set before getButton() is asked for
        // them.
        const StateLayoutNode body = StateLayoutNode(card.body).with(OfferCard::background(color));
        row->tabsLayout->add(style, {row->getButton(style), body});
    }
}

}
