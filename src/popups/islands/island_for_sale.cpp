/*
 * Holds the fixed table of islands on sale and looks up rows by cloud id. Both functions hand out
 * views of static data, so their results stay valid after the call.
 */
#include "popups/islands/island_for_sale.h"

#include "popups/islands/extra_islands_route.h"
#include "shop/payments/product_id.h"

#include <algorithm>

namespace quarrytide {

std::span<const IslandForSale> IslandForSale::all()
{
    using enum ExtraIslandsPopUp::IslandStyle;
    using Id = ExtraIslandsRoute;
    // Each row has either a crystal price or a product, never both: the first island costs 15
    // crystals, while the second has a price of 0 and a product.
    static const IslandForSale islands[] = {
        {Id::BETON_ISLAND_ALIAS, _("Frozen Island"), BetonIsland, 15, {}},
        {Id::PAVING_ISLAND_ALIAS, _("Diamond Island"), PavingIsland, 0, ProductId::extraIslandPaving},
        {Id::ASPHALT_ISLAND_ALIAS, _("Ruby Island"), AsphaltIsland, 0, ProductId::extraIslandAsphalt},
        {Id::FORGOTTEN_ISLAND_ALIAS, _("Forgotten Island"), ForgottenIsland, 0, ProductId::extraIslandForgotten},
        {Id::EL_DORADO_ISLAND_ALIAS, _("El Dorado Island"), ElDoradoIslandAlias, 0, ProductId::extraIslandElDorado},
        {Id::CENTER_ISLAND_ALIAS, _("Central Island"), CenterIslandAlias, 30, {}},
        {Id::WILD_BEACH_ISLAND_ALIAS, _("Wild Beach Island"), WildBeachIslandAlias, 0, ProductId::extraIslandWildBeach},
        {Id::SAPPHIRE_ISLAND_ALIAS, _("Sapphire Island"), SapphireIslandAlias, 0, ProductId::extraIslandSapphire},
    };
    return islands;
}

const IslandForSale& IslandForSale::of(const std::string& cloudId)
{
    // It is static because a reference to it is returned. Its style still reads BetonIsland, so
    // the style can't tell an unknown island from a known one.
    static const IslandForSale unknown;
    const auto islands = all();
    const auto found = std::ranges::find(islands, cloudId, &IslandForSale::cloudId);
    return found == islands.end() ? unknown : *found;
}

}
