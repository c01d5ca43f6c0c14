/*
 * Shows a letter whose words and picture depend on the params, then plays the claim. The button
 * disappears, the coins fly off in portions, each portion is taken off coinsInChest and its label,
 * and the end of the flight hides the pop-up. init must run before a claim, as it sets the sum and
 * connects the button.
 */
#include "popups/spare/chest_coins_pop_up.h"

#include "data/translations/translation.h"
#include "economy/spare/coins_fly_animation.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "runtime/util/numbers_format.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

namespace {

struct LetterWords {
    TranslationKey title, text, signature;
};

// Picks the words by letter type. Default and Chest have no case of their own and share the last
// branch. Where only two keys are given, the signature stays empty.
LetterWords wordsOf(ChestCoins_Text type)
{
    switch (type) {
    case ChestCoins_Text::Shipment:
        return {_("Congratulations"), _("Hi, my friend. Thanks for your shipment. It is your reward.")};
    case ChestCoins_Text::NeighbourPresent:
        return {_("Thanks for the present,"),
            _("It will help us in our florist business. If you will need some flowers bushes, you will be always "
              "welcome in your garden."),
            _("Your neighbour, Marigold")};
    case ChestCoins_Text::NeighbourReward:
        return {_("Thanks for the truck,"),
            _("It helped us to open our own cafe. We are sending you the first proceeds to say thanks!"),
            _("Warmly, Odile and Tobin")};
    case ChestCoins_Text::OfficialLetter:
        return {_("Dear Ms. Wren Halloway,"),
            _("We consider it necessary to inform that the Ministry's inspector will arrive in ten days. Also this "
              "letter includes money intended for the restoration of the school."),
            _("Percival Quill, Ministry of Islands")};
    default:
        return {_("Congratulations"),
            _("Hi, my friend! You have just found a treasure! There are a lot of coins for you!")};
    }
}

}

void ChestCoinsPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<ChestCoinsPopUp> callback)
{
    openPopUp<ChestCoinsPopUp>(parent, initThen(callback, params));
}

void ChestCoinsPopUp::init(const Params& params)
{
    const LetterWords words = wordsOf(params.textType);
    setTitle(Translation::_(words.title));
    mainText->setText(Translation::_(words.text));
    // A letter without a signature clears the label and doesn't ask for a translation of an empty
    // key.
    signitureText->setText(words.signature.empty() ? "" : Translation::_(words.signature));

    const auto icon = static_cast<size_t>(params.iconType);
    // An icon number beyond the list falls back to the first picture: with six pictures,
    // OfficialLetter, which is 7, would show picture 0. The list itself must not be empty.
    mainIcon->picture = iconsList[icon < iconsList.size() ? icon : 0];

    coinsInChest = params.coins_quantity;
    coinsLabel->setText(std::to_string(coinsInChest));
    claimButton->signalOnClick.AddListener(this, &ChestCoinsPopUp::launchCoinsFlyAnimation);
}

void ChestCoinsPopUp::start()
{
    // The coins' panel takes its depth from the pop-up, one step higher: a pop-up at 5 puts it at
    // 6.
    animationZone->depth = myDepth + 1;
}

void ChestCoinsPopUp::launchCoinsFlyAnimation()
{
    // The button goes before the flight starts, so a second tap can't launch the same coins again.
    claimButton->object()->setActive(false);
    coinsFlyAnimation->startFly({
        .scoreToAddDuringAnimation = coinsInChest,
        .maxPos = {-450, 100},
        .shouldSubstractCount = false,
        .onAnimationEnd = [this] { onLastCoinAdded(); },
        .onCoinsAdded = [this](int amount) { onAddCoinsDuringAnimation(amount); },
    });
}

void ChestCoinsPopUp::onAddCoinsDuringAnimation(int amount)
{
    // The amount is one portion, not the running total: from 1000 coins, portions of 300 and 200
    // leave 700 and then 500.
    coinsInChest -= amount;
    coinsLabel->setText(NumbersFormat::formatLongNumber(coinsInChest));
}

}
