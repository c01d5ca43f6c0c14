#pragma once

#include "shell/tools/prefab_dictionary.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

class MergeItemSpriteViewer;

// Lets an artist see one picture in viewers of several sizes.
class SpritesGroupConfigHelper : public Component {
public:
    std::vector<Ref<MergeItemSpriteViewer>> viewers;
    PrefabDictionarySceneObject allMergeItems;
    Ref<SceneObject> marketSprites; // It carries a MarketSpriteContainer.
    std::string selectedGroup;
    int selectedItem = 0;
    int selectedItemMarket = 0;
    bool selectedMarketSprite = false;

    std::vector<std::string> getMarketSpritesListsNames() const;
    std::vector<SpritesParameters> getListParamsForMarket(const std::string& name) const;
    void configViewers(const SpritesParameters* parameters) const;
};

}
