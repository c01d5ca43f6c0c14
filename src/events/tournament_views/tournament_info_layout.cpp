/*
 * Builds the rules pop-up as three cards side by side above one OK button. Each card is made by
 * addRuleCard, which puts the text at the foot and hands back the space left over, and the caller
 * then fills that space with a picture. Taking a strip from a Place shrinks it, so the order of
 * the calls decides who gets which room.
 */
#include "board/model/items_list.h"
#include "catalogue/item_groups.h"
#include "events/tournament_views/tournament_info.h"
#include "events/tournament_views/tournament_pieces.h"
#include "shell/layouts/pop_up_frame.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/tournament_art.h"
#include "world/art/items/item_pictures.h"

#include <string>

namespace quarrytide {

namespace {
// Adds a card with its text at the foot, and answers the room for its picture.
Place addRuleCard(const Place& place, const LayoutText& text)
{
    Place card = place.plate();
    card.bottom(150, 6).inset(8, 0).label(text, {.size = 34});
    return card.inset(8);
}

// So many sprouts make so many points.
void addMergeExample(Place place, int items, int points)
{
    Place score = place.right(110);
    score.right(64).picture(Icons::of(Icon::Tournament));
    score.label(std::to_string(points), {.size = 52, .color = CandyLabel::LabelColor::SceneLabelColor});
    place.right(44, 4).picture(StockArt::arrow());

    const auto sprout = ItemPictures::icon(*ItemListBuilder::getItem(WheatCrops::ID, 0));
    // The smaller half goes to the back row: 5 items give 2 behind and 3 in front, 3 items give 1
    // and 2. The back row is added first.
    const int behind = items / 2;
    const auto addRow = [&](int count, float y) {
        for (int index = 0; index < count; ++index) {
            // Centres the row on the place, 58 apart: three items stand at -58, 0 and 58, two at
            // -29 and 29.
            const float x = 58 * (static_cast<float>(index) - static_cast<float>(count - 1) / 2);
            place.middle(76, 76).picture(sprout)->object()->move(place.area.centre() + Vector2{x, y});
        }
    };
    addRow(behind, 22);
    addRow(items - behind, -22);
}

void addGiftPile(const Place& place)
{
    const auto addGift = [&](int rank, float size, Vector2 offset) {
        place.middle(size, size).picture(TournamentArt::gift(rank))->object()->move(place.area.centre() + offset);
    };
    addGift(1, 160, {-88, 40});
    addGift(2, 150, {92, 34});
    // Rank 0 is the gift for first place, so it is the largest and is added last.
    addGift(0, 210, {0, -30});
}
}

void TournamentInfo::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1340, 790}, _("How to play"), TournamentPieces::COLOR);
    Place inside = frame.inside;
    // The button takes its strip before the columns are cut, so the cards end above it.
    root->addComponent<TournamentInfo>()->accept = inside.bottom(120, 24).middle(340, 120).button(_("OK"));

    const Place merges = addRuleCard(inside.column(0, 3), _("Merge items to earn points"));
    addMergeExample(merges.row(0, 2), 3, 1);
    addMergeExample(merges.row(1, 2), 5, 2);
    addRuleCard(inside.column(1, 3), _("Pass your rivals before the time runs out")).picture(TournamentArt::podium());
    addGiftPile(addRuleCard(inside.column(2, 3), _("The higher your place, the bigger your prize")));
}

}
