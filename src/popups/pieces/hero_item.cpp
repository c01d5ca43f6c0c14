/*
 * Makes the hero buttons of the strip from one template, either filled with a picture, a state and
 * a callback, or reduced to an empty slot.
 */
#include "popups/pieces/hero_item.h"

#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

Ref<HeroItem> HeroItem::instantiateHeroItem(
    const Ref<SceneObject>& parent, Own<Picture> icon, OrderStatus heroLayout, std::function<void()> callback)
{
    const auto item = Template(TEMPLATE).instantiate<HeroItem>(parent);
    item->sprite->picture = std::move(icon);
    item->layout->setState(heroLayout);
    if (callback) item->button->signalOnClick.AddListener(item, std::move(callback));
    return item;
}

void HeroItem::instantiateHeroItemHidden(const Ref<SceneObject>& parent)
{
    const auto item = Template(TEMPLATE).instantiate<HeroItem>(parent);
    // The button's window also holds the status marks, so they disappear with it, while the slot's
    // picture on the root stays.
    item->heroSprite->setActive(false);
    item->characterWindow->setActive(false);
}

}
