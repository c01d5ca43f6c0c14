/*
 * Stores the sales as text in the preferences, one line for each. Each change reads the whole
 * list, alters it and writes it back through saveSales(), which also drops the sales that are
 * finished. Nothing is kept in memory, so a list from sales() is a copy that later changes don't
 * reach.
 */
#include "engine/device/store_ledger.h"

#include "engine/core/clock.h"
#include "engine/files/preferences.h"

#include <iomanip>
#include <sstream>

namespace quarrytide {

namespace {
constexpr auto ledgerKey = "LocalStore.sales"; // It holds one line for each sale.

void saveSales(const std::vector<StoreSale>& sales)
{
    std::ostringstream text;
    for (const StoreSale& sale : sales) {
        // A sale goes once it is reported, no longer held and past its first end. The last
        // condition keeps a subscription that was shortened for a clock set back, since its first
        // end may hold again. For other products firstEnd is 0, so being confirmed and reported is
        // enough.
        if (sale.isReported && !sale.isHeld() && Clock::utcMilliseconds() >= sale.firstEnd) continue;
        // std::quoted escapes quotes and backslashes, so a payload with spaces or quotes comes
        // back as one field.
        text << std::quoted(sale.productId) << ' ' << std::quoted(sale.transactionId) << ' '
             << std::quoted(sale.payload) << ' ' << sale.runsUntil << ' ' << sale.isConfirmed << ' ' << sale.isReported
             << ' ' << sale.firstEnd << '\n';
    }
    Preferences::set(ledgerKey, text.str());
    Preferences::flush();
}

template <class T>
void change(const std::string& transactionId, T StoreSale::* property, T value)
{
    auto sales = StoreLedger::sales();
    for (StoreSale& sale : sales)
        if (sale.transactionId == transactionId) sale.*property = value;
    saveSales(sales);
}
}

bool StoreSale::isHeld() const
{
    // At runsUntil itself a subscription is already over. Its confirmation plays no part here.
    return runsUntil > 0 ? Clock::utcMilliseconds() < runsUntil : !isConfirmed;
}

std::vector<StoreSale> StoreLedger::sales()
{
    std::istringstream text(Preferences::text(ledgerKey));
    std::vector<StoreSale> sales;
    StoreSale sale;
    while (text >> std::quoted(sale.productId) >> std::quoted(sale.transactionId) >> std::quoted(sale.payload)
        >> sale.runsUntil >> sale.isConfirmed >> sale.isReported) {
        sale.firstEnd = sale.runsUntil;
        // A space after the last flag means that another field follows; a line break means that
        // runsUntil stands in for it.
        if (text.peek() == ' ') text >> sale.firstEnd; // Older versions didn't write it.
        sales.push_back(sale);
    }
    return sales;
}

void StoreLedger::add(const StoreSale& sale)
{
    auto all = sales();
    all.push_back(sale);
    saveSales(all);
}

void StoreLedger::markConfirmed(const std::string& transactionId)
{
    change(transactionId, &StoreSale::isConfirmed, true);
}

void StoreLedger::markReported(const std::string& transactionId)
{
    change(transactionId, &StoreSale::isReported, true);
}

void StoreLedger::setEnd(const std::string& transactionId, int64_t runsUntil)
{
    change(transactionId, &StoreSale::runsUntil, runsUntil);
}

}
