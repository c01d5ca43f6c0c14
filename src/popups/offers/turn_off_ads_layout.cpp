/*
 * Lays out the offer to remove ads: a money button below, a line of text above, and two cards
 * joined by a plus sign, one for the missing ads and one for the crystals. The button and the
 * crystals label are handed to the component, which fills them in when it is initialised.
 */
#include "popups/offers/turn_off_ads_pop_up.h"
#include "shell/layouts/pop_up_frame.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {
constexpr TextLook adsCardCaption{.size = 48, .color = CandyLabel::LabelColor::SceneLabelColor};

// A red ring with a bar across it.
Own<Picture> noEntrySign()
{
    // The name is the key of the picture in Art, so it is painted on the first call and found
    // again on later ones.
    constexpr auto name = "no entry sign";
    if (!Art::find(name))
        Art::add(name, {240, 240}, [](Painter& painter) {
            // The wider brown goes first, so 3 units of it stay visible on each side of the red,
            // (26 - 20) / 2. Ring and bar share a pass, which keeps brown from cutting across the
            // red where they meet.
            for (const auto& [color, width] : {std::pair{Palette::brown, 26.f}, std::pair{Palette::red, 20.f}}) {
                painter.fill(Shape::ring({120, 120}, 105, width), Color::hex(color));
                painter.fill(Shape::line({46, 194}, {194, 46}, width), Color::hex(color));
            }
        });
    return Art::get(name);
}
}

void TurnOffAdsPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {980, 780}, _("Remove Ads!"), Palette::orange);
    const auto popUp = root->addComponent<TurnOffAdsPopUp>();
    Place inside = frame.inside;
    popUp->buyButton = inside.bottom(120, 16).middle(380, 120).moneyButton();
    popUp->buyButton->object()->setName("BuyButton");
    inside.top(100, 12).label(_("Play without breaks for ads, and get some crystals on top!"));

    Place noAds = inside.column(0, 2, 90).plate();
    noAds.bottom(70).label(_("No ads"), adsCardCaption);
    noAds.middle(170, 170).picture(Icons::of(Icon::Video));
    // Placed after the video icon and larger than it, 240 against 170, so that the sign crosses it
    // out.
    noAds.middle(240, 240).picture(noEntrySign());

    inside.middle(80, 100).label("+", {.size = 90});

    Place crystals = inside.column(1, 2, 90).plate();
    const Place amount = crystals.bottom(70);
    crystals.shine();
    crystals.middle(210, 210).picture(Icons::of(Icon::Crystals));
    // Starts empty, because the amount depends on the product. initRewards writes it.
    popUp->crystalsLabel = amount.label("", adsCardCaption);
}

}
