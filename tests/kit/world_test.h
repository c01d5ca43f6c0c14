#pragma once

#include "kit/play_test.h"

#include "board/controllers/i_experience_controller.h"
#include "board/game/merge_game_runner.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

// The game in its world scene, for tests of the HUD and of the flows over it. BoardTest plays on the board itself.
class WorldTest : public PlayTest {
public:
    // The player has 250 coins and 20 crystals.
    void enterAt(int level, int experience, std::vector<std::string> finishedTutorials = {});

    static Ref<MergeWorldSceneBase> world() { return as<MergeWorldSceneBase>(scene()); }
    template <class T>
    static T& controller()
    {
        return *world()->manager->getController<T>();
    }
    static void gainExperience(int amount);
    static std::string counter(const std::string& name); // What the HUD shows, as in counter("Coins").
};

}
