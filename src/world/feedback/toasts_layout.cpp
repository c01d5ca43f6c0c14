/*
 * Defines how the toasts look and builds the two viewers that show them. addTemplates() registers
 * a template for each look, and the viewers' addTo() methods refer to those templates by name. A
 * template gives a toast its parts, but the parts get their final places in arrange(), which
 * setMessage() calls because the printed size of the text decides them. A null sprite or plate
 * tells arrange() what the look leaves out.
 */
#include "shell/layouts/place.h"
#include "shell/tween/tweenable.h"
#include "world/feedback/local_toast_viewer.h"
#include "world/feedback/toast_viewer.h"
#include "world/feedback/toast_widget.h"

#include <algorithm>

namespace quarrytide {

// ---- The toasts -----------------------------------------------------------------------------------------------------

namespace {
constexpr float widestToastText = 1100; // A longer text wraps.
constexpr Vector2 plateMargin{48, 24};
constexpr float pictureGap = 10;

struct ToastLook {
    float fontSize = 44;
    unsigned color = 0xffffff;
    unsigned outline = Palette::night;
    int pictureSize = 0; // 0 for a toast without a picture.
    bool onPlate = false;
    float lift = 0; // How far above the toast's origin its middle lies.
};

void layOutToast(Ref<SceneObject> root, const ToastLook& look)
{
    root->addComponent<Widget>();
    root->addComponent<UTweenable>();
    const auto toast = root->addComponent<ToastWidget>();

    // The box is centred on x = 0 and y = lift: a lift of 110 makes it reach from 10 to 210 in
    // height.
    const Place line(root, {-widestToastText / 2, look.lift - 100, widestToastText, 200});
    if (look.onPlate) toast->plate = line.picture(StockArt::darkPlate());
    if (look.pictureSize > 0) {
        toast->sprite = line.widget<Sprite>("Picture");
        toast->sprite->setSize(look.pictureSize, look.pictureSize);
        toast->sprite->fixedAspect = true;
    }
    toast->label = line.label("", {.size = look.fontSize, .color = CandyLabel::LabelColor::CustomColor});
    const auto text = toast->label->uilabel();
    text->color = Color::hex(look.color);
    text->style.outline = Color::hex(look.outline);
    text->style.outlineWidth = look.fontSize / 9;
}

void addToastTemplate(const char* name, const ToastLook& look)
{
    // The look is copied into the lambda, because the callers pass temporaries that end with the
    // call.
    Template::add(name, [look](Ref<SceneObject> root) { layOutToast(root, look); });
}
}

void ToastWidget::addTemplates()
{
    addToastTemplate(TEXT, {.onPlate = true});
    addToastTemplate(IMAGE_WITH_MESSAGE, {.pictureSize = 76, .onPlate = true});
    // The origin of a local toast is the ground below its item.
    addToastTemplate(LOCAL_IMAGE_WITH_MESSAGE, {.fontSize = 48, .pictureSize = 68, .lift = 110});
    addToastTemplate(MERGE_BONUS, {.fontSize = 28, .color = 0xffd83a, .outline = Palette::brown, .lift = -20});
}

// Centres the picture and the text together, and draws the plate around them.
void ToastWidget::arrange()
{
    // For a text 300 wide and a picture 76 wide, the row is 76 + 10 + 300 = 386 wide. The text's
    // middle goes to (386 - 300) / 2 = 43 and the picture's to (76 - 386) / 2 = -155, which leaves
    // the gap of 10 between them. Without a picture the text stays at 0.
    const Vector2 text = label->uilabel()->printedSize();
    const float picture = sprite ? static_cast<float>(sprite->width) : 0;
    const float width = sprite ? picture + pictureGap + text.x : text.x;
    // The label's height above the origin carries the look's lift, so it is read back and kept for
    // both parts.
    const float middle = label->object()->localPosition().y;

    label->object()->move({(width - text.x) / 2, middle});
    if (sprite) sprite->object()->move({(picture - width) / 2, middle});
    if (!plate) return;
    const Vector2 size = Vector2{width, std::max(text.y, picture)} + plateMargin * 2;
    plate->setSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

// ---- The viewers ----------------------------------------------------------------------------------------------------

namespace {
// Works for a viewer type with the fields panel and toastStartPoint. The templates differ between
// viewers, so the caller sets them.
template <class Viewer>
Ref<Viewer> addToastViewer(Ref<SceneObject> sceneRoot, const char* name, Vector2 startPoint)
{
    const auto object = SceneObject::create(name, sceneRoot);
    const auto viewer = object->addComponent<Viewer>();
    viewer->panel = object->addComponent<Panel>();
    viewer->toastStartPoint = SceneObject::create("StartPoint", object);
    viewer->toastStartPoint->move(startPoint);
    return viewer;
}
}

Ref<ToastViewer> ToastViewer::addTo(Ref<SceneObject> sceneRoot)
{
    const auto viewer = addToastViewer<ToastViewer>(sceneRoot, "Toasts", {0, 40});
    viewer->prefabToastLabel = Template(ToastWidget::TEXT);
    viewer->prefabImageWithMessage = Template(ToastWidget::IMAGE_WITH_MESSAGE);
    return viewer;
}

Ref<LocalToastViewer> LocalToastViewer::addTo(Ref<SceneObject> sceneRoot)
{
    const auto viewer = addToastViewer<LocalToastViewer>(sceneRoot, "LocalToasts", {});
    viewer->prefabImageWithMessage = Template(ToastWidget::LOCAL_IMAGE_WITH_MESSAGE);
    viewer->prefabMessageMergeBonus = Template(ToastWidget::MERGE_BONUS);
    return viewer;
}

}
