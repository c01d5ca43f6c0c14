#pragma once

#include "engine/core/per_run.h"
#include "engine/core/task.h"
#include "engine/scene/component.h"
#include "world/composition/merge_world_baker.h"
#include "world/composition/static_environment.h"

namespace quarrytide {

class Backdrop;
class ILoadingTaskContext;
class IsoInput;
class MergeWorldRenderer;
class Panel;
class Tiles;
struct MapInfo;

// Stands on the root of a map scene. It announces itself to the world scene that waits for the map, and then bakes
// what never moves into one panel behind the board.
class MergeWorldRoot final : public Component {
public:
    // The world scene sets it before it loads a map. One callback serves one load.
    static PerRun<std::function<void(Ref<MergeWorldRoot>)>> onLoadCallback;

    Ref<SceneObject> cameraRoot; // the camera's border markers lie below it
    Ref<MergeWorldRenderer> debugRenderer; // only on a map that is looked at on its own
    Ref<Tiles> tiles;
    Ref<Backdrop> backdrop; // the clouds tell it where fog rests
    Ref<Panel> rootPanel;
    Ref<Panel> backgroundPanel; // made by the baking

    void attachToCamera(Ref<IsoInput> input) const; // gives it the marked borders
    void cleanUp(); // destroys what only serves to look at the map on its own
    Own<MapInfo> rebuildMapInfo() const; // the layout, as the objects of the scene tell it

    Task<> bakeEnvironment(Own<ILoadingTaskContext> progress); // the context may be none

    void created() override;

private:
    using Layer = StaticEnvironment::Layer;
    using Roots = std::vector<Ref<SceneObject>>;

    Task<> optimizeStaticEnvironment(Own<ILoadingTaskContext> progress);
    void addBackgroundPanel();
    void moveToBackground(const Roots& roots, const std::string& groupName) const;
    static std::vector<Ref<Widget>> getWidgetsFromRoots(const Roots& roots);
    static int processRoots(int depth, const std::vector<Ref<Widget>>& widgets);
    static bool shouldBakeLayer(Layer layer) { return layer != Layer::Default; }
    static BakerDestroyMode getDestroyMode(Layer layer);
};

}
