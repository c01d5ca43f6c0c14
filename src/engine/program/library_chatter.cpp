#include "engine/program/library_chatter.h"

#include "engine/core/log.h"

#include <csignal>
#include <fcntl.h>
#include <string>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace quarrytide {

namespace {
// A library may end the program, by a crash or without one, and only another process outlives both. It then prints
// what the library has said.
class LastWords {
public:
    explicit LastWords(int words)
    {
        int ends[2]; // The second one closes with the program.
        if (pipe2(ends, O_CLOEXEC) != 0) return;
        printer = fork();
        if (printer == 0) {
            close(ends[1]);
            waitAndPrint(ends[0], words);
        }
        close(ends[0]);
        program = ends[1];
    }
    ~LastWords()
    {
        if (printer > 0) {
            kill(printer, SIGKILL);
            waitpid(printer, nullptr, 0);
        }
        if (program >= 0) close(program);
    }
    LastWords(const LastWords&) = delete;
    LastWords& operator=(const LastWords&) = delete;

private:
    // Other threads may have held locks at the fork, so this makes nothing but system calls.
    [[noreturn]] static void waitAndPrint(int program, int words)
    {
        char text[4096];
        ssize_t count = read(program, text, 1); // Nobody writes there: it answers when the program ends.
        for (off_t at = 0; (count = pread(words, text, sizeof text, at)) > 0; at += count)
            if (write(STDERR_FILENO, text, static_cast<size_t>(count)) != count) break;
        _exit(0);
    }

    pid_t printer = -1;
    int program = -1;
};

// Sends the standard error stream to a file in memory while it lives.
class CapturedErrors {
public:
    CapturedErrors()
    {
        if (memory >= 0 && terminal >= 0) dup2(memory, STDERR_FILENO);
    }
    ~CapturedErrors()
    {
        if (terminal >= 0) dup2(terminal, STDERR_FILENO);
        for (const int file : {terminal, memory})
            if (file >= 0) close(file);
    }
    CapturedErrors(const CapturedErrors&) = delete;
    CapturedErrors& operator=(const CapturedErrors&) = delete;

    std::string text() const
    {
        std::string text(16'000, '\0');
        const ssize_t count = pread(memory, text.data(), text.size(), 0);
        return text.substr(0, count > 0 ? static_cast<size_t>(count) : 0);
    }

private:
    const int terminal = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
    const int memory = memfd_create("chatter", MFD_CLOEXEC);
    const LastWords lastWords{terminal < 0 ? -1 : memory}; // Without a terminal nobody would read them.
};
}

void logLibraryChatter(const std::function<void()>& call)
{
    const CapturedErrors errors;
    call();
    if (const std::string text = errors.text(); !text.empty()) logInfo("The system's libraries said:\n" + text);
}

}
