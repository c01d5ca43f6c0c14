#include "engine/files/packaged_text.h"
#include "kit/game_test.h"
#include "shell/startup/loading_picture.h"
#include "world/art/island/landscape.h"
#include "world/art/story/stages.h"

namespace quarrytide {
namespace {

using Stages = GameTest;

// The mean colour of each square of the picture, as the eye compares them.
Pixels mosaicOf(Pixels picture)
{
    picture.premultiply();
    return picture.scaled(42, 18);
}

TEST_F(Stages, TheLoadingPictureShowsThePresentModels)
{
    const auto file = PackagedText::read(LoadingPicture::FILE);
    ASSERT_TRUE(file);
    const auto shipped = Pixels::decode(*file);
    ASSERT_TRUE(shipped);

    Painter painter(TitleStage::size, 1260, 540);
    TitleStage::island().paint(painter);
    const Pixels now = mosaicOf(painter.finish()), then = mosaicOf(*shipped);
    float farthest = 0;
    for (int y = 0; y < now.height; ++y)
        for (int x = 0; x < now.width; ++x) {
            const Color off = now.color(x, y) - then.color(x, y);
            farthest = std::max({farthest, std::abs(off.r), std::abs(off.g), std::abs(off.b)});
        }
    EXPECT_LT(farthest, 0.06f) << "Models on the loading picture have changed: run tools/loading-picture";
}

}
}
