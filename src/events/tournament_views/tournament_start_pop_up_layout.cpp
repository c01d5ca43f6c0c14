/*
 * Builds the pop-up's frame, one page for each of its states and a timer that two of the pages
 * share. The page helpers cut strips off a Place one after another, and each strip takes its room
 * from what the earlier cuts left, so the order of the calls is the layout. layOut adds the
 * component first, since the later steps store their widgets in its fields, and in the end it
 * tells the StateLayout which objects belong to which state.
 */
#include "events/tournament_views/tournament_pieces.h"
#include "events/tournament_views/tournament_start_pop_up.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/prize_info/prize_info_widget.h"
#include "shop/prize_info/prize_info_widget_item.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/tournament_art.h"

namespace quarrytide {

namespace {
constexpr TextLook tournamentHeadline{.size = 54, .color = CandyLabel::LabelColor::PopUpHighlightColor};
constexpr float announcementStageWidth = 450, announcementGap = 32;
constexpr float startButtonHeight = 120, startTimerHeight = 64;

// A picture on the left and the texts on the right. It leaves room for the timer, and answers the button's place.
Place addAnnouncement(Place room, const Own<Picture>& picture, const LayoutText& headline, const LayoutText& text)
{
    TournamentPieces::addStage(room.left(announcementStageWidth, announcementGap), picture);
    // The gap of 24 + 64 + 16 = 104 over the button is where the timer goes: 24 below it, its own
    // 64, and 16 above it.
    const Place button = room.bottom(startButtonHeight, 24 + startTimerHeight + 16);
    room.top(110).label(headline, tournamentHeadline);
    room.label(text, {.size = 40});
    return button.middle(360, startButtonHeight);
}

Place timerPlaceOfAnnouncement(Place room)
{
    // These two cuts repeat those of addAnnouncement, and their results aren't needed. If the
    // sizes differ between the two functions, the timer no longer sits in the gap left for it.
    room.left(announcementStageWidth, announcementGap);
    room.bottom(startButtonHeight, 24);
    return room.bottom(startTimerHeight).middle(320, startTimerHeight);
}

void addPrizePage(Place room, TournamentStartPopUp& popUp)
{
    // Five icons make 1500, and 1500 * 0.66 = 990, which is less than the frame's 1160. The 300 is
    // also the item size that showPrize sets, so the two must change together.
    constexpr float prizeScale = 0.66f; // The largest prize has five icons, each of which is 300 wide.
    popUp.claimButton = room.bottom(startButtonHeight, 20).middle(360, startButtonHeight).button(_("Claim"));
    popUp.prizeInfoWidget = PrizeInfoWidget::addTo(room.bottom(260, 8).plate());
    popUp.prizeInfoWidget->object()->setLocalScale({prizeScale, prizeScale, 1});
    popUp.prizeInfoWidgetItem = Template(PrizeInfoWidgetItem::LARGE_TEMPLATE);

    // The inset comes after the button and the prize strip were cut, so it narrows just the texts
    // and the side pictures.
    room = room.inset(70, 0);
    for (const Place& side : {room.left(150), room.right(150)}) side.picture(Icons::of(Icon::Tournament));
    room.top(room.area.height * 0.58f).label(_("Congratulations"), tournamentHeadline);
    room.top(50).label(_("Here is your prize!"));
}
}

void TournamentStartPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1160, 740}, _("Weekend Tournament"), TournamentPieces::COLOR);
    const auto popUp = root->addComponent<TournamentStartPopUp>();

    const Place start = TournamentPieces::group(frame.inside, "Start");
    const Place play = addAnnouncement(start, TournamentArt::podium(), _("It’s tournament time!"),
        _("Merge more than your rivals and win great prizes!"));
    popUp->playButton = play.button(_("Play"));
    popUp->playButton->object()->addComponent<Beckoning>();

    const Place addTime = TournamentPieces::group(frame.inside, "AddTime");
    const Place buy = addAnnouncement(addTime, TournamentArt::extraHour(), _("Time is up!"),
        _("Get one more hour to climb the leaderboard and win a better prize!"));
    popUp->buyButton = buy.crystalsButton();

    const Place claim = TournamentPieces::group(frame.inside, "RewardsClaim");
    addPrizePage(claim, *popUp);

    // The timer is placed in the frame and not in a page's group, so both announcement states can
    // list the same object.
    popUp->timer = TournamentPieces::addTimer(timerPlaceOfAnnouncement(frame.inside));
    popUp->layout = root->addComponent<StateLayout>();
    popUp->layout->add(TournamentStartPopUpState::Start, {start.parent, popUp->timer});
    popUp->layout->add(TournamentStartPopUpState::AddTime, {addTime.parent, popUp->timer});
    popUp->layout->add(TournamentStartPopUpState::RewardsClaim, {claim.parent});
}

}
