/*
 * Draws the console's button and window in an immediate-mode pass and serves the pages as their
 * parent. enabled() fills the core with pages; everyFrame() reports game starts and stops and
 * scrolls, and late() draws button, window and chosen page, with an open dropdown list last. Three
 * flags act apart: isVisible governs the whole object, isWidgetActive the button, isWindowOpened
 * the window. Calls from pages go on to the core, which is made at first use.
 */
#include "devtools/console/u_game_test_device_ui.h"

#include "devtools/console/u_game_test_core_device.h"
#include "devtools/console/u_game_test_widget.h"
#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_tree.h"
#include "engine/ui/ui_screen.h"
#include "runtime/util/u_build.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace quarrytide {

namespace {
// The safe area comes in UI units; dividing by the units per pixel gives the pixels that the
// button geometry works in.
Vector2 safeAreaInPixels()
{
    const Rect safe = UiScreen::safe();
    return Vector2{safe.width, safe.height} / UiScreen::unitsPerPixel();
}
}

// ---- Showing ------------------------------------------------------------------------------------------------------

bool UGameTestDeviceUi::canShow()
{
    return UBuild::isDebugBuild() || *enableGameTestByLink;
}

void UGameTestDeviceUi::enabled()
{
    // The core keeps its pages after the first call, so enabling again makes no new ones but runs
    // onInit() on the same pages once more.
    if (canShow()) core().refresh<UGameTestDeviceWidgetClass>(Ref<IUGUIParent>(this));
}

void UGameTestDeviceUi::start()
{
    object()->surviveSceneChanges();
    refreshVisibility();
    EachSecond::Instance().signalOnResume.AddListener(this, &UGameTestDeviceUi::showMe);
}

void UGameTestDeviceUi::refreshVisibility()
{
    // Nothing resets this flag, so showMe() can bring the object back after a resume, but not
    // before canShow() has once been true here.
    if (canShow()) isVisible = true;
    object()->setActive(canShow());
}

void UGameTestDeviceUi::showMe()
{
    object()->setActive(isVisible);
}

// Undoes "Hide me": once focus returns, the console's button shows again.
void UGameTestDeviceUi::focused(bool focus)
{
    if (focus) isWidgetActive = true;
}

void UGameTestDeviceUi::setWindowOpened(bool opened)
{
    isWindowOpened = opened;
    Gui::takeAllInput(opened);
}

// ---- Geometry -----------------------------------------------------------------------------------------------------

float UGameTestDeviceUi::widgetsWidth()
{
    return static_cast<float>(std::min(Screen::width(), Screen::height()));
}

// On a 1920x1080 screen x is 840 and the width 1080; in portrait at 1080x1920 x is 0 and the
// window fills the screen.
Rect UGameTestDeviceUi::renderingZone()
{
    return {
        static_cast<float>(Screen::width()) - widgetsWidth(), 0, widgetsWidth(), static_cast<float>(Screen::height())};
}

// Each axis scales by itself: a size of 90x44 chosen for 1920x1080 becomes 45x22 on a safe area of
// 960x540.
Vector2 UGameTestDeviceUi::getButtonSize() const
{
    const Vector2 safe = safeAreaInPixels();
    return {safe.x / screenSizeOnSetup.x * buttonSizeOrigin.x, safe.y / screenSizeOnSetup.y * buttonSizeOrigin.y};
}

// With a safe area of 1920x1080, 70 and 96 percent and a size of 90x44, the centre is (1344,
// 1036.8) and the corner returned is (1309, 1024.8): half the size is taken off, then 10 pixels
// are added.
Vector2 UGameTestDeviceUi::getButtonPosition() const
{
    const Vector2 safe = safeAreaInPixels();
    const Vector2 centre{safe.x * buttonXPositionPercent / 100, safe.y * buttonYPositionPercent / 100};
    return centre - getButtonSize() / 2 + Vector2{10, 10};
}

// ---- Each frame ---------------------------------------------------------------------------------------------------

void UGameTestDeviceUi::everyFrame()
{
    // Called for its effect of telling the pages; the answer is not needed, as each frame draws
    // anew.
    core().isDirty();
    scrollByTouch();
}

void UGameTestDeviceUi::scrollByTouch()
{
    const auto touch = Gui::touch();
    if (!touch || touch->phase != TouchPhase::Moved) return;
    // Scales the movement from the touch's time step to the frame's: 0.04 s against 0.02 s doubles
    // it. A zero step gives infinity or NaN, and then, as with a factor under 0.01, the movement
    // counts as it is.
    const float factor = Clock::frameSeconds() / touch->timeStep;
    scrollPosition.y += (std::isfinite(factor) && std::abs(factor) >= 0.01f ? factor : 1) * touch->movement.y;
}

// The pass runs before the frame's last start and layout, so that whatever a page creates is ready when it is drawn.
void UGameTestDeviceUi::late()
{
    Gui::pass([this] {
        if (isWidgetActive) drawButton();
        if (!isWindowOpened) return;
        Gui::window(mainWindowId, renderingZone(), FEATURE_NAME, [this] { drawWindow(); });
        gui().onDrawEnd();
    });
}

void UGameTestDeviceUi::drawButton()
{
    const Vector2 position = getButtonPosition(), size = getButtonSize();
    if (!Gui::button({position.x, position.y, size.x, size.y}, FEATURE_NAME, DeviceGuiCreator::getButtonStyle()))
        return;
    logInfo("GameTest: Click");
    setWindowOpened(true);
}

void UGameTestDeviceUi::drawWindow()
{
    const Vector2 size = getButtonSize();
    if (Gui::button({0, 0, size.x, size.y}, "x", DeviceGuiCreator::getButtonStyle())) setWindowOpened(false);
    Gui::space(size.x);
    if (gui().button("Hide me")) {
        setWindowOpened(false);
        isWidgetActive = false;
    }
    drawPagePicker();
    scrollPosition = Gui::scrollView(scrollPosition, [this] {
        for (const auto& page : core().widgets)
            if (page->getName() == activeWidget && page->isActive()) guarded([&] { drawPage(*page); });
    });
}

void UGameTestDeviceUi::drawPagePicker()
{
    IGUICreator::Texts names;
    int selected = -1;
    for (const auto& page : core().widgets) {
        if (!page->isActive()) continue;
        if (page->getName() == activeWidget) selected = static_cast<int>(names.size());
        names.push_back(page->getName());
    }
    // Another page begins at its top.
    const int answer = gui().dropdown("Active Widget", selected, names, [this](int) { scrollPosition = {}; });
    // Cleared first, so that an answer outside the list, such as -1 for nothing selected, leaves
    // no page chosen.
    activeWidget.reset();
    if (answer >= 0 && answer < std::ssize(names)) activeWidget = names[static_cast<size_t>(answer)];
}

void UGameTestDeviceUi::drawPage(UGameTestWidget& page)
{
    gui().largeLabel(page.getName());
    page.drawWidget();
    Gui::space(getButtonSize().x / 2);
}

// ---- For the pages ------------------------------------------------------------------------------------------------

UGameTestCore& UGameTestDeviceUi::core()
{
    if (!_core) _core = make<UGameTestCoreDevice>();
    return *_core;
}

void UGameTestDeviceUi::startRoutine(Routine routine)
{
    core().startRoutine(std::move(routine));
}

std::string UGameTestDeviceUi::activeScene()
{
    return core().activeScene;
}

bool UGameTestDeviceUi::isPlaying()
{
    return core().isPlaying;
}

IGUICreator& UGameTestDeviceUi::gui()
{
    return core().gui();
}

IAppManager& UGameTestDeviceUi::manager()
{
    return core().manager();
}

}
