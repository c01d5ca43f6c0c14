/*
 * Shows an extra prize with the progress made, and waits for a tap on the dark overlay, which
 * sends the prize flying and then closes the pop-up.
 */
#include "events/battle_pass/screens/stage_additional_prize_pop_up.h"

#include "data/translations/translation.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "shell/widgets/black_overlay.h"
#include "shell/widgets/candy_label.h"
#include "world/composition/world_icon_storage.h"

#include <fmt/format.h>

namespace quarrytide {

Task<bool> StageAdditionalPrizePopUp::createPopUp(Ref<GameScene> parent, Params input)
{
    return show<StageAdditionalPrizePopUp>(parent, [input](auto popUp) { popUp->init(input); });
}

void StageAdditionalPrizePopUp::init(const Params& params)
{
    hideOnBlackOverlayClick = false;
    blackOverlay->signalOnClick.AddListener(this, [this] { forget(showFlyAnimation()); });

    prizesViewer->init(params.benefit, *params.worldIconStorage);
    stageLabel->setText(Translation::_("Stage completed!"));
    // currentStage counts from 0, so stage 0 of 5 reads "1/5".
    progress->setText(
        fmt::format("{0}: {1}/{2}", Translation::_("Progress"), params.currentStage + 1, params.maxStage));

    using Step = UTweenAction;
    // The turn back to 0 takes no time, so each lap of five seconds starts from the same angle
    // without a visible jump.
    manager->runAction(rotateNode, Step::RepeatForever(Step::RotateTo(5, -360)->then(Step::RotateTo(0, 0))));
    manager->runAction(
        backgroundNode, Step::RepeatForever(Step::ColorToUI2DSprite(1, 0.5f)->then(Step::ColorToUI2DSprite(1, 1))));
}

Task<> StageAdditionalPrizePopUp::showFlyAnimation()
{
    // Further taps must not start a second flight. The pop-up may be gone once the flight ends,
    // hence the check before hiding.
    blackOverlay->signalOnClick.RemoveListener(this);
    co_await prizesViewer->showFlyAnimation(PrizeAnimationStyle::Apply, DestinationPositions::Default, 200);
    if (exists()) hideInitiated();
}

}
