/*
 * Holds the texts that the task lists show, each wrapped in _() for lazy translation. The task
 * builders pass them to description() as the main text and, where there is one, the note. Static
 * constexpr members are implicitly inline, so several source files can include them without
 * clashing definitions.
 */
#pragma once

#include "data/translations/lazy_translation.h"

namespace quarrytide {

// What the tasks say of themselves.
struct TaskDescriptions {
    // populationTasks() uses this text without a note.
    static constexpr auto populationTaskText =
        _("Merge these objects to get more transport that will yield more population");
    static constexpr auto populationTaskNote = _("Complete hero recipes to obtain new transport!");
    static constexpr auto SeasonItemTaskText =
        _("Beautify your land with some special lawn decor! Pieces available for a limited time.");
    static constexpr auto heroTaskText =
        _("Merge these objects to get a new important hero who will help in the development of the city!");
    // The second island's animal chains use this text too, so its wording has to suit them as well
    // as factories.
    static constexpr auto factoryTaskText = _("Merge these objects to build a factory and get more bonuses!");
    // The 5 here and in the note repeats the setRequiredMergeCount(5) of mergeFiveTask(); change
    // them together.
    static constexpr auto mergeX5TaskText = _("Merge 5 items at once!");
    static constexpr auto mergeX5TaskNote = _("Merge 5 object at once and you’ll get a bonus item of the next level");
    // Shared by the wood tutorial task and the general source task.
    static constexpr auto sourceTaskText = _("Remove obstacles");
    static constexpr auto sourceTaskNote = _("Use :mechanic: to remove obstacles if you have enough :battery:");
    static constexpr auto mineTaskText = _("Use mine");
    static constexpr auto mineTaskNote = _("Use the mine to get parts of the sources");
    static constexpr auto cropsTaskText = _("Collect crops");
    static constexpr auto cropsTaskNote = _("Ingredients are required by the heroes");
    static constexpr auto fogTaskText = _("Clear fog");
    static constexpr auto fogTaskNote = _("Fog can be cleared with the help of the population");
    static constexpr auto orderTaskText = _("Complete order");
    static constexpr auto orderTaskNote = _("Complete the order to increase the population");
    static constexpr auto openChestTaskText = _("Open chest");
    static constexpr auto openChestTaskNote =
        _("Each chest contains useful items. The bigger the chest, the more rewards it contains");
};

}
