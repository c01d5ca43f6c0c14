/*
 * Builds task icons and the scrolling strip that holds them. The HUD and pop-up icons share one
 * builder and differ in their size and in the button, which only the HUD's gets. The strip is a
 * clipped window with a table of one column inside, a surface for drags around the icons, and a
 * scroll hint at each end.
 */
#include "engine/input/collider.h"
#include "runtime/subjects/scene_context.h"
#include "world/art/hud/hud_art.h"
#include "world/board_view/item_viewers.h"
#include "world/hud/hud_pieces.h"
#include "world/task_icons/task_icon.h"
#include "world/task_icons/task_icons_list_view.h"

namespace quarrytide {

namespace {
// A medallion with the task's picture, and a plate with its progress across the foot. It fills a square.
Ref<TaskIcon> buildTaskIcon(const Ref<SceneObject>& root, float side)
{
    // Offsets count from the parent's middle, but offsets and sizes are shares of the whole icon's
    // side. With a side of 162, the medallion is 149.04 wide and sits 6.48 above the middle.
    const auto part = [side](const Ref<SceneObject>& parent, float y, Vector2 size) {
        return HudPieces::at(parent, {0, y * side}, size * side);
    };
    const auto icon = root->addComponent<TaskIcon>();
    // The icon has a context of its own, to which init ties the progress subscription.
    icon->context = root->addComponent<RootSubjectContext>();
    icon->background = part(root, 0.04f, {0.92f, 0.92f}).picture(HudArt::medallion(0x58b8f0));
    const auto face = icon->background->object();
    icon->icon = ItemViewers::addTo(part(face, 0.05f, {0.64f, 0.64f}));

    const auto plate = part(face, -0.38f, {0.74f, 0.34f}).picture(StockArt::plate(Palette::cream));
    plate->object()->setName("Progress");
    icon->progressWidget = plate->object();
    icon->progressLabel = HudPieces::addAmount(part(plate->object(), 0.01f, {0.68f, 0.31f}));
    icon->progressLabel->uilabel()->style.size = 0.21f * side;
    return icon;
}

Ref<SceneObject> addScrollHint(const Ref<SceneObject>& strip, float y)
{
    // The sign of y also picks the arrow's turn, so one picture serves both ends: 90 degrees above
    // the middle, 270 below.
    const auto disc = HudPieces::at(strip, {76, y}, {46, 46}).picture(StockArt::roundButton(Palette::blue));
    disc->object()->setName("ScrollHint");
    Place::within(disc)
        .inset(11)
        .picture(StockArt::arrow())
        ->object()
        ->setLocalRotation({0, 0, y > 0 ? 90.0f : 270.0f});
    return disc->object();
}
}

void TaskIcon::layOut(Ref<SceneObject> root)
{
    const auto icon = buildTaskIcon(root, TaskIconsListView::iconSize);
    icon->button = HudPieces::makeButton(icon->background);
}

Ref<TaskIcon> TaskIcon::addTo(const Place& square)
{
    // Only the width of the place sets the icon's size.
    return buildTaskIcon(square.object("TaskIcon"), square.area.width);
}

// While all icons fit, the board can be touched around them.
Ref<TaskIconsListView> TaskIconsListView::addTo(const Ref<SceneObject>& hud, const Ref<UTweenManager>& tween)
{
    constexpr float scale = 0.76f; // Four icons fill the strip's place.
    // The root is shrunk by the scale, so its contents are laid out in larger units to fill the
    // same place: a height of 380 becomes 500.
    const Vector2 size = HudPlaces::size(HudPlace::Tasks) / scale;
    const auto root = HudPieces::addWidget(hud, HudPlace::Tasks);
    root->setLocalScale({root->localScale().x * scale, root->localScale().y * scale, 1});
    const auto strip = root->addComponent<TaskIconsListView>();
    strip->context = root->addComponent<RootSubjectContext>();
    strip->taskIconPrefab = Template(TaskIcon::TEMPLATE);
    strip->tween = tween;

    const auto window = SceneObject::create("Window", root);
    const auto panel = window->addComponent<Panel>();
    panel->clips = true;
    panel->clipSize = size;
    strip->scrollView = window->addComponent<ScrollView>();
    strip->scrollView->contentPivot = Pivot::Top;
    root->addComponent<BoxCollider>()->size = size;
    strip->ground = root->addComponent<DragScroll>();
    strip->ground->view = strip->scrollView;
    // The table hangs from the window's top edge, and with its pivot at the top the rows grow
    // downwards.
    strip->table = HudPieces::at(window, {0, size.y / 2}, {}).object("Icons")->addComponent<Table>();
    strip->table->columns = 1;
    strip->table->pivot = Pivot::Top;
    strip->table->padding = {0, 3}; // Four fit, and the rim of a fifth icon stays outside the window.
    // The hints belong to the root, so the window doesn't clip them. In a window 500 high they sit
    // at 226 and -226.
    strip->arrows = {addScrollHint(root, size.y / 2 - 24), addScrollHint(root, 24 - size.y / 2)};
    return strip;
}

}
