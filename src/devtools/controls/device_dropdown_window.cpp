/*
 * Turns a flat list of options into a tree split at slashes and draws it as columns. A click on an
 * inner node opens the next column, and one on an end node reports the option's index through
 * onOptionSelected. The window does not close itself: its creator listens to both events and stops
 * drawing it.
 */
#include "devtools/controls/device_dropdown_window.h"

#include "devtools/console/u_game_test_device_ui.h"
#include "engine/core/log.h"

#include <algorithm>
#include <utility>

namespace quarrytide {

// The returned reference stays valid while siblings are added, as std::list never moves its
// elements; the constructor's walk and the selections need that.
DropdownNode& DropdownNode::getOrAddNode(const std::string& nodeName)
{
    const auto found = std::ranges::find(children, nodeName, &DropdownNode::name);
    return found != children.end() ? *found : children.emplace_back(DropdownNode{nodeName});
}

DeviceDropdownWindow::DeviceDropdownWindow(
    Ref<IGUICreator> creator, const IGUICreator::Texts& options, std::string name, int windowId)
    : creator(creator)
    , name(std::move(name))
    , windowId(windowId)
{
    // Options Board/Items and Board/Bonus give one node Board with -1 and below it Items with 0
    // and Bonus with 1.
    for (int index = 0; const std::string& option : options) {
        DropdownNode* node = &treeHead;
        for (size_t start = 0, end = 0; end != std::string::npos; start = end + 1) {
            end = option.find('/', start);
            node = &node->getOrAddNode(option.substr(start, end - start));
        }
        node->value = index++;
    }
}

Rect DeviceDropdownWindow::rect()
{
    return UGameTestDeviceUi::renderingZone();
}

void DeviceDropdownWindow::draw()
{
    Gui::window(windowId, rect(), name, [this] { windowFunction(); });
}

void DeviceDropdownWindow::windowFunction()
{
    const auto drawColumns = [this] {
        if (creator->button("X")) onClose.Invoke();
        for (size_t column = 0; column < selections.size(); ++column) // A click may change the list.
            Gui::vertical([&] { drawColumn(column); }, Gui::Frame::Box);
    };
    scrollPosition = Gui::scrollView(scrollPosition,
        [&] { Gui::vertical([&] { Gui::horizontal(drawColumns, Gui::Frame::Box); }, Gui::Frame::Box); });
}

void DeviceDropdownWindow::drawColumn(size_t column)
{
    for (const DropdownNode& child : selections[column]->children) {
        if (!creator->button(child.name)) continue;
        if (child.value < 0) {
            // Drops the columns right of the clicked one first: with three open, a click in column
            // 0 keeps one, and the child's column makes two.
            selections.resize(column + 1);
            selections.push_back(&child);
        } else {
            logInfo("End node is selected!");
            onOptionSelected.Invoke(child.value);
        }
    }
}

}
