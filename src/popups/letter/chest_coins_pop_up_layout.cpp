/*
 * Lays out the window of a letter that brings coins, and hands its parts to ChestCoinsPopUp. Space
 * is cut off step by step: the foot with the claim button and the purse first, then the paper with
 * the picture and sum on its left and the words in what remains. The coin animation is joined up
 * last, because it needs the pictures, the counter and its own panel to exist.
 */
#include "economy/rewards/coins_fly_animation.h"
#include "economy/rewards/coins_quantity_auto_update.h"
#include "engine/ui/panel.h"
#include "popups/letter/chest_coins_pop_up.h"
#include "shell/layouts/glyphs.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {

// The HUD lies under the dimming, so the letter has a counter of its own.
Ref<CoinsQuantityAutoUpdate> addLetterCounter(const CounterParts& parts, const Ref<SceneObject>& root)
{
    // The counter sits on the purse's icon, which is also the object it tweens. The tween manager
    // belongs to the root and is added there if it has none yet.
    const auto counter = parts.icon->object()->addComponent<CoinsQuantityAutoUpdate>();
    counter->coinsLabel = parts.amount;
    counter->tweenNode = parts.icon->object()->addComponent<UTweenable>();
    counter->tween = root->getOrAddComponent<UTweenManager>();
    return counter;
}

}

void ChestCoinsPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1040, 760}, _("Congratulations"));
    const auto popUp = root->addComponent<ChestCoinsPopUp>();
    popUp->iconsList = {Icons::of(Icon::Gift), Icons::of(Icon::Chest), Icons::of(Icon::Parcel),
        Icons::of(Icon::Tournament), StockArt::emoji("🚜"), StockArt::emoji("💐"), StockArt::emoji("☕"),
        Icons::of(Icon::Orders)};

    Place inside = frame.inside;
    Place foot = inside.bottom(120, 24);
    popUp->claimButton = foot.middle(320, 120).button(_("Claim"));
    const CounterParts purse = foot.left(270).middle(250, 72).counter(Glyphs::coins);

    Place paper = inside.plate();
    Place enclosed = paper.left(320, 10).inset(16);
    Place sum = enclosed.bottom(90);
    const auto coins = sum.left(100).middle(90, 90).picture(Icons::of(Icon::Banknotes));
    popUp->coinsLabel = sum.label("", {56, CandyLabel::LabelColor::PopUpHighlightColor, TextAlign::Left});
    // The first of the list stands in as the picture, so the list must be filled before this and
    // must not be empty.
    popUp->mainIcon = enclosed.middle(250, 250).picture(popUp->iconsList.front());

    Place words = paper.inset(16);
    popUp->signitureText =
        words.bottom(52).label("", {30, CandyLabel::LabelColor::PopUpHighlightColor, TextAlign::Right});
    // The signature has taken its strip by now, so the text gets the rest of the paper.
    popUp->mainText = words.label("", {.size = 36, .align = TextAlign::Left});

    popUp->animationZone = SceneObject::create("Coins", root)->addComponent<Panel>();
    popUp->coinsFlyAnimation = CoinsFlyAnimation::addTo(
        popUp->animationZone, addLetterCounter(purse, root), coins->object(), purse.icon->object());
}

}
