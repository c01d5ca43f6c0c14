#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/toasts.h"

namespace quarrytide {

class Panel;
class ToastWidget;
class UTweenManager;

// Shows the toasts that rise from an item of the board: what it has earned, or the praise for a large merge.
class LocalToastViewer : public Component, public ILocalToastViewer {
public:
    static Ref<LocalToastViewer> addTo(Ref<SceneObject> sceneRoot);

    Ref<UTweenManager> tween;
    Template prefabImageWithMessage, prefabMessageMergeBonus;
    Ref<Panel> panel;
    Ref<SceneObject> toastStartPoint;

    void showToast(const LocalToastConfig& config, float delay) override;

private:
    static constexpr float MOVE_TOAST = 80;
    static constexpr float TOAST_DURATION = 1.5f; // s
    static constexpr float MOVE_TOAST_MERGE_BONUS = 250;
    static constexpr float TOAST_DURATION_MERGE_BONUS = 0.8f; // s

    void startToastAnimation(const LocalToastConfig& config);
    Ref<ToastWidget> createToast(const Template& prefab, const LocalToastConfig& config) const;
    void imageWithMessageAnimation(const LocalToastConfig& config);
    void mergeBonusAnimation(const LocalToastConfig& config);
};

}
