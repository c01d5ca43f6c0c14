#pragma once

#include "world/spare/graph.h"

namespace quarrytide {

class SceneObject;

struct GraphBuilder {
    // Makes a graph of the path markers below an object. Markers without neighbours are left out.
    static Graph readGraph(Ref<SceneObject> parent);
};

}
