#pragma once

#include "engine/draw/pixels.h"

#include <memory>

namespace quarrytide {

// Shows notes through the desktop's own notification service. Without a session bus or such a service it shows none.
//
// A bus may hang, so a thread of its own talks to it. Nobody waits for that thread, not even at the program's end: it
// uses nothing but the outbox, of which it is an owner.
class DesktopNotes {
public:
    DesktopNotes(std::string gameName, Pixels icon);
    ~DesktopNotes();
    DesktopNotes(const DesktopNotes&) = delete;
    DesktopNotes& operator=(const DesktopNotes&) = delete;

    void show(std::string title, std::string text); // Without a title the note has the game's name there.

private:
    struct Outbox;
    std::shared_ptr<Outbox> outbox;
    bool hasThread = false;
};

}
