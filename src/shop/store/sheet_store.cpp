/*
 * Waits for the sheet's answer: Buy gives no failure, anything else gives Cancelled.
 */
#include "shop/store/sheet_store.h"

#include "shop/store/store_sheet.h"

namespace quarrytide {

Task<std::optional<PurchaseFailure>> SheetStore::askPlayer(Own<StoreProduct> product)
{
    if (co_await StoreSheet::open(*product)->answer()) co_return std::nullopt;
    co_return PurchaseFailure::Cancelled;
}

}
