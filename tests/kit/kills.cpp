#include "kit/kills.h"

#include "engine/files/files.h"
#include "engine/scene/frame_loop.h"

#include <atomic>
#include <chrono>
#include <csignal>
#include <gtest/gtest.h>
#include <random>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace quarrytide {

namespace {
int64_t now()
{
    return std::chrono::steady_clock::now().time_since_epoch() / std::chrono::milliseconds(1);
}

// Stands in memory that the test shares with the process.
struct Victim {
    static constexpr int steps = 10000;
    std::atomic<int64_t> madeAt[steps];

    [[noreturn]] void play(const std::string& folder, const std::function<void(int, bool)>& make, bool inAHurry)
    {
        if (!Files::usePersistentFolder(folder)) _exit(1);
        for (int i = 1; i < steps; ++i) {
            make(i, inAHurry);
            madeAt[i] = now();
            std::this_thread::sleep_for(std::chrono::milliseconds(inAHurry ? 0 : 5));
        }
        _exit(1);
    }
    int lastToBeThere(int64_t killedAt) const
    {
        int last = 0;
        int64_t standstill = 0;
        for (; madeAt[last + 1] != 0; ++last)
            if (last > 0) standstill = std::max(standstill, madeAt[last + 1] - madeAt[last]);
        standstill = std::max(standstill, killedAt - madeAt[last]);
        while (last > 0 && madeAt[last] > killedAt - 200 - standstill) --last;
        return last;
    }
};

struct Running {
    std::string folder;
    Victim* victim;
    pid_t process;
};
}

void killAgainAndAgain(
    std::string folder, const std::function<void(int, bool)>& make, const std::function<void(int)>& check)
{
    constexpr int rounds = 25, together = 8;
    std::mt19937 random(20);
    for (int round = 0; round < rounds; ++round) {
        FrameLoop::endRun(); // a process takes no threads along
        std::vector<Running> all;
        for (int i = 0; i < together; ++i) {
            void* shared = mmap(nullptr, sizeof(Victim), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
            ASSERT_NE(shared, MAP_FAILED);
            const std::string place = folder + "/" + std::to_string(round * together + i);
            const Running running{place, new (shared) Victim, fork()};
            if (running.process == 0) running.victim->play(running.folder, make, i % 4 == 0);
            all.push_back(running);
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(random() % 300));
        for (const auto& [path, victim, process] : all) {
            std::this_thread::sleep_for(std::chrono::microseconds(random() % 5000));
            const int64_t killedAt = now();
            kill(process, SIGKILL);
            int status = 0;
            waitpid(process, &status, 0);
            ASSERT_TRUE(WIFSIGNALED(status));
            if (!Files::exists(path)) continue; // it had no time to begin
            FrameLoop::endRun();
            ASSERT_TRUE(Files::usePersistentFolder(path));
            check(victim->lastToBeThere(killedAt));
            munmap(victim, sizeof(Victim));
        }
    }
}

}
