#pragma once

#include "shell/tools/prefab_dictionary.h"

namespace quarrytide {

class PolygonCollider;

// Lets an artist draw an item's outline by hand. Paths count from the middle of the
// picture, in hundreds of its units.
class SpriteColliderConfigHelper : public Component {
public:
    PrefabDictionarySceneObject allMergeItems;
    Ref<SceneObject> configTarget;
    std::string selectedGroup;
    int selectedItem = 0;
    float minimalPointDistance = 0;
    Ref<PolygonCollider> lastAttachedCollider;
    Own<Picture> settedForSprite;

    std::vector<Vector2> getColliderPath() const;
    void setPath(const std::vector<Vector2>& path); // An empty one changes nothing.
    void discardCollider(bool setAutomatically); // The new one fits the picture, or else is a pentagon.
    void setSprite(const Own<Picture>& sprite, const std::vector<Vector2>& path);
    void simplifyPath(); // Joins neighbouring points that lie too close, as long as more than four remain.
};

}
