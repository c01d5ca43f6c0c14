/*
 * Lays out the offer of a worker: the portrait on the left, and on the right the headline, two
 * benefits and the hire button. Each helper cuts what it needs from the place it is given. The
 * button is built once for both offer styles, and the route later picks the style and writes the
 * caption and the price.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "popups/workers/workers_pop_up.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {
void addWorkerPortrait(WorkersPopUp& popUp, const Place& place)
{
    const Place card = Showcase::meadow.addTo(place);
    // Place(card) is a copy, so cutting the portrait from it leaves the card whole for the prize
    // viewer.
    popUp.workerSprite = Place(card).bottom(430).middle(430, 430).picture(Icons::of(Icon::Worker));
    Showcase::addSign(place.inset(2)).label("+1", {.size = 64, .color = CandyLabel::LabelColor::SceneLabelColor});
    popUp.prizeViewer = CurrencyPrizesViewer::addTo(card);
}

void addWorkerBenefit(Place place, Icon icon, TranslationKey text)
{
    place = place.plate().inset(10, -4);
    // The strip is as wide as the row is high, which gives the icon a square.
    place.left(place.area.height, 20).picture(Icons::of(icon));
    place.label(text, {.size = 36, .align = TextAlign::Left});
}

// The caption stands left of the price. Without a price it moves to the middle, and the button turns green.
void addHireButton(WorkersPopUp& popUp, const Place& place)
{
    const auto button = popUp.buyWorkerOffer = place.moneyButton();
    button->object()->setName("HireButton");
    button->object()->addComponent<Beckoning>();

    // The face is what the caption, the sprite and the price share: 540 - 56 = 484 wide, so 28
    // stays free at either end.
    Place face = Place(button->label->object()->parent(), {}).middle(place.area.width - 56, 76);
    popUp.buttonLabel = face.left(230, 12).label("", {.size = 44, .color = CandyLabel::LabelColor::SceneLabelColor});
    popUp.costSprite = face.left(68, 6).picture(Icons::of(Icon::RealMoney));
    // Moves the price's left side to where the sprite ends. The face counts from the button's
    // middle and the anchor from its left side, hence the half width. With 540: 28 for the margin,
    // 230 + 12 for the caption and 68 + 6 for the sprite put it at 344.
    button->label->anchors.left.offset = place.area.width / 2 + face.area.x;

    const StateLayoutNode caption = popUp.buttonLabel, body = button;
    popUp.offerStyles = popUp.object()->addComponent<StateLayout>();
    popUp.offerStyles->add(WorkersPopUp::OfferStyle::Paid, {body, caption, popUp.costSprite, button->label});
    popUp.offerStyles->add(
        WorkersPopUp::OfferStyle::Free, {body.with(StockArt::button(Palette::green)), caption.at({0, 0})});
}
}

void WorkersPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1200, 720}, _("Workers"));
    const auto popUp = root->addComponent<WorkersPopUp>();
    Place inside = frame.inside;
    // The portrait's column goes first, so that the strips cut below span only the space to its
    // right.
    addWorkerPortrait(*popUp, inside.left(420, 32));

    // The route replaces this text for the free and the limited offer but not for the normal one,
    // so it must stay true for that.
    popUp->infoLabel = inside.top(140, 12).label(
        _("Hire an extra worker for 7 days"), {.size = 48, .color = CandyLabel::LabelColor::PopUpHighlightColor});
    addHireButton(*popUp, inside.bottom(124, 20).middle(540, 124));
    // The benefits share the height that the headline and the button have left, so this has to
    // follow both cuts.
    const Place benefits = inside.inset(16, 0);
    addWorkerBenefit(benefits.row(0, 2, 8), Icon::Hammer, _("Build more at once"));
    addWorkerBenefit(benefits.row(1, 2, 8), Icon::Pickaxe, _("Clear the land sooner"));
}

}
