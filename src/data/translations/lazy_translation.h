#pragma once

#include "data/translations/translation_key.h"

namespace quarrytide {

// Marks a literal as a translation key, which is translated later, where it is shown. tools/translations.py collects
// the marked literals.
struct LazyTranslation {
    static consteval TranslationKey _(const char* text) { return TranslationKey(text); }
};

// The short form, for tables and layouts.
consteval TranslationKey _(const char* text)
{
    return LazyTranslation::_(text);
}

}
