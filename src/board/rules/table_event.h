#pragma once

#include "engine/core/object.h"

namespace quarrytide {

struct MergeCell;
struct MergeItem;

// The comments say what the event's value is.
enum class TableEventType {
    Unknown = 0,
    CrystalsSpent = 1, // The price.
    CoinsSpent = 2, // The price.
    BuildingFinish = 3, // The construction's duration in milliseconds.
    OrdersFinish = 4, // The recipe's duration in milliseconds.
    ChestOpen = 5, // The chest's level.
    ContentMerged = 6, // The number of merged items.
    MineReloaded = 7, // The phase's duration in milliseconds.
};

// A small notice of something that live events give points for.
struct TableEvent {
    TableEventType eventType = TableEventType::Unknown;
    int eventValue = 0;
    std::string tableId; // It is empty when currency was spent.
    Own<MergeCell> eventSource;
    const MergeItem* itemSource = nullptr;

    TableEvent(TableEventType eventType, int value, Own<MergeCell> eventSource = {}, std::string tableId = {})
        : TableEvent(eventType, value, nullptr, std::move(eventSource), std::move(tableId))
    {
    }
    TableEvent(TableEventType eventType, int value, const MergeItem* itemSource, Own<MergeCell> eventSource,
        std::string tableId = {})
        : eventType(eventType)
        , eventValue(value)
        , tableId(std::move(tableId))
        , eventSource(std::move(eventSource))
        , itemSource(itemSource)
    {
    }
};

}
