#pragma once

#include "engine/core/object.h"

#include <span>
#include <variant>

namespace quarrytide {

class UGameTestWidget;

// A page's marker says which kind of console lists it, and where. Lower priorities come first.
struct UGameTestWidgetBaseClass {
    int priority = 0;
};
struct UGameTestDeviceWidgetClass : UGameTestWidgetBaseClass { }; // The console inside the game lists these.
struct UGameTestWidgetClass : UGameTestWidgetBaseClass { }; // No console of ours lists these.

struct RegisteredPage {
    std::variant<UGameTestDeviceWidgetClass, UGameTestWidgetClass> marker;
    Own<UGameTestWidget> (*create)();
};

std::span<const RegisteredPage> pageRegistry();

}
