#pragma once

#include "popups/contents/content_overview_pop_up.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

class CellContentRenderer;
class MergeGameRunner;
struct MergeCell;
struct MergeCellContent;

// The flow of a producer that the player has tapped: it shows what the producer may give, and has it produce when the
// player agrees. It ends with true when the producer has produced.
class ContentOverviewRoute : public PopUpRoute<ContentOverviewPopUp, bool> {
public:
    using EndCallback = std::function<void(bool)>;

    ContentOverviewRoute(Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer);

protected:
    struct Texts {
        std::string title, question, button;
    };

    Task<bool> showPopUp(Texts texts);
    void initButtons() override;
    virtual void initInnerPart() = 0;
    // Follows a production, while the pop-up is still open. The cell may hold something else by now.
    virtual Task<> onProduced(Own<MergeCell> cell) = 0;

    const Ref<MergeGameRunner> gameRunner;
    const Own<MergeCellContent> content; // The producer, or none when its view showed nothing.

private:
    bool isOffered() const override;
    Task<> produce();
};

}
