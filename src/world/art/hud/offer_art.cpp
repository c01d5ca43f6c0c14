/*
 * Composes a heap of goods for each themed offer and renders it as one picture. A table gives the
 * goods, levels, places and sizes in the player's terms; heap turns each place into model axes and
 * lets buildGood add the shape there. The world matters only for plain energy, which has a
 * different model in the second one.
 */
#include "world/art/hud/offer_art.h"

#include "engine/core/enum_name.h"
#include "engine/draw/model.h"
#include "world/art/families/families.h"
#include "world/art/items/model_pictures.h"
#include "world/art/kit/body_parts.h"
#include "world/art/kit/props.h"

namespace quarrytide {

namespace {
enum class Good {
    Banknotes,
    Crystals,
    Energy,
    UnlimitedEnergy,
    Crown,
    Worker,
    HeroChest,
    CropChest,
    Wheat,
    Carrots,
    Star,
    Bolt,
    Cushion
};

// One of the goods, placed as the player sees it: so far to the right, up and to the front.
struct HeapedGood {
    Good good;
    // Handed on to the good's builder. Star, Bolt and Cushion ignore it, so their rows hold 0.
    int level;
    Vector3 place;
    float scale;
};

// clang-format off
std::vector<HeapedGood> goodsOf(OfferHeap kind)
{
    using enum Good;
    switch (kind) {
    case OfferHeap::HeroBoost:
        return {{HeroChest, 1, {-30, 0, -34}, 0.9f}, {HeroChest, 1, {24, 0, 8}, 1.1f}, {Crown, 3, {-42, 0, 52}, 0.7f}};
    case OfferHeap::EnergyFlash:
        return {{Bolt, 0, {40, 62, -50}, 1}, {Energy, 2, {-18, 0, -8}, 1.15f}, {CropChest, 2, {44, 0, 44}, 0.7f}};
    case OfferHeap::HarvestSeason:
        return {{Wheat, 4, {-48, 0, -30}, 1}, {Wheat, 4, {48, 0, -34}, 0.9f}, {CropChest, 2, {0, 0, 0}, 1.1f},
            {Carrots, 4, {52, 0, 54}, 0.6f}, {Energy, 1, {-48, 0, 54}, 0.62f}};
    case OfferHeap::SuperEnergy:
        return {{Energy, 3, {0, 0, -16}, 1.3f}, {Energy, 1, {-56, 0, 40}, 0.7f}, {Energy, 1, {56, 0, 40}, 0.7f},
            {Energy, 0, {0, 0, 70}, 0.7f}};
    case OfferHeap::BonusWorker:
        return {{Worker, 4, {-52, 0, -30}, 0.85f}, {Worker, 4, {52, 0, -30}, 0.85f}, {Worker, 4, {0, 0, 26}, 1.1f}};
    case OfferHeap::Crowns:
        // The cushion's top lies at 8 + 20 = 28, so a crown raised by 26 sinks 2 into it and
        // leaves no gap.
        return {{Cushion, 0, {0, 0, -18}, 1}, {Crown, 3, {0, 26, -18}, 1.1f}, {Crown, 3, {-52, 0, 48}, 0.66f},
            {Crown, 3, {52, 0, 48}, 0.66f}};
    case OfferHeap::SpecialMerge:
        return {{Cushion, 0, {}, 1.3f}, {Crystals, 2, {-64, 0, 52}, 0.55f}, {Star, 0, {64, 0, 52}, 0.8f}};
    case OfferHeap::WorkerRush:
        return {{Worker, 4, {-30, 0, -14}, 1.15f}, {Worker, 3, {44, 0, -8}, 0.85f}, {Crown, 3, {26, 0, 58}, 0.62f}};
    case OfferHeap::HappyWeekend:
        return {{Star, 0, {44, 66, -50}, 1.1f}, {Banknotes, 6, {-6, 0, -18}, 1.1f}, {Crystals, 3, {-48, 0, 42}, 0.7f},
            {Energy, 2, {48, 0, 42}, 0.7f}};
    case OfferHeap::Tournament:
        return {{UnlimitedEnergy, 2, {0, 0, -16}, 1.2f}, {Crystals, 3, {-50, 0, 40}, 0.7f}, {Crown, 3, {48, 0, 44}, 0.66f}};
    }
    // Each heap has a case above, so only a value outside the enumeration gets here, and its
    // picture has no goods.
    return {};
}

void buildGood(Model& m, Good good, int level, bool secondWorld)
{
    // The builders return nothing, so return merely ends the case and no break is needed. A new
    // good without a case would leave a gap in the heap.
    switch (good) {
    case Good::Banknotes:       return toy::banknotes(m, level);
    case Good::Crystals:        return toy::crystals(m, level);
    case Good::Energy:          return secondWorld ? toy::tropicalEnergy(m, level) : toy::energy(m, level);
    case Good::UnlimitedEnergy: return toy::unlimitedEnergy(m, level);
    case Good::Crown:           return toy::crown(m, level);
    case Good::Worker:          return toy::bonusWorker(m, level);
    case Good::HeroChest:       return toy::chest(m, toy::Chest::Special, level);
    case Good::CropChest:       return toy::chest(m, toy::Chest::Ingredient, level);
    case Good::Wheat:           return toy::crop(m, toy::Crop::Wheat, level);
    case Good::Carrots:         return toy::crop(m, toy::Crop::Carrot, level);
    case Good::Star:            return toy::facingPlayer(m, {}, 1, [&] { toy::star(m, {0, 22, 0}, 24); });
    case Good::Bolt:            return toy::facingPlayer(m, {}, 1, [&] { toy::bolt(m, {0, 20, 0}, 76); });
    case Good::Cushion:
        m.lathe({}, {{56, 0}, {56, 6}, {48, 10}}, toy::gold);
        return m.softBox({0, 8, 0}, {72, 20, 72}, 10, Stuff{0xd83050});
    }
}
// clang-format on
}

Own<Picture> OfferArt::heap(OfferHeap kind, bool secondWorld)
{
    constexpr int pixels = 512;
    // Captures by value, so the function stays valid even if it runs after heap has returned.
    const auto build = [=](Model& m) {
        for (const HeapedGood& heaped : goodsOf(kind)) {
            const auto [right, up, front] = heaped.place;
            // The player looks along the diagonal between x and z, so right and front are turned
            // by 45 degrees; 0.7 stands in for the square root of one half and keeps distances
            // nearly unchanged. A place 50 to the right becomes x 35, z -35, and one 50 to the
            // front becomes x 35, z 35.
            m.placed({(front + right) * 0.7f, up, (front - right) * 0.7f}, heaped.scale, 0,
                [&] { buildGood(m, heaped.good, heaped.level, secondWorld); });
        }
    };
    // The suffix gives the two worlds' heaps different names, for one kind can look different in
    // each.
    return ModelPictures::icon("offer " + enumName(kind) + (secondWorld ? " second" : ""), build, pixels);
}

}
