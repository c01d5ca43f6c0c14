/*
 * Lays out the energy shop: the card of a purchase, the lottery ticket and the window that holds
 * them. Both cards start from the same OfferCard and then stack their alternative buttons in one
 * place, where a StateLayout picks what shows. The window refers to the cards as templates and
 * adapts its width whenever its table is repositioned.
 */
#include "engine/input/collider.h"
#include "engine/ui/panel.h"
#include "popups/energy/energy_purchase_row_piece.h"
#include "popups/energy/energy_purchases_pop_up.h"
#include "popups/energy/lottery_offer_widget.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "shop/market/offer_card.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/shop_art.h"
#include "world/pointers/centered_timer.h"

#include <algorithm>

namespace quarrytide {

namespace {
constexpr unsigned energyCardColor = 0x20b894;
constexpr int energyCardStep = OfferCard::WIDTH + 16; // From one card to the next.

// It lies on the face of the card's button.
Ref<CenteredTimer> addCardCountdown(const OfferCard& card)
{
    // This is a copy, so moving it to the bottom leaves the card's own button place as it was.
    Place face = card.button;
    face.bottom(12);
    return CenteredTimer::addTo(face.middle(190, 48));
}

// The window is laid out for four cards. With fewer it gives up their room, down to that of two.
void narrowForFewCards(const PopUpFrame& frame, const Ref<Sprite>& shelf, const Ref<EnergyPurchasesPopUp>& popUp)
{
    const auto close = frame.closeButton->object();
    const auto paper = frame.background;
    const auto ribbon = frame.title->object()->parent();
    const auto list = popUp->scrollView->object()->parent()->component<BoxCollider>();
    // The widths and the corner are captured as they are at layout time, for four cards. Each run
    // starts from them again, so repeated repositioning doesn't add up.
    const auto resize = [=, paperWidth = paper->width, shelfWidth = shelf->width, corner = close->localPosition()] {
        // Three cards give up one step of width and two give up two. None or one count as two, and
        // more than four as four, so the window doesn't grow beyond its layout.
        const int cards = std::clamp(static_cast<int>(popUp->instantiatedOffers.size()), 2, 4);
        const int spare = (4 - cards) * energyCardStep;
        const float ribbonScale = cards == 2 ? 0.72f : 1; // The narrowest paper is narrower than the ribbon.
        ribbon->setLocalScale({ribbonScale, ribbonScale, 1});
        paper->width = paperWidth - spare;
        shelf->width = shelfWidth - spare;
        // The collider follows the shelf, so the area that takes drags doesn't reach past the
        // narrowed window.
        list->size.x = static_cast<float>(shelf->width);
        // The paper shrinks on both sides of its centre, so the corner moves in by half of what is
        // spared.
        close->setLocalPosition(corner - Vector3{static_cast<float>(spare) / 2, 0, 0});
        // The window keeps the room of two cards, so a lone one is widened to fill more of it.
        const auto& rows = popUp->itemsTable->object()->children();
        if (rows.size() == 1) OfferCard::widen(rows.front(), energyCardStep / 2);
    };
    popUp->itemsTable->onReposition.AddListener(popUp, resize);
}
}

void EnergyPurchaseRowPiece::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<EnergyPurchaseRowPiece>();
    const OfferCard card(root, energyCardColor);
    row->itemName = card.addTitle();
    row->itemSprite = card.addItemViewer();
    row->itemAmount = card.addAmount();
    row->itemQuantityLeft = card.addQuantityLeft();
    row->attention = card.addAttention();

    row->banknotesButton = card.button.coinsButton();
    row->videoButton = card.button.button(_("Watch"), {.color = Palette::violet, .icon = "🎬", .size = 38});
    row->titleButton = card.button.button("");
    row->unavailableButton = card.addUnavailableButton();
    row->centeredTimer = addCardCountdown(card);
    row->timerContainer = row->centeredTimer->object();

    using enum RowPieceStyles;
    row->tabsLayout = root->addComponent<StateLayout>();
    // The loop runs after the buttons are made, because getButton() can hand out just what the row
    // holds by then. The countdown is in none of these states, so switching the style doesn't
    // touch it.
    for (const RowPieceStyles style : {Coins, Crystals, Ads, RealMoney, Unavailable, LockedByLevel})
        row->tabsLayout->add(style, {row->getButton(style)});
}

void LotteryOfferWidget::layOut(Ref<SceneObject> root)
{
    const auto ticket = root->addComponent<LotteryOfferWidget>();
    ticket->context = root->addComponent<RootSubjectContext>();
    const OfferCard card(root, Palette::violet);
    ticket->widgetNameLabel = card.addTitle();

    ticket->sprite = card.picture.inset(0, 20).picture(Icons::of(Icon::Gift));
    ticket->sprite->object()->addComponent<Floating>()->height = 5;
    ticket->rewardsAmountLabel = card.addAmount();
    const auto attention = card.addAttention();

    ticket->claimButton = card.button.button(_("Free"));
    // This timer and the caption below share the footnote, so no state may list both.
    ticket->timeLeftForCollection = CenteredTimer::addTo(card.footnote.middle(176, 40));
    const auto waitCaption = card.footnote.label(_("Next ticket in"), {.size = 26});
    // While the ticket reloads, a plain picture stands in for the button, so there is nothing to
    // press under the countdown.
    const auto waitPlate = card.button.picture(StockArt::button(Palette::grey));
    ticket->centeredTimer = addCardCountdown(card);

    using enum LotteryWidgetLayout;
    // Title, gift and amount are in no state and stay visible throughout. Ready and ReadyNoTimer
    // differ just in the time left to collect.
    ticket->widgetLayout = root->addComponent<StateLayout>();
    ticket->widgetLayout->add(Ready, {attention, ticket->claimButton, ticket->timeLeftForCollection});
    ticket->widgetLayout->add(ReadyNoTimer, {attention, ticket->claimButton});
    ticket->widgetLayout->add(Reloading, {waitCaption, waitPlate, ticket->centeredTimer});
}

void EnergyPurchasesPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1276, 680}, _("Energy"), energyCardColor);
    const auto popUp = root->addComponent<EnergyPurchasesPopUp>();
    const auto shelf = frame.inside.picture(ShopArt::shelf());
    const ListParts list = frame.inside.inset(12, 4).strip();
    list.view->panel()->clipSoftness = {}; // All rows fit, so none should fade at the ends.
    popUp->scrollView = list.view;
    popUp->itemsScroll = list.view->panel();
    popUp->itemsTable = list.table;
    popUp->energyPiece = Template(EnergyPurchaseRowPiece::TEMPLATE);
    popUp->lotteryOfferWidgetPrefab = Template(LotteryOfferWidget::TEMPLATE);
    popUp->prizesViewer = OfferCard::addFlightRow(frame.inside);
    // This comes last because it reads scrollView and itemsTable from the pop-up at once, and
    // takes the present widths of paper and shelf as those for four cards.
    narrowForFewCards(frame, shelf, popUp);
}

}
