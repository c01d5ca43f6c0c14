#pragma once

#include <functional>

namespace quarrytide {

// Hears whether a flow did what it was started for.
using CallbackSuccess = std::function<void(bool success)>;

}
