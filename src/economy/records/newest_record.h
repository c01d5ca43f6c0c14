#pragma once

#include "engine/core/object.h"

#include <string>

namespace quarrytide {

// The record of a table that holds its newest values, or none. A list may hold two records of one table: the one that
// the backend sent and, behind it, the one that a controller has saved since.
template <class Record>
Own<Record> newestRecord(const std::vector<Own<Record>>& records, const std::string& tableId)
{
    for (auto record = records.rbegin(); record != records.rend(); ++record)
        if ((*record)->tableId == tableId) return *record;
    return {};
}

}
