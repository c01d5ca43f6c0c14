#pragma once

#include "popups/dialogs/m_dialog_hero.h"
#include "runtime/app/manager.h"

namespace quarrytide {

// The cast of the story, by the ids that the phrases use.
class MDialogHerosHolder : public Singleton<MDialogHerosHolder> {
public:
    Own<MDialogHero> getHero(const std::string& id); // None for an unknown id.
    static Own<MDialogHero> heroOf(const SerDialogPhrase& phrase); // None also for a phrase without a hero.

private:
    OrderedMap<std::string, Own<MDialogHero>> heroes; // It is filled on demand, and remembers misses too.
};

}
