#pragma once

#include "engine/core/task.h"
#include "tutorials/framework/i_tutorial_module.h"

namespace quarrytide {

class IDialogViewerScene;

// Plays a tutorial's story dialogs in the current scene.
class TutorialDialogs final : public ITutorialModule {
public:
    void init(Ref<ITutorial> parent) override;

    Ref<IDialogViewerScene> viewer() const { return _viewer; } // None in a scene that can't play dialogs.
    Task<bool> showDialogByID(std::string dialogID); // True when the dialog ran to its end.

private:
    Ref<IDialogViewerScene> _viewer;
};

}
