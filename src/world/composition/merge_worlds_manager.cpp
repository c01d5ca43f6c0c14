#include "world/composition/merge_worlds_manager.h"

#include "world/composition/world_builder.h"

namespace quarrytide {

void MergeWorldsManager::init()
{
    mainWorld = MainWorldBuilder::createWorld();
    secondWorld = SecondWorldBuilder::createWorld();
}

}
