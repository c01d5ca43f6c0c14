#pragma once

#include "engine/ui/button.h"
#include "engine/ui/progress_bar.h"

namespace quarrytide {

// How far a loading is, and something to read meanwhile.
class LoadingBar : public Component {
public:
    static constexpr int ONE_TEXT_PIECE_SECONDS_DURATION = 1;

    // Set by the scene's layout.
    Ref<Label> percentsLabel;
    Ref<ProgressBar> loadingLine;
    Ref<Label> textsLabel;

    void updatePercents(float percents);
    void updateText(); // another tip, once there are translations
    void tryUpdateText(); // every second

    void created() override;
    void enabled() override;
    void disabled() override;
    void everyFrame() override;

private:
    int secondsFromLastUpdate = 0;
    float target = 0; // what the bar moves to
};

}
