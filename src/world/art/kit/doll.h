#pragma once

#include "engine/draw/model.h"
#include "world/art/kit/mood.h"
#include "world/art/kit/stuffs.h"

namespace quarrytide::toy {

// A person. The doll stands on the origin, faces z and is 100 high, of which its head takes almost half.
// Whoever dresses one builds it part by part, and may paint on the torso or the head right after building it.
struct Doll {
    struct Pose {
        Mood mood = Mood::Happy;
        bool armless = false; // For a picture of head and shoulders. Such a doll holds nothing.
    };
    enum class Gesture { Akimbo, Waving }; // What the free arm of a happy doll does.

    unsigned coat = Tint::blue, trousers = 0x44507c, shoes = 0x54382c;
    unsigned sleeves = coat;
    bool shortSleeves = false, shortTrousers = false;
    float girth = 1;
    unsigned skin = 0xffd0a4, hair = 0x7a4a28, eyes = 0x7a4420;
    float nose = 2.8f, brows = 1.7f; // The nose's radius and the brows' thickness.
    bool lashes = false, freckles = false;
    Gesture gesture = Gesture::Akimbo;
    Pose pose;

    void buildLimbs(Model& m) const;
    void buildTorso(Model& m) const; // From a height of 20 to 56. Its front lies at about z = 17.
    void buildHead(Model& m) const; // It is bald.
    void buildBust(Model& m) const; // Head, short hair and shoulders, which begin at a height of 30.

    // Hair and beards. They are built inside onHead.
    void shortHair(Model& m) const;
    void fringe(Model& m, float parting) const; // Two sweeps of hair from a point of the forehead.
    void moustache(Model& m, float width, float droop) const;
    void beard(Model& m, float length) const;

    // What build() adds counts from the middle of the head, whose radius is 23, and nods with it.
    static void onHead(Model& m, const Model::Build& build);
    // What build() adds stands on top of the head, pushed back so that the face shows.
    static void wearing(Model& m, const Model::Build& build);
    // What build() adds has its origin in the tool hand and leans outwards.
    void holding(Model& m, float scale, float lean, const Model::Build& build) const;
};

void hardHat(Model& m); // For Doll::wearing.

}
