/*
 * Reads and writes the story's file, turning its lists of dialogs and heroes into maps by id and
 * back.
 */
#include "popups/dialogs/ser_all_dialogs.h"

namespace quarrytide {

namespace {
// The file holds a list, and the game looks its entries up by their ids.
template <class Record>
void listById(Fields& f, std::string_view key, OrderedMap<std::string, Own<Record>>& byId)
{
    std::vector<Own<Record>> list;
    // When f writes, the list made here is the output and the map stays as it was. When f reads,
    // the map is rebuilt from the list.
    for (const auto& [id, record] : byId) list.push_back(record);
    f(key, list);
    if (!f.isReading()) return;
    byId.clear();
    for (const auto& record : list) byId.set(record->id, record);
}
}

void SerDialogHero::fields(Fields& f)
{
    f("i", id);
    f("n", heroName);
    f("di", defaultImage);
    f("e", asPairs(emojiImages));
    f("b", asPairs(backgroundImages), ifNotEmpty);
    f("bt", asPairs(backgroundTypes), ifNotEmpty);
}

Own<SerDialog> SerAllDialogs::getDialog(const std::string& id) const
{
    const auto* found = dialogs.get(id);
    return found ? *found : nullptr;
}

void SerAllDialogs::fields(Fields& f)
{
    listById(f, "d", dialogs);
    listById(f, "h", heroes);
}

}
