/*
 * Puts text and colours on the engine label that uilabel() finds. When the component is created,
 * prepareLabel() shows the layout's text, unless setText() has been called before, which
 * _has_assigned records. Colours come either from wear(), which looks a preset up in
 * LabelLook::of() and applies text colour, outline and outline width together, or singly from
 * setColor() and setEffectColor().
 */
#include "shell/widgets/candy_label.h"

#include "data/translations/translation.h"
#include "engine/ui/stock_art.h"

namespace quarrytide {

void CandyLabel::setText(const std::string& text)
{
    // Set even when there is no label, or when the text is empty: the call itself is what keeps
    // prepareLabel() from showing the layout's text.
    _has_assigned = true;
    if (const auto shown = uilabel()) shown->text = text;
}

void CandyLabel::prepareLabel()
{
    if (!_has_assigned) setText(translateLabel ? Translation::_(labelText) : labelText);
}

void CandyLabel::setColor(const Color& color)
{
    // The colour no longer follows a preset. The outline stays as it was.
    labelColor = LabelColor::CustomColor;
    uilabel()->color = color;
}

void CandyLabel::setEffectColor(const Color& color)
{
    // The width isn't touched, so after a preset without an outline it is still 0.
    uilabel()->style.outline = color;
}

void CandyLabel::wear(LabelColor preset)
{
    const LabelLook look = LabelLook::of(preset);
    const auto shown = uilabel();
    labelColor = preset;
    shown->color = look.text;
    shown->style.outline = look.outline;
    // A tenth of the font size, but at least 3: size 40 gives 4, size 20 gives 3 instead of 2. An
    // outline with alpha 0 gets no width.
    shown->style.outlineWidth = look.outline.a > 0 ? std::max(3.0f, shown->style.size / 10) : 0;
}

namespace {
LabelLook onPaper(unsigned rgb)
{
    return {Color::hex(rgb), Color::hex(0, 0)};
}
LabelLook edged(unsigned rgb, unsigned edge = Palette::night)
{
    return {Color::hex(rgb), Color::hex(edge)};
}
}

LabelLook LabelLook::of(CandyLabel::LabelColor preset)
{
    using enum CandyLabel::LabelColor;
    switch (preset) {
    case PopUpHighlightColor:
        return onPaper(0xd8622a);
    case PopUpLightColor:
    case OpenLevelLight:
        return onPaper(0x9c7650);
    case DarkBrownColor:
    case OpenLevelDark:
    case Dialog_Text:
        return onPaper(0x4a2c14);
    case BlueColor:
    case EditNameLabel:
    case OpeneLevelMeDark:
        return onPaper(0x2470b0);
    case ColorWin:
        return onPaper(0x3f8f1c);
    case ColorLose:
        return onPaper(0xc23c2c);
    case CoinsPopUpColor:
        return onPaper(0xb8780c);
    case CoinsPopUpColorHelper:
    case CandyLabelCoins:
    case CandyLabelStars:
    case ScorePanel_ScoreColor:
        return edged(0xffe36b, 0x6a3a08);
    case CrystalColor:
        return edged(0xbfeaff, 0x154a80);
    case OpenLevelMeLight:
    case Dialog_HeroName:
        return edged(0xfff0b8);
    case SceneLabelColor:
    case ScorePanelColor:
    case Dialog_Skip:
    case PlayButtonColor:
    case RightPanelColor:
    case TaskProgressColor:
        return edged(0xffffff);
    case PopUpLabelColor:
    case CustomColor:
        // The default label colour and CustomColor have no look of their own and get plain brown
        // without an edge.
        break;
    }
    return onPaper(Palette::brown);
}

}
