/*
 * Builds the leaderboard pop-up and the row that it repeats for each player. The row's layOut
 * serves twice, once for the template from which the list is filled and once for the pinned row
 * below the list. Nothing here knows a player or a score: the layout stores references in the
 * components, and TournamentLeaderboardPopUp and TournamentPlayerRow fill them in later. Parts
 * that belong to one state only are registered with the StateLayout at the end, which the pop-up
 * then switches.
 */
#include "economy/avatars/player_avatar_viewer.h"
#include "engine/ui/panel.h"
#include "events/tournament_views/tournament_leaderboard_pop_up.h"
#include "events/tournament_views/tournament_pieces.h"
#include "events/tournament_views/tournament_player_row.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/name_label.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "shop/prize_info/prize_info_widget.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/message_art.h"
#include "world/art/hud/prize_info_art.h"
#include "world/art/hud/tournament_art.h"
#include "world/hud/hud_pieces.h"

#include <climits>

namespace quarrytide {

namespace {
constexpr Vector2 leaderboardRowSize{820, 96};

// One look for each prize.
constexpr struct {
    // The ranges join without a gap from 1 up to INT_MAX, so each place from 1 on finds a look.
    // Keep them in rising order, because the position in this table also picks the gift.
    int fromPlace, toPlace;
    unsigned plate, medal;
} leaderboardLooks[] = {
    {1, 1, 0xffe08a, 0xffc62a},
    {2, 2, 0xe2e8f2, 0xb4c2d8},
    {3, 3, 0xf8cca4, 0xe08848},
    {4, 10, Palette::sand, Palette::violet},
    {11, 15, Palette::sand, Palette::blue},
    {16, INT_MAX, Palette::sand, Palette::grey},
};
constexpr unsigned ownRowColor = 0xbce890;

Ref<Sprite> addRowIcon(const Place& place, const Own<Picture>& picture)
{
    return place.middle(80, 80).picture(picture);
}

// The picture, the time and the buttons stand beside the list. It answers the text that only a running tournament has.
Ref<CandyLabel> addLeaderboardSide(Place side, TournamentLeaderboardPopUp& popUp)
{
    TournamentPieces::addStage(side.top(side.area.width, 24), TournamentArt::podium());
    popUp.timer = TournamentPieces::addTimer(side.top(64, 16).inset(14, 0));
    popUp.howToPlayButton = side.bottom(100, 16).button(_("How to play"), {.color = Palette::blue, .size = 36});

    // Both buttons get the same spot. They are registered for different states, Claim for a
    // finished tournament and Refresh for one whose matches are not loaded.
    const Place action = side.middle(side.area.width, 124);
    popUp.claimButton = action.button(_("Claim"));
    popUp.claimButton->object()->addComponent<Beckoning>();
    popUp.refreshButton = action.button(_("Refresh"));
    return side.label(_("Merge items to earn points"), {.size = 34});
}
}

void TournamentPlayerRow::layOut(Ref<SceneObject> root)
{
    const auto row = root->addComponent<TournamentPlayerRow>();
    // The rank counts along with the table: place 1 gets gift 0, places 4 to 10 get gift 3, and
    // places from 16 on get gift 5.
    for (int rank = 0; const auto& look : leaderboardLooks)
        row->placeBackgroundSprites.push_back({look.fromPlace, look.toPlace, StockArt::plate(look.plate),
            TournamentArt::gift(rank++), TournamentArt::medal(look.medal)});
    row->backgroundForCurrentPlayer = StockArt::plate(ownRowColor);
    row->prizeInfoWidgetPrefab = Template(PrizeInfoWidget::TEMPLATE);
    row->infoWidgetBackground = PrizeInfoArt::bubble();

    // The row starts with the look of the last range. It is replaced once a player's place is
    // known, and the pinned row keeps it when no matches are loaded.
    const PlayerTournamentRowInfo& plain = row->placeBackgroundSprites.back();
    Place room = Place(root, {}).middle(leaderboardRowSize.x, leaderboardRowSize.y);
    row->background = room.picture(plain.background);
    room = room.inset(14, 0);

    row->placeBackground = addRowIcon(room.left(80, 8), plain.placeBackground);
    row->playerPlace = HudPieces::addEdgedText(Place::within(row->placeBackground).middle(56, 48), "", 36);
    row->avatar = PlayerAvatarViewer::addTo(room.left(76, 16).middle(76, 76));

    row->giftBackground = addRowIcon(room.right(96, 16), plain.giftBackground);
    row->giftButton = HudPieces::makeButton(row->giftBackground);
    row->giftButton->object()->setName("Gift");

    // The medal and avatar have been cut from the left and the gift from the right. The score
    // takes the next piece on the right, and the name gets what remains between them.
    Place score = Place::within(room.right(150, 20).middle(150, 52).picture(StockArt::darkPlate()));
    score.left(44).middle(64, 64).picture(Icons::of(Icon::Tournament));
    row->playerMerge = HudPieces::addEdgedText(score.inset(10, 4), "", 34);
    row->playerName = layOutNameLabel(room, {.size = 38, .align = TextAlign::Left});
}

void TournamentLeaderboardPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1320, 980}, _("Weekend Tournament"), TournamentPieces::COLOR);
    const auto popUp = root->addComponent<TournamentLeaderboardPopUp>();
    Place inside = frame.inside;
    // The board is cut from the right first, so the side gets only the rest. It is 24 wider than a
    // row to leave room for its edges.
    Place board = inside.right(leaderboardRowSize.x + 24, 28);
    const auto hint = addLeaderboardSide(inside, *popUp);

    // The pinned row leaves the board before the inset and the list are laid out, so neither
    // reaches under it.
    const auto pinned = board.bottom(leaderboardRowSize.y, 14).object("CurrentPlayer");
    TournamentPlayerRow::layOut(pinned);
    popUp->currentPlayer = pinned->component<TournamentPlayerRow>();

    board.picture(StockArt::inset());
    // The excuse lies over the middle of the board, where the list would be, and shows only when
    // the matches are not loaded.
    const auto excuse = board.middle(620, 430).picture(StockArt::plate(Palette::cream));
    Place reason = Place::within(excuse).inset(32, 26);
    reason.top(200, 8).middle(190, 190).picture(MessageArt::lighthouse());
    reason.label(_("Your rivals could not be loaded. Check your connection and refresh."), {.size = 40});
    const ListParts list = board.inset(6, 8).list();
    popUp->itemList = list.table;
    popUp->itemList->padding.y = 3;
    popUp->scroll = list.view;
    popUp->scrollView = list.view->panel();
    popUp->playerTournamentRowInfo = Template(TournamentPlayerRow::TEMPLATE);
    popUp->infoWidgetPlace = board.object("Prizes")->addComponent<Panel>();

    popUp->layout = root->addComponent<StateLayout>();
    popUp->layout->add(LeaderboardState::InProgress, {hint});
    popUp->layout->add(LeaderboardState::Finished, {popUp->claimButton});
    popUp->layout->add(LeaderboardState::MatchesNotLoaded, {popUp->refreshButton, excuse});
}

}
