/*
 * Turns the command line into options, starts the backend with them and keeps it running until
 * SIGINT or SIGTERM arrives. The backend lives as long as the object in the try block, so leaving
 * that block ends it. The exit code is 0 after the help or a signal, 1 after an exception and 2
 * for unusable arguments.
 */
#include "engine/files/files.h"
#include "standin/stand_in.h"

#include <charconv>
#include <csignal>
#include <cstdio>
#include <optional>

namespace {
using namespace quarrytide;

constexpr const char* help = R"(The local backend of Quarrytide, as a program of its own.

    quarrytide-backend [--port N] [--control-port N] [--data DIR]

--port N          where games find it; without it 30002, with 0 a free port
--control-port N  where it answers plain JSON: completed purchases, and for tests and tools the players, faults, the
                  clock and the log; without it the port after the games' own
--data DIR        keeps the players there, and not in the usual place

Start a game with --backend http://127.0.0.1:30002 to play on it; several games may share one backend. Only programs on
this machine can reach it, but the control routes ask for no password: every user of this machine can read and change
all players through them. Ctrl+C ends it. Its settings, prices and players are the files in assets/backend.
)";

// The whole text must be a number from 0 to 65535. After "80" end stands on the string's closing
// zero; after "80x" it stands on the x, and the text is refused. Empty text is already an error
// for from_chars.
std::optional<int> portNumber(const std::string& text)
{
    int number = -1;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || *end || number < 0 || number > 65535) return std::nullopt;
    return number;
}

int complain(const std::string& what)
{
    std::fprintf(stderr, "%s. --help tells the options.\n", what.c_str());
    return 2;
}
}

int main(int count, char** arguments)
{
    StandIn::Options options;
    options.port = 30002;
    // Names and values come in pairs. A name at the very end gets an empty value, which only
    // --help accepts.
    for (int i = 1; i < count; i += 2) {
        const std::string option = arguments[i], value = i + 1 < count ? arguments[i + 1] : "";
        if (option == "--help") {
            std::fputs(help, stdout);
            return 0;
        }
        const auto port = portNumber(value);
        if (option == "--data" && !value.empty())
            options.dataFolder = value;
        else if (option == "--port" && port)
            options.port = *port;
        else if (option == "--control-port" && port)
            options.controlPort = *port;
        else
            return complain("Can't use " + option + " " + value);
    }
    // Games at 30002 put the control routes at 30003; games at a free port leave these a free one
    // too.
    if (!options.controlPort) options.controlPort = options.port ? options.port + 1 : 0;
    if (options.dataFolder.empty()) options.dataFolder = Files::playersFolder() + "/backend";

    sigset_t ends; // blocked before any thread starts, so that only this one hears of them
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    // Threads inherit this mask, and sigwait needs its signals blocked.
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    try {
        const StandIn standIn(options);
        std::printf("Games find the backend at %s, its control routes are at port %d.\n", standIn.url().c_str(),
            standIn.controlPort());
        // In a pipe or file the line would otherwise stay in the buffer while sigwait blocks.
        std::fflush(stdout);
        int signal = 0;
        sigwait(&ends, &signal);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
