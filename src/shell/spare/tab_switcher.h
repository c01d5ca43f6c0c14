#pragma once

#include "runtime/routes/subject_locker.h"
#include "shell/spare/pop_up_tab.h"
#include "shell/spare/tab_button_base.h"

namespace quarrytide {

// A bar of tabs, of which exactly one is current. A tab is a button with its page, and its id is its place in the list.
class TabSwitcher : public Component {
public:
    struct TabButtonPair {
        Ref<PopUpTab> tab; // It may be none.
        Ref<TabButtonBase> button;
    };

    std::vector<TabButtonPair> tabButtonPairs; // Set by the layout.
    BehaviorSubject<int> currentTab{0};
    BehaviorSubject<int> lastTab{0};

    void init(); // Wires the buttons and shows the current tab. Only the first call counts.
    void start() override { init(); }
    void addTab(Ref<PopUpTab> tab, Ref<TabButtonBase> button);

    // Ids that the list doesn't have are ignored.
    void switchToTab(int tabId);
    void showTab(int tabId);
    void hideTab(int tabId);
    void hideInactiveTabs();
    void refreshTabs();

    // No tab is switched until the context ends. Before init() the lock is empty and holds nothing.
    SubjectLocker::Lock lockSwitch(Ref<ISubjectContext> context);
    void setDepth(int parentDepth);

private:
    int tabCount() const { return static_cast<int>(tabButtonPairs.size()); }
    const TabButtonPair* pairOf(int tabId) const;
    void connect(int tabId);

    bool isInitMade = false;
    Own<SubjectLocker> locker;
};

}
