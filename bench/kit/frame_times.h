/*
 * Collects the processor time of frames and sums it up. Runs can be joined with +=, so the frames
 * of several phases can be judged as one; worst and median need at least one reading.
 */
#pragma once

#include <algorithm>
#include <ctime>
#include <numeric>
#include <vector>

// The time that the calling thread has spent on a processor.
inline double cpuMilliseconds()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

struct Times {
    std::vector<double> all;
    template <class Frame>
    void take(const Frame& frame)
    {
        const double begin = cpuMilliseconds();
        frame();
        all.push_back(cpuMilliseconds() - begin);
    }
    void operator+=(const Times& more) { all.insert(all.end(), more.all.begin(), more.all.end()); }
    double sum() const { return std::accumulate(all.begin(), all.end(), 0.0); }
    double worst() const { return std::ranges::max(all); }
    double median() const
    {
        // Sorts a copy, so the readings keep their order. With an even count the upper of the two
        // middle ones is taken: index 30 of 60.
        std::vector<double> sorted = all;
        std::ranges::sort(sorted);
        return sorted[sorted.size() / 2];
    }
};
