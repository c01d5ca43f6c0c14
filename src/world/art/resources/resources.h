#pragma once

#include "engine/draw/model.h"

// The models of each resource: its building chain, its source group and its mine. Levels count from 0.
namespace quarrytide::toy {

// The main island's building chains, each from its raw material to its factory.
void furnitureChain(Model& m, int level);
void bakeryChain(Model& m, int level);
void paperChain(Model& m, int level);
void dairyChain(Model& m, int level);
void pigFarmChain(Model& m, int level);
void fastFoodChain(Model& m, int level);
void sheepFarmChain(Model& m, int level);
void weavingChain(Model& m, int level);
void confectioneryChain(Model& m, int level);

// The main island's sources and mines.
void woodSource(Model& m, int level);
void woodMine(Model& m, int level);
void brickSource(Model& m, int level);
void brickMine(Model& m, int level);
void bambooSource(Model& m, int level);
void bambooMine(Model& m, int level);
void glassSource(Model& m, int level);
void glassMine(Model& m, int level);
void metalTileSource(Model& m, int level);
void metalTileMine(Model& m, int level);
void concreteSource(Model& m, int level);
void concreteMine(Model& m, int level);
void haySource(Model& m, int level);
void hayMine(Model& m, int level);
void ironSource(Model& m, int level);
void ironMine(Model& m, int level);
void sandstoneSource(Model& m, int level);
void sandstoneMine(Model& m, int level);

// The second island's sources and mines.
void bananaSource(Model& m, int level);
void bananaMine(Model& m, int level);
void reedSource(Model& m, int level);
void reedMine(Model& m, int level);
void milkSource(Model& m, int level);
void milkMine(Model& m, int level);
void magnoliaSource(Model& m, int level);
void magnoliaMine(Model& m, int level);

// Retired.
void beehiveSource(Model& m, int level);
void beehiveMine(Model& m, int level);

}
