/*
 * Builds the widgets of the daily objectives: the row of a task, the goal of a level, the bar of
 * levels and both pop-ups. Strips are cut off a Place one after another and the rest goes to the
 * next part, so the order of the cuts decides where things stand. Widgets that change at run time
 * are stored in the fields of their component. Where the look depends on a state, all variants are
 * built at once and a StateLayout is told which widgets belong to which state.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_objectives/daily_objectives_goal.h"
#include "shop/daily_objectives/daily_objectives_info_pop_up.h"
#include "shop/daily_objectives/daily_objectives_level_progress.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_objectives/daily_objectives_pop_up.h"
#include "shop/daily_objectives/daily_objectives_task_piece.h"
#include "shop/daily_objectives/daily_objectives_text.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/shop_art.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

namespace {
constexpr Vector2 objectivesSize{1340, 940}, objectiveRowSize{1200, 116};
constexpr unsigned goalGold = 0xffd45c, claimMint = 0xcdeea8, claimedSand = 0xe9dcc4;
constexpr auto edgedText = CandyLabel::LabelColor::SceneLabelColor;

// ---- A row ----

void addObjectivePicture(DailyObjectivesTaskPiece& piece, const Place& place)
{
    piece.taskBackground = place.middle(104, 104).picture(HudArt::medallion(Palette::blue));
    const auto symbol = Place::within(piece.taskBackground).middle(72, 72).widget<Widget>("Symbol");
    symbol->object()->move({0, 2});
    piece.taskSprite = symbol->object()->addComponent<MergeItemSpriteViewer>();
}

void addObjectiveProgress(DailyObjectivesTaskPiece& piece, Place place)
{
    const Place title = place.top(46, 4);
    // The two descriptions lie on the same spot in different colours. The row's states choose
    // between them, so a text set on one doesn't reach the other.
    piece.taskDescription = title.label("", {.size = 34, .align = TextAlign::Left});
    piece.taskDescriptionCanClaim = title.label("", {.size = 34, .align = TextAlign::Left});
    piece.taskDescriptionCanClaim->setColor(Color::hex(DailyObjectivesText::GreenColor));
    piece.taskProgress = place.right(140, 14).label("", {.size = 30, .align = TextAlign::Left});
    piece.taskProgress->object()->setName("Progress");
    // The bar comes last and takes what the title and the progress text have left.
    piece.taskProgressBar = place.inset(0, 4).bar();
}

void addObjectiveReward(DailyObjectivesTaskPiece& piece, Place place)
{
    piece.taskRewardCount = place.right(66).label("", {.size = 34, .align = TextAlign::Left});
    const Place icon = place.right(64, 4);
    // The banknotes and the prizes viewer share one square, so the reward's icon has the same
    // place in either form.
    piece.rewardIcon = icon.picture(Icons::of(Icon::Banknotes));
    piece.prizesViewer = CurrencyPrizesViewer::addTo(icon);
    piece.taskRewardDescription = place.label("", {.size = 27, .align = TextAlign::Right});
}

// It is as pale as the row, since most players do their tasks. The caption stands above the price in crystals.
Ref<CandyButton> addSkipButton(const Place& place)
{
    const auto button = place.button(_("Skip"), {.color = Palette::sand, .size = 26});
    // The price is placed on the button's own face, so that it belongs to the button and is shown
    // and hidden with it.
    Place face = Place::within(button->label->object()->parent()->component<Widget>());
    const Place price = face.bottom(42).middle(90, 38);
    button->label->color = Color::hex(Palette::brown);
    button->label->style.outlineWidth = 0;
    button->label->anchors.left.offset = 16;
    button->label->anchors.right.offset = -16;
    // The caption ends 38 above the bottom edge, which leaves the lower part of the button to the
    // price.
    button->label->anchors.bottom.offset = 38;
    price.column(0, 2, 4).picture(Icons::of(Icon::Crystals));
    button->rightLabel = price.column(1, 2, 4).label("", {.size = 32, .align = TextAlign::Left})->uilabel();
    return button;
}

// ---- The pop-ups ----

Ref<BackwardTimer> addNextDayTimer(Place line)
{
    const auto timer = line.object("Timer")->addComponent<BackwardTimer>();
    Place time = line.right(line.area.width / 2 - 20, 12);
    line.label(_("New tasks in"), {.size = 32, .align = TextAlign::Right});
    time.left(48, 6).picture(Icons::of(Icon::Timer));
    timer->timerLabel =
        time.label("", {.size = 34, .color = CandyLabel::LabelColor::PopUpHighlightColor, .align = TextAlign::Left});
    return timer;
}

Ref<SceneObject> addAllDone(const Place& place)
{
    // One widget holds the whole message, so a state can show or hide it as a single node.
    const auto done = place.widget<Widget>("AllDone");
    Place room = Place::within(done).inset(40, 24);
    // Cuts from the bottom stack upwards, so the line written first is the lower one.
    room.bottom(56).label(_("Come back tomorrow for new tasks and the next prize."), {.size = 34});
    room.bottom(76).label(_("All done for today!"), {.size = 56});
    room.middle(400, 400).shine();
    room.middle(270, 270).picture(Icons::of(Icon::Objectives));
    // The tick takes the right end of a band 330 wide, from 35 to 165 right of the centre. The
    // picture reaches 135, so the tick overlaps its edge.
    room.inset(0, 20).bottom(130).middle(330, 130).right(130).picture(StockArt::check());
    return done->object();
}

void addExplanation(const Place& place, const Own<Picture>& picture, TranslationKey text)
{
    Place card = place.plate();
    // The picture is cut off first, and the text gets the rest of the card.
    card.top(200, 6).inset(8).picture(picture);
    card.inset(10, 0).label(text, {.size = 31});
}
}

void DailyObjectivesTaskPiece::layOut(Ref<SceneObject> root)
{
    const auto piece = root->addComponent<DailyObjectivesTaskPiece>();
    const Place whole = Place(root, {}).middle(objectiveRowSize.x, objectiveRowSize.y);
    const auto plate = whole.picture(StockArt::plate());

    Place room = whole.inset(14);
    addObjectivePicture(*piece, room.left(104, 16));
    // The action is cut off before the reward, which puts it at the far right. The picture, the
    // action and the reward take 104 + 210 + 270 = 584 of the row's 1200, and the description and
    // the bar get less than the other 616.
    const Place action = room.right(210, 14).middle(210, 100);
    addObjectiveReward(*piece, room.right(270, 4));
    addObjectiveProgress(*piece, room);

    piece->buttonClaim = action.button(_("Claim"), {.size = 38});
    piece->buttonSkip = addSkipButton(action);
    // Both buttons, the gift and the tick fill the same area, and each belongs to a different
    // mode.
    const auto gift = action.picture(Icons::of(Icon::Gift));
    const auto tick = action.picture(StockArt::check());

    using enum DailyObjectivesTaskPieceMode;
    // The modes recolour the one plate instead of each having its own.
    const auto colored = [&](unsigned color) { return StateLayoutNode(plate).with(StockArt::plate(color)); };
    piece->stateLayout = root->addComponent<StateLayout>();
    piece->stateLayout->add(CanClaim, {colored(claimMint), piece->taskDescriptionCanClaim, piece->buttonClaim});
    piece->stateLayout->add(InProgressWithSkip, {colored(Palette::cream), piece->taskDescription, piece->buttonSkip});
    piece->stateLayout->add(InProgress, {colored(goalGold), piece->taskDescription, gift});
    piece->stateLayout->add(Claimed, {colored(claimedSand), piece->taskDescription, tick});
}

Ref<DailyObjectivesGoal> DailyObjectivesGoal::addTo(const Place& place)
{
    const auto root = place.object("Goal");
    const auto goal = root->addComponent<DailyObjectivesGoal>();
    // An empty area makes the goal's middle the origin, so the glow, the disc and the item are
    // centred on each other.
    const Place centre(root, {});

    const auto glow = centre.middle(250, 250).picture(StockArt::glow(0xffe070));
    const auto disc = centre.middle(150, 150).picture(HudArt::medallion(Palette::sand));
    goal->itemSpriteWidget = centre.middle(104, 104).widget<Widget>("Item");
    goal->itemSpriteWidget->object()->move({0, 4});
    goal->itemSprite = goal->itemSpriteWidget->object()->addComponent<MergeItemSpriteViewer>();
    goal->prizesViewer = CurrencyPrizesViewer::addTo(centre.middle(200, 200));

    // The tick and the tag are placed by coordinates from the middle. The tag runs from -90 to 90,
    // so it's centred and wider than the disc of 150.
    const auto tick = Place(root, {14, -78, 68, 68}).picture(StockArt::check());
    const auto tag = Place(root, {-90, -96, 180, 46}).picture(StockArt::darkPlate());
    Place face = Place::within(tag).inset(14, 6);
    // The result isn't needed: the call takes 2 off the bottom of the face, so the text sits a
    // little off the tag's middle.
    face.bottom(2);
    goal->taskProgressLabel = face.label("", {.size = 26, .color = edgedText});
    tick->depth = tag->depth = goal->taskProgressLabel->uilabel()->depth = 2; // The item lies at 1.

    using enum DailyObjectivesGoalState;
    const auto colored = [&](unsigned color) { return StateLayoutNode(disc).with(HudArt::medallion(color)); };
    goal->goalStateLayout = root->addComponent<StateLayout>();
    // The text of the tag lies within it, so "Today" or "Tomorrow" shows just in this state.
    goal->goalStateLayout->add(ToComplete, {colored(goalGold), glow, tag});
    goal->goalStateLayout->add(Complete, {colored(claimMint), tick});
    goal->goalStateLayout->add(NonComplete, {colored(0x9fd0f0)});
    return goal;
}

Ref<DailyObjectivesLevelProgress> DailyObjectivesLevelProgress::addTo(const Place& place)
{
    constexpr int count = DailyObjectivesManager::MAX_LEVEL;
    const auto widget = place.widget<Widget>("Levels");
    const auto progress = widget->object()->addComponent<DailyObjectivesLevelProgress>();
    const Place room = Place::within(widget);
    // The bar spans the full width, but each goal stands in the middle of its column. With 4
    // levels the goals would be at 1/8, 3/8, 5/8 and 7/8 of the bar, so its ends lie beyond the
    // first and the last goal.
    progress->progressRunner = room.middle(room.area.width, 38).bar();
    // The goals are added from the first column on, so levels[0] is the first level. Indices here
    // count from 0.
    for (int level = 0; level < count; ++level)
        progress->levels.push_back(DailyObjectivesGoal::addTo(room.column(level, count, 0)));
    return progress;
}

void DailyObjectivesPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, objectivesSize, _("Daily Objectives"));
    frame.leaveTopFree();
    const auto popUp = root->addComponent<DailyObjectivesPopUp>();
    popUp->dailyObjectivesTaskPiece = Template(DailyObjectivesTaskPiece::TEMPLATE);
    // The offsets count from the frame's middle. For 1340 by 940 the corner is at -634 and 358,
    // which leaves 36 to the left edge and, with the button's 76, 36 to the top.
    popUp->infoButton = Place(frame.holder->object(), {36 - objectivesSize.x / 2, objectivesSize.y / 2 - 112, 76, 76})
                            .roundButton(StockArt::info());
    popUp->infoButton->object()->setName("InfoButton");

    Place inside = frame.inside;
    // The levels are cut off the top and the timer off the bottom, and the list gets the space
    // between them.
    popUp->dailyObjectivesLevelProgress = DailyObjectivesLevelProgress::addTo(inside.top(160, 28).inset(20, 0));
    // A negative inset makes the area 6 larger above and below.
    inside = inside.inset(0, -6);
    popUp->timerReset = addNextDayTimer(inside.bottom(52, 8));
    inside.top(8);
    const auto shelf = inside.picture(ShopArt::shelf());
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(inside);

    const ListParts list = inside.inset(6, 8).list();
    // The rows stand by the names of their objects, not by when they were added, so the names have
    // to sort in the wanted order.
    list.table->order = ChildLayout::Order::ByName;
    popUp->taskScroll = list.view;
    popUp->taskItemTable = list.table;

    popUp->stateLayout = root->addComponent<StateLayout>();
    popUp->stateLayout->add(DailyObjectivesPopUpMode::TaskMode, {shelf});
    // The message covers the same area as the shelf, and the two belong to opposite modes.
    popUp->stateLayout->add(DailyObjectivesPopUpMode::CompletedMode, {addAllDone(inside)});
}

void DailyObjectivesInfoPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1240, 740}, _("How It Works"));
    const auto popUp = root->addComponent<DailyObjectivesInfoPopUp>();
    Place inside = frame.inside;
    // The button has to be cut off before the columns, or the three cards would reach down over
    // it.
    popUp->closeButton = inside.bottom(110, 20).middle(320, 110).button(_("OK"));
    addExplanation(inside.column(0, 3), Icons::of(Icon::Objectives),
        _("Every day brings new tasks. Finish them before midnight."));
    addExplanation(inside.column(1, 3), ShopArt::crystals(1), _("Each task pays banknotes or crystals."));
    addExplanation(inside.column(2, 3), Icons::of(Icon::Gift),
        _("Claim them all to win the daily prize and move on to the next one."));
}

}
