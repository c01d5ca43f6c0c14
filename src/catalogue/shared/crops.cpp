/*
 * Defines five crop groups and their withered counterparts as thin calls to buildCrop and
 * buildWitheredCrop. The two sides refer to each other by ID: a crop passes the ID of its withered
 * group, and that group passes the ID of the crop. Change both ends together, or the pair no
 * longer matches.
 */
#include "catalogue/kit/crop_family.h"

// The ids are older than the plants: "apple" grows carrots and "carrot" grows blueberries.
namespace quarrytide {

MergeItemGroup WheatCrops::itemGroup()
{
    // The tutorial wheat links to levels 0 to 3 of this group by index, so reordering these names
    // would make its links point at the wrong stage. Wheat is also the only crop here with a
    // parent group.
    return buildCrop({.id = ID,
        .displayName = _("Wheat Crops"),
        .tab = DiscoveriesTabs::Crops,
        .order = 1,
        .withered = WheatCropsSubItems::ID,
        .parent = WheatCropsTutorial::ID,
        .levelNames = {_("Wheat Sprout"), _("Wheat Stalks"), _("Ripened Wheat"), _("Wheat Field"), _("Wheat")}});
}

MergeItemGroup StrawberryCrops::itemGroup()
{
    return buildCrop({.id = ID,
        .displayName = _("Strawberry Crops"),
        .tab = DiscoveriesTabs::Crops,
        .order = 2,
        .withered = StrawberryCropsSubItems::ID,
        .levelNames = {_("Strawberry Sprout"), _("Strawberry Bush"), _("Strawberry Ripened"), _("Strawberry Pile"),
            _("Strawberry")}});
}

MergeItemGroup CarrotCrops::itemGroup()
{
    // The texts say blueberry, but the partner is still chosen by class: CarrotCropsSubItems holds
    // the withered blueberries.
    return buildCrop({.id = ID,
        .displayName = _("Blueberry Crops"),
        .tab = DiscoveriesTabs::Crops,
        .order = 3,
        .withered = CarrotCropsSubItems::ID,
        .levelNames = {
            _("Small Blueberry"), _("Several Blueberry"), _("Blueberry Patch"), _("Giant Blueberry"), _("Blueberry")}});
}

MergeItemGroup AppleCrops::itemGroup()
{
    // The withered carrots are in AppleCropsSubItems. Going by the displayed name would pick the
    // blueberry group instead.
    return buildCrop({.id = ID,
        .displayName = _("Carrot"),
        .tab = DiscoveriesTabs::Crops,
        .order = 4,
        .withered = AppleCropsSubItems::ID,
        .levelNames = {_("Small Carrot"), _("Several Carrots"), _("Carrot Patch"), _("Giant Carrot"), _("Carrot")}});
}

MergeItemGroup PineappleCrops::itemGroup()
{
    // Sets neither tab nor order, unlike the other four crops, so the defaults of the argument
    // type apply.
    return buildCrop({.id = ID,
        .displayName = _("Pineapple"),
        .withered = PineappleCropsSubItems::ID,
        .levelNames = {_("Sprout Pineapple"), _("Big Pineapple Sprout"), _("Growing Pineapple"), _("Pineapple Field"),
            _("Pineapple")}});
}

MergeItemGroup WheatCropsSubItems::itemGroup()
{
    return buildWitheredCrop(ID, _("Withered Wheat"), WheatCrops::ID);
}

MergeItemGroup StrawberryCropsSubItems::itemGroup()
{
    return buildWitheredCrop(ID, _("Withered Strawberry"), StrawberryCrops::ID);
}

MergeItemGroup CarrotCropsSubItems::itemGroup()
{
    return buildWitheredCrop(ID, _("Withered Blueberry"), CarrotCrops::ID);
}

MergeItemGroup AppleCropsSubItems::itemGroup()
{
    return buildWitheredCrop(ID, _("Withered Carrot"), AppleCrops::ID);
}

MergeItemGroup PineappleCropsSubItems::itemGroup()
{
    return buildWitheredCrop(ID, _("Withered Pineapple"), PineappleCrops::ID);
}

}
