#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class MainDialogViewer;

// A scene that can play story dialogs. DialogViewerSceneExtensions plays them.
class IDialogViewerScene : public virtual Object {
public:
    virtual Ref<MainDialogViewer> dialogViewer() const = 0;
};

}
