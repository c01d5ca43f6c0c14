/*
 * Builds the pop-ups of the themed offers in code. Each layOut describes its look in an
 * OfferDesign, lets OfferLayout build the common frame and attach the pop-up component, then adds
 * a tile for each of its goods and stores the amount labels in the pop-up. No amounts are written
 * here: initContents fills the labels later, so layOut must have run before the pop-up is
 * initialised. The art of both worlds is built each time, and ThemedOfferPopUp::initHero chooses
 * between them.
 */
#include "board/model/items_list.h"
#include "board/tables/merge_tables_manager.h"
#include "shell/layouts/motion.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/offers/bonus_worker_offer.h"
#include "shop/offers/crown_offer.h"
#include "shop/offers/energy_flash_offer.h"
#include "shop/offers/happy_weekend_offer.h"
#include "shop/offers/harvest_season_offer.h"
#include "shop/offers/hero_boost_offer.h"
#include "shop/offers/special_merge_offer.h"
#include "shop/offers/super_energy_offer.h"
#include "shop/offers/weekend_tournament_offer.h"
#include "shop/offers/worker_rush_offer.h"
#include "shop/sale_widgets/sale_frame.h"
#include "shop/sale_widgets/sale_sticker.h"
#include "world/art/heroes/hero_portraits.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/offer_art.h"
#include "world/art/hud/sale_art.h"
#include "world/art/hud/shop_art.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

namespace {
// The layouts fill this with designated initialisers, which must follow the order of the fields,
// so a new field has to be placed with care. Fields without a default here become zero or empty
// when a layout leaves them out.
struct OfferDesign {
    LayoutText title = ""; // Most pop-ups set theirs when they are filled.
    TranslationKey pitch;
    OfferHeap heap;
    unsigned color, floor;
    HeroType mainHero = HeroType::None, secondHero = HeroType::None;
    // Set by hand, apart from ThemedOffer::isInstant, which looks at the button id. The two must
    // agree, or a timed offer would lack its countdown.
    bool isInstant = false;
};

// The item is dereferenced at once, so the group and level must name an item that the list knows.
Own<Picture> pictureOfItem(const char* groupId, int level)
{
    return MergeTablesManager::Instance().mergeItemsRendering()->getSpriteForItem(
        *ItemListBuilder::getItem(groupId, level));
}

// A frame with all that the offers share. Each adds the tiles of its goods.
template <class OfferPopUp>
class OfferLayout {
public:
    // The frame is declared before the pop-up and so is built first; the steps below need both.
    // They set the widgets that every themed pop-up has, and leave the rest of the fields empty
    // for the layout to fill.
    OfferLayout(const Ref<SceneObject>& root, const OfferDesign& design)
        : frame(root, design.title, design.color)
        , popUp(root->addComponent<OfferPopUp>())
    {
        frame.stage.picture(SaleArt::stage(design.color, design.floor));
        popUp->mainTableHeroIcon = addGoods(design.heap, design.mainHero, false);
        popUp->secondTableHeroIcon = addGoods(design.heap, design.secondHero, true);
        frame.addPitch(design.pitch);
        // Exactly one of the two is made. ThemedOfferPopUp::init tells them apart by which field
        // is set: the timer gets a countdown, the line gets a pulse.
        if (design.isInstant)
            addOnlyNowLine(root);
        else
            popUp->timer = frame.addCountdown(_("Ends in"));
        popUp->buyButton = frame.addBuyButton();
    }

    // Open to the layouts, which use the frame directly for tiles that have no helper below.
    const SaleFrame frame;
    const Ref<OfferPopUp> popUp;

    // In this and the other helpers, index counts from 0 and count is the number of tiles in the
    // whole row. All tiles of one offer must therefore pass the same count, as in 0 of 3, 1 of 3
    // and 2 of 3.
    Ref<CandyLabel> addCrystals(int index, int count) const
    {
        return frame.addTile(index, count, ShopArt::crystals(2)).amount;
    }

    // Puts the energy pictures of both worlds in one tile and keeps a reference to each, so that
    // initHero can leave just one visible. The amount label serves both.
    Ref<CandyLabel> addEnergy(int index, int count) const
    {
        const SaleFrame::Tile tile = frame.addTile(index, count);
        popUp->mainTableEnergyIcon = tile.picture.picture(ShopArt::energy(1, false))->object();
        popUp->secondTableEnergyIcon = tile.picture.picture(ShopArt::energy(1, true))->object();
        return tile.amount;
    }

    Ref<CandyLabel> addItem(int index, int count, const char* groupId, int level) const
    {
        return frame.addTile(index, count, pictureOfItem(groupId, level)).amount;
    }

    // The one helper that sets chestInfoButton. A pop-up may call explainChest only if its layout
    // has added a chest this way, because explainChest uses the button without a check. A second
    // chest would replace the first one's button.
    Ref<CandyLabel> addChest(int index, int count, const char* groupId, int level) const
    {
        const SaleFrame::Tile tile = frame.addTile(index, count, pictureOfItem(groupId, level));
        popUp->chestInfoButton = tile.addInfoButton();
        return tile.amount;
    }

    // The tile of the crystals comes and goes. Without it, the other two move to the middle.
    template <class State>
    Ref<StateLayout> addItemsState(const std::array<Ref<CandyLabel>, 3>& amounts) const
    {
        // Goes from the amount label to its tile, which relies on the label being a direct child
        // of the tile.
        const auto tile = [&](size_t index) { return amounts[index]->object()->parent(); };
        const auto placeOf = [&](size_t index) { return Vector2(tile(index)->localPosition()); };
        // Half the distance between two neighbours centres the remaining pair. With tiles at x =
        // 0, 200 and 400 the shift is 100, so the first two move to 100 and 300, on either side of
        // the old middle at 200.
        const Vector2 shift = (placeOf(2) - placeOf(1)) / 2;
        const auto moved = [&](size_t index, Vector2 by) {
            return StateLayoutNode(tile(index)).at(placeOf(index) + by);
        };
        // The places are read now, while the tiles still stand in their row of three, and are
        // stored as fixed positions. ThreeItem names them too, with no shift, so that switching
        // back undoes the move. The tile that can go is the one at index 2, so the crystals must
        // be passed last.
        const auto layout = popUp->object()->template addComponent<StateLayout>();
        layout->add(State::TwoItem, {moved(0, shift), moved(1, shift)});
        layout->add(State::ThreeItem, {moved(0, {}), moved(1, {}), moved(2, {})});
        return layout;
    }

private:
    // Returns the node above both hero and heap, so that switching this one object shows or hides
    // all the art of a world.
    Ref<SceneObject> addGoods(OfferHeap heap, HeroType hero, bool secondWorld) const
    {
        const auto centre = frame.stage.object(secondWorld ? "SecondWorld" : "MainWorld");
        // Takes the centre of a square and turns it into the corner that Place expects: square(0,
        // -24, 500) starts at (-250, -274).
        const auto square = [&](float x, float y, float side) {
            return Place(centre, {x - side / 2, y - side / 2, side, side});
        };
        if (hero != HeroType::None) square(112, 70, 440).picture(HeroPortraits::figure(hero));
        // Beside a hero the heap shrinks from 500 to 410 and moves to the left; alone it takes the
        // middle.
        const Place place = hero != HeroType::None ? square(-52, -104, 410) : square(0, -24, 500);
        place.picture(OfferArt::heap(heap, secondWorld))->object()->template addComponent<Floating>()->height = 5;
        return centre;
    }

    void addOnlyNowLine(const Ref<SceneObject>& root) const
    {
        const auto plate = frame.countdown.middle(460, 64).picture(StockArt::darkPlate());
        const auto line = Place::within(plate).inset(18, 8).label(
            _("Only right now!"), {.size = 38, .color = CandyLabel::LabelColor::SceneLabelColor});
        // The line and the tween manager are set together, because startColorAnimation uses the
        // manager whenever there is a line. The root may already have a manager, in which case
        // that one is used.
        popUp->timerLabelNode = line->object()->template addComponent<UTweenable>();
        popUp->tween = root->getOrAddComponent<UTweenManager>();
    }
};
}

void HeroBoostPopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<HeroBoostPopUp> offer(root,
        {.pitch = _("A new hero is nearly here. Help them on their way!"),
            .heap = OfferHeap::HeroBoost,
            .color = 0x4a72e0,
            .floor = 0xffcc40,
            .mainHero = HeroType::Doctor,
            .secondHero = HeroType::Captain});
    // Tile indexes and the order in the list for addItemsState must match, with the crystals last
    // as the tile that can disappear.
    HeroBoostPopUp& popUp = *offer.popUp;
    popUp.chestAmount = offer.addChest(0, 3, "special-chest", 1);
    popUp.crownAmount = offer.addItem(1, 3, "tape-item", 3);
    popUp.crystalAmount = offer.addCrystals(2, 3);
    popUp.itemsState =
        offer.addItemsState<HeroBoostSalePopUpState>({popUp.chestAmount, popUp.crownAmount, popUp.crystalAmount});
}

void EnergyFlashSalePopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<EnergyFlashSalePopUp> offer(root,
        {.pitch = _("Out of energy? Fill up in a flash!"),
            .heap = OfferHeap::EnergyFlash,
            .color = 0x22b0b8,
            .floor = 0xffe060,
            .mainHero = HeroType::Fireman,
            .secondHero = HeroType::Surfer});
    offer.popUp->energyAmount = offer.addEnergy(0, 2);
    // The picture is fixed at level 2 of the chest, while the tap is connected later, when
    // explainChest is called.
    offer.popUp->ingredientAmount = offer.addChest(1, 2, "ingredient-chest", 2);
}

// The title never changes, so it is set here and not when the pop-up is filled. With no heroes
// named, the heap takes the large square in the middle.
void HarvestSeasonPopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<HarvestSeasonPopUp> offer(root,
        {.title = _("Harvest Season"),
            .pitch = _("The heroes are waiting for crops. Bring in a rich harvest!"),
            .heap = OfferHeap::HarvestSeason,
            .color = 0xe89a28,
            .floor = 0x8cc848});
    offer.popUp->energyAmount = offer.addEnergy(0, 3);
    offer.popUp->crystalAmount = offer.addCrystals(1, 3);
    offer.popUp->ingredientAmount = offer.addChest(2, 3, "ingredient-chest", 2);
}

void SuperEnergyOfferPopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<SuperEnergyOfferPopUp> offer(root,
        {.pitch = _("Enough energy to clear a whole forest!"),
            .heap = OfferHeap::SuperEnergy,
            .color = 0x6a58d8,
            .floor = 0x58d8c0,
            .mainHero = HeroType::Farmer,
            .secondHero = HeroType::HawaiianGirl,
            .isInstant = true});
    // A single tile, hence index 0 of 1. Both worlds share its label, and only the icon differs.
    offer.popUp->energyAmount = offer.addEnergy(0, 1);
}

void BonusWorkerOfferPopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<BonusWorkerOfferPopUp> offer(root,
        {.pitch = _("Each bonus worker saves you an hour of building!"),
            .heap = OfferHeap::BonusWorker,
            .color = 0x3aa860,
            .floor = 0xf0c070,
            .isInstant = true});
    // The tile always shows level 4 of the item.
    offer.popUp->bonusWorkerAmount = offer.addItem(0, 1, "bonus-worker", 4);
}

// Has no heroes but is a timed offer, so it still gets the countdown.
void CrownSalePopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<CrownSalePopUp> offer(root,
        {.pitch = _("A crown takes the place of any third item in a merge!"),
            .heap = OfferHeap::Crowns,
            .color = SaleArt::purple,
            .floor = 0xffcc40});
    offer.popUp->crownAmount = offer.addItem(0, 1, "tape-item", 3);
}

// The item also stands on the stage's cushion.
void SpecialMergeOfferPopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<SpecialMergeOfferPopUp> offer(root,
        {.pitch = _("Get two more of these, and merge them right away!"),
            .heap = OfferHeap::SpecialMerge,
            .color = 0xd85090,
            .floor = 0xffd890,
            .isInstant = true});
    // Works on a copy, as the frame is constant and taking strips changes the Place. The first
    // call drops 90 from the top, and the next strip of 320 holds a centred square for the item.
    Place stage = offer.frame.stage;
    stage.top(90);
    offer.popUp->itemSptite = ItemViewers::addTo(stage.top(320).middle(320, 320));
    const SaleFrame::Tile items = offer.frame.addTile(0, 2);
    // The item is known only when a merge starts the offer, so both spots get a viewer to be
    // filled later instead of a fixed picture.
    offer.popUp->itemInTile = ItemViewers::addTo(items.picture);
    offer.popUp->itemAmount = items.amount;
    offer.popUp->crystalAmount = offer.addCrystals(1, 2);
    offer.popUp->discountAmount = SaleSticker::addTo(offer.frame.sticker(), _("off"))->discountLabel;
}

void WorkerRushPopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<WorkerRushPopUp> offer(root,
        {.pitch = _("All hands are busy? Call in some help!"),
            .heap = OfferHeap::WorkerRush,
            .color = 0xe86838,
            .floor = 0xffd860,
            .mainHero = HeroType::Builder,
            .secondHero = HeroType::Builder});
    WorkerRushPopUp& popUp = *offer.popUp;
    popUp.bonusWorkerAmount = offer.addItem(0, 3, "bonus-worker", 4);
    popUp.crownAmount = offer.addItem(1, 3, "tape-item", 3);
    popUp.crystalAmount = offer.addCrystals(2, 3);
    // The same arrangement as in HeroBoostPopUp, with the state type of this pop-up: the crystals
    // are last, and the workers and crowns close up without them.
    popUp.itemsState = offer.addItemsState<WorkerRushSalePopUpState>(
        {popUp.bonusWorkerAmount, popUp.crownAmount, popUp.crystalAmount});
}

void HappyWeekendPopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<HappyWeekendPopUp> offer(root,
        {.title = _("Happy Weekend"),
            .pitch = _("A little of everything, for a weekend on the island!"),
            .heap = OfferHeap::HappyWeekend,
            .color = 0x38a8e8,
            .floor = 0xff98b8,
            .mainHero = HeroType::Mayor,
            .secondHero = HeroType::Tourist});
    offer.popUp->energyAmount = offer.addEnergy(0, 3);
    offer.popUp->crystalAmount = offer.addCrystals(1, 3);
    // Banknotes have no helper of their own, so the tile is taken from the frame directly.
    offer.popUp->banknotesAmount = offer.frame.addTile(2, 3, ShopArt::banknotes(0)).amount;
    // The sticker's discount label is kept for the pop-up to fill, since the discount is not known
    // at layout time.
    offer.popUp->discountAmount = SaleSticker::addTo(offer.frame.sticker(), "")->discountLabel;
}

void WeekendTournamentOfferPopUp::layOut(Ref<SceneObject> root)
{
    const OfferLayout<WeekendTournamentOfferPopUp> offer(root,
        {.pitch = _("Merge without a break, and climb to the first place!"),
            .heap = OfferHeap::Tournament,
            .color = SaleArt::burgundy,
            .floor = 0xffcc40,
            .mainHero = HeroType::Police,
            .secondHero = HeroType::Surfer});
    WeekendTournamentOfferPopUp& popUp = *offer.popUp;
    popUp.crystalAmount = offer.addCrystals(0, 3);
    // One picture serves both worlds here, so the energy icons of the base class stay empty and
    // initHero passes over them.
    popUp.energyAmount = offer.frame.addTile(1, 3, Icons::of(Icon::UnlimitedEnergy)).amount;
    // Crown and worker share the third tile and its label. Both pictures are placed in it, and
    // initContents leaves just one of them active, depending on the helper that is sold.
    const SaleFrame::Tile helper = offer.frame.addTile(2, 3);
    popUp.crownOrWorkerAmount = helper.amount;
    popUp.crownImage = helper.picture.picture(pictureOfItem("tape-item", 3))->object();
    popUp.bonusWorkerImage = helper.picture.picture(pictureOfItem("bonus-worker", 4))->object();
}

}
