/*
 * Serves two separate needs: repeatable pseudo-random draws, and ids and bytes from the operating
 * system. The shared generator is per-run state, so each run starts it from seed 0 again. Ids and
 * bytes both go through fill(), which holds one lock and takes them from the stock, or from fixed
 * sequences while useFixedIds() has a seed set.
 */
#include "engine/core/random.h"

#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "engine/core/per_run.h"

#include <algorithm>
#include <array>
#include <cerrno>
#include <mutex>
#include <system_error>

#include <sys/random.h>

namespace quarrytide {

// ---- Pseudo-random draws ------------------------------------------------------------------------------------------

RandomSequence RandomSequence::seededByClock()
{
    return RandomSequence(static_cast<uint32_t>(Clock::sinceDeviceStart()));
}

uint64_t RandomSequence::draw() // SplitMix64
{
    uint64_t mixed = state += 0x9E3779B97F4A7C15u;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9u;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EBu;
    return mixed ^ mixed >> 31;
}

int RandomSequence::next(int from, int to)
{
    if (to <= from) return from;
    const auto span = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
    // Scales the upper 32 bits of the draw to the span instead of taking a remainder. With from 1,
    // to 7 and upper bits 0x80000000, the product shifted down is 3, so the answer is 4. The span
    // stays below 2^32, so the product fits 64 bits.
    return static_cast<int>(from + static_cast<int64_t>((draw() >> 32) * span >> 32));
}

float RandomSequence::zeroToOne()
{
    constexpr uint32_t steps = 1 << 24;
    // The extra step makes 1 itself reachable, as 2^24 / 2^24.
    return static_cast<float>(next(0, steps + 1)) / steps;
}

float RandomSequence::belowOne()
{
    constexpr uint32_t steps = 1 << 24; // all of them are floats
    return static_cast<float>(next(0, steps)) / steps;
}

static PerRun<RandomSequence> shared;

void Random::seed(uint32_t seed)
{
    *shared = RandomSequence(seed);
}
RandomSequence& Random::state()
{
    return *shared;
}

// ---- Ids and secret bytes -----------------------------------------------------------------------------------------

namespace {
struct FixedIds {
    RandomSequence guids, bytes;
};
// Other threads draw at moments of their own, and mustn't shift what the game draws.
struct FixedIdsOfThreads {
    FixedIds mainThread, others;
};
std::optional<FixedIdsOfThreads> fixedIds;

// The operating system takes as long for one id as for sixteen, and gives this many bytes without an interruption.
std::array<char, 256> stock;
size_t bytesInStock = 0;

std::mutex lock; // for the ids and for the stock

void fillFrom(RandomSequence& sequence, std::span<char> bytes)
{
    std::ranges::generate(bytes, [&] { return static_cast<char>(sequence.next(0, 256)); });
}

void fillFromStock(std::span<char> bytes)
{
    for (char& byte : bytes) {
        if (bytesInStock == 0) {
            if (getrandom(stock.data(), stock.size(), 0) != std::ssize(stock))
                throw std::system_error(errno, std::generic_category(), "No random bytes");
            // Set only after a full read, so after a failure the next call tries again.
            bytesInStock = stock.size();
        }
        byte = stock[--bytesInStock];
    }
}

void fill(std::span<char> bytes, RandomSequence FixedIds::* fixed)
{
    const std::lock_guard guard(lock);
    if (fixedIds)
        fillFrom((MainThread::isCurrent() ? fixedIds->mainThread : fixedIds->others).*fixed, bytes);
    else
        fillFromStock(bytes);
}
}

Guid newGuid()
{
    Guid guid;
    fill(std::span(reinterpret_cast<char*>(guid.bytes.data()), guid.bytes.size()), &FixedIds::guids);
    // Replaces the upper four bits with 4: 0xAB becomes 0x4B.
    guid.bytes[6] = (guid.bytes[6] & 0x0F) | 0x40; // marks a random id
    guid.bytes[8] = (guid.bytes[8] & 0x3F) | 0x80;
    return guid;
}

std::string randomBytes(size_t count)
{
    std::string bytes(count, '\0');
    fill(bytes, &FixedIds::bytes);
    return bytes;
}

void useFixedIds(std::optional<uint32_t> seed)
{
    const std::lock_guard guard(lock);
    fixedIds.reset();
    const auto idsFrom = [](uint32_t first) { return FixedIds{RandomSequence(first), RandomSequence(first)}; };
    // The inverted seed gives other threads a different sequence, while ids and bytes start alike
    // but advance separately.
    if (seed) fixedIds = {idsFrom(*seed), idsFrom(~*seed)};
}

}
