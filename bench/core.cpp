// What objects and tasks cost. Run it and read the last column: blocks from the heap for each task, and a frame with
// 10,000 idle objects beside a frame with as many busy ones.
#include "engine/core/task.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene_object.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

namespace {
size_t blocks = 0;
}

void* operator new(size_t size)
{
    ++blocks;
    if (void* block = std::malloc(size)) return block;
    throw std::bad_alloc();
}
void operator delete(void* block) noexcept
{
    std::free(block);
}
void operator delete(void* block, size_t) noexcept
{
    std::free(block);
}

using namespace quarrytide;

static Task<int> answer(int value)
{
    co_return value;
}

static void taskThatFinishesAtOnce(benchmark::State& state)
{
    const size_t before = blocks;
    for (auto _ : state) benchmark::DoNotOptimize(answer(42).result());
    state.counters["blocks"] = static_cast<double>(blocks - before) / static_cast<double>(state.iterations());
}
BENCHMARK(taskThatFinishesAtOnce);

struct Idle : Component { };

struct Busy : Component {
    int frames = 0;
    void everyFrame() override { ++frames; }
};

template <class T>
static void frameWithObjects(benchmark::State& state)
{
    for (int i = 0; i < 10'000; ++i) SceneObject::create("object")->addComponent<T>();
    FrameLoop::step(0.016);
    for (auto _ : state) FrameLoop::step(0.016);
    FrameLoop::endRun();
}
BENCHMARK(frameWithObjects<Idle>)->Unit(benchmark::kMicrosecond);
BENCHMARK(frameWithObjects<Busy>)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
