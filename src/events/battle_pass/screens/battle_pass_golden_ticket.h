#pragma once

#include "engine/scene/template.h"
#include "shell/scenes/answering_pop_up.h"

namespace quarrytide {

class BattlePassManager;
class CandyButton;
class CandyLabel;
class ScrollView;
class Table;
class UTweenable;
class UTweenManager;
struct TransactionBenefit;

// Shows what the royal track holds, and offers it. The purchase itself is up to whoever has opened the pop-up.
class BattlePassGoldenTicket : public AnsweringPopUp<bool> {
public:
    static constexpr auto SCENE = "GoldenTicketInfo";
    static void layOut(Ref<SceneObject> root);

    // True when the player wants the ticket. As a last chance, the offer comes back until the player confirms leaving.
    static Task<bool> createPopUp(Ref<GameScene> scene, Ref<BattlePassManager> manager, bool lastChance);

    // Set by the layout.
    Ref<Table> table;
    Ref<ScrollView> scrollView;
    Template rewardItem; // It holds a RequiredItem.
    Ref<CandyButton> buyButton;
    Ref<CandyLabel> ownedLabel; // It takes the button's place once the ticket is bought.
    Ref<UTweenManager> tween;
    Ref<UTweenable> scrollNode;

    void onPopUpFullyVisible() override;

private:
    void init(const BattlePassManager& manager);
    void addRow(const TransactionBenefit& reward);

    float initialScrollX = 0;
};

}
