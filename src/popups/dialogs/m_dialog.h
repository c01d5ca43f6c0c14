#pragma once

#include "engine/scene/component.h"
#include "shell/tools/prefab_dictionary.h"

namespace quarrytide {

// A phrase while it is being written. The running game reads SerDialogPhrase instead.
class MDialogPhrase : public Component {
public:
    enum class HeroPosition { Left = 0, Right = 1 };

    PrefabDictionaryPicker hero;
    std::string heroEmoji, heroBackground;
    HeroPosition heroPosition = HeroPosition::Left;
    std::string text;
    int taskId = 0;
};

// A dialog while it is being written.
class MDialog : public Component {
public:
    std::string id;
    std::vector<Ref<MDialogPhrase>> phrases;
};

}
