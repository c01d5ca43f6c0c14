#pragma once

namespace quarrytide {

// Makes all scenes, pop-ups and templates of the game known by their names.
void addGameScenes();

}
