/*
 * Builds the battle pass pop-up, its stage columns and their reward cells, and stores the pieces
 * that change later in fields of their components. Space is handed out by cutting strips off a
 * Place, which leaves the rest for the next cut, so the order of the cuts decides the geometry.
 * Cells and marks start hidden, and alternative looks are all built here and registered with a
 * StateLayout, so later code switches states instead of creating widgets. Columns and pop-up share
 * the band constants, which keeps the cells lined up with the coloured bands behind them.
 */
#include "economy/rewards/currency_prizes_viewer.h"
#include "events/battle_pass/screens/battle_pass_theme.h"
#include "events/battle_pass/screens/main_battle_pass_pop_up.h"
#include "events/battle_pass/screens/singular_bp_item.h"
#include "events/battle_pass/screens/singular_bp_stage.h"
#include "shell/layouts/glyphs.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/battle_pass_art.h"
#include "world/art/hud/icons.h"
#include "world/board_view/item_viewers.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

namespace {
constexpr auto onPassBand = CandyLabel::LabelColor::SceneLabelColor;

// The tracks are two bands with the bar between them. These count from the middle of the bar.
constexpr float passBandHeight = 246, passBarHeight = 60, passColumnWidth = 178;
// A band's centre lies half the bar plus half a band from the middle: (60 + 246) / 2 = 153. Free
// cells sit at +153 and royal ones at -153.
constexpr float passBandY = (passBarHeight + passBandHeight) / 2;
constexpr Vector2 passCellSize{160, 196};

// A mark starts hidden because its cell has no reward or state yet. SingularBPItem::refreshState
// switches it later.
Ref<SceneObject> addCellMark(const Place& place, const Own<Picture>& picture, const std::string& name)
{
    const auto mark = place.picture(picture)->object();
    mark->setName(name);
    mark->setActive(false);
    return mark;
}
}

// ---- A stage ------------------------------------------------------------------------------------------------------

Ref<SingularBPItem> SingularBPItem::addTo(const Place& place, BattlePassStyle track)
{
    const bool isRoyal = track == BattlePassStyle::Royal;
    const auto root = place.object(isRoyal ? "RoyalReward" : "FreeReward");
    // SingularBPStage::fillCells activates the cell when it has a reward for it. shownCells takes
    // an active cell as one that was set up, so a cell activated without setupItem would be asked
    // for its state with no pop-up to read it from.
    root->setActive(false);
    const auto cell = root->addComponent<SingularBPItem>();
    const auto card =
        HudPieces::at(root, {}, passCellSize).picture(StockArt::plate(isRoyal ? 0xffe9a8 : Palette::cream));
    cell->collectButton = HudPieces::makeButton(card);
    cell->collectButton->button()->look(Button::State::Disabled).color = {};
    const auto at = [face = card->object()](Vector2 centre, Vector2 size) { return HudPieces::at(face, centre, size); };

    cell->itemReady = addCellMark(at({}, passCellSize), StockArt::plate(0xb4ec78), "Ready");
    cell->itemSprite = ItemViewers::addTo(at({0, 22}, {124, 124}));
    cell->countLabel = at({0, -60}, {140, 46}).label("", {.size = 36, .color = onPassBand});
    cell->itemTaken = addCellMark(at({34, -4}, {96, 96}), StockArt::check(), "Taken");
    cell->itemLocked = addCellMark(at({54, 70}, {54, 54}), Icons::of(Icon::Locked), "Locked");

    // The arrow is a holder with the picture as its child. Floating sits on the unrotated holder
    // and the quarter turn stays on the picture; showing or hiding the holder covers both.
    cell->arrow = at({0, 84}, {}).object("Arrow");
    cell->arrow->addComponent<Floating>()->every = 1;
    const auto sign = HudPieces::at(cell->arrow, {}, {68, 68}).picture(StockArt::arrow());
    sign->color = Color::hex(0xffc62a);
    sign->object()->setLocalRotation({0, 0, -90});
    cell->arrow->setActive(false);
    return cell;
}

void SingularBPStage::layOut(Ref<SceneObject> root)
{
    const auto stage = root->addComponent<SingularBPStage>();
    const auto at = [root](Vector2 centre, Vector2 size) { return HudPieces::at(root, centre, size); };
    // This widget spans the whole column, 178 by 60 + 2 * 246 = 552, so the column's extent
    // doesn't depend on which cells are shown.
    at({}, {passColumnWidth, passBarHeight + 2 * passBandHeight}).widget<Widget>("Room");
    stage->tween = root->addComponent<UTweenManager>();

    // Track and fill take the same place, so a fillAmount of 0.5 covers half of the track. The
    // tween node sits on the fill's own object, where ProgressAnimation finds the Sprite whose
    // fillAmount it drives.
    const Place bar = at({}, {passColumnWidth, BattlePassArt::BAR_HEIGHT});
    stage->stageProgressBackground = bar.widget<Sprite>("Track");
    stage->stageProgressSprite = bar.widget<Sprite>("Fill");
    stage->stageProgressSprite->type = Sprite::Type::Filled;
    stage->stageProgressSprite->fillAmount = 0;
    stage->node = stage->stageProgressSprite->object()->addComponent<UTweenable>();
    // The divisor is 4 wide and centred at 178 / 2 - 2 = 87, so it spans 85 to 89 and ends exactly
    // at the column's right edge.
    stage->divisor = at({passColumnWidth / 2 - 2, 0}, {4, BattlePassArt::BAR_HEIGHT}).picture(BattlePassArt::divider());
    at({-46, 0}, {46, 46}).picture(Icons::of(Icon::BattlePassPoint));
    stage->pointsLabel = at({32, 1}, {100, 40}).label("", {.size = 30, .color = onPassBand, .align = TextAlign::Left});

    const StateLayoutNode track = stage->stageProgressBackground, fill = stage->stageProgressSprite;
    stage->progressStyle = root->addComponent<StateLayout>();
    // There is one picture pair for both ends of the bar; SingularBPStage::init mirrors it for the
    // last stage.
    for (const BpStageStyle style : {BpStageStyle::Corner, BpStageStyle::Main}) {
        const bool isEnd = style == BpStageStyle::Corner;
        stage->progressStyle->add(
            style, {track.with(BattlePassArt::barTrack(isEnd)), fill.with(BattlePassArt::barFill(isEnd))});
    }

    using enum BattlePassStyle;
    // The initial cells stand one full column to the left, outside this column's own width. They
    // fit only where no other column stands there, which is why the first one uses them.
    stage->freeBPInitialItem = SingularBPItem::addTo(at({-passColumnWidth, passBandY}, {}), Free);
    stage->royalBPInitialItem = SingularBPItem::addTo(at({-passColumnWidth, -passBandY}, {}), Royal);
    stage->freeBPRewardItem = SingularBPItem::addTo(at({0, passBandY}, {}), Free);
    stage->royalBPRewardItem = SingularBPItem::addTo(at({0, -passBandY}, {}), Royal);
}

// ---- The pop-up ---------------------------------------------------------------------------------------------------

namespace {
void addPassThemes(MainBattlePassPopUp& popUp, const Place& picture, const Place& text)
{
    // The glow belongs to no state, so it stays behind whichever poster is chosen. Poster and text
    // of a theme share one state and change together.
    picture.middle(300, 300).picture(StockArt::glow(0xffe080));
    popUp.battlePassType = popUp.object()->addComponent<StateLayout>();
    for (const BattlePassTheme& theme : BattlePassTheme::all())
        popUp.battlePassType->add(theme.type,
            {picture.middle(226, 226).picture(theme.poster()),
                text.label(theme.howToEarn, {.size = 32, .align = TextAlign::Left})});
}

// The tutorial and info buttons are copied into the states here, so addPassCounters and
// addPassTracks must have created them before this runs.
void addPassHeadlines(MainBattlePassPopUp& popUp, const Place& place, const Ref<GGButton>& closeButton)
{
    using enum MergeBattlePassRoutePlacement;
    const auto headline = [&place](TranslationKey text) -> StateLayoutNode {
        return place.label(
            text, {.size = 44, .color = CandyLabel::LabelColor::PopUpHighlightColor, .align = TextAlign::Left});
    };
    const auto whileRunning = [&](const StateLayoutNode& shown) {
        return std::vector<StateLayoutNode>{shown, closeButton, popUp.tutorialButton, popUp.infoButton};
    };
    // Two placements share this one label. The time-up state lists its headline alone, without the
    // close button, since the pop-up then closes itself.
    const StateLayoutNode running = headline(_("A prize at every stage!"));
    popUp.placementStyle = popUp.object()->addComponent<StateLayout>();
    popUp.placementStyle->add(OnSceneOpen, whileRunning(running));
    popUp.placementStyle->add(OnStickerClick, whileRunning(running));
    popUp.placementStyle->add(OnEventStart, whileRunning(headline(_("A new event has begun!"))));
    popUp.placementStyle->add(OnTimeUp, {headline(_("The event is over!"))});
}

void addPassCounters(MainBattlePassPopUp& popUp, Place place)
{
    // The button's strip is cut off first, so place.area.width below measures only what is left
    // for the two counters.
    popUp.tutorialButton = place.right(76, 14).row(0, 2).middle(76, 76).roundButton(StockArt::info());
    popUp.tutorialButton->object()->setName("HowToPlay");

    popUp.bpTimer = popUp.object()->addComponent<BackwardTimer>();
    popUp.bpTimer->timerLabel = place.row(0, 2).middle(place.area.width, 60).counter(Glyphs::timer).amount;
    popUp.bpTimer->timerLabel->object()->setName("TimeLeft");

    const CounterParts points = place.row(1, 2).middle(place.area.width, 60).counter(Glyphs::battlePass);
    // The counter's own icon is replaced by the one that the stage columns show beside their
    // points, so both read as the same unit.
    points.icon->picture = Icons::of(Icon::BattlePassPoint);
    popUp.toNextReward = points.amount;
    popUp.toNextReward->object()->setName("ToNextReward");
}

void addFreeTrackHead(Place place)
{
    place.bottom(64).label(_("Free"), {.size = 38, .color = onPassBand});
    place.inset(10).picture(Icons::of(Icon::Gift));
}

void addRoyalTrackHead(MainBattlePassPopUp& popUp, Place place)
{
    // The foot is cut before the pictures are centred, so they centre in the space above it. Buy
    // button and "Royal" label share that foot, and battlePassStyle decides which of them shows.
    const Place foot = place.bottom(92);
    place.middle(200, 200).picture(StockArt::glow(0xffe080));
    place.middle(150, 150).picture(Icons::of(Icon::BattlePass));
    popUp.infoButton = place.top(60).right(60).roundButton(StockArt::info());
    popUp.infoButton->object()->setName("AboutTicket");
    popUp.buyRoyalButton = foot.crystalsButton();

    popUp.battlePassStyle = popUp.object()->addComponent<StateLayout>();
    popUp.battlePassStyle->add(BattlePassStyle::Free, {popUp.buyRoyalButton});
    popUp.battlePassStyle->add(BattlePassStyle::Royal, {foot.label(_("Royal"), {.size = 38, .color = onPassBand})});
}

void addPassTracks(MainBattlePassPopUp& popUp, Place place)
{
    constexpr float headWidth = 208;
    // The bands are cut from a copy, because the stages need the full height again: they run
    // across both bands and the gap of 60 between them.
    Place bands = place;
    addFreeTrackHead(bands.top(passBandHeight).plate(0x8fd0f4).left(headWidth));
    addRoyalTrackHead(popUp, bands.bottom(passBandHeight).plate(0xa678e4).left(headWidth));

    place.left(headWidth + 20);
    place.right(8);
    const ListParts stages = place.strip();
    // Each bar segment is as wide as its column, so the columns have to touch for the bar to look
    // unbroken.
    stages.table->padding = {};
    stages.view->object()->component<PanelInFront>()->destroy(); // The pop-up gives the panel its depth.
    popUp.stagesTable = stages.table;
    popUp.stagesScroll = stages.view;
    popUp.stagesPanel = stages.view->panel();
    popUp.scrollNode = stages.view->object()->addComponent<UTweenable>();
}
}

void MainBattlePassPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1320, 930}, "", Palette::violet);
    frame.leaveTopFree();
    const auto popUp = root->addComponent<MainBattlePassPopUp>();
    // The panel and the tween manager are looked up, not added, so they must be on the root by
    // now.
    popUp->popUpPanel = root->component<Panel>();
    popUp->context = root->getOrAddComponent<RootSubjectContext>();
    popUp->tween = root->component<UTweenManager>();
    popUp->popUpTitle = frame.title;

    Place inside = frame.inside;
    // The tracks take the full width at the bottom first. Counters and picture then take the
    // sides, the headline gets the top 72 of the middle, and the theme's text gets the remainder.
    addPassTracks(*popUp, inside.bottom(2 * passBandHeight + passBarHeight, 16));
    addPassCounters(*popUp, inside.right(340, 30).inset(0, 14));
    Place picture = inside.left(232, 24);
    picture.area.y += 12; // It reaches up beside the ribbon.
    addPassHeadlines(*popUp, inside.top(72), frame.closeButton);
    addPassThemes(*popUp, picture, inside);

    // The prizes viewer gets a panel of its own, separate from the scrolling one that holds the
    // stages.
    const auto overlay = SceneObject::create("Overlay", frame.holder->object());
    popUp->overlayPanel = overlay->addComponent<Panel>();
    popUp->prizesViewer = CurrencyPrizesViewer::addTo(HudPieces::at(overlay, {}, {400, 200}));
}

}
