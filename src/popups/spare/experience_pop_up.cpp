/*
 * Turns a player's level info into two level numbers, a progress bar and a text such as 30/120.
 * The route reads that info from the main table's experience controller and opens the pop-up over
 * the active scene.
 */
#include "popups/spare/experience_pop_up.h"

#include "board/tables/table_ids.h"
#include "economy/experience/experience_manager.h"
#include "engine/ui/progress_bar.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"

#include <fmt/format.h>

namespace quarrytide {

void ExperiencePopUp::createPopUp(Ref<GameScene> parent, Params args, Fill<ExperiencePopUp> callback)
{
    openPopUp<ExperiencePopUp>(parent, initThen(callback, args));
}

void ExperiencePopUp::init(const Params& args)
{
    const ExperienceLevelInfo& info = args.experienceLevelInfo;
    // At the highest level both numbers become the last level's experience, so 500 reads as
    // 500/500 with a full bar.
    const int needed = info.hasNextLevel ? info.nextLevelExperience : info.lastLevelExperience;
    const int gathered = info.hasNextLevel ? info.currentLevelExperience : needed;
    currentLevel->setText(std::to_string(info.currentLevel));
    // This is set at the highest level too, where the layout's state leaves the star out.
    nextLevel->setText(std::to_string(info.currentLevel + 1));
    // The casts keep the fraction, so 30 of 120 gives 0.25 and not 0. A need of 0 would divide by
    // zero and shows a full bar instead.
    progressBar->setValue(needed > 0 ? static_cast<float>(gathered) / static_cast<float>(needed) : 1);
    levelExperience->setText(fmt::format("{}/{}", gathered, needed));
    experienceLevel->setState(info.hasNextLevel ? ExperienceLevel::HasNextLevel : ExperienceLevel::MaxLevel);
}

void ExperienceRoute::startRoute()
{
    const auto experience = ExperienceManager::Instance().getOrCreateExperienceController(MAIN_TABLE_ID);
    ExperiencePopUp::createPopUp(GameScene::activeScene(), {experience->getLevelInfo()});
}

}
