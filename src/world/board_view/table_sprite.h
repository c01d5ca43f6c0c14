/*
 * Describes a component that shows a picture or a clip at a given depth, size and rotation. layOut
 * fills node, sprite and skeletalRenderer, and has to come before the setters that use them. The
 * size and depth are kept here and not just in a widget, so they survive a switch between picture
 * and clip.
 */
#pragma once

#include "engine/scene/component.h"
#include "shell/widgets/feature_sprite.h"

#include <optional>

namespace quarrytide {

class ClipPlayer;
class Sprite;
class UTweenable;
class Widget;

// A light object for effects and flights. It shows a picture or a clip, through one of its two widgets.
class TableSprite : public Component {
public:
    static constexpr auto TEMPLATE = "TableSprite";
    static void layOut(Ref<SceneObject> root);

    Ref<UTweenable> node;
    Ref<Sprite> sprite;
    Ref<ClipPlayer> skeletalRenderer;

    const std::optional<FeatureSprite>& spriteName() const { return activeSpriteName; }
    void setSpriteName(std::optional<FeatureSprite> featureSprite); // none shows nothing

    // The widget's depth is the depth plus 1000 for each row.
    int depth() const { return activeDepth; }
    void setDepth(int value);
    int depthRowId() const { return _depthRowId; }
    void setDepthRowId(int value);

    int width() const { return mWidth; }
    void setWidth(int value);
    int height() const { return mHeight; }
    void setHeight(int value);
    int originalRotation() const { return mOriginalRotation; } // degrees
    void setOriginalRotation(int value);
    void setFixedAspect(bool fixed);

    Ref<SceneObject> getTransform() const;
    Ref<Sprite> getSpriteRenderer() const { return sprite; }
    Ref<ClipPlayer> getSkeletalRenderer() const { return skeletalRenderer; }

    void removeFromTable();

private:
    void updateSprite();
    void activateSprite();
    void activateSkeletal();
    void makeWidgetActive(Ref<Widget> enable, Ref<Widget> disable);
    void updateDepthCache();
    void updateDimensions();

    std::optional<FeatureSprite> activeSpriteName;
    // The widget that receives depth and size. It is set when a picture or clip is activated, or
    // looked up on the object by the first updateDimensions.
    Ref<Widget> activeWidget;
    // depthSum is the last combined depth, kept so that an unchanged sum causes no update.
    int activeDepth = 0, _depthRowId = 0, depthSum = 0;
    int mWidth = 100, mHeight = 100;
    int mOriginalRotation = 0;
};

struct TableObject {
    Ref<UTweenable> node;
    Ref<TableSprite> sprite;
};

}
