#include "shell/layouts/global_icons.h"

#include "board/tables/table_ids.h"
#include "data/loading/load_template_from_file.h"
#include "shell/layouts/glyphs.h"
#include "shell/widgets/icon_storages.h"
#include "world/art/hud/icons.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/table_sprite.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

namespace {
constexpr unsigned discs[] = {0xffd27a, 0x9bd0ff, 0xffb38a, 0xd9b48f, 0xb6e3a8, 0xc9c6e8};

// A face on a tinted disc.
Own<Picture> avatar(const std::string& face, unsigned disc)
{
    return Picture::painted("Avatar " + face, {160, 160}, [face, color = Color::hex(disc)](Painter& painter) {
        const Shape round = Shape::disc({80, 82}, 72);
        painter.shadow(round, Color::hex(0x10203a, 0.4f), 6, {0, -3});
        painter.fill(round, {Color::hex(0xffffff), color});
        painter.stroke(round, Color::hex(0xffffff), 6);
        painter.emoji(face, {32, 34, 96, 96});
    });
}
}

void layOutGlobalIcons(Ref<SceneObject> root)
{
    const auto icons = root->addComponent<GlobalIconStorage>();
    icons->tableSpritePrefab = Template(TableSprite::TEMPLATE);
    for (const char* face : Glyphs::avatars)
        icons->avatars.push_back(avatar(face, discs[icons->avatars.size() % std::size(discs)]));
    icons->allMergeItemsPrefab = Template(AllMergeItemsRendering::TEMPLATE);
    for (const char* tableId : {MAIN_TABLE_ID, SECOND_TABLE_ID})
        icons->worldsStorage.emplace_back(tableId, WorldIconStorage::layOut(tableId));
    Icons::replaceEmoji();
}

void layOutGlobalIconsHolder(Ref<SceneObject> root)
{
    root->addComponent<LoadingTemplateHolder>()->loadedTemplate = Template("GlobalIconStorage");
}

}
