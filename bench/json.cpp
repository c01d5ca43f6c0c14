// Reads and writes the JSON text of a large player record beside Boost.JSON. The last column is our time divided by
// theirs: below 1 we are the faster ones.
#include "data/json/json.h"
#include "engine/core/random.h"

#include <benchmark/benchmark.h>
#include <boost/json.hpp>

#include <chrono>
#include <iostream>

using namespace quarrytide;

// The optional fields depend on random draws, so items differ in shape and length. Each draw moves
// the sequence on: adding or removing one changes all that is made after it.
static JSONObject makeItem(RandomSequence& random)
{
    // The five entries match the bounds given to next below, so both have to change together.
    static const char* const items[] = {"mayor-hero:0", "flower:4", "wood-source:2", "stone:11", "chest-with-gold:3"};
    JSONObject item;
    item.set("item", items[random.next(0, 5)]);
    if (random.next(0, 3) == 0) item.set("productionLimit", random.next(1, 40));
    if (random.next(0, 3) == 0) item.set("lastRespawn", 1715774400000 + random.next(0, 100'000'000));
    if (random.next(0, 2) == 0) item.set("blockingLayers", random.next(1, 3));
    item.set("id", newGuid().toString());
    return item;
}

static JSONObject makeBoard(RandomSequence& random, const char* id, int cells)
{
    JSONArray list;
    for (int i = 0; i < cells; ++i) {
        JSONObject coordinates, cell;
        // Cells fill rows of 60: cell 125 stands at x 5, y 2.
        coordinates.set("x", i % 60);
        coordinates.set("y", i / 60);
        if (random.next(0, 3) > 0) cell.set("content", makeItem(random));
        cell.set("coordinates", coordinates);
        list.Add(cell);
    }
    JSONObject table, board;
    table.set("cells", list);
    table.set("pendingContent", JSONArray());
    table.set("mergesSinceLastBubble", 3);
    board.set("id", id);
    board.set("revisionId", newGuid().toString());
    board.set("table", table);
    return board;
}

static std::string makePlayer()
{
    // The fixed seed and the fixed ids give the same record in each run, so that ratios can be
    // compared between runs. The ids have to be fixed before the first newGuid.
    RandomSequence random(1);
    useFixedIds(1);
    JSONArray boards, tasks;
    boards.Add(makeBoard(random, "main", 4000));
    boards.Add(makeBoard(random, "second", 2500));
    for (int i = 0; i < 1500; ++i) {
        JSONObject task;
        task.set("taskId", "task." + std::to_string(i) + ".2.1");
        task.set("progress", static_cast<float>(random.next(0, 1000)) / 1000);
        task.set("finished", i % 2 == 0);
        // One task in fifty, 30 in all, has a comment with a line break, quotes and letters beyond
        // ASCII, so that escapes and longer UTF-8 sequences are read and written too.
        task.set("comment", i % 50 ? "" : "Die Möwe\nsagt \"nein\" 🏝");
        tasks.Add(task);
    }
    JSONObject player;
    player.set("displayId", "K7RX");
    player.set("mergeTables", boards);
    player.set("chainTasks", tasks);
    return player.ToString();
}

// Both sides run in each iteration, one right after the other, so that a slow spell of the machine
// hits both. The ratio comes from the summed times; the benchmark's own time column covers the two
// together.
template <class Ours, class Theirs>
static void compare(benchmark::State& state, const Ours& ours, const Theirs& theirs)
{
    using Clock = std::chrono::steady_clock;
    Clock::duration own{}, other{};
    for (auto _ : state) {
        const auto start = Clock::now();
        ours();
        const auto middle = Clock::now();
        theirs();
        own += middle - start;
        other += Clock::now() - middle;
    }
    state.counters["ratio"] = static_cast<double>(own.count()) / static_cast<double>(other.count());
}

int main(int count, char** arguments)
{
    const std::string text = makePlayer();
    std::cout << "A player record of " << text.size() / 1000 << " kB\n";
    // Both trees are parsed once here, so that "write" measures the printing alone. They and the
    // text have to outlive the runs below, because the benchmarks refer to them.
    const JSONType tree = JSONType::parse(text);
    const boost::json::value value = boost::json::parse(text);

    const auto add = [](const char* name, const auto& ours, const auto& theirs) {
        // Copies the two callables, since the parameters of add are gone by the time the benchmark
        // runs. The references inside them still point at main's variables.
        benchmark::RegisterBenchmark(name, [=](benchmark::State& state) {
            compare(state, ours, theirs);
        })->Unit(benchmark::kMillisecond);
    };
    add(
        "read", [&] { benchmark::DoNotOptimize(JSONType::parse(text)); },
        [&] { benchmark::DoNotOptimize(boost::json::parse(text)); });
    add(
        "write", [&] { benchmark::DoNotOptimize(tree.ToString()); },
        [&] { benchmark::DoNotOptimize(boost::json::serialize(value)); });
    add(
        "readAndWrite", [&] { benchmark::DoNotOptimize(JSONType::parse(text).ToString()); },
        [&] { benchmark::DoNotOptimize(boost::json::serialize(boost::json::parse(text))); });
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}
