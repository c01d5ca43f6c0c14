#pragma once

namespace quarrytide {

// The ids of the two boards. The player record and the backend know the boards by them.
inline constexpr auto MAIN_TABLE_ID = "main";
inline constexpr auto SECOND_TABLE_ID = "second";

}
