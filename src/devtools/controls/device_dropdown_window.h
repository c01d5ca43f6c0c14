#pragma once

#include "devtools/controls/i_gui_creator.h"
#include "engine/core/engine_event.h"

#include <list>

namespace quarrytide {

// One step in the tree of a dropdown's options.
struct DropdownNode {
    const std::string name;
    int value = -1; // The index of the option that ends here. An inner node has -1.
    std::list<DropdownNode> children; // In the order of their first appearance.

    DropdownNode& getOrAddNode(const std::string& nodeName);
};

// The open list of a dropdown. It covers the console, and shows one column for each level that the tester has entered.
class DeviceDropdownWindow final : public Object {
public:
    EngineEvent<int> onOptionSelected;
    EngineEvent<> onClose;

    DeviceDropdownWindow(Ref<IGUICreator> creator, const IGUICreator::Texts& options, std::string name, int windowId);

    static Rect rect();
    void draw();

private:
    void windowFunction();
    void drawColumn(size_t column);

    const Ref<IGUICreator> creator;
    const std::string name;
    const int windowId;
    DropdownNode treeHead{"HEAD"};
    std::vector<const DropdownNode*> selections{&treeHead}; // The nodes whose children show as columns.
    Vector2 scrollPosition;
};

}
