#pragma once

#include "shell/layouts/place.h"
#include "shell/scenes/pop_up_holder.h"

namespace quarrytide {

// What all pop-ups share: a paper panel with a title on a ribbon and a close button, which slides in over the dimmed
// scene. The layout of a new pop-up puts the frame on the scene's root and fills what is inside, piece by piece:
//
//     void SurprisePopUp::layOut(Ref<SceneObject> root)
//     {
//         const PopUpFrame frame(root, {858, 620}, _("A surprise!"));
//         Place inside = frame.inside;
//         const auto popUp = root->addComponent<SurprisePopUp>();
//         popUp->openButton = inside.bottom(120).middle(320, 120).button(_("Open"));
//         inside.emoji("🎁");
//     }
//
// PopUp tells what else it needs. What a Place can hold, all in one pop-up: tests/shell/layouts_test.cpp.
class PopUpFrame {
public:
    PopUpFrame(const Ref<SceneObject>& root, Vector2 size, const LayoutText& title, unsigned color = Palette::blue);

    // Moves a high pop-up down, to keep its title and its close button in sight. Counters rise in front of it when a
    // reward flies to them, and a lesson may speak in a strip there. Up to 940 units of height stay on the screen.
    void leaveTopFree() const;

    // For a pop-up that draws its own background.
    static Ref<PopUpHolder> addHolder(const Ref<SceneObject>& root, Vector2 size);

    Ref<PopUpHolder> holder; // The parent of all parts. It slides in and out.
    Ref<Sprite> background;
    Ref<CandyLabel> title;
    Ref<GGButton> closeButton;
    Place inside; // The room for the pop-up's content, below the title.
};

}
