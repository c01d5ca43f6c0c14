/*
 * Makes the two services at first use and passes game starts and stops on to the pages.
 */
#include "devtools/console/u_game_test_core.h"

#include "devtools/console/u_game_test_widget.h"
#include "devtools/controls/i_app_manager.h"
#include "engine/scene/frame_loop.h"

namespace quarrytide {

// Made on demand because the factory is a pure virtual of the derived core, out of reach of this
// class's constructor.
IGUICreator& UGameTestCore::gui()
{
    if (!_gui) _gui = getGUICreator();
    return *_gui;
}

IAppManager& UGameTestCore::manager()
{
    if (!_manager) _manager = getAppManager();
    return *_manager;
}

void UGameTestCore::initWidgets(const Ref<IUGUIParent>& parent) const
{
    for (const auto& widget : widgets) {
        // Set first, so that onInit() can already use the parent.
        widget->parent = parent;
        widget->onInit();
    }
}

void UGameTestCore::notifyWidgetsOfStartedGame() const
{
    for (const auto& widget : widgets) widget->onGameStart();
}

void UGameTestCore::notifyWidgetsOfStoppedGame() const
{
    for (const auto& widget : widgets) widget->onGameStop();
}

bool UGameTestCore::isDirty()
{
    const bool isRunning = !FrameLoop::hasEnded();
    if (isPlaying == isRunning) return false;
    // Stored before the pages hear of it, so isPlaying() already answers the new state inside
    // their onGameStart() and onGameStop().
    isPlaying = isRunning;
    if (isPlaying)
        notifyWidgetsOfStartedGame();
    else
        notifyWidgetsOfStoppedGame();
    return true;
}

}
