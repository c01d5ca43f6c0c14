/*
 * Describes the four animal factories of the "second" table as rows of levels plus a short list of
 * products, and leaves the building of items to buildFactory(). Each itemGroup() ties a table of
 * levels to its source and mine by id. Rows run from the first level up, and the last is the one
 * with the Factory role; the first two rows of each table give a name alone and take the defaults
 * of FactoryLevel for the rest.
 */
#include "catalogue/kit/factory_family.h"

namespace quarrytide {

namespace {

using enum FactoryRole;

// name, kind, time of construction, size, centre, extra object
constexpr FactoryLevel MONKEY[] = {
    {_("Little Lori")},
    {_("Playful Capuchin")},
    {_("Golden Rosalia"), Building, 15000, {}, {0, -40}},
    {_("Loud Gibon"), Building, 40000, {}, {0, -30}},
    {_("Smart Chimpanzee"), Building, 60000, {}, {0, -20}},
    {_("Strong Mandrill"), Building, 300000, {}, {0, -20}, true},
    {_("Apricot Orangutan"), Building, 900000, {}, {0, -20}, true},
    {_("Huge Gorilla"), Factory, 1800000, {0, 1}, {-50, 20}},
};

// One level longer than MONKEY: a Building of 1800000 comes before the factory, whose own time
// moves up to 3600000.
constexpr FactoryLevel PANDA[] = {
    {_("Tiny Red Panda")},
    {_("Clumsy Panda Cub")},
    {_("Rare Brown Panda"), Building, 15000, {}, {0, -40}},
    {_("Cute Sun Bear"), Building, 40000, {}, {0, -30}},
    {_("Fast Spectacled Bear"), Building, 60000, {}, {0, -20}},
    {_("Sleepy Sloth Bear"), Building, 300000, {}, {0, -20}, true},
    {_("Big Brown Bear"), Building, 900000, {}, {0, -20}, true},
    {_("Forest Grizzly"), Building, 1800000, {0, 1}, {0, -20}, true},
    {_("Huge Polar Bear"), Factory, 3600000, {0, 1}, {-65, 50}},
};

// Same figures as PANDA row by row, with other names; a change of balance in one has to be made in
// the other to keep them equal.
constexpr FactoryLevel CAT[] = {
    {_("Home sweet cat")},
    {_("Wild cat")},
    {_("Elegant Caracal"), Building, 15000, {}, {0, -40}},
    {_("Frisky Lynx"), Building, 40000, {}, {0, -30}},
    {_("Canada Lynx"), Building, 60000, {}, {0, -20}},
    {_("Rapid Leopard"), Building, 300000, {}, {0, -20}, true},
    {_("Forceful Puma"), Building, 900000, {}, {0, -20}, true},
    {_("Proud Lion"), Building, 1800000, {0, 1}, {0, -20}, true},
    {_("Prideful White Tiger"), Factory, 3600000, {0, 1}, {-65, 50}},
};

// Ten rows. The added step of 2700000 sits between 1800000 and 3600000, and each size is left
// empty, even the factory's.
constexpr FactoryLevel PARROT[] = {
    {_("Dwarf Kingfisher")},
    {_("Eurasian Hoopoe")},
    {_("Red Macao Ara"), Building, 15000, {}, {0, -40}},
    {_("Keel-Billed Toucan"), Building, 40000, {}, {0, -30}},
    {_("Victoria Crowned Pigeon"), Building, 60000, {}, {0, -20}},
    {_("Greater Pink Flamingo"), Building, 300000, {}, {0, -20}, true},
    {_("Horned Malay Kalao"), Building, 900000, {}, {0, -20}, true},
    {_("Harpy Eagle"), Building, 1800000, {}, {0, -20}, true},
    {_("Grey Crowned Crane"), Building, 2700000, {}, {0, -20}, true},
    {_("Big Indian Peafowl"), Factory, 3600000, {}, {-65, 50}},
};

// The numbers add up to 100, 20 + 60 + 20, so a change to one calls for a change to another if
// that total is to stay.
constexpr FactoryProduct MONKEY_PRODUCTS[] = {{Cocktail::ID, 20}, {BonusWorker::ID, 60}, {IngredientChest::ID, 20}};

// Shared by bears, cats and parrots; it differs from the monkeys' list only in giving TapeItem
// where they give BonusWorker.
constexpr FactoryProduct TAPE_PRODUCTS[] = {{Cocktail::ID, 20}, {TapeItem::ID, 60}, {IngredientChest::ID, 20}};

}

MergeItemGroup MonkeyAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Monkeys"),
        .order = 1,
        .tableId = "second",
        .source = BananaSource::ID,
        .mine = MineBanana::ID,
        .levels = MONKEY,
        .products = MONKEY_PRODUCTS});
}

MergeItemGroup PandaAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Bears"),
        .order = 2,
        .tableId = "second",
        .source = ReedSource::ID,
        .mine = MineReed::ID,
        .levels = PANDA,
        .products = TAPE_PRODUCTS});
}

MergeItemGroup CatAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Cats"),
        .order = 2,
        .tableId = "second",
        .source = MilkSource::ID,
        .mine = MineMilk::ID,
        .levels = CAT,
        .products = TAPE_PRODUCTS});
}

// ParrotSource and MineParrot name this factory in turn, so the ids have to be changed together.
MergeItemGroup ParrotAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Parrots"),
        .order = 4,
        .tableId = "second",
        .source = ParrotSource::ID,
        .mine = MineParrot::ID,
        .levels = PARROT,
        .products = TAPE_PRODUCTS});
}

}
