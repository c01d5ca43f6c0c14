#pragma once

#include "devtools/console/i_ugui_parent.h"
#include "devtools/controls/gui_window_id_provider.h"
#include "engine/core/vector.h"
#include "engine/scene/component.h"

#include <optional>

namespace quarrytide {

class UGameTestWidget;

// The developer console: a small button that opens a window at the right edge of the screen, in which the tester picks
// one page. While the window is open, the game takes no input.
class UGameTestDeviceUi final : public Component, public IUGUIParent {
public:
    static constexpr auto FEATURE_NAME = "Test";
    static inline PerRun<bool> enableGameTestByLink; // Shows the console in a release build too.

    // Copied from UGameTestDevice.
    Vector2 screenSizeOnSetup, buttonSizeOrigin;
    float buttonXPositionPercent = 0, buttonYPositionPercent = 0;

    static bool canShow();
    void refreshVisibility();
    void setWindowOpened(bool opened);

    // In screen pixels, from the top left.
    static float widgetsWidth();
    static Rect renderingZone();
    Vector2 getButtonSize() const;
    Vector2 getButtonPosition() const;

    void startRoutine(Routine routine) override;
    UGameTestCore& core() override;
    void Repaint() override { } // Every frame draws it anew.
    std::string activeScene() override;
    bool isPlaying() override;
    IGUICreator& gui() override;
    IAppManager& manager() override;
    void closeGameTest() override { setWindowOpened(false); }

    void enabled() override;
    void start() override;
    void everyFrame() override;
    void late() override;
    void focused(bool focus) override;

private:
    void showMe();
    void scrollByTouch();
    void drawButton();
    void drawWindow();
    void drawPagePicker();
    void drawPage(UGameTestWidget& page);

    const int mainWindowId = GuiWindowIdProvider::getUniqueId();
    bool isVisible = false;
    bool isWidgetActive = true; // The button shows.
    bool isWindowOpened = false;
    std::optional<std::string> activeWidget; // The name of the chosen page.
    Vector2 scrollPosition;
    Own<UGameTestCore> _core;
};

}
