/*
 * Builds the starter pack pop-up: one frame, with a layer on it for each of the three designs. Two
 * state layouts work on it independently: typeLayout picks the layer and the ribbon's colour,
 * stateLayout picks the countdowns or the last-chance banner. The labels and buttons that
 * addPack() gathers go to packObjects, where the pop-up finds them by type when it opens.
 */
#include "shell/widgets/backward_timer.h"
#include "shop/sale_widgets/sale_frame.h"
#include "shop/sale_widgets/sale_sticker.h"
#include "shop/starter_packs/starter_pack_pop_up.h"
#include "world/art/hud/sale_art.h"
#include "world/art/hud/shop_art.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {

using PackType = StarterPackPopUp::StarterPackType;

// Holds what differs between the packs; addPack() builds the rest of a layer alike for all. The
// colour is for the title bar alone, as the stage brings its own background.
struct PackDesign {
    PackType type;
    unsigned color;
    SaleBackgroundState stage;
    SaleHeroState hero;
    Own<Picture> heap;
    TranslationKey pitch;
};

StarterPackPopUp::ObjectsContainer addPack(const SaleFrame& frame, const PackDesign& design)
{
    frame.addStage(design.stage, design.heap, design.hero);
    frame.addPitch(design.pitch);

    StarterPackPopUp::ObjectsContainer pack{design.type};
    pack.coinsLabel = frame.addTile(0, 4, ShopArt::banknotes(0)).amount;
    pack.crystalsLabel = frame.addTile(1, 4, ShopArt::crystals(2)).amount;
    pack.energyLabel = frame.addTile(2, 4, ShopArt::energy(1, false)).amount;
    // This tile starts without a picture and gets a viewer, because the item to show is known only
    // once the sale is.
    const SaleFrame::Tile chest = frame.addTile(3, 4);
    pack.chestLabel = chest.amount;
    pack.chestSprite = ItemViewers::addTo(chest.picture);
    pack.chestInfoButton = chest.addInfoButton();
    pack.timer = frame.addCountdown(_("Ends in"));
    pack.buyButton = frame.addBuyButton();
    return pack;
}

Ref<SceneObject> addLastChanceBanner(const Place& place)
{
    const auto plate = place.middle(440, 72).picture(StockArt::plate(Palette::red));
    Place face = Place::within(plate).inset(20, 10);
    face.bottom(4);
    face.label(_("Last Chance"), {.size = 36, .color = CandyLabel::LabelColor::SceneLabelColor});
    return plate->object();
}

}

void StarterPackPopUp::layOut(Ref<SceneObject> root)
{
    const PackDesign designs[] = {
        {PackType::Simple, Palette::blue, SaleBackgroundState::BlueAndYellowShop, SaleHeroState::Heroine,
            SaleArt::starterPack(), _("All that a growing island needs, in one gift!")},
        {PackType::Super, SaleArt::burgundy, SaleBackgroundState::BurgundyScene, SaleHeroState::Granny,
            SaleArt::superStarterPack(), _("Liked the first pack? This one is even bigger!")},
        {PackType::UltimateValueDeal, Palette::green, SaleBackgroundState::GreenDogHouse, SaleHeroState::Dog,
            SaleArt::ultimateValueDeal(), _("Look what a treasure our puppy has dug up for you!")},
    };
    // The title stays empty here, since init() sets it for the sale at hand.
    const SaleFrame frame(root, "", Palette::blue);
    const auto popUp = root->addComponent<StarterPackPopUp>();
    popUp->typeLayout = root->addComponent<StateLayout>();
    std::vector<StateLayoutNode> countdowns;
    for (const PackDesign& design : designs) {
        const SaleFrame layer = frame.layer(enumName(design.type));
        // The countdowns of all packs go into one list, as the Normal state covers them together;
        // typeLayout decides which layer they are seen on.
        countdowns.emplace_back(popUp->packObjects.emplace_back(addPack(layer, design)).timer);
        popUp->typeLayout->add(
            design.type, {layer.object(), StateLayoutNode(frame.ribbon).with(StockArt::titleBar(design.color))});
    }
    popUp->bonusValue = SaleSticker::addTo(frame.sticker(), _("value"))->discountLabel;

    popUp->stateLayout = root->addComponent<StateLayout>();
    popUp->stateLayout->add(StarterPackState::Normal, countdowns);
    // One banner serves all packs, because it lies in the frame's countdown area and not in a
    // layer.
    popUp->stateLayout->add(StarterPackState::LastChance, {addLastChanceBanner(frame.countdown)});
}

}
