#pragma once

#include "shell/layouts/pop_up_frame.h"
#include "shop/sale_widgets/sale_decoration.h"

#include <optional>

namespace quarrytide {

class BackwardTimer;

// What the sales' pop-ups are laid out from. On the left the goods stand on a stage. On the right, from the top down,
// come a sentence, a tile for each of the goods, the countdown and the button.
//
//     const SaleFrame frame(root, _("Crown Sale"), SaleArt::purple);
//     frame.addStage(SaleBackgroundState::PurpleScene, SaleArt::crowns(), SaleHeroState::Heroine);
//     frame.addPitch(_("A crown merges with anything!"));
//     popUp->crownAmount = frame.addTile(0, 1, crown).amount;
//     popUp->timer = frame.addCountdown(_("Ends in"));
//     popUp->buyButton = frame.addBuyButton();
class SaleFrame {
public:
    struct Tile {
        Place picture;
        Ref<CandyLabel> amount;

        Ref<GGButton> addInfoButton() const; // In the tile's upper right corner.
    };

    SaleFrame(const Ref<SceneObject>& root, const LayoutText& title, unsigned color);

    Ref<Sprite> ribbon; // It carries the title.
    Place stage, pitch, goods, countdown, button;

    SaleFrame layer(const std::string& name) const; // The same places on a new object, for one of several looks.
    Ref<SceneObject> object() const { return stage.parent; }
    Place sticker() const; // A square over the stage's upper left corner.

    void addStage(SaleBackgroundState ground, const Own<Picture>& heap, std::optional<SaleHeroState> hero = {}) const;
    void addPitch(const LayoutText& text) const;
    Tile addTile(int index, int count) const; // One of up to four. Its picture is left to the caller.
    Tile addTile(int index, int count, const Own<Picture>& picture) const;
    Ref<BackwardTimer> addCountdown(const LayoutText& caption) const; // The timer's object holds the whole line.
    Ref<CandyButton> addBuyButton() const;

private:
    explicit SaleFrame(const PopUpFrame& frame);
};

}
