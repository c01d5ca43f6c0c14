/*
 * Keeps the fixed table that ties each kind of battle pass to its id, colour, pictures and
 * explanation. The button templates and the how-to-play pop-up both loop over it.
 */
#include "events/battle_pass/screens/battle_pass_theme.h"

#include "data/translations/lazy_translation.h"
#include "engine/ui/stock_art.h"
#include "world/art/hud/battle_pass_art.h"

namespace quarrytide {

std::span<const BattlePassTheme> BattlePassTheme::all()
{
    using Art = BattlePassArt;
    // The array is static, so the span stays valid and callers may keep references to its entries,
    // as the button's template builders do. The pictures are stored as functions and made on each
    // call.
    static constexpr BattlePassTheme themes[] = {
        {BattlePassType::WorkerBP, "battle-pass-workers", Palette::blue, &Art::workersEmblem, &Art::workersPoster,
            _("Finish buildings and restock mines. The longer the job, the more points!")},
        {BattlePassType::OrdersBP, "battle-pass-orders", Palette::green, &Art::ordersEmblem, &Art::ordersPoster,
            _("Complete the heroes' orders. The longer they take, the more points!")},
        {BattlePassType::ChestBP, "battle-pass-chest", 0x2fb8c8, &Art::chestEmblem, &Art::chestPoster,
            _("Merge and open chests for points. Ingredient chests don't count.")},
        {BattlePassType::MergeBP, "battle-pass-merge", Palette::red, &Art::mergeEmblem, &Art::mergePoster,
            _("Merge anything to earn points. Merging five at once earns double!")},
    };
    return themes;
}

}
