/*
 * Builds the piggy bank's pop-up and hands it the widgets that it drives later. The frame is cut
 * into a row of buttons, the progress bar, the piggy on the left and the words beside it. Each cut
 * takes its room out of the place it is made from, so the order of the cuts shapes the result. At
 * the end, a state layout lists for each mode the parts that belong to it and the piggy's picture.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/piggy_bank/piggy_event_bar.h"
#include "shop/piggy_bank/piggy_event_goal.h"
#include "shop/piggy_bank/piggy_event_pop_up.h"
#include "shop/prize_info/prize_info_widget.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/shop_art.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

namespace {
constexpr unsigned piggyPink = 0xee6c9c, reachedGold = 0xffd45c, reachedMint = 0xcdeea8;
// PiggyEventBar reads the widths back from the sprites, so a change here moves the marks along
// with the bars.
constexpr float firstBarWidth = 720, secondBarWidth = 380, piggyBarHeight = 44;
constexpr TextLook amountLook{.size = 30, .color = CandyLabel::LabelColor::SceneLabelColor};

// ---- The bar ----

// A medallion on the bar, with its number of crystals below it.
struct BarMark {
    // All pieces lie around the root's origin, so PiggyEventBar can place the whole mark by moving
    // one object.
    BarMark(const Ref<SceneObject>& bar, const std::string& name, float size, const Own<Picture>& symbol)
        : goal(SceneObject::create(name, bar)->addComponent<PiggyEventGoal>())
    {
        const auto root = goal->object();
        // Centred on the mark, from -60 to 60. Its top edge is at -118 + 46 = -72, just below a
        // medallion of 140, which ends at -70.
        Place tag = Place::within(Place(root, {-60, -118, 120, 46}).picture(StockArt::darkPlate())).inset(10, 4);
        tag.left(34).picture(Icons::of(Icon::Crystals));
        goal->amount = tag.label("", amountLook);

        disc = Place(root, {}).middle(size, size).picture(HudArt::medallion(Palette::sand));
        // A size of 140 gives a margin of 22.4 on each side and leaves 95.2 for the symbol.
        Place::within(disc).inset(size * 0.16f).picture(symbol)->object()->move({0, 3});
        // The negative inset makes the room larger than the disc, so the tick juts out over the
        // corner by 6.
        tick = Place::within(disc).inset(-6).bottom(60).right(60).picture(StockArt::check());
        goal->eventGoalStateLayout = root->addComponent<StateLayout>();
        // These two states are enough for a bank goal. addSmallPrize adds ToClaim.
        goal->eventGoalStateLayout->add(EventGoalState::NotClaimed, {colored(0x9fd0f0)});
        goal->eventGoalStateLayout->add(EventGoalState::Claimed, {colored(reachedMint), tick});
    }
    StateLayoutNode colored(unsigned color) const { return StateLayoutNode(disc).with(HudArt::medallion(color)); }

    Ref<PiggyEventGoal> goal;
    Ref<Sprite> disc, tick;
};

Ref<PiggyEventGoal> addBankGoal(const Ref<SceneObject>& bar, const std::string& name, const Own<Picture>& heap)
{
    // The BarMark is only a building aid and ends here, while the goal stays in the scene.
    return BarMark(bar, name, 140, heap).goal;
}

Ref<PiggyEventGoal> addSmallPrize(const Ref<SceneObject>& bar, const std::string& name)
{
    const BarMark mark(bar, name, 124, Icons::of(Icon::Gift));
    const auto goal = mark.goal;
    const auto root = goal->object();
    // The button and the tween node both sit on the disc, so the button jumps with the prize. The
    // number hangs on the root and stays put.
    goal->button = HudPieces::makeButton(mark.disc);
    goal->tweenManager = root->addComponent<UTweenManager>();
    goal->node = mark.disc->object()->addComponent<UTweenable>();
    goal->prizesViewer = CurrencyPrizesViewer::addTo(Place(root, {}).middle(200, 200));
    // A point without a size, 168 above the mark's centre.
    goal->infoWidgetPlace = Place(root, {0, 168, 0, 0}).object("Info");

    const auto attention = Place::within(mark.disc).inset(-4).top(48).right(48).picture(HudArt::attention());
    goal->eventGoalStateLayout->add(EventGoalState::ToClaim, {mark.colored(reachedGold), attention});
    return goal;
}

void addPiggyBar(PiggyEventPopUp& popUp, Place place)
{
    place.right(40); // The last goal juts out over the bar's end.
    // The root shrinks to a point at the left end of the 1100 wide strip, halfway up. That makes x
    // = 0 the start of the first bar, as PiggyEventBar expects.
    const auto root = place.top(140).middle(firstBarWidth + secondBarWidth, 0).left(0).object("Progress");
    const auto bar = popUp.piggyEventBar = root->addComponent<PiggyEventBar>();
    // Starting at -22 with a height of 44, the bar is centred on the root, and so are the marks.
    bar->progressRunnerFirst = Place(root, {0, -piggyBarHeight / 2, firstBarWidth, piggyBarHeight}).bar(Palette::blue);
    bar->progressRunnerSecond =
        Place(root, {firstBarWidth, -piggyBarHeight / 2, secondBarWidth, piggyBarHeight}).bar(Palette::violet);
    bar->progressRunnerFirstUI2DSprite = bar->progressRunnerFirst->object()->component<Sprite>();
    bar->progressRunnerSecondUI2DSprite = bar->progressRunnerSecond->object()->component<Sprite>();

    bar->minGoal = addBankGoal(root, "MinGoal", ShopArt::crystals(1));
    bar->maxGoal = addBankGoal(root, "MaxGoal", ShopArt::crystals(4));
    // The order matters: these become freeGoal1 to freeGoal3, which PiggyEventBar places by the
    // prize indices 0 to 2.
    popUp.prizesPositions = {
        addSmallPrize(root, "Prize1"), addSmallPrize(root, "Prize2"), addSmallPrize(root, "Prize3")};
    bar->miniGoalTransform = bar->minGoal->object();
    bar->maxGoalTransform = bar->maxGoal->object();
    bar->freeGoal1 = popUp.prizesPositions[0]->object();
    bar->freeGoal2 = popUp.prizesPositions[1]->object();
    bar->freeGoal3 = popUp.prizesPositions[2]->object();
}

// ---- The bank and its offer ----

Ref<Sprite> addPiggy(PiggyEventPopUp& popUp, Place place)
{
    // From here on, the parts go into the room that the showcase returns.
    place = Showcase::rose.addTo(place);
    // Cuts from a copy, because the prizes viewer and the plate below still need the whole place.
    const auto piggy = Place(place).top(350).picture(ShopArt::piggyBank(0));
    piggy->object()->addComponent<Floating>();
    popUp.prizesViewer = CurrencyPrizesViewer::addTo(place);

    Place plate = Place::within(place.bottom(64).middle(220, 72).picture(StockArt::darkPlate())).inset(18, 6);
    plate.left(60).picture(Icons::of(Icon::Crystals));
    popUp.coinsLabel = plate.label("", {.size = 50, .color = amountLook.color});
    popUp.coinsLabel->object()->setName("Saved");
    // The modes swap this sprite's picture.
    return piggy;
}

// Returns the whole plate, so that a mode takes or leaves the icon and the time together.
Ref<SceneObject> addPiggyTimer(PiggyEventPopUp& popUp, const Place& place)
{
    const auto plate = place.middle(280, 60).picture(StockArt::darkPlate());
    Place room = Place::within(plate).inset(18, 6);
    room.left(46).picture(Icons::of(Icon::Timer));
    popUp.timerLabel = plate->object()->addComponent<BackwardTimer>();
    popUp.timerLabel->timerLabel = room.label("", {.size = 34, .color = amountLook.color});
    return plate->object();
}

// The cuts run from right to left. Of the 720, the button takes 320 and its gap 24, which leaves
// 376 for the goods plate.
Ref<SceneObject> addPiggyOffer(PiggyEventPopUp& popUp, const Place& place)
{
    const auto offer = place.middle(720, place.area.height).widget<Widget>("Offer");
    Place room = Place::within(offer);
    popUp.purchaseButton = room.right(320, 24).button(_("Buy"), {.color = Palette::orange});
    popUp.purchaseButton->object()->setName("Buy");

    Place goods = room.inset(0, 6).plate().inset(10, 0);
    // Aligned to the left, so that the number stays close to the crystal icon, which is cut next
    // and stands on its left.
    popUp.payoutLabel =
        goods.right(110, 6).label("", {.size = 52, .color = amountLook.color, .align = TextAlign::Left});
    popUp.payoutLabel->object()->setName("Payout");
    goods.right(72, 4).picture(Icons::of(Icon::Crystals));
    goods.label(_("You get"), {.size = 30});
    return offer->object();
}

// Each mode has a message of its own, and all of them fill the same place.
Ref<SceneObject> addPiggyMessage(const Place& place, TranslationKey headline, TranslationKey text)
{
    const auto message = place.widget<Widget>("Message");
    Place room = Place::within(message);
    room.top(76).label(headline, {.size = 52, .color = CandyLabel::LabelColor::PopUpHighlightColor});
    room.label(text, {.size = 36});
    return message->object();
}
}

void PiggyEventPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1340, 940}, _("Piggy Bank"), piggyPink);
    frame.leaveTopFree();
    const auto popUp = root->addComponent<PiggyEventPopUp>();
    popUp->prizeInfoWidgetPrefab = Template(PrizeInfoWidget::TEMPLATE);

    Place inside = frame.inside;
    // The buttons and the bar are cut first, so they get the full width. The piggy and the words
    // share what is left above them.
    const Place buttons = inside.bottom(120, 14);
    const Place bar = inside.bottom(180, 14);
    const auto piggy = addPiggy(*popUp, inside.left(480, 12));
    Place words = inside.inset(20, 24);
    // Has to be cut before the messages are made, because `say` puts them into what remains of
    // `words`.
    const auto timer = addPiggyTimer(*popUp, words.bottom(70, 10));
    // The offer and the OK button lie in the same row, so a mode must not list both.
    const auto offer = addPiggyOffer(*popUp, buttons);
    const auto ok = popUp->waitOkButton = buttons.middle(340, 120).button(_("OK"));
    addPiggyBar(*popUp, bar);

    using enum PiggyEventPopUpMode;
    // Pairs the one piggy sprite with another picture, so the modes need no sprites of their own.
    const auto filled = [&](int fill) { return StateLayoutNode(piggy).with(ShopArt::piggyBank(fill)); };
    const auto say = [&](TranslationKey headline, TranslationKey text) {
        return addPiggyMessage(words, headline, text);
    };
    const auto states = popUp->stateLayout = root->addComponent<StateLayout>();
    // Below the first goal there is nothing to buy, so this mode has only OK.
    states->add(InitialMode,
        {filled(0), timer, ok,
            say(_("Merge to fill it up!"),
                _("Your merges drop crystals into the piggy bank. The gifts on the way are free. Reach the first goal "
                  "and you can buy the crystals."))});
    states->add(CanBuyMode,
        {filled(1), timer, offer,
            say(_("Goal reached!"),
                _("Buy the first goal's crystals now, or fill the bank to the brim and get more for the same "
                  "price."))});
    states->add(FullMode,
        {filled(2), timer, offer,
            say(_("It's full!"), _("Not one more crystal fits in. Buy them all before the time runs out!"))});
    // Both last-chance modes leave out the timer, as the time has run out. This one has no offer
    // either, only the gifts.
    states->add(LastChancePrizeOnly,
        {filled(0), ok,
            say(_("Time's up!"),
                _("Here are the gifts that you have earned. The piggy bank will be back in a few days."))});
    // Uses the picture of CanBuyMode, even for a bank that was full.
    states->add(LastChance,
        {filled(1), offer,
            say(_("Last chance!"),
                _("The time is up, but you can still buy your crystals. They are gone once you close this window."))});
}

}
