#include "kit/screen_flaws.h"

#include "engine/draw/art.h"
#include "engine/input/collider.h"
#include "engine/scene/scene_tree.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "kit/phrase_book.h"
#include "kit/scripted_player/pop_up_manners.h"
#include "shell/scenes/pop_up.h"
#include "tutorials/widgets/tutorial_arrow.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "world/feedback/toast_widget.h"

#include <fmt/format.h>

#include <regex>
#include <utility>

namespace quarrytide {

namespace {
constexpr float smallestTextShare = 0.6f;
constexpr float edgeTolerance = 1; // In interface units.

std::string pathOf(const Ref<SceneObject>& object)
{
    return object->parent() ? pathOf(object->parent()) + '/' + object->name() : object->name();
}

bool isVisible(const Widget& widget)
{
    return widget.activeAndEnabled() && widget.finalAlpha() * widget.color.a > 0.01f;
}

// An interface camera stands at the origin and sees the screen's own units.
bool belongsOnScreen(const Ref<SceneObject>& object)
{
    const auto camera = Camera::drawing(object->layer());
    return camera && camera->orthographicSize == UiScreen::height / 2
        && Vector2(camera->object()->worldPosition()) == Vector2() && !object->componentInParents<ScrollView>();
}

bool leavesScreen(const Ref<SceneObject>& object, const Rect& area)
{
    if (!belongsOnScreen(object)) return false;
    const auto isOutside = [&object](Vector2 corner) {
        const Vector2 point = object->toWorld(corner);
        return std::abs(point.x) > UiScreen::width() / 2 + edgeTolerance
            || std::abs(point.y) > UiScreen::height / 2 + edgeTolerance;
    };
    return isOutside({area.x, area.y}) || isOutside({area.x + area.width, area.y + area.height});
}

// ---- Texts and what lies around them -------------------------------------------------------------------------------

// What may lie behind the texts or hide them. Looking through all scenes anew for each text takes too long.
struct Surroundings {
    std::vector<Ref<Sprite>> sprites = SceneTree::componentsInScenes<Sprite>();
    Ref<PopUp> popUp = PopUpManners::topmost();
    std::vector<Ref<TutorialGirl>> messages = SceneTree::componentsInScenes<TutorialGirl>();
    std::vector<Ref<TutorialArrow>> arrows = SceneTree::componentsInScenes<TutorialArrow>();
};

// The letters, without the room that each line keeps for accents and for tails.
Rect inkOf(Label& label)
{
    const Rect block = label.printedRect();
    const float size = label.printedFontSize();
    return {block.x, block.y + 0.12f * size, block.width, block.height - 0.42f * size};
}

// How far the painted rims of the stock frames reach into their pictures.
struct Rim {
    std::string_view picture;
    float sides, bottom, top;
};
constexpr Rim rims[] = {
    {"stock frame", 32, 40, 28},
    {"stock button", 8, 14, 5},
    {"stock plate", 6, 8, 4},
    {"stock dark plate", 5, 6, 4},
};

// The highest picture below the middle of the text.
Ref<Sprite> plateBehind(const Label& label, Vector2 middle, const std::vector<Ref<Sprite>>& sprites)
{
    Ref<Sprite> plate;
    for (const auto& sprite : sprites)
        if (sprite->picture && isVisible(*sprite) && sprite->object()->layer() == label.object()->layer()
            && sprite->rect().contains(sprite->object()->toLocal(middle)) && sprite->drawDepth() <= label.drawDepth()
            && (!plate || sprite->drawDepth() >= plate->drawDepth()))
            plate = sprite;
    return plate;
}

// A label that has yet to grow with its text will take its plate along.
bool isAboutToGrow(Label& label)
{
    const Vector2 size = label.printedSize();
    return (label.widthFollowsText && size.x > static_cast<float>(label.width) + edgeTolerance)
        || (label.heightFollowsText && size.y > static_cast<float>(label.height) + edgeTolerance);
}

bool touchesRim(Label& label, const std::vector<Ref<Sprite>>& sprites)
{
    if (isAboutToGrow(label)) return false;
    const Rect ink = inkOf(label);
    const auto plate = plateBehind(label, label.object()->toWorld(ink.centre()), sprites);
    const auto rim = std::ranges::find_if(
        rims, [&plate](const Rim& rim) { return plate && plate->picture->name().starts_with(rim.picture); });
    if (rim == std::end(rims)) return false;
    const auto& [name, sides, bottom, top] = *rim;
    const Rect whole = plate->rect();
    const Rect face{whole.x + sides, whole.y + bottom, whole.width - 2 * sides, whole.height - bottom - top};
    const auto isOnFace = [&](Vector2 corner) {
        return face.contains(plate->object()->toLocal(label.object()->toWorld(corner)));
    };
    return !isOnFace({ink.x, ink.y}) || !isOnFace({ink.x + ink.width, ink.y + ink.height});
}

bool isLargerThanLabel(Label& label)
{
    constexpr float roomForAccents = 1.06f; // So much higher than its box a text may be printed.
    const Vector2 size = label.printedSize();
    return (!label.widthFollowsText && size.x > static_cast<float>(label.width) + edgeTolerance)
        || (!label.heightFollowsText && size.y > static_cast<float>(label.height) * roomForAccents + edgeTolerance);
}

// Whether a widget covers one of some points of the text. Its outer parts are shadow, or the corners beside an arrow.
bool covers(const Widget& widget, Label& label, float solidShare)
{
    const Rect ink = inkOf(label), whole = widget.rect();
    for (float x = 0.05f; x < 1; x += 0.1f) {
        const Vector2 point = label.object()->toWorld(Vector2{ink.x + x * ink.width, ink.centre().y});
        const Vector2 offset = Vector2(widget.object()->toLocal(point)) - whole.centre();
        if (std::abs(offset.x) < whole.width / 2 * solidShare && std::abs(offset.y) < whole.height / 2 * solidShare)
            return true;
    }
    return false;
}

bool isHiddenByLesson(Label& label, const Surroundings& around)
{
    const auto& [sprites, popUp, messages, arrows] = around;
    if (!popUp || !label.object()->isInside(*popUp->object()) || label.object()->componentInParents<TutorialArrow>())
        return false;
    return std::ranges::any_of(messages, [&](const Ref<TutorialGirl>& message) {
        return covers(*message->object()->component<Widget>(), label, 0.8f);
    }) || std::ranges::any_of(arrows, [&](const auto& arrow) { return covers(*arrow->arrowSprite, label, 0.6f); });
}

// ---- Flaws ---------------------------------------------------------------------------------------------------------

std::string flawOf(Sprite& sprite)
{
    const auto& picture = sprite.statePicture ? sprite.statePicture : sprite.picture;
    if (!isVisible(sprite) || !picture || !Art::isPlaceholder(*picture)) return "";
    return "shows a placeholder for the picture " + picture->name();
}

std::string flawOf(Label& label, const Surroundings& around)
{
    if (!isVisible(label) || label.text.empty()) return "";
    if (label.isCutOff() && label.style.overflow != Overflow::Clamp) return "cuts off \"" + label.text + '"';
    if (label.printedFontSize() < label.style.size * smallestTextShare)
        return fmt::format("shrinks \"{}\" from {} to {}", label.text, label.style.size, label.printedFontSize());
    if (leavesScreen(label.object(), label.printedRect())) return "is a text outside the screen";
    if (isLargerThanLabel(label)) return "is too small for \"" + label.text + '"';
    if (touchesRim(label, around.sprites)) return "runs onto a rim with \"" + label.text + '"';
    return isHiddenByLesson(label, around) ? "lies behind a lesson's message or arrow" : "";
}

std::string flawOf(Button& button)
{
    const auto face = button.object()->componentInChildren<Widget>();
    const bool isOutside = face && isVisible(*face) && leavesScreen(face->object(), face->rect());
    return isOutside ? "is a button outside the screen" : "";
}

// Some plates take their size from the text when it is first shown.
void refitPlateOf(const Label& label)
{
    if (const auto message = label.object()->componentInParents<TutorialGirl>()) message->makeRoomForWords();
    if (const auto toast = label.object()->componentInParents<ToastWidget>()) toast->setMessage(label.text);
}

template <class T, class... Around>
void collectFlaws(std::vector<std::string>& flaws, const Around&... around)
{
    for (const auto& component : SceneTree::componentsInScenes<T>())
        if (const std::string flaw = flawOf(*component, around...); !flaw.empty())
            flaws.push_back(pathOf(component->object()) + ' ' + flaw);
}
}

std::vector<std::string> screenFlaws()
{
    std::vector<std::string> flaws;
    collectFlaws<Sprite>(flaws);
    collectFlaws<Label>(flaws, Surroundings());
    collectFlaws<Button>(flaws);
    return flaws;
}

std::vector<std::string> textFlawsIn(const std::string& language)
{
    std::vector<std::string> flaws;
    const Surroundings around;
    for (const auto& label : SceneTree::componentsInScenes<Label>()) {
        if (!isVisible(*label)) continue;
        const std::string english = std::exchange(label->text, PhraseBook::of(language).translate(label->text));
        if (label->text == english) continue;
        refitPlateOf(*label);
        if (const std::string flaw = flawOf(*label, around); !flaw.empty())
            flaws.push_back(fmt::format("{} {} in the language {}", pathOf(label->object()), flaw, language));
        label->text = english;
        refitPlateOf(*label);
    }
    return flaws;
}

std::vector<std::string> latinTexts()
{
    static const std::regex allowed(R"(\[[^\]]*\]|<[^>]*>|Quarrytide|VIP|ID|CO2)"), word("[A-Za-z]{2}");
    std::vector<std::string> texts;
    for (const auto& label : SceneTree::componentsInScenes<Label>()) {
        const bool isName = label->style.codes == TextCodes::None; // Only what players write is shown without codes.
        if (isVisible(*label) && !isName && std::regex_search(std::regex_replace(label->text, allowed, ""), word))
            texts.push_back(pathOf(label->object()) + " says \"" + label->text + '"');
    }
    return texts;
}

}
