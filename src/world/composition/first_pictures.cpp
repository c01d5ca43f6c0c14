/*
 * Starts painting jobs for HUD icons and for the items in view, so that their pictures are
 * rendered by the workers ahead of use. For items, the board's cells are first reduced to the
 * distinct kinds whose frames overlap the view, and each kind then gets a job. Without an open
 * window no job is started.
 */
#include "world/composition/first_pictures.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/log.h"
#include "engine/core/main_thread.h"
#include "engine/draw/picture.h"
#include "engine/draw/window.h"
#include "world/art/hud/icons.h"
#include "world/art/island/ground_math.h"
#include "world/art/items/item_frame.h"
#include "world/art/items/item_pictures.h"

#include <algorithm>
#include <vector>

namespace quarrytide {

namespace {
constexpr Icon hudIcons[] = {Icon::Banknotes, Icon::Crystals, Icon::Energy, Icon::UnlimitedEnergy, Icon::Population,
    Icon::Worker, Icon::BattlePassPoint, Icon::Orders, Icon::Market, Icon::Travel, Icon::Discoveries, Icon::Objectives,
    Icon::PiggyBank, Icon::Tournament, Icon::Wheel, Icon::RemoveTool, Icon::Settings, Icon::Locked};

// A model's picture keeps what its first painting has rendered, however small that painting is.
struct RenderJob final : Job {
    explicit RenderJob(Own<Picture> picture)
        : picture(std::move(picture))
    {
    }
    void work() override
    {
        try {
            picture->pixels(1, 1);
        } catch (...) {
            // A failed painting is logged and ends within its own job.
            logException(std::current_exception());
        }
    }
    // Nothing is left to do here, as the result stays in the picture itself.
    void finish() override { }

    Own<Picture> picture;
};

Rect worldFrameOf(const MergeItem& item, MergePoint cell)
{
    const ItemFrame frame = ItemFrame::of(item.size);
    // The foot is the item's far corner on the board: a 2 by 3 item at cell (4, 6) has it at (6,
    // 9). frame.origin is where that foot lies within the picture, so subtracting it gives the
    // picture's corner.
    const Vector2 foot = worldOfBoard(Vector2(cell) + Vector2(item.size.width, item.size.height));
    const Vector2 corner = foot - frame.origin * worldPerPictureUnit, size = frame.size * worldPerPictureUnit;
    return {corner.x, corner.y, size.x, size.y};
}

using IsWanted = bool (*)(const Own<MergeCellContent>& content);

// isWanted is called only for contents that have an item.
std::vector<const MergeItem*> itemKindsIn(const Rect& view, const MergeGameRunner& runner, IsWanted isWanted)
{
    std::vector<const MergeItem*> kinds;
    for (const auto& [point, cell] : runner.table->cells) {
        if (!cell->_content || !cell->_content->item || !isWanted(cell->_content)) continue;
        if (runner.tableController->mergeRules()->isIgnoredPoint(point)) continue;
        const MergeItem& item = *cell->_content->item;
        // Kinds are compared by address, so ten cells that share one MergeItem lead to a single
        // job.
        if (overlap(view, worldFrameOf(item, point)) && std::ranges::count(kinds, &item) == 0) kinds.push_back(&item);
    }
    return kinds;
}
}

void FirstPictures::renderHudIcons()
{
    if (!Window::isOpen()) return;
    for (const Icon icon : hudIcons) Workers::startPainting(std::make_unique<RenderJob>(Icons::of(icon)));
}

// The large items go first, so that no worker is left alone with one of them at the end.
void FirstPictures::renderItemsIn(const Rect& view, const MergeGameRunner& runner)
{
    if (!Window::isOpen()) return;
    auto kinds = itemKindsIn(view, runner, [](const Own<MergeCellContent>&) { return true; });
    // Stable, so the board's order remains within both groups: small a, large B, small c, large D
    // become B, D, a, c.
    std::ranges::stable_partition(kinds, &MergeItem::multiCell);
    for (const MergeItem* item : kinds)
        Workers::startPainting(std::make_unique<RenderJob>(ItemPictures::onBoard(*item)));
    // A building not yet constructed was also among the kinds above, so it gets two jobs, one for
    // its board picture and one for its site.
    for (const MergeItem* building : itemKindsIn(view, runner, &MergeRules::isBuildingNotConstructed))
        Workers::startPainting(std::make_unique<RenderJob>(ItemPictures::site(*building)));
}

}
