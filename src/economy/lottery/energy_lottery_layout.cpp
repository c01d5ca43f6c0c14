/*
 * Builds the lottery pop-up's objects in code and stores them in the fields that the pop-up and
 * its cells use later. layOut() makes the frame, a content panel with a rewards panel inside it,
 * and one cell for each gift. Each cell stacks a wrapped gift, the won energy and the confetti in
 * the same area. Which face shows isn't settled here: the pop-up's init() passes on to the cells,
 * and they choose by the stored claims.
 */
#include "economy/lottery/energy_lottery_manager.h"
#include "economy/lottery/energy_lottery_pop_up.h"
#include "economy/lottery/lottery_prize_widget.h"
#include "economy/rewards/currency_prize_viewer.h"
#include "engine/ui/panel.h"
#include "engine/ui/particles.h"
#include "shell/layouts/motion.h"
#include "shell/layouts/pop_up_frame.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"

namespace quarrytide {

namespace {
constexpr auto onTicket = CandyLabel::LabelColor::SceneLabelColor;
// Indexed by the cell. If REWARDS_AMOUNT grows without new colours here, the array still compiles
// and the added entries are zero.
constexpr unsigned ticketColors[EnergyLotteryManager::REWARDS_AMOUNT] = {
    0x58c0f0, 0x8cd850, 0xffcc40, 0xc090f4, 0x48d8c8};

// The whole ticket is the button.
Ref<GGButton> addWrappedGift(const Place& cell, int index)
{
    const auto ticket = cell.picture(StockArt::button(ticketColors[index]));
    ticket->object()->setName("Gift");
    ticket->object()->addComponent<Button>();
    const auto button = ticket->object()->addComponent<GGButton>();
    button->onClickSound = "SoundButtonClick";

    Place face = Place::within(ticket).inset(16, 28);
    face.bottom(76).label("?", {.size = 68, .color = onTicket});
    face.middle(210, 210).picture(StockArt::glow());
    const auto gift = face.middle(176, 176).picture(Icons::of(Icon::Gift));
    // The value rises by 0.2 from cell to cell: 2 for the first gift, 2.8 for the fifth.
    gift->object()->addComponent<Floating>()->every = 2 + 0.2f * static_cast<float>(index); // They sway out of step.
    return button;
}

// Builds the face for a claimed cell. The amount isn't known yet, so the viewer only gets its
// label and icon here, and the cell hands it the amount through init() later.
Ref<CurrencyPrizeViewer> addWonEnergy(const Place& cell)
{
    const auto hollow = cell.picture(StockArt::inset(0xf0d8a8));
    hollow->object()->setName("Won");
    const auto prize = hollow->object()->addComponent<CurrencyPrizeViewer>();

    Place face = Place::within(hollow).inset(16, 24);
    prize->label = face.bottom(80).label("", {.size = 64, .color = onTicket});
    face.middle(220, 220).picture(StockArt::glow(0xfff0a0));
    prize->icon = face.middle(170, 170).picture(Icons::of(Icon::Energy));
    return prize;
}

Ref<Particles> addConfetti(const Place& cell)
{
    const auto confetti = cell.middle(80, 80).widget<Particles>("Confetti");
    confetti->picture = HudArt::sparkle();
    // The burst has to wait for the claim: LotteryPrizeWidget::claimReward() calls play().
    confetti->playsAtStart = false;
    confetti->burst = 28;
    confetti->perSecond = 0;
    confetti->size = 60;
    confetti->speed = 340;
    confetti->gravity = 260;
    confetti->depth = 1;
    return confetti;
}

Ref<LotteryPrizeWidget> addLotteryCell(const Place& place, int index)
{
    const auto root = place.widget<Widget>("Cell" + std::to_string(index));
    const Place inside = Place::within(root);
    const auto cell = root->object()->addComponent<LotteryPrizeWidget>();
    cell->widgetButton = addWrappedGift(inside, index);
    cell->prizeViewer = addWonEnergy(inside);
    cell->particlesHolder = addConfetti(inside);
    cell->widgetLayout = root->object()->addComponent<StateLayout>();
    // Both faces occupy the same area, so each state names the one that belongs to it. A face
    // missing from this list would not follow setState().
    cell->widgetLayout->add(LotteryPrizeWidget::WidgetLayout::ReadyToClaim, {cell->widgetButton});
    cell->widgetLayout->add(LotteryPrizeWidget::WidgetLayout::Claimed, {cell->prizeViewer});
    return cell;
}

// Puts a new object with a panel of its own at the given place and returns an area of the same
// size inside it. The panel goes out through the reference, because the pop-up's init() sets its
// depth.
Place onOwnPanel(const Place& place, const std::string& name, Ref<Panel>& panel)
{
    const auto object = place.object(name);
    panel = object->addComponent<Panel>();
    return Place(object, {}).middle(place.area.width, place.area.height);
}
}

void EnergyLotteryPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {1320, 680}, "", Palette::violet);
    const auto popUp = root->addComponent<EnergyLotteryPopUp>();

    Place content = onOwnPanel(frame.inside, "Content", popUp->contentPanel);
    content.top(84, 14).label(
        _("Pick a gift and win up to 100 energy!"), {.size = 44, .color = CandyLabel::LabelColor::PopUpHighlightColor});
    content.bottom(60, 22).label(_("Come back every few hours for another pick."), {.size = 32});

    const Place cells = onOwnPanel(content, "Rewards", popUp->rewardsPanel);
    constexpr int count = EnergyLotteryManager::REWARDS_AMOUNT;
    // The order matters: a cell's position in prizeWidgets becomes its id, and stored claims refer
    // to that id. Building the cells in another order would show today's earlier prizes in the
    // wrong places.
    for (int index = 0; index < count; ++index)
        popUp->prizeWidgets.push_back(addLotteryCell(cells.column(index, count, 18), index));
}

}
