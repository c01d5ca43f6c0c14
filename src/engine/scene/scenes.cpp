/*
 * Loads scenes by name in steps: load() only records a request, and step() builds it in a later
 * frame, then activates it once that is allowed. A request stays in the list until it is adopted
 * or fails, and its State is shared with the caller's SceneLoad. Results are posted to the main
 * thread instead of being set inside the step.
 */
#include "engine/scene/scenes.h"

#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "engine/core/per_run.h"
#include "engine/scene/scene_tree.h"

#include <map>

namespace quarrytide {

namespace {
PerRun<std::map<std::string, Layout>> layouts;
PerRun<std::vector<Ref<SceneObject>>> loadedScenes;
}

struct SceneLoad::State {
    std::string name;
    int startedIn = Clock::frame();
    bool allowed = false;
    Own<SceneObject> built;
    Completion<Ref<SceneObject>> done;
};

namespace {
PerRun<std::vector<std::shared_ptr<SceneLoad::State>>> loads;
}

float SceneLoad::progress() const
{
    if (state->done.done()) return 1;
    return state->built ? 0.9f : 0;
}

void SceneLoad::allowActivation() const
{
    state->allowed = true;
}
Task<Ref<SceneObject>> SceneLoad::done() const
{
    return state->done.task();
}

void Scenes::add(std::string name, Layout layout)
{
    (*layouts)[std::move(name)] = std::move(layout);
}

SceneLoad Scenes::load(const std::string& name, Activation activation)
{
    SceneLoad load;
    load.state = std::make_shared<SceneLoad::State>();
    load.state->name = name;
    load.state->allowed = activation == Activation::AtOnce;
    loads->push_back(load.state);
    return load;
}

std::vector<Ref<SceneObject>> Scenes::loaded()
{
    std::erase_if(*loadedScenes, [](const auto& root) { return !root; });
    return *loadedScenes;
}

void Scenes::step()
{
    // Walks a copy, because finished loads are erased from the list and a layout or callback may
    // add new ones.
    for (const auto& load : std::vector(*loads)) {
        if (load->startedIn == Clock::frame()) continue;
        try {
            if (!load->built) {
                // The name is looked up here and not in load(), so a scene may still be added
                // between the two.
                const auto layout = layouts->find(load->name);
                if (layout == layouts->end()) throw UnknownScene("There is no scene \"" + load->name + "\"");
                load->built = SceneTree::buildHeld(load->name, layout->second);
            }
            // A held scene keeps its built objects and is tested again at each step, without
            // running the layout twice.
            if (!load->allowed) continue;
            const Ref<SceneObject> root = load->built;
            // Listed before adopt(), so callbacks that run during activation already find the
            // scene in loaded().
            loadedScenes->push_back(root);
            std::erase(*loads, load);
            SceneTree::adopt(load->built, {});
            MainThread::post([load, root] { load->done.set(root); }); // whoever waits goes on in the task step
        } catch (...) {
            std::erase(*loads, load);
            MainThread::post([load, error = std::current_exception()] { load->done.fail(error); });
        }
    }
}

}
