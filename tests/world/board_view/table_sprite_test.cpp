/*
 * Checks that a table sprite can change from a still picture to a clip, and then to nothing, while
 * it keeps the depth and width it was given.
 */
#include "world/board_view/table_sprite.h"

#include "engine/ui/clip.h"
#include "engine/ui/sprite.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

using TableSprites = GameTest;

TEST_F(TableSprites, KeepDepthAndSizeWhenAClipTakesThePicturesPlace)
{
    // The template must be registered under its name before it is instantiated.
    Template::add(TableSprite::TEMPLATE, &TableSprite::layOut);
    const auto table = Template(TableSprite::TEMPLATE).instantiate<TableSprite>({});
    table->setSpriteName(FeatureSprite(Picture::painted("Coin", {1, 1}, [](Painter&) { })));
    table->setDepthRowId(2);
    table->setDepth(15);
    table->setWidth(80);
    // The row counts in thousands: 2 * 1000 + 15.
    EXPECT_EQ(find<Sprite>("Coin")->depth, 2015);

    table->setSpriteName(FeatureSprite(make<Clip>(Clip{.name = "Burst", .length = 1}), nullptr));
    const auto player = find<ClipPlayer>("Burst");
    EXPECT_TRUE(player->isEnabled() && player->isValid());
    EXPECT_FALSE(table->sprite->isEnabled());
    // Neither value is set again after the switch.
    EXPECT_EQ(std::pair(player->depth, player->width), std::pair(2015, 80));

    table->setSpriteName({});
    EXPECT_FALSE(player->isValid() || table->sprite->picture);
}

}
}
