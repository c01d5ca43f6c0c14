#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class BackwardTimer;
class GGButton;
class PrefabStorage;
class SaleIconAnimation;
struct Sale;

// A running sale on the HUD: its picture over a countdown. A tap opens the sale's pop-up.
class SaleIcon : public Component {
public:
    // Each sale has a template, named after its getSaleButtonPrefabId(). The table stands in the layout's file.
    static void addTemplates();
    static PrefabStorage templates();

    // Set by the layout.
    Ref<BackwardTimer> timerScript;
    Ref<SaleIconAnimation> iconAnimation; // It may be missing.
    Ref<GGButton> button;

    SignalVoid signalOnClick;

    void created() override { attachListener(); }
    virtual void init(const Own<Sale>& sale);

protected:
    virtual void onTimeUp();

private:
    void attachListener();
    void tryInitAnimation() const;
};

}
