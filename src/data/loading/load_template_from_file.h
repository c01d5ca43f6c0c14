#pragma once

#include "data/loading/loading_task.h"
#include "engine/scene/scenes.h"

namespace quarrytide {

// On a packaged template: the template of which loading makes a living object.
class LoadingTemplateHolder final : public Component {
public:
    Template loadedTemplate;
};

// Brings objects to life that stay for the whole run, such as the widgets' shared templates. One that can't be found is
// logged, and the loading goes on.
struct LoadTemplateFromFile {
    static Own<LoadingTask> createLoadTemplate(std::string name);
    static Own<LoadingTask> createLoadMultiple(const std::vector<std::string>& names);
};

}
