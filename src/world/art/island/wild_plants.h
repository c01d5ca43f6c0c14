#pragma once

namespace quarrytide {

class Model;

// What grows and lies around the board. Each has the form of a Scenery's function; seeds 0 to 2 give three sizes.
struct WildPlants {
    // Trees
    static void broadleaf(Model& m, unsigned leaves, int seed);
    static void birch(Model& m, unsigned leaves, int seed);
    static void fir(Model& m, unsigned needles, int seed);
    static void snowyFir(Model& m, unsigned needles, int seed);
    static void palm(Model& m, unsigned fronds, int seed);
    static void jungleTree(Model& m, unsigned leaves, int seed);

    // Undergrowth
    static void bush(Model& m, unsigned leaves, int seed);
    static void floweringBush(Model& m, unsigned blossoms, int seed);
    static void flowers(Model& m, unsigned petals, int seed);
    static void fern(Model& m, unsigned fronds, int seed);
    static void toadstools(Model& m, unsigned caps, int seed);
    static void reeds(Model& m, unsigned blades, int seed);
    static void snowDrift(Model& m, unsigned snow, int seed);

    // On the shore
    static void duneGrass(Model& m, unsigned blades, int seed);
    static void shells(Model& m, unsigned starfish, int seed);
    static void stones(Model& m, unsigned rock, int seed);
};

}
