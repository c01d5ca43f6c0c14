/*
 * Passes a toast's text and picture to its child widgets, and arranges the toast anew whenever the
 * text is set.
 */
#include "world/feedback/toast_widget.h"

#include "engine/ui/sprite.h"
#include "shell/widgets/candy_label.h"

namespace quarrytide {

void ToastWidget::setMessage(const std::string& text)
{
    label->setText(text);
    arrange();
}

void ToastWidget::setSprite(const Own<Picture>& picture)
{
    sprite->picture = picture;
}

void ToastWidget::setLocalPosition(Vector3 position)
{
    object()->setLocalPosition(position);
}

}
