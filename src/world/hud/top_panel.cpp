/*
 * Moves widgets of the HUD into a panel above the pop-up and later returns them to their parents.
 * Lifts by currency are recorded in originalParents and those by object in normalWidgets, and both
 * go through putWidgetOnTop(). A widget may stand in both records, which then share the same home.
 */
#include "world/hud/top_panel.h"

#include "data/time/backend_time.h"
#include "engine/input/collider.h"
#include "engine/ui/panel.h"
#include "shell/scenes/pop_up.h"
#include "world/hud/i_depth_changer.h"

namespace quarrytide {

void TopPanel::start()
{
    GameScene::activeScene()->signalOnPopUpOpened.AddListener(this, &TopPanel::onPopUpOpened);
}

void TopPanel::onPopUpOpened(Ref<PopUp> popUp)
{
    // This returns all lifted widgets, whichever pop-up or request they were lifted for.
    popUp->signalOnHide.AddListener(this, &TopPanel::restoreAllWidgets);
}

void TopPanel::requestOnTop(const Ref<SceneObject>& widget)
{
    // The panel's depth has to be set first, since putWidgetOnTop() derives the widget's depth
    // from it.
    targetPanel->depth = GameScene::TopDepth();
    normalWidgets.push_back(putWidgetOnTop(widget));
}

void TopPanel::requestWidget(PaymentCurrency currency)
{
    requestTopPanel({currency});
}

void TopPanel::requestTopPanel(const std::vector<PaymentCurrency>& currencies)
{
    targetPanel->depth = GameScene::TopDepth();
    for (const PaymentCurrency currency : currencies) {
        const Ref<SceneObject>* widget = widgets.get(currency);
        if (widget && !originalParents.contains(currency)) originalParents.set(currency, putWidgetOnTop(*widget));
    }
}

void TopPanel::restoreWidget(PaymentCurrency currency)
{
    const WidgetInfo* lifted = originalParents.get(currency);
    if (!lifted) return;
    // The copy is needed because erasing destroys the record that the pointer leads to. The
    // erasing has to come before findLifted(), which would otherwise find this very record.
    const WidgetInfo info = *lifted;
    originalParents.erase(currency);
    if (!findLifted(info.widget)) restoreWidget(info); // Otherwise another request still holds the widget up.
}

void TopPanel::restoreAllWidgets()
{
    // Each list is emptied before its widgets go home. A widget with two records is put back
    // twice, to the same parent and depth.
    for (const auto& [currency, info] : std::exchange(originalParents, {})) restoreWidget(info);
    for (const WidgetInfo& info : std::exchange(normalWidgets, {})) restoreWidget(info);
}

void TopPanel::setWidgetButton(const Ref<SceneObject>& widget, bool isEnabled)
{
    for (const auto& collider : widget->componentsInChildren<Collider>()) collider->setEnabled(isEnabled);
}

TopPanel::WidgetInfo TopPanel::putWidgetOnTop(const Ref<SceneObject>& widget)
{
    // A widget may be asked for twice: energy and unlimited energy share one. Its home is where it first came from.
    const WidgetInfo* lifted = findLifted(widget);
    const auto depthChanger = widget->component<IDepthChanger>();
    // The record must be made before the widget moves and its colliders go off. On a second lift
    // the parent is already the panel, so the first record is copied instead.
    const WidgetInfo info = lifted
        ? *lifted
        : WidgetInfo{widget->parent(), widget, depthChanger ? depthChanger->currentDepth() : 0,
              widget->componentsInChildren<Collider>()};
    widget->setParent(targetPanel->object());
    setWidgetButton(widget, false);
    if (depthChanger) depthChanger->setDepth(targetPanel->depth - 10);
    return info;
}

void TopPanel::restoreWidget(const WidgetInfo& info)
{
    if (!BackendTime::isTimeValid() || !info.widget || !info.previousParent) return;
    info.widget->setParent(info.previousParent);
    if (const auto depthChanger = info.widget->component<IDepthChanger>()) depthChanger->setDepth(info.originalDepth);
    setWidgetButton(info.widget, true);
    for (const auto& collider : info.colliders) // A button may have been hidden meanwhile.
        if (collider) collider->setEnabled(true);
}

// The pointer leads into one of the two containers and may not outlive a change to them.
TopPanel::WidgetInfo* TopPanel::findLifted(const Ref<SceneObject>& widget)
{
    for (auto& [currency, info] : originalParents)
        if (info.widget == widget) return &info;
    for (WidgetInfo& info : normalWidgets)
        if (info.widget == widget) return &info;
    return nullptr;
}

}
