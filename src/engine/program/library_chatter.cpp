#include "engine/program/library_chatter.h"

#include "engine/core/log.h"

#include <fcntl.h>
#include <string>
#include <sys/mman.h>
#include <unistd.h>

namespace quarrytide {

namespace {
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
};
}

void logLibraryChatter(const std::function<void()>& call)
{
    const CapturedErrors errors;
    call();
    if (const std::string text = errors.text(); !text.empty()) logInfo("The system's libraries said:\n" + text);
}

}
