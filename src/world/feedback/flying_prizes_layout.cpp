/*
 * Registers a template for each icon and draws the clips of flying rewards as key frames.
 * addTemplates stores a builder under the name that pieceName makes, and of() answers with the
 * same name, which is all that ties the two together. The builder gives a piece its clip player,
 * tween node, flight clip and landing sound.
 */
#include "engine/core/enum_name.h"
#include "engine/ui/stock_art.h"
#include "shell/widgets/consumable_auto_update.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/feedback/flying_prizes.h"

namespace quarrytide {

namespace {
constexpr int pieceSize = 100;
constexpr int pieceDepth = 1000; // Above everything else in the counter's panel.
constexpr float clipLength = 0.8f; // A little longer than a flight, so that the loop never shows its seam.

std::string pieceName(Icon icon)
{
    return "FlyingPrize" + enumName(icon);
}

// A glint that lights up at one point of the icon and goes out again.
Clip::Layer glint(float time, Vector2 position)
{
    // The glint lasts 0.3 s from its start and is brightest after 0.12 s. One that starts at 0.3
    // peaks at 0.42 and is gone at 0.6, well within the 0.8 s of the flight clip.
    return {HudArt::sparkle(),
        {
            {.time = time, .position = position, .scale = 0},
            {.time = time + 0.12f, .position = position, .scale = 0.55f, .turned = 45},
            {.time = time + 0.3f, .position = position, .scale = 0, .turned = 90},
        }};
}

void layOutPiece(Ref<SceneObject> root, Icon icon)
{
    const auto player = root->addComponent<ClipPlayer>();
    player->setSize(pieceSize, pieceSize);
    player->depth = pieceDepth;

    const auto piece = root->addComponent<ConsumablePrizeFlyingPiece>();
    piece->_tweenNode = root->addComponent<UTweenable>();
    piece->animationViewer = player;
    piece->animationClip = FlyingPrizes::flightClip(icon);
    piece->sound = "SoundPrizeLanding";
}
}

void FlyingPrizes::addTemplates()
{
    // This needs the values of Icon to run from 0 without gaps, with Count as the last.
    for (int number = 0; number < static_cast<int>(Icon::Count); ++number) {
        const auto icon = static_cast<Icon>(number);
        // The icon is captured by value, because the builder can run long after this loop has
        // ended.
        Template::add(pieceName(icon), [icon](Ref<SceneObject> root) { layOutPiece(root, icon); });
    }
}

Template FlyingPrizes::of(Icon icon)
{
    return pieceName(icon);
}

Own<const Clip> FlyingPrizes::flightClip(Icon icon)
{
    const Clip::Layer glow{StockArt::glow(0xfff0a0),
        {
            {.time = 0, .scale = 0.8f, .alpha = 0},
            {.time = 0.15f, .scale = 1.9f, .alpha = 0.8f},
            {.time = clipLength, .scale = 1.1f, .alpha = 0.3f},
        }};
    // The icon shoots past its full size to 1.2 and settles to 0.8. The last two frames have the
    // same scale, so it keeps still from 0.6 s to the end.
    const Clip::Layer body{Icons::of(icon),
        {
            {.time = 0, .scale = 0.35f},
            {.time = 0.15f, .scale = 1.2f},
            {.time = 0.38f, .scale = 1},
            {.time = 0.6f, .scale = 0.8f},
            {.time = clipLength, .scale = 0.8f},
        }};
    return make<Clip>(
        Clip{pieceName(icon), clipLength, {glow, body, glint(0.05f, {0.3f, 0.3f}), glint(0.3f, {-0.3f, -0.2f})}});
}

Own<const Clip> FlyingPrizes::twinkleClip()
{
    // The star has the same scale at both ends, so its size doesn't jump when the clip is
    // repeated.
    const Clip::Layer star{HudArt::sparkle(),
        {
            {.time = 0, .scale = 2},
            {.time = 0.25f, .scale = 3, .turned = 45},
            {.time = 0.5f, .scale = 2, .turned = 90},
        }};
    return make<Clip>(Clip{"Twinkle", 0.5f, {star}});
}

}
