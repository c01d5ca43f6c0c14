/*
 * Places the console's button and creates the component that draws it. The layout's fields must be
 * set before created() runs, as it copies them to that component once.
 */
#include "devtools/console/u_game_test_device.h"

#include "devtools/console/u_game_test_device_ui.h"
#include "engine/scene/scene_object.h"

namespace quarrytide {

// The corners belong to the HUD, so the button stands in a gap of its bottom row.
void UGameTestDevice::layOut(Ref<SceneObject> root)
{
    const auto device = root->addComponent<UGameTestDevice>();
    device->buttonXPositionPercent = 70;
    device->buttonYPositionPercent = 96;
    device->buttonSizeOrigin = {90, 44};
}

void UGameTestDevice::created()
{
    if (!UGameTestDeviceUi::canShow()) setAllActive(false);
    // Added even when the console may not show, because refreshVisibility() needs it as soon as
    // canShow() turns true.
    ui = object()->addComponent<UGameTestDeviceUi>();
    ui->buttonXPositionPercent = buttonXPositionPercent;
    ui->buttonYPositionPercent = buttonYPositionPercent;
    ui->buttonSizeOrigin = buttonSizeOrigin;
    ui->screenSizeOnSetup = screenSizeOnSetup;
}

// This can only switch the console on; while canShow() is false it leaves everything as it is.
void UGameTestDevice::refreshVisibility()
{
    if (!UGameTestDeviceUi::canShow()) return;
    setAllActive(true);
    ui->refreshVisibility();
}

void UGameTestDevice::setAllActive(bool active)
{
    object()->setActive(active);
    for (const auto& relevant : relevants)
        if (relevant) relevant->setActive(active);
}

}
