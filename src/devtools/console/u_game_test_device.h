#pragma once

#include "engine/core/vector.h"
#include "engine/scene/component.h"

#include <vector>

namespace quarrytide {

class UGameTestDeviceUi;

// The scene object of the developer console. Outside debug builds it switches itself off before anything of it runs.
class UGameTestDevice final : public Component {
public:
    static constexpr auto TEMPLATE = "GameTest";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Vector2 screenSizeOnSetup{1920, 1080}; // The screen for which the button's size was chosen.
    float buttonXPositionPercent = 95, buttonYPositionPercent = 2; // The button's centre, from the top left.
    Vector2 buttonSizeOrigin{150, 65};
    std::vector<Ref<SceneObject>> relevants; // Further objects that belong to the console.

    Ref<UGameTestDeviceUi> ui;

    void refreshVisibility(); // Shows the console, if it may show by now.
    void created() override;

private:
    void setAllActive(bool active);
};

}
