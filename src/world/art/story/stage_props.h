#pragma once

namespace quarrytide {

class Model;

}

// What makes a stage look lived in. Each has the form of a Scenery's function.
namespace quarrytide::toy {

void cottage(Model& m, unsigned roof, int seed); // Odd seeds have an upper floor.
void picketFence(Model& m, unsigned paint, int seed); // It runs along x.
void bench(Model& m, unsigned paint, int seed);
void signpost(Model& m, unsigned boards, int seed);
void streetLamp(Model& m, unsigned light, int seed);
void bunting(Model& m, unsigned, int seed); // Between two poles, along x.
void smoke(Model& m, unsigned rgb, int seed); // It drifts to the right.
void gull(Model& m, unsigned, int seed); // On a post.
void hammock(Model& m, unsigned cloth, int seed); // Between two palms, along x.
void beachBar(Model& m, unsigned thatch, int seed);
void ridingFlamingo(Model& m, unsigned paint, int seed); // On a surfboard, which lies on the water.

}
