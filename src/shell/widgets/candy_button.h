#pragma once

#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

// A button with a caption, or with an amount of coins or crystals beside their icon. The layout's caption holds until
// code sets another one; an amount that is set before the button has started is shown from its start on.
//
// A price takes no click before the player has had time to see it, and neither does any other button that must be seen:
// his second click would often press what has just come under his pointer.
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

    Style buttonStyle = Style::TitleOnly;
    std::string labelText = "Label"; // The caption that the layout gave the button.
    bool translateLabel = false;
    Own<Font> boldFont; // Without a font, the game's standard font is used.
    bool mustBeSeen = false; // Set where a click can't be taken back. A price must be seen in any case.

    Ref<Sprite> background, leftIconPlace, rightIconPlace;
    Ref<Label> label;
    Ref<Label> rightLabel; // the amount beside the icon

    std::string buttonText() const { return isCoinsOnMainLabel() || !label ? "" : label->text; }
    void setButtonText(const std::string& text); // Shows the text as it is. Translate it first.
    void setCoinsQuantity(int amount);

    bool isCoinsOnMainLabel() const { return buttonStyle == Style::CoinsOnly || buttonStyle == Style::CrystalsOnly; }
    bool fontChangeBoldCheck() const
    {
        return isCoinsOnMainLabel() || buttonStyle == Style::TitleWithCoins || buttonStyle == Style::TitleOnlyBold
            || buttonStyle == Style::TitleWithWatchVideo;
    }

    // True when the button needn't be seen, or when it has stood where it is on the screen for half a second. A list
    // may carry it along while the player scrolls.
    bool isSeen();
    void treatAsNew(); // From now on, the button counts as having just come.

    void prepareLabel();
    void enabled() override;
    void start() override;
    void everyFrame() override { noticeMove(); }

private:
    bool hasPrice() const { return lastLabelCoins > 0; }
    bool takesHastyClicks() const { return !mustBeSeen && !hasPrice(); }
    bool takesClick() override;
    bool isSeenAt(double gameSeconds);
    void noticeMove();

    void setFont(const Own<Font>& font);
    void drawCoins(int amount);
    void alignCoinsIcon();

    bool labelTextFromScript = false;
    int lastLabelCoins = -100; // The amount on display, or -100 before the first one.
    bool isStarted = false;
    int cointToDraw = -1; // An amount that was set before start(), or -1.
    bool originalIconSaved = false;
    float savedIconAbsolute = -1;
    Vector3 savedIconPosition;
    Vector2 seenPlace;
    double seenSince = 0; // On the game's clock.
};

}
