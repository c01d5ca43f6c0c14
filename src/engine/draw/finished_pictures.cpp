/*
 * Hands out slow paintings through one keeper shared by the whole process, or just calls the paint
 * function while none is set; only a keeper gets a recipe built.
 */
#include "engine/draw/finished_pictures.h"

#include <utility>

namespace quarrytide {

namespace {
FinishedPictures::Keeper& pictureKeeper()
{
    static auto& keeper = *new FinishedPictures::Keeper; // Workers may still paint while the program ends.
    return keeper;
}
}

Pixels FinishedPictures::get(const Recipe& recipe, const Paint& paint)
{
    return pictureKeeper() ? pictureKeeper()(recipe(), paint) : paint();
}

FinishedPictures::Keeper FinishedPictures::useKeeper(Keeper keeper)
{
    return std::exchange(pictureKeeper(), std::move(keeper));
}

}
