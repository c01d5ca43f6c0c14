#include "engine/program/fatal_error.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/draw/window.h"
#include "engine/scene/frame_loop.h"

#include <SDL.h>

#include <cstdio>

namespace quarrytide {

namespace {
PerRun<std::optional<std::string>> fatalMessage;

// A message box is as wide as its longest line.
std::string wrappedForBox(std::string text)
{
    constexpr size_t width = 70;
    for (size_t line = 0; text.size() - line > width;) {
        size_t blank = text.rfind(' ', line + width);
        if (blank == text.npos || blank < line) blank = text.find(' ', line);
        if (blank == text.npos) break;
        text[blank] = '\n';
        line = blank + 1;
    }
    return text;
}
}

void FatalError::raise(const std::string& message)
{
    if (*fatalMessage) return;
    *fatalMessage = message;
    logError("The game has to end: " + message);
    FrameLoop::quit();
}

const std::optional<std::string>& FatalError::message()
{
    return *fatalMessage;
}

void FatalError::show(const std::string& message)
{
    std::fprintf(stderr, "%s\n", message.c_str());
    if (SDL_Window* window = Window::handle())
        SDL_ShowSimpleMessageBox(
            SDL_MESSAGEBOX_ERROR, SDL_GetWindowTitle(window), wrappedForBox(message).c_str(), window);
}

}
