#pragma once

#include "engine/draw/finished_pictures.h"

namespace quarrytide {

// The finished pictures of all test programs that run together. They lie in a folder, each under a hash of its recipe.
// ctest names the folder in TEST_PICTURES, and empties it when a run begins and ends: so each picture is painted once a
// run, by the code that is tested. A program that is started by hand has none, and paints for itself.
class SharedPictures {
public:
    static void open(); // For the rest of the program, if there is a folder.

    explicit SharedPictures(std::string folder);
    // Several threads and programs may want the same picture at once. Then each paints it, and the last one's stays.
    Pixels get(const std::string& recipe, const FinishedPictures::Paint& paint) const;

private:
    std::string folder;
};

}
