#pragma once

namespace quarrytide {

enum class BattlePassType { WorkerBP = 0, OrdersBP = 1, ChestBP = 2, MergeBP = 3 };

// The two tracks of rewards.
enum class BattlePassStyle { Free = 0, Royal = 1 };

// The state of one reward on a track.
enum class BattlePassState {
    Unavailable = 0, // It lies on the royal track, which the player hasn't bought.
    Available = 1, // Its stage is still ahead.
    ReadyToTake = 2,
    Taken = 3,
};

// Why the main pop-up opens.
enum class MergeBattlePassRoutePlacement {
    OnSceneOpen = 0, // A running pass is shown for the first time since the log-in.
    OnStickerClick = 1, // The player has tapped the HUD's button.
    OnTimeUp = 2,
    OnEventStart = 3,
};

}
