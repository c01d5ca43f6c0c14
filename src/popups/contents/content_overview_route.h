#pragma once

#include "engine/core/task.h"

#include <functional>

namespace quarrytide {

class CellContentRenderer;
class ContentOverviewPopUp;
class MergeGameRunner;
struct MergeCell;
struct MergeCellContent;

// The flow of a producer that the player has tapped: it shows what the producer may give, and has it produce when the
// player agrees. It ends once, on every way out, with true when the producer has produced.
class ContentOverviewRoute : public Object {
public:
    using EndCallback = std::function<void(bool)>;

    ContentOverviewRoute(Ref<MergeGameRunner> gameRunner, Ref<CellContentRenderer> referencedRenderer);

protected:
    using PopUpRef = Ref<ContentOverviewPopUp>;
    struct Texts {
        std::string title, question, button;
    };

    Task<bool> showPopUp(Texts texts);
    virtual void initButtons(PopUpRef popUp) { } // Wires what the pop-up has beside its main button.
    virtual void initInnerPart(PopUpRef popUp) = 0;
    // Follows a production, while the pop-up is still open. The cell may hold something else by now.
    virtual Task<> onProduced(PopUpRef popUp, Own<MergeCell> cell) = 0;

    const Ref<MergeGameRunner> gameRunner;
    const Own<MergeCellContent> content; // The producer, or none when its view showed nothing.

private:
    void onPopUpOpened(PopUpRef popUp);
    Task<> endAfter(Task<bool> shown);
    Task<> produce(PopUpRef popUp);

    Completion<bool> ended;
    bool hasProduced = false;
};

}
