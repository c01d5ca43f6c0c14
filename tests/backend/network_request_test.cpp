/*
 * Answers downloadTexture with a made-up HTTP reply and checks its three results: a picture for
 * PNG bytes, nothing for HTML and nothing for an HTTP error, the last two with an expected error
 * in the log.
 */
#include "backend/client/network_request.h"
#include "engine/files/files.h"
#include "engine/net/http.h"
#include "kit/game_test.h"
#include "kit/test_folder.h"

namespace quarrytide {
namespace {

using Downloads = GameTest;

TEST_F(Downloads, APictureArrivesOrTheLogSaysWhyNot)
{
    const TestFolder folder;
    Pixels pixels(3, 2);
    pixels.savePng(folder.path + "/a.png");
    HttpAnswer answer{.body = *Files::read(folder.path + "/a.png")};
    Http::useInstead([&](HttpRequest) { return finishedTask(answer); });
    const auto download = [&] { return NetworkRequest::downloadTexture("http://a/b.png").result(); };

    const auto picture = download();
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->size().x, 3);

    expectError("no picture");
    answer.body = "<html>";
    EXPECT_FALSE(download());
    expectError("Not Found");
    answer = {.outcome = HttpOutcome::HttpError, .error = "Not Found"};
    EXPECT_FALSE(download());
    // The handler refers to answer, a local, so it must not outlast the test.
    Http::useInstead({});
}

}
}
