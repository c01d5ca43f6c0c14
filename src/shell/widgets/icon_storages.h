#pragma once

#include "economy/records/currencies.h"
#include "engine/draw/picture.h"
#include "engine/scene/scenes.h"
#include "shell/tools/inspector_storage.h"

namespace quarrytide {

class WorldIconStorage;

// Pictures by a text id.
class IconStorage : public InspectorStorage<std::string, Own<Picture>> {
public:
    using InspectorStorage::InspectorStorage;
    Own<Picture> getIcon(const std::string& id) const { return get(id); }
};

// Templates by name.
class PrefabStorage {
public:
    struct Prefabs {
        std::string name;
        Template prefab;
    };
    std::vector<Prefabs> prefabs; // complete before the first look-up

    const OrderedMap<std::string, Template>& dictionary() const;
    Template getExtensionPrefabObject(const std::string& name) const;

private:
    mutable std::optional<OrderedMap<std::string, Template>> _dic;
};

// The two icons of a currency; one of them may stand for both.
class CurrencyTexture {
public:
    CurrencyTexture() = default;
    CurrencyTexture(Own<Picture> small, Own<Picture> large)
        : _smallIcon(std::move(small))
        , _largeIcon(std::move(large))
    {
    }
    const Own<Picture>& smallIcon() const { return _smallIcon ? _smallIcon : _largeIcon; }
    const Own<Picture>& largeIcon() const { return _largeIcon ? _largeIcon : _smallIcon; }

private:
    Own<Picture> _smallIcon, _largeIcon;
};

struct GlobalIconStorageExtensions {
    using CurrencyIcons = InspectorStorage<PaymentCurrency, CurrencyTexture>;
    static Own<Picture> getSmallIcon(const CurrencyIcons& storage, PaymentCurrency currency);
    static Own<Picture> getLargeIcon(const CurrencyIcons& storage, PaymentCurrency currency);
};

// The pictures and templates that all worlds share, and each world's own. It is made once, at the start of the game,
// and outlasts all scenes.
class GlobalIconStorage : public Component {
public:
    static Ref<GlobalIconStorage> Instance();

    std::vector<Own<Picture>> avatars;
    Template allMergeItemsPrefab; // draws the items of the board
    Template tableSpritePrefab; // draws a picture on the board
    std::vector<std::pair<std::string, Own<WorldIconStorage>>> worldsStorage; // by table id

    Own<WorldIconStorage> getWorldStorage(const std::string& tableId) const;
    Own<Picture> getDefaultAvatar(int id) const; // the first one for an id that there isn't

    void created() override;
};

}
