/*
 * Forks eight processes a round that store step after step, kills each with SIGKILL at a random
 * moment, and then opens the folder it left in the test's own process. The number of the last step
 * known to be stored travels through shared anonymous memory, which outlives its writer.
 */
#include "kit/kills.h"

#include "engine/files/files.h"
#include "engine/scene/frame_loop.h"

#include <atomic>
#include <chrono>
#include <csignal>
#include <gtest/gtest.h>
#include <random>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace quarrytide {

namespace {
// Stands in memory that the test shares with the process.
struct Victim {
    std::atomic<int> lastStored = 0;

    [[noreturn]] void play(const std::string& folder, const std::function<bool(int, bool)>& make, bool inAHurry)
    {
        prctl(PR_SET_PDEATHSIG, SIGKILL); // it doesn't outlive the test
        if (!Files::usePersistentFolder(folder)) _exit(1);
        for (int i = 1;; ++i) {
            // The number follows the answer of make, so a kill between the two leaves it too low
            // but never too high; check therefore hears a lower bound.
            if (make(i, inAHurry)) lastStored = i;
            std::this_thread::sleep_for(std::chrono::milliseconds(inAHurry ? 0 : 5));
        }
    }
};

struct Running {
    std::string folder;
    Victim* victim;
    pid_t process;
};
}

void killAgainAndAgain(
    std::string folder, const std::function<bool(int, bool)>& make, const std::function<void(int)>& check)
{
    constexpr int rounds = 25, together = 8;
    std::mt19937 random(20);
    for (int round = 0; round < rounds; ++round) {
        FrameLoop::endRun(); // a process takes no threads along
        std::vector<Running> all;
        for (int i = 0; i < together; ++i) {
            void* shared = mmap(nullptr, sizeof(Victim), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
            ASSERT_NE(shared, MAP_FAILED);
            // Numbers run on through the rounds, so no folder is used twice: process 3 of round 2
            // gets 2 * 8 + 3 = 19.
            const std::string place = folder + "/" + std::to_string(round * together + i);
            // Braces evaluate from left to right, so the Victim stands in the shared pages before
            // fork() and both processes see the same one.
            const Running running{place, new (shared) Victim, fork()};
            if (running.process == 0) running.victim->play(running.folder, make, i % 4 == 0);
            all.push_back(running);
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(random() % 300));
        for (const auto& [path, victim, process] : all) {
            std::this_thread::sleep_for(std::chrono::microseconds(random() % 5000));
            kill(process, SIGKILL);
            int status = 0;
            waitpid(process, &status, 0);
            ASSERT_TRUE(WIFSIGNALED(status));
            if (!Files::exists(path)) continue; // it had no time to begin
            FrameLoop::endRun();
            ASSERT_TRUE(Files::usePersistentFolder(path));
            check(victim->lastStored);
            munmap(victim, sizeof(Victim));
        }
    }
}

}
