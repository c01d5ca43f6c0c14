/*
 * Holds the counter in animation mode while a routine launches the coins one by one, and each
 * landing starts another routine that moves two portions into the counter. All coins of a shower
 * share one Params, whose remaining score shrinks as they land. The last coin lets go of the
 * counter and calls the end callback. The number of holds pairs each start with one release, also
 * when the object is disabled midway.
 */
#include "economy/spare/coins_fly_animation.h"

#include "shell/tools/sound_manager.h"
#include "shell/widgets/consumable_auto_update.h"
#include "world/feedback/animation_utils.h"

namespace quarrytide {

namespace {
constexpr int COINS_QUANTITY = 5;
constexpr float COINS_FLY_DURATION = 0.7f; // s
// The coins leave 0.06 to 0.3 s after the start, and the last lands after about 1 s. A landing
// needs only 0.02 s for its portions, so the earlier coins are normally done before the last one
// takes the rest.
constexpr double PAUSE_BETWEEN_COINS_LAUNCHES = 0.06; // s
constexpr double pauseBetweenPortions = 0.01; // s
constexpr double pauseAfterShower = 1; // s
constexpr float coinTilt = -35; // degrees
}

Ref<UTweenManager> CoinsFlyAnimation::tween() const
{
    return object()->getOrAddComponent<UTweenManager>();
}

void CoinsFlyAnimation::startFly(Params initParams)
{
    ++holds;
    coinsQuantity->enableAnimationMode();
    // A counter that already shows 600, with 100 of them new, drops to 500 and climbs back as the
    // coins land.
    if (initParams.shouldSubstractCount) coinsQuantity->subtractCount(initParams.scoreToAddDuringAnimation);
    object()->startRoutine(launchCoins(make<Params>(std::move(initParams))));
}

Routine CoinsFlyAnimation::launchCoins(Own<Params> params)
{
    const int counterHeight = coinsQuantity->object()->component<Widget>()->height;
    // With a start size of 89 and a counter 40 high, the coins end at about 0.45 of their size.
    // Without the casts, the integer division would give 0.
    const float scaleTo = static_cast<float>(counterHeight) / static_cast<float>(params->startSize);
    for (int coin = 1; coin <= COINS_QUANTITY; ++coin) {
        co_yield Routine::Seconds{PAUSE_BETWEEN_COINS_LAUNCHES};
        launchCoin(params, scaleTo, coin == COINS_QUANTITY);
    }
    SoundManager::playEffect(soundCollectCoins);
}

void CoinsFlyAnimation::launchCoin(const Own<Params>& params, float scaleTo, bool isLast)
{
    const Ref<SceneObject> zone = animationZone->object();
    const FeatureSprite look =
        params->customSprite ? FeatureSprite(params->customSprite) : FeatureSprite(coinsClip, {});
    const TableObject coin = AnimationUtils::createBasicOptimized(look, zone, prefabTableSprite, Params::DEPTH);
    coin.node->setRotation(coinTilt);
    coin.node->setPosition(zone->toLocal(coinsFlyFrom->worldPosition()));
    coin.sprite->setWidth(params->startSize);
    coin.sprite->setHeight(params->startSize);
    if (!params->customSprite)
        AnimationUtils::playAnimationForSprite(*coin.sprite, coinsClip, AnimationMode::PlayClipInfinite);

    const auto arrive = [this, params, isLast] {
        if (holds > 0) object()->startRoutine(addCoins(params, isLast)); // The shower may have been cut short.
    };
    // Both actions last equally long, so a coin reaches its final size just as it arrives.
    tween()->runAction(coin.node, UTweenAction::ScaleTo(COINS_FLY_DURATION, scaleTo));
    tween()->runAction(coin.node,
        UTweenAction::MoveToBezier(COINS_FLY_DURATION, params->maxPos, zone->toLocal(coinsFlyTo->worldPosition()))
            ->then(UTweenAction::RemoveFromParent())
            ->then(UTweenAction::CallFunc(arrive)));
}

// Each coin brings two portions. A portion is a tenth of what is left, and the very last one is all of it.
Routine CoinsFlyAnimation::addCoins(Own<Params> params, bool isLast)
{
    // A reference, since other coins lower the score during the pauses. From 100, the portions are
    // 10, 9, 8, 7, 6, 6, 5, 4, 4 and finally 41. Below 10, all but the last are 0.
    const int& remaining = params->scoreToAddDuringAnimation;
    co_yield Routine::Seconds{pauseBetweenPortions};
    addPortion(*params, remaining / 10);
    co_yield Routine::Seconds{pauseBetweenPortions};
    addPortion(*params, isLast ? remaining : remaining / 10);
    if (!isLast) co_return;

    co_yield Routine::Seconds{pauseAfterShower};
    releaseCounter();
    if (params->onAnimationEnd) params->onAnimationEnd();
}

// The portion must stay a copy: the last call passes the remaining score itself, which the
// subtraction sets to 0 before the counter and the callback get the portion.
void CoinsFlyAnimation::addPortion(Params& params, int portion) const
{
    params.scoreToAddDuringAnimation -= portion;
    coinsQuantity->addCount(portion);
    if (params.onCoinsAdded) params.onCoinsAdded(portion);
}

void CoinsFlyAnimation::releaseCounter()
{
    if (holds == 0) return;
    --holds;
    // The counter may be gone before the shower is.
    if (coinsQuantity) coinsQuantity->disableAnimationMode();
}

void CoinsFlyAnimation::disabled()
{
    while (holds > 0) releaseCounter();
}

}
