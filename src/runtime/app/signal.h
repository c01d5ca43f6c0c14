#pragma once

#include "engine/core/engine_event.h"

#include <cstdint>

namespace quarrytide {

// The events of widgets and of the program.
//
//     button->signalOnClick.AddListener(this, &SettingsPopUp::onBackPressed);
template <class... Value>
using Signal = EngineEvent<Value...>;

using SignalVoid = Signal<>;
using SignalInt = Signal<int>;
using SignalLong = Signal<int64_t>;

}
