/*
 * Opens the level-up window and sees it through to its end. createPopUp() passes the arguments on
 * before init() reads them, and calls the caller's callback after init(). A tap then starts the
 * flight of the rewards, and the window hides when that has been awaited.
 */
#include "popups/levels/level_up_pop_up.h"

#include "board/tables/table_ids.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/panel.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/black_overlay.h"
#include "shell/widgets/candy_label.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

Task<bool> LevelUpPopUp::createPopUp(Params args, Fill<LevelUpPopUp> callback)
{
    return show<LevelUpPopUp>(GameScene::activeScene(), [args, callback](Ref<LevelUpPopUp> popUp) {
        popUp->args = args;
        popUp->init();
        if (callback) callback(popUp);
    });
}

void LevelUpPopUp::init()
{
    // The usual closing on a tap is turned off, since it would skip the flight that
    // closeWithAnimation() starts.
    hideOnBlackOverlayClick = false;
    blackOverlay->signalOnClick.AddListener(this, &LevelUpPopUp::closeWithAnimation);
    animationZone->depth = myDepth + 1;
    const auto icons =
        args.worldIconStorage ? args.worldIconStorage : GlobalIconStorage::Instance()->getWorldStorage(MAIN_TABLE_ID);
    prizesViewer->init(args.prizes, *icons);
    level->setText(std::to_string(args.level));
    initTapToContinue();
}

void LevelUpPopUp::initTapToContinue()
{
    using Step = UTweenAction;
    // One beat lasts 0.9 seconds: 0.3 down to 0.6, then 0.6 back to full.
    const auto pulse = Step::RepeatForever(Step::FadeToWidget(0.3f, 0.6f)->then(Step::FadeToWidget(0.6f, 1)));
    tapToContinue->setAlphaWidget(0);
    tween->runAction(tapToContinue, Step::DelayTime(1)->then(Step::FadeToWidget(0.3f, 1))->then(pulse));
}

void LevelUpPopUp::closeWithAnimation()
{
    // exchange() returns the old value, so a second tap finds true and starts no second flight.
    if (!std::exchange(isAnimationStarted, true)) forget(showAnimation());
}

Task<> LevelUpPopUp::showAnimation()
{
    co_await prizesViewer->showFlyAnimation(PrizeAnimationStyle::Apply, DestinationPositions::Default, 200);
    // The window may have gone while the flight was awaited.
    if (exists()) hideInitiated();
}

}
