#include "shop/sales/sale_registry.h"

#include "shop/starter_packs/new_starter_pack_sale_info.h"
#include "shop/starter_packs/super_starter_pack_sale_info.h"
#include "shop/starter_packs/ultimate_value_deal_info.h"
#include "shop/vip/vip_sale_info.h"

namespace quarrytide {

OrderedMap<std::string, RegisteredSale> saleRegistry()
{
    constexpr bool byItself = true, byFeature = false;
    return {
        {NewStarterPackSaleInfo::SaleId, {&make<NewStarterPackSaleInfo>, byItself}},
        {SuperStarterPackSaleInfo::SaleId, {&make<SuperStarterPackSaleInfo>, byItself}},
        {UltimateValueDealInfo::SaleId, {&make<UltimateValueDealInfo>, byItself}},
        {VipSaleInfo::SALE_ID, {&make<VipSaleInfo>, byFeature}},
    };
}

}
