#include "kit/screen_flaws.h"

#include "engine/draw/art.h"
#include "engine/input/collider.h"
#include "engine/scene/scene_tree.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "kit/phrase_book.h"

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

std::string flawOf(Sprite& sprite)
{
    const auto& picture = sprite.statePicture ? sprite.statePicture : sprite.picture;
    if (!isVisible(sprite) || !picture || !Art::isPlaceholder(*picture)) return "";
    return "shows a placeholder for the picture " + picture->name();
}

std::string flawOf(Label& label)
{
    if (!isVisible(label) || label.text.empty()) return "";
    if (label.isCutOff() && label.style.overflow != Overflow::Clamp) return "cuts off \"" + label.text + '"';
    if (label.printedFontSize() < label.style.size * smallestTextShare)
        return fmt::format("shrinks \"{}\" from {} to {}", label.text, label.style.size, label.printedFontSize());
    return leavesScreen(label.object(), label.printedRect()) ? "is a text outside the screen" : "";
}

std::string flawOf(Button& button)
{
    const auto face = button.object()->componentInChildren<Widget>();
    const bool isOutside = face && isVisible(*face) && leavesScreen(face->object(), face->rect());
    return isOutside ? "is a button outside the screen" : "";
}

template <class T>
void collectFlaws(std::vector<std::string>& flaws)
{
    for (const auto& component : SceneTree::componentsInScenes<T>())
        if (const std::string flaw = flawOf(*component); !flaw.empty())
            flaws.push_back(pathOf(component->object()) + ' ' + flaw);
}
}

std::vector<std::string> screenFlaws()
{
    std::vector<std::string> flaws;
    collectFlaws<Sprite>(flaws);
    collectFlaws<Label>(flaws);
    collectFlaws<Button>(flaws);
    return flaws;
}

std::vector<std::string> textFlawsIn(const std::string& language)
{
    std::vector<std::string> flaws;
    for (const auto& label : SceneTree::componentsInScenes<Label>()) {
        if (!isVisible(*label)) continue;
        const std::string english = std::exchange(label->text, PhraseBook::of(language).translate(label->text));
        if (const std::string flaw = flawOf(*label); !flaw.empty() && label->text != english)
            flaws.push_back(fmt::format("{} {} in the language {}", pathOf(label->object()), flaw, language));
        label->text = english;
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
