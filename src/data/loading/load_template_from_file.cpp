/*
 * Turns template names into first-generation tasks, each of which finds the holder on a packaged
 * template and instantiates what it holds.
 */
#include "data/loading/load_template_from_file.h"

#include "engine/core/log.h"

namespace quarrytide {

Own<LoadingTask> LoadTemplateFromFile::createLoadTemplate(std::string name)
{
    return LoadingTaskSimple::create([fileName = std::move(name)](const CallbackVoid& done) {
        const auto holder = Template(fileName).component<LoadingTemplateHolder>();
        // done() has to follow in either case, since LoadingTaskSimple::start() waits for it.
        if (!holder || !holder->loadedTemplate.instantiate({})) logException("Can't load " + fileName);
        done();
    });
}

Own<LoadingTask> LoadTemplateFromFile::createLoadMultiple(const std::vector<std::string>& names)
{
    std::vector<Own<LoadingTask>> tasks;
    for (const auto& name : names) tasks.push_back(createLoadTemplate(name));
    return LoadingTaskList::createFromList(tasks);
}

}
