#pragma once

#include <string>
#include <vector>

namespace quarrytide {

class Model;

// A thing that stands around the board. Its function builds it in a colour, and a little differently for each seed.
struct Scenery {
    void (*build)(Model& model, unsigned rgb, int seed) = nullptr;
    unsigned rgb = 0;
};

// Something that hides the straight edges of the cells and gives a coast its face.
struct CoastFeature {
    enum class Kind {
        Headland, // high ground, like that of the cells
        Beach,
        Pond, // on high ground
        Offshore, // its landmark stands in the water
        Afloat // its landmark rocks on the waves
    };

    Kind kind;
    // Degrees around the middle of the island's cells. On the screen 45 is up, 135 left, 225 down and 315 right.
    float bearing;
    float out; // how far its middle lies beyond the cells
    float radius = 0;
    Scenery landmark;
};

// The colours, the plants and the coast of one island.
struct Climate {
    struct Ground {
        unsigned cells, meadow;
        unsigned blossoms; // the dots of colour in the meadow
        unsigned rock, rockShade; // of the cliffs
        unsigned sand = 0xfbe6ac;
    };

    Ground ground;
    std::vector<Scenery> woods; // each grows in stands of its own
    std::vector<Scenery> rareTrees; // single ones among the woods
    std::vector<Scenery> undergrowth; // low enough to stand in front of a cell
    std::vector<Scenery> onBeaches;
    std::vector<CoastFeature> features;
    float beachWidth = 0; // all around the island, beside the beaches of its features
    bool hasDaisies = false; // They grow on the cells, in the colour of the blossoms.

    static const Climate& ofMap(const std::string& mapId); // of its large island; temperate for an unknown map
    static const Climate& ofExtraIsland(const std::string& zoneId); // a plain one for an unknown island
};

// The water around the islands of a map.
struct Sea {
    float cliffHeight; // from the water up to the cells, in flat units
    unsigned shallows, lagoon, shelf, deep; // from the shore outwards
    float shelfWidth; // 1 is a northern coast
    bool hasReefs;

    static const Sea& ofMap(const std::string& mapId);
};

}
