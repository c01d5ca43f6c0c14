#pragma once

#include "engine/core/object.h"

#include <functional>
#include <string>

namespace quarrytide {

class CandyButton;
class GGButton;
class SceneObject;

// One row of a shop, as its pop-up and the tutorials see it. Rows stand side by side, as cards.
class IPurchaseRowPiece : public virtual Object {
public:
    std::string itemID; // The id of the row's offer.
    Ref<CandyButton> currentButton; // The button that the row shows now.
    Ref<GGButton> currentInfoButton; // It may be none.

    virtual Ref<SceneObject> iconTransform() const = 0; // What was bought flies from here.
    virtual void setupSprite() = 0;
    virtual void reAssignParams() = 0; // Draws the row again, and binds its button anew.

protected:
    // The current button gives up its listeners after one tap, so that a double tap buys once.
    void bindOneTap(std::function<void()> buy);
    void showWordForPrice(const std::string& word) const; // On the current button, without the icon of a currency.
};

}
