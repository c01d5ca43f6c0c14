#pragma once

#include "engine/ui/label.h"

namespace quarrytide {

// A text of the game. The one that the layout gave it is shown, translated where the layout says so, until code sets
// another one, which stays.
class CandyLabel : public Component {
public:
    enum class LabelColor {
        PopUpLabelColor = 0,
        SceneLabelColor = 1,
        PopUpHighlightColor = 2,
        PopUpLightColor = 3,
        CoinsPopUpColorHelper = 4,
        CoinsPopUpColor = 5,
        ColorWin = 6,
        ColorLose = 7,
        ScorePanelColor = 100,
        ScorePanel_ScoreColor = 101,
        OpenLevelLight = 150,
        OpenLevelDark = 151,
        OpenLevelMeLight = 152,
        OpeneLevelMeDark = 153,
        CandyLabelCoins = 160,
        CandyLabelStars = 170,
        Dialog_HeroName = 301,
        Dialog_Text = 302,
        Dialog_Skip = 303,
        PlayButtonColor = 400,
        RightPanelColor = 450,
        BlueColor = 500,
        TaskProgressColor = 550,
        DarkBrownColor = 575,
        CrystalColor = 600,
        EditNameLabel = 625,
        CustomColor = 10000
    };

    LabelColor labelColor = LabelColor::PopUpLabelColor;
    std::string labelText = "Label"; // The text that the layout gave the label.
    bool translateLabel = false;
    Ref<Label> label; // It defaults to the label on the same object.

    std::string text() const { return uilabel() ? uilabel()->text : ""; }
    void setText(const std::string& text);
    const std::string& getLabelText() const { return labelText; }
    Ref<Label> uilabel() const { return label ? label : object()->component<Label>(); }

    void setColor(const Color& color);
    void setEffectColor(const Color& color); // Sets the colour of the outline.
    void wear(LabelColor preset); // Applies the preset's colours and outline.

    void prepareLabel();
    void created() override { prepareLabel(); }

private:
    bool _has_assigned = false;
};

// What a preset looks like. Text on dark or coloured ground has an edge, text on paper has none.
struct LabelLook {
    Color text;
    Color outline;
    static LabelLook of(CandyLabel::LabelColor preset);
};

}
