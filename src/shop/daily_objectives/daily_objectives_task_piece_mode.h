#pragma once

namespace quarrytide {

// How a task shows in the list. The list is sorted by these numbers.
enum class DailyObjectivesTaskPieceMode { CanClaim = 0, InProgressWithSkip = 1, InProgress = 2, Claimed = 3 };

}
