/*
 * Builds a root object with its own camera and panel, kept through scene changes.
 */
#include "services/bridge/desk_layer.h"

#include "engine/scene/camera.h"
#include "engine/ui/panel.h"

namespace quarrytide {

Ref<SceneObject> createDeskLayer(const std::string& name, int depth)
{
    constexpr int aboveAllScenes = 1'000'000;
    const auto root = SceneObject::create(name);
    root->surviveSceneChanges();
    root->setLayer(layerNamed("Desk"));
    const auto camera = root->addComponent<Camera>();
    // The camera shows just this layer, so children must be on it too, as putOnDesk arranges.
    camera->layers = root->layer();
    camera->order = aboveAllScenes + depth;
    root->addComponent<Panel>()->depth = aboveAllScenes + depth;
    return root;
}

}
