/*
 * Builds the common body of a pop-up under the scene's root. addHolder() sets up the panel, the
 * dimming and the holder; the constructor then adds the background, the ribbon with the title and
 * the close button to that holder, in this order, so that later parts lie above. At the end
 * PopUpBackground is told about the title, the button and the sounds, and inside is cut down to
 * the room for content.
 */
#include "shell/layouts/pop_up_frame.h"

#include "engine/input/collider.h"
#include "engine/ui/panel.h"
#include "shell/layouts/dimming.h"
#include "shell/widgets/touch_shield.h"

namespace quarrytide {

namespace {
constexpr float ribbonHeight = 118, closeSize = 98;

Place centred(const Ref<SceneObject>& parent, Vector2 size)
{
    return {parent, {-size.x / 2, -size.y / 2, size.x, size.y}};
}
}

// The holder must stay declared before inside in the class: members are initialised in that order,
// and inside reads the holder's widget.
PopUpFrame::PopUpFrame(const Ref<SceneObject>& root, Vector2 size, const LayoutText& text, unsigned color)
    : holder(addHolder(root, size))
    , inside(Place::within(holder->widget))
{
    background = inside.picture(StockArt::frame());
    background->object()->setName("Background");
    background->object()->addComponent<BoxCollider>();
    background->sizesCollider = true;

    // The ribbon takes 78% of the width, 669 units for a pop-up of 858, and stops growing at 760.
    const float width = std::min(size.x * 0.78f, 760.0f), top = size.y / 2;
    // 24 units of the ribbon rise above the paper, and the other 94 cover its top.
    const Place ribbon(holder->object(), {-width / 2, top - ribbonHeight + 24, width, ribbonHeight});
    const auto bar = ribbon.picture(StockArt::titleBar(color));
    bar->ensureCollider(); // It sticks out of the paper, and a tap on what lies behind it closes the pop-up.
    bar->object()->addComponent<TouchShield>();
    title =
        Place::within(bar).inset(88, 20).label(text, {.size = 56, .color = CandyLabel::LabelColor::SceneLabelColor});
    title->object()->move({0, 11});
    title->object()->setName("Title");

    const Place corner(holder->object(), {size.x / 2 - closeSize + 8, top - closeSize + 6, closeSize, closeSize});
    closeButton = corner.roundButton(StockArt::cross(), Palette::red);
    closeButton->object()->setName("CloseButton");

    inside = inside.inset(56, 56);
    // The inset has taken 56 units and this cut takes 54 more, so content starts 110 below the
    // edge, 16 under the ribbon.
    inside.top(ribbonHeight - 64);

    const auto parts = background->object()->addComponent<PopUpBackground>();
    parts->popUpTitle = title;
    parts->closeButton = closeButton;
    parts->soundOnOpen = "SoundPopUpOpen";
    parts->soundOnClose = "SoundPopUpClose";
}

void PopUpFrame::leaveTopFree() const
{
    constexpr float highestTop = 409; // A lesson's strip hangs down to 416, and the close button sticks out a little.
    // A height of 858 reaches up to 429, so the holder goes down by 20. Up to a height of 818 it
    // stays in the centre.
    holder->object()->move({0, std::min(0.0f, highestTop - holder->widget->rect().height / 2)});
}

Ref<PopUpHolder> PopUpFrame::addHolder(const Ref<SceneObject>& root, Vector2 size)
{
    // A root that already has a panel or a tween manager keeps it.
    root->getOrAddComponent<Panel>();
    layOutDimming(root, root->getOrAddComponent<UTweenManager>())->shownOnCreate = true;
    const auto widget = centred(root, size).widget<Widget>("Holder");
    const auto holder = widget->object()->addComponent<PopUpHolder>();
    holder->widget = widget;
    return holder;
}

}
