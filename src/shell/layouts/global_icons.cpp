/*
 * Gathers the shared templates, avatars and table icons in one component and readies art that is
 * looked up elsewhere. The second function builds none of this itself: it gives a holder the
 * template named GlobalIconStorage.
 */
#include "shell/layouts/global_icons.h"

#include "board/tables/table_ids.h"
#include "data/loading/load_template_from_file.h"
#include "shell/widgets/icon_storages.h"
#include "world/art/heroes/avatar_art.h"
#include "world/art/hud/icons.h"
#include "world/art/story/stage_sets.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/table_sprite.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

void layOutGlobalIcons(Ref<SceneObject> root)
{
    const auto icons = root->addComponent<GlobalIconStorage>();
    icons->tableSpritePrefab = Template(TableSprite::TEMPLATE);
    // Filled in order from 0 without gaps, so an avatar's place in the list is its id.
    for (int id = 0; id < AvatarArt::COUNT; ++id) icons->avatars.push_back(AvatarArt::of(id));
    icons->allMergeItemsPrefab = Template(AllMergeItemsRendering::TEMPLATE);
    // Each table's icons are stored beside its id, so they can be told apart by it.
    for (const char* tableId : {MAIN_TABLE_ID, SECOND_TABLE_ID})
        icons->worldsStorage.emplace_back(tableId, WorldIconStorage::layOut(tableId));
    Icons::replaceEmoji();
    StageSets::all(); // A film, which knows no models, finds the meadow by its name.
}

void layOutGlobalIconsHolder(Ref<SceneObject> root)
{
    root->addComponent<LoadingTemplateHolder>()->loadedTemplate = Template("GlobalIconStorage");
}

}
