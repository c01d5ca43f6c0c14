/*
 * Starts, restores and finishes sales, and records them in the player record and the device's
 * storage. Opening a world rebuilds the candidates that start by themselves and reads the running
 * sales back from the record. After that, getActiveSales() drives the cycle: it finishes what has
 * expired, judges the candidates anew and starts those that pass. A start adds the sale to
 * activeSales, then writes its history, its restart entries and its planned end. A finish takes
 * out the sale and its restart entry but leaves the history and the planned end, from which the
 * wait before the next start is counted.
 */
#include "shop/sales/sale_manager.h"

#include "backend/config/game_features.h"
#include "backend/config/pricelist_manager.h"
#include "backend/config/remote_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "board/tables/table_ids.h"
#include "data/storage/key_value.h"
#include "data/storage/secured_key_value.h"
#include "data/time/time_utils.h"
#include "engine/core/log.h"
#include "services/analytics/analytics_manager.h"
#include "services/analytics/new_analytics_manager.h"
#include "shell/scenes/game_scene.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/product_id.h"
#include "shop/records/shop_actions.h"
#include "shop/sales/base_sale_info.h"
#include "world/composition/i_sale_scene.h"

#include <algorithm>

namespace quarrytide {

namespace {

using OfferState = AnalyticsManager::OfferState;

// Each answer of the backend replaces the history, so nobody keeps it.
Own<SaleHistory> storedSaleHistory()
{
    // There must be a logged-in player, since the record is read without asking;
    // SaleFlow::finishSale() checks this before it comes here.
    return Api::Instance().currentPlayer()->ongoingEvents->salesHistory;
}

// The world is part of the key, so each world has its own times and currentTableId must be set
// first. A sale "x" in a table "t" with the suffix ".end" gives "sm.last_sale.x_t.end".
std::string lastSaleKey(const ISaleInfo& info, const char* suffix)
{
    return SaleManager::Storage_LastSalePrefix + info.getSaleId() + '_' + info.currentTableId + suffix;
}

// An empty product id counts as none, because addRestartEntries() stores a sale without a product
// that way.
bool hasProduct(ISaleInfo& info)
{
    const auto id = info.getPurchaseId();
    return id && !id->productId.empty();
}

// The kind is part of the key, as in "limits.smallSale.maxHighestCheck", so each kind is tuned on
// its own.
SaleLimit configuredLimit(const std::string& kind)
{
    return {RemoteConfig::getInt("sales", "limits." + kind + ".maxHighestCheck", 10),
        RemoteConfig::getInt("sales", "limits." + kind + ".minHoursSinceInApp", 72)};
}

// A limit of zero or less switches its test off. With 10 and 72, a highest check of 10 still
// passes and 11 doesn't, and the last payment must be at least 72 hours old. A player without a
// payment date passes the second test.
bool isPlayerWithin(const SaleLimit& limit)
{
    const PaymentsManager& payments = PaymentsManager::Instance();
    if (limit.maxHighestCheck > 0 && payments.getHighestCheck(0) > limit.maxHighestCheck) return false;
    const BackendTime lastPayment = payments.getLastPaymentDate();
    return limit.minHoursSinceInApp <= 0 || !lastPayment.isTimeSet()
        || SaleManager::timeDifference(lastPayment) >= TimeUtilsMS::hours(limit.minHoursSinceInApp);
}

// There is one entry per sale id, shared by both worlds. A repeated start replaces just the
// parameters; the end time and the bought mark stay until setSaleFinishedTime() or setSaleBought()
// changes them. The history passed in must be the stored one, because the search for an earlier
// entry looks there.
void addHistoryEntry(SaleHistory& history, const Sale& sale)
{
    Own<SaleHistoryInfo> entry = SaleManager::getSaleHistoryInfo(sale.info->getSaleId());
    if (!entry) {
        entry = history.saleHistoryInfo.emplace_back(make<SaleHistoryInfo>());
        entry->saleId = sale.info->getSaleId();
        entry->timeSaleFinished = sale.endTime;
    }
    entry->customParameters = sale.info->getSaleParameters();
}

// A start in both worlds leaves the entry of the one that doesn't open before the end. The next start replaces it.
void addRestartEntries(SaleHistory& history, const Sale& sale)
{
    ISaleInfo& info = *sale.info;
    const auto add = [&](const std::string& tableId, const PaymentProductId& product) {
        // An entry left by an earlier start would otherwise stand beside the new one, and
        // readActiveSales() keeps the first it meets, with the old end time.
        std::erase_if(history.activeSales,
            [&](const auto& earlier) { return earlier->saleId == info.getSaleId() && earlier->tableId == tableId; });
        SaleRestartInfo& entry = *history.activeSales.emplace_back(make<SaleRestartInfo>());
        entry.saleId = info.getSaleId();
        entry.tableId = tableId;
        entry.endTime = sale.endTime;
        entry.productId = product.productId;
        entry.childProductId = product.childProductId;
    };
    if (!info.isSaleStartForMultiplyTable())
        return add(info.currentTableId, info.getPurchaseId().value_or(PaymentProductId()));
    // Each world gets its own entry with its own product, but they share one end time.
    for (const auto& [tableId, product] : info.currentProductId) add(tableId, product);
}

// Works from the entry of the sale's own world. If that is missing, the entries of the other world
// stay too, even for a sale that ends in both.
void removeRestartEntries(SaleHistory& history, const ISaleInfo& info)
{
    const auto isOfSale = [&](const Own<SaleRestartInfo>& entry) { return entry->saleId == info.getSaleId(); };
    const auto own = std::ranges::find_if(history.activeSales,
        [&](const auto& entry) { return isOfSale(entry) && entry->tableId == info.currentTableId; });
    if (own == history.activeSales.end()) return;
    history.activeSales.erase(own);
    if (info.isSaleEndForMultiplyTable()) std::erase_if(history.activeSales, isOfSale);
}

// ShowOffer and Conversion are logged under the same kind of key, the sale id, "::" and the
// purchase id. Without a product the part after "::" is empty.
void saveSaleState(ISaleInfo& info, OfferState state)
{
    const auto id = info.getPurchaseId();
    const std::string purchaseId = id ? id->ToString() : "";
    AnalyticsManager::Instance().logOfferState(
        info.getSaleId() + "::" + purchaseId, purchaseId, state, OfferReferrer::SalePopUp);
}

}

// ---- A world opens ------------------------------------------------------------------------------------------------

void SaleManager::relogin()
{
    Manager::relogin();
    SecuredKeyValue::deleteKey(STORAGE_SALE_RESTART_INFO);
}

void SaleManager::initSales(const std::string& currentTableId)
{
    // Opens the gate in getActiveSales(), which answers nothing until then.
    hasWorldOpened = true;
    availableSales.clear();
    availableSalesPriorityList.clear();
    registerSales(currentTableId);
    readActiveSales();
}

void SaleManager::registerSales(const std::string& currentTableId)
{
    for (const auto& [id, entry] : salesToRegister) {
        if (!entry.startsByItself) continue;
        const Own<ISaleInfo> info = entry.factory();
        info->currentTableId = currentTableId;
        // The price check below needs the product, which may not be known before this call.
        info->initPurchaseId();
        if (isSaleCheap(*info)) continue;
        availableSales.set(id, info);
        availableSalesPriorityList.set(id, getSaleStatusById(id));
    }
}

// Turns the record's restart entries into running sales. Expired ones come back as well, so that
// the next getActiveSales() can finish them in the usual way, with onSaleFinish() and the signal.
void SaleManager::readActiveSales()
{
    if (!isFeatureEnabled()) return;
    activeSales.clear();
    const auto history = storedSaleHistory();
    std::vector<Own<SaleRestartInfo>> kept;
    for (const auto& entry : history->activeSales) {
        const Own<Sale> sale = restoredSale(*entry);
        // Drops entries with an unknown id or without a product, and a second one for the same
        // sale and world. The duplicate is found because each restored sale joins activeSales
        // before the next entry is looked at.
        if (!sale || findActiveSale(entry->saleId, sale->info->currentTableId)) continue;
        activeSales.push_back(sale);
        kept.push_back(entry);
    }
    // The record is rewritten just when some entries were dropped and some remain. Of three
    // entries with one unknown, two are kept and sent; if all three are unknown, the record stays
    // as it was.
    if (kept.empty() || kept.size() == history->activeSales.size()) return;
    history->activeSales = kept;
    updateSaleHistory(history);
}

Own<Sale> SaleManager::restoredSale(const SaleRestartInfo& entry) const
{
    const Own<ISaleInfo> info = getSaleInfoById(entry.saleId);
    if (!info) return nullptr;
    // An entry without a world counts as one of the main world.
    info->currentTableId = entry.tableId.empty() ? MAIN_TABLE_ID : entry.tableId;
    info->currentProductId.set(info->currentTableId, PaymentProductId{entry.productId, entry.childProductId});
    // The stored product takes precedence, so the player keeps the offer he was shown. A new one
    // is chosen just when the entry held none.
    if (!hasProduct(*info)) info->initPurchaseId();
    if (hasProduct(*info)) return make<Sale>(Sale{info, entry.endTime});
    logException("[Caught] Read Active Sales (Get PurchaseId) - null " + entry.saleId);
    return nullptr;
}

// ---- The running sales --------------------------------------------------------------------------------------------

SaleManager::Sales SaleManager::getActiveSales(const std::string& tableId)
{
    if (!BackendTime::isTimeValid() || !hasWorldOpened) return {};
    // Finishing comes first, because an expired sale that still runs would block its own new
    // start. The statuses must be fresh before the starts, which read them.
    finishActiveSaleIfNeeded();
    updateSalesStatuses();
    generateAllAvailableSells();

    // Copied after the three steps above, which change the list, and then narrowed to the world
    // asked for.
    Sales sales = activeSales;
    std::erase_if(sales, [&](const Own<Sale>& sale) { return sale->info->currentTableId != tableId; });
    return sales;
}

Own<Sale> SaleManager::getActiveSaleById(const std::string& saleId) const
{
    for (const auto& sale : activeSales)
        if (sale->info->getSaleId() == saleId) return sale;
    return nullptr;
}

Own<Sale> SaleManager::findActiveSale(const std::string& saleId, const std::string& tableId) const
{
    for (const auto& sale : activeSales)
        if (sale->info->getSaleId() == saleId && sale->info->currentTableId == tableId) return sale;
    return nullptr;
}

void SaleManager::updateSaleButtons()
{
    // Nothing happens when the active scene is no ISaleScene.
    if (const auto scene = as<ISaleScene>(GameScene::activeScene())) scene->updateSaleButtons();
}

// ---- The rules of a start -----------------------------------------------------------------------------------------

bool SaleManager::isFeatureEnabled()
{
    return GameFeatures::salesFeature;
}

SaleLimit SaleManager::smallSalesLimit()
{
    return configuredLimit("smallSale");
}

SaleLimit SaleManager::energySaleLimit()
{
    return configuredLimit("energySale");
}

std::function<bool()> SaleManager::fixedTimeCondition(const LocalTime& startTime, const LocalTime& endTime)
{
    // The bounds are captured by value, so the condition may outlive the arguments, and they are
    // turned into milliseconds again at each call.
    return [=] {
        const int64_t now = TimeUtilsMS::DeviceNow();
        return TimeUtilsMS::getTime(startTime) <= now && now <= TimeUtilsMS::getTime(endTime);
    };
}

Own<ISaleInfo> SaleManager::getSaleInfoById(const std::string& id) const
{
    const RegisteredSale* entry = salesToRegister.get(id);
    return entry ? entry->factory() : nullptr;
}

SaleStatus SaleManager::getSaleStatusById(const std::string& saleId) const
{
    // Judges a new description, not the one in availableSales. An unknown id is NotAvailable, and
    // StandBy is not among the answers.
    const Own<ISaleInfo> info = getSaleInfoById(saleId);
    return info && isStartConditionFullFilled(*info) ? SaleStatus::Visible : SaleStatus::NotAvailable;
}

bool SaleManager::isSaleCheap(ISaleInfo& info)
{
    const auto id = info.getPurchaseId();
    // A sale without a product has no price to judge and doesn't count as cheap.
    return id && PaymentsManager::Instance().hasPlayerTooCheapPrice(id->productId);
}

bool SaleManager::isStartConditionFullFilled(ISaleInfo& info) const
{
    if (testReadySales.contains(info.getSaleId())) return true;
    const auto limit = info.saleLimits();
    // The payment limits come on top of the sale's own condition; a sale without limits needs just
    // the latter.
    return (!limit || isPlayerWithin(*limit)) && info.isStartConditionFullFilled();
}

// The order matters: a sale marked as ready skips the conditions and the wait, but not the feature
// switch, nor the check that it isn't running in this world already.
bool SaleManager::canStartSale(ISaleInfo& info) const
{
    if (!isFeatureEnabled() || findActiveSale(info.getSaleId(), info.currentTableId)) return false;
    if (testReadySales.contains(info.getSaleId())) return true;
    if (!isStartConditionFullFilled(info)) return false;
    // The wait runs from the planned end, even if the sale was bought earlier. With a wait of
    // three days, a sale of 24 hours bought after one hour can start again 23 + 72 = 95 hours
    // after the purchase. An interval below 1 means no wait.
    return info.getSameSaleInterval() < 1 || getTimeSinceLastSale(info) >= info.getSameSaleInterval();
}

// ---- Starting -----------------------------------------------------------------------------------------------------

void SaleManager::updateSalesStatuses()
{
    updateAvailableSaleCheapPrice();
    for (const auto& [id, info] : availableSales) availableSalesPriorityList.set(id, getSaleStatusById(id));
}

void SaleManager::updateAvailableSaleCheapPrice()
{
    // Walks a copy because the loop erases from the map. An erased sale returns at the earliest
    // when a world opens and registerSales() judges it again.
    for (const auto& [id, info] : OrderedMap(availableSales)) {
        if (!isSaleCheap(*info)) continue;
        availableSales.erase(id);
        availableSalesPriorityList.erase(id);
    }
}

// The route's parameters name no world, so a start in the middle of play shows only an icon.
void SaleManager::generateAllAvailableSells()
{
    for (const auto& [id, status] : OrderedMap(availableSalesPriorityList)) {
        // Asked again right before each start, because a start earlier in this loop, or a nested
        // call from the icons, may have changed what runs.
        const Own<ISaleInfo> info = getSaleInfoToStart(id);
        if (!info || !hasProduct(*info)) continue;
        startNewSale(info);
        MiniRouteParams noWorld;
        if (const MiniRoute route = info->getCustomRoute()) route(GameScene::activeScene(), noWorld);
    }
}

Own<ISaleInfo> SaleManager::getSaleInfoToStart(const std::string& id) const
{
    const SaleStatus* status = availableSalesPriorityList.get(id);
    const Own<ISaleInfo>* info = availableSales.get(id);
    // A sale that starts by itself is held back while it runs in either world, whereas
    // canStartSale() looks at its own world alone. NotAvailable needs no test here, since
    // canStartSale() checks the conditions itself.
    if (!status || *status == SaleStatus::StandBy || !info || isSaleActiveById(id)) return nullptr;
    return canStartSale(**info) ? *info : nullptr;
}

// Several sales may share a type. They are tried in the registry's order, and the first that runs
// already or may start is the answer; one that may not start leaves the chance to the next.
Own<Sale> SaleManager::tryToStartSaleByType(SaleType saleType, const MiniRouteParams& args)
{
    for (const auto& [id, entry] : salesToRegister) {
        const Own<BaseSaleInfo> info = entry.factory();
        if (info->getSaleType() != saleType) continue;
        for (const auto& running : getActiveSales(args.currentTableId))
            if (running->info->getSaleId() == id) return running;
        info->saleItem = args.item;
        // Must be set before canStartSale(), which looks up the running sale and the last end by
        // world.
        info->currentTableId = args.currentTableId;
        if (canStartSale(*info)) return startNewSale(info);
    }
    return nullptr;
}

Own<Sale> SaleManager::startNewSale(const Own<ISaleInfo>& info)
{
    if (!info) return nullptr;
    // The mark of testMarkSaleAsReady() serves for one start.
    testReadySales.erase(info->getSaleId());
    return startNewSale(info, BackendTime::Now() + info->getDuration());
}

Own<Sale> SaleManager::startNewSale(const Own<ISaleInfo>& info, BackendTime endTime)
{
    // The product must be settled before the restart entries below are written, since they store
    // it.
    info->initPurchaseId();
    const BackendTime fixedEnd = info->getFixedEndTime();
    // A fixed end wins over the one passed in: a sale with a duration of 24 hours whose fixed end
    // is 5 hours away runs for 5 hours.
    const auto sale = make<Sale>(Sale{info, fixedEnd.isTimeSet() ? fixedEnd : endTime});
    // Must come before updateSaleButtons(). The icons ask for the running sales again, and a sale
    // not yet listed could be started a second time.
    activeSales.push_back(sale);

    const auto history = storedSaleHistory();
    addHistoryEntry(*history, *sale);
    addRestartEntries(*history, *sale);
    updateSaleHistory(history);
    commitSaleInfoLastTime(*info, sale->endTime);
    updateSaleButtons();
    return sale;
}

// ---- Finishing ----------------------------------------------------------------------------------------------------

void SaleManager::finishActiveSale(Own<Sale> sale)
{
    // Each round removes one match, so the loop ends once nothing runs under this id in this
    // world. The sale is taken out before onSaleFinish() and the listeners are called, so they no
    // longer find it running. The parameter is held by value and stays alive after its removal
    // from the list.
    while (const Own<Sale> running = findActiveSale(sale->info->getSaleId(), sale->info->currentTableId)) {
        std::erase(activeSales, running);
        // Makes a flow that still waits in the scene's queue end without opening its pop-up.
        running->isFinished = true;
        running->info->onSaleFinish();
        saleFinished.emit(running);
        // Without this the sale would come back the next time a world opens.
        removeRestartEntries(*storedSaleHistory(), *running->info);
    }
    updateSaleHistory(storedSaleHistory());
    updateSaleButtons();
}

void SaleManager::finishActiveSaleIfNeeded()
{
    if (!BackendTime::isTimeValid()) return;
    // The copy may hold sales that a nested call has finished meanwhile, hence the test of
    // isFinished.
    for (const auto& sale : Sales(activeSales))
        if (!sale->isFinished && sale->isExpired() && sale->info->shouldFinishOnExpire()) finishActiveSale(sale);
}

void SaleManager::endSaleIfItIsActive(const PaymentProductId& productId)
{
    for (const auto& sale : Sales(activeSales)) {
        // The product may be sold in both worlds, so the search goes on after a match. A sale
        // without a product doesn't match.
        if (sale->info->getPurchaseId() != productId) continue;
        finishActiveSale(sale);
        saveSaleState(*sale->info, OfferState::Conversion);
    }
}

// ---- What is remembered -------------------------------------------------------------------------------------------

Own<SaleHistoryInfo> SaleManager::getSaleHistoryInfo(const std::string& saleId)
{
    const auto history = storedSaleHistory();
    // Hands out the record's own entry, so a change made to it reaches the history; the two
    // setters below rely on this.
    for (const auto& entry : history->saleHistoryInfo)
        if (entry->saleId == saleId) return entry;
    return nullptr;
}

void SaleManager::setSaleBought(bool hasBought, const std::string& saleId)
{
    if (const auto entry = getSaleHistoryInfo(saleId)) entry->hasSaleBought = hasBought;
    updateSaleHistory(storedSaleHistory());
}

void SaleManager::setSaleFinishedTime(BackendTime time, const std::string& saleId)
{
    if (const auto entry = getSaleHistoryInfo(saleId)) entry->timeSaleFinished = time;
    updateSaleHistory(storedSaleHistory());
}

void SaleManager::updateSaleHistory(const Own<SaleHistory>& history)
{
    // The whole history is handed over, not just the change.
    ApiPendingActions::addAction(make<UpdateSaleHistoryAction>(history));
}

int64_t SaleManager::getTimeSinceLastSale(const ISaleInfo& info)
{
    // Negative while the planned end lies ahead, which holds back a sale that was finished early.
    return timeDifference(BackendTime::createFromBackendTime(KeyValue::readLong(lastSaleKey(info, ".end"))));
}

void SaleManager::commitSaleInfoLastTime(const ISaleInfo& info, BackendTime lastTime)
{
    KeyValue::writeLong(lastSaleKey(info, ".end"), lastTime.asBackendTime());
}

void SaleManager::commitSaleInfoLastPopUp(const ISaleInfo& info, BackendTime lastTime)
{
    KeyValue::writeLong(lastSaleKey(info, ".popup"), lastTime.asBackendTime());
}

// ---- Buying -------------------------------------------------------------------------------------------------------

Own<InAppProduct> SaleManager::getProduct(const std::optional<PaymentProductId>& productId)
{
    return productId ? ProductId::getInAppProduct(productId->productId) : nullptr;
}

std::optional<InAppPrice> SaleManager::getPrice(ISaleInfo& info)
{
    // No price is answered without a product id or when the store has no such product, so callers
    // must handle an empty result.
    const auto product = getProduct(info.getPurchaseId());
    if (!product) return {};
    return product->price;
}

SalePurchaseInfo SaleManager::getSalePurchaseInfo(ISaleInfo& info)
{
    const PaymentProductId id = info.getPurchaseId().value_or(PaymentProductId());
    const TransactionBenefit* benefit = PricelistManager::Instance().getPurchaseBenefit(id);
    // A missing benefit is logged, and the purchase goes on with an empty one.
    if (!benefit) logException("[Caught] purchase benefit missing " + id.ToString());
    return {info.getSaleId(), id, benefit ? *benefit : TransactionBenefit(), getProduct(id)};
}

void SaleManager::onSalePopUpOpened(const Own<ISaleInfo>& info)
{
    if (!info) return logException("Sale info missing");
    saveSaleState(*info, OfferState::ShowOffer);
    NewAnalyticsManager::Instance().logShopOpened(GameShopType::Sale, info->getSaleId());
}

// ---- For the developer console ------------------------------------------------------------------------------------

void SaleManager::resetAllSales()
{
    // Finishing sends the old history, so the empty one must be sent last to replace it.
    for (const auto& sale : Sales(activeSales)) finishActiveSale(sale);
    for (const auto& [id, entry] : salesToRegister) entry.factory()->resetSale();
    resetStorageSalesInfo();
    updateSaleHistory(make<SaleHistory>());
}

void SaleManager::resetStorageSalesInfo() const
{
    for (const auto& [id, entry] : salesToRegister) {
        const Own<ISaleInfo> info = entry.factory();
        for (const auto tableId : {MAIN_TABLE_ID, SECOND_TABLE_ID}) {
            // The storage keys are built from currentTableId, so one description serves both
            // worlds in turn.
            info->currentTableId = tableId;
            commitSaleInfoLastTime(*info, BackendTime::Unknown);
            commitSaleInfoLastPopUp(*info, BackendTime::Unknown);
        }
    }
}

void SaleManager::testMarkSaleAsReady(const std::string& saleId)
{
    // Unknown ids are ignored. The mark stays until startNewSale() uses it up.
    if (salesToRegister.contains(saleId)) testReadySales.insert(saleId);
}

}
