/*
 * Lays out, sorts and draws the enabled panels and widgets of a run. Rectangles enter the shared
 * state when they are enabled and leave it when they are disabled; the state holds plain pointers,
 * so they must leave before they are destroyed. layOut() settles places and sizes, then draw()
 * sorts the entries and goes through them once for each camera. The structure counter tells
 * rectangles that the outer ones they have remembered may be out of date.
 */
#include "engine/ui/ui_frame.h"

#include "engine/core/per_run.h"
#include "engine/draw/window.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_tree.h"
#include "engine/ui/grid.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
constexpr size_t manyNewcomers = 30; // a scene or a pop-up has opened

// A last size of 0 means that the camera has not been drawn yet. From 10 to 10.02 is a change of
// 0.002 and slow; from 10 to 10.05 is 0.005 and fast.
Canvas::Zoom zoomBetween(float lastSize, float size)
{
    constexpr float slowChange = 0.003f; // In a frame. An item then grows by a pixel in two frames or more.
    if (lastSize == 0 || lastSize == size) return Canvas::Zoom::None;
    return std::abs(size / lastSize - 1) < slowChange ? Canvas::Zoom::Slow : Canvas::Zoom::Fast;
}

// A plain widget only measures and fades what lies below it. Most widgets on a board are such frames.
bool isBareFrame(const Widget& widget)
{
    // This compares the exact type, so classes derived from Widget do not count as bare and are
    // drawn.
    return typeid(widget) == typeid(Widget);
}
}

UiFrame::State& UiFrame::state()
{
    static PerRun<State> run;
    return *run;
}

void UiFrame::enlist(UiRect& rect)
{
    state().rects.push_back(&rect);
    ++state().newcomers;
    // For each object the latest panel is kept, but the first widget. findOuter() looks up the
    // outer rectangles here.
    auto& onObject = state().byObject[rect.hostOrLingering()];
    if (Panel* panel = rect.asPanel())
        onObject.panel = panel;
    else if (!onObject.widget)
        onObject.widget = rect.asWidget();
    state().entriesAreOld = true;
    noteChangeAbove(rect);
}

void UiFrame::delist(UiRect& rect)
{
    std::erase(state().rects, &rect);
    const SceneObject* host = rect.hostOrLingering();
    if (const auto found = state().byObject.find(host); found != state().byObject.end()) {
        if (found->second.panel == &rect) found->second.panel = nullptr;
        if (found->second.widget == &rect) found->second.widget = nullptr;
        // An object without a panel or a widget leaves the map, so a match in findOuter() has at
        // least one of them.
        if (!found->second.panel && !found->second.widget) state().byObject.erase(found);
    }
    state().entriesAreOld = true;
    noteChangeAbove(rect);
}

void UiFrame::noteChangeAbove(UiRect& rect)
{
    // A widget without children encloses nothing, so it can come and go without making others
    // search again. A panel counts even without children, because widgets on its own object belong
    // to it.
    if (rect.asPanel() || rect.hostOrLingering()->childCount() > 0) ++state().structure;
}

// ---- Layout -------------------------------------------------------------------------------------------------------

// What a rectangle is anchored to has to find its place first.
void UiFrame::layOut(UiRect& rect)
{
    // The frame is marked before the work starts. A rectangle is thus laid out once in a frame,
    // and anchors that form a circle come to an end.
    if (std::exchange(rect.laidOutFrame, state().frame) == state().frame || !rect.exists()) return;
    const Anchors& anchors = rect.anchors;
    if (anchors.update == Anchors::Update::EveryFrame && anchors.any()) {
        for (const auto* side : {&anchors.left, &anchors.right, &anchors.bottom, &anchors.top})
            if (const auto target = side->target ? side->target->component<UiRect>() : Ref<UiRect>())
                if (target->activeAndEnabled()) layOut(*target);
        rect.updateAnchors();
    }
    // This follows the anchors because they may have changed the size that the widget lays itself
    // out in.
    if (Widget* widget = rect.asWidget()) widget->layOut();
}

void UiFrame::layOut()
{
    // The new number makes the marks of the last frame invalid.
    ++state().frame;
    ChildLayout::repositionMarked();
    // Counting by index and reading the size each time keeps the loop valid when a layout enables
    // more rectangles and the vector grows.
    for (size_t i = 0; i < state().rects.size(); ++i) guarded([&] { layOut(*state().rects[i]); });
}

UiFrame::Place UiFrame::placeOf(const Widget& widget)
{
    // This also refreshes outerPanel, which drawCamera() reads later. Sorting must therefore come
    // before drawing.
    widget.findOuter();
    const Panel* panel = widget.outerPanel;
    return {{panel ? panel->depth : DrawDepth::noPanel, widget.depth}, panel ? panel->object()->id() : 0,
        widget.hostOrLingering()->id()};
}

void UiFrame::sort()
{
    auto& entries = state().entries;
    // Rebuilt entries start with a blank place. The loop below fills it in and notes the change
    // that calls for sorting.
    if (std::exchange(state().entriesAreOld, false)) {
        entries.clear();
        for (UiRect* rect : state().rects)
            if (Widget* widget = rect->asWidget(); widget && !isBareFrame(*widget)) entries.push_back({{}, widget});
    }
    bool changed = false;
    for (Entry& entry : entries) {
        if (!entry.widget->exists()) continue;
        const Place place = placeOf(*entry.widget);
        if (place == entry.place) continue;
        entry.place = place;
        changed = true;
    }
    // Sorting is skipped while no place has changed, as in a frame where nothing changes its depth
    // or panel.
    if (changed) std::ranges::stable_sort(entries, {}, &Entry::place);
}

// ---- Drawing ------------------------------------------------------------------------------------------------------

namespace {
// Keeps the canvas clipped to the panel of the widget that is being drawn.
class PanelClips {
public:
    PanelClips(Canvas& canvas, const Transform2& toPixels)
        : canvas(canvas)
        , toPixels(toPixels)
    {
    }
    // Removes the remaining clips, so the canvas leaves each camera with as many as it had before.
    ~PanelClips() { use(nullptr); }
    PanelClips(const PanelClips&) = delete;
    PanelClips& operator=(const PanelClips&) = delete;

    void use(const Panel* panel)
    {
        // Neighbours in the drawing order often share a panel and can then keep its clips.
        if (panel == current) return;
        current = panel;
        for (; pushed > 0; --pushed) canvas.popClip();
        // Clipping panels further up apply too, so a nested panel stays within the outer ones.
        for (; panel; panel = panel->panelAbove().get())
            if (panel->clips) push(*panel);
    }

private:
    void push(const Panel& panel)
    {
        const auto corners = panel.worldCorners();
        // Corners 0 and 2 are opposite each other. The minimum and the absolute values below keep
        // the rectangle valid when the transform mirrors it.
        const Vector2 a = toPixels.apply(corners[0]), b = toPixels.apply(corners[2]);
        // Turns the softness into pixels: a panel 200 wide that covers 400 pixels has a scale of
        // 2, so a softness of 10 becomes 20. The lower limit of 1 prevents a division by zero.
        const Vector2 scale{std::abs(b.x - a.x) / std::max(panel.clipSize.x, 1.0f),
            std::abs(b.y - a.y) / std::max(panel.clipSize.y, 1.0f)};
        canvas.pushClip({{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)},
            {panel.clipSoftness.x * scale.x, panel.clipSoftness.y * scale.y}});
        ++pushed;
    }

    Canvas& canvas;
    const Transform2& toPixels;
    const Panel* current = nullptr;
    int pushed = 0;
};
}

void UiFrame::drawCamera(Canvas& canvas, const Transform2& toPixels, LayerMask layers)
{
    PanelClips clips(canvas, toPixels);
    for (const Entry& entry : state().entries) {
        Widget& widget = *entry.widget;
        const SceneObject* host = widget.object().get();
        if (!host || !(host->layer() & layers)) continue;
        const float alpha = widget.finalAlpha() * widget.color.a;
        // Nearly invisible widgets are skipped before any clip changes. An alpha of 0.04 on a
        // colour with alpha 0.04 gives 0.0016 and is not drawn.
        if (alpha < 0.002f) continue;
        clips.use(widget.outerPanel);
        guarded([&] { widget.draw(canvas, toPixels * host->worldTransform(), widget.color.withAlpha(alpha)); });
    }
}

void UiFrame::drawCameras(Canvas& canvas, const std::function<void(const Camera&)>& afterEach)
{
    // The screen keeps its first size, while the canvas follows the window.
    const Transform2 toCanvas{{static_cast<float>(canvas.width()) / static_cast<float>(Screen::width()), 0},
        {0, static_cast<float>(canvas.height()) / static_cast<float>(Screen::height())}, {}};
    bool isFirst = true; // a later camera would wipe out what the earlier ones have drawn
    for (const auto& camera : Camera::all()) {
        // The exchange stands first in the condition, so the flag drops even when the first camera
        // does not clear.
        if (std::exchange(isFirst, false) && camera->clears) canvas.clear(camera->clearColor);
        // On whole pixels, neighbours keep their distance while the camera moves. An interface camera rests at the
        // origin and stays exact, or its picture would miss one edge of a window with an odd number of pixels.
        Transform2 toPixels = toCanvas * camera->worldToPixels();
        if (Vector2(camera->object()->worldPosition()) != Vector2())
            toPixels.origin = {std::round(toPixels.origin.x), std::round(toPixels.origin.y)};
        canvas.setZoom(zoomBetween(camera->drawnSize, camera->orthographicSize));
        drawCamera(canvas, toPixels, camera->layers & camera->cullingMask);
        if (afterEach) afterEach(*camera);
    }
    canvas.setZoom(Canvas::Zoom::None);
}

void UiFrame::draw()
{
    // Taking the list out first makes each call run at most once. Calls registered during the
    // drawing wait for the next frame, and without a window the list is dropped.
    const auto afterCameras = std::exchange(state().afterCameras, {});
    if (!Window::isOpen()) return;
    Canvas& canvas = Window::canvas();
    sort();
    // The count restarts in either case. With 31 newcomers or more the cameras run an additional
    // time inside paintAhead(), without the calls that wait for a camera.
    if (std::exchange(state().newcomers, 0) > manyNewcomers) canvas.paintAhead([&] { drawCameras(canvas, {}); });
    drawCameras(canvas, [&](const Camera& drawn) {
        for (const auto& [camera, call] : afterCameras)
            if (camera.get() == &drawn) guarded(call);
    });
    // The sizes are stored only after the last pass, so both passes see the same zoom.
    for (const auto& camera : Camera::all()) camera->drawnSize = camera->orthographicSize;
    // The loop runs over a copy, because a call may register another one and make the vector move.
    for (const auto& call : std::vector(state().last)) guarded([&] { call(canvas); });
    Window::present();
}

void UiFrame::drawLast(std::function<void(Canvas&)> call)
{
    state().last.push_back(std::move(call));
}

void UiFrame::onceAfter(Ref<Camera> camera, std::function<void()> call)
{
    state().afterCameras.emplace_back(camera, std::move(call));
}

Own<Picture> UiFrame::snapshot(const Camera& camera, int width, int height)
{
    if (!Window::isOpen()) return Picture::of("Snapshot", Pixels(width, height, 0xff000000));
    // A snapshot can be taken between frames, when the order and the outer panels may be out of
    // date.
    sort();
    const Transform2 toPixels = camera.worldToPixels();
    const Rect screen = camera.pixelRect();
    // Scales from the camera's pixels to the requested size: 1920 to 480 gives 0.25.
    const Transform2 shrink{
        {static_cast<float>(width) / screen.width, 0}, {0, static_cast<float>(height) / screen.height}, {}};
    Canvas& canvas = Window::canvas();
    Pixels pixels = canvas.capture(width, height, [&] {
        canvas.clear(camera.clearColor);
        drawCamera(canvas, shrink * toPixels, camera.layers);
    });
    return Picture::of("Snapshot", std::move(pixels));
}

}
