/*
 * Fills one row with a player's name, score, picture and place, and opens the list of prizes from
 * its gift. createRow must come first for a row that shows a player, as it stores the manager, the
 * scroll view and the shared place that a click needs. From then on showChestPrizes opens or hides
 * the list, and everyFrame hides it when the rows have moved.
 */
#include "events/tournament_views/tournament_player_row.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "economy/avatars/player_avatar_viewer.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite.h"
#include "events/tournament/i_tournament_manager.h"
#include "events/tournament/i_tournament_rewards.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"
#include "shop/prize_info/prize_info_widget.h"
#include "social/friends/player_short_extensions.h"
#include "social/records/player_short.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

void TournamentPlayerRow::createRow(const TournamentPlayer& player, Ref<ITournamentManager> newManager,
    Ref<ScrollView> newScrollView, int newDepth, Ref<SceneObject> infoWidgetPlace)
{
    manager = newManager;
    scrollView = newScrollView;
    depth = newDepth;
    infoPlace = infoWidgetPlace;
    giftButton->signalOnClick.AddListener(this, &TournamentPlayerRow::showChestPrizes);
    playerName->setText(PlayerShortExtensions::getFriendName(*player.Player));
    playerMerge->setText(std::to_string(player.Score));
    avatar->setAvatarImage(player.Player->profile);
    setPlaceInfo(player);
}

void TournamentPlayerRow::setPlaceInfo(const TournamentPlayer& player)
{
    place = player.Place;
    playerPlace->setText(std::to_string(place));
    // Both ends count, so place 10 takes the look for 4 to 10 and place 11 the next one. If no
    // range fits, the pictures from the layout stay.
    const auto look = std::ranges::find_if(placeBackgroundSprites,
        [this](const PlayerTournamentRowInfo& range) { return range.fromPlace <= place && place <= range.toPlace; });
    if (look != placeBackgroundSprites.end()) {
        background->picture = look->background;
        placeBackground->picture = look->placeBackground;
        giftBackground->picture = look->giftBackground;
    }
    // This comes after the look for the place and replaces only the plate, so the player's row
    // keeps its medal and gift.
    if (player.IsMainPlayer()) background->picture = backgroundForCurrentPlayer;
}

void TournamentPlayerRow::initNotLoaded()
{
    playerName->setText(Translation::_("Unknown"));
    playerPlace->setText("?");
    playerMerge->setText("?");
    avatar->object()->setActive(false);
    // The gift has to be off here: such a row never got a manager or an infoPlace, and a click
    // would use both.
    giftButton->object()->setActive(false);
}

void TournamentPlayerRow::showChestPrizes()
{
    // A second click on the same gift closes the list.
    if (infoWidget) return infoWidget->hide();
    const Ref<MergeGameRunner> runner = manager->gameRunner();
    // Clears away a list that another row may have opened in the shared place.
    infoPlace->destroyChildren();
    infoWidget = prizeInfoWidgetPrefab.instantiate<PrizeInfoWidget>(infoPlace);
    infoWidget->setDepth(depth);
    infoWidget->setBackgroundSprite(infoWidgetBackground);
    infoWidget->initPrizeInfoWidget(
        runner, manager->tournamentRewards().getGiftByPlace(runner->currentTableId(), place).value());

    // The offset is added to the row's position within its parent and then turned into world
    // space, because infoPlace hangs elsewhere in the scene.
    const Vector3 offset = infoWidget->getInfoWidgetOffset(giftButton->object()->localPosition().x);
    infoPlace->setWorldPosition(object()->parent()->toWorld(offset + object()->localPosition()));
    infoWidget->pointAt(*giftButton->object());
    infoWidget->backgroundSprite->ensureCollider(); // The gifts of the rows behind it are out of reach.
    scrollView->dragColliders(infoWidget->object());
    scrollAtOpening = scrollView->object()->localPosition().y;
}

// The list of prizes doesn't scroll with its row, so it closes when a drag or the wheel moves the rows.
void TournamentPlayerRow::everyFrame()
{
    // A shift of up to 4 either way is tolerated. The widget is tested first, since a row without
    // a player has no scroll view.
    if (infoWidget && std::abs(scrollView->object()->localPosition().y - scrollAtOpening) > 4) infoWidget->hide();
}

}
