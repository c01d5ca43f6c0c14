#pragma once

#include "data/loading/loading_task_v2.h"

#include <string>

namespace quarrytide {

// Looks texts up in the packaged lists of phrases. A language that was loaded once stays in memory.
struct JsonTranslationEngine {
    static Own<ILoadingTaskV2> getLoadingTask(const std::string& language); // Its last step calls setLanguage().
    static void setLanguage(const std::string& language);
    static std::string getTranslation(const std::string& key); // The key itself where the language has no phrase.
};

}
