/*
 * Numbers the ways to log in; Any is zero, the value of a zero-initialised LogInProvider.
 */
#pragma once

namespace quarrytide {

enum class LogInProvider { Any = 0, Facebook = 1, Apple = 2 };

}
