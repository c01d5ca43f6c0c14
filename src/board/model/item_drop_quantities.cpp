/*
 * Both draws pass the upper end plus one, because the generators exclude it: 2 to 4 becomes (2,
 * 5).
 */
#include "board/model/item_drop_quantities.h"

#include "board/model/seeded_random.h"
#include "engine/core/random.h"

namespace quarrytide {

int ItemDropQuantities::getDropAmount() const
{
    return Random::range(quantities.first, quantities.second + 1);
}

int ItemDropQuantities::getDropAmount(const Guid& seedId, int offset) const
{
    return SeededRandom(seedId, offset).next(quantities.first, quantities.second + 1);
}

}
