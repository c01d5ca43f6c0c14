/*
 * Compares the shipped loading pictures with what the stage and the game's name look like when
 * painted now, so a visible change of either fails until the pictures are made again. Both sides
 * are averaged down to a coarse mosaic, and the largest difference in one colour channel decides.
 */
#include "engine/files/packaged_text.h"
#include "kit/game_test.h"
#include "shell/startup/loading_picture.h"
#include "world/art/island/landscape.h"
#include "world/art/story/stages.h"
#include "world/art/story/title_name.h"

namespace quarrytide {
namespace {

using Stages = GameTest;

// The mean colour of each square of the picture, as the eye compares them.
Pixels mosaicOf(Pixels picture)
{
    // Without this the hidden colour of transparent pixels would weigh in a square's mean.
    picture.premultiply();
    return picture.scaled(42, 18);
}

// How far the shipped picture is from what the models look like now.
float changeSince(const char* file, const Pixels& painted)
{
    const auto bytes = PackagedText::read(file);
    const auto shipped = bytes ? Pixels::decode(*bytes) : std::nullopt;
    // A missing or unreadable picture counts as wholly changed: 1 is far above the limit of 0.06.
    if (!shipped) return 1;
    const Pixels now = mosaicOf(painted), then = mosaicOf(*shipped);
    float farthest = 0;
    for (int y = 0; y < now.height; ++y)
        for (int x = 0; x < now.width; ++x) {
            const Color off = now.color(x, y) - then.color(x, y);
            // The maximum and not a mean, so one changed square isn't diluted by the many equal
            // ones.
            farthest = std::max({farthest, std::abs(off.r), std::abs(off.g), std::abs(off.b)});
        }
    return farthest;
}

TEST_F(Stages, TheLoadingPicturesShowThePresentModels)
{
    constexpr float mostUnseen = 0.06f;
    Painter island(TitleStage::size, 1260, 540);
    TitleStage::island().paint(island);
    EXPECT_LT(changeSince(LoadingPicture::FILE, island.finish()), mostUnseen)
        << "Models on the loading picture have changed: run tools/loading-picture";

    Painter name(TitleName::size, 490, 120);
    TitleName::paint(name);
    EXPECT_LT(changeSince(LoadingPicture::NAME_FILE, name.finish()), mostUnseen)
        << "The game's name looks different now: run tools/loading-picture";
}

}
}
