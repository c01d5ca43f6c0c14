#pragma once

#include "data/translations/lazy_translation.h"

namespace quarrytide {

// The text that a layout gives a label or a button. A key, _("Play"), is translated when it is shown. A string is shown
// as it stands: use one for numbers, for names and for text that is translated already.
struct LayoutText {
    std::string text;
    bool isKey = false;

    LayoutText(TranslationKey key)
        : text(key.untranslated())
        , isKey(true)
    {
    }
    LayoutText(std::string plain)
        : text(std::move(plain))
    {
    }
    LayoutText(const char* plain)
        : text(plain)
    {
    }
};

}
