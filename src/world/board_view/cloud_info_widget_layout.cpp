/*
 * Builds the sign that hangs over a fogged zone, with padlocks, a population bar, an open button
 * and an island offer below one root object. layOut calls a helper for each part, and the helpers
 * store their components in the CloudInfoWidget or return them for layOut to store. Nested state
 * layouts on the root decide what shows: cloudInfoLayout picks the kind of sign, lockedCloudLayout
 * picks grey or golden padlocks, and each padlock has a layout for its own status. The sliding
 * object has to exist before the bar and the open button are added, because both hang below it.
 */
#include "world/board_view/cloud_info_widget.h"

#include "engine/input/collider.h"
#include "engine/ui/clip.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/place.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/island/fog_art.h"
#include "world/board_view/cloud_info_lock.h"
#include "world/board_view/fog_destruction_pointer.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {
constexpr TextLook signText(float size)
{
    return {.size = size, .color = CandyLabel::LabelColor::SceneLabelColor};
}

// A part of the sign, on an object of its own that can be hidden, moved and scaled about its middle.
Place addSignPart(const Ref<SceneObject>& parent, const std::string& name, Vector2 middle, Vector2 size)
{
    const auto object = SceneObject::create(name, parent);
    object->move(middle);
    // The area is centred on the object's own origin. A size of 112 by 112 gives an area from -56
    // to 56 both ways.
    return {object, {-size.x / 2, -size.y / 2, size.x, size.y}};
}

// ---- Padlocks -----------------------------------------------------------------------------------------------------

constexpr Vector2 padlockSize{169, 208};

// What addPadlocks needs from a finished padlock: the lock to fill in and to show, the face to
// draw on, and the tick to list for the Unlocked status.
struct Padlock {
    Ref<CloudInfoLock> lock;
    Place face; // The room for the level or the hero.
    Ref<SceneObject> tick; // It shows when the condition is met.
};

Padlock addPadlock(const Ref<SceneObject>& parent, const std::string& name, bool golden)
{
    // The face, the tick and the lock component all belong to this one object, so moving or hiding
    // it takes the whole padlock along.
    const Place whole = addSignPart(parent, name, {}, padlockSize);
    whole.picture(HudArt::lock(golden));
    const Place face = addSignPart(whole.parent, "Face", {0, -17}, {112, 112});
    // With 38 to either side, the tick spans 20 to 96 across and -104 to -28 along y. It ends
    // level with the padlock, whose half height is 104, and sticks out past its side at 84.5.
    const Place tick = addSignPart(whole.parent, "Tick", {58, -66}, {76, 76});
    tick.picture(HudArt::medallion(Palette::green, StockArt::check()))->depth = 1;
    return {whole.parent->addComponent<CloudInfoLock>(), face, tick.parent};
}

// The handles of one colour. addZoneLocks copies them into the sign's grey or gold fields.
struct PadlockPair {
    Ref<StateLayout> heroLayout, levelLayout;
    Ref<CloudInfoLock> heroLock, levelLock;
};

// The level's padlock stands in the middle, and steps aside when there is one for a hero.
PadlockPair addPadlocks(const Ref<SceneObject>& root, const Ref<SceneObject>& pair, bool golden)
{
    // Two layouts act on the level's padlock: levelLayout shows or hides it, and heroLayout moves
    // it. The slot gives heroLayout an object of its own to move, so neither interferes with the
    // other.
    const auto levelSlot = SceneObject::create("LevelSlot", pair);
    const Padlock level = addPadlock(levelSlot, "LevelLock", golden);
    level.face.picture(HudArt::levelStar());
    level.lock->label = level.face.middle(70, 60).label("", signText(46));

    const Padlock hero = addPadlock(pair, "HeroLock", golden);
    hero.face.inset(4).picture(HudArt::medallion(0xcfeaff));
    hero.lock->heroIcon = hero.face.middle(92, 92).widget<Sprite>("Hero");
    hero.lock->heroIcon->object()->move({0, 8});
    // The level's slot goes to -82, so the middles are 164 apart and two padlocks of width 169
    // overlap by 5, before the parent's scale.
    hero.lock->object()->move({82, 0});

    const auto levelLayout = root->addComponent<StateLayout>(), heroLayout = root->addComponent<StateLayout>();
    levelLayout->add(LockStatus::Hide, {});
    levelLayout->add(LockStatus::Locked, {level.lock});
    levelLayout->add(LockStatus::Unlocked, {level.lock, level.tick});
    // The slot is listed for each hero status, even Hide, because the level's padlock has to stay
    // when there is none for a hero. Only its position differs.
    const StateLayoutNode alone = StateLayoutNode(levelSlot).at({}), aside = StateLayoutNode(levelSlot).at({-82, 0});
    heroLayout->add(LockStatus::Hide, {alone});
    heroLayout->add(LockStatus::Locked, {aside, hero.lock});
    heroLayout->add(LockStatus::Unlocked, {aside, hero.lock, hero.tick});
    return {heroLayout, levelLayout, hero.lock, level.lock};
}

Ref<SceneObject> addZoneLocks(CloudInfoWidget& sign)
{
    // Both colours are built in full, each with its own locks and layouts, so lockedCloudLayout
    // can swap one for the other. The returned object holds both.
    const auto root = sign.object(), locks = SceneObject::create("Locks", root);
    sign.fading.push_back(locks->addComponent<Widget>());
    locks->move({0, 10});
    // At this scale a pair of padlocks is (164 + 169) * 0.75 = 249.75 wide.
    locks->setLocalScale({0.75f, 0.75f, 1});
    const auto grey = SceneObject::create("Grey", locks), golden = SceneObject::create("Golden", locks);
    const PadlockPair greyPair = addPadlocks(root, grey, false), goldPair = addPadlocks(root, golden, true);
    sign.heroLockGreyLayout = greyPair.heroLayout;
    sign.levelLockGreyLayout = greyPair.levelLayout;
    sign.greyHeroLock = greyPair.heroLock;
    sign.greyLevelLock = greyPair.levelLock;
    sign.heroLockGoldLayout = goldPair.heroLayout;
    sign.levelLockGoldLayout = goldPair.levelLayout;
    sign.goldHeroLock = goldPair.heroLock;
    sign.goldLevelLock = goldPair.levelLock;

    sign.lockedCloudLayout = root->addComponent<StateLayout>();
    sign.lockedCloudLayout->add(LockedCloudState::None, {});
    sign.lockedCloudLayout->add(LockedCloudState::Grey, {grey});
    sign.lockedCloudLayout->add(LockedCloudState::Golden, {golden});
    return locks;
}

// ---- The bar and the buttons --------------------------------------------------------------------------------------

Ref<SceneObject> addPopulationBar(CloudInfoWidget& sign)
{
    // Scaled by 0.8, the bar is 73.6 high and reaches from -38.8 to 34.8 along y. The open button
    // starts at 96 - 56 = 40, so the two can show together without touching.
    const Place whole = addSignPart(sign.sliding, "Population", {20, -2}, {340, 92});
    sign.fading.push_back(whole.parent->addComponent<Widget>());
    whole.parent->setLocalScale({0.8f, 0.8f, 1});
    whole.picture(HudArt::counter());
    const Place groove = addSignPart(whole.parent, "Groove", {0, 5}, {296, 50});
    groove.picture(StockArt::inset());
    sign.populationProgressBar = whole.parent->addComponent<ProgressBar>();
    sign.populationProgressBar->foreground = groove.picture(StockArt::barFill());
    sign.progressbarNode = whole.parent->addComponent<UTweenable>();

    // A copy, so that making room at the left for the text leaves the groove's own area as it is.
    // The icon spans -218 to -94 and covers the first 54 units of the groove, which starts at
    // -148.
    Place text = groove;
    text.left(34);
    sign.populationProgressLabel = text.label("", signText(40))->uilabel();
    sign.populationProgressIcon = addSignPart(whole.parent, "Icon", {-156, 12}, {124, 124}).widget<Sprite>("Picture");
    return whole.parent;
}

// The board's input finds the button by its collider, so it has no listener of its own.
Ref<FogDestructionPointer> addZoneButton(const Place& place)
{
    const auto pointer = place.parent->addComponent<FogDestructionPointer>();
    pointer->tweenNode = place.parent->addComponent<UTweenable>();
    // Only the size is set. That fits because addSignPart centres the area on the object.
    place.parent->addComponent<BoxCollider>()->size = {place.area.width, place.area.height};
    return pointer;
}

Ref<FogDestructionPointer> addOpenButton(CloudInfoWidget& sign)
{
    // The collider goes on this outer object and the beckoning on the face below it, so the face
    // can move without shifting the area that takes touches. That area is 10 units wider than the
    // face on each side, and 6 units higher above and below.
    const Place button = addSignPart(sign.sliding, "OpenButton", {20, 96}, {260, 112});
    sign.fading.push_back(button.parent->addComponent<Widget>());
    Place face = addSignPart(button.parent, "Face", {}, {240, 100});
    face.parent->addComponent<Beckoning>()->every = 1.8f;
    face.picture(StockArt::button(Palette::green));
    face.bottom(17);
    face.inset(24, 6).label(_("Open"), signText(48));
    return addZoneButton(button);
}

// A bubble with a treasure and a button in the colour of what the island costs.
Ref<FogDestructionPointer> addIslandOffer(const Ref<SceneObject>& root)
{
    const auto anchor = SceneObject::create("IslandAnchor", root);
    anchor->move({-90, 190}); // Where the lesson about the islands looks, there is little room on its right.
    const Place bubble = addSignPart(anchor, "IslandOffer", {}, {390, 180});
    bubble.picture(HudArt::bubble());
    addSignPart(bubble.parent, "Treasure", {-116, 22}, {124, 124}).picture(Icons::of(Icon::Chest));

    const Place tag = addSignPart(bubble.parent, "Tag", {60, 12}, {220, 96});
    const auto body = tag.picture(StockArt::button(Palette::orange));
    Place caption = tag;
    caption.bottom(15);
    caption.inset(20, 6).label(_("Unlock"), signText(44));

    // The whole bubble takes the touch, not just the tag that looks like a button.
    const auto pointer = addZoneButton(bubble);
    // Tweens on this node carry the tag with its caption, while those on tweenNode carry the
    // entire bubble.
    pointer->labelRoot = tag.parent->addComponent<UTweenable>();
    pointer->pointerStyle = root->addComponent<StateLayout>();
    using Style = FogDestructionPointer::ExtraIslandPointerStyle;
    pointer->pointerStyle->add(Style::Crystals, {StateLayoutNode(body).with(StockArt::button(Palette::blue))});
    // Reads the orange picture that the body was made with. This has to happen before a style is
    // applied, or it could pick up the blue one.
    pointer->pointerStyle->add(Style::RealMoney, {StateLayoutNode(body).with(body->picture)});
    return pointer;
}
}

void CloudInfoWidget::layOut(Ref<SceneObject> root)
{
    const auto sign = root->addComponent<CloudInfoWidget>();
    root->addComponent<Widget>(); // With it, the sign counts in the units of the items' pictures.
    sign->isoTransform = root->addComponent<IsoTransform>();
    sign->tween = root->addComponent<UTweenManager>();
    sign->fogAnimation = SceneObject::create("Lifting", root)->addComponent<ClipPlayer>();
    // The same size as the sprite of each cloud.
    sign->fogAnimation->setSize(FogArt::width, FogArt::height);

    sign->sliding = SceneObject::create("Sliding", root);
    const auto locks = addZoneLocks(*sign), bar = addPopulationBar(*sign);
    sign->fogDestructionPointer = addOpenButton(*sign);
    sign->extraIslandPointer = addIslandOffer(root);

    sign->cloudInfoLayout = root->addComponent<StateLayout>();
    sign->cloudInfoLayout->add(CloudInfoState::None, {});
    sign->cloudInfoLayout->add(CloudInfoState::Locks, {locks});
    sign->cloudInfoLayout->add(CloudInfoState::Population, {bar});
    // The bar stays in view with the button, so this state lists both.
    sign->cloudInfoLayout->add(CloudInfoState::OpenButton, {bar, sign->fogDestructionPointer});
    sign->cloudInfoLayout->add(CloudInfoState::UnlockExtraIsland, {sign->extraIslandPointer});
    // Comes last, when the parts exist and are listed. None has an empty list, so the sign starts
    // out blank.
    sign->cloudInfoLayout->setState(CloudInfoState::None);
}

}
