#pragma once

#include "shell/scenes/loading_overlay.h"

namespace quarrytide {

// The busy sign that every scene holds, for its field "loading".
Ref<LoadingOverlay> layOutLoadingOverlay(const Ref<SceneObject>& root);

}
