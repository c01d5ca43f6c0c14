/*
 * Builds the task pop-up: the find button and the prizes at the foot, the task's icon on the left,
 * and the texts or the chain in the rest. The helpers fill the pop-up's fields with the panels,
 * grids and templates that its init later uses, so these must be set here. The note and the chain
 * claim the same lower area, which works because they belong to different states. The description
 * belongs to neither state and serves both.
 */
#include "engine/ui/grid.h"
#include "popups/discoveries/one_source_block.h"
#include "popups/pieces/reward_item.h"
#include "popups/tasks/task_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/layouts/showcase.h"
#include "shell/text/ui_rich_label.h"
#include "shell/widgets/state_layout.h"
#include "world/task_icons/task_icon.h"

namespace quarrytide {

namespace {
Ref<UIRichLabel> addTaskText(const Place& place, const std::string& name, float size, unsigned color)
{
    const auto label = place.widget<UIRichLabel>(name);
    label->style.size = size;
    label->color = Color::hex(color);
    return label;
}

void addTaskRewards(TaskPopUp& popUp, const Place& place)
{
    // A copy that can be cut: the caption takes 220 on the left, and the prizes get the rest.
    Place plate = place.plate();
    plate.left(220).label(_("Reward"), {.size = 42});
    const auto panel = plate.object("Rewards");
    popUp.rewardPanel = panel->addComponent<Panel>();
    popUp.rewards = SceneObject::create("Grid", panel)->addComponent<Grid>();
    // The cell is 12 wider than an item, which leaves that much space between neighbours.
    popUp.rewards->cellWidth = RewardItem::SIZE.x + 12;
    popUp.rewards->pivot = Pivot::Center;
    // Only the template is kept here. The items are made from it when the prizes are known.
    popUp.rewardItem = Template(RewardItem::TEMPLATE);
}

// The chain scrolls sideways when it is longer than its plate.
Ref<SceneObject> addTaskChain(TaskPopUp& popUp, const Place& place)
{
    const Place plate = place.plate();
    const ListParts strip = plate.strip();
    strip.view->contentPivot = Pivot::Center;
    strip.table->padding = {};
    popUp.chainGrid = strip.table;
    popUp.scrollView = strip.view;
    // The panel is looked up on the view's object and kept, because init has to raise its depth.
    popUp.scrollPanel = strip.view->object()->component<Panel>();
    popUp.oneSourceBlock = Template(OneSourceBlock::TEMPLATE);
    // The plate's object is returned, not the strip's, so that switching the state hides the
    // background along with the chain.
    return plate.parent;
}
}

void TaskPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1340, 820}, _("Task"));
    const auto popUp = root->addComponent<TaskPopUp>();
    popUp->context = root->addComponent<RootSubjectContext>();

    Place inside = frame.inside;
    Place foot = inside.bottom(196, 16);
    // The button takes its 400 from the foot first, and the reward plate then fills what remains.
    popUp->findButton = foot.right(400, 24).middle(340, 124).button(_("Find"), {.icon = "🔍"});
    addTaskRewards(*popUp, foot);

    popUp->taskIcon = TaskIcon::addTo(Showcase::meadow.addTo(inside.left(370, 20)).middle(300, 300));
    popUp->notePage = inside.plate(0xfff8e8).parent;
    // The inset gives a separate place, so taking the note's 150 from it leaves the inside uncut
    // for the chain.
    popUp->taskNote = addTaskText(inside.inset(28, 40).bottom(150), "Note", 38, 0x8a6038);
    const auto chain = addTaskChain(*popUp, inside.bottom(218, 8));
    // This comes after the chain's cut, so the description keeps clear of the chain's plate.
    popUp->description = addTaskText(inside.inset(12, 8), "Description", 44, Palette::brown);

    popUp->layout = root->addComponent<StateLayout>();
    popUp->layout->add(Mode::None, {popUp->taskNote, popUp->notePage});
    popUp->layout->add(Mode::WithChains, {chain});
}

}
