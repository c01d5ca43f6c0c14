#pragma once

namespace quarrytide {

// Marks a text as a translation key: it is kept as it stands and translated where it is shown.
struct LazyTranslation {
    static constexpr const char* _(const char* text) { return text; }
};

// The same for tables and layouts, which hold many texts.
inline constexpr auto _ = &LazyTranslation::_;

}
