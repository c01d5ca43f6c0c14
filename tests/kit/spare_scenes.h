#pragma once

namespace quarrytide {

// Adds the scenes and templates of the folders spare/, which the game never opens. PlayTest does it by itself.
void addSpareScenes();

}
