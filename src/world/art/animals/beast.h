#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/stuffs.h"

namespace quarrytide::toy {

// The body of a furry animal, in one of several poses. Each pose stands on the origin and answers where the middle of
// the head belongs. Upright poses face z; those on all fours head along x and show their flank to z.
struct Beast {
    enum class Markings { None, Spots, Rosettes, Stripes };

    unsigned fur = 0xb87840;
    unsigned belly = fur, legs = fur, paws = legs;
    float bulk = 1; // How thick body and legs are.
    Markings markings = Markings::None;
    unsigned markingRgb = 0x4a3028;

    Vector3 sit(Model& m) const; // On its haunches, as a cat does.
    Vector3 slump(Model& m) const; // With its soles forward, as a teddy does. The arms are the caller's.
    Vector3 rear(Model& m) const; // On its hind legs. The arms are the caller's.
    Vector3 stand(Model& m, float length) const;
    Vector3 leap(Model& m, float length) const;
    Vector3 lie(Model& m, float length) const;

    // Parts in the animal's coat. Paint after a lump lands on it.
    void lump(Model& m, Vector3 centre, Vector3 radii, unsigned rgb) const;
    void leg(Model& m, Vector3 top, Vector3 joint, Vector3 paw, float radius) const;
    void tail(Model& m, Vector3 root, Vector3 towards, Vector3 tip, Vector2 radii, unsigned ringRgb, int rings) const;

    // What build() adds is a head with a radius of about 20 that faces z. It is turned and tipped up to the player.
    static void headAt(Model& m, Vector3 centre, float scale, float degrees, const Model::Build& build);

private:
    void mark(Model& m) const;
    void bone(Model& m, Vector3 from, Vector3 to, float radius, float endRadius) const;
    void barrelBody(Model& m, Vector3 centre, float length) const;
};

constexpr Stuff pelt(unsigned rgb)
{
    return {rgb, Grain::Plain, 0, 2, 0.15f};
}

// Locks of fur that stick out from a circle in x and y, between two angles from the top, on both sides.
void ruff(Model& m, Vector3 centre, Vector2 radii, Vector2 angles, int count, float width, unsigned rgb);

}
