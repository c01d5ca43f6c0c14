#pragma once

#include "social/spare/promo_game.h"

#include <map>

namespace quarrytide {

// The maker's other games, by the zones of the screen in which they may be shown. Api::promoGames() holds this run's.
class PromoGames : public IJsonSupportRead {
public:
    static constexpr auto ZoneRight = "right", ZoneBottom = "bottom", ZonePopup = "popup", ZoneCustom = "custom";

    using Games = std::vector<Own<PromoGame>>;

    void fromJSON(const JSONObject& json) override; // A zone that the document names replaces the one that was there.

    const Games& getZone(const std::string& zoneId);
    const Games& getAllPromos() { return getZone(ZonePopup); }
    Own<PromoGame> getPromo(const std::string& zoneId); // A random one, or none from an empty zone.
    Own<PromoGame> getGameByCustomId(const std::string& id);

    static bool isValidGame(const PromoGame& game) { return game.smallIcon && game.bigIcon; }

    void preloadImages() const;
    static void preloadImages(const PromoGame& game);

private:
    Own<PromoGame> getGame(const JSONObject& games, const std::string& id);

    std::map<std::string, Games> zoneGames;
    OrderedMap<std::string, Own<PromoGame>> gamesCache; // None stands for a game that is missing or lacks a picture.
};

}
