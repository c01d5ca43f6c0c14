#pragma once

#include "economy/records/currencies.h"
#include "engine/core/ordered_map.h"
#include "engine/scene/component.h"

#include <vector>

namespace quarrytide {

class Collider;
class Panel;
class PopUp;

// Lifts widgets of the HUD above the open pop-up, so that a reward can be seen to land or a tutorial can point at them.
// A lifted widget takes no clicks. It goes back when it is restored, or when a pop-up hides.
class TopPanel : public Component {
public:
    // Set by the layout.
    Ref<Panel> targetPanel; // Lifted widgets are moved into it.
    OrderedMap<PaymentCurrency, Ref<SceneObject>> widgets;

    void requestOnTop(const Ref<SceneObject>& widget);
    void requestWidget(PaymentCurrency currency); // Does nothing for a currency that is lifted or has no widget.
    void requestTopPanel(const std::vector<PaymentCurrency>& currencies);
    void restoreWidget(PaymentCurrency currency);
    void restoreAllWidgets();
    static void setWidgetButton(const Ref<SceneObject>& widget, bool isEnabled);

    void start() override;

private:
    struct WidgetInfo {
        Ref<SceneObject> previousParent, widget;
        int originalDepth = 0;
        std::vector<Ref<Collider>> colliders; // Those that were shown when the widget was lifted.
    };

    void onPopUpOpened(Ref<PopUp> popUp);
    WidgetInfo putWidgetOnTop(const Ref<SceneObject>& widget);
    void restoreWidget(const WidgetInfo& info);
    WidgetInfo* findLifted(const Ref<SceneObject>& widget);

    OrderedMap<PaymentCurrency, WidgetInfo> originalParents;
    std::vector<WidgetInfo> normalWidgets;
};

}
