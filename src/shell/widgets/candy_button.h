#pragma once

#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

// A button with a caption, or with an amount of coins or crystals beside their icon. The layout's caption holds until
// code sets another one; an amount that is set before the button has started is shown from its start on.
class CandyButton : public GGButton {
public:
    enum class Style {
        TitleOnly = 1,
        TitleWithCoins = 2,
        CoinsOnly = 3,
        CrystalsOnly = 4,
        TitleWithLeftIcon = 5,
        SocialButton = 6,
        Custom = 7,
        TitleWithStars = 8,
        TitleWithWatchVideo = 9,
        TitleOnlyBold = 10,
        TitleWithWatchVideoMainFont = 11
    };
    enum class Background { PrimaryColor, SecondaryColor, SocialColor, ThirdColor, Custom, DisabledColor };
    struct ButtonSize {
        Slices backgroundBorder;
        int targetHeight = 100;
        Vector2 titleAnchorsRelative{0, 1}; // of the caption's upper and lower edge
    };
    static const ButtonSize defaultSize;

    Style buttonStyle = Style::TitleOnly;
    Background backgroundStyle = Background::PrimaryColor;
    std::string labelText = "Label"; // the layout's caption
    bool translateLabel = false;
    Own<Font> boldFont, mainFont; // none: the game's own
    int labelMaxFontSize = 50;

    Ref<Sprite> background, leftIconPlace, rightIconPlace;
    Ref<Label> label;
    Ref<Label> rightLabel; // the amount beside the icon
    CandyLabel::LabelColor rightLabelColor = CandyLabel::LabelColor::CandyLabelCoins;

    std::string buttonText() const { return isCoinsOnMainLabel() || !label ? "" : label->text; }
    void setButtonText(const std::string& text); // as it stands, never translated
    void setCoinsQuantity(int amount);

    bool isCoinsOnMainLabel() const { return buttonStyle == Style::CoinsOnly || buttonStyle == Style::CrystalsOnly; }
    bool isVideoButton() const { return buttonStyle == Style::TitleWithWatchVideo; }
    bool isTitleWithCoinsButton() const { return buttonStyle == Style::TitleWithCoins; }
    bool isTitleOnlyBoldButton() const { return buttonStyle == Style::TitleOnlyBold; }
    bool fontChangeBoldCheck() const
    {
        return isCoinsOnMainLabel() || isTitleWithCoinsButton() || isVideoButton() || isTitleOnlyBoldButton();
    }

    void prepareLabel();
    void enabled() override { prepareLabel(); }
    void start() override;

private:
    void setFont(const Own<Font>& font);
    void drawCoins(int amount);
    void alignCoinsIcon();

    bool labelTextFromScript = false;
    int lastLabelCoins = -100; // none shown yet
    bool isStarted = false;
    int cointToDraw = -1; // waits for the start
    bool originalIconSaved = false;
    float savedIconAbsolute = -1;
    Vector3 savedIconPosition;
};

}
