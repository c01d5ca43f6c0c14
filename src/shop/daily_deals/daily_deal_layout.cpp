/*
 * Builds the daily deal's row and the spot that shows one of its prizes. The spot's parts are tied
 * to shares of its background instead of fixed places, because the spots are resized by the number
 * of prizes. The row's parts are sorted into three states, and the row later switches between
 * these to show an ordinary deal, a last chance or an empty stock.
 */
#include "runtime/subjects/scene_context.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_deals/daily_deal_one_row.h"
#include "shop/daily_deals/prize_spot.h"
#include "shop/market/offer_card.h"
#include "shop/market/shown_prize.h"
#include "world/art/hud/shop_art.h"
#include "world/art/items/item_pictures.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/pointers/centered_timer.h"

namespace quarrytide {

namespace {
// Ties a part to shares of the background, from its lower left corner.
void anchorInSpot(const Ref<Widget>& part, const Ref<Widget>& background, const Rect& share)
{
    part->anchors.fill(background->object());
    part->anchors.left.relative = share.x;
    // The share holds a width and a height, while anchors want the far edges, hence the sums.
    part->anchors.right.relative = share.x + share.width;
    part->anchors.bottom.relative = share.y;
    part->anchors.top.relative = share.y + share.height;
}
}

void PrizeSpot::layOut(Ref<SceneObject> root)
{
    const auto spot = root->addComponent<PrizeSpot>();
    const Place whole = Place(root, {}).middle(180, 166);
    spot->background = whole.picture(StockArt::plate(Palette::cream));
    spot->spriteViewer = OfferCard::addItemViewer(whole);
    spot->quantity = whole.label("", {.size = 32, .color = CandyLabel::LabelColor::SceneLabelColor});
    // The picture spans 0.16 to 0.84 of the width and 0.3 to 0.96 of the height, which leaves the
    // lower part to the quantity.
    anchorInSpot(spot->spriteViewer->viewerWidget, spot->background, {0.16f, 0.3f, 0.68f, 0.66f});
    anchorInSpot(spot->quantity->uilabel(), spot->background, {0.04f, 0.08f, 0.92f, 0.3f});
    spot->chestInfoButton = OfferCard::addInfoButton(whole.middle(50, 50));
    // The sums come to 1.04 both ways, so the button sticks out a little past the upper right
    // corner.
    anchorInSpot(spot->chestInfoButton->object()->component<Widget>(), spot->background, {0.7f, 0.68f, 0.34f, 0.36f});
}

void DailyDealOneRow::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<DailyDealOneRow>();
    row->context = root->addComponent<RootSubjectContext>();
    row->prizeSpot = Template(PrizeSpot::TEMPLATE);
    // Currencies get their pictures from here when the prizes are shown. Items get theirs from the
    // board's rendering.
    row->spritesStorage.set(PaymentCurrency::Crystals, {.sprite = ShopArt::crystals(2)});
    row->spritesStorage.set(PaymentCurrency::Coins, {.sprite = ShopArt::banknotes(0)});
    // The day's number selects from this list, so its order is the order in which the heroes take
    // turns. It must not be empty, as front() is used below and the day is divided by its size.
    for (const char* hero : {"mayor-hero", "farmer-hero", "builder-hero", "doctor-hero", "fireman-hero",
             "designer-hero", "police-hero", "taxi-driver-hero"})
        row->heroesSprites.push_back(ItemPictures::icon(*ShownPrize::topLevelOf(hero)));

    // The hero takes the left of the card, and all else moves to the right.
    constexpr float heroWidth = 230;
    OfferCard card(root, Palette::red, 570);
    const auto title = card.addTitle(_("Daily Deal"));
    const auto lastChance = card.addTitle(_("Last Chance"));
    row->hero = Place(root, {-285, -190, 276, 300}).picture(row->heroesSprites.front());
    Place goods = card.picture.inset(-8, 0);
    // Called for its effect on goods, which loses 230 on the left. The hero is placed by
    // coordinates of its own.
    goods.left(heroWidth);
    // Taking 230 off the left moves the middle of the free space by half of that, 115. The timer
    // and the buttons are made from these areas further down, so the shift has to come first.
    card.footnote.area.x += heroWidth / 2;
    card.button.area.x += heroWidth / 2;

    row->table = goods.object("Prizes")->addComponent<Table>();
    row->table->pivot = Pivot::Center;
    row->table->columns = 2;
    const auto comeBack = goods.inset(16).label(_("A new deal comes tomorrow!"), {.size = 34});
    row->centeredTimer = CenteredTimer::addTo(card.footnote);
    row->buyButton = card.button.moneyButton();
    const auto soldOut = card.addUnavailableButton();

    // All three states use the same card body, each with a background of its own colour.
    const auto body = [&](unsigned color) { return StateLayoutNode(card.body).with(OfferCard::background(color)); };
    row->dealStyle = root->addComponent<StateLayout>();
    // The hero, the timer and the prize table are listed in no state. The row therefore empties
    // the table itself when it goes out of stock.
    row->dealStyle->add(DailyDealStyle::Default, {body(Palette::red), title, row->buyButton});
    row->dealStyle->add(DailyDealStyle::LastChance, {body(Palette::violet), lastChance, row->buyButton});
    row->dealStyle->add(DailyDealStyle::OutOfStock, {body(Palette::grey), title, comeBack, soldOut});
}

}
