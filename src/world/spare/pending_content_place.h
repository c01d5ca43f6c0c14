#pragma once

#include "engine/scene/component.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class BoxCollider;
class GGButton;

// A button for the contents that wait for a free cell. It takes taps only while there are any.
class PendingContentPlace : public Component {
public:
    Ref<GGButton> pendingContentButton;
    Ref<BoxCollider> contentCollider;

    void updatePendingPlace(bool containsPendingContent);
    SignalVoid onClick() const;
    Ref<SceneObject> buttonTransform() const { return object(); }
};

}
