#pragma once

#include "board/tables/i_merge_table_builder.h"
#include "board/tables/persistent_item.h"

namespace quarrytide {

struct ItemsOnMapInfo;

// All that the boards' builders share. They differ only in their map and in the items that must not get lost.
class BaseTableBuilder : public IMergeTableBuilder {
public:
    void init(const Ref<IMergeTableManagerApi>& managerApi) override { this->managerApi = managerApi; }
    Task<> loadMap() override;

    const MapInfo& mapInfo() const override;
    Own<MergeTable> createTable(const MapInfo& map) const override;
    Own<IMergeTableController> createTableController(const std::string& tableId) const override;

protected:
    explicit BaseTableBuilder(std::string mapId);
    void keep(const std::string& groupId, int level, PersistentFlags flags);

private:
    const std::string mapId;
    std::vector<PersistentItem> persistentItems;
    Ref<IMergeTableManagerApi> managerApi;
    Own<MapInfo> layout;
    Own<ItemsOnMapInfo> itemsOnMapInfo;
};

}
