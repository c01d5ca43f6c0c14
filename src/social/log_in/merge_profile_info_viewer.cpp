/*
 * Fills a profile's card and passes a click on its button on, together with the profile shown.
 */
#include "social/log_in/merge_profile_info_viewer.h"

#include "shell/widgets/candy_button.h"

namespace quarrytide {

void MergeProfileInfoViewer::init(const MergeProfileDiff& diff)
{
    labelLevels->setText(std::to_string(diff.level));
    labelCoins->setText(std::to_string(diff.coins));
    labelCrystals->setText(std::to_string(diff.crystals));
    // The lambda holds its own copy, since the reference is only good during this call.
    buttonLoad->signalOnClick.AddListener(this, [this, diff] { signalOnLoadClick.Invoke(diff); });
}

}
