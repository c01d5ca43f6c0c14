/*
 * Checks how web sprites share a download, how long its picture is kept and what happens to bad
 * answers. A test asks for a url through showing() and decides itself when the answer comes, so
 * late and missing answers can be played through. The number of urls asked for tells whether a
 * picture was still at hand or had to be fetched again.
 */
#include "engine/ui/sprite.h"
#include "kit/game_test.h"
#include "kit/web_pictures.h"
#include "shell/widgets/web_sprite.h"

namespace quarrytide {

namespace {

struct WebSprites : GameTest {
    WebPictures web;

    static Ref<WebSprite> showing(const std::string& url)
    {
        const auto object = SceneObject::create("Photo");
        const auto sprite = object->addComponent<WebSprite>();
        sprite->showSpriteAt = object->addComponent<Sprite>();
        // Comes last because a picture that is at hand is shown at once and needs its place by
        // then.
        sprite->setSpriteUrl(url);
        return sprite;
    }
    static std::string shownBy(const Ref<WebSprite>& sprite)
    {
        return sprite->showSpriteAt->picture ? sprite->showSpriteAt->picture->name() : "nothing";
    }
};

TEST_F(WebSprites, ShareADownloadUntilFiveSecondsAfterTheLastHold)
{
    const auto first = showing("a"), second = showing("a");
    // Gone before the answer arrives, which must not disturb the two that wait for the same url.
    showing("a")->object()->destroy();
    web.deliver("a");
    // An empty url leaves the picture that is already shown in place.
    first->setSpriteUrl("");
    EXPECT_EQ(shownBy(first), "a");
    EXPECT_EQ(shownBy(second), "a");

    // Just within the five seconds, so no second request is made. This use starts the time anew:
    // 5.1 seconds later the picture has to be asked for again.
    wait(4.9);
    EXPECT_EQ(shownBy(showing("a")), "a");
    EXPECT_EQ(web.asked.size(), 1u);

    wait(5.1);
    EXPECT_EQ(shownBy(showing("a")), "nothing");
    EXPECT_EQ(web.asked.size(), 2u);
    EXPECT_EQ(shownBy(first), "a");
}

TEST_F(WebSprites, APreloadedPictureStays)
{
    WebSprite::preloadImage("a");
    web.deliver("a");
    // Longer than the five seconds after which a picture that wasn't preloaded is let go.
    wait(6);
    EXPECT_EQ(shownBy(showing("a")), "a");
}

TEST_F(WebSprites, ALatePictureDoesNotReplaceANewerOne)
{
    const auto sprite = showing("old");
    sprite->setSpriteUrl("new");
    web.deliver("new");
    web.deliver("old");
    EXPECT_EQ(shownBy(sprite), "new");
}

TEST_F(WebSprites, BrokenAndHugePicturesChangeNothingAndAreAskedForAgain)
{
    using namespace std::string_literals;
    const std::string url = "http://photos/ada", hugeJpeg = "\xff\xd8\xff\xc0\x00\x11\x08\xea\x60\xea\x60\x03"s;
    expectError("no picture");
    const auto sprite = showing(url);
    // One side of 2561 is enough for a refusal, even if the other is 1.
    web.deliver(url, 2561, 1);
    for (const std::string& body : {""s, "\x89PNG"s, "\xff\xd8\xff\xe0\xff\xff"s, hugeJpeg, "<svg></svg>"s}) {
        const auto another = showing(url);
        web.answer(url, body);
        EXPECT_EQ(shownBy(another), "nothing");
    }
    EXPECT_EQ(shownBy(sprite), "nothing");
    // One request for the first sprite and one for each of the five bodies: a failure isn't
    // remembered as an answer.
    EXPECT_EQ(web.asked.size(), 6u);
    // "ada" is the end of the url, which must not show up in the log along with the errors.
    EXPECT_FALSE(log.has("ada"));
}

}

}
