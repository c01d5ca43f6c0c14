#pragma once

#include "engine/core/engine_event.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/label.h"

namespace quarrytide {

// A line of text that the player writes.
class TextInput : public Component, public PointerListener {
public:
    EngineEvent<> onChange, onSubmit;
    Ref<Label> label; // The label that shows the text. It defaults to the first one on or below the object.
    std::string hint; // shown while there is no text
    size_t maxLength = 0; // The most characters allowed, or 0 for no limit.

    const std::string& text() const { return written; }
    void setText(const std::string& text);
    bool hasFocus() const;
    void setFocus(bool focus);

    void created() override;
    void everyFrame() override;
    void typed(const std::string& input) override;

private:
    std::string written;
};

}
