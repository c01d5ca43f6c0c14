#pragma once

#include "devtools/console/page_registry.h"
#include "engine/scene/routine.h"

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace quarrytide {

class IAppManager;
class IGUICreator;
class IUGUIParent;

// Owns the pages of a console and the two services that they use, and tells the pages when the game starts.
class UGameTestCore : public Object {
public:
    using Pages = std::vector<Own<UGameTestWidget>>;

    Pages widgets;
    std::string activeScene;
    bool isPlaying = false;

    IGUICreator& gui();
    IAppManager& manager();
    virtual void startRoutine(Routine routine) = 0;

    // The pages with this marker, by priority. They are made at the first call.
    template <class Marker>
    const Pages& getWidgetsList()
    {
        if (cacheWidgets) return *cacheWidgets;
        std::vector<RegisteredPage> entries;
        for (const RegisteredPage& entry : pageRegistry())
            if (std::holds_alternative<Marker>(entry.marker)) entries.push_back(entry);
        std::ranges::stable_sort(
            entries, {}, [](const auto& entry) { return std::get<Marker>(entry.marker).priority; });
        cacheWidgets.emplace();
        for (const RegisteredPage& entry : entries) cacheWidgets->push_back(entry.create());
        return *cacheWidgets;
    }

    template <class Marker>
    void refresh(Ref<IUGUIParent> parent)
    {
        widgets = getWidgetsList<Marker>();
        initWidgets(parent);
    }

    void initWidgets(const Ref<IUGUIParent>& parent) const;
    void notifyWidgetsOfStartedGame() const;
    void notifyWidgetsOfStoppedGame() const;
    bool isDirty(); // True when the game has started or stopped since the last call. The pages have heard of it then.

protected:
    virtual Own<IGUICreator> getGUICreator() const = 0;
    virtual Own<IAppManager> getAppManager() const = 0;

private:
    std::optional<Pages> cacheWidgets;
    Own<IGUICreator> _gui;
    Own<IAppManager> _manager;
};

}
