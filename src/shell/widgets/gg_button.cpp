/*
 * Turns a click of the engine's button into signalOnClick, a sound and a vibration, provided that
 * takesClick() agrees. The enabled state is kept in the engine's button; without one, isEnabled()
 * is false.
 */
#include "shell/widgets/gg_button.h"

#include "shell/tools/sound_manager.h"
#include "world/feedback/merge_vibrations.h"

namespace quarrytide {

void GGButton::created()
{
    if (const auto clickable = button()) clickable->onClick.AddListener(this, &GGButton::onClick);
}

void GGButton::onClick()
{
    // A subclass can refuse here, before listeners hear of the click.
    if (!takesClick()) return;
    signalOnClick.Invoke();
    if (onClickSound) SoundManager::playEffect(onClickSound);
    MergeVibrations::playVibration(MergeVibrationType::OnButtonClick);
}

bool GGButton::isEnabled() const
{
    const auto clickable = button();
    return clickable && clickable->isEnabled();
}

void GGButton::setEnabled(bool enable)
{
    if (const auto clickable = button()) clickable->setEnabled(enable);
}

void GGButton::setBackgroundSprite(const Own<Picture>& sprite)
{
    if (const auto shown = object()->component<Sprite>()) shown->picture = sprite;
    if (const auto clickable = button()) clickable->setPicture(sprite);
}

}
