/*
 * Supplies what UGameTestCore leaves open: the GUI creator and the app manager, each made once at
 * the base class's request, and EachSecond as the runner of the pages' routines.
 */
#pragma once

#include "devtools/console/u_game_test_core.h"
#include "devtools/controls/device_app_manager.h"
#include "devtools/controls/device_gui_creator.h"
#include "runtime/app/each_second.h"

namespace quarrytide {

// The core of the console inside the game.
class UGameTestCoreDevice final : public UGameTestCore {
public:
    void startRoutine(Routine routine) override { EachSecond::startRoutine(std::move(routine)); }

private:
    Own<IGUICreator> getGUICreator() const override { return make<DeviceGuiCreator>(); }
    Own<IAppManager> getAppManager() const override { return make<DeviceAppManager>(); }
};

}
