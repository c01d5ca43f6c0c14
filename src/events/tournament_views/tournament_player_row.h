#pragma once

#include "engine/scene/component.h"
#include "engine/scene/template.h"

#include <vector>

namespace quarrytide {

class CandyLabel;
class GGButton;
class ITournamentManager;
class Picture;
class PlayerAvatarViewer;
class PrizeInfoWidget;
class ScrollView;
class Sprite;
struct TournamentPlayer;

// How the rows of a range of places look. Both ends belong to the range.
struct PlayerTournamentRowInfo {
    int fromPlace = 0, toPlace = 0;
    Own<Picture> background, giftBackground, placeBackground;
};

// One player on the leaderboard. Its gift opens and closes a list of the prizes for that place.
class TournamentPlayerRow : public Component {
public:
    static constexpr auto TEMPLATE = "TournamentPlayerRow";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<GGButton> giftButton;
    Ref<CandyLabel> playerName, playerPlace, playerMerge;
    Ref<PlayerAvatarViewer> avatar;
    Ref<Sprite> background, placeBackground, giftBackground;
    std::vector<PlayerTournamentRowInfo> placeBackgroundSprites;
    Own<Picture> backgroundForCurrentPlayer;
    Template prizeInfoWidgetPrefab;
    Own<Picture> infoWidgetBackground;

    void createRow(const TournamentPlayer& player, Ref<ITournamentManager> newManager, Ref<ScrollView> newScrollView,
        int newDepth, Ref<SceneObject> infoWidgetPlace);
    void initNotLoaded();

    void everyFrame() override;

private:
    void setPlaceInfo(const TournamentPlayer& player);
    void showChestPrizes();

    Ref<ITournamentManager> manager;
    Ref<ScrollView> scrollView;
    Ref<SceneObject> infoPlace; // All rows share it, so one list of prizes is open at a time.
    Ref<PrizeInfoWidget> infoWidget;
    float scrollAtOpening = 0;
    int place = 0;
    int depth = 0;
};

}
