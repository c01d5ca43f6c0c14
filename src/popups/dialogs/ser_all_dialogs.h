#pragma once

#include "popups/dialogs/ser_dialog.h"

namespace quarrytide {

// A hero as the file of the dialogs lists it. What the viewer shows comes from MDialogHero.
struct SerDialogHero : JSONSupport {
    std::string id, heroName, defaultImage;
    OrderedMap<std::string, std::string> emojiImages, backgroundImages;
    OrderedMap<std::string, int> backgroundTypes;

    void fields(Fields& f) override;
};

// The whole story, as assets/dialogs.json holds it. Of two entries with one id, the later one counts.
struct SerAllDialogs : JSONSupport {
    OrderedMap<std::string, Own<SerDialog>> dialogs;
    OrderedMap<std::string, Own<SerDialogHero>> heroes;

    Own<SerDialog> getDialog(const std::string& id) const; // None for an unknown id.
    bool hasDialog(const std::string& id) const { return dialogs.contains(id); }
    void fields(Fields& f) override;
};

}
