#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class Sprite;
class WorldIconStorage;
struct MergeItem;

// A padlock on the fog. It shows either the level or the hero that a zone asks for.
class CloudInfoLock : public Component {
public:
    // The layout sets the one that the padlock needs.
    Ref<Sprite> heroIcon;
    Ref<CandyLabel> label;

    void init(int requiredLevel);
    void init(const MergeItem* requiredItem, const WorldIconStorage& worldIconStorage); // Does nothing without an item.
};

}
