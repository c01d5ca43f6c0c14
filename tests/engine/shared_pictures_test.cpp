/*
 * Checks a store of painted pictures that programs share through a folder. Every request makes a
 * new SharedPictures on the same folder, so only the files can carry a picture from one request to
 * the next.
 */
#include "kit/shared_pictures.h"

#include "kit/test_folder.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace quarrytide {
namespace {

struct SharedPicturesTest : testing::Test {
    // Asks in another program's place, and tells whether that had to paint.
    bool paints(const std::string& recipe, uint32_t color)
    {
        bool painted = false;
        const Pixels pixels = SharedPictures(folder.path).get(recipe, [&] {
            painted = true;
            return Pixels(3, 2, color);
        });
        EXPECT_EQ(pixels.width, 3);
        // 3 by 2 makes 6 pixels, and a picture stored for another recipe would show by its color.
        EXPECT_THAT(pixels.data, testing::AllOf(testing::SizeIs(6), testing::Each(color)));
        return painted;
    }
    const TestFolder folder;
};

TEST_F(SharedPicturesTest, EachIsPaintedOnceAndNeverTakenForAnotherOrFromADamagedFile)
{
    EXPECT_TRUE(paints("a red box", 0xffff0000));
    EXPECT_TRUE(paints("a blue box", 0xff0000ff));
    EXPECT_FALSE(paints("a red box", 0xffff0000));

    // A file cut to 20 bytes must be painted anew and also replaced, as the request after that
    // finds it whole.
    for (const auto& file : std::filesystem::directory_iterator(folder.path)) std::filesystem::resize_file(file, 20);
    EXPECT_TRUE(paints("a red box", 0xffff0000));
    EXPECT_FALSE(paints("a red box", 0xffff0000));

    std::filesystem::remove_all(folder.path); // as when another run begins
    EXPECT_TRUE(paints("a red box", 0xffff0000));
}

}
}
