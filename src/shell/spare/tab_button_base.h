#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

enum class TabButtonState { NotActive = 0, Active = 1 };

// Base of the buttons in a TabSwitcher's bar.
class TabButtonBase : public Component {
public:
    virtual void setButtonState(TabButtonState state) = 0;
    virtual void init(int tabId) = 0;
    virtual const SignalInt& signalOnClick() const = 0; // It carries the id that init() was given.
};

}
