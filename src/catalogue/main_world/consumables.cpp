/*
 * Builds the energy group under the "main" table through buildEnergy.
 */
#include "catalogue/kit/energy_family.h"

namespace quarrytide {

MergeItemGroup EnergyItem::itemGroup()
{
    return buildEnergy(ID, "main");
}

}
