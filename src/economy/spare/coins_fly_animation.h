#pragma once

#include "engine/audio/audio.h"
#include "engine/scene/template.h"

namespace quarrytide {

class ConsumableAutoUpdate;
class Panel;
class Picture;
class UTweenManager;
struct Clip;

// A shower of five coins inside a pop-up, from one point to a coins counter that counts them as they land. It needs no
// world scene. When its object is hidden or destroyed, the shower ends and lets go of the counter.
class CoinsFlyAnimation : public Component {
public:
    using CallbackCoins = std::function<void(int)>;

    struct Params {
        static constexpr int DEPTH = 100;
        static constexpr int STARTS_SIZE = 89;

        int scoreToAddDuringAnimation = 100; // The coins that are still on their way.
        Vector2 maxPos; // The coins pass this point of the zone at half time.
        bool shouldSubstractCount = true; // Set it when the coins are credited already.
        Own<Picture> customSprite; // Flies in place of the clip.
        std::function<void()> onAnimationEnd;
        CallbackCoins onCoinsAdded; // Hears each portion.
        int startSize = STARTS_SIZE;
    };

    // Adds a shower with the usual coins and sound to the zone's object.
    static Ref<CoinsFlyAnimation> addTo(
        Ref<Panel> zone, Ref<ConsumableAutoUpdate> counter, Ref<SceneObject> from, Ref<SceneObject> to);

    Ref<Panel> animationZone;
    Template prefabTableSprite;
    Own<const Clip> coinsClip;
    AudioClip soundCollectCoins;
    Ref<ConsumableAutoUpdate> coinsQuantity; // Its object has a widget, to whose height the coins grow or shrink.
    Ref<SceneObject> coinsFlyFrom, coinsFlyTo;

    void startFly(Params initParams);
    Ref<UTweenManager> tween() const;

    void disabled() override;

private:
    Routine launchCoins(Own<Params> params);
    void launchCoin(const Own<Params>& params, float scaleTo, bool isLast);
    Routine addCoins(Own<Params> params, bool isLast);
    void addPortion(Params& params, int portion) const;
    void releaseCounter();

    int holds = 0; // The showers that hold the counter.
};

}
