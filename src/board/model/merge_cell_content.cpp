/*
 * Creates, copies and stores the content of a cell. The stored form names the item by its key,
 * which the registry turns back into an item on reading, so a content whose key is unknown is
 * dropped by readFromJson.
 */
#include "board/model/merge_cell_content.h"

#include "board/model/items_list.h"
#include "board/model/merge_item.h"
#include "engine/core/log.h"
#include "engine/core/random.h"

namespace quarrytide {

MergeCellContent::MergeCellContent()
    : id(newGuid())
{
}

MergeCellContent::MergeCellContent(const Guid& id)
    : id(id)
{
}

MergeCellContent::MergeCellContent(const MergeItem* item)
    : id(newGuid())
    , item(item)
    , originalItemId(item ? item->serializeId() : "")
{
}

void MergeCellContent::updateId()
{
    id = newGuid();
}

Own<MergeCellContent> MergeCellContent::clone() const
{
    // The constructor with an id keeps the copy's draws equal to the original's. The copy's
    // originalItemId stays empty.
    const auto copy = make<MergeCellContent>(id);
    copy->item = item;
    copy->requiredItems = requiredItems;
    copy->remainingProductionLimit = remainingProductionLimit;
    copy->remainingItems = remainingItems;
    copy->tag = tag;
    copy->lastItemRespawn = lastItemRespawn;
    copy->blockingLayers = blockingLayers;
    return copy;
}

void MergeCellContent::propagateTime(int64_t timeDifference)
{
    // An unset timer has to stay unset; shifting it would turn it into a real moment.
    if (lastItemRespawn.isTimeSet()) lastItemRespawn = lastItemRespawn + timeDifference;
}

// TableCopier compares these fields to tell which cells a move has changed.
void MergeCellContent::fields(Fields& f)
{
    // Writing uses the key of the present item, so a replaced item is saved under its new key,
    // while originalItemId remembers the one that was read.
    std::string key = item ? item->serializeId() : "";
    f("item", key);
    if (f.isReading()) {
        originalItemId = key;
        item = ItemListBuilder::getItemBySerializationId(key);
        if (!item) logException("[MergeCellContent] Find outdated item " + key);
    }
    f("requiredItems", requiredItems, ifNotEmpty);
    f("productionLimit", remainingProductionLimit, ifPositive);
    f("remainingItems", remainingItems, ifPositive);
    f("lastRespawn", lastItemRespawn, ifSet);
    f("blockingLayers", blockingLayers, ifPositive);
    // NeedReload is -1, so ifPositive keeps it out of the save.
    f("tag", tag, ifPositive);
    f("id", id);
}

Own<MergeCellContent> MergeCellContent::readFromJson(const JSONObject& json)
{
    const auto content = make<MergeCellContent>(Guid());
    content->fromJSON(json);
    return content->item ? content : nullptr;
}

std::vector<Own<MergeCellContent>> MergeCellContent::readFromJson(const JSONArray& array)
{
    std::vector<Own<MergeCellContent>> contents;
    // A missing array gives an empty list. Unreadable entries are skipped, so positions in the
    // result needn't match those in the array.
    for (int i = 0; array && i < array.Count(); ++i)
        if (const JSONObject json = array.getObject(i))
            if (const auto content = readFromJson(json)) contents.push_back(content);
    return contents;
}

}
