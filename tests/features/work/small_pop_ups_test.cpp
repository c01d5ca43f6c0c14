/*
 * Checks three small dialogs by what they report back and by what they do to the player's balance.
 * Each is opened directly on the current scene, without the feature that leads to it in the game.
 * The two that ask a question answer through callbacks writing into local variables, so they have
 * to be done while those still exist.
 */
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "kit/play_test.h"
#include "popups/complete_now/stop_pop_up_route.h"
#include "popups/rv_operation/rv_operation_refresh_order_route.h"
#include "popups/spare/chest_coins_pop_up.h"
#include "services/ads/film_ads.h"
#include "shell/messages/message_pop_up.h"
#include "shell/widgets/candy_button.h"

#include <gmock/gmock.h>

namespace quarrytide {

using SmallPopUps = PlayTest;

TEST_F(SmallPopUps, ARecipesRefreshIsAnsweredExactlyOnce)
{
    using enum OrderRefreshResult;
    using enum RvOperationPopUpStyles;
    // One row for each way to end the pop-up. The third has isWatched set to true to show that
    // closing counts as a failure all the same. The rows share one login and its balance: three
    // leave the 20 crystals alone and the last pays 7, which leaves 13, so it has to stay last.
    struct Case {
        RvOperationPopUpStyles style;
        const char* button;
        bool isWatched;
        OrderRefreshResult result;
        int crystalsLeft;
    };
    logIn(R"({"coreData": {"crystals": 20}})");
    Ads::current().available = true;
    for (const Case& row :
        {Case{CrystalsAndAd, "Video", true, RefreshRv, 20}, {CrystalsAndAd, "Video", false, RefreshFailed, 20},
            {CrystalsAndAd, "CloseButton", true, RefreshFailed, 20},
            {OnlyCrystalsButton, "Crystals", true, RefreshCrystals, 13}}) {
        std::vector<OrderRefreshResult> results;
        Ads::current().watched = row.isWatched;
        RvOperationRefreshOrderRoute::startRoute(
            {row.style, "Refresh recipe", "How do you want to refresh recipe for this hero?"}, scene(), {},
            [&](OrderRefreshResult result) { results.push_back(result); }, 7);
        wait(1.5);
        EXPECT_EQ(static_cast<bool>(find("Buttons/Video")), row.style == CrystalsAndAd);
        if (row.result == RefreshRv) screenshot("choice");
        tap(row.button);
        // Leaves time for a second answer to turn up, which the single expected value would then
        // reject.
        wait(3);
        EXPECT_THAT(results, testing::ElementsAre(row.result)) << row.button;
        EXPECT_EQ(CrystalsManager::Instance().crystalsQuantity.value(), row.crystalsLeft);
        EXPECT_FALSE(only<RvOperationPopUp>());
    }
}

TEST_F(SmallPopUps, TheStopQuestionTellsAYesFromAClosing)
{
    logIn();
    std::string heard;
    // Takes a function because the button can be looked up only after the route has opened its
    // pop-up.
    const auto answerWith = [&](const std::function<Spot()>& button) {
        StopPopUpRoute::startRoute(scene(), [&] { heard += "yes "; }, [&] { heard += "closed "; });
        wait(1.5);
        tap(button());
        wait(1.5);
    };
    answerWith([] { return only<MessagePopUp>()->yesButton->object(); });
    answerWith([] { return only<MessagePopUp>()->noButton->object(); });
    answerWith([] { return "CloseButton"; });
    // Three answers leave two words, since No calls neither callback.
    EXPECT_EQ(heard, "yes closed ");
}

TEST_F(SmallPopUps, ALetterCountsItsCoinsDownAndCreditsNone)
{
    logIn(R"({"coreData": {"coins": 250}})");
    ChestCoinsPopUp::createPopUp(scene(), {.iconType = static_cast<ChestCoins_Icon>(8)});
    wait(1.5);
    const auto letter = only<ChestCoinsPopUp>();
    EXPECT_TRUE(shows("You have just found a treasure!"));
    // The icon number 8 given above has to end up as the first picture of the list.
    EXPECT_EQ(letter->mainIcon->picture, letter->iconsList.front());
    tap(letter->claimButton->object());
    wait(0.5);
    screenshot("flight");
    EXPECT_TRUE(waitUntil([&] { return letter->coinsLabel->text() == "0"; }));
    EXPECT_TRUE(waitUntil([&] { return !letter; }));
    // The countdown on the label is only for show: the balance is still the 250 of the login.
    EXPECT_EQ(CoinsManager::Instance().coinsQuantity.value(), 250);

    ChestCoinsPopUp::createPopUp(scene(), {25000, ChestCoins_Text::OfficialLetter, ChestCoins_Icon::OfficialLetter});
    wait(1.5);
    screenshot("official");
}

}
