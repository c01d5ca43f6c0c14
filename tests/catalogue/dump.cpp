/*
 * Writes an item group as text by appending to one string. A small writer knows how to print
 * fields, drop tables and amounts; the functions after it decide what is printed and in which
 * order. Fields with their default value are left out, so a line shows only what a table has set
 * or the catalogue has derived. The golden texts are compared with this output letter by letter,
 * so a change of order, spacing or separators here changes them too.
 */
#include "catalogue/dump.h"

#include "engine/core/enum_name.h"

#include <fmt/format.h>
#include <iterator>
#include <type_traits>

namespace quarrytide {

namespace {

// Holds a reference to the caller's string, which must outlive it, and only ever appends.
class Dump {
public:
    explicit Dump(std::string& out)
        : out(out)
    {
    }

    template <class... Args>
    void print(fmt::format_string<Args...> format, Args&&... args)
    {
        fmt::format_to(std::back_inserter(out), format, std::forward<Args>(args)...);
    }

    template <class Record, class T>
    void field(const char* name, const Record& record, T Record::* member)
    {
        // A default-built record serves as the measure and is built once per instantiation. A
        // changed default in the record therefore changes which fields appear.
        static const Record untouched;
        if (record.*member == untouched.*member) return;
        print(" {}", name);
        // A bool that gets here differs from its default, so the name alone means true, and
        // "=false" appears only for one that is true by default.
        if constexpr (!std::is_same_v<T, bool>) {
            out += '=';
            value(record.*member);
        } else if (!(record.*member)) {
            out += "=false";
        }
    }

    void table(const MergeProducedItems& table)
    {
        for (const ProducedGroup& group : table.producedGroups) {
            print(" {}{{", group.groupId);
            const char* separator = "";
            // exchange hands out the old separator and stores the comma, so the first entry gets
            // none: {0:60,1:19}.
            for (const auto& [level, weight] : group.levelProbabilityMap)
                print("{}{}:{}", std::exchange(separator, ","), level, weight);
            // The plus marks a group whose result is processed further, since the function itself
            // can't be printed.
            out += group.postProcessor ? "}+" : "}";
        }
        // Goes before the first fixed item only, so a table without any shows no equals sign.
        const char* separator = " = ";
        for (const ProducedFixedItem& item : table.fixedItems)
            print("{}{}:{}", std::exchange(separator, ", "), item.groupId, item.level);
        out += '\n';
    }

    // A range of 2 to 4 gives " 2-4", one of 2 to 2 just " 2".
    void amount(const ItemDropQuantities& range)
    {
        print(" {}", range.quantities.first);
        if (!range.isAmountsEqual()) print("-{}", range.quantities.second);
    }

private:
    template <class T>
        requires std::is_arithmetic_v<T>
    void value(T number)
    {
        print("{}", number);
    }
    template <class T>
        requires std::is_enum_v<T>
    void value(T member)
    {
        out += enumName(member);
    }
    void value(const std::string& text) { print("\"{}\"", text); }
    void value(TranslationKey key) { value(key.untranslated()); }
    void value(MergeSize size) { print("{}x{}", size.width, size.height); }
    void value(Vector2 point) { print("({},{})", point.x, point.y); }
    void value(const Color& color) { print("({},{},{},{})", color.r, color.g, color.b, color.a); }
    // This overload and the next read the optional without asking whether it is set. They rely on
    // field(), which skips a value equal to the default, so with an empty default only a filled
    // one arrives.
    void value(const std::optional<MergeItemId>& id) { out += id->serializeId(); }
    void value(const std::optional<ProducedFixedItem>& item) { print("{}:{}", item->groupId, item->level); }
    template <class T>
    void value(const std::vector<T>& list)
    {
        // The bracket is the first separator, so the list must have an element to be opened. An
        // empty one never gets here from field() as long as the default is empty too.
        const char* separator = "[";
        for (const T& element : list) {
            out += std::exchange(separator, ",");
            value(element);
        }
        out += ']';
    }

    std::string& out;
};

void dumpFields(Dump& dump, const MergeItem& item)
{
// One word gives both the printed name and the member, so they can't drift apart. The order of the
// lines below is the order in the text.
#define FIELD(name) dump.field(#name, item, &MergeItem::name)
    FIELD(generalName);
    FIELD(size);
    FIELD(mergeAbility);
    FIELD(productionMode);
    FIELD(productionRenewals);
    FIELD(rarity);
    FIELD(forbidRarityOverride);
    FIELD(highlightColor);
    FIELD(sellPrice);
    FIELD(purchasePrice);
    FIELD(purchasePriceCoins);
    FIELD(prohibitSelling);
    FIELD(prohibitAdvertising);
    FIELD(mainChestForItemGroup);
    FIELD(productionLimit);
    FIELD(productionItemsInBatch);
    FIELD(productionStartEmpty);
    FIELD(productionBatchRespawn);
    FIELD(dynamicRespawnTimer);
    FIELD(constructionDuration);
    FIELD(minBatchSize);
    FIELD(batchScatter);
    FIELD(giftOnly);
    FIELD(energyRequired);
    FIELD(creationExperience);
    FIELD(removingExperience);
    FIELD(collectionExperience);
    FIELD(forceConsumableHighlight);
    FIELD(produceOnDeath);
    FIELD(createOnRemoveItem);
    FIELD(specialItemType);
    FIELD(electorType);
    FIELD(factoryType);
    FIELD(heroType);
    FIELD(specialShineItemType);
    FIELD(itemPointerYOffset);
    FIELD(levelOverlayWidgetOffset);
    FIELD(itemAnimationOffsetY);
    FIELD(collectableRequiresHigherLevel);
    FIELD(isSourceMineReloading);
    FIELD(upgradeLevel);
    FIELD(complexity);
    FIELD(allowSellingIfNotLast);
    FIELD(allowSelling);
    FIELD(connectedSourceGroupId);
    FIELD(connectedMineGroupId);
    FIELD(allowMoving);
    FIELD(replaceWithGroupId);
    FIELD(replaceWithLevel);
    FIELD(deletedItem);
    FIELD(mergeConsumableType);
    FIELD(consumableAmount);
    FIELD(hideInCreatedFrom);
    FIELD(discoveriesItemLink);
    FIELD(hideInDiscoveries);
    FIELD(discoveriesOrder);
    FIELD(heroDescription);
    FIELD(producedInfinityEnergy);
    FIELD(extraObjectOffsetY);
    FIELD(useAsExtraObject);
    FIELD(showInfo);
    FIELD(itemInfo);
    FIELD(itemCenterPoint);
    FIELD(allowSpeedUpBonusWorker);
    FIELD(creationBanknotes);
#undef FIELD
}

void dumpTables(Dump& dump, const MergeItem& item)
{
    if (item.producedItems) {
        dump.print("  d");
        dump.amount(item.producedItems->dropQuantities);
        dump.table(*item.producedItems);
    }
    // Runs on from the sets to the phases: after two sets the first phase would be p2.
    int number = 0;
    if (item.producedItemsSets)
        for (const MergeProducedItems& set : item.producedItemsSets->producedSets) {
            dump.print("  s{} \"{}\"", number++, set.setAlias.untranslated());
            dump.amount(set.dropQuantities);
            dump.table(set);
        }
    if (item.removingPhase)
        for (const PhaseData& phase : item.removingPhase->phases) {
            dump.print(
                "  p{} {}ms e{} x{}", number++, phase.phaseDuration, phase.energyCount, phase.removingExperience);
            dump.amount(phase.itemQuantity);
            // A phase without drops still goes through table(), which ends the line.
            dump.table(phase.producedItems.value_or(MergeProducedItems()));
        }
    if (item.requiredItems) {
        dump.print("  r");
        for (const MergeItemQuantity& needed : item.requiredItems->necessaryItems)
            dump.print(" {} x {}", needed.amount, needed.mergeItemSerializationId);
        dump.print("\n");
    }
}

}

std::string dump(const MergeItemGroup& group)
{
    std::string out;
    Dump dump(out);
    dump.print("{} \"{}\"", group.id, group.displayName.untranslated());
#define FIELD(name) dump.field(#name, group, &MergeItemGroup::name)
    FIELD(parentGroupId);
    FIELD(linkedSubItemId);
    FIELD(linkedMineId);
    FIELD(linkedSourceId);
    FIELD(itemDiscoveriesTab);
    FIELD(discoveriesGroupsOrder);
    FIELD(itemGroupTableId);
    FIELD(showGroupAtGameTest);
    FIELD(isGeneratorGroup);
#undef FIELD
    dump.print("\n");
    for (const auto& item : group.records) {
        // The level is the item's distance from the start of the records. This needs the loop to
        // take a reference, as a copy would lie elsewhere.
        dump.print("{} \"{}\"", &item - group.records.data(), item->displayName.untranslated());
        dumpFields(dump, *item);
        dump.print("\n");
        dumpTables(dump, *item);
    }
    return out;
}

}
