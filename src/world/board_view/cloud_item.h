#pragma once

#include "board/controllers/cloud_info_parameters.h"
#include "board/model/merge_point.h"
#include "engine/scene/component.h"

namespace quarrytide {

class IsoTransform;
class Particles;
class Picture;
class Sprite;
class UTweenable;
class UTweenAction;
class UTweenManager;

// One of the clouds that make up the fog over a zone.
class CloudItem : public Component {
public:
    using CloudState = quarrytide::CloudState;

    // Set by the layout.
    Ref<Sprite> cloudSprite;
    Own<Picture> heavySprite, lightSprite;
    Ref<IsoTransform> isoTransform;
    Ref<Particles> extraIslandEffect; // Only the clouds of an extra island need one.
    Ref<UTweenManager> tween;
    Ref<UTweenable> node; // It stands on the sprite's object.

    Vector3 position() const; // In iso space.
    MergePoint mergePointPos() const; // The point of the board that the cloud hangs over.

    void changeCloudState(CloudState state);
    // While the backdrop shows the cloud, its sprite is off. It only fades in over its own image for each flash.
    void setResting(bool rests);
    void playLightAnimation(bool isBonusIsland); // The cloud pulses for ever, to show that its zone can be opened.
    void highlightAnimation(); // The cloud flashes three times, and pulses on if it did before.

    // Multiplies the cloud's colour by scaleTo and then by scaleFrom. Each way takes scaleTime seconds.
    static Own<UTweenAction> createColorMultiplyBackAndForth(float scaleTime, float scaleFrom, float scaleTo);

private:
    static Own<UTweenAction> createPulse();
    void flashOverBackdrop();

    bool isResting = false;
    bool pulses = false;
};

}
