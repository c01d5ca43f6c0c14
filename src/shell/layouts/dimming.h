#pragma once

#include "shell/widgets/back_overlay.h"
#include "shell/widgets/black_overlay.h"

namespace quarrytide {

// A dark layer over the whole screen, behind what is laid out after it. The runner moves its shade; it has to be awake
// while the layer fades.
Ref<BackgroundOverlay> layOutDimming(const Ref<SceneObject>& root, const Ref<UTweenManager>& tween);

}
