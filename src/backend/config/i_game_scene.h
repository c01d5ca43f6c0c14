#pragma once

#include "backend/config/i_scene_loading_widget.h"

namespace quarrytide {

// A scene as services see it.
class IGameScene : public virtual Object {
public:
    virtual Ref<ISceneLoadingWidget> loadingIndicator() = 0;
    virtual void showToast(const std::string& text) = 0;
};

}
