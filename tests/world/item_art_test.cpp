/*
 * Renders the drawings of items, heroes and currencies and checks them pixel by pixel. Each item
 * has to be visible, stay inside its frame and fit the outline that takes the taps. Other tests
 * compare two pictures of the same thing, such as a building and its site, or an icon in a text
 * and on a counter. Several limits are shares of the drawn area, so a drawing may change a little
 * without breaking them.
 */
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "engine/draw/own_emoji.h"
#include "engine/draw/picture.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/icons.h"
#include "world/art/items/item_frame.h"
#include "world/art/items/item_models.h"
#include "world/art/items/item_pictures.h"
#include "world/board_view/simple_item_widget.h"

#include <gmock/gmock.h>
#include <set>

namespace quarrytide {

namespace {
std::set<const MergeItem*> everyItem()
{
    // Items are gathered by address, so one that is filed under several keys is checked once.
    // Their order is therefore not fixed, which is why failures have to name the item.
    std::set<const MergeItem*> items;
    for (const auto& [key, item] : ItemsList::Instance().items()) items.insert(item);
    return items;
}

// How far outside its outline a model shows, in units. Only the ends of its parts in each row can lie there.
float reachBeyond(const std::vector<Vector2>& path, const Pixels& body, float scale)
{
    const Shape outline = Shape::polygon(path);
    const auto isSolid = [&body](int x, int y) { return body.color(x, y).a == 1; };
    float farthest = 0;
    for (int y = 0; y < body.height; ++y)
        for (int x = 1; x < body.width - 1; ++x) {
            // The loop leaves out the first and last column, so both neighbours exist. Pixels with
            // solid ones on either side are skipped.
            if (!isSolid(x, y) || (isSolid(x - 1, y) && isSolid(x + 1, y))) continue;
            // Rows run downwards while the outline's y runs upwards. The outline counts 100 units
            // as 1, so at a scale of 0.5 a pixel 50 columns from the middle lies at 1.
            const Vector2 fromMiddle{x + 0.5f - body.width / 2.0f, body.height / 2.0f - y - 0.5f};
            // The search starts at 0, so a model that lies wholly inside gives 0.
            farthest = std::max(farthest, 100 * outline.distance(fromMiddle / (100 * scale)));
        }
    return farthest;
}

// A model is rendered coarsely, with a margin around its frame.
void expectInsideItsFrameAndOutline(const Model& model, const MergeItem& item, const Own<Picture>& picture)
{
    constexpr int margin = 10;
    constexpr float scale = 0.5f;
    const Rect frame = ItemFrame::of(item.size).aroundOrigin();
    // Ten pixels at half scale are 20 units on each side.
    const float room = margin / scale;
    const Pixels body =
        model.render({frame.x - room, frame.y - room, frame.width + 2 * room, frame.height + 2 * room}, scale).body;
    const auto covered = [](const Pixels& pixels) {
        return std::ssize(pixels.data) - std::ranges::count(pixels.data, 0u);
    };
    // Cutting the margin off again leaves the frame. If both counts agree, nothing was drawn in
    // the margin.
    const auto inside = covered(body.part(margin, margin, body.width - 2 * margin, body.height - 2 * margin));
    EXPECT_GT(inside, 200) << "There is hardly anything to see";
    EXPECT_EQ(covered(body), inside) << "It reaches beyond its frame";
    // A pixel is 2 units wide at this scale, so the outline may miss the model by little more than
    // one pixel.
    EXPECT_LT(reachBeyond(ItemPictures::colliderPath(picture), body, scale), 2.6f) << "A press there misses it";
}

// The result is dereferenced at once, so the key has to exist.
const MergeItem& itemWithKey(const char* key)
{
    return *ItemListBuilder::getItemBySerializationId(key);
}
}

TEST(ItemArt, EveryItemHasAModelInsideItsFrameAndItsOutlineForTaps)
{
    for (const MergeItem* item : everyItem()) {
        SCOPED_TRACE(item->serializeId());
        const Model model = ItemModels::onBoard(*item);
        // Without a model there is nothing to measure, so this ends the whole test instead of
        // going on to the next item.
        ASSERT_FALSE(model.empty());
        expectInsideItsFrameAndOutline(model, *item, ItemPictures::onBoard(*item));

        // A growing crop has a second look with an outline of its own, and both are checked.
        EXPECT_EQ(ItemModels::grows(*item), item->specialItemType == SpecialItemType::Crops);
        if (ItemModels::grows(*item))
            expectInsideItsFrameAndOutline(ItemModels::growing(*item), *item, ItemPictures::growing(*item));
    }
}

TEST(ItemArt, TheOutlineFollowsWhatThePictureShows)
{
    for (const auto& picture :
        {ItemPictures::onBoard(itemWithKey("wheat-crops:3")), ItemPictures::growing(itemWithKey("wheat-crops:3")),
            ItemPictures::onBoard(itemWithKey("chicken-animal-factory:5")),
            ItemPictures::site(itemWithKey("community-buildings:0"))}) {
        SCOPED_TRACE(picture->name());
        const Vector2 size = picture->size();
        const Pixels pixels = picture->pixels(static_cast<int>(size.x), static_cast<int>(size.y));
        const Shape outline = Shape::polygon(ItemPictures::colliderPath(picture));
        int solid = 0, solidInside = 0, inside = 0;
        for (int y = 0; y < pixels.height; ++y)
            for (int x = 0; x < pixels.width; ++x) {
                // Points up to 2 units beyond the outline still count as inside.
                const bool isInside = outline.distance(Vector2{x - size.x / 2, size.y / 2 - y} / 100) < 0.02f;
                const bool isSolid = pixels.color(x, y).a > 0.99f;
                solid += isSolid, inside += isInside, solidInside += isSolid && isInside;
            }
        // The two limits work against each other: the first fails when the outline is too tight
        // and cuts off the drawing, the second when it is so loose that over a fifth of it is
        // empty.
        EXPECT_GT(solidInside, solid * 0.95);
        EXPECT_GT(solidInside, inside * 0.8);
    }
}

TEST(ItemArt, NothingShinesThroughAnUnfinishedBuilding)
{
    for (const char* key : {"chicken-animal-factory:4", "chicken-animal-factory:6", "community-buildings:2"}) {
        const auto pixelsOf = [](const Own<Picture>& picture) {
            return picture->pixels(static_cast<int>(picture->size().x), static_cast<int>(picture->size().y));
        };
        const Pixels building = pixelsOf(ItemPictures::onBoard(itemWithKey(key)));
        const Pixels site = pixelsOf(ItemPictures::site(itemWithKey(key)));
        int holes = 0;
        // The building is read at the site's coordinates, so both pictures need the same size and
        // the same middle. A hole is a pixel where the building is solid but the site lets it
        // through.
        for (int y = 0; y < site.height; ++y)
            for (int x = 0; x < site.width; ++x) holes += building.color(x, y).a > 0.99f && site.color(x, y).a < 0.9f;
        EXPECT_EQ(holes, 0) << key;
    }
}

// White parts can't get any brighter, so their edges and shades vanish while the item glows.
TEST(ItemArt, WhatPulsesUntilItIsCollectedKeepsItsDrawing)
{
    constexpr float glow = SimpleItemWidget::CAN_CONSUME_GLOW;
    for (const MergeItem* item : everyItem()) {
        if (!MergeRules::isConsumableItem(item)) continue;
        // Lower levels are left out, so just the top level of each group is tested.
        if (item->level != ItemListBuilder::getGroup(item->groupId)->getMaxLevel()) continue;
        Pixels glowing = ItemModels::bare(*item).render(ItemFrame::of(item->size).aroundOrigin(), 0.5f).body;
        // The highest byte of a pixel is its opacity, so this counts the solid ones.
        const auto body = std::ranges::count_if(glowing.data, [](uint32_t pixel) { return pixel >> 24 == 255; });
        glowing.multiply({glow, glow, glow, 1});
        // After brightening, pure white pixels have lost their shading. With 600 solid pixels, 199
        // white ones pass and 200 fail.
        const auto white = std::ranges::count(glowing.data, 0xffffffff);
        EXPECT_LT(white, body / 3) << item->serializeId();
    }
}

TEST(ItemArt, OnlyWhatMergesWearsALevelBadge)
{
    // The group alone doesn't decide: the first wheat wears a badge and the fourth doesn't, and
    // the same factory loses its badge between 5 and 6.
    for (const char* key : {"wheat-crops:0", "mayor-hero:0", "banknotes-item:7", "chicken-animal-factory:5"})
        EXPECT_TRUE(ItemPictures::hasBadge(itemWithKey(key))) << key;
    for (const char* key : {"wheat-crops:3", "mayor-hero:1", "mine-wood:0", "chicken-animal-factory:6",
             "bakery-animal-factory:6", "monkey-animal-factory:7", "wood-source:6", "infinity-enegry-item:0"})
        EXPECT_FALSE(ItemPictures::hasBadge(itemWithKey(key))) << key;
}

TEST(ItemArt, AHerosFigureFitsItsSquareAndChangesWithTheMood)
{
    constexpr int side = 96;
    const auto shown = [](const Pixels& pixels) {
        // Pixels count as shown when they are more than half opaque, so faint edges are ignored.
        return std::ranges::count_if(pixels.data, [](uint32_t pixel) { return pixel >> 24 > 128; });
    };
    std::set<std::vector<uint32_t>> looks;
    // The mayor is the tallest hero, and the surfer with his board the widest.
    for (const auto& [hero, mood] : {std::pair{HeroType::Mayor, Mood::Happy}, {HeroType::Mayor, Mood::Worried},
             {HeroType::Mayor, Mood::Surprised}, {HeroType::Surfer, Mood::Happy}}) {
        const Pixels pixels = HeroPortraits::figure(hero, mood)->pixels(side, side);
        // A fifth of the square is 1843 of 9216 pixels.
        EXPECT_GT(shown(pixels), side * side / 5);
        // Taking off a border one pixel wide must not lose any shown pixel.
        EXPECT_EQ(shown(pixels.part(1, 1, side - 2, side - 2)), shown(pixels)) << "It touches the edge";
        // The set refuses pixels it already holds, so two moods drawn alike are noticed.
        EXPECT_TRUE(looks.emplace(pixels.data.begin(), pixels.data.end()).second) << "It looks like an earlier one";
    }
}

TEST(ItemArt, ACurrencyLooksInATextAsOnItsCounter)
{
    // The replacement has to come first, because the glyph is looked up right after it.
    Icons::replaceEmoji();
    const auto inText = OwnEmoji::glyph(U'💵');
    Pixels onCounter = Icons::of(PaymentCurrency::Coins)->pixels(inText->width, inText->height);
    // The glyph holds colours already multiplied by their opacity, so the icon has to be brought
    // to the same form before the two can be equal.
    onCounter.premultiply();
    EXPECT_TRUE(inText->data == onCounter.data);
}

}
