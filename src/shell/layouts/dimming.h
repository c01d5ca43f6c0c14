#pragma once

#include "shell/widgets/back_overlay.h"
#include "shell/widgets/black_overlay.h"

namespace quarrytide {

// A dark layer over the whole screen, behind what is laid out after it. The tween runner fades it, so the runner's
// object must stay active meanwhile.
Ref<BackgroundOverlay> layOutDimming(const Ref<SceneObject>& root, const Ref<UTweenManager>& tween);

}
