/*
 * Measures the processor time of single frames and answers the worst or the median of them, which
 * both need at least one reading.
 */
#pragma once

#include <algorithm>
#include <ctime>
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
    double worst() const { return std::ranges::max(all); }
    double median()
    {
        // Reorders the readings, so they no longer stand in the order of the frames afterwards.
        std::ranges::nth_element(all, all.begin() + static_cast<ptrdiff_t>(all.size() / 2));
        return all[all.size() / 2];
    }
};
