/*
 * Builds the object trees of VIP's buy button, its two pop-ups and its card in the shop, and
 * stores the widgets in the fields that the logic uses later. Space is handed out by cutting: a
 * Place gives up a strip at one edge and keeps the rest, so the order of the calls decides where
 * things land. The perk tiles are common to both pop-ups and the card, and take their amounts from
 * VipManagerLogic, so the gains shown are the gains granted.
 */
#include "shell/widgets/backward_timer.h"
#include "shop/market/offer_card.h"
#include "shop/sale_widgets/sale_close_button.h"
#include "shop/sale_widgets/sale_frame.h"
#include "shop/vip/vip_buy_button.h"
#include "shop/vip/vip_duration_view_pop_up.h"
#include "shop/vip/vip_manager_logic.h"
#include "shop/vip/vip_offer_pop_up.h"
#include "shop/vip/vip_offer_row_piece.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/sale_art.h"

#include <algorithm>

namespace quarrytide {

namespace {

// The gain stands beside its icon, and what it is below them.
void addPerk(const Place& place, Icon icon, int amount, const LayoutText& text)
{
    Place tile = Place::within(place.picture(StockArt::plate(0xecdcfa))).inset(14, 14);
    // The text takes the lowest three tenths of the tile, and its size has a floor of 21: a place
    // 100 high would ask for 19 and gets 21, while one 200 high gets 38.
    tile.bottom(tile.area.height * 0.3f).label(text, {.size = std::max(21.0f, place.area.height * 0.19f)});
    // The strip is at most 2.3 times as wide as it is high, which keeps the icon and the number
    // together in a wide tile: 300 by 80 leaves a strip of 184 by 80.
    Place gain = tile.middle(std::min(tile.area.width, tile.area.height * 2.3f), tile.area.height);
    // Cuts a square off the left for the icon, so the label below gets only what remains.
    gain.left(gain.area.height, 8).picture(Icons::of(icon));
    gain.label('+' + std::to_string(amount),
        {place.area.height * 0.36f, CandyLabel::LabelColor::SceneLabelColor, TextAlign::Left});
}

void addPerks(const Place& energy, const Place& worker)
{
    addPerk(energy, Icon::Energy, VipManagerLogic::EXTRA_ENERGY, _("Maximum energy"));
    addPerk(worker, Icon::Worker, VipManagerLogic::EXTRA_WORKERS, _("Extra worker"));
}

}

Ref<VipBuyButton> VipBuyButton::addTo(const Place& place, const std::string& name)
{
    const auto whole = place.widget<Widget>(name);
    const auto widget = whole->object()->addComponent<VipBuyButton>();
    Place inside = Place::within(whole);
    widget->_durationLabel = inside.top(42).label("", {.size = 34});
    // Copied before the next cut. The button gives up 18 at the bottom, while the tag takes 44
    // from the same edge, so it covers the lowest 26 of the button's place.
    Place tagged = inside; // The tag hangs from the button's lower edge.
    inside.bottom(18);
    widget->_button = inside.moneyButton();
    widget->_button->object()->setName("BuyButton");

    const auto tag = tagged.bottom(44).inset(4, 0).picture(StockArt::plate(Palette::green));
    widget->_freeTrialTag = tag->object();
    Place face = Place::within(tag).inset(14, 6);
    // The cut strip is left empty, which keeps the text off the tag's lower edge.
    face.bottom(6);
    widget->_freeTrialLabel = face.label("", {.size = 20, .color = CandyLabel::LabelColor::SceneLabelColor});
    widget->_freeTrialLabel->uilabel()->style.outlineWidth = 2;
    return widget;
}

void VipOfferPopUp::layOut(Ref<SceneObject> root)
{
    SaleFrame frame(root, _("Become a VIP"), SaleArt::purple);
    const auto popUp = root->addComponent<VipOfferPopUp>();
    frame.addStage(SaleBackgroundState::PurpleScene, SaleArt::vip());

    // Three buttons need more room than one, so the column is divided anew.
    Place column = frame.button;
    column.area.height = frame.stage.area.height;
    // The places of the pitch, and further down of the countdown, are moved into the new column
    // before the calls that fill them.
    frame.pitch = column.top(56, 12);
    frame.addPitch(_("VIPs get more, on every island!"));
    const Place perks = column.top(204, 16);
    addPerks(perks.column(0, 2, 16), perks.column(1, 2, 16));
    frame.countdown = column.top(60, 10);
    popUp->offerTimer = frame.addCountdown(_("Offer ends in"));

    // The strips above take 56 + 12 + 204 + 16 + 60 + 10 = 358 of the height and this one takes
    // 104 + 8 = 112. The subscriptions get whatever is left, so they come last.
    popUp->adButton = column.bottom(104, 8).videoButton(_("Try for 30 minutes"));
    popUp->adButton->object()->setName("VideoButton");
    popUp->adButton->signalOnClick.AddListener(popUp, [popUp] { popUp->onRvClick(); });
    // One parent for both buy buttons, so that the state layout can switch them as a single entry.
    const auto subscriptions = column.widget<Widget>("Subscriptions");
    popUp->buyButton7Days = VipBuyButton::addTo(Place::within(subscriptions).column(0, 2), "Week");
    popUp->buyButton1Month = VipBuyButton::addTo(Place::within(subscriptions).column(1, 2), "Month");

    popUp->stateLayout = root->addComponent<StateLayout>();
    popUp->stateLayout->add(VipOfferPopUpStyle::Free, {popUp->adButton});
    popUp->stateLayout->add(VipOfferPopUpStyle::SevenDaysOneMonth, {popUp->adButton, subscriptions});
}

// Nothing is sold here, so the frame keeps its own division, and the place of its button goes to
// one that only carries a SaleCloseButton.
void VipDurationViewPopUp::layOut(Ref<SceneObject> root)
{
    const SaleFrame frame(root, _("You are a VIP!"), SaleArt::purple);
    const auto popUp = root->addComponent<VipDurationViewPopUp>();
    frame.addStage(SaleBackgroundState::PurpleScene, SaleArt::vip());
    frame.addPitch(_("VIPs get more, on every island!"));
    const Place perks = frame.goods.middle(frame.goods.area.width, 220);
    addPerks(perks.column(0, 2, 16), perks.column(1, 2, 16));
    popUp->timer = frame.addCountdown(_("Ends in"));
    frame.button.middle(360, 120).button(_("Continue"))->object()->addComponent<SaleCloseButton>();
}

void VipOfferRowPiece::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<VipOfferRowPiece>();
    const OfferCard card(root, SaleArt::purple, 480); // At this width a cut card shows that the shelf scrolls.
    card.addTitle(_("Become a VIP"));

    Place inside = Place::within(card.body).inset(22, 20);
    // Gives up the height of the card's head and 14 more, so that the cuts below start under the
    // title.
    inside.top(card.head.area.height + 14);
    const Place buttons = inside.bottom(152, 4);
    row->buyButton7Days = VipBuyButton::addTo(buttons.column(0, 2, 16), "Week");
    row->buyButton1Month = VipBuyButton::addTo(buttons.column(1, 2, 16), "Month");
    const Place perks = inside.right(226, 4);
    addPerks(perks.row(0, 2, 8), perks.row(1, 2, 8));
    // The art takes what the other cuts have left. The negative inset lets it reach past that on
    // every side: 200 by 100 becomes 228 by 116.
    inside.inset(-14, -8).picture(SaleArt::vip());
}

}
