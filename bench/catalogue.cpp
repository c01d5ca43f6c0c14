// What the item catalogue costs: building all of it beside copying its items, and looking an item up beside following
// a pointer.
#include "board/model/items_list.h"

#include <benchmark/benchmark.h>

#include <memory>

using namespace quarrytide;

static void build(benchmark::State& state)
{
    for (auto _ : state) {
        auto list = std::make_unique<ItemsList>();
        benchmark::DoNotOptimize(list);
        state.PauseTiming(); // the game never takes it down
        list.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(build);

static void copy(benchmark::State& state)
{
    std::vector<MergeItem> items;
    for (auto _ : state) {
        items.clear();
        for (const auto& [id, group] : ItemsList::Instance().itemGroups())
            for (const MergeItem* item : group->originalItems) items.push_back(*item);
    }
    benchmark::DoNotOptimize(items);
}
BENCHMARK(copy);

static void lookUpByLevel(benchmark::State& state)
{
    for (auto _ : state) benchmark::DoNotOptimize(ItemListBuilder::getItem("wood-chest", 2));
}
BENCHMARK(lookUpByLevel);

static void lookUpByKey(benchmark::State& state)
{
    for (auto _ : state) benchmark::DoNotOptimize(ItemListBuilder::getItemBySerializationId("wood-chest:2"));
}
BENCHMARK(lookUpByKey);

static void followPointer(benchmark::State& state)
{
    const MergeItem* item = ItemListBuilder::getItem("wood-chest", 2);
    for (auto _ : state) benchmark::DoNotOptimize(item->rarity);
}
BENCHMARK(followPointer);

BENCHMARK_MAIN();
