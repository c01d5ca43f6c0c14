/*
 * Keeps the list of enabled colliders and finds those that a screen point meets. Colliders enter
 * and leave the list through enabled() and disabled(). The two searches turn the screen point into
 * world points through the cameras, filter by layer and ask covers(), which converts to the
 * object's own measures and leaves the shape to coversLocal().
 */
#include "engine/input/collider.h"

#include "engine/core/per_run.h"

#include <algorithm>
#include <cmath>

namespace quarrytide {

namespace {
PerRun<std::vector<Collider*>> enabledColliders;
}

void Collider::enabled()
{
    place = enabledColliders->size();
    enabledColliders->push_back(this);
}

void Collider::disabled()
{
    // The last collider fills the gap and takes over its index, so removal needs no search. The
    // list changes its order by this. If this collider is itself the last, it merely replaces
    // itself before it is popped.
    Collider* last = enabledColliders->back();
    (*enabledColliders)[place] = last;
    last->place = place;
    enabledColliders->pop_back();
}

bool Collider::covers(Vector2 worldPoint) const
{
    const Transform2& place = hostOrLingering()->worldTransform();
    // This is zero for an object scaled flat, whose transform can't be undone; such an object
    // covers nothing.
    const float extent = place.right.x * place.up.y - place.right.y * place.up.x;
    return extent != 0 && coversLocal(place.undo(worldPoint) - offset);
}

bool BoxCollider::coversLocal(Vector2 point) const
{
    return std::abs(point.x) <= size.x / 2 && std::abs(point.y) <= size.y / 2;
}

void PolygonCollider::setPath(std::vector<Vector2> points)
{
    outline = std::move(points);
    bounds = {};
    // An empty range has no minimum or maximum, so the bounds stay empty.
    if (outline.empty()) return;
    const auto [left, right] = std::ranges::minmax(outline, {}, &Vector2::x);
    const auto [bottom, top] = std::ranges::minmax(outline, {}, &Vector2::y);
    bounds = {left.x, bottom.y, right.x - left.x, top.y - bottom.y};
}

bool PolygonCollider::coversLocal(Vector2 point) const
{
    if (!bounds.contains(point)) return false;
    bool inside = false;
    for (size_t i = 0, before = outline.size() - 1; i < outline.size(); before = i++) {
        const Vector2 a = outline[i], b = outline[before];
        // Counts the edges to the right of the point; an odd number means inside. In a square from
        // 0 to 2, the point (1, 1) has only the edge at x = 2 on its right. The first condition
        // also rules out level edges, which would divide by zero.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            inside = !inside;
    }
    return inside;
}

std::vector<RayHit> rayThrough(const Camera& camera, Vector2 screenPoint, LayerMask layers)
{
    const Vector2 point = camera.screenToWorld(screenPoint);
    std::vector<RayHit> hits;
    for (Collider* collider : *enabledColliders) {
        SceneObject* object = collider->hostOrLingering();
        if ((object->layer() & layers) && collider->covers(point) && collider->exists())
            hits.push_back({object, collider, object->worldPosition().z});
    }
    std::ranges::sort(hits, {}, [](const RayHit& hit) { return std::pair(hit.z, hit.object->id()); });
    return hits;
}

std::vector<Touchable> collidersUnder(Vector2 screenPoint)
{
    struct View {
        LayerMask layers;
        Vector2 point;
    };
    std::vector<View> views; // the last one that draws an object shows where it is
    for (const auto& camera : Camera::all()) views.push_back({camera->layers, camera->screenToWorld(screenPoint)});
    std::ranges::reverse(views);

    std::vector<Touchable> found;
    for (Collider* collider : *enabledColliders) {
        const LayerMask layer = collider->hostOrLingering()->layer();
        // One view decides for each object. If two cameras draw its layer, only the point of the
        // later one is tried, even when that one misses.
        const auto view = std::ranges::find_if(views, [layer](const View& view) { return (view.layers & layer) != 0; });
        if (view != views.end() && collider->covers(view->point) && collider->exists())
            found.push_back({collider, view->point});
    }
    return found;
}

}
