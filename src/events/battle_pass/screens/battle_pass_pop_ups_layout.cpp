/*
 * Builds the widgets of four battle pass pop-ups: the explanation, the Golden Ticket, the buyout
 * offer and the additional prize of a stage. Each layOut adds its pop-up component to the root and
 * fills the fields that the pop-up's own code works with later. Room is handed out by cutting
 * pieces off a Place, so the order of the calls shapes the result: what is cut first lies at the
 * edge, and later pieces share the rest. Texts and prizes that depend on the pass stay empty here.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "events/battle_pass/screens/battle_pass_buyout_offer.h"
#include "events/battle_pass/screens/battle_pass_golden_ticket.h"
#include "events/battle_pass/screens/battle_pass_info.h"
#include "events/battle_pass/screens/battle_pass_theme.h"
#include "events/battle_pass/screens/stage_additional_prize_pop_up.h"
#include "popups/pieces/required_item.h"
#include "shell/layouts/glyphs.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/widgets/state_layout.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/battle_pass_art.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {
// A card of the explanation, with a picture above its text.
struct PassStepCard {
    explicit PassStepCard(const Place& place)
        : text(place.plate().inset(10))
        , picture(text.top(250, 8))
    {
    }

    // Members are initialised in the order of their declaration, and picture is cut out of text.
    // With the two swapped, picture would be cut from a Place that doesn't exist yet.
    Place text, picture;
};
}

void BattlePassInfo::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1240, 810}, _("How to play"), Palette::violet);
    const auto popUp = root->addComponent<BattlePassInfo>();
    Place inside = frame.inside;
    // The button takes its strip first, so that the three columns below divide only what is left
    // above it.
    popUp->accept = inside.bottom(116, 24).middle(360, 116).button(_("Got it!"));
    constexpr TextLook stepText{.size = 32};

    const PassStepCard earn(inside.column(0, 3));
    popUp->bpType = root->addComponent<StateLayout>();
    // All kinds share this first card. Each adds its poster and text as a state under its type,
    // and createPopUp picks one by setting that state. The other two cards are the same for every
    // kind.
    for (const BattlePassTheme& theme : BattlePassTheme::all())
        popUp->bpType->add(
            theme.type, {earn.picture.picture(theme.poster()), earn.text.label(theme.howToEarn, stepText)});

    const PassStepCard collect(inside.column(1, 3));
    collect.picture.picture(BattlePassArt::prizes());
    collect.text.label(_("Points fill the bar. Collect a prize at each stage before the time runs out."), stepText);

    const PassStepCard royal(inside.column(2, 3));
    royal.picture.picture(BattlePassArt::goldenTicket());
    royal.text.label(_("The Golden Ticket adds a royal prize to every stage."), stepText);
}

void BattlePassGoldenTicket::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1120, 860}, _("Golden Ticket"), Palette::violet);
    const auto popUp = root->addComponent<BattlePassGoldenTicket>();
    // The tween manager is looked up here and not added, so the root must have one by now. Keep
    // this below the frame.
    popUp->tween = root->component<UTweenManager>();

    Place inside = frame.inside;
    // The button and the label for owners fill the same strip. They don't clash, because init
    // turns on exactly one of them, depending on whether the royal track is active.
    const Place foot = inside.bottom(120, 22);
    popUp->buyButton = foot.middle(340, 120).crystalsButton();
    popUp->ownedLabel = foot.label(
        _("The Golden Ticket is yours!"), {.size = 44, .color = CandyLabel::LabelColor::PopUpHighlightColor});

    const ListParts rewards = inside.bottom(248, 10).plate(0xa678e4).strip();
    popUp->table = rewards.table;
    popUp->scrollView = rewards.view;
    popUp->scrollNode = rewards.view->object()->addComponent<UTweenable>();
    // The table stays empty here. addRow makes its rows from this template once the rewards are
    // known.
    popUp->rewardItem = Template(RequiredItem::TEMPLATE);

    const Place picture = inside.left(380, 20);
    picture.middle(380, 380).shine(0xffd860);
    picture.picture(BattlePassArt::goldenTicket())->object()->addComponent<Floating>();
    inside.inset(10, 30).label(
        _("Unlock the royal track and win a second prize at every stage, even at those you have already reached!"),
        {.size = 40});
}

void BattlePassBuyoutOffer::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1160, 780}, _("One more stage?"), Palette::violet);
    const auto popUp = root->addComponent<BattlePassBuyoutOffer>();

    Place inside = frame.inside;
    Showcase::violet.addTo(inside.left(420, 32)).middle(480, 480).picture(HeroPortraits::figure(HeroType::Mayor));
    popUp->buyButton = inside.bottom(120, 26).middle(340, 120).crystalsButton();
    const Place tray = inside.bottom(270, 10);
    // The plate starts at the size of the tray, and init then sets its width to fit one or two
    // tracks of rewards. The viewer lies on the same tray.
    popUp->contentBackground = tray.picture(StockArt::plate());
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(tray);
    inside.label(_("Time is up! Finish the next stage now, and its prizes are yours."), {.size = 38});
}

// Nothing here takes a tap, so every tap reaches the dimming behind it.
void StageAdditionalPrizePopUp::layOut(Ref<SceneObject> root)
{
    constexpr auto onDimming = CandyLabel::LabelColor::SceneLabelColor;
    const auto holder = PopUpFrame::addHolder(root, {900, 800});
    holder->forceFadeIn = true;
    const auto popUp = root->addComponent<StageAdditionalPrizePopUp>();
    // As with the ticket, the tween manager is looked up and must already be on the root, here
    // after addHolder.
    popUp->manager = root->component<UTweenManager>();

    Place inside = Place::within(holder->widget);
    // Title, progress and hint are cut off before the glow, the rays and the prizes, which are
    // then centred in the room between them.
    const Place title = inside.top(124, 8), progress = inside.top(64), hint = inside.bottom(64);
    popUp->backgroundNode =
        inside.middle(620, 620).picture(StockArt::glow(0xfff0a0))->object()->addComponent<UTweenable>();
    popUp->rotateNode = inside.middle(780, 780).picture(StockArt::rays())->object()->addComponent<UTweenable>();
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(inside.middle(480, 220));
    // The enlargement goes beyond the reserved place: 480 by 220 comes out as 816 by 374.
    popUp->prizesViewer->object()->setLocalScale({1.7f, 1.7f, 1});

    const auto ribbon = title.middle(780, 124).picture(StockArt::titleBar(Palette::violet));
    popUp->stageLabel = Place::within(ribbon).inset(88, 16).label("", {.size = 60, .color = onDimming});
    popUp->stageLabel->object()->move({0, 11});

    const CounterParts stages = progress.middle(420, 64).counter(Glyphs::battlePass);
    stages.icon->picture = Icons::of(Icon::BattlePassPoint);
    popUp->progress = stages.amount;
    hint.label(_("Tap to collect"), {.size = 42, .color = onDimming});
}

}
