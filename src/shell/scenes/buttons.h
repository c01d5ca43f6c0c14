/*
 * Supplies the button and label components, falling back on thin wrappers around the engine's own
 * widgets.
 */
#pragma once

// The styled buttons, or plain ones until those are there.
#if __has_include("shell/widgets/candy_button.h")
#include "shell/widgets/candy_button.h"
#else
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "runtime/app/signal.h"

namespace quarrytide {
struct GGButton : Component {
    SignalVoid signalOnClick;
    void created() override
    {
        // Passes the engine button's clicks on. Without a Button on the same object, signalOnClick
        // gets none from here.
        if (const auto button = object()->component<Button>()) button->onClick.AddListener(signalOnClick);
    }
};
struct CandyButton : GGButton {
    // Must be set before setButtonText() is called.
    Ref<Label> label;
    void setButtonText(const std::string& text) { label->text = text; }
};
struct CandyLabel : Component {
    void setText(const std::string& text) { object()->component<Label>()->text = text; }
};
}
#endif
