#pragma once

#include "board/model/merge_point.h"
#include "engine/ui/widget.h"

#include <set>

namespace quarrytide {

class FogBank;
class SeaLife;
class TileSheet;
struct MapInfo;
struct Terrain;

// All of a map that lies under the items: sea, coast, ground, scenery and the heavy fog that rests. It covers the whole
// view with tiles that the workers paint for the very zoom at which the camera stands; older and coarser tiles stand in
// meanwhile. Nothing is worked out or painted as long as there is no window.
class Backdrop : public Widget {
public:
    explicit Backdrop(Own<const MapInfo> map);

    // A zone's heavy fog rests here, and then needs no sprites. At first none does. A change fades in once it is
    // painted, so fog that is taken away dissolves by itself.
    void setFogResting(const std::string& zoneId, bool rests);
    bool isFogResting(const std::string& zoneId) const { return restingZones.contains(zoneId); }
    bool isUnderRestingFog(MergePoint cell) const; // nothing that stands there can be seen

    // A zone is veiled while its fog is light and the board still hides its items. The tall ones show here meanwhile.
    void setVeiled(const std::string& zoneId, bool veiled);
    bool isVeiled(const std::string& zoneId) const { return veiledZones.contains(zoneId); }

    // What a sprite in the frame of FogArt has to show in order to look like the fog that rests on a cell.
    struct Puff {
        Own<Picture> picture;
        Color tint;
    };
    Puff heavyPuffOn(MergePoint cell);

    bool isSharp() const { return sharp; } // the last frame showed no stand-in
    // Also waits for the pictures of what stands on it, but a few seconds at most. Without a window it ends at once.
    Task<> whenSharp();

    void start() override;
    void draw(Canvas& canvas, const Transform2& toPixels, const Color& finalColor) override;

private:
    using Sheet = std::shared_ptr<TileSheet>;

    Task<> survey();
    void setMember(std::set<std::string>& zones, const std::string& zoneId, bool isMember);
    const std::shared_ptr<const FogBank>& currentFog();
    Sheet sheetAt(float scale);
    bool isUpToDate(const Sheet& sheet); // It shows the present zoom and fog.
    void paintAhead(const Rect& view, float scale);
    void paintComing(const Rect& view);
    void showComing();
    void extendShown(const Rect& view);
    void paintCoarseSheet(const Rect& view);
    void drawSheets(Canvas& canvas, const Transform2& toPixels, const Rect& view);

    Own<const MapInfo> map;
    std::set<std::string> restingZones, veiledZones;
    std::shared_ptr<const FogBank> fog; // none after a change, until it is needed
    double fogChangedAt = 0, fadeBeganAt = 0; // seconds of game time

    bool surveyBegan = false;
    std::shared_ptr<const Terrain> terrain;
    std::shared_ptr<const SeaLife> seaLife;

    Sheet coarse; // of the whole map
    Sheet shown, coming; // the coming one takes over when it covers the view
    Sheet fading; // it was shown until the fog changed
    float lastScale = 0;
    bool sharp = false;
};

}
