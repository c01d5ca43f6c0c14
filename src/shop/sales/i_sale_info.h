#pragma once

#include "board/model/item_ref.h"
#include "data/loading/loading_task_v2.h"
#include "data/time/backend_time.h"
#include "economy/records/full_price_list.h"
#include "shell/routes/mini_route.h"

#include <optional>
#include <string>

namespace quarrytide {

class MergeWorldSceneBase;
struct Sale;

// Keeps a sale from players who pay much, or have paid lately. A value of 0 or less is no limit.
struct SaleLimit {
    int maxHighestCheck = 0; // In dollars.
    int minHoursSinceInApp = 0;
};

// The description of a sale: what it sells, when it may start, how long it runs and how it is shown. Descriptions are
// cheap and remember nothing. SaleManager makes a new one for each question, and each running sale has its own.
// BaseSaleInfo has the usual answers. All durations are in milliseconds.
class ISaleInfo {
public:
    virtual ~ISaleInfo() = default;

    std::string currentTableId; // The world that the description stands for. It is empty on a new one.
    OrderedMap<std::string, PaymentProductId> currentProductId; // By table id. initPurchaseId() fills it.
    ItemRef saleItem; // The item that a feature has started the sale for, if any.

    virtual std::string getSaleId() const = 0; // Its key in the registry, the history and the device's storage.

    // ---- What it sells ----

    virtual void initPurchaseId() = 0; // Chooses the product of each world in which the sale can be bought.
    virtual std::optional<PaymentProductId> getPurchaseId() = 0; // The product of the current world.
    // A reward that is paid in place of the price list's.
    virtual std::optional<TransactionBenefit> getSaleBenefit(const std::string& tableId) = 0;
    virtual int getDiscountAmount() = 0; // In percent.
    virtual int getCrystalAmount() = 0;
    virtual int getBanknotesAmount() = 0;
    virtual int getEntityTypeAmount(EntityType type) = 0;
    virtual std::optional<MergeItemBenefit> getFirstItem() = 0;
    virtual int getFirstItemAmount() = 0;
    virtual std::optional<MergeItemBenefit> getSecondItem() = 0;
    virtual int getSecondItemAmount() = 0;

    // ---- When it runs ----

    virtual bool isStartConditionFullFilled() = 0; // Its own rule. The manager adds the limits and the interval.
    virtual std::optional<SaleLimit> saleLimits() const = 0;
    // Counted from the planned end of its last start in the same world. Below 1 there is no interval.
    virtual int64_t getSameSaleInterval() const = 0;
    virtual int64_t getDuration() const = 0; // A sale without a duration has no icon.
    virtual BackendTime getFixedEndTime() const = 0; // When it is set, it wins over the duration.
    virtual bool shouldFinishOnExpire() const = 0; // False keeps an expired sale running until a route finishes it.
    virtual bool isSaleStartForMultiplyTable() const = 0; // A start is stored for every world that has a product.
    virtual bool isSaleEndForMultiplyTable() const = 0; // A finish is stored for every world.
    virtual JSONObject getSaleParameters() const = 0; // They go into the history at each start.
    virtual void onSaleStart() = 0;
    virtual void onSaleFinish() = 0;

    // ---- How it is shown ----

    virtual std::string getSaleButtonPrefabId() const = 0; // The id of its icon on the HUD.
    // Plans the pop-up of the running sale, and calls back when the flow has ended.
    virtual void createPopUp(Ref<MergeWorldSceneBase> scene, Own<Sale> saleInDelegate, CallbackVoid callback) = 0;
    virtual MiniRoute getCustomRoute() const = 0; // It runs after a start, and whenever the sale's world opens.
    virtual void resetSale() = 0; // Forgets what its routes have remembered in this run.
};

}
