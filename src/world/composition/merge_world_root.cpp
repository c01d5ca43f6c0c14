/*
 * Gives an island's camera its borders, reads map data back from the scene and reduces the static
 * scenery to fewer objects. For the last, the StaticEnvironment markers are grouped by layer and
 * the layers handled in ascending order. The widgets of each layer get consecutive depths and are
 * then either baked into one sprite or moved unchanged below a background panel. The depth count
 * runs on from layer to layer, which keeps a later layer in front of an earlier one.
 */
#include "world/composition/merge_world_root.h"

#include "data/loading/loading_task_v2.h"
#include "engine/ui/widget.h"
#include "world/board_view/tiles.h"
#include "world/composition/baked_sprite.h"
#include "world/composition/merge_world_renderer.h"
#include "world/iso/camera_border_debug.h"
#include "world/iso/heuristic_sorting.h"
#include "world/iso/iso_input.h"
#include "world/iso/iso_transform.h"

#include <fmt/format.h>

#include <map>

namespace quarrytide {

namespace {
std::string groupNameOf(StaticEnvironment::Layer layer)
{
    using enum StaticEnvironment::Layer;
    static const std::map<StaticEnvironment::Layer, const char*> names{{WaterOcean, "WaterOcean"},
        {UnderTilesDecor, "UnderTilesDecor"}, {Tiles, "Tiles"}, {OverTilesDecor, "OverTilesDecor"},
        {Default, "Default"}};
    // at() throws for a layer without a name, so a new layer needs an entry in the table above.
    return fmt::format("[{}] Layer_{}", static_cast<int>(layer), names.at(layer));
}
}

PerRun<std::function<void(Ref<MergeWorldRoot>)>> MergeWorldRoot::onLoadCallback;

void MergeWorldRoot::created()
{
    if (cameraRoot && debugRenderer) attachToCamera(debugRenderer->isoInput);
    // The callback is taken out before it is called. It therefore serves one root only, and a new
    // one that it sets for the next root is not wiped.
    if (const auto callback = std::exchange(*onLoadCallback, {})) callback(this);
}

void MergeWorldRoot::attachToCamera(Ref<IsoInput> input) const
{
    input->setCameraBorders(CameraBorderDebug::readCameraBorder(cameraRoot));
}

void MergeWorldRoot::cleanUp()
{
    if (debugRenderer) debugRenderer->object()->destroy();
    if (cameraRoot) cameraRoot->destroy();
}

Own<MapInfo> MergeWorldRoot::rebuildMapInfo() const
{
    const auto mapInfo = tiles->rebuildMapInfo();
    // The borders are read from the markers below cameraRoot, so this has to happen before
    // cleanUp() destroys them.
    mapInfo->cameraBorder = CameraBorderDebug::readCameraBorder(cameraRoot);
    return mapInfo;
}

Task<> MergeWorldRoot::bakeEnvironment(Own<ILoadingTaskContext> progress)
{
    return optimizeStaticEnvironment(std::move(progress));
}

Task<> MergeWorldRoot::optimizeStaticEnvironment(Own<ILoadingTaskContext> progress)
{
    addBackgroundPanel();
    // The map is ordered by the layer's value, and this order decides which layer lies further
    // back.
    std::map<Layer, Roots> groups;
    for (const auto& marker : object()->componentsInChildren<StaticEnvironment>())
        groups[marker->mapLayer].push_back(marker->object());

    int nextDepth = 0;
    float groupsDone = 0;
    for (const auto& [layer, roots] : groups) {
        const auto widgets = getWidgetsFromRoots(roots);
        // If the first layer has three widgets, they get depths 0, 1 and 2, and the next layer
        // starts at 3. A sprite baked from the first layer keeps depth 0 and so stays behind.
        nextDepth = processRoots(nextDepth, widgets);
        if (shouldBakeLayer(layer))
            co_await MergeWorldBaker::bakeChildren(
                backgroundPanel->object(), groupNameOf(layer), widgets, getDestroyMode(layer));
        else
            moveToBackground(roots, groupNameOf(layer));
        // With four groups the progress goes 0.25, 0.5, 0.75, 1. The context may be null when
        // nobody watches.
        if (progress) progress->setProgress(++groupsDone / static_cast<float>(groups.size()));
    }
}

void MergeWorldRoot::addBackgroundPanel()
{
    backgroundPanel = SceneObject::create("[auto] Static Environment", object())->addComponent<Panel>();
    // One less than the root panel puts the scenery behind what remains there. With the depth of 1
    // from MapScene::layOut() this gives 0.
    backgroundPanel->depth = rootPanel->depth - 1;
}

void MergeWorldRoot::moveToBackground(const Roots& roots, const std::string& groupName) const
{
    const auto group = SceneObject::create(groupName, backgroundPanel->object());
    for (const auto& root : roots)
        if (root) root->setParent(group);
}

// From the back to the front. Their depths no longer follow their places afterwards.
std::vector<Ref<Widget>> MergeWorldRoot::getWidgetsFromRoots(const Roots& roots)
{
    std::vector<Ref<Widget>> widgets;
    for (const auto& root : roots) {
        if (!root) continue; // it stood below a sprite of a lower layer
        for (const auto& place : root->componentsInChildren<IsoTransform>()) {
            // The place is resolved while automatic depth is still on, so that the sort below
            // works with current depths.
            HeuristicSorting::Resolve(place);
            if (place->widget) widgets.push_back(place->widget);
            // Left on, automatic depth could overwrite the numbers that processRoots() hands out.
            place->disableAutoDepth = true;
        }
    }
    // The sort is stable, so widgets of equal depth keep the order in which they were found.
    std::ranges::stable_sort(widgets, {}, [](const Ref<Widget>& widget) { return widget->depth; });
    return widgets;
}

int MergeWorldRoot::processRoots(int depth, const std::vector<Ref<Widget>>& widgets)
{
    // Replaces the sorted depths by consecutive ones and returns the next free number: from a
    // start of 4, depths -5, 2 and 2 become 4, 5 and 6, and 7 is returned.
    for (const auto& widget : widgets) widget->depth = depth++;
    return depth;
}

// The tiles stay, since the board finds its cells by them.
BakerDestroyMode MergeWorldRoot::getDestroyMode(Layer layer)
{
    return layer == Layer::Tiles ? BakerDestroyMode::DestroyWidget : BakerDestroyMode::DestroyObject;
}

}
