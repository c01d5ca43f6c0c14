/*
 * Shows one prize as a picture with its amount. The item and the two currencies have a picture
 * each in the same spot, so whichever setter runs also clears what the other may have left from an
 * earlier prize.
 */
#include "shop/wheel/fortune_wheel_category.h"

#include "engine/ui/sprite.h"
#include "shell/widgets/candy_label.h"
#include "shop/wheel/daily_bonus_manager.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void FortuneWheelCategory::showReward(const TransactionBenefit& reward)
{
    if (const SpritesParameters* parameters = DailyBonusManager::getSpriteForReward(reward))
        innitSprite(*parameters);
    else
        setCurrencySprite(reward);
    innitAmount(DailyBonusManager::getRewardAmount(reward));
}

void FortuneWheelCategory::innitAmount(int amount)
{
    // An amount of 15 reads "x15".
    amountLabel->setText(amount > 0 ? "x" + std::to_string(amount) : "");
}

void FortuneWheelCategory::innitSprite(const SpritesParameters& parameters)
{
    crystalSprite->setActive(false);
    coinsSprite->setActive(false);
    itemSprite->setupSpriteWithParameters(&parameters);
}

void FortuneWheelCategory::setCurrencySprite(const TransactionBenefit& reward)
{
    itemSprite->sprite->picture = nullptr;
    crystalSprite->setActive(reward.crystals > 0);
    // Crystals come first, so the two currency pictures can't show together.
    coinsSprite->setActive(reward.crystals <= 0 && reward.coins > 0);
}

}
