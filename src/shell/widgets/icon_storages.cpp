/*
 * Finds shared templates, currency icons, world storages and avatars. Templates are looked up in a
 * map that is built from the list on first use. The one GlobalIconStorage registers itself in
 * created(), and Instance() hands it out from then on.
 */
#include "shell/widgets/icon_storages.h"

#include "engine/core/per_run.h"

namespace quarrytide {

// ---- Templates by name ----------------------------------------------------------------------------------------------

const OrderedMap<std::string, Template>& PrefabStorage::dictionary() const
{
    // Built once: entries that are added to prefabs after the first look-up aren't found.
    if (!_dic) {
        _dic.emplace();
        for (const Prefabs& entry : prefabs) _dic->set(entry.name, entry.prefab);
    }
    return *_dic;
}

Template PrefabStorage::getExtensionPrefabObject(const std::string& name) const
{
    if (const Template* found = dictionary().get(name)) return *found;
    logError("Feature prefab not found: " + name);
    return {};
}

// ---- Currencies -----------------------------------------------------------------------------------------------------

Own<Picture> GlobalIconStorageExtensions::getSmallIcon(const CurrencyIcons& storage, PaymentCurrency currency)
{
    CurrencyTexture icons;
    storage.tryGetValue(currency, icons);
    // Returned by value, because smallIcon() refers to a member of the local icons. If the small
    // icon is missing, the large one is returned.
    return icons.smallIcon();
}

Own<Picture> GlobalIconStorageExtensions::getLargeIcon(const CurrencyIcons& storage, PaymentCurrency currency)
{
    CurrencyTexture icons;
    storage.tryGetValue(currency, icons);
    return icons.largeIcon();
}

// ---- What all worlds share ------------------------------------------------------------------------------------------

namespace {
PerRun<Ref<GlobalIconStorage>> globalIcons;
}

Ref<GlobalIconStorage> GlobalIconStorage::Instance()
{
    return *globalIcons;
}

void GlobalIconStorage::created()
{
    *globalIcons = this;
    object()->surviveSceneChanges();
}

Own<WorldIconStorage> GlobalIconStorage::getWorldStorage(const std::string& tableId) const
{
    for (const auto& [id, icons] : worldsStorage)
        if (id == tableId) return icons;
    // An unknown table gives an empty result, without a log entry.
    return {};
}

Own<Picture> GlobalIconStorage::getDefaultAvatar(int id) const
{
    // With 5 avatars, the ids 0 to 4 are known; -1 and 5 both give the first. The list must not be
    // empty, since at(0) would throw.
    const bool known = id >= 0 && static_cast<size_t>(id) < avatars.size();
    return avatars.at(known ? static_cast<size_t>(id) : 0);
}

}
