#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class IPopUpTab : public virtual Object {
public:
    virtual int tabId() const = 0;
    virtual void setTabId(int id) = 0;
    virtual void setDepth(int parentDepth) = 0;
    virtual void onShow() = 0;
    virtual void onHide() = 0;
};

// Base of the pages that a TabSwitcher shows and hides.
class PopUpTab : public Component, public IPopUpTab { };

}
