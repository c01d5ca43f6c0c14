/*
 * Builds the widgets of two parts that pointers use, the timer on its plate and the bar of phases,
 * and links the components to the widgets they drive. The timer is complete at once. The bar
 * mostly receives recipes instead: phasePiece() returns a function that creates a piece under a
 * given parent, so pieces can be made later in the number that is needed. The two pieces for a bar
 * of a single phase are created here and start hidden.
 */
#include "engine/ui/grid.h"
#include "shell/layouts/place.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/backward_timer.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/sign_art.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/composite_progress_bar.h"
#include "world/pointers/obstacle_phase_piece.h"

namespace quarrytide {

Ref<CenteredTimer> CenteredTimer::addTo(const Place& place, Icon icon)
{
    const auto root = place.object("Timer");
    const Place plate = Place(root, {}).middle(place.area.width, place.area.height);
    // The hourglass is taller than its plate: 50.4 on a plate 42 high.
    const float iconSide = icon == Icon::Hourglass ? plate.area.height * 1.2f : 0;

    const auto centered = root->addComponent<CenteredTimer>();
    centered->timerBackground = plate.picture(StockArt::inset(0xffedc8));
    Place room = plate;
    // The icon is centred in a strip half as wide as itself, so a quarter of it overhangs the
    // plate's left edge. An icon of 50.4 sits in a strip of 25.2 and sticks out by 12.6.
    if (icon == Icon::Hourglass)
        centered->timeIcon =
            room.left(iconSide / 2).middle(iconSide, iconSide).picture(Icons::of(quarrytide::Icon::Timer));

    room.area.x -= LABEL_RESIZE_WIDTH / 2.0f; // Centring moves the label this far to the right.
    const auto text = Place(room.object("Middle"), {0, 0, 0, 0}).label("", {.size = plate.area.height * 0.72f});
    centered->timerLabel = text->uilabel();
    centered->timerLabel->height = static_cast<int>(plate.area.height);
    // With this pivot a width that follows the text grows to the right of the label's object, so
    // centring has to move that object. It is kept as labelTransform.
    centered->timerLabel->pivot = Pivot::Left;
    centered->timerLabel->widthFollowsText = true;
    centered->labelTransform = text->object();

    centered->timer = root->addComponent<BackwardTimer>();
    centered->timer->timerLabel = text;
    centered->nodeTimer = root->addComponent<UTweenable>();
    centered->tween = root->addComponent<UTweenManager>();
    return centered;
}

namespace {
CompositeProgressBar::PieceTemplate phasePiece(Own<Picture> picture, float height)
{
    // Captures by value, because the recipe outlives this call and its parameters.
    return [=](Ref<SceneObject> parent) {
        const auto sprite = Place(parent, {}).middle(height, height).picture(picture);
        const auto piece = sprite->object()->addComponent<ObstaclePhasePiece>();
        piece->sprite = sprite;
        piece->tweenNode = sprite->object()->addComponent<UTweenable>();
        return piece;
    };
}

Ref<Grid> addPhaseGrid(const Place& bar, const std::string& name)
{
    const auto grid = bar.widget<Widget>(name)->object()->addComponent<Grid>();
    grid->pivot = Pivot::Center;
    grid->setEnabled(false); // At its start a grid would centre the pieces that are left.
    return grid;
}
}

Ref<CompositeProgressBar> CompositeProgressBar::addTo(const Place& place)
{
    using enum SignArt::Segment;
    const auto root = place.object("Phases");
    const float height = place.area.height;
    const Place whole = Place(root, {}).middle(place.area.width, height);

    const auto bar = root->addComponent<CompositeProgressBar>();
    bar->phasesBackgroundGrid = addPhaseGrid(whole, "Back");
    // A recipe for the left end alone is enough, since flip() can mirror a piece for the other
    // side.
    bar->cornerBack = phasePiece(SignArt::barTrack(LeftEnd), height);
    bar->bodyBack = phasePiece(SignArt::barTrack(Middle), height);
    bar->phasesMainGrid = addPhaseGrid(whole, "Main");
    bar->cornerMain = phasePiece(SignArt::barFill(LeftEnd), height);
    bar->bodyMain = phasePiece(SignArt::barFill(Middle), height);

    // The recipe is called at once here, with the root as the parent.
    bar->onePhaseBackGround = phasePiece(SignArt::barTrack(Whole), height)(root);
    bar->onePhaseMain = phasePiece(SignArt::barFill(Whole), height)(root);
    // A piece becomes visible again through its setWidth() or reset().
    bar->onePhaseBackGround->object()->setActive(false);
    bar->onePhaseMain->object()->setActive(false);
    return bar;
}

}
