/*
 * Keeps the promoted games by zone and picks from them. fromJSON takes the ids listed for each
 * known zone and gets their games through getGame, which reads a game once and caches it under its
 * id, so zones that name the same id share one object. The other methods serve from these lists,
 * and preloadImages goes through the cache, so it asks for a shared game once.
 */
#include "social/spare/promo_games.h"

#include "backend/player/api.h"
#include "engine/core/per_run.h"
#include "runtime/util/u_random.h"
#include "shell/widgets/web_sprite.h"

namespace quarrytide {

PromoGames& Api::promoGames()
{
    static PerRun<PromoGames> list;
    return *list;
}

void PromoGames::fromJSON(const JSONObject& json)
{
    const JSONObject zones = json.getObject("zones"), games = json.getObject("games");
    // Without both parts nothing changes, and the zones read before stay.
    if (!zones || !games) return;
    for (const char* zoneId : {ZoneRight, ZoneBottom, ZonePopup, ZoneCustom}) {
        if (!zones.hasKey(zoneId)) continue;
        Games zone;
        for (const std::string& id : JSONArray::readString(zones.getArray(zoneId)))
            if (auto game = getGame(games, id)) zone.push_back(std::move(game));
        zoneGames[zoneId] = std::move(zone);
    }
}

Own<PromoGame> PromoGames::getGame(const JSONObject& games, const std::string& id)
{
    if (const auto known = gamesCache.find(id); known != gamesCache.end()) return known->second;
    Own<PromoGame> game;
    if (const JSONObject json = games.getObject(id)) game = make<PromoGame>(json.read<PromoGame>());
    if (game && !isValidGame(*game)) game = nullptr;
    // A rejected game is cached as none too, so it isn't read again for another zone.
    gamesCache.set(id, game);
    return game;
}

const PromoGames::Games& PromoGames::getZone(const std::string& zoneId)
{
    // An unknown zone is added as an empty one, so there is a list to refer to.
    return zoneGames[zoneId];
}

Own<PromoGame> PromoGames::getPromo(const std::string& zoneId)
{
    const Games& zone = getZone(zoneId);
    return zone.empty() ? nullptr : URandom::getArrayRandomElement(zone);
}

Own<PromoGame> PromoGames::getGameByCustomId(const std::string& id)
{
    for (const auto& game : getZone(ZoneCustom))
        if (game->customId == id) return game;
    return {};
}

void PromoGames::preloadImages() const
{
    for (const auto& [id, game] : gamesCache)
        if (game) preloadImages(*game);
}

void PromoGames::preloadImages(const PromoGame& game)
{
    if (!isValidGame(game)) return;
    WebSprite::preloadImage(*game.bigIcon);
    WebSprite::preloadImage(*game.smallIcon);
}

}
