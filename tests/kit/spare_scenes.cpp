/*
 * Pairs the name of each scene or template with the static function that lays it out. Only
 * pointers to these functions are handed over, so nothing is laid out by the registration itself.
 */
#include "kit/spare_scenes.h"

#include "devtools/spare/table_editor_root.h"
#include "devtools/spare/world_item_on_table_viewer.h"
#include "engine/scene/scenes.h"
#include "popups/spare/chest_coins_pop_up.h"
#include "popups/spare/experience_pop_up.h"
#include "popups/spare/population_pop_up.h"
#include "shell/spare/game_story_pop_up.h"
#include "shell/spare/in_work_pop_up.h"
#include "shell/spare/transaction_processing_pop_up.h"
#include "social/spare/check_box_friend.h"

namespace quarrytide {

void addSpareScenes()
{
    Scenes::add(ChestCoinsPopUp::SCENE, &ChestCoinsPopUp::layOut);
    Scenes::add(ExperiencePopUp::SCENE, &ExperiencePopUp::layOut);
    Scenes::add(GameStoryPopUp::SCENE, &GameStoryPopUp::layOut);
    Scenes::add(InWorkPopUp::SCENE, &InWorkPopUp::layOut);
    Scenes::add(PopulationPopUp::SCENE, &PopulationPopUp::layOut);
    Scenes::add(TableEditorRoot::SCENE, &TableEditorRoot::layOut);
    Scenes::add(TransactionProcessingPopUp::SCENE, &TransactionProcessingPopUp::layOut);
    // Templates have a registry of their own. GameStoryPopUp appears in both: its whole scene is
    // added above, and its skip button here.
    Template::add(CheckBoxFriend::PHOTO_TEMPLATE, &CheckBoxFriend::layOutPhoto);
    Template::add(GameStoryPopUp::SKIP_TEMPLATE, &GameStoryPopUp::layOutSkipButton);
    Template::add(WorldItemOnTableViewer::TEMPLATE, &WorldItemOnTableViewer::layOut);
}

}
