#pragma once

#include "runtime/app/manager.h"
#include "runtime/subjects/subject.h"
#include "shop/records/in_app_price.h"
#include "shop/records/sale_history.h"
#include "shop/sales/sale.h"
#include "shop/sales/sale_registry.h"
#include "shop/sales/sale_type.h"

#include <functional>
#include <set>
#include <vector>

namespace quarrytide {

struct InAppProduct;

enum class SaleStatus { Visible = 1, StandBy = 2, NotAvailable = 3 };

// What the payment flow needs to buy a sale.
struct SalePurchaseInfo {
    std::string saleId;
    PaymentProductId productId;
    TransactionBenefit saleBenefit;
    Own<InAppProduct> concreteProduct; // None when the store doesn't sell it.
};

// Decides when sales start and end, and keeps the running ones of both worlds. The player record holds their history,
// from which they come back whenever a world opens. Nothing ticks: sales expire, and the starter packs start, when
// somebody asks for the running sales.
//
// Each start and each finish refreshes the HUD's icons, which ask again. So the manager is re-entered, and its loops
// walk copies of its lists.
class SaleManager final : public Manager<SaleManager> {
public:
    using Sales = std::vector<Own<Sale>>;

    static constexpr int64_t BasicSameSaleInterval = 259'200'000; // Three days.
    static constexpr BackendTime BasicFixedEndTime{}; // The sale has no fixed end.
    static constexpr auto Storage_LastSalePrefix = "sm.last_sale.";
    static constexpr auto STORAGE_SALE_RESTART_INFO = "sm.sale_restart_info"; // Earlier versions kept the sales there.

    OrderedMap<std::string, RegisteredSale> salesToRegister = saleRegistry();
    Subject<Own<Sale>> saleFinished; // Its listeners must not start sales.

    void init() override { }
    static void relogin();
    void initSales(const std::string& currentTableId); // A world scene calls it as it opens.

    // ---- The running sales ----

    // First finishes the sales that have expired and starts those that start by themselves. Without a valid time, and
    // before a world has opened, it does nothing and answers an empty list.
    Sales getActiveSales(const std::string& tableId);
    Own<Sale> getActiveSaleById(const std::string& saleId) const; // The first one, in any world.
    bool isSaleActiveById(const std::string& saleId) const { return static_cast<bool>(getActiveSaleById(saleId)); }
    static void updateSaleButtons();

    // ---- Starting ----

    static bool isFeatureEnabled();
    static SaleLimit smallSalesLimit();
    static SaleLimit energySaleLimit();
    // The condition holds while the device's clock lies between the two, both included.
    static std::function<bool()> fixedTimeCondition(const LocalTime& startTime, const LocalTime& endTime);

    Own<ISaleInfo> getSaleInfoById(const std::string& id) const; // A new description, or none for an unknown id.
    SaleStatus getSaleStatusById(const std::string& saleId) const;
    const OrderedMap<std::string, Own<ISaleInfo>>& getAvailableSales() const { return availableSales; }
    static bool isSaleCheap(ISaleInfo& info); // The player is no longer offered its price.
    bool isStartConditionFullFilled(ISaleInfo& info) const;
    bool canStartSale(ISaleInfo& info) const;
    // Answers the sale of this kind that runs in the parameters' world afterwards, new or not, or none.
    Own<Sale> tryToStartSaleByType(SaleType saleType, const MiniRouteParams& args);
    // Both ask no rule.
    Own<Sale> startNewSale(const Own<ISaleInfo>& info);
    Own<Sale> startNewSale(const Own<ISaleInfo>& info, BackendTime endTime);

    // ---- Finishing ----

    void finishActiveSale(Own<Sale> sale); // Finishes whatever runs under its id in its world.
    void finishActiveSaleIfNeeded(); // Finishes the sales that have expired, unless they wait for a last chance.
    void endSaleIfItIsActive(const PaymentProductId& productId); // This product was just bought.

    // ---- What is remembered ----

    static Own<SaleHistoryInfo> getSaleHistoryInfo(const std::string& saleId); // None for a sale that never started.
    static void setSaleBought(bool hasBought, const std::string& saleId);
    static void setSaleFinishedTime(BackendTime time, const std::string& saleId);
    static void updateSaleHistory(const Own<SaleHistory>& history);
    static int64_t getTimeSinceLastSale(const ISaleInfo& info); // Since the planned end of its last start, in ms.
    static void commitSaleInfoLastTime(const ISaleInfo& info, BackendTime lastTime);
    static void commitSaleInfoLastPopUp(const ISaleInfo& info, BackendTime lastTime);
    static int64_t timeDifference(BackendTime pastTime) { return BackendTime::Now().timeSince(pastTime); }

    // ---- Buying ----

    static Own<InAppProduct> getProduct(const std::optional<PaymentProductId>& productId);
    static std::optional<InAppPrice> getPrice(ISaleInfo& info);
    static SalePurchaseInfo getSalePurchaseInfo(ISaleInfo& info);
    static void onSalePopUpOpened(const Own<ISaleInfo>& info); // Tells analytics.

    // ---- For the developer console ----

    void resetAllSales();
    void resetStorageSalesInfo() const;
    void testMarkSaleAsReady(const std::string& saleId); // Its next start skips the rules.

private:
    void registerSales(const std::string& currentTableId);
    void readActiveSales();
    Own<Sale> restoredSale(const SaleRestartInfo& entry) const;
    Own<Sale> findActiveSale(const std::string& saleId, const std::string& tableId) const;
    void updateSalesStatuses();
    void updateAvailableSaleCheapPrice();
    void generateAllAvailableSells();
    Own<ISaleInfo> getSaleInfoToStart(const std::string& id) const;

    // The sales that start by themselves, for the world that opened last.
    OrderedMap<std::string, Own<ISaleInfo>> availableSales;
    OrderedMap<std::string, SaleStatus> availableSalesPriorityList;
    bool hasWorldOpened = false;
    Sales activeSales; // In the order of their start.
    std::set<std::string> testReadySales;
};

}
