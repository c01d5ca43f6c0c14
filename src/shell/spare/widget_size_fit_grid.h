#pragma once

#include "engine/scene/component.h"

#include <vector>

namespace quarrytide {

class Grid;
class Table;

// Keeps the widget on its object as large as a grid of one column, with a padding around it.
class WidgetSizeFitGrid : public Component {
public:
    Ref<Grid> _grid;
    std::vector<Ref<Table>> notifyTableOnResize; // The tables in which the widget stands.
    int paddingTop = 0, paddingBottom = 0, paddingLeft = 0, paddingRight = 0;

    void onGridChanged();

    void created() override;
};

}
