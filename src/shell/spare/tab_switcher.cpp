/*
 * Switches between the pages of a tab bar. Each button learns its place in the list as its id and
 * reports it when tapped, which leads to switchToTab(): it hides the old page, shows the new one
 * and publishes the change through lastTab and currentTab. A lock can hold switching back.
 */
#include "shell/spare/tab_switcher.h"

#include "runtime/util/scene_object_extensions.h"

namespace quarrytide {

void TabSwitcher::init()
{
    // start() may follow a call made by hand, and a second pass would add the listeners again.
    if (std::exchange(isInitMade, true)) return;
    locker = make<SubjectLocker>(Ref<ISubjectContext>(SceneObjectExtensions::getContext(*this)));
    for (int id = 0; id < tabCount(); ++id) connect(id);
    showTab(currentTab.value());
    hideInactiveTabs();
}

void TabSwitcher::addTab(Ref<PopUpTab> tab, Ref<TabButtonBase> button)
{
    tabButtonPairs.push_back({tab, button});
    // Until init() has run, storing the pair is enough, as init() connects the whole list.
    if (!isInitMade) return;
    connect(tabCount() - 1);
    hideTab(tabCount() - 1);
}

void TabSwitcher::connect(int tabId)
{
    // The id has to be in range, since the pointer isn't tested here.
    const auto [tab, button] = *pairOf(tabId);
    if (tab) tab->setTabId(tabId);
    button->init(tabId);
    button->signalOnClick().AddListener(this, &TabSwitcher::switchToTab);
}

const TabSwitcher::TabButtonPair* TabSwitcher::pairOf(int tabId) const
{
    // The pointer leads into the vector and is valid only until a tab is added. The callers
    // therefore copy the pair before they call a page.
    return tabId >= 0 && tabId < tabCount() ? &tabButtonPairs[static_cast<size_t>(tabId)] : nullptr;
}

void TabSwitcher::switchToTab(int tabId)
{
    if (tabId == currentTab.value() || !pairOf(tabId) || (locker && locker->isBlocked())) return;
    // From tab 0 to tab 2, lastTab becomes 0 first and currentTab becomes 2 last. Who listens to
    // currentTab finds lastTab up to date and both pages already changed.
    lastTab.setValue(currentTab.value());
    hideTab(currentTab.value());
    showTab(tabId);
    currentTab.setValue(tabId);
}

void TabSwitcher::showTab(int tabId)
{
    if (!pairOf(tabId)) return;
    const auto [tab, button] = *pairOf(tabId);
    if (tab) tab->onShow();
    button->setButtonState(TabButtonState::Active);
}

void TabSwitcher::hideTab(int tabId)
{
    if (!pairOf(tabId)) return;
    const auto [tab, button] = *pairOf(tabId);
    if (tab) tab->onHide();
    button->setButtonState(TabButtonState::NotActive);
}

void TabSwitcher::hideInactiveTabs()
{
    for (int id = 0; id < tabCount(); ++id)
        if (id != currentTab.value()) hideTab(id);
}

void TabSwitcher::refreshTabs()
{
    // The current tab is hidden as well, so its page gets onHide() and then onShow() anew.
    for (int id = 0; id < tabCount(); ++id) hideTab(id);
    showTab(currentTab.value());
}

SubjectLocker::Lock TabSwitcher::lockSwitch(Ref<ISubjectContext> context)
{
    return locker ? locker->block(context) : SubjectLocker::Lock();
}

void TabSwitcher::setDepth(int parentDepth)
{
    for (const TabButtonPair& pair : tabButtonPairs)
        if (pair.tab) pair.tab->setDepth(parentDepth);
}

}
