#pragma once

#include "engine/draw/model.h"

#include <string>

// The buildings, sources, obstacles and mines of each resource. Levels count from 0.
namespace quarrytide::toy {

enum class Nature { Trees, Stalks, Heaps, Rocks, Crystals };

// All that the templates need to know of a resource.
struct Resource {
    unsigned tint; // Of its roofs.
    Stuff stuff; // Of its walls, blocks and ore.
    Nature nature; // How it is found in the wild.
    const char* product; // The emoji on the signs of its buildings.

    static const Resource& of(const std::string& name);
};

void building(Model& m, const Resource& resource, int level, int levels);
void source(Model& m, const Resource& resource, int level); // From level 6 on it is an obstacle.
void mine(Model& m, const Resource& resource, bool resting);

}
