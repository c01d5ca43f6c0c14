#pragma once

#include "engine/core/engine_event.h"
#include "engine/input/pointer_listener.h"
#include "engine/ui/label.h"

namespace quarrytide {

// A line of text that the player writes.
class TextInput : public Component, public PointerListener {
public:
    EngineEvent<> onChange, onSubmit;
    Ref<Label> label; // at first the one on the same object or below it
    std::string hint; // shown while there is no text
    size_t maxLength = 0; // characters; 0 is no limit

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
