#pragma once

#include "engine/core/ordered_map.h"
#include "engine/core/task.h"
#include "engine/scene/template.h"
#include "world/board_view/basic_skeletal_animations.h"
#include "world/board_view/i_sprite_based_widget.h"

namespace quarrytide {

class ItemTrail;
class Sprite;
class UTweenable;
class UTweenManager;
struct Clip;
struct ItemEffectClips;
enum class SpecialShineItemType;

// An item's picture on the board, with its outline for taps, its pulses and the effects that play around it. The origin
// is the middle of the item's base cell. All times are in seconds.
class SimpleItemWidget : public Component, public ISpriteBasedWidget {
public:
    static constexpr auto TEMPLATE = "SimpleItem";
    static void layOut(Ref<SceneObject> root);

    // How an effect plays that ends by itself.
    struct Flourish {
        Color color;
        float delay = 0;
        int times = 1;
        float extraScale = 1;
        float speed = 1;
    };

    Ref<Sprite> sprite;
    Ref<UTweenable> node;
    Ref<UTweenManager> tween;
    Own<const ItemEffectClips> clips;
    Template itemTrailWidget, itemTrailLineWidget;

    void init(); // Effects are made beside the widget, so that they don't pulse with it.

    // ---- The picture ----

    void setWidth(int width, MergeSize size, RenderSelfMode mode) override;
    void setHeight(int height, MergeSize size, RenderSelfMode mode) override;
    void setDepth(int depth) override;
    void setShader(const SpriteShader& shader) override;
    bool setSprite(const Own<Picture>& picture) override;
    void setItemColor(Color color);
    void setAlpha(float alpha); // It fades there.
    void showRemoveMode(bool canRemove) { setAlpha(canRemove ? 1 : 0.5f); }
    // It lies behind the picture and doesn't fade with it. It may be none. Answers whether it has changed.
    bool showSite(const Own<Picture>& picture);
    void paintSoon() const; // Has a worker paint a picture that is about to pop in.

    void appendFullSizeCollider(const std::vector<Vector2>& path); // It takes the place of an earlier one.
    void refreshColliderSorting(int order);

    void activateTrail(float duration);

    // ---- Pulses ----

    static constexpr float CAN_CONSUME_GLOW = 1.5f; // How much brighter an item gets that can be collected.

    void playCanProduceAnimation(float delay);
    void playCanConsumeAnimation(); // It never ends.
    void playWorkingAnimation();
    void stopWorkingAnimation();
    Task<> playSourceProductionAnimationAsync() { return playProductionAnimationAsync(2, 0); }
    Task<> playMineProductionAnimationAsync() { return playProductionAnimationAsync(3, 40); }
    Task<> playAnimalFactoryProductionAnimationAsync();

    // ---- Effects. Each kind has one widget, so an effect cuts the last one of its kind short. ----

    void playJustMergedShine(const Flourish& how);
    void playOutOfStorageShine(const Flourish& how);
    void showJustProducedWhirl(const Flourish& how);
    void showMergedLights(const Flourish& how);
    void playDustAnimation(float delay);

    // These loop. Starting one that runs changes nothing.
    void showPossibleMerge(bool visible);
    void playItemShineAnimation(SpecialShineItemType type);
    void playRechargeAuraLowAnimation(int offsetY);
    void playRechargeAuraFullAnimation();

private:
    enum class AnimationDepthType { Under = -1, Upper = 1 };
    struct AnimationInfo {
        AnimationDepthType depthType = AnimationDepthType::Under;
        Ref<ClipPlayer> animation;
    };
    struct Effect;

    void alignSite() const;
    void addTrail(Ref<ItemTrail>& current, const Template& prefab, float duration);

    Task<> playProductionAnimationAsync(float size, float yOffset);
    Task<> squash();
    void stopPulses(std::initializer_list<int> tags); // And whatever else scales the picture.

    Ref<ClipPlayer> getAnimation(UISkeletalAnimations kind);
    Ref<ClipPlayer> setAnimationSettings(const Effect& effect);
    void playLater(Effect effect, const Flourish& how);
    Task<> play(Effect effect, int times = 1, float speed = 1);
    void loop(const Effect& effect, float speed = 1);
    float ownPace() const;

    MergeSize footprint;
    Ref<Sprite> site;
    Ref<SceneObject> animationContainer;
    OrderedMap<UISkeletalAnimations, Ref<ClipPlayer>> skeletalAnimations;
    OrderedMap<UISkeletalAnimations, AnimationInfo> activeInfinityAnimation; // They follow the sprite's depth.
    Ref<SceneObject> fullSizeColliderObject;
    Ref<ItemTrail> currentTrail, currentTrailLine;
    bool canWorkingAnimationActive = false;
    bool canConsumeAnimationActive = false;
};

}
