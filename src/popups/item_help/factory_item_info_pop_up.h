#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class MergeItemSpriteViewer;
class MergeItemSpriteViewerAnimation;

// Shows a factory beside the levels from which it is merged, one after the other.
class FactoryItemInfoPopUp : public PopUp {
public:
    static constexpr auto SCENE = "FactoryItemInfoPopUp";
    static void layOut(Ref<SceneObject> root);

    // While one is open, nothing happens and the callback isn't called.
    static void createPopUp(
        Ref<GameScene> parent, const std::string& groupId, Fill<FactoryItemInfoPopUp> callback = {});

    // Set by the layout.
    Ref<MergeItemSpriteViewerAnimation> mergeItemSpriteViewer;
    Ref<MergeItemSpriteViewer> factorySpriteViewer;

    void init(const std::string& groupId);
};

}
