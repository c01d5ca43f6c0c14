#pragma once

#include "engine/ui/widget.h"

#include <functional>
#include <unordered_map>

namespace quarrytide {

class Camera;

// The layout and the drawing step of a frame, for all panels and widgets of the run.
class UiFrame {
public:
    static void layOut(); // Updates anchors, tables, scroll bounds and texts.
    static void draw(); // Draws each camera in turn. It does nothing without a window.
    // Registers a function that draws above all cameras in every frame.
    static void drawLast(std::function<void(Canvas&)> call);
    // Registers a function that runs in this frame, when the camera has drawn and those above it have not.
    static void onceAfter(Ref<Camera> camera, std::function<void()> call);

    // What a camera sees now, as a picture of this size; a blank one without a window.
    static Own<Picture> snapshot(const Camera& camera, int width, int height);

private:
    friend class UiRect;
    // Where a widget stands in the order of drawing. Of equal depths, the older object comes first.
    struct Place {
        DrawDepth depth;
        int panelId = 0, widgetId = 0;
        friend auto operator<=>(const Place&, const Place&) = default;
    };
    struct Entry {
        Place place;
        Widget* widget;
    };
    struct OnObject {
        Widget* widget = nullptr;
        Panel* panel = nullptr;
    };
    struct State {
        std::vector<UiRect*> rects; // All enabled panels and widgets.
        std::unordered_map<const SceneObject*, OnObject> byObject;
        std::vector<Entry> entries; // in drawing order
        bool entriesAreOld = false;
        size_t newcomers = 0; // The number of widgets that were enabled since the last drawing.
        uint32_t structure = 1; // changes when a rectangle comes or goes above others
        uint32_t frame = 0;
        std::vector<std::function<void(Canvas&)>> last;
        std::vector<std::pair<Ref<Camera>, std::function<void()>>> afterCameras;
    };
    static State& state();
    static void enlist(UiRect& rect);
    static void delist(UiRect& rect);
    static void noteChangeAbove(UiRect& rect);
    static void layOut(UiRect& rect);
    static Place placeOf(const Widget& widget);
    static void sort();
    static void drawCameras(Canvas& canvas, const std::function<void(const Camera&)>& afterEach);
    static void drawCamera(Canvas& canvas, const Transform2& toPixels, LayerMask layers);
};

}
