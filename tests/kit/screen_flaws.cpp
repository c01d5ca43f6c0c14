#include "kit/screen_flaws.h"

#include "engine/draw/art.h"
#include "engine/draw/shape.h"
#include "engine/input/collider.h"
#include "engine/scene/scene_tree.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "kit/painted_text.h"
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

// A part of a lesson that may hide what lies below it. Around it is shadow, or the room beside an arrow.
struct LessonPart {
    Ref<Widget> widget;
    float solidShare;

    bool covers(Vector2 worldPoint) const
    {
        const Rect whole = widget->rect();
        const Vector2 offset = Vector2(widget->object()->toLocal(worldPoint)) - whole.centre();
        return std::abs(offset.x) < whole.width / 2 * solidShare && std::abs(offset.y) < whole.height / 2 * solidShare;
    }
};

std::vector<LessonPart> visibleLessonParts()
{
    std::vector<LessonPart> parts;
    for (const auto& message : SceneTree::componentsInScenes<TutorialGirl>())
        parts.push_back({message->object()->componentInChildren<Widget>(), 0.8f});
    for (const auto& arrow : SceneTree::componentsInScenes<TutorialArrow>())
        parts.push_back({arrow->arrowSprite, 0.6f});
    std::erase_if(parts, [](const LessonPart& part) { return !isVisible(*part.widget); });
    return parts;
}

// What may lie behind a widget or hide it. Looking through all scenes anew for each widget takes too long.
struct Surroundings {
    std::vector<Ref<Sprite>> sprites = SceneTree::componentsInScenes<Sprite>();
    Ref<PopUp> popUp = PopUpManners::topmost();
    std::vector<LessonPart> lesson = visibleLessonParts();
};

// How far the painted rims of the stock frames reach into their pictures, and how round the faces within them are.
struct Rim {
    std::string_view picture;
    float sides, bottom, top;
    float radius, roundShare; // A corner's radius, and the largest share of the face's height that it takes.
    LetterEdges edges = LetterEdges::Shown; // Dark ones don't show on a dark plate.
};
constexpr Rim rims[] = {
    {"stock frame", 32, 40, 28, 34, 0.5f},
    {"stock button", 8, 17, 5, 32, 0.36f},
    {"stock plate", 7, 9, 5, 23, 0.3f},
    {"stock dark plate", 5.5f, 6.5f, 4.5f, 28, 0.5f, LetterEdges::Ignored},
    {"shop card", 8.5f, 12.5f, 6.5f, 26, 0.5f},
};

// Where a text may stand: on the face, and a little away from the rim, above all beside a line.
Shape roomWithin(const Rim& rim, const Rect& plate)
{
    constexpr float distance = 2, distanceBeside = 6;
    const Rect face{
        plate.x + rim.sides, plate.y + rim.bottom, plate.width - 2 * rim.sides, plate.height - rim.bottom - rim.top};
    const Rect between{face.x + distanceBeside, face.y, face.width - 2 * distanceBeside, face.height};
    return Shape::box(face, std::min(rim.radius, rim.roundShare * face.height)).grown(-distance) & Shape::box(between);
}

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
    const auto plate = plateBehind(label, label.object()->toWorld(label.printedRect().centre()), sprites);
    const auto rim = std::ranges::find_if(
        rims, [&plate](const Rim& rim) { return plate && plate->picture->name().starts_with(rim.picture); });
    if (rim == std::end(rims)) return false;
    const Shape room = roomWithin(*rim, plate->rect());
    const auto isOffRoom = [&](Vector2 end) {
        return room.distance(plate->object()->toLocal(label.object()->toWorld(end))) > 0;
    };
    return std::ranges::any_of(paintedEnds(label, rim->edges), isOffRoom);
}

bool isLargerThanLabel(Label& label)
{
    constexpr float roomForAccents = 1.06f; // So much higher than its box a text may be printed.
    const Vector2 size = label.printedSize();
    return (!label.widthFollowsText && size.x > static_cast<float>(label.width) + edgeTolerance)
        || (!label.heightFollowsText && size.y > static_cast<float>(label.height) * roomForAccents + edgeTolerance);
}

// ---- What lies behind a lesson -------------------------------------------------------------------------------------

bool isClippedAt(const Ref<SceneObject>& object, Vector2 worldPoint)
{
    const auto panel = object->componentInParents<Panel>();
    if (!panel) return false;
    const auto above = panel->object()->parent();
    return !panel->shows(worldPoint) || (above && isClippedAt(above, worldPoint));
}

// The share of an area of the topmost pop-up that the player can't see for a lesson's message or arrow.
float shareBehindLesson(const Ref<SceneObject>& object, const Rect& area, const Surroundings& around)
{
    if (around.lesson.empty() || !around.popUp || !object->isInside(*around.popUp->object())) return 0;
    if (object->componentInParents<TutorialArrow>()) return 0;
    constexpr int steps = 10;
    int hidden = 0;
    for (int i = 0; i < steps * steps; ++i) {
        const Vector2 share{(i % steps + 0.5f) / steps, (i / steps + 0.5f) / steps};
        const Vector2 point = object->toWorld(Vector2{area.x + share.x * area.width, area.y + share.y * area.height});
        const auto coversPoint = [point](const LessonPart& part) { return part.covers(point); };
        hidden += std::ranges::any_of(around.lesson, coversPoint) && !isClippedAt(object, point);
    }
    return static_cast<float>(hidden) / (steps * steps);
}

bool isHiddenByLesson(Label& label, const Surroundings& around)
{
    const Rect text = label.printedRect();
    return shareBehindLesson(label.object(), {text.x, text.centre().y, text.width, 0}, around) > 0;
}

// An arrow may touch what it points at.
bool isHiddenByLesson(const Widget& widget, const Surroundings& around)
{
    constexpr float touch = 0.2f;
    return shareBehindLesson(widget.object(), widget.rect(), around) > touch;
}

// ---- Flaws ---------------------------------------------------------------------------------------------------------

constexpr auto behindLesson = "lies behind a lesson's message or arrow";

// Frames and plates fit any size. What lies on them counts, not they.
std::string flawOf(Sprite& sprite, const Surroundings& around)
{
    const auto& picture = sprite.statePicture ? sprite.statePicture : sprite.picture;
    if (!isVisible(sprite) || !picture) return "";
    if (Art::isPlaceholder(*picture)) return "shows a placeholder for the picture " + picture->name();
    return !picture->fitsAnySize() && isHiddenByLesson(sprite, around) ? behindLesson : "";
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
    return isHiddenByLesson(label, around) ? behindLesson : "";
}

std::string flawOf(Button& button, const Surroundings& around)
{
    const auto face = button.object()->componentInChildren<Widget>();
    if (!face || !isVisible(*face)) return "";
    if (leavesScreen(face->object(), face->rect())) return "is a button outside the screen";
    return isHiddenByLesson(*face, around) ? behindLesson : "";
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
    const Surroundings around;
    collectFlaws<Sprite>(flaws, around);
    collectFlaws<Label>(flaws, around);
    collectFlaws<Button>(flaws, around);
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
