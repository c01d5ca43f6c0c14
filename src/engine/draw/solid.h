#pragma once

#include "engine/draw/model.h"

#include <array>

namespace quarrytide {

// One piece of a model. It counts in the coordinates of its own placement. As it stands it is all that lies behind its
// planes; derived solids carve a round form out of that. Only Model and its renderer use it.
class Solid {
public:
    static constexpr float missed = -1e9f;

    struct Plane {
        Vector3 normal; // It points outwards.
        float offset;
    };
    struct Reach { // An ellipsoid, a disc or a point.
        Vector3 centre;
        std::array<Vector3, 3> radii{};
    };
    struct Mark { // Paint.
        Placement placement;
        std::function<float(Vector3)> distance; // Below zero inside the paint.
        unsigned rgb;
    };
    struct Skin {
        Color color;
        Vector3 normal;
        float edge = 0; // 1 on a rounded edge.
    };
    enum class Role { Body, Glyph, ShadowOnly };

    static std::shared_ptr<Solid> block(Vector3 centre, Vector3 halfX, Vector3 halfY, Vector3 halfZ);
    static std::shared_ptr<Solid> rod(Vector3 from, Vector3 to, float radius, float endRadius);
    static std::shared_ptr<Solid> egg(Vector3 centre, Vector3 radii);
    static std::shared_ptr<Solid> softBox(Vector3 centre, Vector3 half, float cornerRadius);
    static std::shared_ptr<Solid> ring(Vector3 centre, Vector3 axis, float radius, float tubeRadius);
    static std::shared_ptr<Solid> slab(Vector3 at, const Shape& outline, float thickness);
    static std::shared_ptr<Solid> lathe(Vector3 foot, const std::vector<Vector2>& profile);
    static std::shared_ptr<Solid> glyph(std::shared_ptr<const Pixels> pixels, float unitsPerPixel); // It faces z.

    virtual ~Solid() = default;

    Stuff stuff;
    Placement placement;
    Role role = Role::Body;
    bool endsAtGround = false;
    std::vector<Plane> planes;
    std::vector<Reach> reach; // The solid lies within the hull of these.
    std::vector<Mark> marks;

    void cut(Vector3 normal, Vector3 through) { planes.push_back({unit(normal), dot(unit(normal), through)}); }
    void cutInModel(Vector3 normal, Vector3 through);
    Vector3 farthestInModel(Vector3 direction) const;

    virtual void prepare() { } // Called before each rendering.
    // The largest t at which from + t * ray is inside, or `missed`. The planes leave the stretch from near down to far.
    virtual float entry(Vector3 from, Vector3 ray, float near, float far) const { return near; }
    virtual Skin skin(Vector3 at) const;

protected:
    void enclose(Vector3 centre, Vector3 halfX, Vector3 halfY, Vector3 halfZ);
    Color flatColor(Vector3 at, Vector3 face) const;
    Color roundColor(Vector3 fromOrigin, Vector3 axis, float radius, Vector3 face) const;
    // The skin where the planes meet a round form that has this normal and lies so far away (zero or less).
    Skin bevelled(Vector3 at, Vector3 formNormal, float formDistance, Vector3& face) const;
};

}
