#pragma once

#include "engine/core/object.h"
#include "engine/core/vector.h"

#include <functional>
#include <vector>

namespace quarrytide {

class SceneObject;

enum class CurrencyAmountType {
    Amount = 0,
    Time = 1 // A duration: one piece flies, and the counter isn't stepped.
};

// How a flight moves the number that its counter shows.
enum class PrizeAnimationStyle {
    Apply = 0, // The portions add to it. For a reward that is credited after its flight.
    SubtractBeforeApply = 1, // It drops by the whole amount first. For a reward that is credited already.
    AddBeforeApply = 2 // It rises by the whole amount first. For a reverse flight of what is spent already.
};

// A reward's flight to its counter.
struct SceneAnimationViewerParams {
    using OnePortionCallback = std::function<void(int amount)>;

    Vector3 originPosition; // A world position of the interface.
    OnePortionCallback onOnePortionAdded;
    std::function<void()> onAnimationFinished;
    int currencyPerPiece = 1;
    CurrencyAmountType amountType = CurrencyAmountType::Amount;
    PrizeAnimationStyle prizeAnimationStyle = PrizeAnimationStyle::Apply;
};

struct ItemsFlyParams {
    float startScale = 1;
    float endScale = 1;
};

// A flight of pictures between world positions of the interface.
struct ItemsFlyViewerParams : ItemsFlyParams {
    ItemsFlyViewerParams(); // The parent is the active scene's object.

    std::vector<Vector3> originPosition; // One for each picture.
    Vector3 destinationPosition;
    int size = 100;
    std::function<void()> onAnimationFinished;
    Ref<SceneObject> parent; // The pictures are made below it.
};

}
