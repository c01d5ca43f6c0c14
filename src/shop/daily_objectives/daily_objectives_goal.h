#pragma once

#include "engine/scene/component.h"

namespace quarrytide {

class CandyLabel;
class CurrencyPrizesViewer;
class MergeItemSpriteViewer;
class Place;
class StateLayout;
class Widget;
struct SpritesParameters;

enum class DailyObjectivesGoalState { ToComplete = 1, Complete = 2, NonComplete = 3 };

// The prize of one level, on the bar above the day's tasks.
class DailyObjectivesGoal final : public Component {
public:
    static Ref<DailyObjectivesGoal> addTo(const Place& place);

    // Set by the layout.
    Ref<StateLayout> goalStateLayout;
    Ref<MergeItemSpriteViewer> itemSprite;
    Ref<Widget> itemSpriteWidget;
    Ref<CurrencyPrizesViewer> prizesViewer;
    Ref<CandyLabel> taskProgressLabel;

    void initSprite(const SpritesParameters* parameters) const;
    void changeGoalState(DailyObjectivesGoalState state) const;
    void changeProgressLabel(bool isTomorrow) const;
};

}
