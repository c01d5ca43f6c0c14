/*
 * Fills a button with its caption or price and decides whether the player has had time to see it.
 * Texts set by script take precedence over the prepared caption, and a price waits for start()
 * before it is drawn. seenSince restarts when the button is enabled, gets its first price or moves
 * noticeably, and clicks are measured against it.
 */
#include "shell/widgets/candy_button.h"

#include "data/translations/translation.h"
#include "engine/core/clock.h"
#include "engine/core/numbers.h"
#include "engine/ui/scroll_view.h"
#include "runtime/util/numbers_format.h"

namespace quarrytide {

namespace {
constexpr double secondsToSee = 0.5;
constexpr float breath = 10; // Units that a button may sway and still stand where it is.
constexpr float titleTop = 0.767857f, titleBottom = 0.139999f; // where a caption stands, as shares of the height
}

void CandyButton::enabled()
{
    prepareLabel();
    treatAsNew();
}

void CandyButton::start()
{
    isStarted = true;
    // Draws the amount that setCoinsQuantity() put aside; a negative one means there is none.
    if (cointToDraw >= 0) drawCoins(cointToDraw);
}

void CandyButton::prepareLabel()
{
    // A text from a script must survive the button being disabled and enabled again.
    if (labelTextFromScript || !label) return;
    if (!isCoinsOnMainLabel()) label->text = translateLabel ? Translation::_(labelText) : labelText;
    if (fontChangeBoldCheck()) setFont(boldFont);
}

void CandyButton::setButtonText(const std::string& text)
{
    if (!label) return;
    if (!isCoinsOnMainLabel()) {
        // Both flags keep prepareLabel() from putting the old caption back.
        translateLabel = false;
        labelTextFromScript = true;
        label->text = text;
    }
    if (fontChangeBoldCheck()) setFont(boldFont);
}

void CandyButton::setFont(const Own<Font>& font)
{
    constexpr float raised = 0.04f; // bold letters stand a little higher
    label->style.font = font;
    // Top and bottom rise by the same 0.04, to about 0.808 and 0.18, so the caption keeps its
    // height.
    label->anchors.top.relative = titleTop + raised;
    label->anchors.bottom.relative = titleBottom + raised;
    label->anchors.top.offset = label->anchors.bottom.offset = 0;
}

void CandyButton::setCoinsQuantity(int amount)
{
    if (amount == lastLabelCoins) return;
    if (isStarted)
        drawCoins(amount);
    else
        cointToDraw = amount;
}

void CandyButton::drawCoins(int amount)
{
    // A first price changes what a click means, so the time to see it starts over. A change from
    // one price to another doesn't restart it.
    if (!hasPrice()) treatAsNew();
    lastLabelCoins = amount;
    if (isCoinsOnMainLabel()) {
        label->text = amount == 0 ? Translation::_("Free") : NumbersFormat::formatLongNumber(amount);
        labelTextFromScript = true;
        alignCoinsIcon();
    } else if (rightLabel) {
        rightLabel->text = std::to_string(amount);
    }
}

// Icon and amount stand in the middle together.
void CandyButton::alignCoinsIcon()
{
    if (!leftIconPlace) return;
    const auto icon = leftIconPlace->object();
    // Saved once, because the offset is overwritten below. With height 40 and a saved offset of 6
    // each draw gives 48; adding to the current offset would give 90 the second time.
    if (!originalIconSaved) {
        savedIconPosition = icon->localPosition();
        savedIconAbsolute = label->anchors.left.offset;
        originalIconSaved = true;
    }
    const auto height = static_cast<float>(leftIconPlace->height);
    leftIconPlace->anchors.clear();
    leftIconPlace->setSize(leftIconPlace->height, leftIconPlace->height);
    label->anchors.left.offset = 1.05f * height + savedIconAbsolute;
    // The label must take its new bounds before its text is measured.
    label->updateAnchors();
    const float width = label->printedSize().x;
    // Half the text and a small gap to the left of the middle: width 100 and height 40 give -52.
    icon->setLocalPosition({-0.5f * width - 0.05f * height, savedIconPosition.y, savedIconPosition.z});
}

// ---- Time to see the button -----------------------------------------------------------------------------------------

void CandyButton::treatAsNew()
{
    seenSince = Clock::gameSeconds();
}

bool CandyButton::isSeen()
{
    return takesHastyClicks() || isSeenAt(Clock::gameSeconds());
}

// The press decides: whoever releases later has made up his mind before.
bool CandyButton::takesClick()
{
    // With seenSince at 10, a press at 10.3 is refused even when it is released at 11.
    return takesHastyClicks() || isSeenAt(button()->pressedAt());
}

bool CandyButton::isSeenAt(double gameSeconds)
{
    // A move found here sets seenSince to now, later than the press, so that click is refused.
    noticeMove(); // It may have moved since the last frame.
    return gameSeconds - seenSince >= secondsToSee;
}

void CandyButton::noticeMove()
{
    if (takesHastyClicks()) return;
    const auto list = object()->componentInParents<ScrollView>();
    // The player's own scrolling is taken out, so it doesn't count as a move.
    const Vector2 place = Vector2(object()->worldPosition()) - (list ? list->scrolledByPlayer() : Vector2());
    // Measured from the last noted place, not from the last frame, so slow drift adds up: at 4
    // units a frame, the third frame counts as a move.
    if ((place - seenPlace).length() < breath) return;
    seenPlace = place;
    treatAsNew();
}

}
