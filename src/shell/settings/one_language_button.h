#pragma once

#include "engine/core/per_run.h"
#include "engine/scene/component.h"

namespace quarrytide {

class Sprite;

// Chooses one language and opens the world anew in it. It needs a GGButton on its object.
class OneLanguageButton : public Component {
public:
    // The members' names are the codes of the languages.
    enum class Language { en = 0, ru = 1, de = 2, es = 3, pt = 4, it = 5, fr = 6, ja = 7, zh_CN = 8, uk = 9 };

    // Set by the layout.
    Ref<Sprite> checkMark;
    Language languageToSet = Language::en;

    void onChooseLanguage();
    void showChechMark() const;
    void hideChechMark() const;
    void setCurrentThis();

    void start() override;

private:
    static inline PerRun<Ref<OneLanguageButton>> currentLanguage; // The button that shows its check mark.
};

}
