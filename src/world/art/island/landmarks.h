#pragma once

namespace quarrytide {

class Model;

// The large things by which a player knows a coast. Each has the form of a Scenery's function.
struct Landmarks {
    // Of rock
    static void peak(Model& m, unsigned rock, int seed);
    static void volcano(Model& m, unsigned rock, int seed);
    static void seaStack(Model& m, unsigned rock, int seed);
    static void quarry(Model& m, unsigned rock, int seed);

    // Built
    static void lighthouse(Model& m, unsigned stripes, int seed);
    static void windmill(Model& m, unsigned roof, int seed);
    static void watchtower(Model& m, unsigned stone, int seed);
    static void temple(Model& m, unsigned marble, int seed);
    static void stepPyramid(Model& m, unsigned stone, int seed);
    static void stoneCircle(Model& m, unsigned stone, int seed);
    static void stoneHead(Model& m, unsigned stone, int seed);

    // On the shore and on the water
    static void pier(Model& m, unsigned planks, int seed);
    static void stiltHut(Model& m, unsigned thatch, int seed);
    static void parasol(Model& m, unsigned cloth, int seed);
    static void wreck(Model& m, unsigned planks, int seed);
    static void rowingBoat(Model& m, unsigned paint, int seed);
    static void sailingBoat(Model& m, unsigned paint, int seed);
    static void outrigger(Model& m, unsigned sail, int seed);
};

}
