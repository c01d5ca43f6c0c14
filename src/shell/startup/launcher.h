#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

// Stands in the first scene and starts the game, once in a run.
class Launcher final : public Component {
public:
    static constexpr auto SCENE = "Launcher";
    static void layOut(Ref<SceneObject> root); // the first scene, with the one camera that stays
    static bool disableCameras(); // from its creation on, scenes bring no camera of their own

    void created() override;

private:
    static void initGame();
};

}
