#include "world/art/resources/source_look.h"

#include "world/art/kit/nature.h"
#include "world/art/resources/materials.h"

namespace quarrytide::toy {

namespace {
constexpr int firstObstacleLevel = 6, secondObstacleLevel = 9;

// A size that a group has twice is turned a little and has toadstools, so that the two can be told apart.
void twinObstacle(Model& m, const SourceLook& look)
{
    m.placed({}, 1.04f, 24, [&] { look.obstacle(m, look.secondObstacle); });
    put(m, &toadstool, {26, 0, 36}, 1.15f);
    put(m, &toadstool, {39, 0, 30}, 0.8f);
}
}

void SourceLook::build(Model& m, int level) const
{
    if (level < firstObstacleLevel) return level % 2 ? source(m, level / 2) : kits[level / 2](m);

    if (level == secondObstacleLevel && secondObstacle != Huge)
        twinObstacle(m, *this);
    else
        obstacle(m, std::min<int>(level - firstObstacleLevel, Huge));
    undergrowth(m);
}

void weeds(Model& m)
{
    m.rock({-12, 0, 36}, {19, 12, 17}, 4, stone);
    sprout(m, {-26, 0, 34}, 17, 0x4ca838);
    sprout(m, {36, 0, -12}, 16, 0x4ca838);
}

void jungleFloor(Model& m)
{
    m.rock({36, 0, -8}, {20, 14, 20}, 4, lavaRock);
    put(m, &hibiscus, {-14, 0, 33}, 0.9f);
}

}
