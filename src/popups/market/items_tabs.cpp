/*
 * Gives a tab's translated caption, or logs the failure and falls back to the name of the enum
 * value.
 */
#include "popups/market/items_tabs.h"

#include "data/translations/translation.h"
#include "engine/core/enum_name.h"
#include "engine/core/log.h"

#include <iterator>

namespace quarrytide {

std::string ItemTabsTranslation::getTranslation(ItemsTabs tab)
{
    constexpr TranslationKey captions[] = {_("Banknotes"), _("Ingredients"), _("Chest"), _("Special"), _("Bundles")};
    // The tab's number is the index, so the captions keep the order of ItemsTabs. None, 5, falls
    // past the end.
    if (const auto index = static_cast<size_t>(tab); index < std::size(captions))
        return Translation::_(captions[index]);
    logException("Translation for " + enumName(tab) + " not found!");
    return enumName(tab);
}

}
