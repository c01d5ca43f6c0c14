/*
 * Counts the living GatheredActions objects of this run, so nested ones keep postponing until the
 * last has gone.
 */
#include "backend/player/gathered_actions.h"

#include "engine/core/per_run.h"

namespace quarrytide {

namespace {
PerRun<int> gatherings;
}

GatheredActions::GatheredActions()
{
    ++*gatherings;
}

GatheredActions::~GatheredActions()
{
    --*gatherings;
}

bool GatheredActions::areGathered()
{
    return *gatherings > 0;
}

}
