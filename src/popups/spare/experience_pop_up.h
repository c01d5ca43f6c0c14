#pragma once

#include "board/controllers/i_experience_controller.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class ProgressBar;
class StateLayout;

// Shows how far the player is on the way to the next level.
class ExperiencePopUp : public PopUp {
public:
    enum class ExperienceLevel { HasNextLevel = 1, MaxLevel = 2 };
    struct Params {
        ExperienceLevelInfo experienceLevelInfo;
    };

    static constexpr auto SCENE = "ExperiencePopUp";
    static void layOut(Ref<SceneObject> root);
    static void createPopUp(Ref<GameScene> parent, Params args, Fill<ExperiencePopUp> callback = {});

    // Set by the layout.
    Ref<CandyLabel> currentLevel, nextLevel, levelExperience;
    Ref<ProgressBar> progressBar;
    Ref<StateLayout> experienceLevel;

    void init(const Params& args);
};

struct ExperienceRoute {
    static void startRoute(); // Shows the player's own progress over the active scene.
};

}
