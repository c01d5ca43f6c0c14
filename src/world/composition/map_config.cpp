/*
 * Keeps one MapConfig for the whole run and fills its dictionaries from their templates. The first
 * instance created registers itself and outlives its scene; a later one still loads its own data,
 * but Instance() goes on returning the first.
 */
#include "world/composition/map_config.h"

#include "data/loading/load_template_from_file.h"
#include "engine/core/per_run.h"

namespace quarrytide {

namespace {
PerRun<Ref<MapConfig>> firstMapConfig;
}

Ref<MapConfig> MapConfig::Instance()
{
    return *firstMapConfig;
}

// Both maps are painted from their layouts, so they share nothing and all dictionaries are empty.
void MapConfig::layOut(Ref<SceneObject> root)
{
    // The heroes component is added first, so that it is already there when init() looks for it on
    // the same object.
    root->addComponent<MapConfig_Heroes>();
    root->addComponent<MapConfig>();
}

void MapConfig::layOutHolder(Ref<SceneObject> root)
{
    root->addComponent<LoadingTemplateHolder>()->loadedTemplate = Template("MapConfig");
}

void MapConfig::created()
{
    if (!*firstMapConfig) {
        *firstMapConfig = this;
        object()->surviveSceneChanges();
    }
    init();
}

void MapConfig::init()
{
    if (std::exchange(inited, true)) return;
    clickSounds.load();
    particleSystems.load();
    mapSprites.load();
    tasks.load();
    mapAnimations.load();
    animalSprites.load();
    if (!heroes) heroes = object()->component<MapConfig_Heroes>()->heroes;
    if (!objectsPrefab) objectsPrefab = object()->component<MapConfig_Heroes>()->objectsPrefab;
}

}
