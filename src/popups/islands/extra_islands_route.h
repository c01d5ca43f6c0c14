#pragma once

#include "data/translations/lazy_translation.h"
#include "economy/records/full_price_list.h"
#include "popups/islands/extra_islands_pop_up.h"
#include "runtime/util/callback_success.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

struct TableCloudInfo;

// Sells an extra island. It answers once: true when the island is paid for, and false when the pop-up goes without
// that. The caller opens the zone. After a failed purchase the pop-up stays for another try.
class ExtraIslandsRoute : public PopUpRoute<ExtraIslandsPopUp, bool> {
public:
    static constexpr auto BETON_ISLAND_ALIAS = "Fog-BetonIsland", PAVING_ISLAND_ALIAS = "Fog-PavingIsland",
                          ASPHALT_ISLAND_ALIAS = "Fog-AsphaltIsland", FORGOTTEN_ISLAND_ALIAS = "Fog-ForgottenIsland",
                          EL_DORADO_ISLAND_ALIAS = "Fog-ElDoradoIsland", CENTER_ISLAND_ALIAS = "Fog-CenteredIsland",
                          WILD_BEACH_ISLAND_ALIAS = "Fog-WildBeachIsland", SAPPHIRE_ISLAND_ALIAS = "Fog-SapphireIsland";

    static void startRoute(const TableCloudInfo& cloudInfo, Ref<GameScene> scene, std::string tableId,
        Own<InGameEventInfo> eventInfo, CallbackSuccess onPurchaseCompleted);
    // The task ends when the route has answered and its pop-up has gone.
    static Task<> startRouteAsync(const TableCloudInfo& cloudInfo, Ref<GameScene> scene, std::string tableId,
        Own<InGameEventInfo> eventInfo, CallbackSuccess onPurchaseCompleted);

    static TranslationKey getIslandName(const std::string& cloudId);
    static ExtraIslandsPopUp::IslandStyle getIslandStyle(const std::string& cloudId);
    static int getCrystalsPrice(const std::string& cloudId); // 0 for an island that costs real money.
    static std::optional<PaymentProductId> getPaymentProduct(const std::string& cloudId);

    ExtraIslandsRoute(std::string islandAlias, std::string tableId, Own<InGameEventInfo> eventInfo);

private:
    void initButtons() override;
    Task<> onCrystalsButtonClicked();
    Task<> onRealMoneyButtonCLicked();
    void processResult(bool isPaid);

    const std::string islandAlias, tableId;
    const PurchaseReferer referer;
    const Own<InGameEventInfo> eventInfo;
};

}
