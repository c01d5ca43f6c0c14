/*
 * Builds the objects of the coin prize pop-up and hands the widgets to the fields of the component
 * it adds to the root. The frame's inside is cut up step by step: first a foot for the claim
 * button and the purse, then a showcase on the left, and the rest becomes a plate for the texts. A
 * cut leaves the remainder to the next one, so changing the order of these lines moves the
 * widgets. The coin flight is put together last, because it joins parts made earlier.
 */
#include "economy/rewards/coins_quantity_auto_update.h"
#include "economy/spare/coins_fly_animation.h"
#include "engine/ui/panel.h"
#include "popups/spare/chest_coins_pop_up.h"
#include "shell/layouts/glyphs.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {

// The HUD lies under the dimming, so the letter has a counter of its own.
Ref<CoinsQuantityAutoUpdate> addLetterCounter(const CounterParts& parts, const Ref<SceneObject>& root)
{
    // The counter and its tween node sit on the icon's own object, while the amount label is
    // handed over from the purse.
    const auto counter = parts.icon->object()->addComponent<CoinsQuantityAutoUpdate>();
    counter->coinsLabel = parts.amount;
    counter->tweenNode = parts.icon->object()->addComponent<UTweenable>();
    // A tween manager already on the root is shared, so a second one is not added beside it.
    counter->tween = root->getOrAddComponent<UTweenManager>();
    return counter;
}

}

void ChestCoinsPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1160, 760}, _("Congratulations"));
    const auto popUp = root->addComponent<ChestCoinsPopUp>();
    // This must be filled before the main icon is made below, which takes the first entry, the
    // gift, as its picture.
    popUp->iconsList = {Icons::of(Icon::Gift), Icons::of(Icon::Chest), Icons::of(Icon::Parcel),
        Icons::of(Icon::Tournament), StockArt::emoji("🚜"), StockArt::emoji("💐"), StockArt::emoji("☕"),
        Icons::of(Icon::Orders)};

    Place inside = frame.inside;
    Place foot = inside.bottom(120, 24);
    popUp->claimButton = foot.middle(320, 120).button(_("Claim"));
    const CounterParts purse = foot.left(270).middle(250, 72).counter(Glyphs::coins);

    Place enclosed = Showcase::meadow.addTo(inside.left(380, 20));
    Place sum = enclosed.bottom(92);
    const auto coins = sum.left(104, 6).picture(Icons::of(Icon::Banknotes));
    popUp->coinsLabel = sum.label("", {60, CandyLabel::LabelColor::SceneLabelColor, TextAlign::Left});
    popUp->mainIcon = enclosed.middle(270, 270).picture(popUp->iconsList.front());
    popUp->mainIcon->object()->addComponent<Floating>();

    Place words = inside.plate(0xfffaf0).inset(40, 28);
    popUp->signitureText =
        words.bottom(56).label("", {34, CandyLabel::LabelColor::PopUpHighlightColor, TextAlign::Right});
    popUp->mainText = words.label("", {.size = 40, .align = TextAlign::Left});

    popUp->animationZone = SceneObject::create("Coins", root)->addComponent<Panel>();
    // This needs the zone, the purse's counter, the banknotes picture and the purse's icon, so it
    // has to follow them.
    popUp->coinsFlyAnimation = CoinsFlyAnimation::addTo(
        popUp->animationZone, addLetterCounter(purse, root), coins->object(), purse.icon->object());
}

}
