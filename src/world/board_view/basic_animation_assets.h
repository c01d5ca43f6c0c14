#pragma once

#include "engine/audio/audio.h"
#include "engine/scene/scenes.h"
#include "shell/tools/inspector_storage.h"
#include "world/board_view/sound_type.h"

namespace quarrytide {

struct AllFeatureAssets;
class Picture;

// How an item's picture is drawn.
struct SpriteShader {
    bool grey = false;
};

// The templates, shaders and sounds that the board's views are made from. Each world scene has one.
class BasicAnimationAssets : public Component {
public:
    static Ref<BasicAnimationAssets> addTo(Ref<SceneObject> object); // It comes filled.

    Own<Picture> selectedCellSprite;
    Template cellContentPrefab;
    Template simpleItemPrefab;
    Template spritePrefab;
    Template selectedTilePrefab;
    Template energyOverlayPrefab;
    Template workerOverlayPrefab;
    Template levelOverlayPrefab;
    Template stepWiseFactoryOverlayPrefab;
    Template removingOverlayPrefab;
    Template bubbleWidgetPrefab;
    Template cellContentRootWidgetPrefab;
    Template flyBonusPrefab;
    Template objectDeliveryPrefab;
    Template removeItemPrefab;
    Template cloudInfoWidget;
    Template buildingInfoOverlayPrefab;
    SpriteShader greyscaleShader{.grey = true};
    SpriteShader standardSpriteShader;
    Template bonusWorkerOverlayPrefab;
    InspectorStorage<SoundType, AudioClip> soundsContainer;
    Own<AllFeatureAssets> allFeatureAssets;

    AudioClip getSoundByType(SoundType type) const { return soundsContainer.get(type); }
};

}
